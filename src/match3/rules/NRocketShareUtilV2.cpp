/*
 * Works out what a plane's hit on a cell reaches, why that cell is worth the flight, whether a
 * goal still wants the element, and which configuration entry ranks it. The two type functions
 * share one table by element name and override it where the state of the element, the board or the
 * goals decides. The hasJam flag runs through nearly all of this, because a plane with jam can
 * also aim at cells that are otherwise empty. PresetRocketSideElements marks the elements around
 * the take-off for as long as it lives.
 */
#include "match3/rules/NRocketShareUtilV2.h"

#include "match3/model/NEraseDefine.h"
#include "match3/model/NTargetHelper.h"
#include "match3/model/RuleTables.h"
#include "match3/rules/BlastPickers.h"
#include "match3/rules/NEraseFlow.h"

using namespace NRocketShareUtilV2;

// Hits ------------------------------------------------------------------------------------------------------------

// Whether the plane brings jam to the cell of this empty element.
static bool GetsJam(const NEraseElement& empty, bool hasJam) { return hasJam && !empty.currentCell->hasJam(); }

static NEraseCell* GetHitCell(const NEraseFlow& flow, NCoordinate co) {
    auto* cell = flow.eraseMap().GetCell(co);
    return cell && cell->MsgTarget(MsgName::ROCKET_ERASE) ? cell : nullptr;
}

// The first element from the top that a plane may aim at and that gives one of these answers to its hit.
template <class Test>
static NEraseElement* FirstTarget(const NEraseCell& cell, Test test) {
    for (auto* element : cell.Elements(NElementLayer::FLAP, NElementLayer::SAND))
        if (element && element->CanBeRocketTarget() &&
            test(*element, RuleTables::MsgHandleType(*element, MsgName::ROCKET_ERASE, 0)))
            return element;
    return nullptr;
}

// Only an element that answers DEAL counts as hit. Failing that, a plane with jam may aim at the
// empty element of a cell that has no jam yet.
NEraseElement* NRocketShareUtilV2::GetRocketEraseElement(const NEraseFlow& flow, NCoordinate co, bool hasJam) {
    const auto* cell = GetHitCell(flow, co);
    if (!cell) return nullptr;
    auto* hit = FirstTarget(*cell, [](const auto&, auto answer) { return answer == NEraseMsgHandleType::DEAL; });
    if (hit) return hit;
    return GetsJam(cell->Empty(), hasJam) && cell->Empty().CanBeRocketTarget() ? &cell->Empty() : nullptr;
}

// Looks in three steps: an element that a goal wants, even if it lies under others; then the spot
// for new jam; then the topmost one that reacts at all. Any answer but IGNORE will do here, while
// GetRocketEraseElement insists on DEAL, so the reason can be another element than the one that is
// hit.
NEraseElement* NRocketShareUtilV2::GetRocketReasonElement(const NEraseFlow& flow, NCoordinate co, bool hasJam) {
    const auto* cell = GetHitCell(flow, co);
    if (!cell) return nullptr;
    auto* target = FirstTarget(*cell, [&](const auto& element, auto answer) {
        return answer != NEraseMsgHandleType::IGNORE && IsValidTarget(flow, &element, hasJam);
    });
    if (target) return target;
    if (GetsJam(cell->Empty(), hasJam)) return &cell->Empty();
    auto* other = FirstTarget(*cell, [](const auto&, auto answer) { return answer != NEraseMsgHandleType::IGNORE; });
    if (!other || !NEraseDefine::IsNormalElement(other->name())) return other;
    // What lies below a plain piece. Covers that other planes remove do not matter.
    return cell->MsgTarget(MsgName::OTHER_LEVEL_NOTIFY, 0, NCellShape::CENTER, NElementLayer::OBJECT);
}

// Walks up from the cell over the hit one: with co.y 3 and areaYEnd() 8 it looks at 4 to 8. A gap
// in the cells ends the search, and so does a cell that cannot drop when a plain piece is hit. The
// first collection found decides, and it is no reason if its own cell cannot drop.
static NEraseElement* GetCollectionAbove(const NEraseMap& map, NCoordinate co, const NEraseElement& hit) {
    while (++co.y <= map.areaYEnd()) {
        const auto* cell = map.GetCell(co);
        if (!cell || (NEraseDefine::IsNormalElement(hit.name()) && !cell->canDrop())) return nullptr;
        auto* object = cell->Get(NElementLayer::OBJECT);
        if (object && object->group() == NElementGroup::COLLECTION) return cell->canDrop() ? object : nullptr;
    }
    return nullptr;
}

// The area follows from the goal that belongs to the hit element, not from where the hit is. The
// first area that can increase that goal decides, even if GetElement finds nothing at its corner.
static NEraseElement* GetDecorationCover(const NEraseMap& map, const NEraseElement& hit) {
    const auto target = NTargetHelper::GetDecorateTarget(hit.name());
    for (const auto& area : map.decorationAreaList)
        if (area.CanIncreaseTarget(target))
            return map.GetElement(area.leftBottom, NElementLayer::ICE, NCellShape::CENTER, false);
    return nullptr;
}

// Entries may be null. ComboCandidates replaces a reason only for a strictly smaller priority, so
// at equal priority the order here decides which one is kept.
std::array<NEraseElement*, 3> NRocketShareUtilV2::GetOtherReasons(const NEraseFlow& flow, NCoordinate co,
                                                                  const NEraseElement& element) {
    const auto& map = flow.eraseMap();
    return {NMapPickeUtil::EneryBobm(map, element), GetCollectionAbove(map, co, element),
            GetDecorationCover(map, element)};
}

int NRocketShareUtilV2::GetElementSize(const NEraseElement& element) {
    // Sizes below 1 count as 1, so an element of 2 by 3 gives 6 and one of 0 by 0 still gives 1.
    return std::max(element.width(), 1) * std::max(element.height(), 1);
}

int NRocketShareUtilV2::GetPresetIndex(const NEraseMap& map, NCoordinate co) {
    const auto& presets = map.presetPlaneTargets;
    const auto preset = std::find(presets.begin(), presets.end(), co);
    // The place in the list is the rank: the first preset gives 0, the third 2, and a cell that is
    // not in it -1.
    return preset == presets.end() ? -1 : static_cast<int>(preset - presets.begin());
}

// Looks at the current sub-area only. Jam counts as open when the top element of its cell is the
// jam or a plain piece, and one such cell makes the answer false. Without any jam the answer is
// false too, so true means that there is jam and something else covers all of it.
bool NRocketShareUtilV2::CheckJamAllCovered(const NEraseFlow& flow) {
    const auto& map = flow.eraseMap();
    bool hasJam = false, isOpen = false;
    map.ForEachCell(map.currentSubArea(), [&](NCoordinate co) {
        const auto* cell = map.GetCell(co);
        if (!cell || !cell->hasJam()) return;
        hasJam = true;
        const auto top = cell->GetTopElement(NElementLayer::SAND)->name();
        isOpen |= top == NElementName::JAM || NEraseDefine::IsNormalElement(top);
    });
    return hasJam && !isOpen;
}

// Goals -----------------------------------------------------------------------------------------------------------

bool NRocketShareUtilV2::IsValidTarget(const NEraseFlow& flow, const NEraseElement* element, bool hasJam) {
    if (!element) return false;
    const auto& goal = flow.runtime.goal;
    // The page asks for it, and this sub-area has not given all of its share.
    const auto isWanted = [&goal](NLvTarget target) { return !goal.IsTargetAreaFinished(target); };
    using enum NElementName;
    // Many elements are judged by a goal that does not bear their name, such as HAT by NORMAL_F.
    // Those that go through isWanted also stop being valid once this sub-area has finished its
    // share. Names without a case are looked up as goals themselves.
    switch (element->name()) {
        case EMPTY:
            return GetsJam(*element, hasJam);
        case JAM:
        case ICEBERG:
            return false;
        case BREAD_MACHINE:
            return isWanted(NLvTarget::BREAD);
        case RAINBOW_CAKE:
            return isWanted(NLvTarget::TOWEL);
        case JAM_BAG1:
        case JAM_BAG2:
        case JAM_BAG3:
            return isWanted(NLvTarget::JAM);
        case BUBBLE_MACHINE:
            return isWanted(NLvTarget::BUBBLE);
        case DISH:
            return goal.HasTarget(NLvTarget::PLANT);
        case PACKING_BOX_BORDER:
        case PACKING_BOX_CENTER1:
        case PACKING_BOX_CENTER2:
            return goal.HasTarget(NLvTarget::PACKING_BOX);
        case BUSH1:
        case BUSH2:
        case BUSH3:
        case BUSH4:
        case BUSH5:
            return goal.HasTarget(NLvTarget::SAND) || goal.HasTarget(NLvTarget::BUSH);
        case RULERBODY:
            return goal.HasTarget(NLvTarget::RULER);
        case HAT:
            return goal.HasTarget(NLvTarget::NORMAL_F);
        case PURPLE_FLOWER_1:
        case PURPLE_FLOWER_2:
            return goal.HasTarget(NLvTarget::PURPLE_FLOWER) || goal.HasTarget(NLvTarget::FLOWER_GROUND);
        case TOYBOX1:
        case TOYBOX2:
        case TOYBOX3:
        case TOYBOX4:
        case TOYBOX5:
            return goal.HasTarget(NLvTarget::TOYBOX) || goal.HasTarget(NLvTarget::COLLECTION);
        case COLLECTION1_GEN1:
        case COLLECTION1_GEN2:
        case COLLECTION2_GEN1:
        case COLLECTION2_GEN2:
        case COLLECTION3_GEN1:
        case COLLECTION3_GEN2:
            return goal.HasTarget(NLvTarget::COLLECTION);
        default:
            return goal.IsUnFinishedTargetElement(element->name());
    }
}

// Entries of the configuration ------------------------------------------------------------------------------------

namespace {

using TargetType = NRocketTargetConfigType;
using ComboType = NRocketComboConfigType;

// Kinds that the table does not set keep Invalid for both. JAM and SHELL1 have a target type but
// no combo type.
struct Types {
    TargetType target = TargetType::Invalid;
    ComboType combo = ComboType::Invalid;
};

// By kind. Where the state of the element or of the board decides, the functions below look at that first.
constexpr auto types = [] {
    using enum NElementName;
    using T = TargetType;
    using C = ComboType;
    std::array<Types, static_cast<int>(COUNT)> byKind{};
    // Fills first to last with both ends, by the numeric order of NElementName, so a name added
    // inside such a range silently takes its entry. As the table is constexpr, a range that runs
    // past COUNT does not compile.
    const auto set = [&byKind](NElementName first, NElementName last, T target, C combo) {
        for (int kind = static_cast<int>(first); kind <= static_cast<int>(last); ++kind) byKind[kind] = {target, combo};
    };
    set(NORMAL_A, NORMAL_F, T::Normal, C::Normal);
    set(ENERGYBOMB_A, ENERGYBOMB_F, T::EnergyBomb, C::EnergyBomb);
    set(BALL, BALL, T::Ball, C::Ball);
    set(COIN, COIN, T::Coin, C::Coin);
    set(SAND_L1, SAND_L3, T::Sand, C::Sand);
    set(SPREAD_SAND, SPREAD_SAND, T::SpreadSand, C::SpreadSand);
    set(CIRRUS_L1, CIRRUS_L3, T::Cirrus, C::Cirrus);
    set(JELLY_L1, JELLY_L3, T::Jelly, C::Jelly);
    set(TIRE, TIRE_L2, T::Tire, C::Tire);
    set(HANOI_L1, HANOI_L3, T::Hanoi, C::Hanoi);
    set(STONE_L1, STONE_L2, T::Stone, C::Stone);
    set(ICE_1, ICE_2, T::Ice, C::Ice);
    set(WOOD_1, WOOD_4, T::Wood, C::Wood);
    set(BULB_1, BULB_2, T::Bulb, C::Bulb);
    set(DIAMOND, DIAMOND, T::Diamond, C::Diamond);
    set(JAM, JAM, T::JamSelf, C::Invalid);
    set(COLLECTION1, COLLECTION3, T::Collection, C::Collection);
    set(BREAD_MACHINE, BREAD_MACHINE, T::BreadMachine, C::BreadMachine);
    set(COLLECTION1_GEN1, COLLECTION3_GEN2, T::CollectionGen, C::CollectionGen);
    set(DISH, DISH, T::Dish, C::Dish);
    set(CARD_BAG, CARD_BAG, T::CardBag, C::CardBag);
    set(RAINBOW_CAKE, RAINBOW_CAKE, T::RainbowCake, C::RainbowCake);
    set(GIFT_BOX1, GIFT_BOX3, T::GiftBox, C::GiftBox);
    set(STATUE_1, STATUE_3, T::Statue, C::Statue);
    set(JAM_BAG1, JAM_BAG3, T::JamBag, C::JamBag);
    set(BUBBLE, BUBBLE, T::Bubble, C::Bubble);
    set(ICEBERG, ICEBERG, T::Iceberg, C::Iceberg);
    set(BUBBLE_MACHINE, BUBBLE_MACHINE, T::BubbleMachine, C::BubbleMachine);
    set(JEWELRY_BOX1, JEWELRY_BOX1, T::JewelryBoxLv1, C::JewelryBox);
    set(JEWELRY_BOX2, JEWELRY_BOX2, T::JewelryBoxLv2, C::JewelryBox);
    set(SHELL1, SHELL1, T::ShellLv1, C::Invalid);
    set(SHELL2, SHELL2, T::ShellLv2, C::Shell);
    set(SHELL3, SHELL3, T::ShellLv3, C::Shell);
    set(COLOR_BOX1, COLOR_BOX3, T::ColorBox, C::ColorBox);
    set(SPREAD_SAND_JAR1, SPREAD_SAND_JAR2, T::SpreadSandJar, C::SpreadSandJar);
    set(PAW, PAW, T::Paw, C::Paw);
    set(BUTTON_CHAIN_1, BUTTON_CHAIN_1, T::ButtonLv1, C::Button);
    set(BUTTON_CHAIN_2, BUTTON_CHAIN_2, T::ButtonLv2, C::Button);
    set(BUTTON_CHAIN_3, BUTTON_CHAIN_5, T::Button, C::Button);
    set(PACKING_BOX_BORDER, PACKING_BOX_CENTER2, T::PackingBox, C::PackingBox);
    set(SPIDER_NET_L1, SPIDER_NET_L3, T::SpiderNet, C::SpiderNet);
    set(PUDDING, PUDDING, T::Pudding, C::Pudding);
    set(FRUIT, FRUIT, T::Fruit, C::Fruit);
    set(PHONE, PHONE, T::Phone, C::Phone);
    set(STRONGBOX, STRONGBOX, T::StrongBox, C::StrongBox);
    set(BUTTER, BUTTER, T::Butter, C::Butter);
    set(BUSH1, BUSH5, T::Bush, C::Bush);
    set(SCULPTURE1, SCULPTURE3, T::Sculpture, C::Sculpture);
    set(RULERHEAD, RULERBODY, T::Ruler, C::Ruler);
    set(CONCH1, CONCH3, T::Conch, C::Conch);
    set(CUPBOARD_1, CUPBOARD_2, T::Cupboard, C::Cupboard);
    set(JAR_1, JAR_2, T::Jar, C::Jar);
    set(HAT, HAT, T::Hat, C::Hat);
    set(PURPLE_FLOWER_1, PURPLE_FLOWER_2, T::PurpleFlower, C::PurpleFlower);
    set(FLOWER_GROUND, FLOWER_GROUND, T::FlowerGround, C::FlowerGround);
    set(FISHCAN1, FISHCAN2, T::FishCan, C::FishCan);
    set(TOYBOX1, TOYBOX5, T::Toybox, C::ToyBox);
    set(CANDLE_BOX, CANDLE_BOX, T::CandleBox, C::CandleBox);
    set(LAMP_CHAIN_2, LAMP_CHAIN_2, T::LampChain, C::LampChain);
    set(GEM, GEM, T::Gem, C::Gem);
    return byKind;
}();

// Bubbles on the board count as good as collected: with 6 still to collect, 4 on the board leave a
// need and 6 do not.
bool NeedsMoreBubbles(const NEraseFlow& flow) {
    return flow.eraseMap().CountElementOfName(NElementName::BUBBLE, NElementLayer::BUBBLE) <
           flow.runtime.goal.GetTargetRemainCount(NLvTarget::BUBBLE);
}

// The buttons that hang together.
PlayList<NEraseButtonChainElement*> GetButtonChainConnections(const NEraseMap& map, NEraseButtonChainElement& start) {
    PlayList<NEraseButtonChainElement*> chain(map.play);
    chain.push_back(&start);
    // The list grows while it is walked, so it serves as the queue as well. The index stays valid
    // when push_back moves the storage, which an iterator need not.
    for (size_t i = 0; i < chain.size(); ++i)
        for (NDirection dir : chain[i]->connectedDirs()) {
            auto* next = map.GetElement(chain[i]->coordinate + dir, NElementLayer::OBJECT);
            auto* button = dynamic_cast<NEraseButtonChainElement*>(next);
            // Without the Contains check, two buttons linked both ways would be added over and
            // over and the walk would not end.
            if (button && !Contains(chain, button)) chain.push_back(button);
        }
    return chain;
}

// False for anything that is not a button. The chain includes the element itself, so names must
// leave out its own kind, as the callers do.
bool IsChainedTo(const NEraseMap& map, NEraseElement& element, std::initializer_list<NElementName> names) {
    auto* button = dynamic_cast<NEraseButtonChainElement*>(&element);
    if (!button) return false;
    const auto chain = GetButtonChainConnections(map, *button);
    return std::any_of(chain.begin(), chain.end(), [&](const auto* other) { return Contains(names, other->name()); });
}

bool DoLinesReachGoal(const NEraseFlow& flow, const NEraseElement& packingBox, bool hasJam) {
    const auto& map = flow.eraseMap();
    const auto cells = NMapPickeUtil::ThreeLine(map, packingBox.coordinate);
    return std::any_of(cells.begin(), cells.end(), [&](NCoordinate co) {
        // The box's own cell is left out, or the box could count as a goal that it reaches.
        // IsValidTarget accepts null, so a cell where nothing takes LINE_ERASE simply does not
        // count.
        return co != packingBox.coordinate &&
               IsValidTarget(flow, map.GetCell(co)->MsgTarget(MsgName::LINE_ERASE), hasJam);
    });
}

// Whether it is the last lamp of its chain that is not lit.
bool IsLastLamp(const NEraseMap& map, NEraseElement& element) {
    auto* lamp = dynamic_cast<NEraseLampChainElement*>(&element);
    if (!lamp) return false;
    std::pmr::vector<NEraseLampChainElement*> reached(map.play.Memory());
    // Sets justTrigger for a moment, so that CheckCanErase answers as if this lamp had just been
    // hit, then puts the old value back. The lamp is the live one on the board, so nothing may
    // return between the two. What the call leaves in reached is not used.
    const bool wasLit = std::exchange(lamp->justTrigger, true);
    const bool isLast = lamp->CheckCanErase(reached);
    lamp->justTrigger = wasLit;
    return isLast;
}

// A closed hat is sorted out first, whatever its level. Of the open ones, hatLevel 1 gives HatLv3;
// another level gives Hat if some hat on the board is at level 1, and HatExclusive if none is.
TargetType GetHatType(const NEraseMap& map, const NEraseHatElement& hat) {
    if (hat.closed) return TargetType::HatClose;
    if (hat.hatLevel == 1) return TargetType::HatLv3;
    bool isOtherCloser = false;
    map.ForEachCell([&](NCoordinate co) {
        const auto* other = dynamic_cast<const NEraseHatElement*>(map.GetElement(co, NElementLayer::OBJECT));
        isOtherCloser |= other && other->hatLevel == 1;
    });
    return isOtherCloser ? TargetType::Hat : TargetType::HatExclusive;
}

}  // namespace

// Finer than GetComboType: where that one has a single type or Invalid, this one tells levels and
// board states apart, such as PhoneDisabled or HatClose. The element is not const because
// IsLastLamp changes a lamp for the length of its check.
TargetType NRocketShareUtilV2::GetTargetType(const NEraseFlow& flow, NEraseElement& element, bool hasJam) {
    using enum NElementName;
    using T = TargetType;
    const auto& map = flow.eraseMap();
    const auto count = [&map](NElementName name) { return map.CountElementOfName(name, NElementLayer::OBJECT); };
    const auto hasGroup = [&map](NElementGroup g) { return map.CountElementOfGroup(g, NElementLayer::OBJECT) > 0; };
    switch (element.name()) {
        case EMPTY:
            return GetsJam(element, hasJam) ? T::Jam : T::Invalid;
        case COLLECTION1:
        case COLLECTION2:
        case COLLECTION3:
            return hasGroup(NElementGroup::TOYBOX) ? T::CollectionWithToybox : T::Collection;
        case BREAD_MACHINE:
            return flow.runtime.goal.IsTargetAreaFinished(NLvTarget::BREAD) ? T::Invalid : T::BreadMachine;
        case BUBBLE_MACHINE:
            return NeedsMoreBubbles(flow) ? T::BubbleMachine : T::BubbleMachineUseless;
        case JEWELRY_BOX2:
            // The level that the hit would leave goes first: a result of 1 already makes it
            // JewelryBoxLv1. Above that, the type depends on whether the board still holds a
            // JEWELRY_BOX1.
            if (element.LevelAfterRocket() < 2) return T::JewelryBoxLv1;
            return count(JEWELRY_BOX1) == 0 ? T::JewelryBoxLv2WithoutLv1 : T::JewelryBoxLv2;
        case SHELL2:
            // The count includes this shell, so at most 1 means that there is no other SHELL2.
            return count(SHELL3) == 0 && count(SHELL2) <= 1 ? T::ShellLv2Exclusive : T::ShellLv2;
        case BUTTON_CHAIN_2:
            return IsChainedTo(map, element, {BUTTON_CHAIN_1}) ? T::ButtonLv2 : T::ButtonLv2WithoutLv1;
        case BUTTON_CHAIN_3:
        case BUTTON_CHAIN_4:
        case BUTTON_CHAIN_5:
            // ButtonWithoutLv1 needs a chain with neither BUTTON_CHAIN_1 nor BUTTON_CHAIN_2 in it;
            // one of either makes it Button.
            return IsChainedTo(map, element, {BUTTON_CHAIN_1, BUTTON_CHAIN_2}) ? T::Button : T::ButtonWithoutLv1;
        case PACKING_BOX_CENTER1:
            return DoLinesReachGoal(flow, element, hasJam) ? T::PackingBoxLv1 : T::PackingBoxLv1Ineffective;
        case PHONE: {
            const auto& phone = static_cast<const NErasePhoneElement&>(element);
            return phone.state == NErasePhoneElement::PhoneState::Enable ? T::Phone : T::PhoneDisabled;
        }
        case HAT:
            return GetHatType(map, static_cast<const NEraseHatElement&>(element));
        case FLOWER_GROUND:
            return hasGroup(NElementGroup::PURPLE_FLOWER) ? T::FlowerGround : T::FlowerGroundWithoutFlower;
        case CANDLE_BOX:
            return element.LevelAfterRocket() < 2 ? T::CandleBoxLv1 : T::CandleBox;
        case LAMP_CHAIN_2:
            return IsLastLamp(map, element) ? T::LampChainLv1 : T::LampChain;
        default:
            return types[static_cast<int>(element.name())].target;
    }
}

ComboType NRocketShareUtilV2::GetComboType(const NEraseFlow& flow, const NEraseElement& element, bool hasJam) {
    using C = ComboType;
    // The cases below either keep this type or turn it into Invalid, except EMPTY, which gets Jam
    // from its own case.
    const auto type = types[static_cast<int>(element.name())].combo;
    switch (element.name()) {
        case NElementName::EMPTY:
            return GetsJam(element, hasJam) ? C::Jam : C::Invalid;
        case NElementName::BREAD_MACHINE:
            return flow.runtime.goal.IsTargetAreaFinished(NLvTarget::BREAD) ? C::Invalid : type;
        case NElementName::BUBBLE_MACHINE:
            return NeedsMoreBubbles(flow) ? type : C::Invalid;
        case NElementName::PHONE: {
            const auto& phone = static_cast<const NErasePhoneElement&>(element);
            return phone.state == NErasePhoneElement::PhoneState::Enable ? type : C::Invalid;
        }
        case NElementName::HAT:
            return static_cast<const NEraseHatElement&>(element).closed ? C::Invalid : type;
        default:
            return type;
    }
}

// The take-off ----------------------------------------------------------------------------------------------------

PresetRocketSideElements::PresetRocketSideElements(const NEraseFlow& flow, NCoordinate start, bool hasJam)
    : marked(flow.eraseMap().play) {
    // Without a start nothing is marked, and the destructor then has nothing to undo.
    if (start == NCoordinate::invalid) return;
    const auto& map = flow.eraseMap();
    for (NCoordinate co : NMapPickeUtil::SquareArea(map, start, false)) {
        auto* hit = GetRocketEraseElement(flow, co, hasJam);
        if (!hit) continue;
        Mark(hit);
        const auto* cell = map.GetCell(co);
        // A hit that lets the message through marks what lies in SAND as well. If nothing lies
        // there and the plane has jam, the element that would take the new jam is marked, and Mark
        // ignores the null when there is none.
        auto* ground = cell->Get(NElementLayer::SAND);
        if (ground && hit->pass_same_level_msg()) Mark(ground);
        if (!ground && hasJam) Mark(cell->MsgTarget(MsgName::CREATE_JAM));
    }
}

// Gives back one OnRocketSelect(false) for each true that Mark sent. The list holds plain
// pointers, so the elements must still exist when this object goes.
PresetRocketSideElements::~PresetRocketSideElements() {
    for (auto* element : marked) element->OnRocketSelect(false);
}

void PresetRocketSideElements::Mark(NEraseElement* element) {
    if (!element) return;
    element->OnRocketSelect(true);
    marked.push_back(element);
}
