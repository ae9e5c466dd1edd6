/*
 * Translates the kinds of elements into the goals they count for, and goals into the board layers
 * where their elements lie. Two tables, one for level goals and one for decoration areas, are
 * built at compile time from ranges of kinds and then read by index. The way back from a goal to a
 * kind exists for the six colours alone and is plain arithmetic. Nothing here keeps state, so
 * calls may come in any order, but much rests on the order of the enum members.
 */
#include "match3/model/NTargetHelper.h"

#include <array>

namespace {

// The kinds from `first` to `last` count for the target.
template <class Target>
struct Kinds {
    Target target;
    // Both ends belong to the range. It follows the order of NElementName, so a kind inserted
    // between the two joins the target without any change here.
    NElementName first, last;
    constexpr Kinds(Target target, NElementName first, NElementName last) : target(target), first(first), last(last) {}
    // For a target with a single kind: a range that starts and ends at the same one.
    constexpr Kinds(Target target, NElementName only) : Kinds(target, only, only) {}
};

// Spreads the ranges into an array with one slot for each kind, so that a lookup needs no search.
// Where ranges overlap, the later line wins. A range whose ends are swapped fills nothing and
// raises no error, while one that reaches COUNT does not compile, since the array is written in a
// constant expression.
template <class Target, std::size_t n>
constexpr auto ByKind(const Kinds<Target> (&list)[n]) {
    // The braces matter: kinds that no line names keep the target of value 0.
    std::array<Target, static_cast<int>(NElementName::COUNT)> targets{};
    for (const auto& kinds : list)
        for (int kind = static_cast<int>(kinds.first); kind <= static_cast<int>(kinds.last); ++kind)
            targets[kind] = kinds.target;
    return targets;
}

// The stages of an obstacle share one target, as BUSH1 to BUSH5 do, so progress counts the same
// whichever stage is reported. Both directions of a line count as LINE_ERASE, and a bread machine
// counts as bread.
constexpr auto levelTargets = [] {
    using E = NElementName;
    using T = NLvTarget;
    return ByKind<T>({{T::NORMAL_A, E::NORMAL_A},
                      {T::NORMAL_B, E::NORMAL_B},
                      {T::NORMAL_C, E::NORMAL_C},
                      {T::NORMAL_D, E::NORMAL_D},
                      {T::NORMAL_E, E::NORMAL_E},
                      {T::NORMAL_F, E::NORMAL_F},
                      {T::NORMAL_F, E::HAT},  // what comes out of a hat is of that colour
                      {T::SAND, E::SAND_L1, E::SAND_L3},
                      {T::SPREAD_SAND, E::SPREAD_SAND},
                      {T::JAM, E::JAM},
                      {T::COLLECTION, E::COLLECTION1, E::COLLECTION3},
                      {T::BALLOON, E::BALLOON},
                      {T::COIN, E::COIN},
                      {T::BREAD, E::BREAD, E::BREAD_MACHINE},
                      {T::TIRE, E::TIRE, E::TIRE_L2},
                      {T::DIAMOND, E::DIAMOND},
                      {T::BULB, E::BULB_1, E::BULB_2},
                      {T::PLANT, E::PLANT},
                      {T::TOWEL, E::TOWEL},
                      {T::STATUE, E::STATUE_1, E::STATUE_3},
                      {T::BUBBLE, E::BUBBLE},
                      {T::JEWELRY_BOX, E::JEWELRY_BOX1, E::JEWELRY_BOX2},
                      {T::MATCH_BOMB, E::MATCH_BOMB},
                      {T::ROPE_HEAD, E::ROPE_HEAD1, E::ROPE_HEAD2},
                      {T::CIRRUS, E::CIRRUS_L1, E::CIRRUS_L3},
                      {T::WOOD, E::WOOD_1, E::WOOD_4},
                      {T::HANOI, E::HANOI_L1, E::HANOI_L3},
                      {T::JELLY, E::JELLY_L1, E::JELLY_L3},
                      {T::STONE, E::STONE_L1, E::STONE_L2},
                      {T::BALL, E::BALL},
                      {T::MOUSE, E::MOUSE, E::MOUSE_HOLE},
                      {T::LINE_ERASE, E::LINE_H, E::LINE_V},
                      {T::BOMB, E::BOMB},
                      {T::COLOR_ERASE, E::COLOR_ERASE},
                      {T::SQUARE_ERASE, E::SQUARE_ERASE},
                      {T::PAW, E::PAW},
                      {T::BUTTON_CHAIN, E::BUTTON_CHAIN_1, E::BUTTON_CHAIN_5},
                      {T::PACKING_BOX, E::PACKING_BOX_CENTER1, E::PACKING_BOX_CENTER2},
                      {T::PHONE, E::PHONE, E::PHONE_CHILD},
                      {T::STRONGBOX, E::STRONGBOX},
                      {T::BUTTER, E::BUTTER},
                      {T::BUSH, E::BUSH1, E::BUSH5},
                      {T::SCULPTURE, E::SCULPTURE1, E::SCULPTURE3},
                      {T::RULER, E::RULERHEAD},
                      {T::CONCH, E::CONCH1, E::CONCH3},
                      {T::CUPBOARD, E::CUPBOARD_1, E::CUPBOARD_2},
                      {T::JAR, E::JAR_1, E::JAR_2},
                      {T::FLOWER_GROUND, E::PURPLE_FLOWER_1, E::FLOWER_GROUND},
                      {T::COLOR_WOOD, E::COLOR_BOX1, E::COLOR_BOX3},
                      {T::FISHCAN, E::FISHCAN1, E::FISHCAN2},
                      {T::TOYBOX, E::TOYBOX1, E::TOYBOX5},
                      {T::CANDLE_BOX_CANDLE, E::CANDLE_BOX},
                      {T::LAMP_CHAIN, E::LAMP_CHAIN_2},
                      {T::GEM, E::GEM}});
}();

// Not a copy of the level table, so a new kind has to be considered for each. Here LINE_H and
// LINE_V are separate targets, BREAD leaves out the machine, and HAT has no line of its own.
// Energy bombs and spider nets have lines only here.
constexpr auto decorationTargets = [] {
    using E = NElementName;
    using T = NDecorationAreaTarget;
    return ByKind<T>({{T::NORMAL_A, E::NORMAL_A},
                      {T::NORMAL_B, E::NORMAL_B},
                      {T::NORMAL_C, E::NORMAL_C},
                      {T::NORMAL_D, E::NORMAL_D},
                      {T::NORMAL_E, E::NORMAL_E},
                      {T::NORMAL_F, E::NORMAL_F},
                      {T::PAW, E::PAW},
                      {T::LINE_H, E::LINE_H},
                      {T::LINE_V, E::LINE_V},
                      {T::BOMB, E::BOMB},
                      {T::COLOR_ERASE, E::COLOR_ERASE},
                      {T::SQUARE_ERASE, E::SQUARE_ERASE},
                      {T::BALL, E::BALL},
                      {T::BALLOON, E::BALLOON},
                      {T::DIAMOND, E::DIAMOND},
                      {T::TIRE, E::TIRE, E::TIRE_L2},
                      {T::BREAD, E::BREAD},
                      {T::COIN, E::COIN},
                      {T::ENERGYBOMB, E::ENERGYBOMB_A, E::ENERGYBOMB_F},
                      {T::COLLECTION, E::COLLECTION1, E::COLLECTION3},
                      {T::STONE, E::STONE_L1, E::STONE_L2},
                      {T::STATUE, E::STATUE_1, E::STATUE_3},
                      {T::BULB, E::BULB_1, E::BULB_2},
                      {T::HANOI, E::HANOI_L1, E::HANOI_L3},
                      {T::TOWEL, E::TOWEL},
                      {T::JEWELRY_BOX, E::JEWELRY_BOX1, E::JEWELRY_BOX2},
                      {T::PLANT, E::PLANT},
                      {T::PHONE, E::PHONE, E::PHONE_CHILD},
                      {T::CIRRUS, E::CIRRUS_L1, E::CIRRUS_L3},
                      {T::JELLY, E::JELLY_L1, E::JELLY_L3},
                      {T::WOOD, E::WOOD_1, E::WOOD_4},
                      {T::COLOR_BOX, E::COLOR_BOX1, E::COLOR_BOX3},
                      {T::BUBBLE, E::BUBBLE},
                      {T::SPIDER_NET, E::SPIDER_NET_L1, E::SPIDER_NET_L3},
                      {T::SAND, E::SAND_L1, E::SAND_L3},
                      {T::BUTTON_CHAIN, E::BUTTON_CHAIN_1, E::BUTTON_CHAIN_5},
                      {T::CUPBOARD, E::CUPBOARD_1, E::CUPBOARD_2},
                      {T::FLOWER_GROUND, E::PURPLE_FLOWER_1, E::FLOWER_GROUND},
                      {T::BUSH, E::BUSH1, E::BUSH5},
                      {T::SCULPTURE, E::SCULPTURE1, E::SCULPTURE3},
                      {T::RULER, E::RULERHEAD},
                      {T::CONCH, E::CONCH1, E::CONCH3},
                      {T::FISHCAN, E::FISHCAN1, E::FISHCAN2},
                      {T::TOYBOX, E::TOYBOX1, E::TOYBOX5},
                      {T::CANDLE_BOX, E::CANDLE_BOX},
                      {T::LAMP_CHAIN, E::LAMP_CHAIN_2},
                      {T::JAR, E::JAR_1, E::JAR_2},
                      {T::GEM, E::GEM}});
}();

// Reads either table. A kind outside it gets the target of value 0, the same answer as a kind
// without a line, so callers can't tell the two apart.
template <class Targets>
auto Of(const Targets& targets, NElementName kind) {
    // Unsigned, so that a negative kind turns into a huge index and fails the same comparison as
    // one that is too large.
    const auto index = static_cast<unsigned>(kind);
    return index < targets.size() ? targets[index] : typename Targets::value_type{};
}

}  // namespace

// Gives one target for a kind: LINE_V gives LINE_ERASE, for example. Flowers count for a second
// one, which GetExtraTarget adds.
NLvTarget NTargetHelper::GetTarget(NElementName kind) { return Of(levelTargets, kind); }

// The table holds one target for each kind, but a purple flower serves two goals. PURPLE_FLOWER_1
// gives FLOWER_GROUND in GetTarget and PURPLE_FLOWER here, so whoever counts progress has to ask
// both. All other kinds give NULL_.
NLvTarget NTargetHelper::GetExtraTarget(NElementName kind) {
    const bool isFlower = kind == NElementName::PURPLE_FLOWER_1 || kind == NElementName::PURPLE_FLOWER_2;
    return isFlower ? NLvTarget::PURPLE_FLOWER : NLvTarget::NULL_;
}

// The answer belongs to another enum than that of GetTarget, so the two can't be compared by
// number.
NDecorationAreaTarget NTargetHelper::GetDecorateTarget(NElementName kind) { return Of(decorationTargets, kind); }

// A target that is not listed falls to the object layer, so a new one that lives elsewhere, or
// nowhere, needs its own case.
NElementLayer NTargetHelper::GetTargetLayer(NLvTarget target) {
    switch (target) {
        case NLvTarget::SAND:
        case NLvTarget::SPREAD_SAND:
        case NLvTarget::JAM:
        // The ground itself. The flowers that count for the same target are found through
        // GetTargetExtraLayer.
        case NLvTarget::FLOWER_GROUND:
            return NElementLayer::SAND;
        case NLvTarget::WOOD:
        case NLvTarget::COLOR_WOOD:
            return NElementLayer::WOOD;
        case NLvTarget::CIRRUS:
            return NElementLayer::CIRRUS;
        case NLvTarget::JELLY:
            return NElementLayer::JELLY;
        case NLvTarget::BUBBLE:
            return NElementLayer::BUBBLE;
        case NLvTarget::BUTTER:
            return NElementLayer::BUTTER;
        case NLvTarget::ROPE_HEAD:
            return NElementLayer::ROPE;
        // These have no layer to search. They must be named, or the default would send a search
        // for them to the object layer.
        case NLvTarget::NULL_:
        case NLvTarget::SPECIAL_SWAP:
        case NLvTarget::BEAR:
        case NLvTarget::FRUIT:
        case NLvTarget::HAT:
        case NLvTarget::COUNT:
            return NElementLayer::NULL_;
        default:
            return NElementLayer::OBJECT;
    }
}

// The table puts both PURPLE_FLOWER_1 and FLOWER_GROUND under one target, and they lie in
// different layers. For FLOWER_GROUND a caller therefore has SAND from GetTargetLayer and OBJECT
// from here; for the rest NULL_ says that the first layer is enough.
NElementLayer NTargetHelper::GetTargetExtraLayer(NLvTarget target) {
    return target == NLvTarget::FLOWER_GROUND ? NElementLayer::OBJECT : NElementLayer::NULL_;
}

// Like GetTargetLayer for the targets of decoration areas, with the object layer as the default,
// but the answers differ in places, so neither can stand in for the other.
NElementLayer NTargetHelper::GetDecorateTargetLayer(NDecorationAreaTarget target) {
    switch (target) {
        case NDecorationAreaTarget::SAND:
        case NDecorationAreaTarget::FLOWER_GROUND:
            return NElementLayer::SAND;
        case NDecorationAreaTarget::WOOD:
        case NDecorationAreaTarget::COLOR_BOX:
            return NElementLayer::WOOD;
        case NDecorationAreaTarget::CIRRUS:
            return NElementLayer::CIRRUS;
        case NDecorationAreaTarget::JELLY:
            return NElementLayer::JELLY;
        case NDecorationAreaTarget::BUBBLE:
            return NElementLayer::BUBBLE;
        case NDecorationAreaTarget::SPIDER_NET:
            return NElementLayer::SPIDER_NET;
        case NDecorationAreaTarget::NULL_:
        case NDecorationAreaTarget::ANY_SPECIAL:
        // GetDecorateTarget does give these four targets, yet they have no layer here, while
        // GetTargetLayer answers OBJECT for the level targets of the same names. Callers have to
        // be ready for NULL_.
        case NDecorationAreaTarget::BUSH:
        case NDecorationAreaTarget::SCULPTURE:
        case NDecorationAreaTarget::RULER:
        case NDecorationAreaTarget::CONCH:
            return NElementLayer::NULL_;
        default:
            return NElementLayer::OBJECT;
    }
}

// GetTargetName finds a kind only for the six colours, so the first test means "is a colour"; COIN
// and BREAD are added by hand. JAM, for example, fails all three.
bool NTargetHelper::IsUnlimitedTarget(NLvTarget target) {
    return GetTargetName(target) != NElementName::NULL_ || target == NLvTarget::COIN || target == NLvTarget::BREAD;
}

// Both ends count. The test follows the order of NLvTarget, so a target inserted between
// ANY_SPECIAL and SQUARE_ERASE becomes a booster target too.
bool NTargetHelper::IsBoosterTarget(NLvTarget target) {
    return target >= NLvTarget::ANY_SPECIAL && target <= NLvTarget::SQUARE_ERASE;
}

// Lists the targets that do without a flight, so a new target flies unless it is added here. NULL_
// and COUNT are not listed either and give true, so the answer says nothing about whether a target
// is a real one.
bool NTargetHelper::TargetNeedFlyAnim(NLvTarget target) {
    switch (target) {
        case NLvTarget::SAND:
        case NLvTarget::SPREAD_SAND:
        case NLvTarget::JAM:
        case NLvTarget::CIRRUS:
        case NLvTarget::HANOI:
        case NLvTarget::JELLY:
        case NLvTarget::STONE:
        case NLvTarget::ANY_SPECIAL:
        case NLvTarget::LINE_ERASE:
        case NLvTarget::BOMB:
        case NLvTarget::COLOR_ERASE:
        case NLvTarget::SQUARE_ERASE:
        case NLvTarget::PAW:
        case NLvTarget::STRONGBOX:
        case NLvTarget::BUTTER:
        case NLvTarget::BUSH:
        case NLvTarget::SCULPTURE:
        case NLvTarget::RULER:
        case NLvTarget::CONCH:
        case NLvTarget::JAR:
        case NLvTarget::FLOWER_GROUND:
        case NLvTarget::COLOR_WOOD:
        case NLvTarget::PURPLE_FLOWER:
        case NLvTarget::FISHCAN:
        case NLvTarget::TOYBOX:
        case NLvTarget::CANDLE_BOX_CANDLE:
        case NLvTarget::LAMP_CHAIN:
            return false;
        default:
            return true;
    }
}

// The reverse of GetTarget for colours. It does not lead back from every kind: HAT gives NORMAL_F
// there, and NORMAL_F gives the piece NORMAL_F here, not the hat.
NElementName NTargetHelper::GetTargetName(NLvTarget target) {
    // Keeps the arithmetic below inside the colours. IsUnlimitedTarget relies on NULL_ for
    // everything else.
    if (target < NLvTarget::NORMAL_A || target > NLvTarget::NORMAL_F) return NElementName::NULL_;
    // The distance from the first colour is the same in both enums: NORMAL_C is 2 after NORMAL_A,
    // and the kind is then NORMAL_A plus 2. Both must list the six colours in the same order with
    // nothing between.
    const int color = static_cast<int>(target) - static_cast<int>(NLvTarget::NORMAL_A);
    return static_cast<NElementName>(static_cast<int>(NElementName::NORMAL_A) + color);
}
