/*
 * Runs the main screen of the weekly challenge: a scrolling map with its nodes, the play button,
 * countdowns, room buttons and the reset. The run's state is kept outside, in the user's challenge
 * record and behind NChallengeHelper; the dialog redraws from there when events arrive, and its
 * buttons send events or open other dialogs. Init fills the map: MakeNodes builds the nodes,
 * UpdateMapNode tells them the player's position, and FocusNode scrolls there. The background
 * picture follows the same scroll fraction, from 0 to 1.
 */
#include "events/mini/challenge/NMainWeeklyChallengeDialog.h"

#include "core/time/BehaviourExt.h"
#include "core/time/NTimerManager.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "events/mini/challenge/NChallengeHelper.h"
#include "events/mini/challenge/NChallengeLogic.h"
#include "events/mini/challenge/NChallengeMap.h"
#include "events/mini/challenge/NWeeklyNode.h"
#include "events/tournaments/ranks/RankEvents.h"
#include "home/main/HomeEvents.h"
#include "home/main/NNewFeatureUtils.h"
#include "home/main/NewRoomHint.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NOwnedHousesData.h"
#include "resources/NResourceManager.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "tables/StoryTables.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/RoomProgress.h"
#include "userdata/queries/StoryTriggers.h"

using enum NChallengeChangePositionReason;

DESCRIBE(NMainWeeklyChallengeDialog) {
    FIELD(levelProto);
    FIELD(giftBoxProto);
    FIELD(finalGiftBoxProto);
    FIELD(scrollRect);
    FIELD(mapRoot);
    FIELD(challengeMapRoot);
    FIELD(path);
    FIELD(challengeNode);
    FIELD(challengeLevelLabel);
    FIELD(stepNode);
    FIELD(normalStep);
    FIELD(boughtStep);
    FIELD(resetNode);
    FIELD(resetImage);
    FIELD(historyNode);
    FIELD(allPassFlag);
    FIELD(roomRoot);
    FIELD(eventRoom);
    FIELD(rank);
    FIELD(roomListNormal);
    FIELD(roomListGrey);
    FIELD(roomListRedMark);
    FIELD(unlockedRoots);
    FIELD(lockedRoots);
    FIELD(countdownOpen);
    FIELD(countdownLock);
    HANDLER(OnPlay);
    HANDLER(OnReset);
    HANDLER(OnHelp);
    HANDLER(OnGem);
    HANDLER(OnBuyStep);
    HANDLER(OnRank);
    HANDLER(OnEventRoom);
    HANDLER(OnRoomList);
    HANDLER(OnHistory);
}

static NUserChallengeData& Record() { return NGameRuntime::UserData()->challengeData(); }

// A run with so much behind it.
static void OpenSample(const char* name, int position, int moves) {
    // The sample run and the record must be set before the dialog is pushed, because Init reads
    // the position at once to place and focus the nodes.
    NGameRuntime::GetLogic<NChallengeLogic>()->BeginSample();
    if (const auto story = NGameTableTools::GetStoryForWeeklyChallenge())  // it would cover the map
        NGameRuntime::UserData()->SetStoryPassed(story->Id, 0, false);
    Record().SetIsNew(false);
    Record().SetPosition(position);
    Record().SetStepLeft(moves);
    NUIManager::Instance()
        ->PushDialog<NMainWeeklyChallengeDialog>(name, {}, false, NChallengeHelper::BUNDLE_NAME)
        ->Init(NResourceManager::CreateSync<SceneObject>(NChallengeHelper::BUNDLE_PATH), INIT);
}
SAMPLE(Main_Weekly_Challenge_Dialog) { OpenSample(name, 8, 45); }
SAMPLE(Main_Weekly_Challenge_Dialog, done) { OpenSample(name, 18, 12); }

void NMainWeeklyChallengeDialog::OnWake() {
    NGameDialogBase::OnWake();
    for (const auto& proto : {levelProto, giftBoxProto, finalGiftBoxProto, rank}) proto->SetActive(false);
    _canShowRank = NNewFeatureUtils::IsFeatureUnlocked("rank");
    scrollRect->onMoved.Add(Bind(this, [this](Vector2 part) {
        // A changed width makes the old scroll fraction point elsewhere, so the current node is
        // centred again. FocusNode stores the new width, and later moves take the normal way
        // below.
        if (scrollRect->rect().Size().x != _viewWidth) return FocusNode();  // a phone was unfolded
        if (_challengeMap) _challengeMap->SetRatio(std::clamp(part.x, 0.0f, 1.0f));
    }));
}

void NMainWeeklyChallengeDialog::OnStart() {
    NGameDialogBase::OnStart();
    Listen<ChallengeProps::StepLeft>([this](const auto& event) {
        normalStep->SetActive(!event.isInRecovery);
        boughtStep->SetActive(event.isInRecovery);
        CheckStepRecoveryAnim();
        UpdateResetButton();
    });
    Listen<ChallengeProps::State>([this](const auto&) {
        CheckIconVisible();
        UpdateCountDown();
        UpdateRoomButtons();
    });
    Listen<ChallengeProps::RoomUnlocked>([this](const auto&) { UpdateRoomButtons(); });
    // While the sequence for the new room runs, the whole canvas group ignores taps; the same
    // property with a false value gives them back.
    Listen<ChallengeProps::NewEventRoomSequence>([this](const auto& event) {
        if (const auto group = GetComponent<CanvasGroup>()) group->isInteractable = !event.value;
    });
    Listen<ChallengePositionChanged>([this](const auto& event) {
        // A reset rebuilds the nodes first, since UpdateMapNode only updates those already in
        // _mapNodeList.
        if (event.reason == RESET) MakeNodes();
        UpdateMapNode(event.reason);
        UpdateResetButton();
        CheckIconVisible();
    });
    Listen<ChallengeShowM3Button>([this](const auto& event) {
        challengeNode->SetActive(true);
        challengeLevelLabel->SetText(std::to_string(event.stage));
    });
    Listen<NGH_NewRoomHintChanged>([this](const auto& event) {
        if (event.newRoomHint) CheckEventNewRoomHint(*event.newRoomHint);
    });
    // Asks for the hint as it stands now; the listener above only hears of later changes.
    Send(NGH_CheckNewRoomHint::Create([this](const NewRoomHint& hint) { CheckEventNewRoomHint(hint); }));
    Send<UpdateChallengeRank>();
    NTimerManager::Repeat(*this, 1, [this] { UpdateCountDown(); });
}

void NMainWeeklyChallengeDialog::OnDestroyed() {
    // The bus may already be gone when the dialog is destroyed during shutdown, hence the check.
    if (const auto bus = NEventManager::Instance()) bus->Send(ChallengUnloadBundle());
    NGameDialogBase::OnDestroyed();
}

void NMainWeeklyChallengeDialog::Init(Ref<SceneObject> map, NChallengeChangePositionReason reason) {
    // Only the first map is adopted. A later Init keeps it and just rebuilds the nodes and the
    // state around them.
    if (map && !_challengeMap) {
        map->SetParent(&*challengeMapRoot, false);
        _challengeMap = map->GetComponent<NChallengeMap>();
    }
    MakeNodes();
    UpdateMapNode(reason);
    UpdateResetButton();
    CheckStepRecoveryAnim();
}

// Nodes --------------------------------------------------------------------------------------------------------------

void NMainWeeklyChallengeDialog::MakeNodes() {
    for (const auto& node : _mapNodeList)
        if (node) node->sceneObject().Destroy();
    // The list must be emptied along with the objects, or UpdateMapNode and FocusNode would go on
    // using destroyed nodes. Its order matches GetNodeList, so a position in the record serves as
    // an index.
    _mapNodeList.clear();
    const auto& nodes = NChallengeHelper::GetNodeList();
    const auto places = path->GetNodePositions(static_cast<int>(nodes.size()), *mapRoot);
    for (size_t i = 0; i < nodes.size(); ++i) {
        const bool isChest = nodes[i].type == NChallengeNode::NodeType::GIFT_BOX;
        // A chest gets the final look only at the very end: in a list of 5, a chest at index 4
        // uses finalGiftBoxProto and one at index 2 uses giftBoxProto.
        const auto& proto = !isChest ? levelProto : i + 1 == nodes.size() ? finalGiftBoxProto : giftBoxProto;
        auto& object = Template::Copy(*proto, &mapRoot->sceneObject());
        object.SetActive(true);
        object.transform().SetLocalPosition({places[i].x, places[i].y, 0});
        const auto node = object.GetComponent<NWeeklyNodeBase>();
        node->Init(nodes[i]);
        _mapNodeList.push_back(node);
    }
}

void NMainWeeklyChallengeDialog::UpdateMapNode(NChallengeChangePositionReason reason) {
    for (const auto& node : _mapNodeList) node->UpdatePosition(Record().position(), reason);
    const auto here = NChallengeHelper::GetCurrentNode();
    // Play is offered only on a stage, and only while the challenge can go on. At a chest the
    // button is hidden, though its label is still written.
    challengeNode->SetActive(here.type == NChallengeNode::NodeType::LEVEL && NChallengeLogic::CanChallengeContinue());
    challengeLevelLabel->SetText(std::to_string(here.id));
    // Opening a chest leaves the scroll where it is; any other reason brings the current node back
    // into view.
    if (reason != GIFT_OPEN) FocusNode();
    UpdateRoomButtons();
}

void NMainWeeklyChallengeDialog::FocusNode() {
    if (_mapNodeList.empty()) return;
    const int last = static_cast<int>(_mapNodeList.size()) - 1;
    // The position can lie past the last node once everything is done; clamping then focuses the
    // last one.
    const auto& node = _mapNodeList[static_cast<size_t>(std::clamp(Record().position(), 0, last))];
    // The width is stored before the scroll position is set, so a move notification caused by that
    // finds equal widths and doesn't come back here.
    const float view = _viewWidth = scrollRect->rect().Size().x, map = mapRoot->Size().x;
    const float place = node->transform().LocalPosition().x - mapRoot->LocalRect().x;
    // Centres the node as far as the map's ends allow. With a view of 1000, a map of 3000 and a
    // node 1200 from the left edge, (1200 - 500) / 2000 gives 0.35. A node at 300 would give -0.1
    // and is held at 0. The lower bound of 1 keeps the divisor positive when the map is no wider
    // than the view.
    const float part = std::clamp((place - view / 2) / std::max(map - view, 1.0f), 0.0f, 1.0f);
    scrollRect->SetHorizontalPosition(part);
    if (_challengeMap) _challengeMap->SetRatio(part);
}

// Around them --------------------------------------------------------------------------------------------------------

void NMainWeeklyChallengeDialog::UpdateCountDown() {
    const bool isRunning = NChallengeHelper::IsRunning();
    // This runs every second, so Play disappears soon after the run ends, even without an event.
    // It is not switched on again here; UpdateMapNode or ChallengeShowM3Button does that.
    if (!isRunning) challengeNode->SetActive(false);
    (isRunning ? countdownOpen : countdownLock)->SetText(NGameRuntime::GetLogic<NChallengeLogic>()->TimeLeft());
}

void NMainWeeklyChallengeDialog::CheckIconVisible() {
    const bool isRunning = NChallengeHelper::IsRunning();
    for (const auto& root : unlockedRoots) root->SetActive(isRunning);
    // Who comes for the last one's chest while the next one runs already is told nothing.
    const bool isNextKnown = !NGameRuntime::GetLogic<NChallengeLogic>()->TimeLeft().empty();
    for (const auto& root : lockedRoots) root->SetActive(!isRunning && isNextKnown);
    historyNode->SetActive(Record().position() > 0);
    allPassFlag->SetActive(NChallengeHelper::StagetClear());
}

void NMainWeeklyChallengeDialog::CheckStepRecoveryAnim() {
    if (!NChallengeLogic::stepRecovered()) return;
    BehaviourExt::Delay(*this, 0.2f, [this] {
        BehaviourExt::PlayObjectAnimation(this, stepNode, "weekly_step_tips");
        Send(PlaySound::Create("ui_weekly_step"));
    });
    // The flag is cleared at once, not after the delay. Init and the StepLeft listener both come
    // here, and a second call within the 0.2 seconds would otherwise start the animation twice.
    NChallengeLogic::FinishStepRecoveredDisplay();
}

void NMainWeeklyChallengeDialog::UpdateResetButton() {
    const auto config = NGameRuntime::GameConfig();
    const bool isUsed = Record().resetTimes() > 0;
    // Either sign is enough: with 50 starting moves, 45 left counts as begun even at position 0,
    // and so does any other position with all moves in stock.
    const bool hasBegun = Record().stepLeft() < config->WeeklyChStartMoves || Record().position() != 0;
    // A used reset stays visible but grey, so that a tap can still explain, through OnReset, that
    // it works once.
    resetNode->SetActive(config->WeeklyChResetIsOpen == 1 && (isUsed || hasBegun));
    resetImage->material.Own().SetFloat("_grayScale", isUsed ? 1.0f : 0.0f);
}

void NMainWeeklyChallengeDialog::UpdateRoomButtons() {
    // During a run the room area shows even before the room is unlocked, with the grey list button
    // in place of the normal one. Outside a run it shows only if the room is open.
    const bool isOpen = NChallengeHelper::isRoomUnlock(), isShown = isOpen || NChallengeHelper::IsRunning();
    roomRoot->SetActive(isShown);
    rank->SetActive(isShown && _canShowRank);
    roomListNormal->SetActive(isOpen);
    roomListGrey->SetActive(!isOpen);
    eventRoom->SetActive(isOpen);
}

static bool IsEventRoom(int roomId) {
    const auto room = NTableManager::GetRoomByID(roomId);
    // An id without a table entry counts as no event room, which lets callers pass an id they
    // haven't checked.
    return room && room->Type == NGameTableTools::ROOM_TYPE_EVENT;
}

void NMainWeeklyChallengeDialog::CheckEventNewRoomHint(const NewRoomHint& hint) {
    roomListRedMark->SetActive(hint.shouldShowHintInMainDialog() && IsEventRoom(hint.getNewRoomIdInRoomListDialog()));
}

// Buttons ------------------------------------------------------------------------------------------------------------

void NMainWeeklyChallengeDialog::OnPlay() {
    const auto node = NChallengeHelper::GetCurrentNode();
    // On a chest nothing is sent, as chests are not played.
    if (node.type == NChallengeNode::NodeType::LEVEL) Send(ChallengeOpenNode::Create(node));
}

void NMainWeeklyChallengeDialog::OnReset() {
    if (Record().resetTimes() < 1)
        NUIManager::Instance()->PushDialog("Main_Weekly_Challenge_Restart_Dialog");
    else
        GameUtils::Prompt("TID_CODE_WEEKLY_CH_RESET_ONCE");
}

void NMainWeeklyChallengeDialog::OnHelp() { NUIManager::Instance()->PushDialog("Main_Weekly_Challenge_Help_Dialog"); }
void NMainWeeklyChallengeDialog::OnGem() { NUIManager::Instance()->PushDialogIfNotExist("Main_Shop_Dialog"); }
void NMainWeeklyChallengeDialog::OnBuyStep() {
    NUIManager::Instance()->PushDialog("Main_Weekly_Challenge_Move_Recover_Purchase_Dialog");
}
void NMainWeeklyChallengeDialog::OnRank() { Send(ShowRankDialog::Create(RankType::Challenge)); }
void NMainWeeklyChallengeDialog::OnHistory() { Send(ShowChallengeShare::Create(false)); }

void NMainWeeklyChallengeDialog::OnEventRoom() {
    // An id below 1 means there is no event room to go to, and the tap does nothing.
    if (const int room = NGameTableTools::GetNewestEventRoom(); room >= 1) ShownHome::GoToRoom(room);
}

void NMainWeeklyChallengeDialog::OnRoomList() {
    const auto& houses = NGameRuntime::UserData()->ownedHouses();
    if (!houses.isRoomUnlocked(NTableManager::GetRoomByID(NChallengeHelper::EVENT_ROOM_ID)))
        return GameUtils::Prompt("TID_CODE_CHALLENGE_ROOMLIST_LOCKED");
    int room = 0;
    // The callback writes to a local variable, so it has to run before Send returns; it must not
    // be kept for later. Without a hint to show, room stays 0.
    Send(NGH_CheckNewRoomHint::Create([&](const NewRoomHint& hint) {
        if (hint.shouldShowHintInMainDialog() || hint.shouldShowHintInRoomListDialog())
            room = hint.getNewRoomIdInRoomListDialog();
    }));
    // A hint may concern an ordinary room, or there may be none; the newest event room is opened
    // instead.
    if (!IsEventRoom(room)) room = NGameTableTools::GetNewestEventRoom();
    Send(NGH_EnterMainRoomChapterDialog::Create(room));
}

void NMainWeeklyChallengeDialog::OnClose() {
    NGameDialogBase::OnClose();
    Send(GameToHome());
}
