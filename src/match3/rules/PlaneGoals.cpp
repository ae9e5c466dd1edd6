/*
 * Judges cells as targets for planes: how many hits one still needs, whether a hit counts for a
 * goal or a decoration area, and what could slide in or leave there. Nothing is stored here. The
 * answers come from the board and from the counts on the cell, preEraseCount and rocketTarget, so
 * hits that are under way must be entered there before the next question is asked. ForecastLaunch
 * plays a launch through, and PutPresetsFirst reorders a finished choice.
 */
#include "match3/rules/PlaneGoals.h"

#include "match3/model/EraseElements.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NTargetHelper.h"
#include "match3/rules/BlastPickers.h"
#include "match3/rules/Forecast.h"
#include "match3/rules/NEraseFlow.h"
#include "match3/rules/NMsgUtil.h"

// Adds up the levels found between the flap and the target's layer, since covers have to be broken
// too, and takes off preEraseCount. Levels that sum to 3 with a preEraseCount of 1 give 2; with a
// preEraseCount of 3 the 0 turns into -1, so 0 is never an answer. Diamonds and fruit add nothing.
int PlaneGoals::GetTargetLevel(const NEraseCell& cell, NElementLayer targetLayer) {
    if (!cell.Get(targetLayer)) return -1;
    int level = -cell.preEraseCount;
    for (const auto* element : cell.Elements(NElementLayer::FLAP, targetLayer))
        if (element && element->group() != NElementGroup::DIAMOND && element->group() != NElementGroup::FRUIT)
            level += element->level();
    return level > 0 ? level : -1;
}

// The second layer wins only if its element counts for the target and the first one's does not.
// Without a first element the second is returned unchecked, and it may be null.
NEraseElement* PlaneGoals::GetElementFor(const NEraseCell& cell, NLvTarget target) {
    auto* first = cell.Get(NTargetHelper::GetTargetLayer(target));
    auto* second = cell.Get(NTargetHelper::GetTargetExtraLayer(target));
    if (!first) return second;
    const bool isSecond = NTargetHelper::GetTarget(first->name()) != target && second &&
                          NTargetHelper::GetTarget(second->name()) == target;
    return isSecond ? second : first;
}

bool PlaneGoals::IsHitLamp(const NEraseElement& element) {
    const auto* lamp = dynamic_cast<const NEraseLampChainElement*>(&element);
    return lamp && (lamp->justTrigger || lamp->GetCommonValue(NEraseElement::ERASE_COUNT) > 0);
}

// Hits that the cell still needs when all those on their way have landed.
static int GetRemainingHits(NEraseMap& map, const NEraseCell& cell, const NEraseElement& top,
                            const NEraseElement& receiver) {
    int hits = cell.GetNeedErasedTimes();
    // A ruler is measured by the number of its bodies, and only at its head. For its other parts,
    // or if no ruler is found, the 0 makes TakesPlane refuse the cell.
    if (top.group() == NElementGroup::RULER) {
        const auto* ruler = top.name() == NElementName::RULERHEAD ? NMsgUtil::GetRuler(top, map) : nullptr;
        if (!ruler) return 0;
        hits = static_cast<int>(ruler->bodies.size());
    }
    // A cell that needs 3 hits, with one in preEraseCount, one in rocketTarget and none counted by
    // the receiver, has 1 left. The result drops below zero when more are coming than it needs.
    return hits - cell.preEraseCount - receiver.GetCommonValue(NEraseElement::ERASE_COUNT) - cell.rocketTarget;
}

bool PlaneGoals::TakesPlane(NEraseMap& map, NCoordinate co) {
    const auto* cell = map.GetCell(co);
    const auto* top = cell ? cell->GetTopElement(NElementLayer::SAND) : nullptr;
    const auto* receiver = top ? cell->MsgTarget(MsgName::ROCKET_ERASE) : nullptr;
    if (!receiver || top->name() == NElementName::SHELL1 || receiver->name() == NElementName::EMPTY) return false;
    const int hits = GetRemainingHits(map, *cell, *top, *receiver);
    if (hits <= 0 || (hits == 1 && receiver->group() == NElementGroup::SHELL)) return false;
    // An object larger than one cell is accepted only at its own coordinate, so that it is not
    // offered once for each cell it covers.
    const auto* object = cell->Get(NElementLayer::OBJECT);
    return !object || (object->width() <= 1 && object->height() <= 1) || object->coordinate == co;
}

Cells PlaneGoals::GetBlastCells(const NEraseFlow& flow, NCoordinate co, MsgName msg) {
    const auto& map = flow.eraseMap();
    switch (msg) {
        case MsgName::SQUARE_BOMB:
            return NMapPickeUtil::Bomb(map, co, false, flow.extraMapData().isNewBomb);
        case MsgName::SQUARE_LINE_H:
            return NMapPickeUtil::SameLineH(map, co);
        case MsgName::SQUARE_LINE_V:
            return NMapPickeUtil::SameLineV(map, co);
        default:
            return {};
    }
}

// Collection items ------------------------------------------------------------------------------------------------

bool PlaneGoals::IsCollection(const NEraseElement* element) {
    return element && element->group() == NElementGroup::COLLECTION;
}

bool PlaneGoals::HasCollectionAside(const NEraseMap& map, const NEraseCell& cell) {
    // A cell straight above rules the sides out at once. IsInArea is asked first, so no element is
    // looked up outside the area.
    return !map.GetCell(map.GetTopCoordinate(cell.coordinate)) &&
           std::any_of(cell.topSides.begin(), cell.topSides.end(), [&](NCoordinate side) {
               return map.IsInArea(side) && IsCollection(map.GetElement(side, NElementLayer::OBJECT));
           });
}

bool PlaneGoals::CanLeaveByCollectPoint(const NEraseMap& map, const NEraseCell& cell) {
    const auto* cover = cell.GetTopElementExceptBubble(NElementLayer::SAND);
    return Contains(map.collectPoints(), cell.coordinate) && IsCollection(cell.Get(NElementLayer::OBJECT)) && cover &&
           cover->canErase();
}

// Decoration areas ------------------------------------------------------------------------------------------------

PlaneGoals::DecorationHit PlaneGoals::HitForDecoration(const NEraseCell& cell, NDecorationAreaTarget target) {
    using Target = NDecorationAreaTarget;
    const auto layer = NTargetHelper::GetDecorateTargetLayer(target);
    const auto* element = cell.Get(layer);
    if (!element || cell.Get(NElementLayer::WOOD)) return DecorationHit::No;
    // GetTargetLevel answers -1 when enough hits are coming. That is below a rocketTarget of 0 as
    // well, so such a cell ends here even with no plane on its way.
    if (GetTargetLevel(cell, layer) < cell.rocketTarget || !cell.MsgTarget(MsgName::SQUARE_ERASE))
        return DecorationHit::NotHere;
    const auto group = element->group();
    // Elements of these four groups count for the target they are paired with, whatever their name
    // says; the rest must match by name.
    const bool isHit = (group == NElementGroup::DISH && target == Target::PLANT) ||
                       (group == NElementGroup::BREAD_MACHINE && target == Target::BREAD) ||
                       (group == NElementGroup::RAINBOW_CAKE && target == Target::TOWEL) ||
                       (group == NElementGroup::BUBBLE_MACHINE && target == Target::BUBBLE) ||
                       NTargetHelper::GetDecorateTarget(element->name()) == target;
    return isHit ? DecorationHit::Yes : DecorationHit::No;
}

bool PlaneGoals::HasColour(std::span<NEraseElement* const> energyBombs, const NEraseCell& cell) {
    const auto* object = cell.Get(NElementLayer::OBJECT);
    return object && std::any_of(energyBombs.begin(), energyBombs.end(),
                                 [&](const auto* bomb) { return bomb->color() == object->color(); });
}

// Planes from the board -------------------------------------------------------------------------------------------

void PlaneGoals::ForecastLaunch(NEraseFlow& flow, Forecast& forecast, const PlaneLaunch& launch) {
    // The squares leave before the patterns are dealt, so the patterns meet a board without them.
    for (auto* square : launch.squares) forecast.Remove(*square);
    const auto& map = flow.eraseMap();
    PlayList<NEraseMsg> patterns(map.play, launch.patterns.size());
    for (const auto& message : launch.patterns) patterns.push_back(message.Copy());
    forecast.DealPatterns(patterns, [&forecast](const NEraseMsgResponse& response) {
        forecast.Apply(response);
        return false;
    });
    map.ForEachCell(map.currentSubArea(), [&](NCoordinate co) {
        const auto* top = map.GetTopElement(co);  // a diamond without cover goes to the goal
        if (top && top->group() == NElementGroup::DIAMOND) flow.runtime.goal.CollectElement(top->name());
    });
}

// Chosen A, B, C with presets C and D becomes C, D, A: the size is capped at that of the choice,
// and a cell gets in only once. If nothing was chosen, the cap is 0 and the presets are left out
// too.
void PlaneGoals::PutPresetsFirst(const NEraseMap& map, PlayList<NCoordinate>& chosen) {
    const size_t count = chosen.size();
    PlayList<NCoordinate> ordered(map.play, count);
    const auto add = [&](NCoordinate co) {
        if (ordered.size() < count && !Contains(ordered, co)) ordered.push_back(co);
    };
    for (NCoordinate preset : map.presetPlaneTargets)
        if (map.IsAreaInside(preset)) add(preset);
    for (NCoordinate co : chosen) add(co);
    chosen = ordered;
}
