// How a board falls: where each cell gets its refill from, and one turn of moves by one cell.
#include <algorithm>
#include <limits>

#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "match3/model/EraseElements.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseMap.h"
#include "match3/model/NEraseMapExtraData.h"

// Both pauses are counted on dropTurn, which DropOneTurn raises by one per call. A cell that gives
// its element away in turn 10 gets dropTurn 13, sits out turns 11 and 12 and can be filled again
// in turn 13. A generator cell that made something in turn 10 can make the next element in turn
// 17.
static constexpr int dropPause = 3;    // turns that a cell waits after it gave its element away
static constexpr int createPause = 7;  // turns between two elements of a generator
static constexpr int forcedCount = 3;  // of a colour that generators are pushed towards

// The order matters: where two neighbours drain into the same cell, GetTopAirCoordinate takes the
// first match in this list, and GetTopCoordinate takes its steps in this order.
static constexpr std::array sides{NDirection::BOTTOM, NDirection::LEFT, NDirection::RIGHT, NDirection::TOP};

// Walls -----------------------------------------------------------------------------------------------------------

bool NEraseMap::IsCellHaveBamboo(NCoordinate co, NDirection dir) const {
    // A wall is stored once, on the lower or left edge of a cell, so the right and top edges are
    // looked up in the neighbour. With the neighbour outside the box the answer is false, so the
    // rim of the page counts as open. Diagonal directions fall through to false too.
    if (!IsInBox(co) || !IsInBox(co + dir)) return false;
    switch (dir) {
        case NDirection::LEFT:
            return bambooVList.Get(co);
        case NDirection::RIGHT:
            return bambooVList.Get(co + dir);
        case NDirection::TOP:
            return bambooHList.Get(co + dir);
        case NDirection::BOTTOM:
            return bambooHList.Get(co);
        default:
            return false;
    }
}

// Yields the cell that stores the wall, not just whether there is one. For (2,3) and (3,3) the
// holder is (3,3), and its left edge is asked. Cells that are equal, outside the box or not in one
// row or column give nothing.
std::optional<NCoordinate> NEraseMap::GetCoHaveBambooBetween(NCoordinate a, NCoordinate b) const {
    if (!IsInBox(a) || !IsInBox(b) || a == b || (a.x != b.x && a.y != b.y)) return {};
    const bool isRow = a.y == b.y;
    const NCoordinate holder{std::max(a.x, b.x), std::max(a.y, b.y)};  // the cell to the right, or above
    if (!GetBamboo(holder, !isRow)) return {};
    return holder;
}

bool NEraseMap::HasBambooBetween(NCoordinate a, NCoordinate b) const {
    return GetCoHaveBambooBetween(a, b).has_value();
}

bool NEraseMap::ifBambooNeighborOfCoInCos(NCoordinate co, std::span<const NCoordinate> cos, NDirection dir) {
    return Contains(cos, co + dir);
}

// Whether one of the two ways around the corner from `side` to `co` is open.
bool NEraseMap::IsBambooFree(NCoordinate co, NDirection dropDir, NCoordinate side, NDirection sideDir) const {
    if (!HasElementGroupByInit(NElementGroup::BAMBOO)) return true;
    // For a cell (4,4) that falls down and a side (3,5), the first way goes down to (3,4) and then
    // right, and the second goes right to (4,5) and then down. One wall on a way closes it, so it
    // takes a wall on both ways to stop the slide.
    const bool isFirstWalled = IsCellHaveBamboo(co, sideDir) || IsCellHaveBamboo(side, dropDir);
    const bool isSecondWalled =
        IsCellHaveBamboo(side, NEraseDefine::OppDir(sideDir)) || IsCellHaveBamboo(co, NEraseDefine::OppDir(dropDir));
    return !isFirstWalled || !isSecondWalled;
}

// Sources ---------------------------------------------------------------------------------------------------------

// The neighbour that drains into a cell, or invalid.
NCoordinate NEraseMap::GetTopAirCoordinate(NCoordinate co) const {
    // The cell's own direction is skipped, or two cells that face each other would be taken for
    // each other's source.
    const auto own = GetCellDirection(co, true);
    for (NDirection side : sides)
        if (side != own && GetCellDirection(co + side, true) == NEraseDefine::OppDir(side)) return co + side;
    return NCoordinate::invalid;
}

// Finds the cell that refills `co` without a slide. A source that DecideDropState has already
// stored is returned as it is, before worm holes or neighbours are looked at. `type` tells how the
// element travels and means something only when a valid coordinate comes back.
NCoordinate NEraseMap::GetTopCoordinate(NCoordinate co, NEraseTopType& type, bool considerWorm) const {
    type = NEraseTopType::REAL;
    const auto* cell = GetCell(co);
    if (!cell) return NCoordinate::invalid;
    if (cell->top != NCoordinate::invalid) {
        type = cell->topType;
        return cell->top;
    }
    NCoordinate source;
    if (considerWorm && GetHoleHead(co, source)) {
        type = NEraseTopType::TRANS;
        return source;
    }

    source = co;
    const auto own = GetCellDirection(co, true);
    for (NDirection side : sides) {
        const NCoordinate next = source + side;
        if (side == own || GetCellDirection(next, true) != NEraseDefine::OppDir(side)) continue;
        // Past a frozen or walled neighbour the search steps on in the remaining directions.
        const auto* neighbor = GetCell(next);
        // A neighbour without a cell counts as not open as well, so the search moves on from it.
        // If no later direction fits, the last place reached is kept as the source, and an air
        // cell among these is followed up by the loop below.
        const bool isOpen = neighbor && !neighbor->isFrozen() && !HasBambooBetween(next, source);
        source = next;
        if (isOpen) break;
    }
    if (source == co) return NCoordinate::invalid;

    // Air can lead in a circle.
    for (size_t steps = 0; IsAirCell(source); ++steps) {
        type = NEraseTopType::AIR;
        // A path that repeats no air cell has left the air after at most as many steps as there
        // are air cells. With three of them, still being in air after the third step means a
        // circle, and the search ends with invalid.
        source = steps < airCells().size() ? GetTopAirCoordinate(source) : NCoordinate::invalid;
        if (source == NCoordinate::invalid) break;
    }
    return source;
}

// The generator that feeds a free cell, or invalid.
NCoordinate NEraseMap::GetSourceCoord(const NEraseCell& cell) const {
    // When everything falls straight, DecideDropState has handed the generator down from cell to
    // cell, so it can be read off directly. Otherwise the loop walks upstream until it meets a
    // generator or a cell that knows its own. The step limit of one per cell of the page ends
    // walks that go in a circle.
    if (fallsStraight) return cell.generator;
    const auto* at = &cell;
    for (int steps = width() * height(); at && steps > 0; --steps) {
        if (creator.IsGenPosition(at->coordinate)) return at->coordinate;
        if (at->generator != NCoordinate::invalid) return at->generator;
        const NEraseCell* source = nullptr;
        for (NDirection side : NEraseDefine::ALL_DIRS) {
            const auto* next = GetCell(at->coordinate + side);
            const bool drains = next && next->dropDirection() == NEraseDefine::OppDir(side);
            if (!source && drains && next->dropState != NCellDropState::BLOCK) source = next;
        }
        at = source;
    }
    return NCoordinate::invalid;
}

// The generator whose settings a cell uses to make its own elements, or invalid.
NCoordinate NEraseMap::GeneratorOf(const NEraseCell& cell) const {
    NCoordinate co = cell.coordinate;
    // A cell refilled through a worm hole makes nothing itself, even on a generator position, so
    // this test has to come before the next one.
    if (cell.topType == NEraseTopType::TRANS) return NCoordinate::invalid;
    if (creator.IsGenPosition(co)) return co;
    if (!isBigMap() || hasOwnDropDirections) return NCoordinate::invalid;

    // The top cell of a column of the visible area feeds itself while the area above is closed.
    if (!IsInArea(co) || cell.isFrozen() || cell.dropState != NCellDropState::BLOCK) return NCoordinate::invalid;
    const int top = currentSubArea().rightTop.y;
    for (int y = co.y + 1; y < top; ++y)
        if (GetCell(co.x, y)) return NCoordinate::invalid;
    // An element that can fall in from just above the visible area goes first. Making a new one
    // here as well would fill the cell that it is about to enter.
    const auto* above = GetCell(co.x, top);
    if (above && !above->isFrozen() && above->GetDropControlElement()) return NCoordinate::invalid;
    // The nearest generator further up the column lends its settings, but Generate puts the new
    // element into the cell itself.
    while (++co.y < height())
        if (creator.IsGenPosition(co)) return co;
    return NCoordinate::invalid;
}

// Slides ----------------------------------------------------------------------------------------------------------

static bool IsPiece(NElementGroup group) {
    return group == NElementGroup::NORMAL || NEraseDefine::IsSpecialElement(group);
}

// These groups hold the contents of a cell against a slide. FallStraight does not ask this
// question.
static bool IsStuck(const NEraseCell& cell) {
    return cell.HasElementGroup(NElementGroup::JELLY) || cell.HasElementGroup(NElementGroup::PUDDING) ||
           cell.HasElementGroup(NElementGroup::ICE);
}

bool NEraseMap::SlidesFreely() const { return play.extraData && play.extraData->EnableSlideDrop; }

// Decides whether a free side cell makes its neighbour free too. The answer hangs on the pieces
// that lie there now, which is why DecideDropState asks it through SeePieces.
bool NEraseMap::SideCellCouldFall(const NEraseCell& cell) const {
    if (SlidesFreely()) return true;
    return !IsStuck(cell) && std::ranges::any_of(cell.Elements(NElementLayer::FLAP, NElementLayer::SAND),
                                                 [](const auto* e) { return e && IsPiece(e->group()); });
}

// Chooses the elements that go along in a slide: normal and special pieces, and a bubble when the
// object in its cell is such a piece. The rest stays behind in the side cell.
bool NEraseMap::CouldElementSlideDrop(const NEraseElement& element, const NEraseCell& cell) {
    if (IsStuck(cell)) return false;
    if (IsPiece(element.group())) return true;
    const auto* object = cell.Get(NElementLayer::OBJECT);
    return element.group() == NElementGroup::BUBBLE && object && IsPiece(object->group());
}

// Drop states -----------------------------------------------------------------------------------------------------

// Where a cell that falls in a direction may be refilled from aslant, and the way from there.
struct SideSource {
    NDirection from, way;
};
// The position in the array becomes the index into topSides and sideDir, and later the sideIndex
// of Slide. For a cell (4,4) that falls down, entry 0 is the source (3,5) with the way LEFT and
// entry 1 is (5,5) with the way RIGHT.
static std::array<SideSource, 2> SideSources(NDirection drop) {
    using enum NDirection;
    switch (drop) {
        case TOP:
            return {{{LEFT_BOTTOM, LEFT}, {RIGHT_BOTTOM, RIGHT}}};
        case LEFT:
            return {{{RIGHT_TOP, TOP}, {RIGHT_BOTTOM, BOTTOM}}};
        case RIGHT:
            return {{{LEFT_TOP, TOP}, {LEFT_BOTTOM, BOTTOM}}};
        default:
            return {{{LEFT_TOP, LEFT}, {RIGHT_TOP, RIGHT}}};
    }
}

void NEraseMap::UpdateDropState() {
    if (!isDropStateDirty) return;
    isDropStateDirty = false;
    // This has to run before seenPieces is cleared, because it puts the recorded questions again.
    // When the answers and the basis are the same as last time, the old states still hold and the
    // passes below are saved.
    if (!HasDropBasisChanged()) return;
    seenPieces.clear();
    for (int y = 0; y < height(); ++y)
        for (auto* cell : Row(y))
            if (cell) cell->InitSide();

    // Cells wait for the state of their sources. Sources that wait for each other are decided by a last pass.
    for (bool isLast = false, isPending = true; isPending;) {
        bool isAnyDecided = false;
        isPending = false;
        // Going from the top row down, a cell that falls downwards meets a source that was decided
        // earlier in the same pass, so a plain board needs a single pass.
        for (int y = height() - 1; y >= 0; --y)
            for (auto* cell : Row(y)) {
                if (!cell || cell->dropState != NCellDropState::UNKNOW) continue;
                DecideDropState(*cell);
                if (isLast && cell->dropState == NCellDropState::UNKNOW) cell->dropState = NCellDropState::BLOCK;
                (cell->dropState == NCellDropState::UNKNOW ? isPending : isAnyDecided) = true;
            }
        // A pass that settles nothing would repeat for ever. The next one therefore turns whatever
        // stays unknown into BLOCK, which also lets the cells after it be decided, and the loop
        // ends.
        isLast = !isAnyDecided;
    }
}

// What comes and goes is mostly pieces, which few states hang on.
bool NEraseMap::HasDropBasisChanged() {
    bool hasChanged = false;
    dropBasis.resize(static_cast<size_t>(width()) * height());
    auto basis = dropBasis.begin();
    for (int y = 0; y < height(); ++y)
        for (const auto* cell : Row(y)) {
            // Packs what the states depend on into bits: 1 for a cell that exists, 2 for one that
            // can drop, 4 for a frozen one. An open cell that can drop gives 3, and a gap gives 0.
            const uint8_t now = cell ? 1 | cell->canDrop() << 1 | cell->isFrozen() << 2 : 0;
            // There is no early exit on a difference, as the whole basis has to be brought up to
            // date for the next comparison.
            hasChanged |= std::exchange(*basis++, now) != now;
        }
    return hasChanged || std::any_of(seenPieces.begin(), seenPieces.end(), [this](const auto& seen) {
               return (this->*seen.question)(*seen.cell) != seen.answer;
           });
}

// Asks about the pieces of a cell for its neighbour's state.
bool NEraseMap::SeePieces(PieceQuestion question, const NEraseCell& cell) {
    const bool answer = (this->*question)(cell);
    // The question is kept along with its answer, so that HasDropBasisChanged can ask it again and
    // notice when a piece has come or gone.
    seenPieces.push_back({question, &cell, answer});
    return answer;
}

bool NEraseMap::HasFalling(const NEraseCell& cell) const { return cell.GetDropControlElement(); }

// Leaves it unknown while it hangs on a cell that is not decided yet.
void NEraseMap::DecideDropState(NEraseCell& cell) {
    using enum NCellDropState;
    const NCoordinate co = cell.coordinate;
    const auto feed = [&cell](NCoordinate generator) {
        cell.generator = generator;
        cell.dropState = FREE;
    };
    // BLOCK is the answer for the early return below and for a cell that finds no source. A cell
    // that comes back after being unknown starts from here again.
    cell.dropState = BLOCK;
    if (!cell.canDrop()) return;
    NCoordinate entrance;
    // A generator position that is also the exit of a worm hole is not fed by itself. It takes its
    // elements from the hole through the code below.
    if (creator.IsGenPosition(co) && !GetHoleHead(co, entrance)) return feed(co);

    bool isPending = false;
    auto type = NEraseTopType::REAL;
    const NCoordinate top = fallsStraight ? co + NDirection::TOP : GetTopCoordinate(co, type, true);
    const auto* source = GetCell(top);
    if (source && (type == NEraseTopType::TRANS || !IsWalledOff(co, top))) {
        // The source is stored even when it is blocked, since FallStraight can still take what
        // lies in it now.
        cell.top = top;
        cell.topType = type;
        if (source->dropState == FREE) return feed(GetSourceCoord(*source));
        isPending = source->dropState == UNKNOW;
        // The cell does not wait for an undecided worm hole source. It is free if something that
        // falls lies there at the moment and blocked otherwise, so a hole that leads back to its
        // own column cannot hold up the passes.
        if (isPending && type == NEraseTopType::TRANS && source->canDrop()) {
            if (SeePieces(&NEraseMap::HasFalling, *source)) cell.dropState = FREE;
            return;
        }
    }

    const auto drop = cell.dropDirection();
    const auto sources = SideSources(drop);
    bool isDecided = false;
    for (size_t j = 0; j < sources.size(); ++j) {
        const NCoordinate from = co + sources[j].from;
        const auto* side = GetCell(from);
        if (!side || !IsBambooFree(co, drop, from, sources[j].way)) continue;
        const auto sideDrop = side->dropDirection();
        // A side that falls another way counts only if it moves towards this cell. For the cell
        // (4,4) and the side (3,5) the difference is (1,-1): falling right gives 1 and is kept,
        // falling left or up gives -1 and is skipped.
        if (sideDrop != drop && NCoordinate::Dot(co - from, NCoordinate::zero + sideDrop) <= 0) continue;
        cell.topSides[j] = from;
        cell.sideDir[j] = sources[j].way;
        // This comes after the side is recorded, so that a cell freed by its first side still
        // knows the second one, and Slide can take turns between them.
        if (cell.dropState == FREE) return;
        isPending |= side->dropState == UNKNOW;
        if (side->dropState != FREE) continue;
        // A free side settles the matter even if its pieces cannot slide now. The cell then stays
        // blocked instead of waiting for the other side.
        isDecided = true;
        if (SeePieces(&NEraseMap::SideCellCouldFall, *side)) feed(GetSourceCoord(*side));
    }
    if (isPending && !isDecided) cell.dropState = UNKNOW;
}

// The wall that counts lies on the edge of the cell further up or to the right.
bool NEraseMap::IsWalledOff(NCoordinate co, NCoordinate top) const {
    // `top` need not be a direct neighbour, as the search can step past cells or through air. A
    // single wall is asked for all the same: for the cell (4,4) and any source straight above it,
    // the lower edge of that source.
    if (!HasElementGroupByInit(NElementGroup::BAMBOO)) return false;
    if (top.x > co.x) return GetBamboo(top, false);
    if (top.y < co.y) return GetBamboo(co, true);
    return top.x == co.x ? GetBamboo(top, true) : GetBamboo(co, false);
}

// Holes alone do not make a board unstable. What counts is a hole that can still be filled, from a
// free source or by making its own element. The states must be current before they are read.
bool NEraseMap::IsDropStable() {
    UpdateDropState();
    for (int y = 0; y < height(); ++y) {
        if (!HasHoles(y)) continue;
        for (const auto* cell : Row(y)) {
            if (!cell || !cell->IsHole() || !cell->canDrop()) continue;
            if (cell->dropState == NCellDropState::FREE || GeneratorOf(*cell) != NCoordinate::invalid) return false;
        }
    }
    return true;
}

// One tick --------------------------------------------------------------------------------------------------------

const std::vector<NEraseElement*>& NEraseMap::DropOneSeg(bool& isDropFinished, bool isInBonus) {
    UpdateDropState();
    if (restlessTurns >= MaxRestlessTurns()) {
        // Pieces can be led in a circle, and a cell can wait for what never comes. Such a page stays as it lies.
        if (!isAtRest) LogError("NEraseMap: the pieces do not come to rest");
        dropList.clear();
        isDropFinished = isAtRest = true;
        return dropList;
    }
    DropOneTurn(isInBonus);
    // Whatever moves in a turn fills a hole, so hasHoles is true after such a turn and the board
    // is then examined afresh. Being finished is not yet being at rest: rest also needs a turn in
    // which nothing moved.
    isDropFinished = !hasHoles || IsDropStable();
    isAtRest = isDropFinished && dropList.empty();
    restlessTurns += !isAtRest;
    if (dropList.empty()) return dropList;
    if (isDropFinished) {
        continueDropTimes = 0;
        CheckCollection();
    }
    // During a long fall, collection items would otherwise have to wait for its end. On a board 9
    // cells high the check comes when the count of turns with moves reaches 18.
    if (++continueDropTimes >= 2 * height()) {
        continueDropTimes = 0;
        CheckCollection();
    }
    return dropList;
}

void NEraseMap::DropOneTurn(bool isInBonus) {
    dropList.clear();
    hasHoles = false;
    ++dropTurn;
    // Collects the earliest later turn in which a pausing cell is ready or a waiting one should be
    // asked again. It stays at the maximum when nothing waits for the clock.
    nextDropTurn = std::numeric_limits<uint32_t>::max();
    const auto isPausing = [this](uint32_t until) {
        if (until <= dropTurn) return false;
        nextDropTurn = std::min(nextDropTurn, until);
        return true;
    };
    // Worked out once, before anything moves, and handed to Generate by reference, so that the
    // generators of this turn share one count.
    auto forced = ForcedColour();
    for (int y = 0; y < height(); ++y) {
        if (!HasHoles(y)) continue;
        waiting.clear();
        for (auto* cell : Row(y)) {
            if (!cell || !cell->IsHole() || !cell->canDrop()) continue;
            // Set before the pauses are tested, so that a hole which is merely pausing still keeps
            // the board from counting as full.
            hasHoles = true;
            if (cell->IsBlocked() || isPausing(cell->dropTurn)) continue;
            if (const auto generator = GeneratorOf(*cell); generator != NCoordinate::invalid) {
                if (!isPausing(cell->createTurn)) Generate(*cell, generator, forced, isInBonus);
            } else if (!FallStraight(*cell)) {
                waiting.push_back(cell);
            }
        }
        // Turn 1 starts with side 0, turn 2 with side 1, and so on, so that neither side is
        // favoured over time.
        const size_t first = (dropTurn - 1) % 2;
        for (size_t side : {first, 1 - first})
            for (size_t i = waiting.size(); i-- > 0;) {
                if (!Slide(*waiting[i], side)) continue;
                // It waits for this side. The next turn asks the other one first.
                if (side == first && waiting[i]->IsHole()) nextDropTurn = dropTurn + 1;
                waiting.erase(waiting.begin() + i);
            }
    }
}

// Whether generators should be pushed towards a colour, and by how many pieces.
NEraseMap::Forced NEraseMap::ForcedColour() {
    // A cell that is emptied in this turn pauses, so these are all that can make something in it.
    const bool isAnyReady = isBigMap() || std::any_of(creator.genPositions().begin(), creator.genPositions().end(),
                                                      [this](const auto& position) {
                                                          const auto* cell = GetCell(position.x, position.y);
                                                          return cell && cell->IsHole() && cell->createTurn <= dropTurn;
                                                      });
    if (!isAnyReady) return {};

    std::array<int, NEraseDefine::normalElementNames.size()> counts{};
    bool hasSpecial = false;
    for (int x = areaXBegin(); x <= areaXEnd(); ++x)
        for (int y = areaYBegin(); y <= areaYEnd(); ++y) {
            const auto* object = GetElement({x, y}, NElementLayer::OBJECT);
            if (!object) continue;
            const auto name = object->name();
            hasSpecial |= NEraseDefine::IsSpecialElement(name);
            if (!NEraseDefine::IsNormalElement(name)) continue;
            // The index relies on the normal colours following NORMAL_A in the enum without a gap.
            int& count = counts[static_cast<int>(name) - static_cast<int>(NElementName::NORMAL_A)];
            if (++count >= forcedCount) return {};  // nearly always, and soon
        }
    const auto name = GetPossibleElementName(counts);
    if (name == NElementName::NULL_) return {};
    const int count = counts[static_cast<int>(name) - static_cast<int>(NElementName::NORMAL_A)];
    // A special element on the board stands in for one piece. With one piece of the colour and a
    // special element, 3 - 1 - 1 = 1 is forced. With two and a special element the result is 0,
    // and Generate forces nothing.
    return {name, forcedCount - count - hasSpecial};
}

// A colour of which the empty cells could complete three, or NULL.
NElementName NEraseMap::GetPossibleElementName(std::span<const int> counts) {
    emptyCells.Clear(0);
    ForEachCell(currentSubArea(), [this](NCoordinate co) {
        const auto* cell = GetCell(co);
        // emptyCells is used as a tally: the entry at a generator's position counts the empty
        // cells of the area that this generator feeds.
        if (cell && !cell->Get(NElementLayer::OBJECT) && creator.IsGenPosition(cell->generator))
            emptyCells.Set(cell->generator, emptyCells.Get(cell->generator) + 1);
    });

    auto colours = NEraseDefine::normalElementNames;
    for (int i = static_cast<int>(colours.size()) - 1; i > 0; --i)
        std::swap(colours[i], colours[Random::Range(0, i + 1)]);
    auto possible = NElementName::NULL_;
    for (NElementName colour : colours) {
        int room = 0;
        for (const auto& position : creator.genPositions())
            if (creator.creators[position.creator].Drops(colour)) room += emptyCells.Get(position.x, position.y);
        const int count = counts[static_cast<int>(colour) - static_cast<int>(NElementName::NORMAL_A)];
        // There is no break, so the last colour that fits wins, and the shuffle above makes the
        // choice vary. A colour with one piece on the board needs room for two more, added up over
        // the generators that can drop it.
        if (room >= forcedCount - count) possible = colour;
    }
    return possible;
}

void NEraseMap::Generate(NEraseCell& cell, NCoordinate generator, Forced& forced, bool isInBonus) {
    NEraseElementCreator::Drop drop;
    // Preplaced elements come before the push towards a colour, and they do not use up its count.
    if (forced.count >= 1 && !creator.IsPreplacedCoord(generator, isInBonus)) {
        drop.name = forced.name;
        --forced.count;
    } else {
        drop = creator.DropElement(*this, generator, isInBonus);
    }
    if (drop.param.empty()) drop.param = GetElementParam(drop.name);
    // A fork goes only to a normal piece that has no parameter of its own, and bakeCakeImgNum
    // keeps their number within MaxForks.
    if (drop.param.empty() && NEraseDefine::IsNormalElement(drop.name) && hasBakeCake() &&
        bakeCakeImgNum < MaxForks()) {
        ++bakeCakeImgNum;
        drop.param = NEraseDefine::bakeCakeForkElePara;
    }
    auto* element = NEraseElementFactory::Create(play, drop.name, drop.param);
    element->isCycleDrop = drop.isCycleDrop;
    const bool isSpecial = drop.creator && drop.creator->creatorType == CreatorType::Special;
    DoOneDrop(*element, cell.coordinate, cell.coordinate, NEraseDropType::GENERATE, isSpecial);
    if (element->group() == NElementGroup::NORMAL)
        if (const auto jelly = creator.RollJelly(cell.coordinate); jelly != NElementName::NULL_)
            DoOneDrop(*NEraseElementFactory::Create(play, jelly), cell.coordinate, cell.coordinate,
                      NEraseDropType::GENERATE, false);
    isDropStateDirty |= !cell.canDrop();  // it stays there, and what lies below is refilled from the sides
    cell.createTurn = dropTurn + createPause;
}

// The elements of a cell that fall together.
template <class Action>
static void ForEachFalling(const NEraseCell& cell, Action action) {
    for (auto* element : cell.Elements(NElementLayer::ROPE, NElementLayer::OBJECT))
        if (element) action(*element);
}

static bool IsFalling(const NEraseElement& element) { return element.GetCommonValue(NEraseElement::FALLING) != 0; }

void NEraseMap::PauseAfterDrop(NEraseCell& emptied) {
    emptied.dropTurn = dropTurn + dropPause;
    // The row of the emptied cell may already have been handled in this turn, so its pause has to
    // be entered here instead of waiting for isPausing.
    nextDropTurn = std::min(nextDropTurn, emptied.dropTurn);
}

// False when the cell has to look aside.
bool NEraseMap::FallStraight(NEraseCell& cell) {
    auto* top = GetCell(cell.top);
    if (!top || !top->canDrop() || top->Get(NElementLayer::OBJECT, NCellShape::SOUTH)) return false;
    const auto* leader = top->GetDropControlElement();
    // An empty source is worth waiting for if it is blocked for now or will be refilled itself.
    // Otherwise the cell looks aside.
    if (!leader) return top->IsBlocked() || top->dropState == NCellDropState::FREE;
    if (top->IsBlocked() || IsFalling(*leader)) return true;
    const auto type = cell.topType == NEraseTopType::AIR     ? NEraseDropType::AIR
                      : cell.topType == NEraseTopType::TRANS ? NEraseDropType::TRANS
                                                             : NEraseDropType::NORMAL;
    ForEachFalling(*top,
                   [&](NEraseElement& element) { DoOneDrop(element, top->coordinate, cell.coordinate, type, false); });
    PauseAfterDrop(*top);
    return true;
}

// True when the cell has nothing left to wait for.
bool NEraseMap::Slide(NEraseCell& cell, size_t sideIndex) {
    auto* side = GetCell(cell.topSides[sideIndex]);
    if (!side) return false;
    const auto* own = GetCell(side->coordinate + side->dropDirection());  // the side falls there first
    // For a side (3,5) that falls down, this is (3,4). While that cell is a hole with a supply of
    // its own, the side is left to it and the other side may be asked.
    if (own && own->IsHole() && own->dropState == NCellDropState::FREE) return false;
    if (!side->canDrop()) return false;
    const auto* leader = side->GetDropControlElement();
    if (!leader) return side->IsBlocked();
    if (IsFalling(*leader) || side->IsBlocked() ||
        !IsBambooFree(cell.coordinate, cell.dropDirection(), side->coordinate, cell.sideDir[sideIndex]))
        return false;
    std::array<NEraseElement*, static_cast<size_t>(NElementLayer::COUNT)> sliding;  // before the cell changes
    size_t count = 0;
    ForEachFalling(*side, [&](NEraseElement& element) {
        // Collected first, because the test for a bubble looks at the object in the same cell,
        // which could already have moved if the elements were dropped one by one.
        if (SlidesFreely() || CouldElementSlideDrop(element, *side)) sliding[count++] = &element;
    });
    for (size_t i = 0; i < count; ++i)
        DoOneDrop(*sliding[i], side->coordinate, cell.coordinate, NEraseDropType::NORMAL, false);
    PauseAfterDrop(*side);
    return true;
}

void NEraseMap::DoOneDrop(NEraseElement& element, NCoordinate from, NCoordinate to, NEraseDropType type,
                          bool isSpecialDrop) {
    // A preset target stops being valid once the contents of its cell change, be it by leaving or
    // by arriving.
    if (!presetPlaneTargets.empty())
        std::erase_if(presetPlaneTargets, [&](NCoordinate co) { return co == from || co == to; });
    const bool isGenerated = type == NEraseDropType::GENERATE;
    if (type == NEraseDropType::NORMAL && isBigMap() && IsInArea(to) && !IsInArea(from))
        type = NEraseDropType::ENTER_SUBAREA;

    // A generated element comes from no cell, so there is nothing to remove. For it `from` equals
    // `to`.
    if (!isGenerated) GetCell(from)->Remove(element.layer());
    element.SetCommonValue(NEraseElement::GENERATED_THIS_TURN, isGenerated);
    SetElement(to, element, true);
    auto& moves = element.dropInfo;
    if (type == NEraseDropType::AIR || type == NEraseDropType::TRANS) {
        const NCoordinate entry = type == NEraseDropType::AIR ? GetTopAirCoordinate(to)
                                                              : to + NEraseDefine::OppDir(GetCell(to)->dropDirection());
        // A jump is recorded as two moves, one out of the old cell and one into the new. Through a
        // worm hole from (4,8) to (4,2), both falling down, these are (4,8) to (4,7) and (4,3) to
        // (4,2).
        moves.AddDrop(from, from + GetCell(from)->dropDirection(), 1, type);
        moves.AddDrop(entry, to, 2, type);
    } else {
        moves.AddDrop(from, to, isSpecialDrop, type);
    }
    if (!Contains(dropList, &element)) dropList.push_back(&element);
}

// Turns some of the new elements into collection items, one in a column.
void NEraseMap::CheckCollection() {
    auto& items = creator.collectionCreator;
    if (!items.needDrop()) return;
    // Both limits hold at once. With min 2, one item on the board, total 5 and 3 dropped, this is
    // min(1, 2) = 1. With all 5 dropped it is 0 and nothing is turned.
    int left = std::min(items.min - CountElementOfGroup(NElementGroup::COLLECTION, NElementLayer::OBJECT),
                        items.total - items.droped);
    if (left < 1) return;
    std::vector<bool> isColumnUsed(width());
    for (auto* element : dropList) {
        const bool isNew = element->GetCommonValue(NEraseElement::GENERATED_THIS_TURN) == 1;
        // The mark is cleared as it is read, so an element is considered as new just once.
        element->SetCommonValue(NEraseElement::GENERATED_THIS_TURN, 0);
        if (!isNew || element->layer() != NElementLayer::OBJECT || !element->dropInfo.hasMove() ||
            !creator.IsCollectionGenPosition(element->dropInfo.currentMove().from) || left-- < 1)
            continue;
        if (isColumnUsed[element->coordinate.x] || items.elements.empty()) continue;
        isColumnUsed[element->coordinate.x] = true;
        element->ReplaceElement(items.RollName());
        element->currentCell->UpdateState();
        items.AddDrops(1);
    }
}
