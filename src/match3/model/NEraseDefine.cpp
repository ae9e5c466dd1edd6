/*
 * Answers questions about element names, groups, layers and directions, prices specials in bonus
 * mode, and counts what is left of a goal on the board. The first half works on its arguments
 * alone, apart from the random line booster and the game config row. The board counts run through
 * Sum, which visits the cells of an area and adds up what a small function says of each. Elements
 * that cover several cells need care there, since a lookup from each of their cells can find the
 * same one.
 */
#include "match3/model/NEraseDefine.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "engine/base/Text.h"
#include "match3/model/EraseElements.h"
#include "match3/model/NEraseMap.h"
#include "match3/model/NEraseRandom.h"
#include "match3/model/NTargetHelper.h"
#include "tables/ConfigTables.h"

// Groups ----------------------------------------------------------------------------------------------------------

template <class... Groups>
static bool IsOneOf(NElementGroup group, Groups... groups) {
    return ((group == groups) || ...);
}

// This list and that of IsAreaObstacle overlap, but neither contains the other: COIN is only here,
// GLASS only there. A new group has to be considered for each on its own.
bool NEraseDefine::IsObstacleElement(NElementGroup g) {
    using enum NElementGroup;
    return IsOneOf(g, COIN, CIRRUS, JELLY, ICE, WOOD, TIRE, HANOI, STONE, COLLECTION_GEN, GIFT_BOX, SHELL, COLOR_BOX,
                   SPREAD_SAND_JAR, PUDDING, GEM);
}

bool NEraseDefine::IsAreaObstacle(NElementGroup g) {
    using enum NElementGroup;
    return IsOneOf(g, CIRRUS, JELLY, ICE, WOOD, SHELL, COLOR_BOX, BUTTON_CHAIN, GLASS, SPIDER_NET, PUDDING);
}

bool NEraseDefine::IsUnRemovableObjectElement(NElementGroup g) {
    using enum NElementGroup;
    return IsOneOf(g, BREAD_MACHINE, ICEBERG, BUBBLE_MACHINE, MOUSE_HOLE);
}

// Texts -----------------------------------------------------------------------------------------------------------

std::string_view NEraseDefine::GetGroupString(NElementGroup g) {
    // Built once, in the order of the enum's members, then indexed by the enum's numeric value.
    // That works only while the values run from 0 without gaps; a value past the end makes at()
    // throw.
    static const auto names = [] {
        std::vector<std::string> texts;
        for (const auto& member : TextsOf<NElementGroup>().members) texts.push_back(ToLower(member.name));
        return texts;
    }();
    return names.at(static_cast<size_t>(g));
}

MsgName NEraseDefine::MsgFromPattern(PatternName p) {
    switch (p) {
        case PatternName::FIVE_ONE_LINE:
            return MsgName::FIVE_ONE_LINE;
        case PatternName::FOUR_ONE_LINE_H:
            return MsgName::FOUR_ONE_LINE_H;
        case PatternName::FOUR_ONE_LINE_V:
            return MsgName::FOUR_ONE_LINE_V;
        case PatternName::L_STYLE:
            return MsgName::L_STYLE;
        case PatternName::T_STYLE:
            return MsgName::T_STYLE;
        case PatternName::CROSS_STYLE:
            return MsgName::CROSS_STYLE;
        case PatternName::SQUARE:
            return MsgName::SQUARE;
        case PatternName::THREE:
            return MsgName::THREE;
        default:
            return MsgName::DEFAULT;
    }
}

// Colours count from 1, so 4 gives index 3, "green". The clamp keeps the index inside the table: 0
// and below give "blue", 7 and above give "purple".
std::string_view NEraseDefine::GetColorDesc(int color) { return colorDesc[std::clamp(color - 1, 0, 5)]; }

// Directions ------------------------------------------------------------------------------------------------------

NDirection NEraseDefine::GetOppositeDirection(NDirection d) {
    switch (d) {
        case NDirection::LEFT:
            return NDirection::RIGHT;
        case NDirection::RIGHT:
            return NDirection::LEFT;
        case NDirection::TOP:
            return NDirection::BOTTOM;
        case NDirection::BOTTOM:
            return NDirection::TOP;
        default:
            return d;
    }
}

// Relies on GetOppositeDirection handing back what it can't turn: an unchanged result means that
// there is no opposite, so a diagonal such as LEFT_TOP becomes NONE.
NDirection NEraseDefine::OppDir(NDirection d) {
    const auto opposite = GetOppositeDirection(d);
    return opposite == d ? NDirection::NONE : opposite;
}

// Everything but TOP and BOTTOM takes the second branch, so NONE and the diagonals also give the
// vertical pair.
std::array<NDirection, 2> NEraseDefine::GetCrossDirection(NDirection d) {
    const bool isVertical = d == NDirection::TOP || d == NDirection::BOTTOM;
    return isVertical ? std::array{NDirection::LEFT, NDirection::RIGHT}
                      : std::array{NDirection::TOP, NDirection::BOTTOM};
}

// Y grows upwards here. A way of (3, -2) gives RIGHT, and (2, -2) is a tie and gives BOTTOM. Two
// equal points give TOP, never NONE, so a caller that cares must compare them first.
NDirection NEraseDefine::MakeDirection(Vector2 from, Vector2 to) {
    const auto way = to - from;
    if (std::abs(way.x) > std::abs(way.y)) return way.x < 0 ? NDirection::LEFT : NDirection::RIGHT;
    return way.y < 0 ? NDirection::BOTTOM : NDirection::TOP;
}

// Directions are tested as flags, one axis at a time, so one that has both LEFT and TOP gives (-1,
// 1). The vector is not normalised: a diagonal step moves a whole cell on both axes.
Vector2 NEraseDefine::DirectionToVec(NDirection d) {
    Vector2 way;
    if (Has(d, NDirection::RIGHT)) way.x = 1;
    if (Has(d, NDirection::LEFT)) way.x = -1;
    if (Has(d, NDirection::BOTTOM)) way.y = -1;
    if (Has(d, NDirection::TOP)) way.y = 1;
    return way;
}

int NEraseDefine::ElementLayerToOrder(NElementLayer layer, bool isGround) {
    const int number = static_cast<int>(layer);
    // A higher layer number gives a lower order in both formulas. Layer number 3 gives 100 - 3 =
    // 97 on the ground and 600 - 50 * 3 = 450 elsewhere. SAND uses the second formula even when
    // isGround is set.
    return isGround && layer != NElementLayer::SAND ? 100 - number : GetElementTopOrder() - elementLayerStep * number;
}

// Boosters and bonus mode -----------------------------------------------------------------------------------------

std::vector<NElementName> NEraseDefine::BoosterToElements(std::string_view id) {
    using enum NElementName;
    // Handled ahead of the table because the direction is drawn anew on each call, while the table
    // is filled once and kept. Other ids use up no random number.
    if (id == BOOSTER_RV_LINE_R || id == BOOSTER_AFTER_LINE_R) return {NEraseRandom::Range(0, 1) ? LINE_V : LINE_H};
    // Two names mean two pieces, as for the double bomb. BOOSTER_PRE_CLEAR_ERASE gives a list with
    // the single entry NULL_, which is not the empty list that an id without a row gets, such as
    // BOOSTER_IN_SHUFFLE.
    static const std::vector<std::pair<std::string_view, std::vector<NElementName>>> elements{
        {BOOSTER_PRE_DOUBLE_BOMB, {BOMB, BOMB}},
        {BOOSTER_PRE_LINE_ERASE, {LINE_H, LINE_V}},
        {BOOSTER_PRE_HORIZONTAL_ERASE, {LINE_H}},
        {BOOSTER_PRE_VERTICAL_ERASE, {LINE_V}},
        {BOOSTER_PRE_BOMB, {BOMB}},
        {BOOSTER_PRE_COLOR_ERASE, {COLOR_ERASE}},
        {BOOSTER_PRE_CLEAR_ERASE, {NULL_}},
        {BOOSTER_RV_BOMB, {BOMB}},
        {BOOSTER_RV_SQUARE_ERASE, {SQUARE_ERASE}},
        {BOOSTER_AFTER_LINE_H, {LINE_H}},
        {BOOSTER_AFTER_LINE_V, {LINE_V}},
        {BOOSTER_AFTER_BOMB, {BOMB}},
        {BOOSTER_AFTER_COLOR_ERASE, {COLOR_ERASE}},
        {BOOSTER_AFTER_SQUARE_ERASE, {SQUARE_ERASE}},
    };
    for (const auto& [booster, names] : elements)
        if (booster == id) return names;
    return {};
}

int NEraseDefine::MagicToCoin(NElementName special) {
    const auto config = NTableManager::GetGameConfigByID(1);
    switch (special) {
        case NElementName::LINE_H:
            return config->M3LineHRewardCoin;
        case NElementName::LINE_V:
            return config->M3LineVRewardCoin;
        case NElementName::BOMB:
            return config->M3BombRewardCoin;
        case NElementName::COLOR_ERASE:
            return config->M3ColorEraseRewardCoin;
        case NElementName::SQUARE_ERASE:
            return config->M3SquareEraseRewardCoin;
        default:
            return 0;
    }
}

int NEraseDefine::MagicToTicket(int index) {
    const int every = NTableManager::GetGameConfigByID(1)->StageBoosterChangeTicket;
    // The comparison becomes 1 or 0 tickets. With 3 in the config, indexes 0, 3 and 6 give a
    // ticket and the others none. A configured 0 would divide by zero, so then index 0 alone gives
    // one.
    return every ? index % every == 0 : index == 0;
}

int NEraseDefine::EnergyToCoin() { return NTableManager::GetGameConfigByID(1)->AirplaneChangeCoin; }
int NEraseDefine::EnergyToTicket() { return NTableManager::GetGameConfigByID(1)->AirplaneChangeTicket; }

// Board counts ----------------------------------------------------------------------------------------------------

template <class Count>
static int Sum(const NEraseMapBase& map, const NMapArea& area, Count count) {
    int sum = 0;
    map.ForEachCell(area, [&](NCoordinate co) { sum += count(co); });
    return sum;
}

static bool HasGroup(const NEraseElement* element, NElementGroup group) { return element && element->group() == group; }

static bool IsTarget(const NEraseElement* element, NLvTarget target) {
    return element && NTargetHelper::GetTarget(element->name()) == target;
}

int NEraseDefine::CountCellWithSandInMap(const NEraseMapBase& map, const NMapArea& area) {
    return Sum(map, area, [&map](NCoordinate co) -> int {
        const auto* object = map.GetElement(co, NElementLayer::OBJECT);
        // A bush is found from each cell that it covers, so only the cell at its own coordinate
        // adds the 16 and the others add 0. Sand beneath it is not added on top: one bush and 3
        // sand cells outside it give 19. If the area leaves out the bush's own coordinate, the
        // bush adds nothing.
        if (HasGroup(object, NElementGroup::BUSH)) return object->coordinate == co ? BUSH_SAND_CELLS : 0;
        return IsTarget(map.GetElement(co, NElementLayer::SAND), NLvTarget::SAND);
    });
}

int NEraseDefine::CountCellWithSpreadSandInMap(const NEraseMapBase& map, const NMapArea& area) {
    return Sum(map, area, [&map](NCoordinate co) -> int {
        // Returns before the sand layer is looked at, so spread sand already under the jar isn't
        // added to its 9. A jar on one cell and 2 other cells of spread sand give 11.
        if (HasGroup(map.GetElement(co, NElementLayer::OBJECT), NElementGroup::SPREAD_SAND_JAR))
            return SPREAD_SAND_JAR_CELLS;
        return IsTarget(map.GetElement(co, NElementLayer::SAND), NLvTarget::SPREAD_SAND);
    });
}

int NEraseDefine::CountCellWithPurpleFlowerInMap(const NEraseMapBase& map, const NMapArea& area) {
    return Sum(map, area, [&map](NCoordinate co) -> int {
        // A hidden flower counts too, hidden flower ground does not.
        const auto* object = map.GetElement(co, NElementLayer::OBJECT, NCellShape::CENTER, false);
        if (HasGroup(object, NElementGroup::PURPLE_FLOWER)) return PURPLE_FLOWER_TO_FLOWER;
        const auto* ground = map.GetElement(co, NElementLayer::SAND);
        return ground && ground->name() == NElementName::FLOWER_GROUND;
    });
}

int NEraseDefine::CountCellWithLampChainInMap(const NEraseMapBase& map, const NMapArea& area) {
    return Sum(map, area, [&map](NCoordinate co) {
        // The cast gives null for an empty cell as well as for another kind of element, so one
        // test covers both. A lamp with justTrigger set no longer counts as left.
        const auto* lamp = dynamic_cast<const NEraseLampChainElement*>(map.GetElement(co, NElementLayer::OBJECT));
        return lamp && !lamp->justTrigger;
    });
}

static int ParamNumber(const NEraseElement& element) {
    int number = 0;
    ParseNumber(element.param, number);
    return number;
}

// How much of the goal an element of the board stands for.
static int CountFor(const NEraseElement& element, NLvTarget target) {
    const NElementName name = element.name();
    // Only elements that stand for an amount of their own, or that have a state to check, are
    // picked out here. A break means that this element is not one of them, and the name lookup at
    // the end decides, giving 1 or 0.
    switch (target) {
        case NLvTarget::PLANT:
            if (const auto* dish = dynamic_cast<const NEraseDishElement*>(&element)) return dish->dishCount;
            break;
        case NLvTarget::CUPBOARD:
            if (name == NElementName::CUPBOARD_1) return element.level();
            // The amount comes from the parameter, not the level: a parameter of "4" counts as 3.
            if (name == NElementName::CUPBOARD_2) return ParamNumber(element) - 1;
            break;
        case NLvTarget::CANDLE_BOX_CANDLE:
            if (const auto* box = dynamic_cast<const NEraseCandleBoxElement*>(&element)) return box->candleCount;
            break;
        case NLvTarget::TOWEL:
            if (name == NElementName::RAINBOW_CAKE) return element.level();
            break;
        case NLvTarget::LAMP_CHAIN:
            if (const auto* lamp = dynamic_cast<const NEraseLampChainElement*>(&element)) return !lamp->justTrigger;
            break;
        case NLvTarget::PURPLE_FLOWER:
            // Counts 1 for the flower itself, where CountCellWithPurpleFlowerInMap counts the 9
            // cells it stands for. The two results are in different units and must not be mixed.
            return element.group() == NElementGroup::PURPLE_FLOWER;
        default:
            break;
    }
    return NTargetHelper::GetTarget(name) == target;
}

int NEraseDefine::CountTargetInMap(const NEraseMapBase& map, NElementLayer layer, NLvTarget target,
                                   const NMapArea& area) {
    return Sum(map, area, [&](NCoordinate co) {
        // The last argument, false, lets hidden elements count as well. As only an element's own
        // coordinate counts, a big one that reaches into the area from outside is left out.
        const auto* element = map.GetElement(co, layer, NCellShape::CENTER, false);
        return element && element->coordinate == co ? CountFor(*element, target) : 0;  // a big one counts once
    });
}

int NEraseDefine::CountElementNotDroped(const NEraseMap& map, NElementGroup group) {
    // The first entry for the group decides, and later ones are not added. A cfgTotal of 10 with a
    // total of 7 leaves 3; a total of 12 would give -2, which max turns into 0. A group without an
    // entry also gives 0.
    for (const auto& info : map.creator.dropCountConfigs)
        if (info.elementGroupName == group) return std::max(info.cfgTotal - info.total, 0);
    return 0;
}

std::vector<NCoordinate> NEraseDefine::GetSandFromBush(NCoordinate bush, const NEraseMapBase& map) {
    std::vector<NCoordinate> cells;
    // Covers the 4 by 4 block that starts one cell before the bush on both axes: for a bush at (3,
    // 3), x and y run from 2 to 5. That is 16 cells, the number in BUSH_SAND_CELLS, but the list
    // is shorter when some of them are skipped below.
    for (int x = bush.x - 1; x <= bush.x + 2; ++x)
        for (int y = bush.y - 1; y <= bush.y + 2; ++y) {
            const auto* cell = map.GetCell(x, y);
            // At the edge of the board the block reaches past it, so GetCell may give null. Such
            // cells are skipped, as are those whose top SAND element is absent, NULL_ or AIR.
            const auto* top = cell ? cell->GetTopElement(NElementLayer::SAND) : nullptr;
            if (!top || !HasCell(top->name())) continue;
            using enum NElementGroup;
            // Not the same list as IsUnRemovableObjectElement: HAT is added and MOUSE_HOLE is left
            // out, so that function can't replace this test.
            const bool isMachine = cell->HasElementGroup(BREAD_MACHINE) || cell->HasElementGroup(ICEBERG) ||
                                   cell->HasElementGroup(BUBBLE_MACHINE) || cell->HasElementGroup(HAT);
            if (!isMachine) cells.push_back(cell->coordinate);
        }
    return cells;
}
