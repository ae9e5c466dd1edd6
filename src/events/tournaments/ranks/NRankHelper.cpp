/*
 * Turns the servers' rank replies into rows, fills in the players' names and looks, and does the
 * arithmetic for places, challenge scores and prizes. Rows are shared pointers: CreateRows makes
 * them, a caller keeps them in its list, and GetUserBriefs later writes into those same objects.
 * Ranks in the lists of the world count from 0, while the regions of the rankings table count from
 * 1, so several methods convert between the two. Nothing is stored here between calls.
 */
#include "events/tournaments/ranks/NRankHelper.h"

#include <algorithm>
#include <set>

#include "core/text/TimeTextUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Time.h"
#include "events/mini/challenge/NChallengeHelper.h"
#include "events/tournaments/RankRecords.h"
#include "home/rooms/NOwnedHousesData.h"
#include "network/NGameNetwork.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NUserChallengeData.h"
#include "userdata/rewards/NProfileData.h"

// --- What all rank lists share --------------------------------------------------------------------------------------

std::shared_ptr<UIRankData> NRankHelper::CreateList(const NJson::RankData& reply) {
    const auto list = std::make_shared<UIRankData>();
    list->rankId = reply.rankId;
    list->rankSubId = reply.rankSubId;
    list->selfRank = reply.selfRank;
    list->rankOpenTime = reply.rankOpenTime;
    list->rankCloseTime = reply.rankCloseTime;
    list->rankList = CreateRows(reply.rankList);
    return list;
}

// Keeps the order of the reply. If a uid comes twice, its first entry wins and the later one is
// dropped with its score and rank.
std::vector<UIRankRow> NRankHelper::CreateRows(const std::vector<NJson::RankItemData>& list) {
    std::vector<UIRankRow> rows;
    std::set<std::string> known;
    for (const auto& item : list) {
        if (!known.insert(item.uid).second) continue;
        rows.push_back(std::make_shared<UIRankItemData>(item.uid, item.score, item.rank));
        rows.back()->joinOrder = item.join_order;
    }
    return rows;
}

static constexpr const char *userName = "_userName", *facebookName = "_facebookName", *avatarUrl = "_userAvatarUrl",
                            *stepLeft = "_challengeData._stepLeft", *iconId = "_profileData._iconId",
                            *battlePass = "_battlePassData._isBoughtCredit", *frameId = "_profileData._frameId";

// The callback runs on failure too, with false. A row whose player has no brief in the answer
// keeps what it had. The lambda holds copies of the row pointers, so the rows live until the
// answer comes, even if the caller drops its list.
void NRankHelper::GetUserBriefs(std::vector<UIRankRow> rows, bool withSteps, std::function<void(bool ok)> callback) {
    std::vector<std::string> fields = {userName, facebookName, avatarUrl, iconId, battlePass, frameId}, ids;
    if (withSteps) fields.insert(fields.begin() + 3, stepLeft);
    for (const UIRankRow& row : rows) ids.push_back(row->uid);
    const auto onBriefs = [=, start = Time::now](bool ok, const NGameNetwork::UserBriefs& briefs) {
        LogInfo("GetUserBriefs cost time:{0}", Time::now - start);
        for (const UIRankRow& row : rows)
            if (const auto brief = briefs.Find(row->uid)) ReadBrief(*row, *brief);
        callback(ok);
    };
    NGameNetwork::Instance()->GetUserBriefs(IdType::USERID, ids, fields, onBriefs);
}

// Each constant is a whole dotted path used as one key, so the names asked for and the names read
// must stay the same. If the moves left were not asked for, stepLeft becomes -1, which differs
// from 0, no moves left.
void NRankHelper::ReadBrief(UIRankItemData& row, const NJson::UserBrief& brief) {
    const JsonNode& data = brief.Data;
    row.userName = data[userName].Text();
    row.fbName = data[facebookName].Text();
    row.avatarUrl = data[avatarUrl].Text();
    row.stepLeft = JsonParseInt(data, stepLeft);
    row.iconId = JsonParseInt(data, iconId);
    row.boughtBattlePass = JsonParseBool(data, battlePass);
    row.frameId = JsonParseInt(data, frameId);
}

int NRankHelper::JsonParseInt(const JsonNode& node, const char* key) {
    int number = -1;
    // The result of ParseNumber decides, so whatever a failed parse leaves in `number` is not
    // returned.
    return ParseNumber(node[key].RawText(), number) ? number : -1;
}

// Takes a real boolean as well as the text "true", in any case and with blanks around it.
bool NRankHelper::JsonParseBool(const JsonNode& node, const char* key) {
    return node[key].Bool() || SameIgnoringCase(Trimmed(node[key].Text()), "true");
}

// --- The lists of the world -----------------------------------------------------------------------------------------

const char* NRankHelper::GetRankIdByType(RankType type) {
    return type == RankType::Beauty ? "luxury" : type == RankType::Level ? "level" : "ch_stage";
}

// The greatest right end among the regions marked as shown, whatever their order; 0 if there are
// none.
int NRankHelper::GetMaxRankRegion() {
    int places = 0;
    for (const auto& region : NTableManager::GetRankings().entries())
        if (region.RankShow >= 1) places = std::max(places, region.RightRankRegion);
    return places;
}

int NRankHelper::GetLastRankRegion() {
    const auto regions = NTableManager::GetRankings().entries();
    // Takes the last entry, so the table must be sorted with the hindmost region at its end.
    return regions.empty() ? 0 : regions.back().RightRankRegion;
}

// With 100 places counted, rank 0 reads "1", rank 99 reads "100", and from rank 100 on it is
// "100+".
std::string NRankHelper::RankText(long long rank) {
    const int last = GetLastRankRegion();
    return rank < last ? NumberText(rank + 1) : NumberText(last) + "+";
}

// Call it only when the servers gave the player no rank, or he may stand in the list twice. His
// row is filled from local data, so it needs no brief.
long long NRankHelper::AppendSelf(RankType type, std::vector<UIRankRow>& rows) {
    NUserData& user = *NGameRuntime::UserData();
    const NUserChallengeData& challenge = user.challengeData();
    const bool isChallenge = type == RankType::Challenge;
    if (isChallenge && challenge.state() == NUserChallengeData::State::CLOSE) {
        // Once the challenge is closed he gets no row, and rows behind the shown places go as
        // well. With 50 shown, rank 49 stays and rank 50 is removed.
        std::erase_if(rows, [shown = GetMaxRankRegion()](const UIRankRow& row) { return row->rank >= shown; });
        return -1;
    }
    // These are the same values that NRankLogic sends to the servers, so his row agrees with his
    // reported score.
    const long long score = isChallenge
                                ? GetChallengeRankScore(NChallengeHelper::GetCurrentStageId(), challenge.stepUsed())
                            : type == RankType::Level ? user.GetLevel()
                                                      : user.ownedHouses().GetWealthValue();
    const auto own = std::make_shared<UIRankItemData>(user.GetUserId(), score, UIRankData::outRank);
    own->userName = user.GetUserName();
    own->fbName = user.FacebookName();
    own->avatarUrl = user.GetAvatarUrl();
    own->iconId = user.profileData().iconId();
    if (isChallenge) own->stepLeft = challenge.stepLeft();
    rows.push_back(own);
    return own->rank;
}

static constexpr int perStage = 100'000, mostSteps = 50'000, mostStages = 15;

// Stage 7 with 120 moves gives 700,000 + 49,880 = 749,880. The part for moves stays below
// perStage, so it can't outweigh a stage. More than 50,000 moves count as 50,000, and stages above
// 15 as 15.
long long NRankHelper::GetChallengeRankScore(int stage, int usedStep) {
    return std::max(0, mostSteps - usedStep) + std::clamp(stage, 0, mostStages) * perStage;
}

// Undoes the sum above: 749,880 gives stage 7, remainder 49,880 and so 120 moves. Both methods
// must change together.
std::pair<int, int> NRankHelper::ParseChallengeRankScore(long long score) {
    return {static_cast<int>(score / perStage), mostSteps - static_cast<int>(score % perStage)};
}

// Reads three slots per region. Slots without an item, or with one that the item table doesn't
// know, are left out, so the result can be empty.
NChestUtils::Rewards NRankHelper::GetRewardsByRankType(RankType type, const NTableRankings::Entry& region) {
    NChestUtils::Rewards rewards;
    for (int i = 0; i < 3; ++i) {
        const auto [item, count] =
            type == RankType::Beauty  ? std::pair(region.GetLuxuryItemByIndex(i), region.GetLuxuryNumByIndex(i))
            : type == RankType::Level ? std::pair(region.GetLevelItemByIndex(i), region.GetLevelNumByIndex(i))
                                      : std::pair(region.GetChStageItemByIndex(i), region.GetChStageNumByIndex(i));
        if (const auto row = item > 0 ? NTableManager::GetItemByID(item) : nullptr) rewards.push_back({row, count});
    }
    return rewards;
}

int NRankHelper::GetRewardCountdown() {
    constexpr int week = 7 * GameUtils::ONE_DAY,
                  monday = 4 * GameUtils::ONE_DAY + 5 * GameUtils::ONE_HOUR;  // 1970 began on a Thursday
    // One hour before the change the remainder is a week less an hour, which leaves one hour. At
    // the very moment of the change the result is a full week, not 0.
    return week - (NTimeUtils::StableServerTime() - monday) % week;
}
