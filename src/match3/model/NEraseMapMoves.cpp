// Which moves the current sub-area holds, which one a hint shows, and how a stuck one is shuffled.
#include <algorithm>

#include "core/numbers/RandomUtils.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "match3/model/EraseElements.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseMap.h"
#include "match3/model/NEraseMapExtraData.h"
#include "match3/model/NEraseRandom.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NPatternUtil.h"
#include "match3/model/NTargetHelper.h"
#include "match3/model/RuleTables.h"

static constexpr auto OBJECT = NElementLayer::OBJECT;

// What a swap or a shuffle moves along. The flaps above and the ground below stay.
static constexpr int firstMoved = static_cast<int>(NElementLayer::BUTTER), lastMoved = static_cast<int>(OBJECT);
using Stack = std::array<NEraseElement*, lastMoved - firstMoved + 1>;

// The pieces come out in layer order, with null where a layer held nothing. Until PutIn sets them
// down again they stand on no cell, so the returned stack must not be dropped unless another copy
// of it exists.
static Stack TakeOut(NEraseCell& cell) {
    Stack stack;
    for (int layer = firstMoved; layer <= lastMoved; ++layer)
        stack[layer - firstMoved] = cell.Remove(static_cast<NElementLayer>(layer));
    return stack;
}

static void PutIn(NEraseMap& map, NCoordinate co, const Stack& stack) {
    for (auto* element : stack)
        if (element) map.SetElement(co, *element, true);
}

// Swaps -----------------------------------------------------------------------------------------------------------

void NEraseMap::SwapElement(NCoordinate from, NCoordinate to) {
    // Both stacks are out before either goes in; otherwise two pieces would meet on one layer of
    // the same cell. Swapping the same two cells again restores the board, which IsMove and
    // GetAllHintMoves rely on.
    const auto first = TakeOut(*GetCell(from)), second = TakeOut(*GetCell(to));
    PutIn(*this, to, first);
    PutIn(*this, from, second);
}

bool NEraseMap::CanSwap(NCoordinate from, NCoordinate to) {
    const auto* a = GetAreaCell(from);
    const auto* b = GetAreaCell(to);
    if (!a || !b || !a->canSwap() || !b->canSwap()) return false;

    // A blocked cell refuses the swap, except for a rocket target whose top element, asked for
    // with SAND, is of the NORMAL group.
    const auto isHeld = [](const NEraseCell& cell) {
        if (!cell.IsBlocked()) return false;
        const auto* top = cell.IsRocketTarget() ? cell.GetTopElement(NElementLayer::SAND) : nullptr;
        return !top || top->group() != NElementGroup::NORMAL;
    };
    if (isHeld(*a) || isHeld(*b)) return false;

    const auto* p = a->Get(OBJECT);
    const auto* q = b->Get(OBJECT);
    const auto willFill = [](const NEraseCell& cell) { return cell.dropState == NCellDropState::FREE; };
    // One of the two cells may be empty, but not both, and the empty one must not be in the drop
    // state FREE.
    if ((!p && !q) || (!p && willFill(*a)) || (!q && willFill(*b))) return false;

    const auto isBusy = [](const NEraseElement* e) {
        return e && (e->dropInfo.hasMove() || e->IsNoRocketTargetMatching());
    };
    return !isBusy(p) && !isBusy(q) && !HasBambooBetween(from, to);
}

static std::string_view ActionOf(const NEraseMap& map, NCoordinate from, NCoordinate to) {
    return RuleTables::SwapAction(map.GetElementOrEmpty(from, OBJECT)->group(),
                                  map.GetElementOrEmpty(to, OBJECT)->group());
}

// The tests narrow step by step: CanSwap, then a pair with an action of its own, which needs no
// match, then MayMatchAfterSwap as a filter before the trial on the board.
bool NEraseMap::IsMove(NCoordinate from, NCoordinate to) {
    if (!CanSwap(from, to)) return false;
    if (ActionOf(*this, from, to) != RuleTables::DEFAULT_ACTION) return true;
    if (!NPatternUtil::MayMatchAfterSwap(*this, from, to)) return false;
    // The trial changes the real map, so the second swap has to run before any return. Both cells
    // are tested, since either of the traded pieces may complete a match.
    SwapElement(from, to);
    const bool matches =
        NPatternUtil::FindEasyPattern(*this, from, true) || NPatternUtil::FindEasyPattern(*this, to, true);
    SwapElement(from, to);
    return matches;
}

// A colour special takes off a colour, or with another one the whole board.
static bool IsColourBlast(const NEraseMap& map, NCoordinate from, NCoordinate to) {
    const auto isColourErase = [&map](NCoordinate co) {
        return map.GetElementOrEmpty(co, OBJECT)->group() == NElementGroup::COLOR_ERASE;
    };
    return ActionOf(map, from, to) == RuleTables::ERASE_COLOR || (isColourErase(from) && isColourErase(to));
}

// A shuffle is not put off by a colour special alone, nor by two of them where the play says so.
bool NEraseMap::FindPossibleMove(bool isForShuffle) {
    const bool ignoresColourErase = isForShuffle && play.extraData && play.extraData->shuffleWithOutColorErase;
    const auto& area = currentSubArea();
    // The right and top edges lie outside: an area from 0 to 9 is searched from 0 to 8.
    for (int x = area.leftBottom.x; x < area.rightTop.x; ++x)
        for (int y = area.leftBottom.y; y < area.rightTop.y; ++y) {
            const NCoordinate co{x, y};
            const auto* cell = GetCell(co);
            if (!cell) continue;
            const auto* tapped = cell->MsgTarget(MsgName::DOUBLE_TAP);
            // A piece that answers a double tap is a move by itself. For a shuffle a COLOR_ERASE
            // does not count this way, whatever the play says, but its swaps are still tried
            // below.
            if (tapped && !(isForShuffle && tapped->name() == NElementName::COLOR_ERASE)) return true;
            for (NDirection dir : NEraseDefine::ALL_DIRS) {
                const NCoordinate to = co + dir;
                if (IsMove(co, to) && !(ignoresColourErase && IsColourBlast(*this, co, to))) return true;
            }
        }
    return false;
}

bool NEraseMap::HasPossibleMove() { return FindPossibleMove(false); }
bool NEraseMap::HasPossibleMoveForShuff() { return FindPossibleMove(true); }

// Hints -----------------------------------------------------------------------------------------------------------

std::vector<HintMove> NEraseMap::GetAllHintMoves() {
    // Later steps tell the entries apart by pattern and size: a tap has one cell and no pattern, a
    // match has a pattern, and a pair with an action has two cells and no pattern. A swap can come
    // up from both of its ends, so it may be listed more than once.
    std::vector<HintMove> moves;
    const bool hasReadyMatch = NPatternUtil::MayMatch(*this);  // a move beside it counts as making it
    ForEachCell(currentSubArea(), [&](NCoordinate co) {
        const auto* cell = GetCell(co);
        if (!cell) return;
        if (cell->MsgTarget(MsgName::DOUBLE_TAP)) moves.push_back({.cos = {co}});
        for (NDirection dir : NEraseDefine::ALL_DIRS) {
            const NCoordinate to = co + dir;
            if (!CanSwap(co, to)) continue;
            const auto action = ActionOf(*this, co, to);
            NErasePattern match;
            if (hasReadyMatch || NPatternUtil::MayMatchAfterSwap(*this, co, to)) {
                // Fetched before the trial swap, so the search gets the pieces that move and not
                // the ones that stood there. One of them is null when that side is empty.
                const std::array elements{GetElement(co, OBJECT), GetElement(to, OBJECT)};
                SwapElement(co, to);
                match = NPatternUtil::FindOneErasePattern(*this, elements);
                SwapElement(co, to);
            }
            // A match that contains `to` was completed by the piece from `co`; otherwise the piece
            // from `to` completed it and the ends trade roles. With co (2,3) and to (3,3), a match
            // through (3,3) gives a hint from (2,3) to (3,3), and one without (3,3) gives the
            // reverse.
            if (match) {
                // The pieces of the match as they stand now: one of the two is still where it comes from.
                const NCoordinate from = Contains(match.elements, to) ? co : to, target = from == co ? to : co;
                HintMove move{.patternName = match.name, .from = from, .to = target};
                for (NCoordinate c : match.elements)
                    if (c != target) move.cos.push_back(c);
                move.cos.push_back(target);
                moves.push_back(std::move(move));
            }
            // This comes in addition to a match entry, not instead of it, so such a pair is
            // weighed both ways.
            if (action != RuleTables::DEFAULT_ACTION) moves.push_back({.from = co, .to = to, .cos = {co, to}});
        }
    });
    return moves;
}

int NEraseMap::GetHintWeightByHintSort(PatternName name) const {
    // If hintSort lists Line_HV, both directions of a four share its rank. Otherwise a horizontal
    // four ranks as Line_V and a vertical one as Line_H.
    const bool areLinesOne = Contains(hintSort, static_cast<int>(HintMergeType::Line_HV));
    auto type = HintMergeType::Line_HV;
    switch (name) {
        case PatternName::FIVE_ONE_LINE:
            type = HintMergeType::Color;
            break;
        case PatternName::FOUR_ONE_LINE_H:
            if (!areLinesOne) type = HintMergeType::Line_V;
            break;
        case PatternName::FOUR_ONE_LINE_V:
            if (!areLinesOne) type = HintMergeType::Line_H;
            break;
        case PatternName::SQUARE:
            type = HintMergeType::Square;
            break;
        case PatternName::L_STYLE:
        case PatternName::T_STYLE:
        case PatternName::CROSS_STYLE:
            type = HintMergeType::Bomb;
            break;
        default:
            return 0;
    }
    const size_t position = std::find(hintSort.begin(), hintSort.end(), static_cast<int>(type)) - hintSort.begin();
    // The place in hintSort is the index into hintWeights. A type that is not listed gets
    // hintSort.size() as its position, which fails this test and gives 0, as does a place past the
    // end of hintWeights.
    return position < std::min(hintSort.size(), NEraseDefine::hintWeights.size()) ? NEraseDefine::hintWeights[position]
                                                                                  : 0;
}

// 10 for a move that serves a goal, 5 when that goal is done already.
int NEraseMap::GoalWeight(const HintMove& move, const NEraseGoal& goal) const {
    // The board is read as it stands before the swap. The cell at `from` is skipped because its
    // piece leaves; the other cells of the move count together with their neighbours.
    std::vector<NCoordinate> near{move.to};
    for (NCoordinate co : move.cos) {
        if (co == move.from || !IsInArea(co)) continue;
        near.push_back(co);
        for (NDirection dir : NEraseDefine::ALL_DIRS) near.push_back(co + dir);
    }
    int weight = 0;
    for (const auto& record : goal.targets()) {
        const auto layer = NTargetHelper::GetTargetLayer(record.target);
        const auto extraLayer = NTargetHelper::GetTargetExtraLayer(record.target);
        if (layer == NElementLayer::NULL_) continue;
        for (NCoordinate co : near) {
            const auto* element = GetElement(co, layer);
            if (!element && extraLayer != NElementLayer::NULL_) element = GetElement(co, extraLayer);
            if (!element || NTargetHelper::GetTarget(element->name()) != record.target) continue;
            // A normal piece counts only inside the match, and not at `to`, where the piece lying
            // now is swapped away. Other elements also count from a neighbouring cell, and give 10
            // whether their target is finished or not.
            if (!NEraseDefine::IsNormalElement(element->name()))
                weight = 10;
            else if (Contains(move.cos, co) && co != move.to)
                weight = std::max(weight, goal.IsTargetFinished(record.target) ? 5 : 10);
        }
    }
    return weight;
}

// Rates each move, keeps those with the top weight and draws one of them. Two swapped specials get
// 10000, a match of three 1000 and one special 101, the last two plus the goal weight. A special
// that serves an open goal thus has 111 and beats a tap, but not a match of three.
HintMove NEraseMap::GetOneMoveInPosibleMove(std::vector<HintMove> moves, const NEraseRuntimeData* runtime) const {
    if (moves.empty()) return {};
    for (auto& move : moves) {
        move.weight = runtime ? GoalWeight(move, runtime->goal) : 0;
        if (move.patternName == PatternName::THREE) {
            move.weight += 1000;
        } else if (move.patternName != PatternName::NONE) {
            move.weight += GetHintWeightByHintSort(move.patternName);
        } else if (move.cos.size() == 1) {
            // Set and not added, so the goal weight cannot lift a tap above a swap with one
            // special.
            move.weight = 100;  // a tap
        } else {
            const auto isSpecial = [this](NCoordinate co) {
                const auto* element = GetElement(co, OBJECT);
                return element && NEraseDefine::IsSpecialElement(element->name());
            };
            // An entry without a pattern that is no tap must have two cells, as GetAllHintMoves
            // builds it; the indexes rely on that.
            const int specials = isSpecial(move.cos[0]) + isSpecial(move.cos[1]);
            move.weight += specials == 2 ? 10000 : specials * 101;
        }
    }
    const auto isLess = [](const auto& a, const auto& b) { return a.weight < b.weight; };
    const int top = std::max_element(moves.begin(), moves.end(), isLess)->weight;
    std::erase_if(moves, [top](const auto& move) { return move.weight < top; });
    return GameUtils::RandomElement(moves);
}

HintMove NEraseMap::GetHintMove(const NEraseRuntimeData* runtime) {
    return GetOneMoveInPosibleMove(GetAllHintMoves(), runtime);
}

HintMove NEraseMap::GetQuinkHint(const NEraseRuntimeData& runtime) {
    auto moves = GetAllHintMoves();
    // The first fitting move in scan order wins, without weighing. The two swapped cells are left
    // out of the test, so a pair listed only for its action never fits.
    for (const auto& move : moves) {
        const auto isWanted = [&](NCoordinate co) {
            const auto* element = co == move.from || co == move.to ? nullptr : GetElement(co, OBJECT);
            return element && runtime.goal.IsUnFinishedTargetElement(element->name());
        };
        if (move.cos.size() > 1 && std::any_of(move.cos.begin(), move.cos.end(), isWanted)) return move;
    }
    return GetOneMoveInPosibleMove(std::move(moves), nullptr);
}

HintMove NEraseMap::GetOneRandomMoveUnderOrEqualCosNum(int cosNum, const std::vector<HintMove>& moves) {
    // A match of three and the other cell of its swap make four cells, so a smaller limit has
    // nothing to find.
    if (cosNum <= 3) return {};
    std::vector<const HintMove*> small;
    for (const auto& move : moves)
        if (move.patternName != PatternName::NONE &&
            static_cast<int>(move.GetCoordinatesIncludingCosListAndMoveCoses().size()) <= cosNum)
            small.push_back(&move);
    return small.empty() ? HintMove() : *NEraseRandom::RandomElement(small);
}

// Shuffle ---------------------------------------------------------------------------------------------------------

bool NEraseMap::ObjElementsHoldenByUpperElement(NCoordinate co) const {
    using enum NElementLayer;
    return std::any_of(decorationAreaList.begin(), decorationAreaList.end(),
                       [co](const auto& area) { return area.IsInDecorateArea(co); }) ||
           GetTopElement(co, {SAND, OBJECT, BUBBLE, SPIDER_NET, FLAP, NULL_});
}

// Returns true when a new arrangement stays on the board. False means the pieces are where they
// were, either because a move exists or because no arrangement was accepted.
bool NEraseMap::CheckAndShuffle(bool force) {
    if (!force && HasPossibleMoveForShuff()) return false;
    // Only a forced shuffle with isNewShuffleBooster may leave ready matches behind; the exchange
    // loop below then never runs.
    const bool avoidsMatches = !force || !(play.extraData && play.extraData->isNewShuffleBooster);

    std::vector<NCoordinate> cells;
    std::vector<Stack> stacks;
    ForEachCell(currentSubArea(), [&](NCoordinate co) {
        auto* cell = GetCell(co);
        if (!cell || !(force ? cell->canManualShuffle() : cell->canAutoShuffle())) return;
        const auto stack = TakeOut(*cell);
        // A cell without pieces stays out, so holes keep their place and stacks move only among
        // filled cells.
        if (std::all_of(stack.begin(), stack.end(), [](const auto* element) { return !element; })) return;
        cells.push_back(co);
        stacks.push_back(stack);
    });
    const auto clear = [&] {
        // The stacks taken out here can be dropped, because `stacks` still holds all the pieces.
        for (NCoordinate co : cells) TakeOut(*GetCell(co));
    };
    const auto place = [&](const std::vector<Stack>& order) {
        for (size_t i = 0; i < cells.size(); ++i) PutIn(*this, cells[i], order[i]);
    };

    constexpr int maxRounds = 51;
    const int last = static_cast<int>(stacks.size()) - 1;
    auto order = stacks;
    // With fewer than two stacks `last` is 0 or -1 and no round runs, since there is nothing to
    // exchange.
    for (int round = 0; round < maxRounds && last > 0; ++round) {
        order = stacks;
        NEraseRandom::ArrayShuffle(order);
        bool isGood = true;
        // Fills the cells one by one and looks for a match after each, while later cells are still
        // empty. A match is broken by trading this stack for a random one not yet placed: with i =
        // 3 and last = 9 the partner is one of 4 to 9. The last cell has no partner, so a match
        // there fails the round.
        for (int i = 0; i <= last && isGood; ++i) {
            PutIn(*this, cells[i], order[i]);
            const auto matches = [&] { return avoidsMatches && NPatternUtil::FindEasyPattern(*this, cells[i], true); };
            // The limits 30 and maxRounds decide how many draws are made, so changing either
            // shifts the sequence that a replay repeats.
            for (int tries = 0; tries < 30 && i < last && matches(); ++tries) {
                std::swap(order[i], order[NEraseRandom::Range(i + 1, last)]);
                TakeOut(*GetCell(cells[i]));
                PutIn(*this, cells[i], order[i]);
            }
            isGood = !matches();
        }
        if (isGood && HasPossibleMoveForShuff()) return true;
        clear();
    }

    // A special that can be used is as good as a move.
    LogError("shuffleRound = {0}", maxRounds);
    // The cells are empty here, and `order` is the last arrangement tried, or the original if no
    // round ran. It stays only if the shuffle is forced and leaves a usable special; otherwise the
    // original stacks go back.
    place(order);
    if (force && HasFreeSpecial()) return true;
    clear();
    place(stacks);
    return false;
}

bool NEraseMap::HasFreeSpecial() const {
    bool found = false;
    ForEachCell([&](NCoordinate co) {
        const auto* object = GetElement(co, OBJECT);
        found |= object && NEraseDefine::IsSpecialElement(object->name()) && !ObjElementsHoldenByUpperElement(co);
    });
    return found;
}

// Replaces pieces by those of a layout instead of moving them, and only on the OBJECT layer. Old
// and new elements are appended to the two lists for the caller.
void NEraseMap::ShuffleToMap(const NEraseMapData& layout, std::vector<NEraseElement*>& removed,
                             std::vector<NEraseElement*>& created) {
    ForEachCell([&](NCoordinate co) {
        auto* cell = GetCell(co);
        if (!cell || !cell->canAutoShuffle()) return;
        std::string_view carried;  // by a normal piece; its successor carries it on
        if (auto* old = cell->Remove(OBJECT)) {
            removed.push_back(old);
            // This is a view into the old piece, which therefore has to stay alive until Create
            // has run.
            if (NEraseDefine::IsNormalElement(old->name())) carried = old->param;
        }
        const auto name = layout.GetElement(co);
        // The old piece is already out, so the cell stays without an object when the layout offers
        // nothing that may replace one.
        if (!NEraseElementCreator::CanReplaceAPiece(name)) return;
        auto* element = NEraseElementFactory::Create(
            play, name, NEraseDefine::IsNormalElement(name) ? carried : std::string_view());
        SetElement(co, *element, true);
        created.push_back(element);
    });
}
