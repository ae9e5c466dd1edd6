/*
 * Leads the player into the extra levels and back, and keeps the pencils coming. Init subscribes
 * to the bus, and the rest follows from events: entering opens the screen, a start check chooses
 * between a dialog and the next level, and the popups after a level play its result or pay out
 * chests. The index noted when a level starts is later compared with the saved one to tell a win
 * from a loss. A timer looks after the pencils while the run is open.
 */
#include "events/mini/extralevel/NExtraLevelLogic.h"

#include "core/bus/Ask.h"
#include "core/time/BehaviourExt.h"
#include "engine/scene/Transform.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NEventHelper.h"
#include "events/mini/extralevel/NExtraLevelHelper.h"
#include "events/mini/extralevel/NMainExtraLevelDialog.h"
#include "home/main/FaceElementEvents.h"
#include "home/main/HomeEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/NMainDialogUiElement.h"
#include "home/main/PopEvents.h"
#include "home/story/StoryEvents.h"
#include "match3/levels/LevelEvents.h"
#include "tables/MiniEventTables.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"

DESCRIBE(NExtraLevelLogic) {}

using Helper = NExtraLevelHelper;

static Ref<NMainExtraLevelDialog> Screen() {
    return NUIManager::Instance()->FindDialogByName("Main_Extra_Level_Dialog").As<NMainExtraLevelDialog>();
}

std::string NExtraLevelLogic::ActivityTag() const { return Helper::ActivityTag; }
Found<NExtraLevelData> NExtraLevelLogic::EventData() const { return InSave(&NUserData::ExtraLevelData); }

void NExtraLevelLogic::Init() {
    Listen(&NExtraLevelLogic::OnEnter);
    Listen(&NExtraLevelLogic::OnCheckStart);
    Listen(&NExtraLevelLogic::OnBackToMainRoom);
    Listen(&NExtraLevelLogic::OnPop);
    Listen<EraseStartGame>([this](const auto& event) {
        // Noted before the level can change it. If it is 3 here, a saved 4 afterwards is a win,
        // while an unchanged 3 or a reset 0 is a loss.
        if (event.mode == NGameMode::EXTRALEVEL) _enterGameLevelIndex = EventData()->LevelIndex();
    });
    Listen<EventBase::UpdateState>([this](const auto& event) {
        if (event.activityTag == Helper::ActivityTag) StartRecovery();
    });
    Listen<DialogPush>([this](const auto& event) {
        const bool isWanted = event.dialog && Has(event.dialog->FaceElements, FaceElementTypes::Extra_Level_Energy);
        if (isWanted && IsEventRunning() && !Helper::IsEventCompleted()) TryInitFaceEnergy();
    });
}

// Its runs and stories -----------------------------------------------------------------------------------------------

std::optional<StoryTimingData> NExtraLevelLogic::GetTriggerStoryTiming(bool /*isEnterHome*/) const {
    if (!EventData()) return {};
    const int event = EventData()->EventId();
    if (Helper::IsShowFinishStory()) return StoryTimingData{.Timing = StoryTiming::Finish, .EventId = event};
    if (Helper::IsShowCloseStory()) return StoryTimingData{.Timing = StoryTiming::End, .EventId = event};
    return {};
}

// The last run's story must still be true when it is told.
bool NExtraLevelLogic::CheckBlockedOpenEvent(int uniqueId, int eventId, NActivityState activityState) const {
    return NBaseEventLogic::CheckBlockedOpenEvent(uniqueId, eventId, activityState) ||
           (EventData()->IsRealClose() && GetTriggerStoryTiming(false));
}

// Chests that were reached but not claimed are the debt. ShowChestRewardDialog settles it by
// marking them.
bool NExtraLevelLogic::OwesPlayer() const { return !Helper::GetUnclaimedRewardChestIds().empty(); }

// Pencils ------------------------------------------------------------------------------------------------------------

void NExtraLevelLogic::StartRecovery() {
    // Each further UpdateState of the event comes through here too and must not start a second
    // timer.
    if (_recoveryFullCallBack || !IsEventRunning()) return;
    // Checks without waiting for the timer, so that a wait that is already over is settled right
    // away.
    CheckRecovery();
    _recoveryFullCallBack = &NTimerManager::ScheduleTimedCallback(sceneObject(), 1, Bind(this, [this] {
                                                                      CheckRecovery();
                                                                      return !IsEventRunning();
                                                                  }));
}

void NExtraLevelLogic::CheckRecovery() {
    // Nothing is touched while a level is being played or its win is still to be paid. A reset at
    // that moment would change the index that OnPop needs for its comparison.
    if (!IsEventRunning() || !Helper::IsEmptyEnergy() || !Helper::ExtraLevelEntry() || Helper::IsInExtraLevel()) return;
    NExtraLevelData& data = *EventData();
    if (Helper::GetEnergyRecoveryFullCountDown() < 1) {
        data.IncreaseEnergy(Helper::MaxEnergy());
        // No wait is running from here on, which is what a start below 1 stands for in the
        // countdown.
        data.SetCdStart(-1);
    }
    // This does not depend on the countdown: without pencils the run falls back as soon as it is
    // checked. The condition keeps a run that is already at the start from being reset at each
    // turn of the timer.
    if (data.LevelIndex() > 0) data.ResetLevel();
}

// Popups that want to show the pencils get a counter of their own, exactly over that of the screen.
void NExtraLevelLogic::TryInitFaceEnergy() {
    const bool isThere = IsTrue<CheckFaceElementExist>(FaceElementTypes::Extra_Level_Energy);
    const auto screen = Screen();
    // A counter is made only if none exists yet and the main screen is open, because its place is
    // taken from there.
    const auto element = isThere || !screen ? nullptr : Helper::CreateEnergyTemplate();
    if (!element) return;
    element->sceneObject().FindRect()->SetAnchoredPosition(screen->EnergyPlace());
    DynamicSetFaceElementRes counter;
    counter.mapRes[FaceElementTypes::Extra_Level_Energy] = element;
    counter.isFailDestroyObj = true;
    Send(counter);
}

// To the levels and back ---------------------------------------------------------------------------------------------

void NExtraLevelLogic::OnCheckStart(const CheckStartExtraLevel& /*event*/) {
    // The order matters. A run that is over must not offer pencils for gems, and a level id is
    // asked for only while levels are left.
    if (!IsEventRunning()) return Helper::ShowTimeOutDialog();
    if (Helper::IsEmptyEnergy()) return Helper::ShowEnergyDialog();
    if (!Helper::IsEventCompleted()) Send(ExtraLevelPrepare::Create(Helper::GetLevelId()));
}

void NExtraLevelLogic::OnEnter(const EnterExtraLevel& event) {
    const auto screen = IsBundleReady() ? Helper::ShowDialog() : nullptr;
    if (screen) {
        const int level = EventData()->LevelIndex();
        const bool isBack = event.reason == NExtraLevelPositionReason::LEVEL_FINISH;
        // After a level the screen opens on the old index, say 3 with 4 already saved, so that
        // PlayLevelPass or PlayLevelFail can move it on. Only the level number shows the new state
        // at once, and so it must be set after Init.
        screen->Init(isBack ? _enterGameLevelIndex : level);
        screen->UpdateLevelNumUi(level);
        TryInitFaceEnergy();
        // The home is closed only when this screen has appeared, so that it stays behind it until
        // then.
        screen->AppearEvent.Add([] {
            const auto ui = NUIManager::Instance();
            if (const auto home = ui->FindDialogByName("Main_Dialog")) ui->PopDialog(home);
        });
    }
    // The sender hears of a failure as well: false if the bundle isn't ready or the screen could
    // not be opened.
    if (event.onEnter) event.onEnter(static_cast<bool>(screen));
}

void NExtraLevelLogic::OnBackToMainRoom(const ExtraLevelBackToMainRoom& event) {
    // The sender's callback runs first, which for GoHome closes the screen. Only then, and only if
    // the home was reached, may the popups go on.
    Send(BackToCurRoom{.showWaiting = true, .finishCallBack = [onFinished = event.finishCallBack](bool isBack) {
                           if (onFinished) onFinished(isBack);
                           if (isBack)
                               NEventManager::Instance()->Send(
                                   PopDialogEvents::PopCondition::Create(PopCondition::switch_extra));
                       }});
}

// After a level the screen shows first what that has changed.
void NExtraLevelLogic::OnPop(const TryPopDialog& event) {
    const int level = EventData()->LevelIndex();
    const bool hasWon = _enterGameLevelIndex < level;
    const auto screen = Screen();
    const auto goOn = [trigger = event.trigger] { trigger({}); };
    if (event.eventType == PopEvent::extra_level_finish) {
        event.trigger(PayOut());
    } else if (event.eventType == PopEvent::extra_level_chest_change && screen && hasWon) {
        // The queue now waits for the trigger inside goOn. The scene therefore has to call it on
        // every path, even when it has nothing to play.
        event.holdQuene();
        screen->PlayLevelPass(level, goOn);
    } else if (event.eventType == PopEvent::extra_level_fail && screen && !hasWon) {
        event.holdQuene();
        screen->PlayLevelFail(level, goOn);
    }
}

// What the player has not seen before the run was over. Its last story waits for that.
Ref<NGameDialogBase> NExtraLevelLogic::PayOut() {
    const auto chests = Helper::GetUnclaimedRewardChestIds();
    // While the run is open and has levels left, its chests are not paid here but by the screen,
    // in Arrive or Pass.
    if (chests.empty() || (!Helper::IsEventClose() && !Helper::IsEventCompleted())) return {};
    const auto dialog = Helper::ShowChestRewardDialog(chests, {});
    if (!dialog) return {};
    dialog->ClosedEvent.Add([] {
        const auto protect = [](bool is) {
            NEventManager::Instance()->Send(NGH_ProtectMainDialogFromInterrupting::Create(is));
        };
        // The home is protected for 2 seconds after the rewards close, and then the story is
        // checked. The chests are marked by that time, so they no longer hold it back.
        protect(true);
        BehaviourExt::Delay(*NTimerManager::Instance(), 2, [protect] {
            protect(false);
            NEventManager::Instance()->Send(CheckTriggerEventStory::Create(Helper::ActivityTag));
        });
    });
    return dialog;
}
