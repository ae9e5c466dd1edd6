/*
 * Keeps the goals of a page as one record per kind and moves their counts as the board reports
 * what was collected, generated or swapped. Load builds the records and NextArea moves on to the
 * next sub-area; both end in InitAreaNeed, which first lets CountBehind find what was left in
 * finished sub-areas. Reports go through IncreaseTarget, while sand, spread sand, flower ground
 * and lamp chains are set anew from the whole board by Recount. The queries look a kind up with
 * Find, and one that has no record counts as finished.
 */
#include "match3/model/NEraseGoal.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseMap.h"
#include "match3/model/NTargetHelper.h"
#include "tables/ConfigTables.h"

bool NLevelTargetData::isFinished() const {
    // totalLeft has already taken off what lies behind, so pieces out of reach don't keep the page
    // open.
    return target != NLvTarget::COIN && target != NLvTarget::GEM && totalLeft() <= 0;
}

bool NLevelTargetData::isAreaFinished() const {
    if (target == NLvTarget::COLLECTION) return true;  // items travel on with the play
    // What is behind counts as done because areaNeed includes it too: with 6 collected, 1 behind
    // and 5 lying here the need is 12, and five more pieces meet it.
    return target != NLvTarget::COIN && target != NLvTarget::GEM && current + behind >= areaNeed;
}

void NEraseGoal::Load(const NEraseMapData& mapData, const NEraseMap& map) {
    records.clear();
    swapPair.clear();
    for (const auto& target : mapData.targets) InsertNewTarget(target.name, target.count);

    const auto& swap = mapData.specialSwapTarget;
    // Both must be named: swapPair holds two entries or none, and IsTargetSwap reads both after
    // testing just for empty.
    if (swap.specialElement1 != NLvTarget::NULL_ && swap.specialElement2 != NLvTarget::NULL_) {
        InsertNewTarget(NLvTarget::SPECIAL_SWAP, swap.count);
        swapPair = {swap.specialElement1, swap.specialElement2};
    }

    // InitAreaNeed depends on areaIndex and the records, so it comes last; until then a new record
    // has an areaNeed of 0.
    areaIndex = 0;
    isDebugFinished = false;
    InitAreaNeed(map);
}

void NEraseGoal::InsertNewTarget(NLvTarget target, int count) {
    if (target == NLvTarget::NULL_) return;  // nothing could ever meet it
    // Find stops at the first match, so a second record of the same kind would never be counted.
    // Counts are added up instead: 10 and then 5 give one need of 15.
    if (auto* known = Find(target))
        known->totalNeed += count;
    else
        records.push_back({target, 0, 0, count});
}

bool NEraseGoal::IsInLastArea(const NEraseMap& map) const {
    return areaIndex + 1 == static_cast<int>(map.mapSubAreas().size());
}

bool NEraseGoal::NextArea(const NEraseMap& map) {
    // The index stays put in the last sub-area, which keeps the lookup in CountInArea within
    // range.
    if (IsInLastArea(map)) return false;
    ++areaIndex;
    InitAreaNeed(map);
    return true;
}

// Whether there will be more of it, so that the whole need can be met in the sub-area.
bool NEraseGoal::KeepsComing(NLvTarget target, const NEraseMap& map) const {
    // Machines and hats are looked for in the current sub-area alone, while the creator is asked
    // without regard to it, so the answer can change with areaIndex.
    switch (target) {
        case NLvTarget::COLLECTION:
            return true;
        case NLvTarget::PAW:
            return map.creator.IsDropElement(NElementName::PAW);
        case NLvTarget::BUBBLE:
            return map.HaveElement(NElementName::BUBBLE_MACHINE, areaIndex);
        case NLvTarget::BREAD:
            return map.HaveElement(NElementName::BREAD_MACHINE, areaIndex);
        case NLvTarget::NORMAL_F:
            return map.creator.IsDropElement(NElementName::NORMAL_F) || map.HaveElement(NElementName::HAT, areaIndex);
        default:
            return NTargetHelper::IsUnlimitedTarget(target);
    }
}

static int CountOf(NLvTarget target, const NEraseMap& map, const NMapArea& area) {
    switch (target) {
        case NLvTarget::SAND:
            return NEraseDefine::CountCellWithSandInMap(map, area);
        case NLvTarget::SPREAD_SAND:
            return map.CountCellWithSpreadSandInMapArea(area);
        case NLvTarget::JAM:
            // Jam is to be spread, so what is left are the cells that still lack it.
            return map.CountCellWithoutJamInMap(area);
        case NLvTarget::FLOWER_GROUND:
            return map.CountCellWithPurpleFlowerInMapArea(area);
        case NLvTarget::LAMP_CHAIN:
            return map.CountCellWithLampChainInMapArea(area);
        default:
            return map.CountTargetInMapArea(area, target);
    }
}

// With the flowers that generators have still to drop.
static int CountLeft(NLvTarget target, const NEraseMap& map, const NMapArea& area) {
    // A flower still to be dropped stands for PURPLE_FLOWER_TO_FLOWER cells of ground. For other
    // kinds toCome is 0 and the plain count remains.
    const int toCome =
        target == NLvTarget::FLOWER_GROUND ? NEraseDefine::CountElementNotDroped(map, NElementGroup::PURPLE_FLOWER) : 0;
    return CountOf(target, map, area) + NEraseDefine::PURPLE_FLOWER_TO_FLOWER * toCome;
}

int NEraseGoal::CountInArea(NLvTarget target, const NEraseMap& map) const {
    return CountLeft(target, map, map.mapSubAreas()[areaIndex]);
}

// Whether the goal can be met without what has stayed behind.
bool NEraseGoal::ComesAgain(NLvTarget target, const NEraseMap& map) const {
    if (target == NLvTarget::MOUSE || NTargetHelper::IsBoosterTarget(target) || KeepsComing(target, map)) return true;
    // Several elements can lead to the same goal, so the names are all tried; one that drops is
    // enough.
    for (int kind = 0; kind < static_cast<int>(NElementName::COUNT); ++kind) {
        const auto name = static_cast<NElementName>(kind);
        if (NTargetHelper::GetTarget(name) == target && map.creator.IsDropElement(name)) return true;
    }
    return false;
}

void NEraseGoal::CountBehind(const NEraseMap& map) {
    // Nothing can lie behind the first sub-area, and behind is still 0 from the new record.
    if (areaIndex == 0) return;
    const std::span areas(map.mapSubAreas());
    const auto isIn = [](std::span<const NMapArea> some, NCoordinate co) {
        return std::ranges::any_of(some, [co](const NMapArea& area) { return area.Contains(co); });
    };
    if (map.hasDecorationArea()) {
        // What those of finished parts hide is out of reach. It is forgotten once no other hides anything.
        bool hidesMore = false;
        map.ForEachCell(
            [&](NCoordinate co) { hidesMore |= map.IsInDecorateArea(co) && isIn(areas.subspan(areaIndex), co); });
        using enum NLvTarget;
        if (!hidesMore)
            for (auto target : {SAND, SPREAD_SAND, FLOWER_GROUND, LAMP_CHAIN}) Recount(target, map);
    }
    for (auto& record : records) {
        // Rebuilt from 0, so that repeated calls don't add up. Kinds that come again keep the 0,
        // as new pieces can meet their need.
        record.behind = 0;
        if (ComesAgain(record.target, map)) continue;
        map.ForEachCell([&](NCoordinate co) {
            // Sub-areas may share cells, and one that also belongs to the current or a later
            // sub-area can still be reached. With areaIndex 2, first(2) covers sub-areas 0 and 1
            // and subspan(2) the rest. Counting in areas of one cell lets shared cells be left
            // out.
            if (isIn(areas.first(areaIndex), co) && !isIn(areas.subspan(areaIndex), co))
                record.behind += CountOf(record.target, map, {co.x, co.y, 1, 1});
        });
    }
}

void NEraseGoal::InitAreaNeed(const NEraseMap& map) {
    // Comes first because totalLeft and areaNeed below both use behind.
    CountBehind(map);
    const bool isLast = IsInLastArea(map);
    for (auto& record : records) {
        // Pieces erased too early make up for what the last sub-area can't supply, and no more
        // than that. With 10 left, 7 lying here and a surplus of 5, current grows by 3; with 12
        // lying here it doesn't grow.
        if (isLast && record.surplus > 0)
            record.current += std::clamp(record.totalLeft() - CountInArea(record.target, map), 0, record.surplus);
        // Where more keeps coming, the board doesn't show how much can be collected, so the whole
        // need applies, as it does in the last sub-area.
        if (isLast || KeepsComing(record.target, map))
            record.areaNeed = record.totalNeed;
        else
            record.areaNeed = record.current + record.behind + CountInArea(record.target, map);
    }
}

void NEraseGoal::CheckAreaNeed(const NEraseMap& map) {
    // Runs before the return, since totalLeft needs a fresh behind in the last sub-area as well.
    CountBehind(map);
    if (IsInLastArea(map)) return;
    // The need can sink here but not rise when pieces come in. With a need of 12, current 6,
    // behind 1 and one of five pieces gone to a later sub-area, it becomes 6 + 1 + 4 = 11.
    for (auto& record : records)
        if (!KeepsComing(record.target, map))
            record.areaNeed =
                std::min(record.areaNeed, record.current + record.behind + CountInArea(record.target, map));
}

void NEraseGoal::CollectElement(NElementName name, const NEraseMap& map) {
    // Counted first, so that the recounts below have the last word on the goals that are read from
    // the board.
    CollectElement(name);
    if (NEraseDefine::IsSpecialElement(name)) IncreaseTarget(NLvTarget::ANY_SPECIAL, 1);
    switch (name) {
        case NElementName::SAND_L1:
            return SyncSandCount(map);
        case NElementName::SPREAD_SAND_JAR1:
            return SyncSpreadSandCount(map);
        case NElementName::PURPLE_FLOWER_1:
            return SyncPurpleFlower(map);
        case NElementName::LAMP_CHAIN_2:
            return SyncLampChain(map);
        default:
            return;
    }
}

void NEraseGoal::CollectElement(NElementName name) {
    const NLvTarget target = NTargetHelper::GetTarget(name);
    if (target == NLvTarget::NULL_) return;
    IncreaseTarget(target, 1);
    // Should there be no extra goal, NULL_ finds no record, as InsertNewTarget admits none, and
    // nothing is counted.
    IncreaseTarget(NTargetHelper::GetExtraTarget(name), 1);
}

void NEraseGoal::GenerateElement(NElementName name, const NEraseMap& map) {
    // New sand, spread sand or flowers set their goal back: the recount finds more left, so with
    // 10 asked for and 12 on the board current becomes -2. New jam is progress and counts up.
    switch (NTargetHelper::GetTarget(name)) {
        case NLvTarget::SAND:
            SyncSandCount(map);
            break;
        case NLvTarget::SPREAD_SAND:
            SyncSpreadSandCount(map);
            break;
        case NLvTarget::JAM:
            IncreaseTarget(NLvTarget::JAM, 1);
            break;
        case NLvTarget::FLOWER_GROUND:
            SyncPurpleFlower(map);
            break;
        default:
            break;
    }
    IncreaseTarget(NTargetHelper::GetExtraTarget(name), 1);
}

void NEraseGoal::SwapElement(NElementName from, NElementName to) {
    if (IsTargetSwap(from, to)) IncreaseTarget(NLvTarget::SPECIAL_SWAP, 1);
}

void NEraseGoal::IncreaseTarget(NLvTarget target, int count) {
    auto* record = Find(target);
    if (!record) return;
    if (target == NLvTarget::GEM) {
        // Here count is ignored: one call is worth one configured reward.
        record->current += NTableManager::GetGameConfigByID(1)->GemTargetCollectReward;
    } else if (target == NLvTarget::COIN) {
        record->current += count;
    } else {
        // What exceeds the need of the sub-area is put aside for InitAreaNeed. With current 9,
        // areaNeed 10 and count 3, current becomes 10 and surplus grows by 2.
        const int sum = record->current + count;
        record->current = std::min(sum, record->areaNeed);
        record->surplus += sum - record->current;
    }
}

void NEraseGoal::IncreaseTargetNeed(NLvTarget target, int count) {
    auto* record = Find(target);
    if (!record) return;
    // Both needs move together, or the sub-area could be finished without the pieces that the page
    // now asks for. DecreaseTargetNeed comes here with a negative count.
    record->areaNeed += count;
    record->totalNeed += count;
}

void NEraseGoal::Recount(NLvTarget target, const NEraseMap& map) {
    // After DebugFinshGoal the board has no say any more; a recount would undo the finished state.
    auto* record = isDebugFinished ? nullptr : Find(target);
    if (!record) return;
    // The whole page is counted, what lies behind included, and totalLeft takes that off again.
    // With a need of 20 and 8 left, 3 of them behind, current is 12 and 20 - 3 - 12 = 5 are to go.
    record->current = record->totalNeed - CountLeft(target, map, NEraseDefine::WHOLE_PAGE);
    record->surplus = 0;
}

void NEraseGoal::SyncSandCount(const NEraseMap& map) { Recount(NLvTarget::SAND, map); }
void NEraseGoal::SyncSpreadSandCount(const NEraseMap& map) { Recount(NLvTarget::SPREAD_SAND, map); }
void NEraseGoal::SyncPurpleFlower(const NEraseMap& map) { Recount(NLvTarget::FLOWER_GROUND, map); }
void NEraseGoal::SyncLampChain(const NEraseMap& map) { Recount(NLvTarget::LAMP_CHAIN, map); }

// The pointer leads into the vector, so it must not be kept across Load or LoadTarget.
const NLevelTargetData* NEraseGoal::Find(NLvTarget target) const {
    for (const auto& record : records)
        if (record.target == target) return &record;
    return nullptr;
}

bool NEraseGoal::HasTarget(NLvTarget target) const { return Find(target); }

bool NEraseGoal::IsTargetFinished() const {
    // True for a page without goals; false as long as one of them is coins or gems.
    return std::all_of(records.begin(), records.end(), [](const auto& record) { return record.isFinished(); });
}

bool NEraseGoal::IsTargetFinished(NLvTarget target) const {
    const auto* record = Find(target);
    return !record || record->isFinished();
}

bool NEraseGoal::IsTargetAreaFinished() const {
    return std::all_of(records.begin(), records.end(), [](const auto& record) { return record.isAreaFinished(); });
}

bool NEraseGoal::IsTargetAreaFinished(NLvTarget target) const {
    const auto* record = Find(target);
    return !record || record->isAreaFinished();
}

bool NEraseGoal::IsUnFinishedTargetElement(NElementName element) const {
    const auto* record = Find(NTargetHelper::GetTarget(element));
    return record && !record->isFinished();
}

bool NEraseGoal::IsTargetSwap(NElementName from, NElementName to) const {
    if (swapPair.empty()) return false;
    const NLvTarget a = NTargetHelper::GetTarget(from), b = NTargetHelper::GetTarget(to);
    // The direction of the swap doesn't matter. If the pair names one kind twice, both pieces must
    // be of it.
    return (a == swapPair[0] && b == swapPair[1]) || (a == swapPair[1] && b == swapPair[0]);
}

int NEraseGoal::GetTargetRemainCount(NLvTarget target) const {
    const auto* record = Find(target);
    // Can be below 0 for coins, whose current has no upper limit.
    return record ? record->totalLeft() : 0;
}

int NEraseGoal::GetTotalTargetNeedNum() const {
    int sum = 0;
    for (const auto& record : records) sum += record.totalNeed;
    return sum;
}

int NEraseGoal::GetTotalTargetRemainCount() const {
    int sum = 0;
    for (const auto& record : records) sum += record.totalLeft();
    return sum;
}

std::string NEraseGoal::GetTargetLeftBiMsg() const {
    std::string text;
    if (IsCoinGoal() || IsGemGoal()) return text;
    for (const auto& record : records) {
        // A need of 0 would divide by zero and reports 0 instead. The clamp catches a current
        // below 0: with -2 of 10, 12 are left, and 120 percent becomes 100. Fractions are cut off,
        // so 5 of 12 gives 41.
        const double percent = record.totalNeed ? record.totalLeft() * 100.0 / record.totalNeed : 0;
        if (!text.empty()) text += ',';
        text += Format("{0}_{1}", ToText(record.target), static_cast<int>(std::clamp(percent, 0.0, 100.0)));
    }
    return text;
}

std::string NEraseGoal::Print() const {
    std::string text;
    for (const auto& record : records) {
        if (!text.empty()) text += ", ";
        text += Format("{0} {1}/{2}", ToText(record.target), record.current, record.totalNeed);
        if (record.areaNeed != record.totalNeed) text += Format(" (here {0})", record.areaNeed);
    }
    return text;
}

JsonNode NEraseGoal::Serialize() const {
    JsonNode json = JsonNode::Array();
    for (const auto& record : records) {
        JsonNode target = JsonNode::Object();
        // An object of its own for each goal keeps the order of the records in the array.
        target.Add(ToText(record.target), record.totalLeft());
        json.Add(std::move(target));
    }
    return json;
}

void NEraseGoal::DebugFinshGoal() {
    // totalLeft becomes -behind, so 0 or less, and isFinished holds except for coins and gems. The
    // flag stays until the next Load.
    for (auto& record : records) record.current = record.totalNeed;
    isDebugFinished = true;
}
