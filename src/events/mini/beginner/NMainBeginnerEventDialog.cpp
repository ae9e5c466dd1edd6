/*
 * Draws the path of the first week and plays the player's progress along it. Init reads the state
 * of each shown event, sets gates, player and chest, and collects the chest's rewards. Once the
 * dialog has appeared, Present plays what is still to be seen: the walk to the newest gate, then
 * the opening of the chest. Until it ends, clicks and closing are locked for the dialog and its
 * gates alike. A click on a gate either explains why it is shut or leads to the event that runs.
 */
#include "events/mini/beginner/NMainBeginnerEventDialog.h"

#include "engine/animation/Tween.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/explore/dice/MonopolyEvents.h"
#include "events/explore/dice/NMonopolyHelper.h"
#include "events/mini/beginner/NBeginnerEventHelper.h"
#include "events/mini/beginner/NBeginnerEventLogic.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "ui/widgets/FadingGroup.h"
#include "userdata/NUserData.h"
#include "userdata/explore/NMonopolyData.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/mini/NBeginnerEventData.h"
#include "userdata/queries/Switches.h"

DESCRIBE(NMainBeginnerEventItem) {
    FIELD(close);
    FIELD(open);
    FIELD(goRunning);
    FIELD(goExpired);
    FIELD(imgEventIcon);
    FIELD(title);
    FIELD(txtCountdown);
    HANDLER(OnClick);
}
DESCRIBE(NMainBeginnerEventDialog) {
    FIELD(compItems);
    FIELD(goStopArray);
    FIELD(goPlayer);
    FIELD(goChest);
    FIELD(chestIcon);
    FIELD(goRewardPreview);
    HANDLER(OnClickStartGame);
    HANDLER(OnClickReward);
}

using Helper = NBeginnerEventHelper;
using enum NActivityState;

static NBeginnerEventLogic& Logic() { return *NGameRuntime::GetLogic<NBeginnerEventLogic>(); }

// The record and the calendar both have to know of the event, since the gates ask for its state
// and HoursLeft for its countdown.
static void OpenSample(const char* name, int id, bool fromPopup) {
    constexpr int twoDays = 2 * 86'400;
    auto user = NGameRuntime::UserData();
    user->beginnerEventData().PassEventTo(id);
    user->calenderData().RunBeginnerEvent(NTableManager::GetBeginnerEventByID(id)->EventId, twoDays);
    NUIManager::Instance()->PushDialog<NMainBeginnerEventDialog>(name)->Init(fromPopup);
}
SAMPLE(Main_Beginner_Event_Dialog) { OpenSample(name, 2, false); }
SAMPLE(Main_Beginner_Event_Dialog, next) { OpenSample(name, 2, true); }

// A gate -------------------------------------------------------------------------------------------------------------

// Until the event that runs is over; 0: none does.
static int HoursLeft() {
    const int running = NGameRuntime::UserData()->beginnerEventData().GetRunningEventId();
    // Whole hours, rounded down: 7199 seconds give 1, and in the last hour the result is 0, just
    // as when no event runs.
    return running < 1 ? 0 : NActivityHelper::GetActivityEndCountdown(running) / 3600;
}

void NMainBeginnerEventItem::Init(TableRow<NTableBeginnerEvent> beginnerEntry) {
    _beginnerEntry = beginnerEntry;
    const auto event = NTableManager::GetEventByID(beginnerEntry->EventId);
    const NActivityState state = Helper::GetBeginnerEventState(beginnerEntry->Id);
    // A gate is next in line when the event before it has at least begun; then its sign can tell
    // how long the wait is.
    const bool isNext = Helper::GetBeginnerEventState(beginnerEntry->PreEvent) != NotYetCome;
    goRunning->SetActive(state == Running);
    goExpired->SetActive(state == Expired);
    // Without a row in the event table every icon is switched off, and the title keeps its text.
    for (const auto& icon : imgEventIcon) icon->SetActive(event && icon->name == event->Type);
    if (event) NLocalizeLabel::SetText(title, event->Title);

    // The next gate shows the hours until the running event ends. When those round down to 0 it
    // says "coming soon" instead, so "0 hours" is not shown.
    if (state != NotYetCome || !isNext)
        NLocalizeLabel::SetText(txtCountdown, state == Running   ? "TID_CODE_BEGINNER_EVENT_STARTING"
                                              : state == Expired ? "TID_CODE_BEGINNER_EVENT_END"
                                                                 : "TID_CODE_BEGINNER_EVENT_UNLOCKED");
    else if (const int hours = HoursLeft())
        NLocalizeLabel::SetText(txtCountdown, "TID_CODE_BEGINNER_EVENT_SHOW_TIME", hours);
    else
        NLocalizeLabel::SetText(txtCountdown, "TID_CODE_BEGINNER_EVENT_COMING_SOON");
}

void NMainBeginnerEventItem::SetOpen(bool isOpen) {
    close->Show(!isOpen);
    open->Show(isOpen);
}

void NMainBeginnerEventItem::Open() {
    SetOpen(true);
    PlayAnimation("A_box_open");
}

void NMainBeginnerEventItem::OnClick() {
    if (!_canClick) return;
    const NActivityState state = Helper::GetBeginnerEventState(_beginnerEntry->Id);
    if (state == Expired) return Send(PromptShowTip::Create("TID_UI_EVENT_COMPLETE_DESC"));
    // This has to come before the test below, which takes each remaining gate that hasn't come yet
    // for the next one and names its event.
    if (state == NotYetCome && Helper::GetBeginnerEventState(_beginnerEntry->PreEvent) == NotYetCome)
        return Send(PromptShowTip::Create("TID_UI_BEGINNER_NOTREADY_DESC"));
    if (state == NotYetCome) {
        const auto event = NTableManager::GetEventByID(_beginnerEntry->EventId);
        return Send(PromptShowTip::Create(
            GameUtils::Localization("TID_CODE_EVENT_COMING_SOON_DESC", GameUtils::Localization(event->Title))));
    }
    // Just a running event gets this far. The path is closed first, so that the event's own dialog
    // doesn't open on top of it.
    NUIManager::Instance()->PopDialog("Main_Beginner_Event_Dialog");
    Logic().OpenCurrentBeginnerEventDetailDialog();
}

// The path -----------------------------------------------------------------------------------------------------------

void NMainBeginnerEventDialog::Init(bool fromPopup) {
    const auto events = Helper::ShownEvents();
    // Ended events count as well as the running one, so this is also the number of the newest
    // gate, counted from 1.
    reached = static_cast<int>(std::ranges::count_if(
        events, [](const auto& row) { return Helper::GetBeginnerEventState(row->Id) != NotYetCome; }));
    // With no gate reached there is nowhere to walk, and Present would look for a gate at index
    // -1.
    _fromPopup = fromPopup && reached > 0;
    // From a popup the last step is held back for Present. With 3 gates reached, 2 stand open and
    // the player waits at stop 2; otherwise all 3 are open and he stands at stop 3.
    const int behind = reached - _fromPopup;
    for (size_t i = 0; i < compItems.size(); ++i) {
        // Gates beyond the number of events are hidden, and Init is skipped for them because they
        // have no row.
        compItems[i]->sceneObject().SetActive(i < events.size());
        if (i < events.size()) compItems[i]->Init(events[i]);
        compItems[i]->SetOpen(static_cast<int>(i) < behind);
    }
    // Stop 0 lies before the first gate, so the number of open gates is also the index of the
    // stop. It is capped at the last stop in case there are fewer stops than gates.
    const auto stop = goStopArray[std::min(static_cast<size_t>(behind), goStopArray.size() - 1)];
    const Vector3 place = goPlayer->transform().LocalPosition();
    goPlayer->transform().SetLocalPosition({stop->transform().LocalPosition().x, place.y, 0});

    // The chest is drawn before the claim below, so it still looks unopened when this very call
    // brings the rewards.
    NGameTableTools::ShowChest(NGameRuntime::GameConfig()->BeginnerEventReward, *chestIcon, Helper::IsRewardClaimed());
    // The rewards are granted here, not when the chest opens on screen. What is kept serves the
    // display, so an interrupted animation costs the player nothing.
    rewards = Logic().ClaimReward();
    // The lock is needed only if Present has something to play: a walk, a chest or both.
    SetCanClick(!_fromPopup && rewards.empty());
}

void NMainBeginnerEventDialog::OnAppearFinished() {
    NGameDialogBase::OnAppearFinished();
    StartRoutine(Present());
}

// Plays the walk first and the chest second, each only if Init has left it to do, and then lifts
// the lock in every case.
Routine NMainBeginnerEventDialog::Present() {
    constexpr float walk = 1;
    if (_fromPopup) {
        const auto stop = goStopArray[std::min(static_cast<size_t>(reached), goStopArray.size() - 1)];
        const Vector3 place = goPlayer->transform().LocalPosition();
        Tween(goPlayer->transform()).MoveTo({stop->transform().LocalPosition().x, place.y, 0}, walk);
        co_await Seconds(walk);
        // Gates count from 0 and reached from 1, so the third gate is at index 2. Nothing opens if
        // there are more events than gates.
        if (reached <= static_cast<int>(compItems.size())) compItems[static_cast<size_t>(reached - 1)]->Open();
    }
    if (!rewards.empty()) {
        // Leaves the gate time to swing open; without a walk there is no gate to wait for.
        if (_fromPopup) co_await Seconds(0.6f);
        goChest->GetComponent<ClipPlayer>()->Play("A_box_open");
        co_await Seconds(1);
        NGameTableTools::ShowOpenChest(NGameRuntime::GameConfig()->BeginnerEventReward, *chestIcon, false);
        // The exchange empties the member as it hands the rewards over, so they can't be shown a
        // second time.
        NMainRewardCommonDialog::Show(std::exchange(rewards, {}), goChest->transform().Position());
    }
    SetCanClick(true);
}

void NMainBeginnerEventDialog::SetCanClick(bool canClick) {
    _canClick = canClick;
    for (const auto& item : compItems) item->SetCanClick(canClick);
}

void NMainBeginnerEventDialog::OnClose() {
    if (_canClick) NGameDialogBase::OnClose();
}

void NMainBeginnerEventDialog::OnClickStartGame() {
    // While the lock holds, the flag isn't touched, so an early click doesn't use up the one that
    // counts. After that a double click starts one game, not two.
    if (!_canClick || std::exchange(_hasClickStartGame, true)) return;
    OnClose();
    // The dice game goes first while it is open and has automatic throws left; otherwise the next
    // level starts.
    if (NMonopolyHelper::IsActivityOpen() && NMonopolyHelper::Data().autoDiceTimes() > 0)
        Send<OpenMonopolyDialog>();
    else
        PlayNextLevel();
}

void NMainBeginnerEventDialog::OnClickReward() {
    if (!_canClick || Helper::IsRewardClaimed()) return;
    // A second click on the chest hides the preview again.
    if (goRewardPreview->IsActive()) return goRewardPreview->Hide();
    goRewardPreview->ShowChest(NGameRuntime::GameConfig()->BeginnerEventReward, chestIcon->transform().Position());
}
