// Points beginners at what they can do next, once nothing else is going on.
#include "core/text/StringUtils.h"
#include "core/time/BehaviourExt.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "home/main/MainButtonEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/NEraseEnterButton.h"
#include "home/main/NGameHomeLogic.h"
#include "home/main/NMainDialog.h"
#include "home/main/NMainDialogButtonHelper.h"
#include "home/main/PopEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NDecorationBuyPanel.h"
#include "home/rooms/NDecorationSelectPanel.h"
#include "home/rooms/NFurnitureGroupView.h"
#include "home/rooms/NRoomView.h"
#include "home/rooms/RoomEvents.h"
#include "home/story/IntroEvents.h"
#include "home/story/NIntroManager.h"
#include "home/story/StoryEvents.h"
#include "match3/levels/LevelEvents.h"
#include "match3/model/NEraseManager.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "ui/PromptEvents.h"
#include "ui/ResourceEvents.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Stories.h"

using State = MainBecameTopTriggerState;

// The flags are logged as one number, so several set at once appear as their combined value. The
// state is passed in rather than read from the member because ShowNextStep reports the one it
// started with, even after it has changed the member.
template <class... Values>
static void PrintMainBecameLog(State state, std::string_view text, const Values&... values) {
    LogInfo("<CheckMainBecameTop> triggerState:{0} | {1}", static_cast<int>(state), Format(text, values...));
}

// Both bounds count: with 5 and 10, levels 5 and 10 are in and 11 is out. If the first level is
// above the last, no level fits and the guide that asks stays off.
static bool IsWithin(int first, int last) {
    const int level = NGameRuntime::UserData()->GetLevel();
    return first <= level && level <= last;
}

// Ties a flag to a pair of events, so that guidance waits from the first to the second. A flag is
// a single bit and not a counter: two Begin events in a row are undone by one End. An End without
// a Begin finds the flag unset and starts nothing.
template <class Begin, class End>
void NGameHomeLogic::WaitWhile(State flag) {
    Listen<Begin>([this, flag](const auto&) { AddTriggerStateFlag(flag); });
    Listen<End>([this, flag](const auto&) { RemoveTriggerStateFlagAndTry(flag); });
}

void NGameHomeLogic::ListenForGuidance() {
    WaitWhile<FteStepStart, FteStepEnd>(State::FteStep);
    WaitWhile<StoryStart, StoryEnd>(State::Story);
    WaitWhile<StoryStartPushDialog, StoryCompletePushDialog>(State::StoryDelayDialog);
    WaitWhile<EventButtonShowUpStarted, EventButtonShowUpCompleted>(State::EventBtnShowAnim);
    WaitWhile<MainDecorationSelectOpened, FurDecoPanelClosed>(State::DecorationSelectOpen);
    WaitWhile<FlyUserResourceAnimStart, FlyUserResourceAnimEnd>(State::FlyUserResourceAnim);
    WaitWhile<EnterRoomDecorationMode, ExitRoomDecorationMode>(State::RoomDecorationMode);
    const auto set = [this](State flag, bool isOn) {
        isOn ? AddTriggerStateFlag(flag) : RemoveTriggerStateFlagAndTry(flag);
    };
    // Here a single event type reports both start and end, so its bool decides whether the flag
    // goes up or down.
    Listen<PlayRoomAllFinishAnim>([set](const auto& event) { set(State::PlayAllFinishAnim, event.animStart); });
    Listen<NotifyTriggerStoryLater>([set](const auto& event) { set(State::StoryTriggerLater, event.isStart); });
    // The fade is kept outside the flags. ShowNextStep gives up during a fade without using up the
    // chance to open a place, so the end of the fade has to ask again.
    Listen<ScreenFadeState>([this](const auto& event) {
        _hasScreenFade = event.hasScreenFade;
        if (!_hasScreenFade) TryMainBecameTopTrigger();
    });

    // A story may have led to a place: that one comes first.
    Listen<StoryEnd>([this](const auto& event) {
        // The id is kept only while FurPanelTrigger is set, since InitFurPanelTrigger puts it back
        // to -1 when it sets that flag. The other StoryEnd listener may already have started the
        // wait by now; that does no harm, as the id is read only once the delay is over.
        const int groupId = NGameTableTools::GetStoryTriggerFurGroupItem(event.storyId);
        if (groupId == -1 || !Has(_mainBecameTopTriggerState, State::FurPanelTrigger)) return;
        _autoSelectFurGroupId = groupId;
        PrintMainBecameLog(_mainBecameTopTriggerState, "StoryEnd find {0}", groupId);
    });
    Listen(&NGameHomeLogic::OnPopEnterOrExit);
    // Closing the panel lifts DecorationSelectOpen through WaitWhile and also allows one more
    // place to be opened, so a beginner is led on from one place to the next.
    Listen<FurDecoPanelClosed>([this](const auto&) { InitFurPanelTrigger(); });
    Listen<MainDialogBecameTop>([this](const auto&) {
        AddTriggerStateFlag(State::MainBecameTop);
        // A story or intro may already be running while its flag is gone, for instance after
        // ResetMainBecameTopState has wiped them all. The flags are therefore set again from the
        // real situation before the wait starts.
        CheckCommonTriggerState();
        TryMainBecameTopTrigger();
    });
    Listen<DialogPush>([this](const auto&) {
        // Taking the flag away goes through TryMainBecameTopTrigger, which also stops a pending
        // wait and removes the marks. A pushed dialog that leaves the main one on top changes
        // nothing.
        if (!NMainDialogButtonHelper::IsMainDialogTop()) RemoveTriggerStateFlagAndTry(State::MainBecameTop);
    });
    // The buy panel sets no flag, because guidance goes on inside it: PointAtNextStep can mark the
    // panel itself. Old marks are removed when it opens or closes and the next step is worked out
    // afresh.
    Listen<MainDecorationBuyWillOpen>([this](const auto&) { ResetNotifyFurFxTips(); });
    Listen<MainDecorationBuyOpened>([this](const auto&) { TryMainBecameTopTrigger(); });
    Listen<MainDecorationBuyWillClose>([this](const auto&) {
        ResetNotifyFurFxTips();
        TryMainBecameTopTrigger();
    });
    Listen<EraseStartGame>([this](const auto&) { ResetMainBecameTopState(); });

    Listen<CheckFurnitureGroupPointGuide>([this](const auto&) { CheckFurnitureGuide(); });
    ListenForTips();
}

void NGameHomeLogic::OnPopEnterOrExit(const PopEnterOrExitCondition& event) {
    static constexpr PopCondition arrivals[] = {PopCondition::enter_home,  PopCondition::logged_in,
                                                PopCondition::m3_pass,     PopCondition::m3_fail,
                                                PopCondition::switch_room, PopCondition::switch_extra};
    // Only the exit from a condition counts, that is, when the dialogs that belong to an arrival
    // are through. Other conditions neither allow a place to be opened nor restart the wait.
    if (event.isEnter || !Contains(arrivals, event.condition)) return;
    InitFurPanelTrigger();
    TryMainBecameTopTrigger();
}

// --- Whether nothing else is going on -------------------------------------------------------------------------------

void NGameHomeLogic::AddTriggerStateFlag(State flag) {
    _mainBecameTopTriggerState |= flag;
    PrintMainBecameLog(_mainBecameTopTriggerState, "AddTriggerStateFlag AddFlag:{0}", static_cast<int>(flag));
    if (flag != State::MainBecameTop && flag != State::FurPanelTrigger) ResetNotifyFurFxTips();
}

// Each removal asks again, but ShowNextStep acts only when the last obstacle has gone. With Story
// and FteStep both set, the end of the story starts a wait that ends in "not Match", and the end
// of the intro step starts the one that counts.
void NGameHomeLogic::RemoveTriggerStateFlagAndTry(State flag) {
    if (!Has(_mainBecameTopTriggerState, flag)) return;
    _mainBecameTopTriggerState = _mainBecameTopTriggerState & ~flag;
    PrintMainBecameLog(_mainBecameTopTriggerState, "RemoveTriggerStateFlag removeFlag:{0}", static_cast<int>(flag));
    TryMainBecameTopTrigger();
}

// Also forgets flags whose end event is still to come. Such an event then does nothing, and
// guidance starts over when MainDialogBecameTop sets its flag again.
void NGameHomeLogic::ResetMainBecameTopState() {
    ResetNotifyFurFxTips();
    _mainBecameTopWorkflow.Stop();
    _mainBecameTopTriggerState = State::None;
    _autoSelectFurGroupId = -1;
}

void NGameHomeLogic::CheckCommonTriggerState() {
    if (IsStoryRunning()) AddTriggerStateFlag(State::Story);
    if (NIntroManager::Instance()->IsIntroRunning) AddTriggerStateFlag(State::FteStep);
}

// Looks at the flags and at the running story, since a story that is delayed or due later has a
// flag before it runs. One of the three bits is enough.
bool NGameHomeLogic::IsStoryBusy() const {
    constexpr State busy = State::Story | State::StoryDelayDialog | State::StoryTriggerLater;
    return (_mainBecameTopTriggerState & busy) != State::None || IsStoryRunning();
}

// From now on one place may be opened for the player.
void NGameHomeLogic::InitFurPanelTrigger() {
    // If the flag is still set, the chance hasn't been used yet, and a group that a story has
    // named meanwhile must survive. Resetting the id here would lose it.
    if (Has(_mainBecameTopTriggerState, State::FurPanelTrigger)) return;
    _autoSelectFurGroupId = -1;
    AddTriggerStateFlag(State::FurPanelTrigger);
    CheckCommonTriggerState();
}

void NGameHomeLogic::TryMainBecameTopTrigger() {
    static constexpr float TryMainBecameTopDelaySecond = 0.55f;
    if (NEraseManager::Instance().IsInM3()) return;
    if (_mainBecameTopTriggerState != State::MainBecameTop) ResetNotifyFurFxTips();
    _mainBecameTopWorkflow.Stop();
    if (Has(_mainBecameTopTriggerState, State::MainBecameTop))
        _mainBecameTopWorkflow = BehaviourExt::Delay(*this, TryMainBecameTopDelaySecond, [this] { ShowNextStep(); });
}

bool NGameHomeLogic::IsBeginnerPointEnable() {
    const auto config = NGameRuntime::GameConfig();
    return NGameRuntime::Feature()->IsBeginnerPointNew != 0 &&
           IsWithin(config->BeginnerPointNewStartLv, config->BeginnerPointNewEndLv);
}

void NGameHomeLogic::ShowNextStep() {
    const State state = _mainBecameTopTriggerState, idle = State::MainBecameTop;
    const auto end = [&](std::string_view why) { PrintMainBecameLog(state, why); };
    // Exact comparison on purpose: any further bit means that something is going on. These first
    // three exits leave flags and id alone, so the chance to open a place is kept for a later try.
    if (state != idle && state != (idle | State::FurPanelTrigger)) return end("not Match");
    if (_hasScreenFade) return end("commonBreak ScreenFade");
    if (!NMainDialogButtonHelper::IsMainDialogTop()) return end("commonBreak  commonBreak mainDialog not top");

    // From here on the chance is used up, even if a check below ends the matter. The member is set
    // to idle before a place is opened, so flags raised by the opening are not overwritten; the
    // local state still tells whether FurPanelTrigger was set.
    const int wanted = std::exchange(_autoSelectFurGroupId, -1);
    _mainBecameTopTriggerState = idle;
    const auto room = GetRoomData();
    if (!_isInCasavela || !_roomView || !room || !IsBeginnerPointEnable()) return end("commonDone");
    if (_roomView->IsDecorationMode()) return end("commonDone _roomView DecorationMode");
    if (!room->IsOfType(NGameTableTools::ROOM_TYPE_MAIN)) return end("commonDone not main room");
    if (IsShowDecorationSelectPanel()) return end("NotifyFurFxTips SelectPanel show");
    // Opening a place needs the FurPanelTrigger flag and no buy panel on screen. Otherwise, or if
    // no place is found, the player only gets a mark.
    if (state != idle && !IsShowDecorationBuyPanel() && OpenNextPlace(wanted)) return;
    PointAtNextStep();
}

// --- The next step --------------------------------------------------------------------------------------------------

bool NGameHomeLogic::IsShowDecorationSelectPanel() const {
    return std::any_of(_decorationSelectPanels.begin(), _decorationSelectPanels.end(),
                       [](const auto& panel) { return panel && panel->sceneObject().IsActiveInHierarchy(); });
}

bool NGameHomeLogic::IsShowDecorationBuyPanel() const {
    const auto isShown = [](const auto& panel) { return panel && panel->sceneObject().IsActiveInHierarchy(); };
    return isShown(_decorationBuyPanel) || isShown(_decorationBuyPanel2) || isShown(_decorationBuyPanelSpecial);
}

// As if the player had tapped it. What he has bought and not looked at comes first.
bool NGameHomeLogic::OpenNextPlace(int wantedGroup) {
    // Above this level places are no longer opened for the player, but PointAtNextStep still marks
    // them up to BeginnerPointNewEndLv.
    if (NGameRuntime::UserData()->GetLevel() > NGameRuntime::GameConfig()->BeginnerPointNewBuyMaxLv) return false;
    auto place = _roomView->GetDecoratedSelectShowIdInvalidFurGroupView(wantedGroup);
    // The place named by the story may have nothing left to look at, so the search is repeated
    // with -1, the value that stands for no particular group.
    if (!place) place = _roomView->GetDecoratedSelectShowIdInvalidFurGroupView(-1);
    if (!place) place = _roomView->GetMoneyEnoughBuyFurGroupViewByItemType(ItemType::COIN);
    if (!place) return false;
    PrintMainBecameLog(_mainBecameTopTriggerState, "CheckNotifyDecorationPanel find furId:{0}", place->GetData()->id());
    _roomView->SelectFurniture(*place);
    return true;
}

void NGameHomeLogic::PointAtNextStep() {
    const auto play = _mainDialog->PlayButton();
    const bool isBuying = _decorationBuyPanel && _decorationBuyPanel->sceneObject().IsActiveInHierarchy();
    // One mark at a time: if the panel, the play button or a place already shows one, it stays and
    // no second is added.
    if ((isBuying && _decorationBuyPanel->IsPlayHitGuideAnim()) || play->IsPlayHitGuideAnim() ||
        !_roomView->GetShowIconHitGuideFxFurGroupViews().empty())
        return;
    // The order is the advice: look at what is bought, buy in the open panel, go to a place that
    // can be paid for, and only then play to earn more.
    if (const auto place = _roomView->GetDecoratedSelectShowIdInvalidFurGroupView(-1))
        place->ShowIconHitGuideFx();
    else if (isBuying && _decorationBuyPanel->CheckMoneyEnoughFurnitureGroup())
        _decorationBuyPanel->PlayHitGuideAnim();
    else if (const auto affordable = _roomView->GetMoneyEnoughBuyFurGroupView())
        affordable->ShowIconHitGuideFx();
    else
        play->PlayHitGuideAnim();
}

void NGameHomeLogic::ResetNotifyFurFxTips() {
    if (_decorationBuyPanel) _decorationBuyPanel->StopPlayHitGuideAnim();
    if (_roomView) _roomView->HideFurGroupIconHitGuideFx();
    if (_mainDialog) _mainDialog->PlayButton()->StopPlayHitGuideAnim();
}

// --- A guide for those who are no beginners any more ---------------------------------------------------------------

void NGameHomeLogic::CheckFurnitureGuide() {
    const auto config = NGameRuntime::GameConfig();
    if (IsShowDecorationBuyPanel() || NGameRuntime::Feature()->IsFurnitureGroupPointOpen != 1 ||
        !IsWithin(config->FurnitureGroupPointStartLv, config->FurnitureGroupPointEndLv))
        return;
    const auto dialogs = NUIManager::Instance();
    const auto top = dialogs->GetTop();
    const std::string name = top ? top->dialogName() : "";
    const bool isSmall = name == "Main_Room_Show_Name_Dialog" || name == "Main_Furnitrue_Rate_Reward_Dialog";
    // The two small dialogs are tolerated only at depth 2; with more dialogs stacked the guide
    // stays away.
    if (name != kMainDialog && !(isSmall && dialogs->GetDialogDepth() == 2)) return;
    if (IsStoryRunning() || NIntroManager::Instance()->IsIntroRunning || !_roomView || _roomView->IsDecorationMode())
        return;

    constexpr int forCoins = 0;
    const auto bought = _roomView->GetDecoratedSelectShowIdInvalidFurGroupView(-1);
    if (bought && bought->groupEntry()->PriceType == forCoins) {
        LogInfo("<FurnitureGuide> Case1: Bought, Not Selected: {0}", bought->groupName());
        return _roomView->SelectFurniture(*bought);
    }
    // A bought place with another price type is only a candidate here. Say it has Order 5: a
    // payable coin place with Order 3 replaces it, one with Order 7 doesn't. On equal Order the
    // earlier candidate stays.
    auto next = bought;
    for (const auto& place : _roomView->GetFurGroupViewListByConditionFun([](NFurnitureGroupView& view) {
             return view.GetData()->unlocked() && view.groupEntry()->PriceType == forCoins &&
                    view.CheckMoneyEnoughFurnitureGroup();
         }))
        if (!next || place->groupEntry()->Order < next->groupEntry()->Order) next = place;
    if (!next) return _mainDialog->ShowFurnitureGuidePointer();
    LogInfo("<FurnitureGuide> Case2: Available, Not Bought: {0}", next->groupName());
    _roomView->SelectFurniture(*next);
}

// --- Marks on new places -------------------------------------------------------------------------------------------

static constexpr const char* PrefKeyFurnitureGroupIconTip = "furniture_group_icon_tip";

void NGameHomeLogic::ListenForTips() {
    for (const int id : GameUtils::ParseStrList(Settings::GetText(PrefKeyFurnitureGroupIconTip), ','))
        _furnitureGroupTipRecord.push_back(id);
    Listen<FurnitureGroupUnlocked>([this](const auto& event) {
        const auto config = NGameRuntime::GameConfig();
        // Missing data becomes 0 and is turned away by the check for ids below 1, as is a group
        // already recorded, so the list holds no id twice through this path.
        const int id = event.furnitureGroupData ? event.furnitureGroupData->id() : 0;
        if (id < 1 || Contains(_furnitureGroupTipRecord, id) ||
            NGameRuntime::Feature()->IsFurnitureGroupIconTipsOpen != 1 ||
            !IsWithin(config->FurnitureGroupIconTipsStartLv, config->FurnitureGroupIconTipsEndLv))
            return;
        _furnitureGroupTipRecord.push_back(id);
        SaveTips();
    });
    Listen<HomeSelectFurnitureGroup>([this](const auto& event) {
        const auto data = event.view->GetData();
        // std::erase returns how many it removed, so the setting is written only if the group
        // really had a mark.
        if (data && std::erase(_furnitureGroupTipRecord, data->id())) SaveTips();
    });
    const auto clear = [this] {
        if (_furnitureGroupTipRecord.empty()) return;
        _furnitureGroupTipRecord.clear();
        SaveTips();
    };
    // Marks last until the player starts a level or switches rooms; after that, places unlocked
    // earlier no longer count as new.
    Listen<ErasePlayLevel>([clear](const auto&) { clear(); });
    Listen<PopDialogEvents::PopCondition>([clear](const auto& event) {
        if (event.condition == PopCondition::switch_room) clear();
    });
    Listen<ShouldShowFurnitureGroupIconTip>([this](const auto& event) {
        if (event.CheckCallback) event.CheckCallback(Contains(_furnitureGroupTipRecord, event.FurnitureGroupId));
    });
}

void NGameHomeLogic::SaveTips() const {
    // The separator must match the one ListenForTips parses with. Ids 3 and 12 are stored as
    // "3,12" and read back as the same two.
    Settings::Set(PrefKeyFurnitureGroupIconTip, GameUtils::JoinIdsToString(_furnitureGroupTipRecord, ','));
}
