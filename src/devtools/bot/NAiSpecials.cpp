// The bot's strategies for special pieces.
#include "devtools/bot/NAiDecision.h"
#include "engine/base/Log.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NTargetHelper.h"

using Moves = NAiDecisionFlow::Moves;
static constexpr auto OBJECT = NElementLayer::OBJECT;

// An empty cell counts as no special, so callers may pass what the map returns without a test.
static bool IsSpecial(const NEraseElement* e) { return e && NEraseDefine::IsSpecialElement(e->group()); }

// Whether a match of that shape makes a special.
static bool IsMerge(PatternName pattern) { return pattern != PatternName::NONE && pattern != PatternName::THREE; }

// Rows and columns share one goal, and so do the three bent shapes. Shapes that serve no goal give
// NULL_, among them a plain match of three.
static NLvTarget PatternToTarget(PatternName pattern) {
    switch (pattern) {
        case PatternName::FIVE_ONE_LINE:
            return NLvTarget::COLOR_ERASE;
        case PatternName::FOUR_ONE_LINE_H:
        case PatternName::FOUR_ONE_LINE_V:
            return NLvTarget::LINE_ERASE;
        case PatternName::L_STYLE:
        case PatternName::T_STYLE:
        case PatternName::CROSS_STYLE:
            return NLvTarget::BOMB;
        case PatternName::SQUARE:
            return NLvTarget::SQUARE_ERASE;
        default:
            return NLvTarget::NULL_;
    }
}

// Calls an action with each swap and its two elements.
template <class Action>
static void ForEachSwap(const NAiDecisionFlow& flow, Action action) {
    for (const auto* move : flow.moves)
        if (move->type == AIMoveType::SWAP)
            action(*move, *flow.map.GetElementOrEmpty(move->coFrom, OBJECT),
                   *flow.map.GetElementOrEmpty(move->coTo, OBJECT));
}

// Swaps of specials -----------------------------------------------------------------------------------------------

static int SpecialSwapScore(const NAiDecisionFlow& flow, const AICandidate& move, const NEraseElement& from,
                            const NEraseElement& to) {
    // The score starts with the number of messages that the swap sets off, and strong effects add
    // to it. Zero means that the swap is of no interest here.
    constexpr int strongMessage = 5, wantedPair = 500;
    const auto& messages = move.msgRsp->patterns;
    int score = static_cast<int>(messages.size());
    const auto isEither = [&](NElementGroup group) { return from.group() == group || to.group() == group; };
    // Compares by the order of MsgName: the messages declared between the first and the last count
    // too, so reordering that enum changes the scores.
    const auto addMessages = [&](MsgName first, MsgName last) {
        for (const auto& msg : messages)
            if (msg.msg >= first && msg.msg <= last) score += strongMessage;
    };
    if (IsSpecial(&from) && IsSpecial(&to)) {
        // Three messages, two of them in the range, give 3 + 2 * 5 = 13. A pair with a colour
        // special is judged by that alone, even if the other one is a square special.
        if (isEither(NElementGroup::COLOR_ERASE))
            addMessages(MsgName::MAGIC_TURN_LINE, MsgName::MAGIC_TURN_SQUARE);
        else if (isEither(NElementGroup::SQUARE_ERASE))
            addMessages(MsgName::SQUARE_LINE_H, MsgName::SQUARE_LINE_V);
        // Large enough to put a pair that a goal asks for ahead of swaps that merely set off many
        // messages.
        if (flow.hasSwapTarget && flow.eraseFlow.runtime.goal.IsTargetSwap(from.name(), to.name())) score += wantedPair;
        return score;
    }
    // From here on at most one of the two is a special, and a swap without a MATCH_BOMB piece
    // scores nothing.
    if (!isEither(NElementGroup::MATCH_BOMB)) return 0;
    // Rewards matches that make a special and take MATCH_BOMB pieces along. Two messages, one of
    // them such a match with two of these pieces, give 2 + 2 * 5 = 12.
    for (const auto& msg : messages) {
        if (!IsMerge(msg.name)) continue;
        for (NCoordinate co : msg.elements) {
            const auto* cell = flow.map.GetCell(co);
            const auto* target = cell ? cell->MsgTarget(msg) : nullptr;
            if (target && target->group() == NElementGroup::MATCH_BOMB) score += strongMessage;
        }
    }
    return score;
}

Moves NAiSpecialSwap(NAiDecisionFlow& flow, AiLevel level) {
    if (level == AiLevel::Level_1) return {};
    Moves best;
    int bestScore = 0;
    ForEachSwap(flow, [&](const AICandidate& move, const NEraseElement& from, const NEraseElement& to) {
        const int score = SpecialSwapScore(flow, move, from, to);
        // The comparison is strict, so a score of 0 is not taken and the earlier of two equal
        // swaps stays. At most one move is answered, which ends the chain.
        if (score <= bestScore) return;
        bestScore = score;
        best = {&move};
    });
    return best;
}

Moves NAIMergeOrTarget(NAiDecisionFlow& flow, AiLevel level) {
    using enum AiDecisionType;
    static constexpr std::array early{BOOSTER_TARGET, MERGE_COLOR_ERASE, LINK_SPECIAL, MERGE_SPECIAL, TARGET};
    static constexpr std::array late{BOOSTER_TARGET, TARGET, MERGE_COLOR_ERASE, LINK_SPECIAL, MERGE_SPECIAL};
    // Narrows the flow's own list in place and then answers what is left of it. The outer chain
    // therefore goes on with the moves that this inner one has kept.
    flow.Narrow(flow.isLate ? late : early, level);
    return flow.moves;
}

// Making specials -------------------------------------------------------------------------------------------------

static bool IsOnBoard(const NEraseMap& map, NLvTarget special) {
    // Searches the object layer alone. For ANY_SPECIAL the first special found will do, whichever
    // it is.
    for (int x = 0; x < map.width(); ++x)
        for (int y = 0; y < map.height(); ++y) {
            const auto* element = map.GetElement({x, y}, OBJECT);
            if (IsSpecial(element) &&
                (special == NLvTarget::ANY_SPECIAL || NTargetHelper::GetTarget(element->name()) == special))
                return true;
        }
    return false;
}

Moves NAIBoosterTarget(NAiDecisionFlow& flow, AiLevel) {
    if (!flow.isLate || !(flow.hasBoosterTarget || flow.hasSwapTarget)) return {};
    std::vector<NLvTarget> wanted;
    // A special that already lies on the board isn't wanted again: setting it off will serve the
    // goal.
    for (const auto target : flow.unfinished)
        if (NTargetHelper::IsBoosterTarget(target) && !IsOnBoard(flow.map, target)) wanted.push_back(target);
    if (wanted.empty()) return {};
    const bool isAnyWanted = wanted.back() == NLvTarget::ANY_SPECIAL;  // the last one decides
    for (const auto* move : flow.moves) {
        if (move->type == AIMoveType::TAP) continue;
        // Answers the first move that makes a wanted special, without comparing it to later ones.
        // One match among its messages is enough.
        for (const auto& msg : move->msgRsp->patterns)
            if (IsMerge(msg.name) && (isAnyWanted || Contains(wanted, PatternToTarget(msg.name)))) return {move};
    }
    return {};
}

// Keeps all swaps that line up five, in their old order, and leaves the choice among them to the
// strategies that follow.
Moves NAiMergeColorErase(NAiDecisionFlow& flow, AiLevel) {
    Moves preferred;
    for (const auto* move : flow.moves)
        if (move->type == AIMoveType::SWAP && std::ranges::any_of(move->msgRsp->patterns, [](const auto& m) {
                return m.name == PatternName::FIVE_ONE_LINE;
            }))
            preferred.push_back(move);
    return preferred;
}

Moves NAiMergeSpecial(NAiDecisionFlow& flow, AiLevel) {
    // Indexed by the value of the enum, so a new or moved PatternName needs its entry here at the
    // same position.
    static constexpr std::array patternScore{0, 6, 2, 2, 4, 4, 4, 2, 0};  // by PatternName
    constexpr int wantedSpecial = 20;
    Moves best;
    // Starting at 1 keeps out moves that score 0, while a score of exactly 1 still counts.
    int bestScore = 1;
    for (const auto* move : flow.moves) {
        if (move->type == AIMoveType::TAP) continue;
        int score = 0;
        for (const auto& msg : move->msgRsp->patterns) {
            if (msg.name == PatternName::NONE) continue;
            const auto* first = msg.elements.empty() ? nullptr : flow.map.GetElement(msg.elements[0], OBJECT);
            // Comes before the test for a special, so a plain match of three that begins with a
            // PAW piece gets 1 point and can win when nothing better is on offer.
            if (first && first->group() == NElementGroup::PAW) ++score;
            if (!IsMerge(msg.name)) continue;
            score += patternScore[static_cast<size_t>(msg.name)];
            // A shape worth 4 that an open goal asks for reaches 24 and so beats an unwanted one
            // worth 6. The points of all messages of a move add up.
            for (const auto target : flow.unfinished)
                if (NTargetHelper::IsBoosterTarget(target) && target == PatternToTarget(msg.name))
                    score += wantedSpecial;
        }
        // A better score empties the list before the new best is set, and equal scores are added
        // to it. Scores of 0, 1, 4 and 4 leave the two moves with 4.
        if (score > bestScore) best.clear();
        bestScore = std::max(bestScore, score);
        if (score == bestScore) best.push_back(move);
    }
    return best;
}

// Bringing specials together --------------------------------------------------------------------------------------

// The next cell of a column in that direction; a worm hole leads elsewhere.
static NCoordinate NextCell(const NEraseMap& map, NCoordinate co, NDirection dir) {
    NCoordinate connected;
    if (map.hasWormHole() && map.GetHoleHead(co, connected)) return connected;
    // Moves at least one cell, then on over air cells, which hold no pieces and don't part two
    // neighbours in a column.
    do co = co + dir;
    while (map.IsAirCell(co));
    return co;
}

// Whether the message takes away all that lies between two specials of a column.
static bool IsLinked(const NEraseMap& map, const AICandidate& move, const NEraseMsg& msg) {
    for (NCoordinate co : msg.elements) {
        const NCoordinate belowCo = NextCell(map, co, NDirection::BOTTOM);
        NCoordinate aboveCo = NextCell(map, co, NDirection::TOP);
        const auto* above = map.GetElement(aboveCo, OBJECT);
        // Starts from a cleared cell that has a special right below it. That special must survive
        // the move, or there would be nothing left to join.
        if (!above || !IsSpecial(map.GetElement(belowCo, OBJECT)) || move.Clears(belowCo)) continue;
        // The simplest case: a single cleared cell lies between two specials that both stay.
        if (IsSpecial(above) && !move.Clears(aboveCo)) return true;
        // Climbs through a taller gap. With specials in rows 2 and 6 and rows 3 to 5 cleared, it
        // starts at row 3, finds row 5 cleared, and meets the special in row 6. The count of rows
        // bounds the climb.
        for (int rows = map.height(); rows > 0 && move.Clears(aboveCo + NDirection::TOP); --rows) {
            aboveCo = aboveCo + NDirection::TOP;
            const NCoordinate next = NextCell(map, aboveCo, NDirection::TOP);
            const auto* element = map.GetElement(next, OBJECT);
            if (!element) break;
            if (IsSpecial(element) && !move.Clears(next)) return true;
        }
    }
    return false;
}

Moves NAiLinkSpecial(NAiDecisionFlow& flow, AiLevel) {
    Moves preferred;
    // Taps are looked at as well as swaps, since a blast can clear the gap just as a match does.
    for (const auto* move : flow.moves)
        if (std::ranges::any_of(move->msgRsp->patterns,
                                [&](const auto& msg) { return IsLinked(flow.map, *move, msg); }))
            preferred.push_back(move);
    return preferred;
}

// What a move leaves behind: the plain pieces that it clears, and where it makes specials.
struct Outcome {
    std::vector<NCoordinate> cleared, made;

    Outcome(const NEraseMap& map, const AICandidate& move) {
        const auto add = [](std::vector<NCoordinate>& list, NCoordinate co) {
            if (!Contains(list, co)) list.push_back(co);
        };
        for (const auto& msg : move.msgRsp->patterns) {
            for (NCoordinate co : msg.elements) {
                const auto* cell = map.GetCell(co);
                // Asks the cell what the message would hit there. If that is something other than
                // a plain piece, the cell isn't counted as cleared.
                const auto* target = cell ? cell->MsgTarget(msg) : nullptr;
                if (target && NEraseDefine::IsNormalElement(target->name())) add(cleared, co);
            }
            if (IsMerge(msg.name) && msg.name != PatternName::COUNT) add(made, msg.center);
        }
    }
    // Where a special is made, the cell is cleared but filled again at once, so the column above
    // it doesn't sink by that cell.
    bool IsGone(NCoordinate co) const { return Contains(cleared, co) && !Contains(made, co); }
};

// Whether a new special falls onto another one.
static bool FallsOntoSpecial(const NEraseMap& map, const Outcome& outcome, NCoordinate special) {
    // Walks down over cleared cells until one is found that stays, and that one decides. A special
    // made in row 5 with rows 4 and 3 cleared lands on a special in row 2. Another new special on
    // the way counts as well.
    for (NCoordinate co = special + NDirection::BOTTOM; map.GetElement(co, OBJECT); co = co + NDirection::BOTTOM) {
        if (Contains(outcome.cleared, co)) {
            if (Contains(outcome.made, co)) return true;
            continue;
        }
        return IsSpecial(map.GetElement(co, OBJECT));
    }
    return false;
}

// Whether a special comes to lie beside another one in the place of a cleared piece.
static bool LandsBesideSpecial(const NEraseMap& map, const Outcome& outcome, NCoordinate co) {
    int below = 0;
    // Counts the cells that become empty right below, which is how far the column will sink past
    // this place.
    for (NCoordinate next = co + NDirection::BOTTOM; Contains(outcome.cleared, next); next = next + NDirection::BOTTOM)
        below += outcome.IsGone(next);
    for (NDirection dir : {NDirection::LEFT, NDirection::RIGHT, NDirection::BOTTOM}) {
        if (!IsSpecial(map.GetElement(co + dir, OBJECT))) continue;
        // With nothing emptied below, a special made here stays where it is, beside its neighbour.
        if (below == 0 && Contains(outcome.made, co)) return true;
        int passing = below;  // pieces that fall past the place
        // Goes up to find the piece that comes to rest here. With one empty cell below, the first
        // remaining piece falls past and the second one stays. A special made in this very cell is
        // the first of them and sinks too.
        for (NCoordinate next = co; map.IsInBox(next); next = next + NDirection::TOP) {
            if (map.IsAirCell(next) || outcome.IsGone(next)) continue;
            if (passing-- > 0) continue;
            const auto* element = map.GetElement(next, OBJECT);
            if (element && (Contains(outcome.made, next) || IsSpecial(element))) return true;
            // Pieces further up stop above this place, so they don't matter for this neighbour.
            break;
        }
    }
    return false;
}

Moves NAINextStepSpecialSwap(NAiDecisionFlow& flow, AiLevel level) {
    // Counts over the whole run and for all bots together; it serves the log and has no part in
    // the choice.
    static int usedNum = 0;
    // The pair is prepared now and swapped later, so with fewer than three moves left there is no
    // opinion.
    if (level == AiLevel::Level_1 || flow.eraseFlow.runtime.moveLeft() < 3) return {};
    Moves preferred;
    ForEachSwap(flow, [&](const AICandidate& move, const NEraseElement& from, const NEraseElement& to) {
        // Moving a special would set it off or shift it, while this looks for specials that come
        // together by falling.
        if (IsSpecial(&from) || IsSpecial(&to)) return;
        const Outcome outcome(flow.map, move);
        // Two ways to meet: a new special drops onto another one, or one comes to rest beside
        // another in a cleared cell. Either is enough, and the swaps aren't ranked.
        if (std::ranges::any_of(outcome.made, [&](auto co) { return FallsOntoSpecial(flow.map, outcome, co); }) ||
            std::ranges::any_of(outcome.cleared, [&](auto co) { return LandsBesideSpecial(flow.map, outcome, co); }))
            preferred.push_back(&move);
    });
    LogInfo("NextSpecialSawap 有可用决策！！！！！！！！{0}", preferred.size());
    if (!preferred.empty()) LogInfo("本策略被使用次数：{0}", ++usedNum);
    return preferred;
}
