// The rank list of a tournament: the player's score goes to the servers, and the list comes from them, or is made here.
#include "analytics/EventRecords.h"
#include "core/text/StringUtils.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimeUtils.h"
#include "events/framework/NActivityHelper.h"
#include "events/tournaments/NTourRankDataTool.h"
#include "events/tournaments/NTournamentHelper.h"
#include "events/tournaments/NTournamentLogic.h"
#include "events/tournaments/RankRecords.h"
#include "events/tournaments/ranks/NRankHelper.h"
#include "home/main/PopEvents.h"
#include "network/NGameNetwork.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/TournamentTables.h"
#include "userdata/NUserData.h"
#include "userdata/tournaments/NTournamentData.h"

using Helper = NTournamentHelper;

static NTournamentData& Data() { return NGameRuntime::UserData()->tournamentData(); }

// A tournament whose row has no rank id has no list on the servers. Its list is made on the
// device, so it works without a connection.
static bool IsLocal(const NTableTournament::Entry& tournament) {
    return GameUtils::IsConfigStringNull(tournament.RankId);
}

void NTournamentLogic::ListenForRanks() {
    Listen<RequestTournamentRank>([this](const auto& event) {
        // Owner, id and callback are copied, because the request may run long after the event is
        // gone.
        const std::function<void()> request =
            Bind(this, [this, owner = event.owner, id = event.lastRankId, callback = event.callback] {
                RequestRankList(owner, id, callback);
            });
        // Before his first score has arrived the servers don't know him.
        if (Data().isFirstRequest() && event.lastRankId.empty())
            return SendTournamentRank([request](bool) { request(); });
        if (IsEventRunning()) SendTournamentRank();  // the last one may not have arrived
        request();
    });
    Listen<PopEnterOrExitCondition>([this](const auto& event) {
        const bool isDue =
            event.isEnter && (event.condition == PopCondition::logged_in || event.condition == PopCondition::m3_fail ||
                              event.condition == PopCondition::switch_room);
        // Before the first score has been accepted there is no rank of his to refresh. Afterwards
        // the list to be settled goes before the current one.
        if (!isDue || Data().isFirstRequest()) return;
        if (Helper::IsSettlementNotCompleted())
            RefreshRank(Data().lastRankId());
        else if (IsEventRunning())
            RefreshRank(Data().currentRankId());
    });
}

void NTournamentLogic::SendTournamentRank(std::function<void(bool ok)> callback) {
    const auto tournament = Helper::GetTournamentTableEntry();
    if (!tournament) {
        if (callback) callback(false);
        return;
    }
    const auto onEnd = [callback](bool ok) {
        if (ok) Data().RequestDone();
        if (callback) callback(ok);
    };
    // Comes before the check for a connection: a local tournament has nothing to send and succeeds
    // at once, even offline.
    if (IsLocal(*tournament)) return onEnd(true);
    const bool isOnline = NGameRuntime::Instance()->HasLoggedIn();
    // Nothing is sent here, so RequestDone is not called. Online with 0 points the callback still
    // gets true, since a list can be asked for; offline it gets false.
    if (Data().score() < 1 || !isOnline) {
        if (callback) callback(isOnline);
        return;
    }
    const NUserData& user = *NGameRuntime::UserData();
    constexpr int force = 0;
    // The total goes out, not the last gain, so a later call makes up for one that was lost.
    NGameNetwork::Instance()->UpdateRank(tournament->RankId, user.GetUserId(), Data().score(), force, {user.GetLevel()},
                                         onEnd);
}

void NTournamentLogic::RefreshRank(const std::string& rankSubId) {
    RequestRankList({}, rankSubId, [this](const std::shared_ptr<UIRankData>& list) {
        // Stored even when it is empty: after a failed request PopUp finds no list and shows none,
        // rather than an outdated one. The known rank stays as it was.
        lastOwnList = list;
        if (!list) return;
        Helper::UpdateCurRank(static_cast<int>(list->selfRank));
        Send<TournamentUpdateRank>();
    });
}

void NTournamentLogic::RequestRankList(Ref<Component> owner, const std::string& rankSubId, OnList callback) {
    const auto tournament = Helper::GetTournamentTableEntry();
    if (!tournament) return callback({});
    if (IsLocal(*tournament)) return callback(MakeLocalList());
    // Only the latest owner is served. If A asks and then B, the reply for A is dropped without a
    // call. A request without an owner leaves lastOwner alone, so it does not push anyone out.
    if (owner) lastOwner = owner;
    // Shared by the copies of `answer` that go to the timer and to the server request: the first
    // of them to arrive counts, and the other does nothing. After 30 seconds without a reply that
    // is the timer, with an empty list.
    const auto isAnswered = std::make_shared<bool>(false);
    const OnList answer = [=, this, isOwned = static_cast<bool>(owner)](const std::shared_ptr<UIRankData>& list) {
        if (std::exchange(*isAnswered, true) || (isOwned && (!owner || owner != lastOwner))) return;
        callback(list);
    };
    constexpr float patience = 30;
    BehaviourExt::Delay(*this, patience, [answer] { answer({}); });
    RequestServerList(rankSubId, answer);
}

static void FixRank(UIRankData& list, const NTableTournament::Entry& tournament, const NTourRankDataTool::Pace& pace) {
    if (!IsLocal(tournament) && tournament.Type.starts_with("race")) {
        // The partners come from the record and go back into it, so the next list of this race
        // starts from the same ones. This has to happen before robots fill the list.
        auto partners = Data().partners();
        NTourRankDataTool::FixRaceTour(list, tournament, partners);
        Data().SetPartners(partners);
    }
    NTourRankDataTool::FillRankListWithRobot(list, tournament, pace);
}

void NTournamentLogic::RequestServerList(const std::string& rankSubId, OnList callback) {
    const auto tournament = Helper::GetTournamentTableEntry();
    const auto onList = Bind(this, [=, this](bool ok, const NJson::RankData& reply) {
        auto& data = Data();
        // An empty reply is normal for a player without points, and he gets the first list. With
        // points it counts as a failure, like a request that did not succeed.
        if (ok && reply.rankList.empty() && data.score() < 1) return callback(MakeFirstList());
        if (!ok || reply.rankList.empty()) return callback({});
        // The id is taken only from a request for the current list, and only while none is known.
        // A request for the last contest names its id and must not replace the current one.
        if (rankSubId.empty() && data.currentRankId().empty()) data.SetCurrentRankId(reply.rankSubId);
        data.SetRankCloseTime(reply.rankCloseTime);
        const auto list = NRankHelper::CreateList(reply);
        // Copied before FixRank adds robots, so that user data is requested only for rows that
        // came from the servers. The pointers lead to the same rows as in the list.
        auto players = list->rankList;
        FixRank(*list, *tournament,
                {.now = NTimeUtils::StableServerTime() - data.normalOffestWhenRankOpen(), .wholeMinutes = true});
        // Read after FixRank, which may have changed the list and with it his place.
        const int rank = static_cast<int>(list->selfRank);
        if (Helper::IsReachRewardRank(rank)) data.ReachRewardRank();
        if (rank == 1) data.ReachNumOne();
        if (!data.isSendBeginBi()) {
            Send(NGB_SendTournamentRankBegin{.flag = reply.rankSubId,
                                             .point = static_cast<int>(list->rankList.front()->score),
                                             .time = NActivityHelper::GetActivityEndCountdown(ActivityTag()),
                                             .act_type = tournament->RankId,
                                             .stage = data.DivisionIndex()});
            data.SetIsSendBeginBi(true);
        }
        std::erase_if(players, [](const UIRankRow& row) { return row->uid == NGameRuntime::UserData()->GetUserId(); });
        if (players.empty()) return callback(list);
        // Without the names the caller gets no list at all, not one with gaps.
        const std::function<void(bool)> onNames = Bind(this, [=](bool ok) { callback(ok ? list : nullptr); });
        NRankHelper::GetUserBriefs(players, false, onNames);
    });
    NGameNetwork::Instance()->RequestRank(tournament->RankId, 0, -1, 0, onList, rankSubId);
}

static std::shared_ptr<UIRankData> ListOfPlayer() {
    NUserData& user = *NGameRuntime::UserData();
    const auto list = std::make_shared<UIRankData>();
    // A single row for the player himself, which both callers then fill up with robots.
    list->rankList = {std::make_shared<UIRankItemData>(user.GetUserId(), Data().score(), 0)};
    list->rankList.front()->userName = user.GetUserName();
    return list;
}

// The servers put players beside others with their first points. Until then these are to come.
std::shared_ptr<UIRankData> NTournamentLogic::MakeFirstList() {
    const auto list = ListOfPlayer();
    list->rankOpenTime = list->rankCloseTime = NTimeUtils::StableServerTime();
    NTourRankDataTool::FillRankListWithRobot(*list, Helper::GetTournamentTableEntry(), {});
    return list;
}

std::shared_ptr<UIRankData> NTournamentLogic::MakeLocalList() {
    auto& data = Data();
    const auto list = ListOfPlayer();
    list->rankId = Format("beginner_{0}", data.EventUniqueId());
    // The id is made from the run, as in beginner_12 for run 12, and it is stored only while the
    // record has none.
    if (data.currentRankId().empty()) data.SetCurrentRankId(list->rankId);
    list->rankOpenTime = data.beginnerRankOpenTime();
    list->rankCloseTime = data.rankCloseTime();
    FixRank(*list, *Helper::GetTournamentTableEntry(),
            {.now = Helper::IsSettlementNotCompleted() ? data.rankCloseTime()
                                                       : NTimeUtils::TotalSeconds(NTimeUtils::GetNormalRefreshTime()),
             .wholeMinutes = true,
             .playerScore = data.score(),
             .limit = NGameRuntime::GameConfig()->TournamentRaceLimitedPoint});
    return list;
}
