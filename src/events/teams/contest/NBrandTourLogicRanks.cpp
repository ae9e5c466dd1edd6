// The rank lists of the team contest, and what follows from the last ones: prizes, and reports for analytics.
#include <algorithm>

#include "analytics/EventRecords.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "events/teams/BrandEvents.h"
#include "events/teams/ForThisTeam.h"
#include "events/teams/contest/NBrandTourHelper.h"
#include "events/teams/contest/NBrandTourLogic.h"
#include "tables/EventTables.h"
#include "userdata/NUserData.h"

using Tour = NBrandTourHelper;
using Rewards = NChestUtils::Rewards;

// The answer stays good for 20 units of the stable clock, the twentieth included: one kept at 100
// still serves at 120 and no longer at 121. An empty cache is never fresh, so a caller that finds
// it fresh has a list to hand on.
template <class List>
bool NBrandTourLogic::Cache<List>::IsFresh() const {
    constexpr int DataRequestMinInterval = 20;
    return list && NTimeUtils::GetLocalStableTime() - time <= DataRequestMinInterval;
}
template <class List>
void NBrandTourLogic::Cache<List>::Keep(const List& answer) {
    // A new shared copy replaces the old one instead of changing it, so whoever still holds the
    // former list can go on reading it. The age counts from the arrival of the answer, not from
    // the request.
    list = std::make_shared<const List>(answer);
    time = NTimeUtils::GetLocalStableTime();
}

static bool IsReachable() { return !NGameRuntime::Instance()->IsOffline() && NBrandHelper::IsInBrand(); }

// Looks up the player's team by guild id. The result points into the given list, so it must not
// outlive it, and it is null when the team has no row there.
static Found<const NBrandRankData> OwnTeam(const NBrandRankListData& list) {
    const auto team = std::ranges::find(list.rank_data, NBrandHelper::BrandData().GuildId(), &NBrandRankData::guild_id);
    return team == list.rank_data.end() ? nullptr : &*team;
}
// The same for the player's own row among the members, with the same bounds on its life.
static Found<const NBrandUserRankItemData> Own(const NBrandUserRankData& list) {
    const auto member =
        std::ranges::find(list.rank_data, NGameRuntime::UserData()->GetUserId(), &NBrandUserRankItemData::user_id);
    return member == list.rank_data.end() ? nullptr : &*member;
}

// --- Of the run that goes on --------------------------------------------------------------------------------------

void NBrandTourLogic::RequestStatus(std::function<void(bool isOpen, const NBrandRankStatus& status)> callback) {
    // Each request for a list of the current run passes through here first. The rank data is
    // stored before the callback runs, because the callback goes on to ask for lists and reports
    // that rest on it. A failed answer and a closed rank look the same to the caller: false.
    const auto onStatus = [=, this](bool ok, const NBrandRankStatus& status) {
        if (!ok || !status.open) return callback(false, status);
        Tour::IsBrandInTournament = status.is_active;
        EnterRank(status);
        callback(true, status);
    };
    // The contest entry is used without a test, so callers have to make sure that there is one, as
    // both list requests below do.
    NGameNetwork::Instance()->RequestBrandRankStatus(Tour::TournamentEntry()->RankId,
                                                     ForThisTeam<NBrandRankStatus>(this, onStatus));
}

void NBrandTourLogic::EnterRank(const NBrandRankStatus& status) {
    // Both list requests bring a status, so this runs many times in one match. The begin report
    // depends on UpdateLastRankData returning true, not on the call itself.
    if (EventData()->UpdateLastRankData(status.rank_id, status.period, status.stop_time, status.rank_sub_id))
        SendPkBegin();
}

void NBrandTourLogic::RequestBrandTourInfo(OnTeams callback) {
    // Callers may pass no callback when they only want the side effects: the cache, the stored
    // rank and the begin report.
    if (!callback) callback = [](bool, const Teams&) {};
    if (sampleLists) return callback(true, sampleLists->first);
    if (teamsCache.IsFresh()) return callback(true, teamsCache.list);
    // True here comes with a null list. Callers have to test the pointer as well as the flag.
    if (!IsReachable() || !Tour::TournamentEntry()) return callback(true, {});
    const auto onList = [=, this](bool ok, const NBrandRankListData& list) {
        // An empty list counts as a failure and is not cached, so the next call asks the server
        // again.
        if (!ok || list.rank_data.empty()) return callback(false, {});
        teamsCache.Keep(list);
        // The rank must be stored before SendTourBegin below, which reads it back from the event
        // data. Answers out of the cache skip both steps.
        if (const auto own = OwnTeam(list)) EventData()->SetSelfBrandRank(static_cast<int>(own->rank));
        callback(true, teamsCache.list);
        SendTourBegin();
    };
    RequestStatus([=, this](bool isOpen, const NBrandRankStatus&) {
        if (!isOpen) return callback(false, {});
        NGameNetwork::Instance()->RequestBrandRankList(Tour::TournamentEntry()->RankId,
                                                       ForThisTeam<NBrandRankListData>(this, onList));
    });
}

void NBrandTourLogic::RequestBrandUserRank(OnMembers callback) {
    if (sampleLists) return callback(true, sampleLists->second);
    // A cached list comes with false and a newly fetched one with true, so the flag does not tell
    // whether there is a list. Callers that only want to show the members should look at the
    // pointer.
    if (membersCache.IsFresh()) return callback(false, membersCache.list);
    if (!IsReachable() || !Tour::TournamentEntry()) return callback(false, {});
    const auto onList = [=, this](bool ok, const NBrandUserRankData& list) {
        if (!ok) return callback(false, {});
        // Unlike the teams, an empty member list is kept and passed on, so the pointer may be set
        // while there are no rows.
        membersCache.Keep(list);
        callback(true, membersCache.list);
    };
    RequestStatus([=, this](bool isOpen, const NBrandRankStatus& status) {
        if (!isOpen) return callback(false, {});
        // The period comes from the status that has just arrived, which ties the members to the
        // run that the server holds open.
        NGameNetwork::Instance()->RequestBrandUserRankList(Tour::TournamentEntry()->RankId, status.period,
                                                           ForThisTeam<NBrandUserRankData>(this, onList));
    });
}

// --- Of one that is over ------------------------------------------------------------------------------------------

void NBrandTourLogic::RequestHistoryBrandRank(const std::string& rankId, const std::string& period, OnTeams callback) {
    // Asks for the teams of a finished run, without the cache. Besides answering the caller it
    // stores the team's final rank and starts the end report.
    if (sampleLists) return callback(true, sampleLists->first);
    if (rankId.empty() || period.empty() || !IsReachable()) return callback(false, {});
    const auto onList = [=, this](bool ok, const NBrandRankListData& list) {
        const auto own = OwnTeam(list);
        // A good answer without the player's team leaves nothing to settle, so the settlement is
        // closed here. This comes before the test for an empty list, since an empty list lacks the
        // team too.
        if (ok && !own && Tour::IsEventSettling()) CompleteWithoutResult();
        if (!ok || list.rank_data.empty()) return callback(false, {});
        // Ranks count from 0, so -1 stands for no place. It is stored first because SendTourEnd
        // copies it into its report.
        EventData()->SetSelfBrandRank(own ? static_cast<int>(own->rank) : -1);
        SendTourEnd(own ? own->score : 0);
        callback(true, std::make_shared<const NBrandRankListData>(list));
    };
    NGameNetwork::Instance()->RequestHistoryBrandRankList(rankId, period,
                                                          ForThisTeam<NBrandRankListData>(this, onList));
}

void NBrandTourLogic::RequestHistoryBrandUserRank(const std::string& rankId, const std::string& period,
                                                  OnMembers callback) {
    if (sampleLists) return callback(true, sampleLists->second);
    if (rankId.empty() || period.empty() || !IsReachable()) return callback(false, {});
    const auto onList = [=](bool ok, const NBrandUserRankData& list) {
        // Here an empty list is a failure, so true always means at least one row when the answer
        // came from the server.
        if (!ok || list.rank_data.empty()) return callback(false, {});
        callback(true, std::make_shared<const NBrandUserRankData>(list));
    };
    NGameNetwork::Instance()->RequestBrandUserRankList(rankId, period, ForThisTeam<NBrandUserRankData>(this, onList));
}

void NBrandTourLogic::RequestSettlementData(
    std::function<void(bool ok, const Teams& teams, const Members& members)> callback) {
    // Both ids are copied before the first request. The teams' answer can close the settlement,
    // and the second request must still ask about the same run.
    const std::string rankId = EventData()->RankId(), period = EventData()->RankPeriod();
    if (!IsEventSettling()) return callback(false, {}, {});
    // The lists are fetched one after the other, and the callback gets both or neither. With true,
    // both pointers can be used without a test.
    RequestHistoryBrandRank(rankId, period, [=, this](bool ok, const Teams& teams) {
        if (!ok) return callback(false, {}, {});
        RequestHistoryBrandUserRank(rankId, period, [=](bool isFresh, const Members& members) {
            isFresh ? callback(true, teams, members) : callback(false, {}, {});
        });
    });
}

// Ends the settlement with no prize and then brings the state of the event up to date.
void NBrandTourLogic::CompleteWithoutResult() {
    EventData()->CompleteSettlement();
    RefreshEventState();
}

// --- Prizes -------------------------------------------------------------------------------------------------------

bool NBrandTourLogic::HasWon(const NBrandRankListData& teams) {
    const auto own = OwnTeam(teams);
    // Rank 0 is the first place. A team that is not in the list has not won.
    return own && own->rank == 0;
}

Rewards NBrandTourLogic::ClaimPkReward(int chestId) { return ClaimChests({chestId}, EventData()->RankSubId()); }

// Closes a finished match in a fixed order: report, settlement, chests. It gives back what was
// granted, or nothing when no settlement is due or the contest entry is gone.
Rewards NBrandTourLogic::SettlePk(const NBrandRankListData& teams, const NBrandUserRankData& members) {
    const auto contest = Tour::TournamentEntry();
    if (!IsEventSettling() || !contest) return {};
    auto& data = *EventData();
    // The report reads the score and the ids from the event data, so it goes out before the
    // settlement is closed.
    SendPkEnd(teams, members);
    // A copy, so that the claim reports carry the id of the match that ended, whatever
    // CompleteSettlement does to the stored one.
    const std::string rankSubId = data.RankSubId();
    data.CompleteSettlement();
    std::vector<int> chests;
    for (const auto& row : Tour::GetProcRewardList())
        if (Tour::IsChestClaimable(*row)) chests.push_back(row->ChestId);
    // The winners' chest needs both the team's victory and enough points of the player's own. With
    // a required score of 50, a winner with 49 gets only the chests on his own way.
    if (HasWon(teams) && data.Score() >= contest->RewardRequireScore) chests.push_back(contest->GetChestByIndex(0));
    return ClaimChests(chests, rankSubId);
}

// Both the single claim during a match and the settlement end here, so the test for claimed chests
// and the report are the same for both.
Rewards NBrandTourLogic::ClaimChests(const std::vector<int>& chests, const std::string& rankSubId) {
    const auto contest = Tour::TournamentEntry();
    if (!contest) return {};
    auto& data = *EventData();
    const auto rows = Tour::GetProcRewardList();
    std::vector<int> claimed;
    for (const int chest : chests) {
        LogInfo("<BrandTour> Try Claim Pk Reward {0}!", chest);
        // A chest claimed during the match drops out here and is neither reported nor granted
        // again.
        if (data.IsProcRewardClaimed(chest)) continue;
        // Marked one by one, but granted together after the loop, so the caller gets one set of
        // rewards to show.
        data.ReceiveProcReward(chest);
        claimed.push_back(chest);
        const auto row = std::ranges::find(rows, chest, [](const auto& each) { return each->ChestId; });
        const bool isOfWinners = chest == contest->GetChestByIndex(0);
        // The slot is the chest's place in the table counted from 1: the third row gives "3". The
        // winners' chest has a name instead, and a chest found nowhere has an empty slot.
        Send(NGB_GuildCombatReward{.eventId = NumberText(data.EventId()),
                                   .activityId = NumberText(data.UniqueId()),
                                   .flag = rankSubId,
                                   .point = data.TotalScore(),
                                   .slot = isOfWinners         ? "guild_success"
                                           : row == rows.end() ? ""
                                                               : NumberText(row - rows.begin() + 1)});
    }
    return NChestUtils::GrantChest(claimed, Tour::GetBiSlotName());
}

// Each member gets the first thing that is in the chest of his team's place.
Rewards NBrandTourLogic::SettleTour(int rank) {
    const auto contest = Tour::TournamentEntry();
    if (!IsEventSettling() || !contest) return {};
    Rewards prize;
    // Ranks from 0 to ChestCount - 1 have a chest. With ten chests, rank 9 still wins, while 10
    // and the -1 of a team without a place do not.
    if (EventData()->Score() >= contest->RewardRequireScore && rank >= 0 && rank < contest->ChestCount)
        prize = NChestUtils::GenerateChestItems(contest->GetChestByIndex(rank));
    if (prize.size() > 1) prize.resize(1);
    NChestUtils::Grant(prize, "guild_tournament");
    // Reached without a prize as well, so a player with too few points also has his settlement
    // closed. Only a missing contest entry leaves it open.
    EventData()->CompleteSettlement();
    return prize;
}

// --- Reports ------------------------------------------------------------------------------------------------------

static int MemberCount() {
    const auto team = NBrandHelper::DetailData();
    return team ? team->current_member_count : 0;
}

void NBrandTourLogic::SendTourBegin() {
    auto& data = *EventData();
    // Until the team's details are loaded nothing is sent and the flag stays unset, so a later
    // list can still bring the report. Once sent, the flag holds back further ones.
    if (Tour::GetTournamentType() != BrandTournamentType::brand_tournament || !Tour::IsBrandInTournament ||
        !NBrandHelper::DetailData() || data.IsSendBeginBi())
        return;
    data.SetIsSendBeginBi(true);
    Send(NGB_Guild_Tournament_Begin{.eventId = NumberText(data.EventId()),
                                    .activityId = NumberText(data.UniqueId()),
                                    .flag = data.RankSubId(),
                                    .count = MemberCount(),
                                    .rank = data.SelfBrandRank()});
}

void NBrandTourLogic::SendTourEnd(long long teamPoints) {
    auto& data = *EventData();
    if (Tour::GetTournamentType() != BrandTournamentType::brand_tournament || !NBrandHelper::DetailData() ||
        data.IsSendEndBi())
        return;
    const NGB_Guild_Tournament_End report{.eventId = NumberText(data.EventId()),
                                          .activityId = NumberText(data.UniqueId()),
                                          .flag = data.RankSubId(),
                                          .point = data.Score(),
                                          .pointGain = static_cast<int>(teamPoints),
                                          .ranking = -1,
                                          .rank = data.SelfBrandRank(),
                                          .count = MemberCount()};
    RequestHistoryBrandUserRank(data.RankId(), data.RankPeriod(), [this, report](bool ok, const Members& members) {
        // The flag is set only when an answer arrives, so two requests can be under way at once.
        // The second test lets just the first answer report. After a failure the flag stays unset,
        // and a later call can try again.
        if (!ok || EventData()->IsSendEndBi()) return;
        auto full = report;
        full.count = static_cast<int>(members->rank_data.size());
        if (const auto own = Own(*members)) {
            full.point = static_cast<int>(own->score);
            full.ranking = static_cast<int>(own->rank);
        }
        Send(full);
        // Once the end is reported, a begin report for the same run must not follow.
        EventData()->SetIsSendBeginBi(true);
        EventData()->SetIsSendEndBi(true);
    });
}

void NBrandTourLogic::SendPkBegin() {
    if (Tour::GetTournamentType() != BrandTournamentType::brand_pk) return;
    // The team's details are asked for first, because the report carries the number of members. If
    // that fails the report still goes out, with a count of 0.
    Send(GetBrandInfo{.IsSelfBrand = true, .ResultCallback = Bind(this, [this](bool ok) {
                                               const auto& data = *EventData();
                                               Send(NGB_GuildCombatBegin{.eventId = NumberText(data.EventId()),
                                                                         .activityId = NumberText(data.UniqueId()),
                                                                         .flag = data.RankSubId(),
                                                                         .count = ok ? MemberCount() : 0});
                                           })});
}

// A team missing from the list gives an empty result, not "fail", and a gain of 0. A player
// missing from the members gets the ranking -1.
void NBrandTourLogic::SendPkEnd(const NBrandRankListData& teams, const NBrandUserRankData& members) {
    const auto& data = *EventData();
    const auto team = OwnTeam(teams);
    const auto own = Own(members);
    Send(NGB_GuildCombatEnd{.eventId = NumberText(data.EventId()),
                            .activityId = NumberText(data.UniqueId()),
                            .flag = data.RankSubId(),
                            .point = data.TotalScore(),
                            .pointGain = team ? static_cast<int>(team->score) : 0,
                            .ranking = own ? static_cast<int>(own->rank) : -1,
                            .count = static_cast<int>(members.rank_data.size()),
                            .result = !team             ? ""
                                      : team->rank == 0 ? "success"
                                                        : "fail"});
}
