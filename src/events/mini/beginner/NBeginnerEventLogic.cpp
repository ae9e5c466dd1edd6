/*
 * Runs the beginner events one after the other and closes the series at the end. The popup round
 * opens the next due row, which is entered both in the calendar and in the series' own data. A
 * repeating check ends it once the calendar says that its time is up, and when no row is left the
 * series is marked as passed and, after a wait, as finished. The rest opens the path, grants its
 * final chest and leads to the dialog of the running event.
 */
#include "events/mini/beginner/NBeginnerEventLogic.h"

#include "analytics/EventRecords.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/base/Log.h"
#include "events/explore/dice/MonopolyEvents.h"
#include "events/framework/ActivityEvents.h"
#include "events/mini/beatlevel/NBeatLevelHelper.h"
#include "events/mini/beginner/NBeginnerEventHelper.h"
#include "events/mini/beginner/NMainBeginnerEventDialog.h"
#include "events/mini/constantwin/NConstantWinHelper.h"
#include "events/tournaments/cup/CupDialogs.h"
#include "home/main/HomeEvents.h"
#include "home/main/PopEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/mini/NBeginnerEventData.h"
#include "userdata/queries/Events.h"
#include "userdata/queries/TableReload.h"

DESCRIBE(NBeginnerEventLogic) {}

using Helper = NBeginnerEventHelper;

static NBeginnerEventData& Data() { return NGameRuntime::UserData()->beginnerEventData(); }
static NCalenderData& Calendar() { return NGameRuntime::UserData()->calenderData(); }

void NBeginnerEventLogic::registerEvents() {
    Listen(&NBeginnerEventLogic::OnPop);
    Listen<CurrentlyEnterHome>([this](const auto&) {
        // Until the first arrival at home nothing is ended or finished, so data loaded earlier has
        // no effect before that.
        isAtHome = true;
        CheckBeginnerFinished();
    });
    Listen<UserDataLoaded>([this](const auto&) { CheckBeginnerFinished(); });
    Listen<GroupTableReloaded>([](const auto&) {
        // The same 1 that CheckBeginnerFinished records when the series isn't supported. Only that
        // ending is undone when reloaded tables bring the series back; a series that was played to
        // its end stays closed.
        constexpr int closedWithout = 1;
        if (NGameTableTools::IsSupportBeginnerEvent() && Data().Finished() && Data().GotRewardId() == closedWithout)
            Data().Reopen();
    });
    NTimerManager::Repeat(*this, 0.5f, [this] { UpdateEventState(); });
}

// One after the other ------------------------------------------------------------------------------------------------

void NBeginnerEventLogic::OnPop(const TryPopDialog& event) {
    // One event at a time: while a row is current, or once the series is finished, nothing new is
    // opened.
    if (event.eventType != PopEvent::beginner_event || !NGameTableTools::IsSupportBeginnerEvent() ||
        Data().CurrentEventId() > 0 || Data().Finished())
        return;
    const auto next = GetNextBeginnerEvent();
    LogInfo("[BeginnerEvent] day {0}, next {1}", Helper::GetBeginnerDayNum(), next ? next->Id : 0);
    if (!next) return;
    OpenBeginnerEvent(next);
    const bool isFirst = next->Id == NTableManager::GetBeginnerEvent().entries().front().Id;
    // The first event begins without the path. For later ones the dialog is handed to the popup
    // round, and it is empty if the path was already open.
    if (!isFirst) event.trigger(ShowBeginnerEventDialog(true));
}

TableRow<NTableBeginnerEvent> NBeginnerEventLogic::GetNextBeginnerEvent() const {
    for (const auto& row : NTableManager::GetBeginnerEvent().entries()) {
        // Both the day and the predecessor count: a row with StartDay 3 and PreEvent 2 waits for
        // day 3 even if row 2 is over sooner. A skipped predecessor counts as Expired and doesn't
        // block, and below 1 there is none.
        const bool isDue = row.StartDay <= Helper::GetBeginnerDayNum() &&
                           (row.PreEvent < 1 || Helper::GetBeginnerEventState(row.PreEvent) == NActivityState::Expired);
        // The first fitting row in table order wins. Skipped rows never get here, as their state
        // is already Expired.
        if (isDue && Helper::GetBeginnerEventState(row.Id) == NActivityState::NotYetCome &&
            NActivityHelper::IsActivityIdUnlock(row.EventId))
            return row;
    }
    return {};
}

// One that runs already does so for this series, too.
void NBeginnerEventLogic::OpenBeginnerEvent(TableRow<NTableBeginnerEvent> row) {
    constexpr int day = 86'400, forEver = 365 * day;
    // LastTime is in days and the calendar gets seconds: 3 becomes 259,200. Below 1 the event gets
    // a whole year.
    Calendar().RunBeginnerEvent(row->EventId, row->LastTime < 1 ? forEver : row->LastTime * day);
    Data().RunBeginnerEvent(row->Id);
    // Sent last, so that whoever reacts finds the calendar and the series' data in agreement.
    Send<ForceUpdateActivityState>();
}

void NBeginnerEventLogic::UpdateEventState() {
    // Below 1 no event of the series is running, and there is nothing to end.
    const int event = Data().GetRunningEventId();
    if (!isAtHome || !NGameTableTools::IsSupportBeginnerEvent() || event < 1 || Calendar().IsEventRunning(event, false))
        return;
    LogInfo("[BeginnerEvent] {0} is over", Data().CurrentEventId());
    Data().EndBeginnerEvent();
    // The event that just ended may have been the last one.
    CheckBeginnerFinished();
}

void NBeginnerEventLogic::CheckBeginnerFinished() {
    auto& data = Data();
    if (!isAtHome || data.Finished()) return;
    if (!NGameTableTools::IsSupportBeginnerEvent()) {
        // An unsupported series is closed in one go: passed, finished and recorded as claimed, so
        // that ClaimReward has nothing left to grant.
        data.AllPassed();
        data.Finish();
        return data.ClaimReward(1);
    }
    if (!data.IsAllPassed()) {
        if (!Helper::BeginnerEventsFinished()) return;
        // Records the moment from which the wait below is measured, and only once, as later calls
        // find it already passed.
        data.AllPassed();
    }
    // Too early means only that this call gives up. UpdateEventState returns before this check
    // while no event runs, so the next try comes with entering home or loading the data.
    if (NTimeUtils::GetLocalStableTime() - data.AllPassedTime() < NGameRuntime::GameConfig()->BeginnerEventEndCd)
        return;
    data.Finish();
    Send(NGB_NewerOver::Create(NTimeUtils::GetServerUTCTime().ToText() + " UTC"));
}

// The path -----------------------------------------------------------------------------------------------------------

Ref<NGameDialogBase> NBeginnerEventLogic::ShowBeginnerEventDialog(bool fromPopup) {
    const auto ui = NUIManager::Instance();
    static constexpr const char* name = "Main_Beginner_Event_Dialog";
    // The path opens only once. The caller gets an empty reference then, not the dialog that is
    // already there.
    if (ui->FindDialogByName(name)) return {};
    const auto dialog = ui->PushDialog<NMainBeginnerEventDialog>(name);
    if (dialog) dialog->Init(fromPopup);
    return dialog;
}

NChestUtils::Rewards NBeginnerEventLogic::ClaimReward() {
    const auto isToCome = [](const auto& row) {
        return Helper::GetBeginnerEventState(row.Id) == NActivityState::NotYetCome;
    };
    // A repeated claim gets an empty list, and so does one made while a row is still to come. A
    // row that is running doesn't hold the chest back.
    if (Helper::IsRewardClaimed() || std::ranges::any_of(NTableManager::GetBeginnerEvent().entries(), isToCome))
        return {};
    const int chest = NGameRuntime::GameConfig()->BeginnerEventReward;
    auto rewards = NChestUtils::GrantChest(chest, "beginner_event");
    // Recording the chest is what makes IsRewardClaimed true and keeps a second call from granting
    // it again.
    Data().ClaimReward(chest);
    return rewards;
}

void NBeginnerEventLogic::OpenCurrentBeginnerEventDetailDialog() {
    const auto event = NTableManager::GetEventByID(Data().GetRunningEventId());
    if (!event) return;
    int beatLevel = 0;
    // The parameter must be a number that names the beat level. If it can't be parsed, none of the
    // later types match and the call ends in the error log.
    if (event->Type == NGameTableTools::EVENT_TYPE_BEAT_LEVEL && ParseNumber(event->EventParam, beatLevel))
        NBeatLevelHelper::ShowBeatLevelOpenDialog(beatLevel, true);
    else if (event->Type == NGameTableTools::EVENT_TYPE_CONSTANT_WIN)
        NConstantWinHelper::ShowConstantWinDetailDialog();
    else if (event->Type == NGameTableTools::EVENT_TYPE_MONOPOLY)
        Send<OpenMonopolyDialog>();
    else if (event->Type != NGameTableTools::EVENT_TYPE_TOURNAMENT)
        LogError("[BeginnerEvent] there is no dialog for {0}", event->Type);
    else if (!ShowTournamentDetail(false))  // a race that hasn't been offered yet begins there
        ShowTournamentMainDialog();         // against opponents that the game plays, so it needs no connection
}
