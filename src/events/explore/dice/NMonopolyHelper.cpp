/*
 * Answers questions about the dice board from the config tables and the player's data, and keeps
 * no state of its own. Board rows are numbered from 1 but positions from 0, so a lookup by
 * position adds 1 and a list of cells takes 1 away. Group questions go back to GetPatterns, lap
 * questions to LapRewards.
 */
#include "events/explore/dice/NMonopolyHelper.h"

#include "core/numbers/RandomUtils.h"
#include "events/framework/NEventHelper.h"
#include "events/mini/beginner/NBeginnerEventHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ExploreTables.h"
#include "tables/ItemTables.h"
#include "userdata/NUserData.h"
#include "userdata/explore/NMonopolyData.h"
#include "userdata/queries/Events.h"
#include "userdata/queries/Tasks.h"

NMonopolyData& NMonopolyHelper::Data() { return NGameRuntime::UserData()->monopolyData(); }
bool NMonopolyHelper::IsMonopolyOpen() { return NGameRuntime::Feature()->IsMonopoly == 1; }
bool NMonopolyHelper::IsActivityOpen() { return Data().state() == NMonopolyData::State::OPEN; }
bool NMonopolyHelper::IsResourceReady() { return NEventHelper::IsOtaDownloadedOrReady(BUNDLE_NAME, true); }

// --- The board ------------------------------------------------------------------------------------------------------

int NMonopolyHelper::GetMonopolyMaxPos() {
    return static_cast<int>(NTableManager::GetMonopolyBoard().entries().size());
}
int NMonopolyHelper::GetFixedStepsCount() {
    return static_cast<int>(NTableManager::GetMonopolySteps().entries().size());
}

// Group is also the answer where no row exists, so IsMultiplyGroupCell checks the row itself as
// well.
NMonopolyHelper::CellType NMonopolyHelper::CellTypeAt(int pos) {
    CellType type = CellType::Group;
    if (const auto cell = NTableManager::GetMonopolyBoardByID(pos + 1)) ParseEnum(cell->Type, type);
    return type;
}

// The pool is won only when it is worth it, and surely once it is full.
std::vector<int> NMonopolyHelper::GetNextSixWeight(int pos, int gemsInPool) {
    constexpr int faces = 6, surely = 9999;
    const auto config = NGameRuntime::GameConfig();
    std::vector<int> weights;
    for (int points = 1; points <= faces; ++points) {
        // Positions wrap at the end: with 20 cells, position 18 and a 3, (18 + 3) % 20 is 1, which
        // is row 2. The size is the divisor, so the board table must have rows.
        const int to = (pos + points) % GetMonopolyMaxPos();
        const auto cell = NTableManager::GetMonopolyBoardByID(to + 1);
        int weight = cell ? cell->Weight : 0;
        if (CellTypeAt(to) == CellType::Pool) {
            // Below the minimum the pool's face weighs nothing, from the maximum on it outweighs
            // the others by its size, and in between the table's weight stands.
            if (gemsInPool < config->MonopolyDicePoorMin) weight = 0;
            if (gemsInPool >= config->MonopolyDicePoorMax) weight = surely;
        }
        weights.push_back(weight);
    }
    return weights;
}

int NMonopolyHelper::GetRandomEventId() {
    const auto& events = NTableManager::GetMonopolyRandomEvent().entries();
    std::vector<int> weights;
    for (const auto& event : events) weights.push_back(event.Weight);
    // Weights were collected in row order, so the drawn index fits the rows. An empty table is
    // answered before anything is drawn.
    return events.empty() ? 0 : events[GameUtils::RandomIndexByWeight(weights)].Id;
}
bool NMonopolyHelper::IsAgain(TableRow<NTableMonopolyRandomEvent> event) { return ToLower(event->Type) == "again"; }

std::vector<int> NMonopolyHelper::GetPatterns(int groupId) {
    std::vector<int> cells;
    for (const auto& cell : NTableManager::GetMonopolyBoard().entries())
        if (cell.Type == "group" && cell.GroupId == groupId) cells.push_back(cell.Id - 1);
    return cells;
}

// A group is complete when each of its positions is in cells; others may be there too. If group 3
// lies on 4 and 8, {4} is not enough for it, but {4, 8, 9} is.
int NMonopolyHelper::GetGroundId(const std::vector<int>& cells) {
    for (const auto& cell : NTableManager::GetMonopolyBoard().entries())
        if (cell.Type == "group" &&
            std::ranges::all_of(GetPatterns(cell.GroupId), [&](int one) { return Contains(cells, one); }))
            return cell.GroupId;
    return -1;
}

bool NMonopolyHelper::IsMultiplyGroupCell(int pos) {
    const auto cell = NTableManager::GetMonopolyBoardByID(pos + 1);
    return cell && CellTypeAt(pos) == CellType::Group && GetPatterns(cell->GroupId).size() > 1;
}
// For a group on 4 and 8, position 4 passes and 8 does not; a position before 4 passes too.
bool NMonopolyHelper::IsMinCellInPattern(int groupId, int pos) {
    const auto cells = GetPatterns(groupId);
    return !cells.empty() && pos <= *std::ranges::min_element(cells);
}

// PayLap needs this rising order to pay the earliest chest first, and GetMonolopyMaxLap takes the
// last row as the highest lap.
std::vector<TableRow<NTableCumulativeReward>> NMonopolyHelper::LapRewards() {
    auto rewards = NGameTableTools::GetCumulativeRewardItems(activityTag);
    std::ranges::stable_sort(rewards, {}, [](const auto& row) { return row->ActivityNum; });
    return rewards;
}
int NMonopolyHelper::GetMonolopyMaxLap() {
    const auto rewards = LapRewards();
    return rewards.empty() ? 0 : rewards.back()->ActivityNum;
}

// --- For analytics --------------------------------------------------------------------------------------------------

std::string NMonopolyHelper::GetBiSuf() {
    // The suffix goes behind a grant's slot, as in "monopoly_step_newer".
    const bool isNewer = NGameTableTools::IsSupportBeginnerEvent() && !NBeginnerEventHelper::isBeginnerEventFinished();
    return isNewer ? "_newer" : "";
}
std::string NMonopolyHelper::GetMonopolyReason(const MonopolyResult& result) {
    return result.isAgain ? "again" : "normal";
}
std::string NMonopolyHelper::GetMonopolyTypeBiString() {
    return NBeginnerEventHelper::isBeginnerEventFinished() ? "common" : "newer";
}
