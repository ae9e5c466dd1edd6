/*
 * Keeps the saved weekend run in step with the activity system and opens its dialog. State
 * updates, and the answers to Refresh, all end in CheckWeekendRewardState, which opens or closes
 * the run in the user data and then notifies the State property. The day is not stored but counted
 * back from the end of the run. The dialog comes up on OpenWeekendRewardDialog, or by itself
 * through the pop event.
 */
#include "events/rewards/weekend/NWeekendRewardLogic.h"

#include "core/text/TimeTextUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NEventHelper.h"
#include "home/main/PopEvents.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"

DESCRIBE(NWeekendRewardLogic) {}

static constexpr const char* POP_DAY_MARK = "weekend_reward_pop_day_mark";

static NWeekendRewardData& Data() { return NGameRuntime::UserData()->weekenrRewardData(); }

void NWeekendRewardLogic::registerEvents() {
    NEventHelper::Instance().RegisterEventHandle(this);
    // Defined before Refresh is called, because the answer to Refresh ends in a notification of
    // this property.
    DefineProperty<WeekendRewardProps::State>([] { return WeekendRewardProps::State::Create(Data().state()); });
    // When the activities are ready before this logic listens, their state has to be asked for
    // instead of awaited.
    if (NActivityHelper::Instance().IsInitialized) Refresh();
    Listen<ActivityStateUpdated>([this](const auto& event) {
        if (event.cfg->Type == ActivityTag()) CheckWeekendRewardState(event.state);
    });
    Listen<LoginFinished>([this](const auto&) { Refresh(); });
    Listen<OpenWeekendRewardDialog>([](const auto&) {
        if (IsWeekendRewardOpen()) ShowWeekendRewardDialog();
    });
    Listen(&NWeekendRewardLogic::OnTryPopDialog);
}

// The run --------------------------------------------------------------------------------------------------------

bool NWeekendRewardLogic::IsWeekendRewardOpen() {
    return NGameRuntime::Feature()->IsWeekendReward == 1 &&
           NActivityHelper::IsActivityActive(NWeekendRewardData::ActivityTag);
}

// Reads the saved state, while IsWeekendRewardOpen asks the feature switch and the live activity.
// The two can differ until CheckWeekendRewardState has run.
bool NWeekendRewardLogic::IsEventRunning() const { return Data().state() == NWeekendRewardData::State::OPEN; }
int NWeekendRewardLogic::CurrentEventId() const {
    return NActivityHelper::GetRunningActivitiesWithTag(NWeekendRewardData::ActivityTag);
}

void NWeekendRewardLogic::BeginSample() {
    if (const auto run = NEventHelper::BeginSampleRun(ActivityTag())) Data().OpenWeekendReward(run->first, true);
    NotifyProperty<WeekendRewardProps::State>();
}

int NWeekendRewardLogic::SecondsLeft() {
    return NActivityHelper::GetActivityEndCountdown(NWeekendRewardData::ActivityTag);
}

int NWeekendRewardLogic::Today() {
    const int left = SecondsLeft();
    // Whole days left are counted back from 2: 60 hours left give day 0, 30 give day 1 and 5 give
    // day 2. With more than three days left the result is below zero as well, 100 hours giving -2,
    // so callers must test for a negative day and not for -1 alone.
    return left > 0 ? 2 - left / GameUtils::ONE_DAY : -1;
}

void NWeekendRewardLogic::Refresh() {
    Send(RefreshActivityState{.activityTag = ActivityTag(),
                              .callback = [this](NActivityState state, auto) { CheckWeekendRewardState(state); }});
}

void NWeekendRewardLogic::CheckWeekendRewardState(NActivityState state) {
    const bool isOpen = IsWeekendRewardOpen() && state == NActivityState::Running;
    const int run = NActivityHelper::GetLoopActivityUniqueId(ActivityTag());
    // Closing and opening exclude each other, as one needs isOpen false and the other true.
    if (!isOpen && IsEventRunning()) Data().CloseWeekendReward();
    // A run that is already open under the same id is left alone, so repeated updates don't open
    // it again. The second argument is true only for a newer run: saved id 4 and run 5 pass true,
    // while a closed run 5 that opens again passes false.
    if (isOpen && (!IsEventRunning() || Data().id() < run)) Data().OpenWeekendReward(run, Data().id() < run);
    NotifyProperty<WeekendRewardProps::State>();
}

// The dialog -----------------------------------------------------------------------------------------------------

Ref<NGameDialogBase> NWeekendRewardLogic::ShowWeekendRewardDialog() {
    return NUIManager::Instance()->PushDialogIfNotExist("Main_Weekend_Reward_Dialog");
}

void NWeekendRewardLogic::OnTryPopDialog(const TryPopDialog& event) {
    if (event.eventType != PopEvent::weekend_reward || !IsWeekendRewardOpen()) return;
    const int today = NTimeUtils::GetLocalStableDateTime().DayOfYear();
    // The default of -1 matches no day of the year, so the first try goes through.
    if (Settings::GetInt(POP_DAY_MARK, -1) == today) return;
    // Marked before the dialog is shown, so later tries on the same day stop above, whether or not
    // it opened.
    Settings::Set(POP_DAY_MARK, today);
    event.trigger(ShowWeekendRewardDialog());
}
