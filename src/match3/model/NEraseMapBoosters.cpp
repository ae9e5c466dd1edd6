// Where boosters go: the cells that turn into specials at the start, and the one hit that would finish a level.
#include <algorithm>

#include "core/numbers/RandomUtils.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "match3/model/EraseElements.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseGoal.h"
#include "match3/model/NEraseMap.h"
#include "match3/model/NMapPickeUtil.h"
#include "match3/model/NTargetHelper.h"

// Placement -------------------------------------------------------------------------------------------------------

// The piece that a cell shows, through a bubble.
static const NEraseElement* ShownPiece(const NEraseCell& cell) {
    // A bubble gives way to the object inside it. Where there is none the result is null, the same
    // as for a cell that shows no piece.
    const auto* top = cell.GetTopElement(NElementLayer::OBJECT);
    return top && top->group() == NElementGroup::BUBBLE ? cell.Get(NElementLayer::OBJECT) : top;
}

// Null where no booster may go, whatever lies there.
const NEraseCell* NEraseMap::PlacementCell(NCoordinate co) const {
    // A cell under an unfinished decoration area is out too, as GetCell gives null for it. The
    // weights that FindItemReplace later draws with are therefore at least 1.
    const auto* cell = GetCell(co);
    return cell && !cell->isFrozen() && itemGenWeight.Get(co) >= 1 && !Contains(introCells, co) ? cell : nullptr;
}

bool NEraseMap::CheckBoosterReplace(int& cellCount) const {
    // The count starts afresh and is handed back whatever the answer. A usable cell counts when it
    // shows a normal piece or none at all; nine such cells are enough, eight are not.
    cellCount = 0;
    ForEachCell(currentSubArea(), [&](NCoordinate co) {
        const auto* cell = PlacementCell(co);
        const auto* piece = cell ? ShownPiece(*cell) : nullptr;
        cellCount += cell && (!piece || piece->group() == NElementGroup::NORMAL);
    });
    return cellCount > 8;
}

NCoordinate NEraseMap::TakeByWeight(std::vector<NCoordinate>& cells) const {
    // The weights stand in the order of cells, so the drawn index fits both lists. cells must not
    // be empty, or there is nothing to point at. The coordinate is copied before the erase, which
    // invalidates the iterator.
    std::vector<int> weights;
    for (NCoordinate co : cells) weights.push_back(itemGenWeight.Get(co));
    const auto taken = cells.begin() + GameUtils::RandomIndexByWeight(weights);
    const NCoordinate co = *taken;
    cells.erase(taken);
    return co;
}

// Picks a cell that touches none of `avoided`, or any when all do.
NCoordinate NEraseMap::PickReplaceCoordinate(std::vector<NCoordinate>& cells,
                                             const std::vector<NCoordinate>& avoided) const {
    if (cells.empty()) return NCoordinate::invalid;
    std::vector<NCoordinate> free;
    for (NCoordinate co : cells)
        if (std::none_of(avoided.begin(), avoided.end(), [co](NCoordinate other) { return other.IsConnect(co); }))
            free.push_back(co);
    if (free.empty()) return TakeByWeight(cells);
    // free is only a copy, so the cell that TakeByWeight takes out of it has to leave cells as
    // well, or the next booster could land on it.
    const NCoordinate co = TakeByWeight(free);
    std::erase(cells, co);
    return co;
}

std::vector<NCoordinate> NEraseMap::FindItemReplace(const std::vector<NElementName>& names,
                                                    const std::vector<NCoordinate>& except, bool boosterBeside) {
    using enum NElementName;
    std::vector<NCoordinate> cells, picked;
    // Specials that a new one must not touch, or a swap would combine them.
    std::vector<NCoordinate> besideLine, besideBomb, besideColour, besideOther;
    // Enters a special into the list of each kind that should keep away from it. A bomb goes to
    // besideLine and besideColour but not to besideBomb, so two bombs may touch, and so may two
    // lines. A COLOR_ERASE goes to all four.
    const auto avoid = [&](NElementName name, NCoordinate co) {
        const bool isLine = name == LINE_H || name == LINE_V, isColour = name == COLOR_ERASE;
        if (name == BOMB || isColour) besideLine.push_back(co);
        if (isLine || isColour) besideBomb.push_back(co);
        if (isLine || isColour || name == BOMB) besideColour.push_back(co);
        if (isColour) besideOther.push_back(co);
    };
    const auto& area = currentSubArea();
    for (int y = area.leftBottom.y; y < area.rightTop.y; ++y)
        for (int x = area.leftBottom.x; x < area.rightTop.x; ++x) {
            const NCoordinate co{x, y};
            const auto* cell = GetCell(co);
            const auto* piece = cell ? ShownPiece(*cell) : nullptr;
            if (!piece) continue;
            // Specials are noted before the placement test, so one on a cell that takes no booster
            // still keeps others away.
            avoid(piece->name(), co);
            if (piece->group() == NElementGroup::NORMAL && PlacementCell(co) && !Contains(except, co))
                cells.push_back(co);
        }

    // With room to spare one match stays possible.
    const int spare = static_cast<int>(cells.size()) - static_cast<int>(names.size());
    // spare is what remains when each name has its cell. With 12 cells and 3 names it is 9, the
    // limit passed on for the move to keep; with 6 cells it is 3, and this step is left out.
    if (!cells.empty() && spare > 3) {
        auto moves = GetAllHintMoves();
        // Moves over a candidate of weight 2 or more are dropped from the choice, because keeping
        // one would take that favoured cell out of the draw.
        std::erase_if(moves, [&](const HintMove& move) {
            const auto used = move.GetCoordinatesIncludingCosListAndMoveCoses();
            return std::any_of(used.begin(), used.end(),
                               [&](NCoordinate co) { return itemGenWeight.Get(co) >= 2 && Contains(cells, co); });
        });
        const auto kept = GetOneRandomMoveUnderOrEqualCosNum(spare, moves);
        // The cells of the kept move stop being candidates, so no booster replaces a piece it
        // needs. Without such a move all cells stay in the draw.
        if (kept) {
            const auto used = kept.GetCoordinatesIncludingCosListAndMoveCoses();
            std::erase_if(cells, [&](NCoordinate co) { return Contains(used, co); });
        }
    }

    // Here one pair of neighbours is wanted instead of distance, so the avoid lists go unused. For
    // 3 names the first draw brings one cell, a neighbour joins it if there is one, and the third
    // is drawn alone.
    if (boosterBeside) {
        bool hasPair = false;
        while (picked.size() < names.size() && !cells.empty()) {
            const NCoordinate co = TakeByWeight(cells);
            picked.push_back(co);
            // No partner is sought once there is a pair or the list is full, so a single name
            // doesn't get one.
            if (hasPair || picked.size() == names.size()) continue;
            const auto beside =
                std::find_if(cells.begin(), cells.end(), [co](NCoordinate c) { return c.IsConnect(co); });
            // Without a free neighbour the next drawn cell gets its try.
            if (beside == cells.end()) continue;
            picked.push_back(*beside);
            cells.erase(beside);
            hasPair = true;
        }
        return picked;
    }
    for (NElementName name : names) {
        const auto& avoided = name == LINE_H || name == LINE_V ? besideLine
                              : name == BOMB                   ? besideBomb
                              : name == COLOR_ERASE            ? besideColour
                                                               : besideOther;
        // The chosen list already holds the boosters of earlier rounds, thanks to the avoid call
        // below. When cells runs out the loop ends, so the result can be shorter than names, but
        // picked[i] still belongs to names[i].
        const NCoordinate co = PickReplaceCoordinate(cells, avoided);
        if (co == NCoordinate::invalid) break;
        avoid(name, co);
        picked.push_back(co);
    }
    return picked;
}

// Pass points -----------------------------------------------------------------------------------------------------

using Remaining = std::vector<std::pair<NLvTarget, int>>;

static Remaining RemainingTargets(const NEraseGoal& goal) {
    // The counts are copies, so the searches can take hits off them for one cell after another
    // without touching the goal.
    Remaining remaining;
    for (const auto& record : goal.targets())
        if (record.totalLeft() > 0) remaining.push_back({record.target, record.totalLeft()});
    return remaining;
}

static bool IsDone(const Remaining& remaining) {
    // Below 1 is enough, as a line can take more than was left. An empty list is done as well,
    // which is what remains when only collection items are missing.
    return std::all_of(remaining.begin(), remaining.end(), [](const auto& target) { return target.second < 1; });
}

NCoordinate NEraseMap::GetOneBoosterPassPoint(std::string_view boosterId, const NEraseGoal& goal) const {
    if (boosterId == NEraseDefine::BOOSTER_IN_ONE_ERASE) return GetInGameOneErasePoint(goal);
    if (boosterId == NEraseDefine::BOOSTER_IN_LINE_ERASE) return GetInGameLineErasePoint(goal);
    LogError("Unsupport one booster pass: {0}", boosterId);
    return NCoordinate::invalid;
}

NCoordinate NEraseMap::GetInGameOneErasePoint(const NEraseGoal& goal) const {
    auto remaining = RemainingTargets(goal);
    std::vector<NCoordinate> blocks;
    const auto isCollection = [](const auto& target) { return target.first == NLvTarget::COLLECTION; };
    // Collection items are judged by the cells in their way, so their target leaves the list;
    // blocks stays empty when there was none. One hit clears a single cell here, so two cells in
    // the way rule it out.
    if (std::erase_if(remaining, isCollection) && (!GetCollectionBlockCells(goal, blocks) || blocks.size() > 1))
        return NCoordinate::invalid;
    for (int x = 0; x < width(); ++x)
        for (int y = 0; y < height(); ++y) {
            const auto* cell = GetCell(x, y);
            // With one cell in the way only that cell is worth a try. With none, each cell is
            // tried that has something for the tap to hit.
            if (!cell || (!blocks.empty() && blocks[0] != cell->coordinate) || !cell->MsgTarget(MsgName::SPADE_TAP))
                continue;
            // One hit takes at most 1 off each target, so a target with 2 left ends at 1 and the
            // cell fails.
            auto left = remaining;
            for (auto& [target, count] : left)
                count -= CanCollectTargetByBooster(*cell, target, NEraseDefine::BOOSTER_IN_ONE_ERASE, true);
            if (IsDone(left)) return cell->coordinate;
        }
    return NCoordinate::invalid;
}

NCoordinate NEraseMap::GetInGameLineErasePoint(const NEraseGoal& goal) const {
    auto remaining = RemainingTargets(goal);
    std::vector<NCoordinate> blocks;
    const auto isCollection = [](const auto& target) { return target.first == NLvTarget::COLLECTION; };
    // Several cells may be in the way here, since a line can reach more than one. Whether it
    // reaches them all is settled for each starting cell below.
    if (std::erase_if(remaining, isCollection) && !GetCollectionBlockCells(goal, blocks)) return NCoordinate::invalid;
    for (int x = 0; x < width(); ++x)
        for (int y = 0; y < height(); ++y) {
            const auto* cell = GetCell(x, y);
            if (!cell || !cell->MsgTarget(MsgName::LINE_ERASE)) continue;
            const NCoordinate co = cell->coordinate;
            // This is found out once and passed on for each cell of the line, because
            // CanCollectTargetByBooster refuses jam targets without it.
            const bool hasJam = NMapPickeUtil::SameLineHHasJam(*this, co) || NMapPickeUtil::SameLineVHasJam(*this, co);
            std::vector<NCoordinate> line{co};
            for (NDirection dir : NEraseDefine::ALL_DIRS) {
                const auto arm = NMapPickeUtil::SameLineWithDirection(*this, co, dir);
                line.insert(line.end(), arm.begin(), arm.end());
            }
            auto left = remaining;
            // With 3 cells in the way and a line that crosses 2 of them this ends at 1, and the
            // point is refused even if the other targets are met.
            size_t blocksLeft = blocks.size();
            for (NCoordinate c : line) {
                const auto* hit = GetCell(c);
                if (!hit) continue;
                for (auto& [target, count] : left)
                    count -= CanCollectTargetByBooster(*hit, target, NEraseDefine::BOOSTER_IN_LINE_ERASE, hasJam);
                blocksLeft -= Contains(blocks, c);
            }
            if (!blocksLeft && IsDone(left)) return co;
        }
    return NCoordinate::invalid;
}

// The cells that have to be cleared for all collection items to reach their points. False when some can't.
bool NEraseMap::GetCollectionBlockCells(const NEraseGoal& goal, std::vector<NCoordinate>& blocks) const {
    if (!goal.HasTarget(NLvTarget::COLLECTION)) return false;
    const auto isItem = [this](NCoordinate co) {
        const auto* top = GetTopElement(co);
        return top && top->group() == NElementGroup::COLLECTION;
    };
    std::vector<NCoordinate> items;
    ForEachCell([&](NCoordinate co) {
        if (isItem(co)) items.push_back(co);
    });
    // Fewer items in sight than still wanted means that clearing the way for these can't finish
    // the target.
    if (static_cast<int>(items.size()) < goal.GetTargetRemainCount(NLvTarget::COLLECTION)) return false;
    for (NCoordinate co : items) {
        do {
            // Walks straight down to a collecting point, which is checked as well: from an item at
            // y 4 to a point at y 1 these are 3, 2 and 1. In a do loop continue still runs the
            // condition, so an air cell can be the point. Other items on the way are no obstacle,
            // as they have a walk of their own.
            co = co + NDirection::BOTTOM;
            if (IsAirCell(co)) continue;
            const bool hasItem = isItem(co);
            if (!GetCell(co) || (!hasItem && !NMapPickeUtil::CanBeCleared(*this, co))) return false;
            // Items in one column share the cells below them, and the callers go by the size of
            // blocks, so each cell is listed once.
            if (!hasItem && !Contains(blocks, co)) blocks.push_back(co);
        } while (!Contains(collectPos, co));
    }
    return true;
}

bool NEraseMap::CanCollectTargetByBooster(const NEraseCell& cell, NLvTarget target, std::string_view booster,
                                          bool hasJam) const {
    if (target == NLvTarget::JAM && !hasJam) return false;
    if (booster != NEraseDefine::BOOSTER_IN_ONE_ERASE && booster != NEraseDefine::BOOSTER_IN_LINE_ERASE) return false;
    const auto isCollectedBy = [&](MsgName msg) {
        const auto* e = cell.MsgTarget(msg);
        // A piece over several cells counts only at its own coordinate, or a line across two of
        // them would count it twice.
        if (!e || e->coordinate != cell.coordinate) return false;
        // The question is whether this one hit completes a piece of the target, so the cases look
        // for a last stage: a dish with no more than 1 left, a cake down to its last, or level 1
        // by default. A piece of level 2 gives false there.
        switch (target) {
            case NLvTarget::JAM:
                return e->name() == NElementName::EMPTY && !cell.hasJam();
            case NLvTarget::DIAMOND: {
                const auto* object = cell.Get(NElementLayer::OBJECT);
                // The hit has to land on the ice, with the diamond as the object of the same cell.
                return e->name() == NElementName::ICE_1 && object && object->group() == NElementGroup::DIAMOND;
            }
            case NLvTarget::PLANT: {
                const auto* dish = dynamic_cast<const NEraseDishElement*>(e);
                return dish && dish->dishCount <= 1;
            }
            case NLvTarget::TOWEL: {
                const auto* cake = dynamic_cast<const NEraseRainbowCakeElement*>(e);
                return cake && cake->RemainLastCake();
            }
            case NLvTarget::PURPLE_FLOWER:
                return e->name() == NElementName::PURPLE_FLOWER_1;
            case NLvTarget::LAMP_CHAIN: {
                const auto* lamp = dynamic_cast<const NEraseLampChainElement*>(e);
                return lamp && !lamp->justTrigger;
            }
            default:
                return NTargetHelper::GetTarget(e->name()) == target && e->level() == 1;
        }
    };
    if (isCollectedBy(MsgName::SPADE_TAP)) return true;
    // The direct hit was asked first. These targets can also be met through a second message; for
    // the rest the direct hit was the only way.
    switch (target) {
        case NLvTarget::SAND:
        case NLvTarget::SPREAD_SAND:
        case NLvTarget::FLOWER_GROUND:
            return isCollectedBy(MsgName::OTHER_LEVEL_NOTIFY);
        case NLvTarget::JAM:
            return isCollectedBy(MsgName::CREATE_JAM);
        case NLvTarget::BUBBLE:
            return isCollectedBy(MsgName::OBJECT_LEVEL_ERASE);
        default:
            return false;
    }
}
