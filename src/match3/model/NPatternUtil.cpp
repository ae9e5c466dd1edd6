/*
 * Finds matches in two passes. The first floods from a piece to linked pieces of the same key and
 * keeps a group only if a line of three or a square begins in it; the second tries the table of
 * shapes on each group and lets every shape that fits take its cells. Both passes write the number
 * of the current turn into the pieces they have used, so a new turn frees them all at once. The
 * turn and the scratch lists are shared, so searches must not overlap or run on several threads.
 * Beside them stand quick tests on the key table and a test of the line of sight.
 */
#include "match3/model/NPatternUtil.h"

#include <algorithm>
#include <cstdlib>
#include <limits>

#include "engine/base/Contains.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseMap.h"
#include "match3/model/NEraseRandom.h"

namespace {

// A shape: the cells that it has besides its anchor.
struct PatternSet {
    PatternName name;
    std::array<NCoordinate, 4> cells;
    // Tells the used offsets from the unused slots of the array, which are (0, 0) as well.
    size_t count;
    bool checkExtension = false;  // grows by every line of three that touches it

    constexpr PatternSet(PatternName name, std::initializer_list<NCoordinate> offsets, bool checkExtension = false)
        : name(name), cells{}, count(offsets.size()), checkExtension(checkExtension) {
        // There is room for four offsets; as the tables are constexpr, a fifth fails to compile.
        std::copy(offsets.begin(), offsets.end(), cells.begin());
    }
    constexpr std::span<const NCoordinate> Offsets() const { return {cells.data(), count}; }
};

using enum PatternName;

// Tried in this order: the first that fits takes its cells.
constexpr PatternSet patterns[]{
    {FIVE_ONE_LINE, {{0, -2}, {0, -1}, {0, 1}, {0, 2}}, true},
    {FIVE_ONE_LINE, {{-2, 0}, {-1, 0}, {1, 0}, {2, 0}}, true},
    {L_STYLE, {{-2, 0}, {-1, 0}, {0, -1}, {0, -2}}, true},
    {L_STYLE, {{1, 0}, {2, 0}, {0, 1}, {0, 2}}, true},
    {L_STYLE, {{1, 0}, {2, 0}, {0, -1}, {0, -2}}, true},
    {L_STYLE, {{-2, 0}, {-1, 0}, {0, 1}, {0, 2}}, true},
    {T_STYLE, {{-1, 0}, {1, 0}, {0, -1}, {0, -2}}, true},
    {T_STYLE, {{1, 0}, {2, 0}, {0, 1}, {0, -1}}, true},
    {T_STYLE, {{0, 1}, {0, 2}, {-1, 0}, {1, 0}}, true},
    {T_STYLE, {{-2, 0}, {-1, 0}, {0, 1}, {0, -1}}, true},
    {CROSS_STYLE, {{-1, 0}, {1, 0}, {0, 1}, {0, -1}}, true},
    {FOUR_ONE_LINE_V, {{0, -2}, {0, -1}, {0, 1}}, true},
    {FOUR_ONE_LINE_H, {{-1, 0}, {1, 0}, {2, 0}}, true},
    {SQUARE, {{1, 0}, {0, 1}, {1, 1}}, true},
    {THREE, {{1, 0}, {2, 0}}},
    {THREE, {{0, 1}, {0, 2}}},
};

// Every way in which a three or a square can hold a cell; the threes also extend other matches.
constexpr PatternSet easyPatterns[]{
    {THREE, {{0, 1}, {0, 2}}},
    {THREE, {{0, -1}, {0, 1}}},
    {THREE, {{0, -1}, {0, -2}}},
    {THREE, {{1, 0}, {2, 0}}},
    {THREE, {{-1, 0}, {1, 0}}},
    {THREE, {{-1, 0}, {-2, 0}}},
    {SQUARE, {{1, 0}, {0, 1}, {1, 1}}},
    {SQUARE, {{-1, 0}, {0, 1}, {-1, 1}}},
    {SQUARE, {{0, -1}, {1, -1}, {1, 0}}},
    {SQUARE, {{-1, 0}, {-1, -1}, {0, -1}}},
};
// Takes the first six entries by position, so the threes must stay in front of the squares.
constexpr std::span<const PatternSet> extensionPatterns(easyPatterns, 6);

int checkTurn = 0;  // the mark of the current search

// Starts again at 1 at the largest int, since going past it would be undefined.
void IncreateTurn() { checkTurn = checkTurn == std::numeric_limits<int>::max() ? 1 : checkTurn + 1; }
bool IsMarked(const NEraseElement& e) { return e.GetCommonValue(NEraseElement::PARTTEN_CHECK_TURN) == checkTurn; }
void Mark(NEraseElement& e) { e.SetCommonValue(NEraseElement::PARTTEN_CHECK_TURN, checkTurn); }

// The object at `co` when it may join a match of `base`, else null.
NEraseElement* Linked(const NEraseMap& map, NCoordinate co, const NEraseElement& base) {
    // The key table is asked first because that is cheap and turns most neighbours down. It is
    // read before any check of the area, so keys must be readable for cells just outside it.
    if (*map.MatchKey(co) != base.matchKey()) return nullptr;
    const auto* cell = map.GetAreaCell(co);
    auto* e = cell ? cell->Get(NElementLayer::OBJECT) : nullptr;
    if (!e || !e->matchKey() || IsMarked(*e)) return nullptr;
    // These pieces may still show the right key but must not be drawn into a match now.
    if (e->GetCommonValue(NEraseElement::FALLING) || e->IsNoRocketTargetMatching()) return nullptr;
    return e;
}

// The groups of a search, one behind the other. Kept, like all scratch lists here, so that a search that finds
// nothing allocates nothing.
struct Groups {
    std::vector<NEraseElement*> elements;
    // Where each group stops in `elements`, exclusive; a group begins where the one before it
    // ends.
    std::vector<size_t> ends;
};
Groups groups;

// Whether a line of three or a square begins at a piece, which every match has somewhere.
bool BeginsAMatch(const uint32_t* key, ptrdiff_t stride) {
    const uint32_t k = *key;  // without a branch: whole rows are looked at together
    const bool right = key[1] == k, up = key[stride] == k;
    // Three to the right, three upwards, or a square with this piece at its lower left. A key of 0
    // never matches, so a run of empty cells is no line.
    return (k != 0) & ((right & (key[2] == k)) | (up & (key[2 * stride] == k)) | (right & up & (key[stride + 1] == k)));
}

void FindLinkedElements(const NEraseMap& map, NEraseElement* base) {
    if (!base || !base->matchKey() || IsMarked(*base) || base->GetCommonValue(NEraseElement::MATCHING) ||
        base->GetCommonValue(NEraseElement::FALLING))
        return;
    static std::vector<NCoordinate> open;
    // The base is neither marked nor added here. It joins when a neighbour looks back at it: in a
    // pair A, B the walk from A finds B, and the walk from B then finds A. A piece without linked
    // neighbours thus leaves no group.
    open.assign(1, base->coordinate);
    const size_t first = groups.elements.size();
    // Bounds the work: at most 200 cells are walked from, and what is still open after that is
    // dropped.
    for (int taken = 0; !open.empty() && taken < 200; ++taken) {
        const NCoordinate from = open.back();
        open.pop_back();
        for (NDirection dir : NEraseDefine::ALL_DIRS)
            for (NCoordinate co = from + dir; auto* e = Linked(map, co, *base); co = co + dir) {
                Mark(*e);
                groups.elements.push_back(e);
                open.push_back(co);
            }
    }
    // A group without a beginning is cut off the list again. Its pieces stay marked, so no later
    // base of this search walks through them a second time.
    if (std::any_of(groups.elements.begin() + static_cast<ptrdiff_t>(first), groups.elements.end(),
                    [&map](const auto* e) { return BeginsAMatch(map.MatchKey(e->coordinate), map.matchStride()); }))
        groups.ends.push_back(groups.elements.size());
    else
        groups.elements.resize(first);
}

bool IsTop(const NEraseElement& e) {
    return e.currentCell && e.currentCell->GetTopElementExceptBubble(NElementLayer::SAND) == &e;
}

// Chooses the cell that the match is centred on. The operated piece comes first, the latest one in
// the match if there are several, then the anchor, each only if nothing covers it. Failing both, a
// random uncovered piece is taken, and if all are covered, the operated piece or the anchor after
// all.
NCoordinate Center(std::vector<NEraseElement*>& match) {
    // Must be read before the shuffle, which changes what stands in front.
    NEraseElement* anchor = match.front();
    const auto isOperated = [](const auto* e) { return e->GetCommonValue(NEraseElement::OPERATED) == 1; };
    const auto last = std::find_if(match.rbegin(), match.rend(), isOperated);
    NEraseElement* operated = last == match.rend() ? nullptr : *last;
    for (auto* e : {operated, anchor})
        if (e && IsTop(*e)) return e->coordinate;
    // Random numbers are used up only on this path; moving the shuffle would change the results of
    // later draws.
    NEraseRandom::ArrayShuffle(match);
    const auto top = std::find_if(match.rbegin(), match.rend(), [](const auto* e) { return IsTop(*e); });
    return (top != match.rend() ? *top : operated ? operated : anchor)->coordinate;
}

// Tries one shape with this piece as its anchor and returns an empty pattern when a cell is
// missing. Nothing is marked until the match is complete, so a failed try leaves its pieces to
// other shapes, and extending lines may run through pieces already in the match.
NErasePattern MatchPattern(const NEraseMap& map, NEraseElement& anchor, const PatternSet& set) {
    if (IsMarked(anchor)) return {};
    static std::vector<NEraseElement*> match, open;
    match.assign(1, &anchor);
    for (NCoordinate offset : set.Offsets()) {
        auto* e = Linked(map, anchor.coordinate + offset, anchor);
        if (!e) return {};
        match.push_back(e);
    }

    open.clear();
    const auto extend = [&](NCoordinate from) {
        for (const auto& line : extensionPatterns) {
            auto* a = Linked(map, from + line.cells[0], anchor);
            auto* b = a ? Linked(map, from + line.cells[1], anchor) : nullptr;
            // Both other cells of the line must link. For a square at (0, 0) to (1, 1) with a like
            // piece at (2, 0), the line from (0, 0) finds (1, 0), which is in the match already,
            // and adds (2, 0).
            if (!b) continue;
            // Linked does not turn down pieces of this match, as they are not marked yet, so
            // duplicates are kept out here.
            for (auto* e : {a, b})
                if (!Contains(match, e) && !Contains(open, e)) open.push_back(e);
        }
    };
    if (set.checkExtension)
        for (size_t i = 0, count = match.size(); i < count; ++i) extend(match[i]->coordinate);
    // Every piece that was added may bring further lines, so this goes on until no new one turns
    // up. A plain three never fills the list and stays as it is.
    while (!open.empty()) {
        match.push_back(open.back());
        open.pop_back();
        extend(match.back()->coordinate);
    }

    static std::vector<NCoordinate> cells;
    cells.clear();
    for (auto* e : match) {
        cells.push_back(e->coordinate);
        // From here on no other shape of this turn can use the piece.
        Mark(*e);
    }
    // The list of cells is reused by the next match, so the pattern refers to what Keep returns
    // instead.
    return {set.name, map.play.Keep(cells), Center(match)};
}

std::span<const NErasePattern> PatternsOfGroups(const NEraseMap& map) {
    static std::vector<NErasePattern> found;
    found.clear();
    size_t begin = 0;
    for (size_t end : groups.ends) {
        // Frees the pieces that the flood has marked; from now on a mark means that a pattern has
        // taken the piece.
        IncreateTurn();
        for (const auto& set : patterns) {
            // A shape needs its anchor besides its offsets: a group of four skips the shapes with
            // four offsets and starts with the lines of four.
            if (end - begin < set.count + 1) continue;
            // Every piece is tried as the anchor before the next shape gets its turn, so an
            // earlier shape wins wherever it lies in the group. In a row of five, only the middle
            // piece fits FIVE_ONE_LINE, and it must be reached before a line of four takes cells.
            for (size_t i = begin; i < end; ++i)
                if (const auto pattern = MatchPattern(map, *groups.elements[i], set)) found.push_back(pattern);
        }
        begin = end;
    }
    return map.play.Keep(found);
}

void BeginSearch() {
    groups.elements.clear();
    groups.ends.clear();
    IncreateTurn();
}

}  // namespace

std::span<const NErasePattern> NPatternUtil::FindErasePatterns(const NEraseMap& map, Elements elements) {
    BeginSearch();
    // Pieces of one group may all be passed in: the first collects the group, and the others are
    // found marked and skipped.
    for (auto* e : elements) FindLinkedElements(map, e);
    return PatternsOfGroups(map);
}

std::span<const NErasePattern> NPatternUtil::FindErasePatterns(const NEraseMap& map) {
    // Saves the flood over the whole area when the keys alone rule a match out.
    if (!MayMatch(map)) return {};
    BeginSearch();
    map.ForEachCell(map.currentSubArea(),
                    [&](NCoordinate co) { FindLinkedElements(map, map.GetElement(co, NElementLayer::OBJECT)); });
    return PatternsOfGroups(map);
}

NErasePattern NPatternUtil::FindOneErasePattern(const NEraseMap& map, Elements elements) {
    const auto found = FindErasePatterns(map, elements);
    const auto strongest =
        std::min_element(found.begin(), found.end(), [](const auto& a, const auto& b) { return a.name < b.name; });
    // The order of PatternName decides which is strongest, the lowest first; among equals the one
    // found first is taken.
    return strongest == found.end() ? NErasePattern() : *strongest;
}

// Looks for a three or a square that holds this cell, threes first. It reads the objects
// themselves and neither uses nor changes marks, so it can be called without starting a search.
// With considerSubArea the other cells must lie in the current area; `co` itself is not tested for
// that.
NPatternUtil::EasyPattern NPatternUtil::FindEasyPattern(const NEraseMap& map, NCoordinate co, bool considerSubArea) {
    const auto matching = [&map](NCoordinate at) -> uint32_t {
        const auto* cell = map.GetCell(at);
        const auto* e = cell && !cell->isFrozen() ? cell->Get(NElementLayer::OBJECT) : nullptr;
        return e ? e->matchKey() : 0;
    };
    const auto key = matching(co);
    // Without this, an empty cell would match its empty neighbours, as both give 0.
    if (!key) return {};
    for (const auto& set : easyPatterns) {
        const auto offsets = set.Offsets();
        const bool fits = std::all_of(offsets.begin(), offsets.end(), [&](NCoordinate offset) {
            return (!considerSubArea || map.IsInArea(co + offset)) && matching(co + offset) == key;
        });
        if (!fits) continue;
        EasyPattern pattern{set.name, {co}};
        // Slot 0 holds the asked cell, so the offsets begin at 1.
        for (size_t i = 0; i < offsets.size(); ++i) pattern.elements[i + 1] = co + offsets[i];
        return pattern;
    }
    return {};
}

// At a glance -----------------------------------------------------------------------------------------------------

bool NPatternUtil::MayMatch(const NEraseMap& map) {
    const auto& area = map.currentSubArea();
    const int width = area.width();
    const auto stride = map.matchStride();
    bool found = false;
    for (int y = area.leftBottom.y; y < area.rightTop.y; ++y) {
        const auto* row = map.MatchKey({area.leftBottom.x, y});
        // Gathers the results instead of stopping at the first hit, which keeps the loop over a
        // row free of branches. The upper bounds of the area are exclusive, but keys up to two
        // cells beyond them are read.
        for (int x = 0; x < width; ++x) found |= BeginsAMatch(row + x, stride);
    }
    return found;
}

// Whether a piece would match at `at`; what lies at `from` lies where the piece was.
static bool MatchesAt(const uint32_t* at, const uint32_t* from, ptrdiff_t stride) {
    const uint32_t key = *from;
    if (!key) return false;
    // In the keys 5 5 7 5, swapping the last two asks whether the 5 from the end matches in the
    // third cell. Its right neighbour is `from`, which then holds the 7, so it is no match, but
    // the two on the left are, and the answer is yes. Reading the table unchanged would count the
    // moved piece as its own neighbour.
    const auto is = [=](ptrdiff_t offset) { return (at + offset == from ? *at : at[offset]) == key; };
    const bool left = is(-1), right = is(1), down = is(-stride), up = is(stride);
    // The cases cover the lines of three with the piece at an end or in the middle, and the four
    // squares around it.
    return (left && (right || is(-2) || (down && is(-stride - 1)) || (up && is(stride - 1)))) ||
           (right && (is(2) || (down && is(-stride + 1)) || (up && is(stride + 1)))) ||
           (up && (down || is(2 * stride))) || (down && is(-2 * stride));
}

bool NPatternUtil::MayMatchAfterSwap(const NEraseMap& map, NCoordinate a, NCoordinate b) {
    const auto *first = map.MatchKey(a), *second = map.MatchKey(b);
    // Either of the two pieces may be the one that matches, so both ends are tested; the table
    // itself stays unswapped.
    return MatchesAt(first, second, map.matchStride()) || MatchesAt(second, first, map.matchStride());
}

// Line of sight ---------------------------------------------------------------------------------------------------

bool NPatternUtil::isExploreBlocked(NCoordinate center, NCoordinate checkPoint, const NEraseMap& map) {
    const auto blocks = [&map](NCoordinate co) {
        const auto* cell = map.GetCell(co);
        return cell && cell->CheckExploreBlock();
    };
    const NCoordinate way = checkPoint - center;
    if (way.x == 0 || way.y == 0) {
        const auto step = NCoordinate::MakeDirection(center, checkPoint);
        for (NCoordinate co = center; co != checkPoint;) {
            co = co + step;
            // A blocker on the checked cell itself does not hide it. From (0, 0) to (0, 3), one at
            // (0, 2) blocks and one at (0, 3) does not; the centre is never tested.
            if (blocks(co)) return co != checkPoint;
        }
        return false;
    }

    // The paths to a cell up to the right; a path is blocked when all its cells are.
    struct Paths {
        NCoordinate way;
        std::array<std::array<NCoordinate, 2>, 3> rows;  // (0, 0): nothing
    };
    static constexpr Paths table[]{
        {{1, 1}, {{{{{0, 1}, {1, 0}}}}}},
        {{1, 2}, {{{{{0, 1}}}, {{{1, 1}}}}}},
        {{2, 1}, {{{{{1, 0}}}, {{{1, 1}}}}}},
        {{2, 2}, {{{{{1, 0}, {0, 1}}}, {{{1, 1}}}, {{{2, 1}, {1, 2}}}}}},
        {{1, 3}, {{{{{0, 1}}}, {{{1, 2}}}, {{{1, 1}, {0, 2}}}}}},
        {{3, 1}, {{{{{1, 0}}}, {{{2, 1}}}, {{{1, 1}, {2, 0}}}}}},
    };
    for (const auto& paths : table) {
        // Only the distances are compared, so one entry serves all four quarters.
        if (paths.way != NCoordinate{std::abs(way.x), std::abs(way.y)}) continue;
        return std::any_of(paths.rows.begin(), paths.rows.end(), [&](const auto& row) {
            // A row that starts with (0, 0) is unused and must be passed over, or it would count
            // as fully blocked. One row with all its cells blocking is enough: for (1, 1) both
            // neighbours must block, for (1, 2) either (0, 1) or (1, 1) alone does.
            return row[0] != NCoordinate::zero && std::all_of(row.begin(), row.end(), [&](NCoordinate offset) {
                       if (offset == NCoordinate::zero) return true;
                       // Mirrors the offset into the real quarter: on the way (-1, 2), the entry's
                       // (1, 1) becomes (-1, 1).
                       return blocks(center +
                                     NCoordinate{way.x < 0 ? -offset.x : offset.x, way.y < 0 ? -offset.y : offset.y});
                   });
        });
    }
    // Slanted ways that the table does not hold, such as (2, 3), count as open.
    return false;
}
