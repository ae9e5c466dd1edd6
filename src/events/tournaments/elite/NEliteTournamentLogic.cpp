/*
 * Runs the elite tournament from opening to prize. Level infos from the servers decide whether the
 * player has won everything and may take part. Points of a won level go into the save first, then
 * to the servers, and the list that comes back gives him his place. When the run has closed, the
 * rank dialog fetches the final list and asks for the award; settling it clears the way for the
 * next run. Requests answer through callbacks, and a null list stands for every kind of failure.
 */
#include "events/tournaments/elite/NEliteTournamentLogic.h"

#include "analytics/EventRecords.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "engine/device/Settings.h"
#include "events/framework/ActivityEvents.h"
#include "events/tournaments/NTourRankDataTool.h"
#include "events/tournaments/RankRecords.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "events/tournaments/elite/NMainEliteTournamentRankDialog.h"
#include "events/tournaments/ranks/NRankHelper.h"
#include "home/main/PopEvents.h"
#include "network/NGameNetwork.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/TournamentTables.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Switches.h"
#include "userdata/queries/TableReload.h"

DESCRIBE(NEliteTournamentLogic) {}

using Elite = NEliteTournamentHelper;

std::string NEliteTournamentLogic::ActivityTag() const { return Elite::ActivityTag; }
Found<NEliteTourData> NEliteTournamentLogic::EventData() const { return InSave(&NUserData::EliteTourData); }
bool NEliteTournamentLogic::IsEventSettling() const { return EventData() && Elite::IsEventSettling(); }

void NEliteTournamentLogic::Init() {
    // Both values are static and outlive this object, so a reset has to empty them by hand.
    ProcessState::OnReset([] {
        Elite::SetMaxLevelInfo({});
        Elite::GetAndClearLastScore();
    });
    Listen<ActivityBundleLoaded>([this](const auto& event) {
        // From here on IsOtaBundleReady no longer asks for the latest files, until a row demands a
        // higher version again.
        if (event.activityTag == ActivityTag()) Elite::SaveMinNativeVersion();
    });
    Listen<LevelInfosGot>([this](const auto& event) {
        OnlineLevelInfos infos;
        const bool isRead = infos.ReadEncodedJsonString(event.gameConfig["levelinfos"].Text());
        // An unreadable answer, or one without a level for the player's group, is dropped, and the
        // infos known before stay in force.
        if (isRead && infos.GetMaxLevel(NGameRuntime::UserData()->abTestGroup()) != -1)
            TakeLevelInfos(std::move(infos));
    });
    Listen<NEliteTourEvent::LevelInfosGetDebug>([this](const auto& event) { TakeLevelInfos(event.levelInfos); });
    Listen<GroupTableReloaded>([this](const auto&) { RefreshEventState(); });
    Listen<LoginFinished>([this](const auto&) {
        if (!IsEventRunning()) return;
        EventData()->SyncRank(EventData()->CurSelfRank());
        Send<NEliteTourEvent::SelfRankChanged>();
        if (EventData()->Score() > 0 && TakesPoints()) ReportScore();  // what he has won without a connection
    });
    Listen<TryPopDialog>([this](const auto& event) {
        static constexpr PopEvent own[] = {PopEvent::all_pass_tournament_start, PopEvent::all_pass_new_level};
        // Each of the two events gets its trigger called, also with an empty dialog when there is
        // nothing to show. Other events are left to their own listeners.
        if (Contains(own, event.eventType)) event.trigger(OnTryPopDialog(event.eventType));
    });
    Listen(&NEliteTournamentLogic::AddScore);
    Listen(&NEliteTournamentLogic::OnRequest);
    Listen<ShowEliteRankDialog>([this](const auto& event) { ShowDetailDialog(event.callback); });
    Listen<NEliteTourEvent::TryToReceiveRankAward>([this](const auto&) { OnTryToReceiveRankAward(); });
    NTimerManager::ScheduleTimedCallback(sceneObject(), 1, Bind(this, [this] { return UpdatePerSecond(); }));
}

// --- Who takes part -------------------------------------------------------------------------------------------------

void NEliteTournamentLogic::TakeLevelInfos(OnlineLevelInfos infos) {
    // The infos must be in place before the refresh, because CheckBlockedOpenEvent asks IsPassAll,
    // which depends on them.
    Elite::SetMaxLevelInfo(std::move(infos));
    RefreshEventState();
    // If he has finished 3000 and the servers now release 3050, he is no longer done, but his run
    // goes on. It is marked, so that the new levels are announced after it.
    if ((IsEventRunning() || IsEventSettling()) && !Elite::IsPassAll()) {
        LogInfo("[NEliteTournamentLogic] TryPopTourStartDialog DelayNewLevelOpen");
        Elite::DelayNewLevelOpen();
    }
    DEBUG_INFO("new_level", NumberText(Elite::GetMaxLevel()));
}

bool NEliteTournamentLogic::CheckBlockedOpenEvent(int uniqueId, int eventId, NActivityState activityState) const {
    // The limit comes from the config. With 3600 there, a run with 3599 seconds left stays shut,
    // and one with 3600 may open. The first reason that applies is logged, and the base class is
    // asked only if there is none.
    const int shortest = NGameRuntime::GameConfig()->AllPassEliteTournamentMinPeriod;
    const char* reason = !Elite::IsPassAll() ? "not all level pass"
                         : IsEventSettling() ? "have old rank settling"
                         : NActivityHelper::GetActivityEndCountdown(eventId) < shortest
                             ? "it is closed in less than one hour"
                             : nullptr;
    if (reason) LogInfo("[NEliteTournamentLogic] elite tournament cannot open because {0}.", reason);
    return reason || NBaseEventLogic::CheckBlockedOpenEvent(uniqueId, eventId, activityState);
}

bool NEliteTournamentLogic::IsBundleReadyForEventOpen(const NTableEvent::Entry&) const {
    return Elite::IsOtaBundleReady();
}
std::vector<std::string> NEliteTournamentLogic::GetEventManuallyBundleNames() const {
    // The result is shown in the rank dialog, which won't open without its bundle, so the files
    // are still wanted after the run has closed.
    return IsEventSettling() ? std::vector{Elite::BundleName()} : std::vector<std::string>();
}

// --- Points and ranks -----------------------------------------------------------------------------------------------

void NEliteTournamentLogic::AddScore(const AddRankScore& event) {
    if (!IsEventRunning()) return LogError("[NEliteTournamentLogic] AddScore failed, tour not open !");
    if (event.score < 1) return LogError("[NEliteTournamentLogic] AddScore failed, Score<=0 !");
    auto& data = *EventData();
    // The points are saved before anything is sent, so a failed request loses none of them.
    // SetLastScore replaces the value from before: after levels with 3 and then 5 points, the list
    // counts up 5.
    data.AddScore(event.score);
    Elite::SetLastScore(event.score);
    Send(NGB_Elite_Tournament_Point{.eventId = NumberText(data.EventId()),
                                    .activityId = NumberText(data.UniqueId()),
                                    .flag = event.uuid,
                                    .addNum = event.score,
                                    .afterNum = data.Score()});
    ReportScore();
}

// The list is requested after the score has arrived, or it could still show the old place. If the
// sending fails, the place stays as it was until the next report or visit to the list.
void NEliteTournamentLogic::ReportScore() {
    const std::function<void(bool)> onSent = Bind(this, [this](bool ok) {
        if (ok)
            RequestRankList(Bind(this,
                                 [this](const std::shared_ptr<UIRankData>& list) {
                                     if (list) EnterRank(*list);
                                 }),
                            "");
    });
    SendUserRank(onSent);
}

// Only while it runs: later the score would count in the next one.
void NEliteTournamentLogic::SendUserRank(std::function<void(bool ok)> callback) {
    const auto tournament = Elite::TournamentEntry();
    // This is the total, not the gain, so one successful call makes up for earlier ones that
    // failed.
    const int score = EventData()->Score();
    // Having nothing to send counts as success, so callers go on to fetch the list. That is how
    // the final list of a closed run is still reached.
    if (!TakesPoints() || !tournament || score < 1) return callback(true);
    const NUserData& user = *NGameRuntime::UserData();
    constexpr int force = 0;
    NGameNetwork::Instance()->UpdateRank(tournament->RankId, user.GetUserId(), score, force, {user.GetLevel()},
                                         std::move(callback));
}

void NEliteTournamentLogic::RequestRankList(OnList callback, const std::string& rankSubId) {
    const auto tournament = Elite::TournamentEntry();
    if (NGameRuntime::Instance()->IsOffline() || !tournament) return callback({});
    const auto onList = Bind(this, [=, this](bool ok, const NJson::RankData& reply) {
        // A reply without a sub id names no list and is treated like a failed one.
        if (!ok || reply.rankSubId.empty()) return callback({});
        const auto list = NRankHelper::CreateList(reply);
        // Copied before the player's own row and the robots are added: names are looked up for the
        // real opponents alone.
        auto others = list->rankList;
        const std::string& own = NGameRuntime::UserData()->GetUserId();
        std::erase_if(others, [&](const UIRankRow& row) { return row->uid == own; });
        const auto& data = *EventData();
        // The empty sub id tells EnterRank that this place is a guess and must not be saved. His
        // row goes to the end with the number of rows before it: after 20 others it gets 20.
        if (reply.selfRank < 0 && IsEventRunning()) {  // before his first points: where he would come
            list->rankSubId = "";
            list->rankList.push_back(std::make_shared<UIRankItemData>(own, data.Score(), list->rankList.size()));
        }
        NTourRankDataTool::FillRankListWithRobot(
            *list, tournament, {.now = NTimeUtils::StableServerTime() - data.NormalOffsetWhenRankOpen()});
        // With no real opponents there are no names to wait for. Otherwise the callback waits for
        // them, and without them the whole list is given up as null.
        if (others.empty()) return callback(list);
        const std::function<void(bool)> onNames =
            Bind(this, [=](bool hasNames) { callback(hasNames ? list : nullptr); });
        NRankHelper::GetUserBriefs(others, false, onNames);
    });
    NGameNetwork::Instance()->RequestRank(tournament->RankId, 0, -1, 0, onList, rankSubId);
}

void NEliteTournamentLogic::OnRequest(const NEliteTourEvent::RequestRankList& event) {
    // Unlike in ReportScore, the result of the sending is ignored: whoever opens the dialog gets
    // the list even if his points did not get through.
    const std::function<void(bool)> onSent = Bind(this, [this, event](bool) {
        RequestRankList(Bind(this,
                             [this, callback = event.Callback](const std::shared_ptr<UIRankData>& list) {
                                 // His first entry is saved before the callback runs, so the
                                 // dialog finds it in the data. If he is in already, the new place
                                 // is left to the dialog, which stores it once the climb has been
                                 // shown.
                                 if (list && IsEventRunning() && EventData()->NotInRank()) EnterRank(*list);
                                 callback(list);
                             }),
                        event.RankSubId);
    });
    SendUserRank(onSent);
}

void NEliteTournamentLogic::EnterRank(const UIRankData& list) {
    auto& data = *EventData();
    const int rank = static_cast<int>(list.selfRank);
    // A player who is in keeps his list and only changes his place, so the record of a beginning
    // is not sent again.
    if (!data.NotInRank()) return data.UpdateRank(rank);
    if (list.rankSubId.empty()) return;  // he isn't in it yet
    data.EnterRank(list.rankId, list.rankSubId, rank, list.rankCloseTime);
    Send(NGB_Elite_Tournament_Begin{.eventId = NumberText(data.EventId()),
                                    .activityId = NumberText(data.UniqueId()),
                                    .flag = data.RankSubId(),
                                    .point = data.Score(),
                                    .time = CountDown()});
}

// --- Its end --------------------------------------------------------------------------------------------------------

void NEliteTournamentLogic::OnTryToReceiveRankAward() {
    if (!IsEventSettling()) return;
    // The dialog must have stored the final place by now, as the prize goes by it and not by a
    // list handed over.
    const int rank = EventData()->CurSelfRank();
    if (!Elite::IsReachRewardRank(rank)) {
        LogInfo("[NEliteTournamentLogic] OnTryToReceiveRankAward not have reward");
        DebugBI(false, false, false);
        return CompleteSettlement();
    }
    // Ranks count from 1 and chests from 0: rank 3 takes the chest at index 2.
    const int chest = Elite::TournamentEntry()->GetChestByIndex(rank - 1);
    LogInfo("[NEliteTournamentLogic] OnTryToReceiveRankAward take chest:{0}", chest);
    // The chest is granted before its dialog opens, so the prize does not depend on whether the
    // dialog appears. If it doesn't, DebugBI reports that as an error state.
    auto rewards = NChestUtils::GrantChest(chest, "master_tournament");
    const auto dialog =
        NMainRewardCommonDialog::Show(std::move(rewards), "TID_CODE_ALL_PASS_ELITE_TOURNAMENT_REWARD_TITLE",
                                      GameUtils::Localization("TID_CODE_ALL_PASS_ELITE_TOURNAMENT_REWARD_DESC", rank),
                                      NGameTableTools::GetChestAnimation(chest));
    DebugBI(true, static_cast<bool>(dialog), false);
    CompleteSettlement();
}

void NEliteTournamentLogic::CompleteSettlement() {
    auto& data = *EventData();
    // The order matters: the record is taken from the data before CompletedSettlement changes
    // them, and the refresh comes last, because CheckBlockedOpenEvent refuses a new run while this
    // one is settling.
    Send(NGB_Elite_Tournament_End{.eventId = NumberText(data.EventId()),
                                  .activityId = NumberText(data.UniqueId()),
                                  .flag = data.RankSubId(),
                                  .point = data.Score(),
                                  .ranking = data.CurSelfRank()});
    Elite::GetAndClearLastScore();
    data.CompletedSettlement();
    Send<NEliteTourEvent::SettlementCompleted>();
    RefreshEventState();  // the next run may open
}

// The servers keep lists for two weeks. Who has not come into one has nothing to see either.
bool NEliteTournamentLogic::UpdatePerSecond() {
    if (!IsEventSettling() || NGameRuntime::Instance()->IsOffline()) return false;
    // That is 1,209,600 seconds after the list closed; at exactly that age it still waits. A close
    // time of 0 lies far beyond it and settles at once. No chest is granted on this way out.
    constexpr long long kept = 14 * 86'400;
    const long long now = NTimeUtils::TotalSeconds(NTimeUtils::GetNormalRefreshTime());
    if (now - EventData()->RankCloseTime() <= kept) return false;
    DebugBI(false, false, true);
    CompleteSettlement();
    return false;
}

void NEliteTournamentLogic::DebugBI(bool isReachRewardRank, bool isOpenDialog, bool fromExpire) {
    const auto& data = *EventData();
    const int rank = data.CurSelfRank();
    // Two cases count as errors: a prize whose dialog did not open, and no prize at a place from 1
    // to 10. An expired run at rank 4 is therefore marked, one at rank 40 is not. Call this before
    // CompleteSettlement, while the data still describe the run.
    const bool isErrorState = isReachRewardRank ? !isOpenDialog : rank >= 1 && rank <= 10;
    NGB_Elite_Debug record;
    const std::pair<const char*, std::string> entries[] = {
        {"ranking", NumberText(rank)},
        {"eventId", NumberText(data.EventId())},
        {"uniqueId", NumberText(data.UniqueId())},
        {"rankId", data.RankId()},
        {"rankSubId", data.RankSubId()},
        {"rankCloseTime", NumberText(data.RankCloseTime())},
        {"eventState", ToText(data.State())},
        {"isReachRewardRank", Format("{0}", isReachRewardRank)},
        {"isOpenDialog", Format("{0}", isOpenDialog)},
        {"fromExpire", Format("{0}", fromExpire)},
        {"normalTime", NTimeUtils::GetNormalRefreshTime().ToText()},
        {"localTime", NTimeUtils::GetLocalNow().ToText()},
        {"isErrorState", Format("{0}", isErrorState)},
        {"isTournamentEntryNull", Format("{0}", !Elite::TournamentEntry())},
    };
    for (const auto& [key, value] : entries) record.dic.Set(key, value);
    Send(record);
}

// --- Its dialogs ----------------------------------------------------------------------------------------------------

static constexpr const char *startDialog = "Main_All_Pass_Elite_Tournament_Open_Dialog",
                            *rankDialog = "Main_All_Pass_Elite_Tournament_Rank_Dialog",
                            *newLevelDialog = "Main_New_Level_Open_Dialog";

// The run's id is part of the key, so each run may bring up its list by itself once.
static std::string ShownKey(int run) { return "Elite_Rank_Dialog" + std::to_string(run); }

Ref<NGameDialogBase> NEliteTournamentLogic::OnTryPopDialog(PopEvent event) {
    // This comes before IsNewLevelDelay, which uses up its mark: offline or without the files, the
    // announcement is kept for later.
    if (NGameRuntime::Instance()->IsOffline() || !Elite::IsOtaBundleReady()) return {};
    RefreshEventState();
    if (event == PopEvent::all_pass_new_level)
        return Elite::IsNewLevelDelay() ? NUIManager::Instance()->PushDialogIfNotExist(newLevelDialog) : nullptr;
    // An old result goes before anything new, and it pops up each time until it is settled. A
    // running event first shows its start dialog, and after that the list, unless the list was
    // opened in this run before.
    if (IsEventSettling()) return ShowDetailDialog({});
    if (!IsEventRunning()) return {};
    if (!WasPresented()) return NUIManager::Instance()->PushDialogIfNotExist(startDialog, Elite::BundleName());
    return Settings::GetInt(ShownKey(EventData()->UniqueId())) ? nullptr : ShowDetailDialog({});
}

// A callback is called in either case: by the dialog when it closes, or at once if no dialog comes
// up. In the second case it gets an empty close function, since there is nothing to close.
Ref<NGameDialogBase> NEliteTournamentLogic::ShowDetailDialog(
    const std::function<void(std::function<void()> close)>& callback) {
    const bool isReady = Elite::IsOtaBundleReady();
    if (!isReady) GameUtils::Prompt("TID_CODE_EVENT_RES_DOWNLOADING");
    const auto dialog =
        isReady ? NUIManager::Instance()->PushDialogIfNotExist(rankDialog, Elite::BundleName()) : nullptr;
    if (const auto ranks = dialog.As<NMainEliteTournamentRankDialog>()) {
        Settings::Set(ShownKey(EventData()->UniqueId()), 1);
        ranks->Init(callback);
    } else if (callback) {
        callback([] {});  // whoever leaves a level through it comes home all the same
    }
    return dialog;
}
