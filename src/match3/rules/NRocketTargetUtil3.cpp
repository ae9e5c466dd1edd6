/*
 * Picks the cells for a batch of planes. StreakChoice gathers facts about the board in its
 * constructor, then rates cell after cell into a Record, whose score is a class. Choose keeps the
 * records sorted and draws by weight from the lowest class until it has enough or runs out. For
 * three combination messages the first cell comes instead from what the blast around it would
 * reach. The overload that takes a launch rates the board with a Forecast alive, and calls
 * PutPresetsFirst once that is gone.
 */
#include "match3/rules/NRocketTargetUtil3.h"

#include <optional>

#include "core/numbers/RandomUtils.h"
#include "match3/model/EraseElements.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseRandom.h"
#include "match3/model/NTargetHelper.h"
#include "match3/rules/Forecast.h"
#include "match3/rules/NEraseFlow.h"
#include "match3/rules/PlaneGoals.h"
#include "match3/rules/SpawnPickers.h"

using namespace PlaneGoals;

namespace {

constexpr int lastClass = 999;  // only when there is nothing better
// Ceilings, not fixed ranks: a cell of class 5 is lifted to 2, a cell that already has class 1
// keeps it.
constexpr int fallClass = 2, decorationClass = 2;

struct Record {
    int score = 0;   // the class: the lower, the sooner
    // 0 means no second key. The records are sorted by score, then score2, so in a class those
    // without a key lie before those with one, which Draw relies on.
    int score2 = 0;  // within a class
    int weight = 0;  // of the draw among equals
    NLvTarget target = NLvTarget::NULL_;
    NCoordinate co;
};

// One choice, with what it has to know of the whole sub-area.
class StreakChoice {
public:
    StreakChoice(NEraseFlow& flow, bool hasJam);
    void Choose(int count, MsgName msg, PlayList<NCoordinate>& chosen) const;

private:
    NLvTarget GetTargetForRocket(NElementName name) const;
    NLvTarget GetTargetForRocket(const NEraseElement& element) const {
        return IsHitLamp(element) ? NLvTarget::NULL_ : GetTargetForRocket(element.name());
    }
    bool IsUnfinished(NLvTarget target) const;
    std::optional<Record> GetRocketScore(NCoordinate co) const;
    void AdjustByKind(Record& record, const NEraseElement& top, bool isGoal) const;
    bool GetsJam(const NEraseCell& cell) const;
    bool HasCollectionOnTop(const NEraseCell& cell) const;
    bool IsDecorationAreaTarget(const NEraseCell& cell) const;
    Record Draw(const PlayList<Record>& sorted) const;
    int GetCombinationValue(const NEraseCell& cell) const;
    int RateCombination(NCoordinate center, MsgName msg) const;
    NCoordinate RocketCombineTarget(MsgName msg) const;

    template <class Action>
    void ForEachCell(Action action) const {
        map.ForEachCellByRow([&](NCoordinate co) {
            if (const auto* cell = map.GetCell(co)) action(*cell);
        });
    }

    NEraseFlow& flow;
    NEraseMap& map;
    const NEraseGoal& goal;
    const bool hasJam, isNearlyOut;
    std::span<NEraseElement* const> energyBombList;  // on boards with decoration areas
    bool bubbleMachineIsTarget = true;               // the board has fewer bubbles than the goal needs
    bool hasPurpleFlower = false;
    bool hasOpenHat = false;  // and its pieces are a goal
};

StreakChoice::StreakChoice(NEraseFlow& flow, bool hasJam)
    : flow(flow),
      map(flow.eraseMap()),
      goal(flow.runtime.goal),
      hasJam(hasJam),
      isNearlyOut(NRocketTargetUtil3::IsNearlyOutMove(flow.runtime)) {
    if (map.hasDecorationArea()) energyBombList = NMapPickeUtil::GetEnergyBombList(map);
    int bubbles = 0;
    ForEachCell([&](const NEraseCell& cell) {
        const auto* bubble = cell.Get(NElementLayer::BUBBLE);
        bubbles += bubble && bubble->group() == NElementGroup::BUBBLE;
        const auto* object = cell.Get(NElementLayer::OBJECT);
        hasPurpleFlower |= object && object->group() == NElementGroup::PURPLE_FLOWER;
        const auto* hat = dynamic_cast<const NEraseHatElement*>(object);
        hasOpenHat |= hat && !hat->closed && goal.HasTarget(NLvTarget::NORMAL_F);
    });
    // With 5 bubbles on the board and 8 still to collect, a machine is worth a hit; with 8 for 8
    // it is not, and GetTargetForRocket then gives it NULL_.
    if (goal.HasTarget(NLvTarget::BUBBLE))
        bubbleMachineIsTarget = bubbles < goal.GetTargetRemainCount(NLvTarget::BUBBLE);
}

// --- One cell ----------------------------------------------------------------------------------------------------

// What planes take a kind for: more lead to a goal than count for it when they are erased, and some do not matter.
NLvTarget StreakChoice::GetTargetForRocket(NElementName name) const {
    using enum NElementName;
    switch (name) {
        case SPREAD_SAND_JAR1:
        case SPREAD_SAND_JAR2:
            return NLvTarget::SPREAD_SAND;
        case DISH:
            return NLvTarget::PLANT;
        case RAINBOW_CAKE:
            return NLvTarget::TOWEL;
        case BUBBLE_MACHINE:
            return bubbleMachineIsTarget ? NLvTarget::BUBBLE : NLvTarget::NULL_;
        case BEAR:
            return NLvTarget::BEAR;
        case FRUIT:
            return NLvTarget::FRUIT;
        case RULERBODY:
            return NLvTarget::RULER;
        case PURPLE_FLOWER_1:
        case PURPLE_FLOWER_2:
            return NLvTarget::PURPLE_FLOWER;
        default:
            break;
    }
    const auto target = NTargetHelper::GetTarget(name);
    switch (target) {
        case NLvTarget::LINE_ERASE:
        case NLvTarget::BOMB:
        case NLvTarget::COLOR_ERASE:
        case NLvTarget::SQUARE_ERASE:
        case NLvTarget::CIRRUS:
        case NLvTarget::JELLY:
        case NLvTarget::HANOI:
        case NLvTarget::STONE:
        case NLvTarget::MATCH_BOMB:
        case NLvTarget::ROPE_HEAD:
        case NLvTarget::MOUSE:
            return NLvTarget::NULL_;
        default:
            return target;
    }
}

bool StreakChoice::IsUnfinished(NLvTarget target) const { return !goal.IsTargetFinished(target); }

// True when the plane brings jam, the cell has none yet, and the message that creates jam would
// arrive at an EMPTY element. It asks only whether jam is a goal; GetRocketScore adds the test
// that this goal is still open.
bool StreakChoice::GetsJam(const NEraseCell& cell) const {
    if (!hasJam || cell.hasJam() || !goal.HasTarget(NLvTarget::JAM)) return false;
    const auto* receiver = cell.MsgTarget(MsgName::CREATE_JAM);
    return receiver && receiver->group() == NElementGroup::EMPTY;
}

// Works in stages whose order matters: class and weight of the top element, replacement by
// something else that serves a goal, shifts by kind, and last the two lifts to class 2. No result
// means that the cell can't be chosen at all: it has no top element, a select weight of 0 or less,
// or a top already marked as erased.
std::optional<Record> StreakChoice::GetRocketScore(NCoordinate co) const {
    const auto* cell = map.GetCell(co);
    const auto* top = cell ? cell->GetTopElement(NElementLayer::SAND) : nullptr;
    if (!top || map.GetAutoSelectWeight(co.x, co.y) <= 0 || ErasedMarks::IsErased(*top)) return {};

    Record record{top->rocketOrder() ? top->rocketOrder() : lastClass, 0, top->rocketWeight(),
                  GetTargetForRocket(top->name()), co};
    bool isGoal = IsUnfinished(record.target), isNewJam = false;
    if (!isGoal) {
        const auto serve = [&](int order, int weight, NLvTarget target) {
            record.score = order;
            record.weight = weight;
            record.target = target;
            isGoal = true;
        };
        const auto* below = top->pass_same_level_msg() ? cell->MsgTarget(MsgName::OTHER_LEVEL_NOTIFY) : nullptr;
        if (below && goal.HasTarget(GetTargetForRocket(*below)) && goal.IsUnFinishedTargetElement(below->name()))
            serve(below->rocketOrder(), below->rocketWeight(), GetTargetForRocket(*below));
        // Tested after the element below, so where both apply the jam overwrites its order and
        // weight.
        isNewJam = GetsJam(*cell) && IsUnfinished(NLvTarget::JAM);
        if (isNewJam) {
            const auto jam = NTableManager::GetM3ElementByID(NElementName::JAM);
            serve(jam->RocketOrder, jam->RocketWeight, NLvTarget::JAM);
        }
    }

    // This branch and the next skip AdjustByKind. With an open hat, a plain piece of class 3 goes
    // to 4, while other elements with this target keep their class and compete by level.
    if (!isNewJam && record.target == NLvTarget::NORMAL_F && hasOpenHat) {
        if (top->group() == NElementGroup::NORMAL)
            ++record.score;
        else
            record.score2 = top->level();  // the hat that is closest to its end
    } else if (!isNewJam && record.target == NLvTarget::FLOWER_GROUND && hasPurpleFlower) {
        // The ground waits one class behind as long as a purple flower is on the board.
        ++record.score;
    } else {
        AdjustByKind(record, *top, isGoal);
    }

    if (isGoal) {
        using enum NElementGroup;
        const auto holds = [cell](NElementGroup group) { return cell->HasElementGroup(group); };
        const bool holdsSpecial =
            holds(LINE_H) || holds(LINE_V) || holds(BOMB) || holds(SQUARE_ERASE) || holds(COLOR_ERASE);
        record.score += top->name() == NElementName::BUBBLE && holdsSpecial;
    } else {
        // Near the end of the moves or the time, a cell that serves no goal moves back by one, for
        // instance from 5 to 6; normal pieces are exempt. The next line comes second because it
        // sets the class outright.
        record.score += isNearlyOut && !NEraseDefine::IsNormalElement(top->name());
        if (NEraseDefine::IsUnRemovableObjectElement(top->group())) record.score = lastClass;
    }
    // Comes after the demotions, so it lifts even a cell of class 999 when a collection item would
    // move. A cell already in class 2 or better keeps its weight too.
    if (record.score > fallClass && goal.HasTarget(NLvTarget::COLLECTION) && HasCollectionOnTop(*cell)) {
        record.weight += 4;
        record.score = fallClass;
        record.target = NLvTarget::COLLECTION;
    }
    if (IsDecorationAreaTarget(*cell)) {
        // Unlike the lift above, the extra weight is given whatever the class was. A cell of class
        // 5 and weight 10 that earns both ends in class 2 with weight 16.
        record.score = std::min(record.score, decorationClass);
        record.weight += 2;
    }
    return record;
}

void StreakChoice::AdjustByKind(Record& record, const NEraseElement& top, bool isGoal) const {
    // A lamp is put last even if it serves a goal, a normal piece only if it does not.
    if (IsHitLamp(top) || (!isGoal && NEraseDefine::IsNormalElement(top.name()))) {
        record.weight = 1;
        record.score = lastClass;
    }
    if (!isGoal) return;
    if (NEraseDefine::IsSpecialElement(top.name())) ++record.score;
    if (top.group() != NElementGroup::BUBBLE_MACHINE || !goal.HasTarget(NLvTarget::BUBBLE)) return;
    const int bubbles = map.CountTargetInMapArea(map.currentSubArea(), NLvTarget::BUBBLE);
    if (bubbles >= goal.GetTargetRemainCount(NLvTarget::BUBBLE)) record.score = lastClass;
}

// Whether a hit would let a collection item fall, or leave the board.
bool StreakChoice::HasCollectionOnTop(const NEraseCell& cell) const {
    bool isThere = false;
    VisitCellsAbove(map, cell.coordinate, [&isThere](const NEraseCell& above, bool) {
        isThere |= IsCollection(above.GetDropControlElement());
    });
    return isThere || HasCollectionAside(map, cell) || CanLeaveByCollectPoint(map, cell);
}

bool StreakChoice::IsDecorationAreaTarget(const NEraseCell& cell) const {
    for (const auto& area : map.decorationAreaList) {
        bool isTarget = false;
        for (const auto& target : area.targets) {
            if (target.IsFinished()) continue;
            if (target.name == NDecorationAreaTarget::ENERGYBOMB) {
                isTarget |= HasColour(energyBombList, cell);
            } else if (target.name == NDecorationAreaTarget::COLLECTION) {
                isTarget = HasCollectionOnTop(cell);  // whatever the other target says
            } else {
                const auto hit = HitForDecoration(cell, target.name);
                // Leaves only the loop over this area's targets: what earlier targets found still
                // counts, and the next area is still looked at.
                if (hit == DecorationHit::NotHere) break;
                const auto* object = cell.Get(NElementLayer::OBJECT);
                isTarget |= hit == DecorationHit::Yes && !(object && IsHitLamp(*object));
            }
        }
        if (isTarget) return true;
    }
    return false;
}

// --- The choice --------------------------------------------------------------------------------------------------

void StreakChoice::Choose(int count, MsgName msg, PlayList<NCoordinate>& chosen) const {
    chosen.clear();
    // The combination cell takes the first place and is then kept out of the records, so no cell
    // is chosen twice.
    const auto combination = RocketCombineTarget(msg);
    if (combination != NCoordinate::invalid) chosen.push_back(combination);

    PlayList<Record> records(map.play, 128);
    ForEachCell([&](const NEraseCell& cell) {
        if (cell.coordinate == combination || !TakesPlane(map, cell.coordinate)) return;
        // Each cell is rated once, before any draw, so later picks do not react to earlier ones.
        // Classes below 1 are not taken in.
        const auto record = GetRocketScore(cell.coordinate);
        if (record && record->score > 0)
            records.Insert(*record, [](const Record& r) { return std::pair(r.score, r.score2); });
    });
    // Taking out the drawn record lets the next draw use the rest of the class, and the next class
    // once this one is empty. If the records run out, fewer than `count` cells come back.
    while (static_cast<int>(chosen.size()) < count && !records.empty()) {
        const NCoordinate co = Draw(records).co;
        chosen.push_back(co);
        records.erase(std::find_if(records.begin(), records.end(), [co](const Record& r) { return r.co == co; }));
    }
}

// One of the best class by weight. Of those with a second key only the lowest take part, with the weight of all.
Record StreakChoice::Draw(const PlayList<Record>& sorted) const {
    // Needs a non-empty, sorted list. Records without a key come first and those with the lowest
    // key next, so the weights pushed match the head of the list and the drawn index fits `sorted`
    // directly.
    PlayList<int> weights(map.play);
    int lowestKey = 0, keyed = 0;
    for (const auto& record : sorted) {
        if (record.score != sorted[0].score) break;
        if (record.score2 > 0 && lowestKey == 0) lowestKey = record.score2;
        if (record.score2 > 0) keyed += record.weight;
        if (record.score2 == 0 || record.score2 == lowestKey) weights.push_back(record.weight);
    }
    // The last entry takes the weight of all keyed records. For key and weight pairs (0, 5), (1,
    // 10), (2, 10), (2, 10) the weights 5 and 10 become 5 and 30; with no keyed record `keyed` is
    // 0.
    weights.back() = std::max(weights.back(), keyed);
    return sorted[GameUtils::RandomIndexByWeight(weights)];
}

// --- Planes that carry a blast -----------------------------------------------------------------------------------

// By what the plane would hit; 0: nothing.
int StreakChoice::GetCombinationValue(const NEraseCell& cell) const {
    constexpr int goalValue = 50;
    const auto* receiver = cell.MsgTarget(MsgName::ROCKET_ERASE);
    if (!receiver || receiver->name() == NElementName::EMPTY) return 0;
    for (const auto& record : goal.targets()) {
        if (record.isFinished() || record.target == NLvTarget::JAM) continue;
        const auto* element = GetElementFor(cell, record.target);
        if (element && GetTargetForRocket(*element) == record.target)
            return goalValue - NEraseDefine::IsSpecialElement(receiver->group());
    }
    if (GetsJam(cell)) return goalValue;
    using enum NElementGroup;
    const auto group = receiver->group();
    // From here on the cell serves no goal. The values run from 9 down to 4, all under 49, so a
    // cell that serves a goal beats them.
    if (NEraseDefine::IsObstacleElement(group)) return 9;
    if (group == NORMAL) return 8;
    if (group == LINE_H || group == LINE_V) return 7;
    return group == BOMB ? 6 : group == SQUARE_ERASE ? 5 : group == COLOR_ERASE ? 4 : 0;
}

// Adds up the records of the blast's cells. Reach matters more than class: three hits of class 100
// give 2700, two of class 1 only 1998.
int StreakChoice::RateCombination(NCoordinate center, MsgName msg) const {
    int rating = 0;
    PlayList<const NEraseElement*> seen(map.play);
    for (NCoordinate co : GetBlastCells(flow, center, msg)) {
        const auto* object = map.GetElement(co, NElementLayer::OBJECT);
        if (object && (object->width() > 1 || object->height() > 1)) {
            if (Contains(seen, object)) continue;
            seen.push_back(object);
        }
        const auto* top = map.GetTopElement(co);
        const auto record = top ? GetRocketScore(co) : std::nullopt;
        if (!record || record->score < 1 || (record->score == 3 && NEraseDefine::IsNormalElement(top->name())))
            continue;
        // With few moves left a hit outside the goals gives only 1, against 998 for a goal hit of
        // class 2.
        rating += isNearlyOut && !goal.HasTarget(record->target) ? 1 : 1000 - record->score;
    }
    return rating;
}

NCoordinate StreakChoice::RocketCombineTarget(MsgName msg) const {
    if (msg != MsgName::SQUARE_BOMB && msg != MsgName::SQUARE_LINE_H && msg != MsgName::SQUARE_LINE_V)
        return NCoordinate::invalid;
    // Starts at 1 so that cells of value 0 never match: if nothing is better, `best` stays empty
    // and the result is invalid.
    int bestValue = 1, bestRating = 0;
    ForEachCell([&](const NEraseCell& cell) { bestValue = std::max(bestValue, GetCombinationValue(cell)); });
    PlayList<NCoordinate> best(map.play);
    ForEachCell([&](const NEraseCell& cell) {
        if (GetCombinationValue(cell) != bestValue) return;
        const int rating = RateCombination(cell.coordinate, msg);
        if (!best.empty() && rating < bestRating) return;
        if (rating > bestRating) best.clear();
        bestRating = rating;
        best.push_back(cell.coordinate);
    });
    return best.empty() ? NCoordinate::invalid : NEraseRandom::RandomElement(best);
}

}  // namespace

bool NRocketTargetUtil3::IsNearlyOutMove(const NEraseRuntimeData& runtime) {
    // 8 of 25 moves give 0.32 and false, 7 of 25 give 0.28 and true. Both sides are floats, so the
    // division does not cut off the fraction.
    const bool isTime = runtime.mode() == NMapMode::TIME;
    const float left = isTime ? runtime.timeLeft() : static_cast<float>(runtime.moveLeft());
    const float total = static_cast<float>(isTime ? runtime.timeTotal() : runtime.moveTotal());
    return left / total <= 0.3f;
}

Cells NRocketTargetUtil3::GetRocketTarget(NEraseFlow& flow, int count) {
    if (count < 1) return {};
    PlayList<NCoordinate> chosen(flow.eraseMap().play, count);
    StreakChoice(flow, false).Choose(count, MsgName::DEFAULT, chosen);
    return chosen;
}

Cells NRocketTargetUtil3::GetRocketTarget(NEraseFlow& flow, const PlaneLaunch& launch) {
    if (launch.count < 1) return {};
    auto& map = flow.eraseMap();
    PlayList<NCoordinate> chosen(map.play, launch.count);
    {
        // The inner block ends the forecast before PutPresetsFirst runs, and `chosen` is declared
        // outside it to survive. The choice has to be made inside, where the forecast launch is in
        // effect.
        Forecast forecast(flow);
        ForecastLaunch(flow, forecast, launch);
        StreakChoice(flow, launch.hasJam).Choose(launch.count, launch.msg, chosen);
    }
    PutPresetsFirst(map, chosen);
    return chosen;
}
