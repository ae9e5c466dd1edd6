#include "events/tournaments/NTournamentLogic.h"

#include "analytics/EventRecords.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/CalenderEvents.h"
#include "events/framework/NEventHelper.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "events/tournaments/NTournamentHelper.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "tables/TournamentTables.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "userdata/NUserData.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/queries/Events.h"
#include "userdata/queries/Switches.h"
#include "userdata/tournaments/NTournamentData.h"

DESCRIBE(NTournamentLogic) {}

using Helper = NTournamentHelper;

static NTournamentData& Data() { return NGameRuntime::UserData()->tournamentData(); }

std::string NTournamentLogic::ActivityTag() const { return NGameTableTools::EVENT_TYPE_TOURNAMENT; }
bool NTournamentLogic::IsEventRunning() const { return Helper::TournamentState == NTournamentState::OPEN; }
bool NTournamentLogic::IsEventSettling() const { return Helper::IsSettlementNotCompleted(); }
int NTournamentLogic::CurrentEventId() const { return NGameRuntime::UserData() ? Data().EventId() : 0; }

void NTournamentLogic::registerEvents() {
    NEventHelper::Instance().RegisterEventHandle(this);
    ProcessState::OnReset([] {
        Helper::TournamentState = NTournamentState::CLOSE;
        Helper::UpdateChangeScore(-1);
    });
    const auto update = [this](const auto&) { UpdateTournamentData(); };
    const auto updateOwn = [this](const auto& event) {
        if (event.activityTag == ActivityTag()) UpdateTournamentData();
    };
    Listen<ActivityStart>(updateOwn);
    Listen<ActivityEnd>(updateOwn);
    Listen<ActivityStateUpdated>([this](const auto& event) {
        if (event.cfg && event.cfg->Type == ActivityTag()) UpdateTournamentData();
    });
    Listen<LoginFinished>(update);
    Listen<CalenderInitialized>(update);  // now what has ended can be closed
    Listen<UpdateTournamentState>(update);
    Listen<TournamentSettlementCompleted>(update);
    Listen<AddTournamentScore>([this](const auto& event) { AddScore(event.addScore); });
    Listen(&NTournamentLogic::CompleteCup);
    Listen(&NTournamentLogic::CompleteRace);
    Listen<TournamentGetDivisionTourId>([](const auto& event) {
        const int id = event.eventEntry ? Helper::GetTournamentIdForEventParam(event.eventEntry->Id).first : -1;
        if (event.callBack) event.callBack(id);
    });
    ListenForRanks();
}

// --- Its runs -------------------------------------------------------------------------------------------------------

void NTournamentLogic::UpdateTournamentData() {
    if (!BeginsRuns() || !NActivityHelper::Instance().IsInitialized) return;
    const int eventId = Helper::GetTournamentEventId(),
              run = eventId < 0 ? -1 : NActivityHelper::GetLoopActivityUniqueId(eventId);
    Helper::TournamentState = NTournamentState::CLOSE;
    if (CloseEndedRun(run) && eventId > 0 && !Helper::IsSettlementNotCompleted()) Open(eventId, run);
    Send(TournamentUpdateState::Create(Helper::TournamentState));
}

bool NTournamentLogic::CloseEndedRun(int run) {
    auto& data = Data();
    if (data.IsOpen() && data.EventUniqueId() != run) {
        if (!NEventHelper::IsActivityAndCalenderInit()) return false;
        data.Close();
        if (Helper::IsTournamentRaceType())
            Send(NGB_SendTournamentRaceBi{.act_type = NumberText(data.EventId()),
                                          .action = "end",
                                          .flag = NumberText(data.CloseEventUniqueId()),
                                          .point = data.score()});
    }
    // Lists are kept for two weeks.
    constexpr int kept = 14 * 86'400;
    const long long closed = data.lastrankCloseTime() + NTimeUtils::GetNormalOffsetTime();
    if (!data.lastRankId().empty() && data.lastrankCloseTime() > 0 && NTimeUtils::StableServerTime() - closed > kept)
        data.SetLastRankId("");
    return true;
}

void NTournamentLogic::Open(int eventId, int run) {
    auto& data = Data();
    const auto [tournamentId, division] = Helper::GetTournamentIdForEventParam(eventId);
    if (!NTableManager::GetTournamentByID(tournamentId) || data.CloseEventUniqueId() == run) return;
    Helper::TournamentState = NTournamentState::OPEN;
    if (data.EventUniqueId() == run) return;
    LogInfo("Tour SetTournamentState eventUniqueId:{0} TournamentId:{1} divisionIndex:{2}->{3}", run, tournamentId,
            data.DivisionIndex(), division);
    data.Open(run, tournamentId, eventId, true);
    if (division != -1) data.SetDivisionIndex(division);
    Send(EventOpen::Create(ActivityTag()));
}

void NTournamentLogic::BeginContest(int eventId) {
    constexpr int length = 59 * 3600;  // seconds
    NGameRuntime::UserData()->calenderData().RunBeginnerEvent(eventId, length);
    Open(eventId, NActivityHelper::GetLoopActivityUniqueId(eventId));
}

void NTournamentLogic::AddScore(int points) {
    if (!IsEventRunning() || points < 1) return;
    auto& data = Data();
    data.AddScore(points);
    Helper::UpdateChangeScore(points);
    if (Helper::IsTournamentRaceType())
        Send(NGB_SendTournamentRaceBi{.act_type = NumberText(data.EventId()),
                                      .action = "gain",
                                      .flag = NumberText(data.EventUniqueId()),
                                      .ranking = -1,
                                      .point = data.score(),
                                      .pointGain = points});
    SendTournamentRank(Bind(this, [this](bool ok) {
        if (ok) RefreshRank();
    }));
}

// --- Prizes ---------------------------------------------------------------------------------------------------------

void NTournamentLogic::CompleteCup(const TournamentComplete& event) {
    const auto tournament = Helper::GetLastTournamentTableEntry();
    if (!Helper::IsSettlementNotCompleted()) return;
    const auto& data = Data();
    const std::string eventId = NumberText(data.EventId());
    Send(NGB_SendTournamentRankEnd{.flag = data.lastRankId(),
                                   .ranking = event.selfRank,
                                   .point = event.selfScore,
                                   .act_type = eventId,
                                   .stage = data.DivisionIndex()});
    std::string words = GameUtils::Localization("TID_CODE_TOURNAMENT_REWARD_DESC_NEW",
                                                GameUtils::Localization("TID_UI_TOURNAMENT_SQUARE_TITLE"));
    std::vector<int> chests;
    if (tournament) {
        int chest = Helper::GetRankChest(tournament, event.selfRank);
        if (chest < 0) {
            chest = tournament->GuaranteeChest;
            words = GameUtils::Localization("TID_CODE_TOURNAMENT_GUARANTEE_REWARD_DESC");
        }
        if (chest > 0) chests.push_back(chest);
        Send(AchievementAction{.type = EAchievementType::Tournament_Rank_Number,
                               .prama1 = eventId,
                               .prama2 = NumberText(event.selfRank),
                               .count = 1,
                               .notify = true});
    }
    Settle(chests, event.selfRank, words);
}

// What was reached on the way and forgotten comes with it.
void NTournamentLogic::CompleteRace(const RaceTournamentAutoCollectReward& event) {
    const auto tournament = Helper::GetLastTournamentTableEntry();
    const bool isDue = Helper::IsSettlementNotCompleted() && tournament;
    if (isDue) {
        auto& data = Data();
        const std::string eventId = NumberText(data.EventId()), flag = NumberText(data.CloseEventUniqueId());
        const auto row = NTableManager::GetEventByID(data.EventId());
        std::string words =
            GameUtils::Localization("TID_CODE_TOURNAMENT_REWARD_DESC_NEW",
                                    GameUtils::Localization(row ? std::string(row->Title) : "TID_UI_RACE_TITLE"));
        std::vector<int> chests;
        const int chest = Helper::GetRankChest(tournament, event.selfRank);
        if (chest >= 0) chests.push_back(chest);
        for (int i = tournament->RewardCount; i-- > 0;) {
            if (!Helper::IsProcChestCanClaim(i)) continue;
            chests.push_back(tournament->GetRewardByIndex(i));
            data.ReceiveProcReward(i);
        }
        if (chest < 0 && tournament->GuaranteeChest > 0) {
            chests.push_back(tournament->GuaranteeChest);
            words = GameUtils::Localization("TID_CODE_TOURNAMENT_GUARANTEE_REWARD_DESC");
        }
        Send(AchievementAction{.type = EAchievementType::Tournament_Rank_Number,
                               .prama1 = eventId,
                               .prama2 = NumberText(event.selfRank),
                               .count = 1,
                               .notify = true});
        Send(NGB_SendTournamentRaceBi{.act_type = eventId,
                                      .action = chest < 0 ? "safe" : "reward",
                                      .flag = flag,
                                      .ranking = event.selfRank,
                                      .point = data.score()});
        constexpr int noDivision = -1;
        Settle(chests, noDivision, words);
    }
    if (event.callback) event.callback(isDue);
}

void NTournamentLogic::Settle(const std::vector<int>& chests, int divisionRank, const std::string& words) {
    auto rewards = NChestUtils::GenerateChestItems(chests);
    NChestUtils::Grant(rewards, Helper::GetBiSlotName());
    Data().CompletedSettlement(divisionRank);
    const auto dialog = chests.empty()
                            ? Ref<NMainRewardCommonDialog>()
                            : NUIManager::Instance()->PushDialog<NMainRewardCommonDialog>("Main_Reward_Common_Dialog");
    if (dialog)
        dialog->Init(std::move(rewards), NGameTableTools::GetChestAnimation(chests.front()), {},
                     GameUtils::Localization("TID_UI_GET_REWARD"), words, true);
}
