/*
 * Rates a cell as a landing place for a plane by asking, for each unfinished goal, how far one hit
 * would bring it, and keeps the best answer. Most scorers here share one scheme: a base score by
 * remaining hits, halved when another element takes the hit, shifted by a small ranking extra and
 * cut down when planes are already on their way. A cell that helps no goal falls through to a few
 * filler points or a flat score for a decoration area. With `checkPass`, a special is judged by
 * playing its chain reaction through `flow`. The marks that a worthwhile chain leaves change the
 * answers for cells asked about afterwards, so the order of calls matters.
 */
#include "match3/rules/NRocketTargetScore.h"

#include "engine/base/Log.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NTargetHelper.h"
#include "match3/rules/BlastMessages.h"
#include "match3/rules/NEraseFlow.h"
#include "match3/rules/NMsgUtil.h"
#include "match3/rules/PlaneGoals.h"
#include "match3/rules/SpawnPickers.h"

using namespace PlaneGoals;

namespace {

// The steps are far wider than the extras of GetTargetExtraScore, which run from -20 to 700, so an
// extra reorders elements within a step but does not lift one over the next. Even with halving,
// the closest values, such as 15000 and 10000, lie 5000 apart.
constexpr std::array ROCKET_Level_SCORES{400000, 180000, 80000, 30000, 10000};  // by the hits that are still needed
constexpr int goalUnit = ROCKET_Level_SCORES[0];
constexpr int lowest = ROCKET_Level_SCORES.back();
constexpr int specialMalus = -100;
constexpr int generatorBonus = 50, holeMalus = -50;

// An index past the end of the table gets the last score: index 2 gives 80000, index 9 gives
// 10000.
int ScoreAt(int index) { return ROCKET_Level_SCORES[std::min<size_t>(index, ROCKET_Level_SCORES.size() - 1)]; }
// One hit left maps to index 0, so level 1 gives 400000 and level 3 gives 80000. Zero or less
// means that nothing is left to hit and must not reach the table.
int ScoreOfLevel(int level) { return level < 1 ? 0 : ScoreAt(level - 1); }

NEraseElement* ObjectOf(const NEraseCell& cell) { return cell.Get(NElementLayer::OBJECT); }
bool IsOf(const NEraseElement* element, NElementGroup group) { return element && element->group() == group; }
bool IsNamed(const NEraseElement* element, NElementName name) { return element && element->name() == name; }
NEraseElement* Receiver(const NEraseCell& cell) { return cell.MsgTarget(MsgName::ROCKET_ERASE); }

// Half of it when another element takes the hit, nothing when none does.
int Scaled(int score, const NEraseElement* element, const NEraseCell& cell, MsgName msg = MsgName::ROCKET_ERASE) {
    // The comparison is by pointer: a base of 180000 stays 180000 when `element` itself takes the
    // hit and becomes 90000 when something else does. A null `element` also gets half if there is
    // a receiver.
    const auto* receiver = cell.MsgTarget(msg);
    return !receiver ? 0 : receiver == element ? score : score / 2;
}

// Cells that planes already fly to are worth a fraction.
int Spread(int score, int planes) {
    // The division rounds up, so a positive score stays at least 1 and is not mistaken for a
    // useless cell. 400000 becomes 10000 with one plane on the way and 5000 with two.
    return score > 0 && planes > 0 ? (score + 40 * planes - 1) / (40 * planes) : score;
}
int Spread(int score, const NEraseCell& cell) { return Spread(score, cell.rocketTarget); }

// Ranks elements that share a base score. A negative value puts an element slightly behind others
// with the same base.
int GetTargetExtraScore(const NEraseElement* element) {
    if (!element) return 0;
    using enum NElementName;
    switch (element->name()) {
        case JEWELRY_BOX1:
            return 400;
        case SHELL2:
        case SHELL3:
            return 300;
        case PAW:
            return 200;
        case PACKING_BOX_CENTER1:
            // While a border is left the centre gets no extra, in line with
            // GetRocketScoreForPackingBox, which then rates the border pieces instead.
            return static_cast<const NErasePackingBoxCenter*>(element)->hasBorder ? 0 : 200;
        case PACKING_BOX_CENTER2:
            return static_cast<const NErasePackingBoxCenter*>(element)->hasBorder ? 0 : 110;
        case BUTTON_CHAIN_1:
            return 100;
        case LAMP_CHAIN_2:
            return IsHitLamp(*element) ? 0 : 100;
        case PHONE:
            return 700;
        case PACKING_BOX_BORDER:
            return 80;
        case GIFT_BOX1:
            return 70;
        case JEWELRY_BOX2:
            return -10;
        case GIFT_BOX2:
        case GIFT_BOX3:
            return -20;
        default:
            return element->group() == NElementGroup::JAM_BAG ? 90 : 0;
    }
}

// A score of 0 means that the hit is useless. Adding an extra to it would make a positive score
// that competes with cells that really gain from a hit.
int WithExtra(int score, const NEraseElement* element) { return score > 0 ? score + GetTargetExtraScore(element) : 0; }

// --- Kinds that are scored in a way of their own. 0: the hit does nothing for them. -----------------------------

int GetRocketScoreForJam(const NEraseCell& cell, bool hasJam) {
    // A bag is rated whether or not the plane carries jam. With two hits left, the bag as receiver
    // and one plane on the way, 180000 + 90 is spread to 4503.
    if (const auto* bag = ObjectOf(cell); IsOf(bag, NElementGroup::JAM_BAG)) {
        const int level = GetTargetLevel(cell, NElementLayer::OBJECT);
        // As many planes as hits are already on their way, so one more would be wasted.
        if (cell.rocketTarget >= level) return 0;
        return Spread(WithExtra(Scaled(ScoreOfLevel(level), bag, cell), bag), cell);
    }
    // Away from bags the plane has to bring jam, and a cell that has some gains nothing from more.
    if (!hasJam || cell.hasJam()) return 0;
    // Full score needs the empty element to be what answers CREATE_JAM. Anything else, or no
    // receiver, gives half.
    const bool isBare = IsNamed(cell.MsgTarget(MsgName::CREATE_JAM), NElementName::EMPTY);
    return Spread(isBare ? goalUnit : goalUnit / 2, cell);
}

// What one collection item above is worth when this cell is hit; 0: none falls. `needsHit`: a generator that still
// takes this hit.
int GetFallScore(const NEraseCell& cell, bool needsHit) {
    const auto *object = ObjectOf(cell), *receiver = Receiver(cell);
    // Without something to remove, the hit opens no space for an item to fall into.
    if (!receiver || receiver->name() == NElementName::EMPTY) return 0;
    const bool isInBubble = IsOf(receiver, NElementGroup::BUBBLE) && IsOf(object, NElementGroup::NORMAL);
    if (IsOf(receiver, NElementGroup::NORMAL) || isInBubble) return goalUnit;
    // The 5 points put a blocked cell just ahead of an open one. This test stands before the one
    // for generators, so an obstacle that takes the hit in such a cell is rated here whatever the
    // object is.
    if (NEraseDefine::IsObstacleElement(receiver->group()) && (!cell.canDrop() || !cell.canSwap())) return goalUnit + 5;
    if (IsOf(object, NElementGroup::COLLECTION_GEN)) return needsHit ? goalUnit + generatorBonus : 0;
    return IsOf(object, NElementGroup::HANOI) ? 0 : goalUnit;
}

// Adds the worth of the hit for a generator to that of the items above, and turns to weaker
// reasons only while the sum is still 0.
int GetRocketScoreForCollection(const NEraseMap& map, const NEraseCell& cell) {
    const bool isGenerator = IsOf(ObjectOf(cell), NElementGroup::COLLECTION_GEN);
    const int level = isGenerator ? GetTargetLevel(cell, NElementLayer::OBJECT) : 0;
    const bool needsHit = level > 0 && cell.rocketTarget < level;
    // A generator starts one step lower than ScoreOfLevel would put it: one hit left gives 180000,
    // not 400000.
    int score = needsHit ? ScoreAt(level) : 0;
    const int item = GetFallScore(cell, needsHit);
    if (item == 0) return Spread(score, cell);

    // The value from GetFallScore is for one item and is added for each. Two items over a normal
    // element, one of them past a hole, give 400000 + 399950 = 799950.
    VisitCellsAbove(map, cell.coordinate, [&](const NEraseCell& above, bool isPastHole) {
        if (IsCollection(ObjectOf(above))) score += item + (isPastHole ? holeMalus : 0);
    });
    // Reached with 0 when no item is above and no generator needs the hit. An item at the side
    // then gives half, 200000 for a normal element, and the collect point is asked about only if
    // that fails too.
    if (score == 0 && HasCollectionAside(map, cell)) score = item / 2;
    if (score == 0 && CanLeaveByCollectPoint(map, cell)) score = goalUnit;
    return Spread(score, cell);
}

int GetRocketScoreForBubble(const NEraseCell& cell) {
    if (cell.Get(NElementLayer::WOOD)) return 0;
    const auto *object = ObjectOf(cell), *bubble = cell.Get(NElementLayer::BUBBLE);
    if (IsOf(bubble, NElementGroup::BUBBLE)) return Spread(WithExtra(Scaled(goalUnit, object, cell), bubble), cell);
    if (!IsOf(object, NElementGroup::BUBBLE_MACHINE)) return 0;
    // The base of a machine is 180000, which keeps it behind a bubble even when that one is halved
    // to 200000.
    return Spread(Scaled(ScoreAt(1), object, cell), cell);
}

int GetRocketScoreForCirrusWood(const NEraseCell& cell, NLvTarget target) {
    const auto layer = NTargetHelper::GetTargetLayer(target);
    const auto* wood = cell.Get(layer);
    // The layer may hold an element that counts for a different goal, so its name is checked as
    // well.
    if (!wood || NTargetHelper::GetTarget(wood->name()) != target) return 0;
    const int level = GetTargetLevel(cell, layer);
    if (cell.rocketTarget >= level) return 0;
    return Spread(WithExtra(Scaled(ScoreOfLevel(level), wood, cell), wood), cell);
}

// `isLast`: the buttons that are one hit from the end, which set off their neighbours.
const NEraseButtonChainElement* GetButton(const NEraseCell& cell, bool isLast) {
    const auto* button = dynamic_cast<const NEraseButtonChainElement*>(ObjectOf(cell));
    const bool isButton = button && button->group() == NElementGroup::BUTTON_CHAIN && !button->readyToErase;
    // Divides the buttons between two scorers: BUTTON_CHAIN_1 passes when `isLast` is true, the
    // others when it is false. A button that is ready to erase passes neither way, so both score
    // it 0.
    return isButton && (button->name() == NElementName::BUTTON_CHAIN_1) == isLast ? button : nullptr;
}

// Rates buttons with more than the last step to go. Those on the last step are left to
// GetRocketScoreForButtonChain.
int GetRocketScoreForButtonChainTarget(const NEraseCell& cell) {
    const auto* button = GetButton(cell, false);
    if (!button) return 0;
    const int level = GetTargetLevel(cell, NElementLayer::OBJECT);
    if (cell.rocketTarget >= level) return 0;
    // The base goes by the button, but the extra goes by whatever takes the hit. Without a
    // receiver Scaled gives 0 and the extra is not added.
    return Spread(WithExtra(Scaled(ScoreOfLevel(level), button, cell), Receiver(cell)), cell);
}

int GetRocketScoreForJewelryBox(const NEraseCell& cell) {
    const auto* box = ObjectOf(cell);
    if (!IsOf(box, NElementGroup::JEWELRY_BOX) || cell.Get(NElementLayer::WOOD)) return 0;
    // Hits counted in `preEraseCount` are taken off first: a box of level 3 with a count of 2 is
    // treated like JEWELRY_BOX1.
    const bool isLast = box->name() == NElementName::JEWELRY_BOX1 || box->level() - cell.preEraseCount == 1;
    // One plane is enough for a box on its last hit; the others take up to two.
    if (cell.rocketTarget > (isLast ? 0 : 1)) return 0;
    // The extra is added after spreading, so it keeps its full size: JEWELRY_BOX2 with more than
    // one hit left and one plane on the way gives 80000 / 40 - 10 = 1990.
    return WithExtra(isLast ? Scaled(goalUnit, box, cell) : Spread(Scaled(ScoreAt(2), box, cell), cell), box);
}

int GetRocketScoreForPackingBox(const NEraseCell& cell) {
    const auto* object = ObjectOf(cell);
    int bonus = 0;
    if (IsOf(object, NElementGroup::PACKING_BOX_BORDER)) {
        const auto* center = static_cast<const NErasePackingBoxBorder*>(object)->center;
        // The fewer border pieces are left, the higher the bonus: a `borderCount` of 1 gives 3,
        // and 4 or more gives 0. Among equal boxes this favours the one that is nearest to being
        // open.
        if (center) bonus = std::max(0, 4 - center->borderCount);
    } else if (!IsOf(object, NElementGroup::PACKING_BOX_CENTER) ||
               static_cast<const NErasePackingBoxCenter*>(object)->hasBorder) {
        return 0;
    }
    // `rocketTarget` is not consulted, so planes on the way leave this score as it is.
    const int score = Scaled(goalUnit, object, cell);
    return score > 0 ? WithExtra(score + bonus, Receiver(cell)) : 0;
}

int GetRocketScoreForShell(const NEraseCell& cell) {
    const auto* shell = ObjectOf(cell);
    if (!IsOf(shell, NElementGroup::SHELL)) return 0;
    const int level = GetTargetLevel(cell, NElementLayer::OBJECT);  // the last one goes by itself
    // A shell of level 3 takes two planes, and a third is turned away. Up to that limit the base
    // is 400000 at each level.
    if (level <= 1 || cell.rocketTarget >= level - 1) return 0;
    return Spread(WithExtra(Scaled(goalUnit, shell, cell), Receiver(cell)), cell);
}

int GetRocketScoreForGiftBox(const NEraseCell& cell) {
    const auto* box = ObjectOf(cell);
    if (!IsOf(box, NElementGroup::GIFT_BOX)) return 0;
    const int level = GetTargetLevel(cell, NElementLayer::OBJECT);
    if (cell.rocketTarget >= level) return 0;
    // Apart from GIFT_BOX1, boxes start two steps lower than ScoreOfLevel would put them: level 2
    // gives 30000 instead of 180000.
    const int score = box->name() == NElementName::GIFT_BOX1 ? goalUnit : ScoreAt(level + 1);
    return Spread(WithExtra(Scaled(score, box, cell), Receiver(cell)), cell);
}

int GetRocketScoreForButtonChain(const NEraseCell& cell) {
    const auto* button = GetButton(cell, true);
    return button ? WithExtra(Scaled(goalUnit, button, cell), Receiver(cell)) : 0;
}

int GetRocketScoreForLampChain(const NEraseCell& cell) {
    const auto* lamp = dynamic_cast<const NEraseLampChainElement*>(ObjectOf(cell));
    // A lamp that has been hit gains nothing from another plane and scores 0.
    return lamp && !IsHitLamp(*lamp) ? WithExtra(Scaled(goalUnit, lamp, cell), Receiver(cell)) : 0;
}

int GetRocketScoreForPhone(const NEraseCell& cell, const NEraseGoal& goal) {
    const auto* phone = ObjectOf(cell);
    // Where phones are a goal, GetSimpleRocketScore rates them. Here a phone gets 400700, whatever
    // would take the hit.
    if (!IsOf(phone, NElementGroup::PHONE) || goal.HasTarget(NLvTarget::PHONE)) return 0;
    return WithExtra(goalUnit, phone);
}

}  // namespace

// --- One cell ----------------------------------------------------------------------------------------------------

NRocketTargetScore::NRocketTargetScore(NEraseFlow& flow, bool hasJam, bool checkPass, Elements collections)
    : flow(flow),
      map(flow.eraseMap()),
      goal(flow.runtime.goal),
      hasJam(hasJam),
      checkPass(checkPass),
      collections(collections),
      marks(map.play) {
    // Gathered once for all later questions. Only GetRocketScoreForDecorationArea reads the list,
    // so it stays empty on other boards.
    if (map.hasDecorationArea()) energyBombList = NMapPickeUtil::GetEnergyBombList(map);
}

// Takes the best of the goal scores and not their sum, so a cell that serves two goals ranks like
// the better one alone.
int NRocketTargetScore::GetRocketScore(NCoordinate co) {
    const auto* cell = map.GetCell(co);
    if (!cell || map.GetAutoSelectWeight(co.x, co.y) <= 0) return 0;
    const auto* cover = cell->GetTopElement(NElementLayer::SAND);
    // An earlier chain forecast has marked the cover as gone, so a plane here would aim at
    // something that is already counted.
    if (cover && ErasedMarks::IsErased(*cover)) return 0;

    int score = 0;
    bool hasBoxGoal = false;
    for (const auto& record : goal.targets()) {
        if (record.isFinished()) continue;
        hasBoxGoal |= record.target == NLvTarget::JEWELRY_BOX || record.target == NLvTarget::PACKING_BOX;
        score = std::max(score, ScoreForGoal(*cell, record.target));
    }
    // The two box goals share one rating, made here once and not per goal in ScoreForGoal. With
    // `checkPass` it takes an unfinished box goal to get it.
    if (hasBoxGoal || !checkPass)
        score = std::max({score, GetRocketScoreForJewelryBox(*cell), GetRocketScoreForPackingBox(*cell)});
    if (!checkPass)  // these are as good as a goal even when they are none
        score = std::max({score, GetRocketScoreForShell(*cell), GetRocketScoreForGiftBox(*cell),
                          GetRocketScoreForButtonChain(*cell), GetRocketScoreForLampChain(*cell),
                          GetRocketScoreForPhone(*cell, goal)});
    if (score == 0) return GetFillerScore(*cell);

    const auto* top = cell->GetTopElementExceptBubble(NElementLayer::SAND);
    // A special on top replaces the goal score instead of adding to it, because setting it off is
    // what the hit would do.
    if (!top || !NEraseDefine::IsSpecialElement(top->group())) return score;
    // Without a forecast the special gets a flat 10000 - 100 = 9900, just behind a full score for
    // a goal that needs five or more hits.
    return checkPass ? GetRocketScoreForSpecialElement(co) : lowest + specialMalus;
}

int NRocketTargetScore::ScoreForGoal(const NEraseCell& cell, NLvTarget target) const {
    switch (target) {
        case NLvTarget::JAM:
            return GetRocketScoreForJam(cell, hasJam);
        case NLvTarget::COLLECTION:
            return GetRocketScoreForCollection(map, cell);
        case NLvTarget::BUBBLE:
            return GetRocketScoreForBubble(cell);
        case NLvTarget::WOOD:
        case NLvTarget::COLOR_WOOD:
            return GetRocketScoreForCirrusWood(cell, target);
        case NLvTarget::BUTTON_CHAIN:
            return GetRocketScoreForButtonChainTarget(cell);
        case NLvTarget::JEWELRY_BOX:
        case NLvTarget::PACKING_BOX:
            return 0;  // scored for every board
        default:
            return GetSimpleRocketScore(cell, target);
    }
}

int NRocketTargetScore::GetSimpleRocketScore(const NEraseCell& cell, NLvTarget target) const {
    const auto *element = GetElementFor(cell, target), *object = ObjectOf(cell);
    // Wood in the same cell rules out the goal for now.
    if (!element || cell.Get(NElementLayer::WOOD)) return 0;

    int hits = GetTargetLevel(cell, element->layer()), planes = cell.rocketTarget;
    const auto* ruler = IsNamed(object, NElementName::RULERHEAD) ? NMsgUtil::GetRuler(*object, map) : nullptr;
    // A ruler needs one hit per body, less the planes on the way: 3 bodies and 1 plane leave 2.
    // Without a ruler found through its head, -1 makes a ruler part fail the comparison with
    // `planes` below.
    const int left = ruler ? static_cast<int>(ruler->bodies.size()) - cell.rocketTarget : -1;
    if (element->group() == NElementGroup::RULER) hits = left;
    // The planes are already taken off `left`, so spreading over them again would count them
    // twice. The value becomes 1 only when no body is left, and a ruler is then turned away.
    if (ruler) planes = left < 1;
    if (hits < planes) return 0;

    // What brings forth the goal counts in full.
    const auto group = element->group();
    // Settled before the name check further down, which a source need not pass, since its own name
    // may stand for another goal or none.
    const NEraseElement* source = nullptr;
    if ((target == NLvTarget::SPREAD_SAND && IsOf(object, NElementGroup::SPREAD_SAND_JAR)) ||
        ((target == NLvTarget::FLOWER_GROUND || target == NLvTarget::PURPLE_FLOWER) &&
         IsOf(object, NElementGroup::PURPLE_FLOWER)))
        source = object;
    else if ((target == NLvTarget::PLANT && group == NElementGroup::DISH) ||
             (target == NLvTarget::TOWEL && group == NElementGroup::RAINBOW_CAKE) ||
             (target == NLvTarget::CUPBOARD && group == NElementGroup::CUPBOARD) ||
             (target == NLvTarget::CANDLE_BOX_CANDLE && group == NElementGroup::CANDLE_BOX))
        source = element;
    // The level plays no part: a source with many hits left still starts from 400000.
    if (source) return Spread(WithExtra(Scaled(goalUnit, source, cell), source), planes);
    if (target == NLvTarget::PHONE && group == NElementGroup::PHONE)
        return hits < 1 ? 0 : Spread(Scaled(goalUnit, element, cell) + GetTargetExtraScore(element), planes);

    if (NTargetHelper::GetTarget(element->name()) != target) return 0;
    int base = ScoreOfLevel(hits);
    const auto* hit = element;
    auto msg = MsgName::ROCKET_ERASE;
    switch (target) {
        case NLvTarget::FRUIT:
            return 0;
        case NLvTarget::DIAMOND:
        // The level and the receiver test are taken from the ice or sand, so ice with three hits
        // left that takes the hit itself gives 80000. The extra still goes by the covered element.
        case NLvTarget::BEAR: {  // what covers them is hit
            const auto layer = target == NLvTarget::DIAMOND ? NElementLayer::ICE : NElementLayer::SAND;
            hit = cell.Get(layer);
            if (!hit) LogInfo("[GetTargetLevel] cant find target in layer:{0}", ToText(layer));
            base = ScoreOfLevel(GetTargetLevel(cell, layer));
            break;
        }
        case NLvTarget::SAND:
        case NLvTarget::SPREAD_SAND: {
            const auto* receiver = Receiver(cell);
            // When the receiver passes hits on within its level, the sand is compared with the
            // target of OTHER_LEVEL_NOTIFY. It can then earn the full score although it is not the
            // first to be hit.
            if (receiver && receiver != element && receiver->pass_same_level_msg()) msg = MsgName::OTHER_LEVEL_NOTIFY;
            break;
        }
        case NLvTarget::RULER:
            // The number of bodies left does not matter: a ruler with one or five to go is worth
            // 400000.
            base = hits < 1 ? 0 : goalUnit;
            break;
        default:
            break;
    }
    return Spread(WithExtra(Scaled(base, hit, cell, msg), element), planes);
}

// --- Cells without a goal ----------------------------------------------------------------------------------------

int NRocketTargetScore::GetFillerScore(const NEraseCell& cell) {
    const auto* top = cell.GetTopElementExceptBubble(NElementLayer::SAND);
    if (!top) return 0;
    // The 10000 of a decoration area comes on top of the filler points, which lifts such a cell
    // over plain ones.
    int score = GetRocketScoreForDecorationArea(cell);
    const auto group = top->group();
    if (NEraseDefine::IsSpecialElement(group)) {
        if (checkPass) score += GetRocketScoreForSpecialElement(cell.coordinate);
    } else if (group == NElementGroup::WOOD || group == NElementGroup::COLOR_BOX) {
        score += 3;
    } else if (top->name() == NElementName::GIFT_BOX2 || top->name() == NElementName::GIFT_BOX3) {
        score += 5;
    } else if (NEraseDefine::IsObstacleElement(group)) {
        score += top->name() == NElementName::SHELL1 ? 0 : 2;
    } else if (group == NElementGroup::NORMAL) {
        score += 1;
    } else if (group == NElementGroup::BUTTON_CHAIN) {
        const auto* button = dynamic_cast<const NEraseButtonChainElement*>(top);
        score += button && !button->readyToErase ? 4 : 0;
    } else if (group == NElementGroup::LAMP_CHAIN) {
        const auto* lamp = dynamic_cast<const NEraseLampChainElement*>(top);
        // Leaves at once, so a decoration score from above is dropped too.
        if (lamp && lamp->justTrigger) return 0;
    }
    // Rounds down, unlike Spread, so weak cells fall out: 5 points become 2 with one plane and 1
    // with two, while a single point becomes 0.
    return cell.rocketTarget > 0 ? score / (2 * cell.rocketTarget) : score;
}

int NRocketTargetScore::GetRocketScoreForDecorationArea(const NEraseCell& cell) const {
    for (const auto& area : map.decorationAreaList)
        for (const auto& target : area.targets) {
            if (target.IsFinished()) continue;
            auto hit = DecorationHit::No;
            if (target.name == NDecorationAreaTarget::ENERGYBOMB)
                hit = HasColour(energyBombList, cell) ? DecorationHit::Yes : DecorationHit::No;
            else if (target.name == NDecorationAreaTarget::COLLECTION)
                hit = GetRocketScoreForCollection(map, cell) > 0 ? DecorationHit::Yes : DecorationHit::No;
            else
                hit = HitForDecoration(cell, target.name);
            // The first open target that gains settles the score; more of them add nothing.
            if (hit == DecorationHit::Yes) return lowest;
            // Ends the search in this area only; the next area is still tried.
            if (hit == DecorationHit::NotHere) break;
        }
    return 0;
}

// --- Chain reactions ---------------------------------------------------------------------------------------------

// The items above an erased element, which fall when it is gone.
int NRocketTargetScore::CountPassedCollections(const NEraseElement& erased) const {
    constexpr int maxSteps = 11;
    return static_cast<int>(std::count_if(collections.begin(), collections.end(), [&](const auto* item) {
        // The walk steps up before it compares, so an item in the erased cell itself is not
        // counted. The step limit also ends the walk if it never leaves the area.
        NCoordinate co = erased.coordinate;
        for (int step = 0; step < maxSteps && map.IsInArea(co); ++step) {
            co = map.GetTopCoordinate(co);
            if (co == item->coordinate) return true;
        }
        return false;
    }));
}

// Plays the hit and what it sets off in up to three rounds, adding 400000 for each erased element,
// passed item, freed diamond or new jam that serves a goal.
int NRocketTargetScore::GetRocketScoreForSpecialElement(NCoordinate booster) {
    constexpr int passes = 3;
    // Notes where the marks of this chain begin, so that they can be withdrawn without touching
    // those of earlier chains.
    const size_t firstMark = marks.Count();
    const auto response = flow.NewResponse();
    PlayList<NEraseMsg> messages(map.play);
    PlayList<NCoordinate> seen(map.play);
    messages.push_back(NPatternHelper::EraseSquareSquare_SingleCell(map, booster, 0, 0));
    messages[0].hasJam = hasJam;

    int score = 0;
    for (int pass = 0; pass < passes && !messages.empty(); ++pass) {
        for (auto& message : messages) {
            if (message.group_id > NPatternHelper::IdBeginNum) message.group_id -= NPatternHelper::IdBeginNum;
            flow.DealOnePattern(message, *response);
            for (auto* element : response->erases) {
                // Skips what this chain, or an earlier one whose marks were kept, has already
                // counted.
                if (!marks.Add(*element)) continue;
                if (goal.HasTarget(NTargetHelper::GetTarget(element->name()))) score += goalUnit;
                if (goal.HasTarget(NLvTarget::COLLECTION)) {
                    score += goalUnit * CountPassedCollections(*element);
                } else if (goal.HasTarget(NLvTarget::DIAMOND) && element->name() == NElementName::ICE_1) {
                    auto* diamond = map.GetElement(element->coordinate, NElementLayer::OBJECT);
                    // The diamond gets a mark of its own, so it scores once.
                    if (IsNamed(diamond, NElementName::DIAMOND) && marks.Add(*diamond)) score += goalUnit;
                }
            }
            for (const auto& gen : response->gens) {
                // New pieces are told apart by their cell, and each cell counts once over all
                // rounds.
                if (Contains(seen, gen.co)) continue;
                seen.push_back(gen.co);
                if (goal.HasTarget(NLvTarget::JAM) && Forecast::MakesJam(map, gen)) score += goalUnit;
            }
            // The response serves the next message too, so its results are emptied here. Its
            // patterns stay, as they collect the next round.
            response->erases.clear();
            response->gens.clear();
        }
        messages.clear();
        // What this round set off becomes the messages of the next. The test for empty comes first
        // because `elements[0]` needs an entry.
        for (const auto& message : response->patterns)
            if (!message.elements.empty() && message.elements[0] != booster) messages.push_back(message);
        response->patterns.clear();
    }
    score = std::max(score + specialMalus, 0);
    // The malus decides here: one goal hit ends at 399900, below the limit, and the marks are
    // withdrawn. Two end at 799900, and the marks stay, so later cells are not chosen for what
    // this chain clears.
    if (score < goalUnit) marks.ClearFrom(firstMark);
    return score;
}
