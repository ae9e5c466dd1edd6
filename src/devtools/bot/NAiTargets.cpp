// The bot's strategies for goals, obstacles, and whatever is left.
#include "devtools/bot/NAiDecision.h"
#include "engine/base/Random.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NTargetHelper.h"

using Moves = NAiDecisionFlow::Moves;
using Group = NElementGroup;
using enum NElementName;
static constexpr auto OBJECT = NElementLayer::OBJECT;

// Gives a list of one randomly drawn move. With nothing to draw from the list stays empty, and no
// index is taken.
static Moves Any(const Moves& moves) {
    if (moves.empty()) return {};
    return {moves[Random::Range(0, static_cast<int>(moves.size()))]};
}

// Scores a move on the board as it lies after the swap.
template <class Score>
static auto AfterSwap(NEraseMap& map, const AICandidate& move, Score score) {
    // The patterns were found with both elements already exchanged, so a swap is made on the map
    // while `score` runs. A tap is scored on the board as it is.
    const bool isSwap = move.type == AIMoveType::SWAP;
    if (isSwap) map.SwapElement(move.coFrom, move.coTo);
    const auto result = score(move.msgRsp->patterns);
    // The same swap once more restores the board. `score` must leave the map alone, or this would
    // not undo the first swap.
    if (isSwap) map.SwapElement(move.coFrom, move.coTo);
    return result;
}

// The sum over all cells of all messages.
template <class Score>
static auto Sum(const std::vector<NEraseMsg>& messages, Score score) {
    // decltype does not evaluate its operand, so `messages[0]` does no harm on an empty list,
    // whose sum is 0. The sum has the type that `score` returns. A cell named by two messages
    // counts twice.
    decltype(score(messages[0], NCoordinate())) sum = 0;
    for (const auto& msg : messages)
        for (NCoordinate co : msg.elements) sum += score(msg, co);
    return sum;
}

// Weak players look only at the last cell of a move.
template <class Score>
static auto OfLastCell(const std::vector<NEraseMsg>& messages, Score score) {
    // Counts down without wrapping below zero, because the test comes before the decrement.
    // Messages without cells are passed over, so the last cell may belong to an earlier message.
    for (size_t i = messages.size(); i-- > 0;)
        if (!messages[i].elements.empty()) return score(messages[i], messages[i].elements.back());
    // Zero in the type of `score`, since both returns must deduce the same type.
    return decltype(score(messages[0], NCoordinate()))(0);
}

// --- Goals -------------------------------------------------------------------------------------------------------

namespace {

// One cell that a message reaches, as far as goals are concerned.
struct TargetCell {
    const NEraseElement* receiver;  // of the message; null: nothing happens there
    const NEraseElement* object;
    const NEraseElement* rope;
    const NEraseCell* cell;

    // Where the map has no cell, all four pointers are null. A receiver therefore implies a cell.
    TargetCell(const NEraseMap& map, const NEraseMsg& msg, NCoordinate co) : cell(map.GetCell(co)) {
        receiver = cell ? cell->MsgTarget(msg) : nullptr;
        object = cell ? cell->Get(OBJECT) : nullptr;
        rope = cell ? cell->Get(NElementLayer::ROPE) : nullptr;
    }
    bool IsObject(Group group) const { return object && object->group() == group; }
    // Dereferences `cell` unchecked: call it only once `receiver` is known to be non-null.
    const NEraseElement& On(NLvTarget target) const { return cell->GetOrEmpty(NTargetHelper::GetTargetLayer(target)); }
};

// Rates single cells for the goals that are still open. The collection items are gathered once, in
// the constructor, so their positions are those before any trial swap. It keeps references to the
// flow and its map, which have to outlive it.
class TargetScore {
public:
    explicit TargetScore(const NAiDecisionFlow& flow) : flow(flow), map(flow.map) {
        map.ForEachCell([this](NCoordinate co) {
            const auto* object = map.GetElement(co, OBJECT);
            if (object && object->group() == Group::COLLECTION) collections.push_back(co);
        });
    }

    // Adds fixed amounts for what lies in the cell to a share for each open goal. The fixed ones
    // form a ladder: 14000 for JEWELRY_BOX1, 13000 for shells, 12100 and about 11000 for packing
    // boxes, 600 and 550 for rope heads. Goal shares are so small beside them that they decide
    // mainly between cells equal in these.
    double OfCell(const NEraseMsg& msg, NCoordinate co) const {
        const TargetCell at(map, msg, co);
        if (!at.receiver) return 0;
        double score = OfObject(at.object);
        if (at.rope && at.rope->name() == ROPE_HEAD2) score += 550;
        if (at.rope && at.rope->name() == ROPE_HEAD1) score += 600;
        for (const auto& goal : flow.eraseFlow.runtime.goal.targets()) {
            if (goal.isFinished()) continue;
            // What one unit is worth to the goal: 0.05 when 20 are needed, 0.2 when 5 are. So a
            // small goal pulls harder per cell.
            const double one = 1.0 / goal.areaNeed;
            const auto& q = at.On(goal.target);
            switch (goal.target) {
                case NLvTarget::JAM:
                    if (at.IsObject(Group::JAM_BAG)) score += 5 * one;
                    // Returns from inside the loop, as the collection case does: goals later in
                    // the list add nothing for this cell.
                    return MakesJam(msg, at, q) ? score + one : score;
                case NLvTarget::COLLECTION:
                    // Each item higher in the column adds a share: with 10 needed and two items
                    // above, 0.2.
                    score += one * ItemsAbove(co);
                    return q.group() == Group::COLLECTION_GEN ? score + 4 * one : score;
                case NLvTarget::SPREAD_SAND:
                    // The cases that break go on to the checks after the switch, so the same goal
                    // can score there once more.
                    if (at.IsObject(Group::SPREAD_SAND_JAR)) score += 4 * one;
                    break;
                case NLvTarget::BUBBLE:
                    if (at.IsObject(Group::BUBBLE_MACHINE)) score += 2 * one / 3;
                    break;
                case NLvTarget::PACKING_BOX:
                    if (at.IsObject(Group::PACKING_BOX_BORDER)) score += one;
                    break;
                case NLvTarget::FLOWER_GROUND:
                    if (at.IsObject(Group::PURPLE_FLOWER)) score += 4 * one;
                    if (at.IsObject(Group::FLOWER_GROUND)) score += one;
                    break;
                case NLvTarget::PURPLE_FLOWER:
                    if (q.group() == Group::PURPLE_FLOWER) score += 4 * one;
                    break;
                default:
                    break;
            }
            if (goal.target == NLvTarget::JEWELRY_BOX) {
                if (q.name() == JEWELRY_BOX2) score += 0.00001;
                if (q.name() == JEWELRY_BOX1) score += 14000;
            } else if (Hides(q, goal.target) || (q.group() == Group::CUPBOARD && goal.target == NLvTarget::CUPBOARD)) {
                score += one;
            } else if (goal.target == NLvTarget::PACKING_BOX && q.group() == Group::PACKING_BOX_CENTER) {
                // Compares addresses: the center must itself be what receives a neighbor message
                // in this cell. Otherwise everything gathered so far is wiped, the 12100 from
                // `OfObject` included; only goals later in the list can still add to it.
                score = at.cell->MsgTarget(MsgName::NEIGHBOR_NOTIFY) == &q ? score + one : 0;
            } else if (NTargetHelper::GetTarget(q.name()) == goal.target) {
                score += goal.target == NLvTarget::MOUSE ? 2 * one : one;
            }
        }
        return score;
    }

    double WeakOfCell(const NEraseMsg& msg, NCoordinate co) const { return IsWorthwhile(msg, co) ? 100 : 0; }

    // Specials that go off.
    double OfErases(const NEraseMsgResponse& response) const {
        // Each erased element adds 0.01 for each open booster goal it serves, and ANY_SPECIAL
        // accepts every one. A single step exceeds the tolerance of 0.002 in `NAiTarget`, so it
        // separates moves that are otherwise equal.
        double score = 0;
        for (const auto target : flow.unfinished) {
            if (!NTargetHelper::IsBoosterTarget(target)) continue;
            for (const auto* element : response.erases)
                if (target == NLvTarget::ANY_SPECIAL || NTargetHelper::GetTarget(element->name()) == target)
                    score += 0.01;
        }
        return score;
    }

private:
    static double OfObject(const NEraseElement* object) {
        if (!object) return 0;
        if (object->group() == Group::SHELL) return object->name() == SHELL1 ? 0 : 13000;
        if (object->group() == Group::PACKING_BOX_CENTER) return object->name() == PACKING_BOX_CENTER1 ? 12100 : 0;
        if (object->group() != Group::PACKING_BOX_BORDER) return 0;
        const auto* border = dynamic_cast<const NErasePackingBoxBorder*>(object);
        // Prefers the box with the fewest borders: a `borderCount` of 1 gives 11003, 4 or more
        // give 11000. A border without a known center also gets 11000.
        return 11000 + (border && border->center ? std::max(0, 4 - border->center->borderCount) : 0);
    }

    static bool MakesJam(const NEraseMsg& msg, const TargetCell& at, const NEraseElement& ground) {
        // Jam counts only where the message meets an empty receiver and the ground has none yet,
        // so spreading it over old jam earns nothing.
        return msg.msg == MsgName::CREATE_JAM && at.receiver->group() == Group::EMPTY && ground.group() != Group::JAM;
    }

    // What a goal asks for comes out of this.
    static bool Hides(const NEraseElement& e, NLvTarget target) {
        switch (e.group()) {
            case Group::BREAD_MACHINE:
                return target == NLvTarget::BREAD;
            case Group::DISH:
                return target == NLvTarget::PLANT;
            case Group::RAINBOW_CAKE:
                return target == NLvTarget::TOWEL;
            case Group::CANDLE_BOX:
                return target == NLvTarget::CANDLE_BOX_CANDLE;
            default:
                return false;
        }
    }

    int ItemsAbove(NCoordinate co) const {
        // Counts strictly above: with items at (3,5) and (3,7), clearing (3,4) gives 2 and
        // clearing (3,6) gives 1.
        return static_cast<int>(
            std::ranges::count_if(collections, [co](NCoordinate item) { return item.x == co.x && item.y > co.y; }));
    }

    // The yes-or-no counterpart of `OfCell` for weak players. Shells and rope heads count whatever
    // the goals are.
    bool IsWorthwhile(const NEraseMsg& msg, NCoordinate co) const {
        const TargetCell at(map, msg, co);
        if (!at.receiver) return false;
        // Until the play is late, hitting any obstacle is good enough; after that the goals have
        // to justify it.
        if (!flow.isLate && NEraseDefine::IsObstacleElement(at.receiver->group())) return true;
        if (at.IsObject(Group::SHELL) && at.object->name() != SHELL1) return true;
        if (at.rope && at.rope->group() == Group::ROPE_HEAD) return true;
        for (const auto target : flow.unfinished) {
            const auto& q = at.On(target);
            // A jam or collection goal settles the answer at once, even when it is no: the goals
            // after it are not asked.
            if (target == NLvTarget::JAM) return at.IsObject(Group::JAM_BAG) || MakesJam(msg, at, q);
            if (target == NLvTarget::COLLECTION) return ItemsAbove(co) > 0 || q.group() == Group::COLLECTION_GEN;
            if ((target == NLvTarget::SPREAD_SAND && at.IsObject(Group::SPREAD_SAND_JAR)) ||
                (target == NLvTarget::BUBBLE && at.IsObject(Group::BUBBLE_MACHINE)) ||
                (target == NLvTarget::FLOWER_GROUND && at.IsObject(Group::PURPLE_FLOWER)) ||
                (target == NLvTarget::PURPLE_FLOWER && at.IsObject(Group::PURPLE_FLOWER)) || Hides(q, target) ||
                NTargetHelper::GetTarget(q.name()) == target)
                return true;
        }
        return false;
    }

    const NAiDecisionFlow& flow;
    const NEraseMap& map;
    std::vector<NCoordinate> collections;
};

}  // namespace

// Up to level 2 one random move is drawn from those whose last cell is worthwhile, or none if
// there is no such move. Higher levels add up all cells and return every move close to the best,
// leaving the choice among them to the caller.
Moves NAiTarget(NAiDecisionFlow& flow, AiLevel level) {
    const TargetScore score(flow);
    Moves preferred;
    if (level <= AiLevel::Level_2) {
        for (const auto* move : flow.moves) {
            double value = AfterSwap(flow.map, *move, [&](const auto& messages) {
                return OfLastCell(messages, [&](const auto& msg, auto co) { return score.WeakOfCell(msg, co); });
            });
            // Specials are only a second chance here: they count when the last cell achieved
            // nothing.
            if (value <= 0.001) value += score.OfErases(*move->msgRsp);
            if (value > 0) preferred.push_back(move);
        }
        return Any(preferred);
    }
    // Moves this close count as equal, which also absorbs rounding in the sums. With a best of
    // 0.1, a move at 0.099 stays and one at 0.09 goes.
    constexpr double tolerance = 0.002;
    std::vector<double> values;
    // No score is negative, so if no move helps a goal the best stays 0 and the whole list is
    // returned.
    double best = 0;
    for (const auto* move : flow.moves) {
        values.push_back(AfterSwap(flow.map, *move, [&](const auto& messages) {
            // Added outside the sum, so that erased specials count once per move and not once per
            // cell.
            return Sum(messages, [&](const auto& msg, auto co) { return score.OfCell(msg, co); }) +
                   score.OfErases(*move->msgRsp);
        }));
        best = std::max(best, values.back());
    }
    // `values` was filled in the order of `flow.moves`, so an index means the same move in both.
    for (size_t i = 0; i < values.size(); ++i)
        if (values[i] >= best - tolerance) preferred.push_back(flow.moves[i]);
    return preferred;
}

// --- Obstacles ---------------------------------------------------------------------------------------------------

static int ObstacleScore(const NEraseMap& map, const NEraseMsg& msg, NCoordinate co, bool isWeak) {
    const auto* cell = map.GetCell(co);
    const auto* target = cell ? cell->MsgTarget(msg) : nullptr;
    if (!target || !NEraseDefine::IsObstacleElement(target->group())) return 0;
    // Weak players see no difference between obstacles. For the others only jelly can be worth
    // more, and only with an ICEBERG beside it.
    if (isWeak || target->group() != Group::JELLY) return 1;
    // An ice maker would cover it again.
    const bool isThreatened = std::ranges::any_of(NEraseDefine::ALL_DIRS, [&](NDirection dir) {
        // The area is checked first, because a cell at the edge has directions that lead off the
        // map.
        const auto* beside = map.IsInArea(co + dir) ? map.GetElement(co + dir, OBJECT) : nullptr;
        return beside && beside->name() == ICEBERG;
    });
    return isThreatened ? 2 : 1;
}

// Up to level 3 the last cell decides and one of the best moves is drawn; above that all cells
// count and all ties are returned.
Moves NAiObstacle(NAiDecisionFlow& flow, AiLevel level) {
    const bool isWeak = level <= AiLevel::Level_3;
    Moves best;
    // Starting at 1 keeps out moves that hit no obstacle, so the result can be empty.
    int bestScore = 1;
    for (const auto* move : flow.moves) {
        const int score = AfterSwap(flow.map, *move, [&](const auto& messages) {
            const auto ofCell = [&](const auto& msg, auto co) { return ObstacleScore(flow.map, msg, co, isWeak); };
            return isWeak ? OfLastCell(messages, ofCell) : Sum(messages, ofCell);
        });
        // The list is cleared before `bestScore` rises, or the comparison could no longer tell
        // that this move is better. Scores of 1, 3, 3, 2 leave the two moves with 3.
        if (score > bestScore) best.clear();
        bestScore = std::max(bestScore, score);
        if (score == bestScore) best.push_back(move);
    }
    return isWeak ? Any(best) : best;
}

// --- Whatever is left --------------------------------------------------------------------------------------------

static int ElementCost(NElementName name) {  // of a special that a plain match destroys
    // Added to the score in `NAiFallback`, where the lowest wins, so a dearer special is more
    // likely to be spared.
    switch (name) {
        case LINE_H:
        case LINE_V:
            return 5;
        case BOMB:
            return 4;
        case COLOR_ERASE:
            return 10;
        case SQUARE_ERASE:
            return 3;
        default:
            return 0;
    }
}

static bool HoldsTarget(const NAiDecisionFlow& flow, const NEraseCell& cell) {
    return std::ranges::any_of(flow.unfinished, [&cell](NLvTarget target) {
        const auto counts = [&](NElementLayer layer) {
            const auto* element = cell.Get(layer);
            return element && (NTargetHelper::GetTarget(element->name()) == target ||
                               NTargetHelper::GetExtraTarget(element->name()) == target);
        };
        // A target can lie on two layers, and an element can serve two targets, so all four
        // combinations are tried.
        return counts(NTargetHelper::GetTargetLayer(target)) || counts(NTargetHelper::GetTargetExtraLayer(target));
    });
}

// Whether something that matters falls when the cell is cleared.
static bool BringsDown(const NAiDecisionFlow& flow, NCoordinate co) {
    // Starts one above the cleared cell and climbs to the top of the map. Gaps without a cell do
    // not end the climb.
    for (co = co + NDirection::TOP; co.y < flow.map.height(); co = co + NDirection::TOP) {
        const auto* cell = flow.map.GetCell(co);
        if (!cell) continue;
        for (const auto* element : cell->Elements(NElementLayer::ROPE, NElementLayer::SAND))
            if (element && element->canDrop() && NEraseDefine::IsObstacleElement(element->group())) return true;
        if (HoldsTarget(flow, *cell)) return true;
    }
    return false;
}

Moves NAiFallback(NAiDecisionFlow& flow, AiLevel level) {
    // With a single move there is nothing to choose, and the result is empty.
    if (flow.moves.size() < 2) return {};
    if (level != AiLevel::Level_5) return Any(flow.moves);
    // Outweighs the height and cost of an ordinary match: three cells at height 2 give 6, and -44
    // if one of them brings something down.
    constexpr int somethingFalls = 50;
    Moves best;
    int bestScore = 10'000'000;
    for (const auto* move : flow.moves) {
        // Reads the board as it lies before the swap, unlike the other strategies here. The lowest
        // sum wins, which favors small matches near the bottom.
        const int score = Sum(move->msgRsp->patterns, [&](const NEraseMsg&, NCoordinate co) {
            const auto* object = flow.map.GetElementOrEmpty(co, OBJECT);
            const int cost = object ? ElementCost(object->name()) : 0;
            // An upright match at heights 0 to 2 scores 3; with a LINE_H in one of its cells it
            // scores 8.
            return co.y + cost - (BringsDown(flow, co) ? somethingFalls : 0);
        });
        if (score < bestScore) best.clear();
        bestScore = std::min(bestScore, score);
        if (score == bestScore) best.push_back(move);
    }
    return best;
}
