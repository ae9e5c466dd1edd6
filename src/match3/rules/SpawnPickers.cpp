/*
 * Finds cells and elements on the current board for the rules that add, spread or collect
 * something. The pickers for new things filter the cells, then draw at random among the best or
 * among weighted candidates; the finders scan the sub-area and return lists that lie in the play's
 * memory. GenIce and GenSpreadSand start from cells handed in by the caller, in the form that
 * GetIceBergs and GetSpreadSands deliver. Where nothing fits, the answer is an invalid coordinate,
 * a default NewIce or an empty list.
 */
#include "match3/rules/SpawnPickers.h"

#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseMap.h"
#include "match3/model/NEraseRandom.h"

// Cells for something new -----------------------------------------------------------------------------------------

static bool IsPlain(const NEraseElement* element) { return element && element->group() == NElementGroup::NORMAL; }
// A piece that is already part of a match is not free, as something new put there would get in the
// way of it.
static bool IsFreePiece(const NEraseElement* element) {
    return IsPlain(element) && !element->GetCommonValue(NEraseElement::MATCHING);
}

// One of the cells with the highest weight that pass a test.
template <class Test, class Weight>
static NCoordinate PickHeaviest(const NEraseMap& map, Test test, Weight weight) {
    // The list is needed only until one cell is drawn. What leaves this function is a coordinate
    // by value, not a span into the list.
    const ErasePlay::Trial scratch(map.play);
    PlayList<NCoordinate> best(map.play);
    int highest = 0;
    map.ForEachCell(map.currentSubArea(), [&](NCoordinate co) {
        const auto* cell = map.GetCell(co);
        if (!cell || !test(*cell, cell->GetTopElement(NElementLayer::SAND))) return;
        const int own = weight(co);
        // The first cell that passes sets the mark whatever its weight, so weights of zero or less
        // work too. Weights 2, 5, 5 put the first cell in the list, drop it at the first 5 and
        // leave two cells to draw from.
        if (best.empty() || own > highest) {
            best.clear();
            highest = own;
        }
        if (own == highest) best.push_back(co);
    });
    return best.empty() ? NCoordinate::invalid : NEraseRandom::RandomElement(best);
}

// Looks for a free piece in an unfrozen cell first and turns to cells without a top element only
// if there is none. The row, the center, the collect points and the exceptions are checked in both
// rounds, the frost only in the first.
NCoordinate NMapPickeUtil::CollectionGen(const NEraseMap& map, NCoordinate center, Cells except) {
    const auto pick = [&](auto test, int firstRow) {
        const auto isAllowed = [&](const NEraseCell& cell, const NEraseElement* top) {
            const NCoordinate co = cell.coordinate;
            return co.y >= firstRow && co != center && !Contains(map.collectPoints(), co) && !Contains(except, co) &&
                   test(cell, top);
        };
        return PickHeaviest(map, isAllowed, [&map](NCoordinate co) { return map.GetCollectionGenWeight(co.x, co.y); });
    };
    // Items never begin in the last row: they would be collected at once.
    const int firstRow = map.areaYBegin() + 1;
    const auto piece =
        pick([](const auto& cell, const auto* top) { return !cell.isFrozen() && IsFreePiece(top); }, firstRow);
    if (piece != NCoordinate::invalid) return piece;
    return pick([](const auto&, const auto* top) { return !top; }, firstRow);
}

// Works in two rounds like CollectionGen, but frozen cells are barred from both, and NORMAL_F is
// never replaced. Rows and collect points do not matter here.
NCoordinate NMapPickeUtil::HatGen(const NEraseMap& map, NCoordinate center, Cells except) {
    const auto pick = [&](auto test) {
        const auto isAllowed = [&](const NEraseCell& cell, const NEraseElement* top) {
            return cell.coordinate != center && !Contains(except, cell.coordinate) && !cell.isFrozen() && test(top);
        };
        return PickHeaviest(map, isAllowed, [&map](NCoordinate co) { return map.GetHatGenWeight(co.x, co.y); });
    };
    const auto piece = pick([](const auto* top) { return IsFreePiece(top) && top->name() != NElementName::NORMAL_F; });
    return piece != NCoordinate::invalid ? piece : pick([](const auto* top) { return !top; });
}

// There is no second round: without a free piece the answer is invalid, even if empty cells are
// left.
NCoordinate NMapPickeUtil::GiftBoxDrop(const NEraseMap& map, NCoordinate center, Cells except) {
    const auto isAllowed = [&](const NEraseCell& cell, const NEraseElement* top) {
        return cell.coordinate != center && !Contains(except, cell.coordinate) && !cell.isFrozen() && IsFreePiece(top);
    };
    return PickHeaviest(map, isAllowed, [&map](NCoordinate co) { return map.GetGiftBoxGenWeight(co.x, co.y); });
}

// Obstacles of one kind -------------------------------------------------------------------------------------------

// Calls an action with each cell whose top element is no flap.
template <class Action>
static void ForEachOpenCell(const NEraseMap& map, Action action) {
    map.ForEachCell(map.currentSubArea(), [&](NCoordinate co) {
        const auto* cell = map.GetCell(co);
        const auto* top = cell ? cell->GetTopElement(NElementLayer::SAND) : nullptr;
        // Cells without a top element are passed over as well, so the finders below are not asked
        // about empty cells.
        if (top && top->group() != NElementGroup::FLAP) action(*cell);
    });
}

// The anchors of the elements of a group that `find` answers for open cells, each once.
template <class Find>
static Cells Anchors(const NEraseMap& map, NElementGroup group, Find find) {
    // Spares the scan when the play has made nothing of this group.
    if (!map.play.HasMade(group)) return {};
    PlayList<NCoordinate> anchors(map.play);
    ForEachOpenCell(map, [&](const NEraseCell& cell) {
        const NEraseElement* element = find(cell);
        // An element that covers four cells is found four times with the same coordinate, and
        // enters the list once.
        if (element && !Contains(anchors, element->coordinate)) anchors.push_back(element->coordinate);
    });
    return anchors;
}

static const NEraseElement* IfGroup(const NEraseElement* element, NElementGroup group) {
    return element && element->group() == group ? element : nullptr;
}
static const NEraseElement* IfNamed(const NEraseElement* element, NElementName name) {
    return element && element->name() == name ? element : nullptr;
}

Cells NMapPickeUtil::GetIceBergs(const NEraseMap& map) {
    constexpr auto iceberg = NElementGroup::ICEBERG;
    return Anchors(map, iceberg,
                   [](const NEraseCell& cell) { return IfGroup(cell.Get(NElementLayer::OBJECT), iceberg); });
}
Cells NMapPickeUtil::GetLayerOneJewelryBoxs(const NEraseMap& map) {
    return Anchors(map, NElementGroup::JEWELRY_BOX, [](const NEraseCell& cell) {
        // The top element is asked for, so a box of this name under a cover is not found.
        // GetLayerTwoJewelryBoxs reads the object layer instead and finds covered ones too, unless
        // a flap is on top.
        return IfNamed(cell.GetTopElement(NElementLayer::SAND), NElementName::JEWELRY_BOX1);
    });
}
Cells NMapPickeUtil::GetLayerTwoJewelryBoxs(const NEraseMap& map) {
    return Anchors(map, NElementGroup::JEWELRY_BOX, [](const NEraseCell& cell) {
        return IfNamed(cell.Get(NElementLayer::OBJECT), NElementName::JEWELRY_BOX2);
    });
}
Cells NMapPickeUtil::GetSpreadSands(const NEraseMap& map) {
    constexpr auto sand = NElementGroup::SPREAD_SAND;
    return Anchors(map, sand, [](const NEraseCell& cell) { return IfGroup(cell.Get(NElementLayer::SAND), sand); });
}

// Reads the object layer directly, so bombs under a flap or another cover are in the list as well.
std::span<NEraseElement* const> NMapPickeUtil::GetEnergyBombList(const NEraseMap& map) {
    PlayList<NEraseElement*> bombs(map.play);
    map.ForEachCell(map.currentSubArea(), [&](NCoordinate co) {
        auto* object = map.GetElement(co, NElementLayer::OBJECT);
        if (IfGroup(object, NElementGroup::ENERGY_BOMB)) bombs.push_back(object);
    });
    return bombs;
}

// What spreads ----------------------------------------------------------------------------------------------------

NMapPickeUtil::NewIce NMapPickeUtil::GenIce(const NEraseMap& map, Cells icebergs, Cells except) {
    // The twelve cells around a block of two by two, corners included, counted from the iceberg's
    // own coordinate. The block itself is offsets 0 and 1 in both directions, so the icebergs must
    // be given by their anchors.
    static constexpr NCoordinate ring[]{{-1, -1}, {-1, 0}, {-1, 1}, {-1, 2}, {0, -1}, {0, 2},
                                        {1, -1},  {1, 2},  {2, -1}, {2, 0},  {2, 1},  {2, 2}};
    const ErasePlay::Trial scratch(map.play);
    PlayList<NewIce> candidates(map.play);  // a cell beside two icebergs stands here twice
    for (NCoordinate iceberg : icebergs)
        for (NCoordinate offset : ring) {
            const NCoordinate co = iceberg + offset;
            const auto* cell = map.GetCell(co);
            const auto* top = cell ? cell->GetTopElement(NElementLayer::SAND) : nullptr;
            if (!top || top->group() == NElementGroup::FLAP || Contains(except, co)) continue;
            // The iceberg is kept with the cell, so that the caller learns from which one the ice
            // comes. With one cell beside two icebergs and three cells beside one each, the first
            // holds two of the five entries.
            if (!cell->Get(NElementLayer::JELLY) && IsPlain(cell->Get(NElementLayer::OBJECT)))
                candidates.push_back({co, iceberg});
        }
    return candidates.empty() ? NewIce() : NEraseRandom::RandomElement(candidates);
}

NCoordinate NMapPickeUtil::GenSpreadSand(const NEraseMap& map, Cells sands, Cells except) {
    const ErasePlay::Trial scratch(map.play);
    PlayList<NCoordinate> candidates(map.play);  // the more sands lie beside a cell, the more often it stands here
    for (NCoordinate sand : sands)
        for (NDirection dir : NEraseDefine::ALL_DIRS) {
            const auto* cell = map.GetAreaCell(sand + dir);
            // Sand does not go where sand or a spider net already is. GetAreaCell may find no cell
            // beyond the edge, hence the null check before it.
            if (!cell || cell->Get(NElementLayer::SAND) || cell->Get(NElementLayer::SPIDER_NET)) continue;
            if (!cell->HasSpreadBlcokElement() && !Contains(except, cell->coordinate))
                candidates.push_back(cell->coordinate);
        }
    return candidates.empty() ? NCoordinate::invalid : NEraseRandom::RandomElement(candidates);
}

Cells NMapPickeUtil::GenBubble(const NEraseMap& map) {
    constexpr size_t wanted = 4;
    // Its full room is taken before the Trial begins. With at most four entries it never grows, so
    // the returned list does not lie in memory taken during the Trial.
    PlayList<NCoordinate> picked(map.play, wanted);
    const ErasePlay::Trial scratch(map.play);
    // From the best cells to the worst: free ones, covered ones, and those that have a bubble.
    PlayList<NCoordinate> free(map.play), covered(map.play), wrapped(map.play);
    ForEachOpenCell(map, [&](const NEraseCell& cell) {
        if (!IsPlain(cell.Get(NElementLayer::OBJECT)) || cell.Get(NElementLayer::WOOD) || cell.Get(NElementLayer::ICE))
            return;
        // Jelly or cirrus outweighs a bubble: a cell that has both counts as covered, not as
        // wrapped.
        const bool isCovered = cell.Get(NElementLayer::JELLY) || cell.Get(NElementLayer::CIRRUS);
        (isCovered ? covered : cell.Get(NElementLayer::BUBBLE) ? wrapped : free).push_back(cell.coordinate);
    });

    // Chance decides only when four free cells exist and there is more to choose from than four in
    // all. Otherwise the lists are used up in order of rank: 2 free, 1 covered and 5 wrapped cells
    // give both free ones, the covered one and the first wrapped one met.
    if (free.size() >= wanted && free.size() + covered.size() + wrapped.size() > wanted) {
        while (picked.size() < wanted) {
            auto* cell = free.begin() + NEraseRandom::Range(0, static_cast<int>(free.size()) - 1);
            // Copy before erasing, since erase moves the following entries down over this place.
            // Erasing keeps a cell from being drawn twice.
            picked.push_back(*cell);
            free.erase(cell);
        }
        return picked;
    }
    for (const auto* cells : {&free, &covered, &wrapped})
        for (NCoordinate co : *cells)
            if (picked.size() < wanted) picked.push_back(co);
    return picked;
}

// Lines -----------------------------------------------------------------------------------------------------------

std::span<const std::span<NErasePhoneElement* const>> NMapPickeUtil::GetPhoneLines(const NEraseMap& map) {
    PlayList<NErasePhoneElement*> phones(map.play);
    map.ForEachCell(map.currentSubArea(), [&](NCoordinate co) {
        if (auto* phone = dynamic_cast<NErasePhoneElement*>(map.GetTopElement(co))) phones.push_back(phone);
    });
    PlayList<std::span<NErasePhoneElement* const>> lines(map.play);
    for (const auto* first : phones) {
        const int index = first->phoneIndex;
        if (std::ranges::any_of(lines, [=](const auto& line) { return line[0]->phoneIndex == index; })) continue;
        PlayList<NErasePhoneElement*> line(map.play);
        for (auto* phone : phones)
            if (phone->phoneIndex == index) line.Insert(phone, [](const auto* phone) { return phone->cellIndex; });
        // The span that is stored keeps the address and size of this moment, so the line has to be
        // complete by now.
        lines.push_back(line);
    }
    return lines;
}

// Collects the pieces still on the board, rope by rope, then brings together the entries that
// share one element.
std::span<const NEraseRopeElement::EraseRope> NMapPickeUtil::GetEraseRope(
    const NEraseMap& map, std::span<const NEraseMapData::RopeData* const> ropes) {
    using Piece = NEraseRopeElement::EraseRope;
    PlayList<Piece> met(map.play), sorted(map.play);
    for (const auto* rope : ropes)
        for (int i = 0; NCoordinate co : rope->ropeCells) {
            auto* e = dynamic_cast<NEraseRopeElement*>(map.GetElement(co, NElementLayer::ROPE));
            if (e) met.push_back({e->group() == NElementGroup::ROPE_HEAD, rope->ropeIndex, i, 0, e});
            ++i;
        }
    // Where ropes cross, their pieces stand together, at the place of the first; only the last one goes.
    for (const auto& first : met) {
        if (std::ranges::any_of(sorted, [&](const Piece& piece) { return piece.e == first.e; })) continue;
        PlayList<Piece> crossing(map.play);
        for (const auto& piece : met)
            if (piece.e == first.e) crossing.Insert(piece, [](const Piece& piece) { return piece.ropeCellIndex; });
        // For an element at index 4 of one rope and index 1 of another, the entry with index 1
        // comes first and gets animationType 1, the one with index 4 gets 0. A piece that is on
        // one rope only is its own last and gets 0. This must happen before Append, which copies
        // the entries.
        for (auto& piece : crossing) piece.animationType = &piece != &crossing.back();
        sorted.Append(crossing);
    }
    return sorted;
}
