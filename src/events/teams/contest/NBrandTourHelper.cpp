/*
 * Answers questions about the contest from the saved data, the tables and the player's membership,
 * and keeps no copy of them. The state checks build on each other: playable is open plus a team,
 * while a closed run is told apart by its settlement id. Two static values of the class, the last
 * points and whether the team is counted, are shared with the logic and the button and are not
 * part of the save.
 */
#include "events/teams/contest/NBrandTourHelper.h"

#include <algorithm>

#include "core/time/NTimeUtils.h"
#include "engine/draw/Sprite.h"
#include "events/teams/BrandRecords.h"
#include "events/teams/NBrandHelper.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/teams/NBrandData.h"
#include "userdata/teams/NBrandTourData.h"

static const NBrandTourData& Data() { return NGameRuntime::UserData()->BrandTourData(); }

// --- The run ------------------------------------------------------------------------------------------------------

bool NBrandTourHelper::IsEventOpen() { return Data().State() == EventState::Open && NBrandHelper::IsBrandUnlock(); }
bool NBrandTourHelper::IsEventPlayable() { return IsEventOpen() && NBrandHelper::IsInBrand(); }
// A closed run with a settlement id, but a player without a team, is neither settling nor
// completed. NBrandTourLogic::UpdateStatus clears that case.
bool NBrandTourHelper::IsEventSettling() {
    return Data().State() == EventState::Close && NBrandHelper::IsInBrand() && Data().SettlementId() > 0;
}
bool NBrandTourHelper::IsEventCompleted() { return Data().State() == EventState::Close && Data().SettlementId() < 1; }
// The closing time is divided by 1000 to compare in seconds. At exactly 1296000 seconds, 15 days,
// the run is not yet expired; one second later it is.
bool NBrandTourHelper::IsEventExpired() {
    return NTimeUtils::StableServerTime() - Data().RankCloseTime() / 1000 > settlementTime;
}

TableRow<NTableBrandTournament> NBrandTourHelper::TournamentEntry() {
    return NTableManager::GetBrandTournamentByID(Data().EventParamId());
}

std::string NBrandTourHelper::GetTargetName() { return TournamentEntry() ? TournamentEntry()->Target : ""; }

// With no row the answer is brand_tournament, so a caller that must know whether there is a run
// checks TournamentEntry too.
BrandTournamentType NBrandTourHelper::GetTournamentType() {
    auto type = BrandTournamentType::brand_tournament;
    if (TournamentEntry()) ParseExact(TournamentEntry()->Type, type);
    return type;
}

// A target of "level" gives "Match3/tournament/level_lose"; a missing row gives null.
Ref<Sprite> NBrandTourHelper::GetTournamentTargetSprite(TableRow<NTableBrandTournament> row) {
    return row ? Sprite::Find(Format("Match3/tournament/{0}_lose", row->Target)) : nullptr;
}

std::string NBrandTourHelper::GetBiSlotName() { return TournamentEntry() ? TournamentEntry()->Type : ""; }

// --- Points -------------------------------------------------------------------------------------------------------

long long NBrandTourHelper::GetBrandTournamentScore(const NBrandRankData& team) {
    return team.guild_id == NBrandHelper::BrandData().GuildId() ? Data().Score() : team.score;
}
// The player's own entry takes the score from the save, the others keep the one in the list.
long long NBrandTourHelper::GetMemberTournamentScore(const NBrandUserRankItemData& member) {
    return member.user_id == NGameRuntime::UserData()->GetUserId() ? Data().Score() : member.score;
}

// --- Chests on the player's way through a match -------------------------------------------------------------------

std::vector<TableRow<NTableCumulativeReward>> NBrandTourHelper::GetProcRewardList() {
    std::vector<TableRow<NTableCumulativeReward>> chests;
    for (const auto& row : NTableManager::GetCumulativeReward().entries())
        if (row.Type == RewardType) chests.push_back(row);
    // The sort is stable, so chests that need equally many points stay in table order.
    std::ranges::stable_sort(chests, {}, [](const auto& row) { return row->ActivityNum; });
    return chests;
}

// The threshold is inclusive: a chest at 50 opens with 50 points. This goes by TotalScore, whereas
// GetNextProcReward goes by Score, which starts over with a new team.
bool NBrandTourHelper::IsChestClaimable(const Chest& chest) {
    return Data().TotalScore() >= chest.ActivityNum && !Data().IsProcRewardClaimed(chest.ChestId);
}
bool NBrandTourHelper::HasClaimableChest() {
    return std::ranges::any_of(GetProcRewardList(), [](const auto& row) { return IsChestClaimable(*row); });
}
// Without a current contest no chest counts as claimed, whatever the save holds.
bool NBrandTourHelper::IsProcChestClaimed(int chestId) {
    return TournamentEntry() && Data().IsProcRewardClaimed(chestId);
}

// Goes through the table in its own order, not by points, and stops at the first match. The answer
// is the row's Id, while claims are looked up by ChestId. Rows with an ActivityNum or ChestId
// below 1 are passed over, so a score of 0 finds nothing.
int NBrandTourHelper::GetNextProcReward() {
    const auto contest = TournamentEntry();
    if (!contest) return -1;
    for (const auto& row : NTableManager::GetCumulativeReward().entries())
        if (row.Type == contest->Type && row.ActivityNum >= 1 && row.ChestId >= 1 &&
            row.ActivityNum <= Data().Score() && !Data().IsProcRewardClaimed(row.ChestId))
            return row.Id;
    return -1;
}
