/*
 * Works out which cells of the board a blast or a spread of jam covers, and picks single pieces or
 * cells for other rules. Each call reads the map as it stands and collects its answer in a list
 * built on `map.play`; the map itself is not changed here. Columns grow to the right and rows grow
 * upward. Walks along a line share two rules: a missing cell is passed over, and one whose
 * `CheckExploreBlock` holds ends the line. The fixed shapes ask only whether a coordinate is in
 * the area, so code that uses them must expect places where `GetCell` gives null.
 */
#include "match3/rules/BlastPickers.h"

#include <cstdlib>

#include "core/numbers/NRandom.h"
#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseMap.h"
#include "tables/ConfigTables.h"

// Blasts ----------------------------------------------------------------------------------------------------------

Cells NMapPickeUtil::SquareArea(const NEraseMap& map, NCoordinate co, bool checkJam) {
    // At most five cells, the centre first when it qualifies. With `checkJam`, cells that jam
    // can't spread to are left out, the centre included.
    PlayList<NCoordinate> area(map.play, 5);
    for (NDirection dir : {NDirection::NONE, NDirection::LEFT, NDirection::RIGHT, NDirection::TOP, NDirection::BOTTOM})
        if (const auto* cell = map.GetAreaCell(co + dir); cell && (!checkJam || cell->canSpreadJam()))
            area.push_back(co + dir);
    return area;
}

Cells NMapPickeUtil::SquareSquareArea(const NEraseMap& map, NCoordinate center) {
    PlayList<NCoordinate> area(map.play, 9);
    for (NDirection dir : NEraseDefine::ALL_DIRS_BOX)
        if (map.IsAreaInside(center + dir)) area.push_back(center + dir);
    return area;
}

// The squares without their corners, and what a double blast adds. The order is that of the messages.
static constexpr NCoordinate roundBlast[]{{0, 0},  {0, 1},   {0, -1},  {1, 0},  {-1, 0}, {1, 1},  {1, -1},
                                          {-1, 1}, {-1, -1}, {0, 2},   {0, -2}, {2, 0},  {-2, 0}, {1, 2},
                                          {1, -2}, {-1, 2},  {-1, -2}, {2, 1},  {2, -1}, {-2, 1}, {-2, -1}};
static constexpr NCoordinate roundRim[]{{3, -1}, {3, 0},   {3, 1},  {-3, -1}, {-3, 0}, {-3, 1}, {-1, 3}, {0, 3},
                                        {1, 3},  {-1, -3}, {0, -3}, {1, -3},  {2, 2},  {2, -2}, {-2, 2}, {-2, -2}};

// A full square: its middle row, the rows below, then those above.
template <int reach>
static constexpr auto squareBlast = [] {
    // Reach 2 gives a side of 5 and 25 offsets, reach 4 a side of 9 and 81. These are the
    // capacities that `Bomb` and `SuperBomb` ask for.
    constexpr int side = 2 * reach + 1;
    std::array<NCoordinate, side * side> offsets;
    auto* next = offsets.data();
    const auto addRow = [&next](int dy) {
        for (int dx = -reach; dx <= reach; ++dx) *next++ = {dx, dy};
    };
    // For reach 2 the rows come as 0, -1, -2, 1, 2, each from left to right. Together the two
    // loops fill every slot of the array, which starts uninitialised.
    for (int dy = 0; dy >= -reach; --dy) addRow(dy);
    for (int dy = 1; dy <= reach; ++dy) addRow(dy);
    return offsets;
}();

static void Add(PlayList<NCoordinate>& area, const NEraseMap& map, NCoordinate co,
                std::span<const NCoordinate> offsets) {
    for (NCoordinate offset : offsets)
        if (map.IsInArea(co + offset)) area.push_back(co + offset);
}

Cells NMapPickeUtil::Bomb(const NEraseMap& map, NCoordinate co, bool ignoreCenter, bool isNewBomb) {
    PlayList<NCoordinate> area(map.play, 25);
    Add(area, map, co, isNewBomb ? std::span<const NCoordinate>(squareBlast<2>) : roundBlast);
    // The centre has no fixed place in the list: it leads in the round shape, but is third in the
    // new square, or earlier where cells to its left fall outside the area. So it is searched for,
    // and may be missing when `co` itself is outside.
    if (auto* center = std::find(area.begin(), area.end(), co); ignoreCenter && center != area.end())
        area.erase(center);
    return area;
}

Cells NMapPickeUtil::SuperBomb(const NEraseMap& map, NCoordinate co, bool isNewBomb) {
    PlayList<NCoordinate> area(map.play, 81);
    Add(area, map, co, isNewBomb ? std::span<const NCoordinate>(squareBlast<4>) : roundBlast);
    // The rim shares no offset with the round shape, so nothing is listed twice: 21 and 16 make 37
    // cells, rows of 3, 5, 7, 7, 7, 5 and 3.
    if (!isNewBomb) Add(area, map, co, roundRim);
    return area;
}

Cells NMapPickeUtil::FullScreen(const NEraseMap& map) {
    const auto& all = map.currentSubArea();
    PlayList<NCoordinate> area(map.play, static_cast<size_t>(all.width()) * all.height());
    map.ForEachCell(all, [&area](NCoordinate co) { area.push_back(co); });
    return area;
}

// Three rows and three columns through the centre, without duplicates. The rows add only cells
// more than one column away from the centre, and the columns add the rest. A cell that stops a
// line is still hit itself.
Cells NMapPickeUtil::ThreeLine(const NEraseMap& map, NCoordinate center) {
    PlayList<NCoordinate> area(map.play, 64);
    // Steps on from `co`, which itself is not looked at, until something stops the line.
    const auto row = [&](NCoordinate co, NDirection dir) {
        for (co = co + dir; map.IsInArea(co); co = co + dir) {
            const auto* cell = map.GetCell(co);
            if (!cell) continue;
            // Cells next to the centre column belong to the columns below, yet the block check
            // that follows must still see them: a blocker right beside the centre stops its row.
            if (std::abs(co.x - center.x) > 1) area.push_back(co);
            if (cell->CheckExploreBlock()) return;
        }
    };
    const auto column = [&](NCoordinate co, NDirection dir) {
        for (; map.IsInArea(co); co = co + dir) {
            const auto* cell = map.GetCell(co);
            if (!cell) continue;
            area.push_back(co);
            // A blocker in the centre's own row doesn't stop the column, so the whole middle 3 x 3
            // is covered wherever it has cells.
            if (co.y != center.y && cell->CheckExploreBlock()) return;
        }
    };
    for (int i = -1; i <= 1; ++i) {
        row({center.x, center.y + i}, NDirection::LEFT);
        row({center.x, center.y + i}, NDirection::RIGHT);
        column({center.x + i, center.y}, NDirection::TOP);
        // Starts one row lower because the upward walk has already taken the centre's row.
        column({center.x + i, center.y - 1}, NDirection::BOTTOM);
    }
    return area;
}

// Finds where each of the three rows and columns ends, for drawing. `lefts` and `rights` hold x by
// row, `bottoms` and `tops` hold y by column, and index 1 is the line through `co`. A line with no
// cell in `cells` starts from the position of `co`.
NPredefinedAnim::ThreeLineEdges NMapPickeUtil::GetThreeLineEdges(const NEraseMap& map, Cells cells, NCoordinate co) {
    const std::array columns{co.x, co.x, co.x}, rows{co.y, co.y, co.y};
    NPredefinedAnim::ThreeLineEdges edges{columns, columns, rows, rows};
    auto& [lefts, rights, bottoms, tops] = edges;
    for (NCoordinate c : cells) {
        const int row = c.y - co.y + 1, column = c.x - co.x + 1;
        if (row >= 0 && row < 3) {
            lefts[row] = std::min(lefts[row], c.x);
            rights[row] = std::max(rights[row], c.x);
        }
        if (column >= 0 && column < 3) {
            bottoms[column] = std::min(bottoms[column], c.y);
            tops[column] = std::max(tops[column], c.y);
        }
    }

    // What nothing stopped flies on beyond the board.
    const auto isStopped = [&map](NCoordinate end, NDirection dir) {
        const auto* cell = map.GetCell(end);
        // An end counts as stopped if its cell blocks, or if the board still goes on behind it.
        // Say a row covers x 0 to 6 on a board of columns 0 to 8, with a blocker at 6: the right
        // end stays 6, while the left end, with nothing beyond it, moves outside the area.
        return (cell && cell->CheckExploreBlock()) || !IsEdgeByDirection(map, end, dir);
    };
    const int out = NEraseConfig::segConfig().LINE_ERASE_EFFECT_OUT;
    for (int i = 0; i < 3; ++i) {
        const int x = co.x - 1 + i, y = co.y - 1 + i;
        if (!isStopped({lefts[i], y}, NDirection::LEFT)) lefts[i] = map.areaXBegin() - out;
        if (!isStopped({rights[i], y}, NDirection::RIGHT)) rights[i] = map.areaXEnd() + out - 1;
        if (!isStopped({x, bottoms[i]}, NDirection::BOTTOM)) bottoms[i] = map.areaYBegin() - out;
        if (!isStopped({x, tops[i]}, NDirection::TOP)) tops[i] = map.areaYEnd() + out - 1;
    }
    return edges;
}

Cells NMapPickeUtil::JamThreeLine(const NEraseMap& map, NCoordinate co, bool originJam) {
    PlayList<NCoordinate> area(map.play, 64);
    const auto cellAt = [&](int dx, int dy) { return map.GetCell(co.x + dx, co.y + dy); };

    // Which cells of the middle 3 x 3 carry jam, by column and row.
    bool jam[3][3];
    for (int i = 0; i < 3; ++i)
        for (int j = 0; j < 3; ++j) {
            const auto* cell = cellAt(i - 1, j - 1);
            jam[i][j] = originJam || (cell && cell->hasJam());
        }
    // Rows first, then columns, and the order matters. Jam in the centre alone fills the middle
    // row, and that row then fills all three columns. Jam only in the left cell of the middle row
    // fills just the left column.
    for (int j = 0; j < 3; ++j)
        if (jam[1][j]) jam[0][j] = jam[2][j] = true;
    for (auto& column : jam)
        if (column[1]) column[0] = column[2] = true;
    for (int i = 0; i < 3; ++i)
        for (int j = 0; j < 3; ++j) {
            const auto* cell = cellAt(i - 1, j - 1);
            // A blocker takes no jam and passes none to the lane behind it. A missing cell keeps
            // its flag, so jam crosses a gap.
            if (cell && cell->CheckExploreBlock()) jam[i][j] = false;
            if (cell && !cell->hasJam() && jam[i][j]) area.push_back(cell->coordinate);
        }

    // Three lanes run on from each of its sides.
    const auto runOn = [&](NDirection dir, std::array<bool, 3> lanes) {
        const bool isRow = dir == NDirection::LEFT || dir == NDirection::RIGHT;
        // Begins two steps out, just past the middle 3 x 3, whose flags say which lanes already
        // carry jam.
        for (NCoordinate at = co + dir + dir; map.IsInArea(at); at = at + dir)
            for (int lane = 0; lane < 3; ++lane) {
                const auto* cell = isRow ? map.GetCell(at.x, at.y - 1 + lane) : map.GetCell(at.x - 1 + lane, at.y);
                if (!cell) continue;
                const bool canSpread = cell->canSpreadJam();
                if (!lanes[lane]) {
                    // A clean lane picks up jam from the first jammed cell it meets that can
                    // spread, and covers the cells after it. With jam first met at step 4, cells
                    // are listed from step 5 on.
                    lanes[lane] = canSpread && cell->hasJam();
                    continue;
                }
                if (canSpread) area.push_back(cell->coordinate);
                // The blocker may still get jam itself, but the lane behind it is clean again
                // until it meets new jam.
                lanes[lane] = !cell->CheckExploreBlock();
            }
    };
    runOn(NDirection::LEFT, {jam[0][0], jam[0][1], jam[0][2]});
    runOn(NDirection::RIGHT, {jam[2][0], jam[2][1], jam[2][2]});
    runOn(NDirection::BOTTOM, {jam[0][0], jam[1][0], jam[2][0]});
    runOn(NDirection::TOP, {jam[0][2], jam[1][2], jam[2][2]});
    return area;
}

Cells NMapPickeUtil::SameLineH(const NEraseMap& map, NCoordinate co) {
    PlayList<NCoordinate> line(map.play, map.subAreaWidth());
    for (int x = 0; x < map.width(); ++x)
        if (map.IsInArea({x, co.y})) line.push_back({x, co.y});
    return line;
}

Cells NMapPickeUtil::SameLineV(const NEraseMap& map, NCoordinate co) {
    PlayList<NCoordinate> line(map.play, map.subAreaHeight());
    for (int y = 0; y < map.height(); ++y)
        if (map.IsInArea({co.x, y})) line.push_back({co.x, y});
    return line;
}

Cells NMapPickeUtil::LineCross(const NEraseMap& map, NCoordinate co, NCoordinate ignore) {
    PlayList<NCoordinate> cross(map.play);
    for (NDirection dir : {NDirection::TOP, NDirection::BOTTOM, NDirection::LEFT, NDirection::RIGHT})
        for (NCoordinate c = co + dir; c == ignore || map.IsInArea(c); c = c + dir) {
            const auto* cell = c == ignore ? nullptr : map.GetCell(c);
            if (!cell) continue;
            cross.push_back(c);
            if (cell->CheckExploreBlock()) break;
        }
    return cross;
}

// True when no cell inside the board follows `co` in that direction. Gaps within the area don't
// count as board, so a cell with only gaps beyond it is an edge. `co` itself is not checked.
bool NMapPickeUtil::IsEdgeByDirection(const NEraseMap& map, NCoordinate co, NDirection dir) {
    for (co = co + dir; map.IsInArea(co); co = co + dir)
        if (map.IsInside(co)) return false;
    return true;
}

// Colours ---------------------------------------------------------------------------------------------------------

// The piece in a cell that a colour blast can take, or null.
static const NEraseElement* Takeable(const NEraseMap& map, NCoordinate co, NElementGroup group) {
    const auto* cell = map.GetCell(co);
    const auto* piece = cell ? cell->Get(NElementLayer::OBJECT) : nullptr;
    const bool isTakeable = piece && piece->group() == group && !piece->GetCommonValue(NEraseElement::MATCHING);
    return isTakeable && !cell->hideObject() ? piece : nullptr;
}

Cells NMapPickeUtil::SameColor(const NEraseMap& map, int color) {
    PlayList<NCoordinate> cells(map.play, 16);
    map.ForEachCell(map.currentSubArea(), [&](NCoordinate co) {
        const auto* piece = Takeable(map, co, NElementGroup::NORMAL);
        if (piece && piece->color() == color) cells.push_back(piece->coordinate);
    });
    return cells;
}

Cells NMapPickeUtil::MaxColor(const NEraseMap& map, int& color) {
    // Row by row from the top, and in each from both ends inward.
    const auto forEachPiece = [&map](auto action) {
        for (int y = map.areaYEnd(); y >= map.areaYBegin(); --y)
            for (int left = map.areaXBegin(), right = map.areaXEnd(); left <= right; ++left, --right) {
                if (const auto* piece = Takeable(map, {left, y}, NElementGroup::NORMAL)) action(*piece);
                // In a row of odd width both ends meet in the middle, and that piece must be
                // counted once. Five columns are visited as 0, 4, 1, 3, 2.
                if (left == right) break;
                if (const auto* piece = Takeable(map, {right, y}, NElementGroup::NORMAL)) action(*piece);
            }
    };
    std::array<int, 7> counts{};  // by colour
    forEachPiece([&counts](const NEraseElement& piece) { ++counts.at(piece.color()); });
    // Colour 0 is counted but can't win. On a tie the lowest number wins: 4, 7 and 7 pieces of
    // colours 1, 2 and 3 give 2. With no piece at all `color` becomes 1 and the list is empty.
    color = static_cast<int>(std::max_element(counts.begin() + 1, counts.end()) - counts.begin());

    PlayList<NCoordinate> cells(map.play, counts[color]);
    forEachPiece([&](const NEraseElement& piece) {
        if (piece.color() == color) cells.push_back(piece.coordinate);
    });
    return cells;
}

Cells NMapPickeUtil::AllPaw(const NEraseMap& map) {
    PlayList<NCoordinate> cells(map.play);
    map.ForEachCell(map.currentSubArea(), [&](NCoordinate co) {
        if (const auto* paw = Takeable(map, co, NElementGroup::PAW)) cells.push_back(paw->coordinate);
    });
    return cells;
}

// Single questions ------------------------------------------------------------------------------------------------

NEraseEnergyBombElement* NMapPickeUtil::EneryBobm(const NEraseMap& map, const NEraseElement& e) {
    if (!map.play.HasMade(NElementGroup::ENERGY_BOMB)) return nullptr;
    const int capacity = NTableManager::GetGameConfigByID(1)->M3EnergyBombCapacity;
    NEraseEnergyBombElement *charging = nullptr, *oldest = nullptr, *stuck = nullptr;
    map.ForEachCell(map.currentSubArea(), [&](NCoordinate co) {
        const auto* cell = map.GetCell(co);
        auto* object = cell ? cell->Get(NElementLayer::OBJECT) : nullptr;
        if (!object || object->group() != NElementGroup::ENERGY_BOMB || object->color() != e.color()) return;
        auto* bomb = static_cast<NEraseEnergyBombElement*>(object);
        if (cell->IsSwapping && bomb->energy <= 1) return;  // it may go back, and its last charge would miss it
        if (cell->MsgTarget(MsgName::ENERGY_BOMB) != bomb) return;
        if (bomb->energy <= 0) {
            stuck = bomb;  // a flap closed before its last charge arrived
            return;
        }
        if (!charging && bomb->energy < capacity) charging = bomb;
        if (!oldest || bomb->id < oldest->id) oldest = bomb;
    });
    return charging ? charging : oldest ? oldest : stuck;
}

// Whether the element sits in the middle of its own line within a match that bends; a straight or
// empty match gives false. In a line of five, two must come before it; in a line of four also two,
// so the third cell is the centre.
bool NMapPickeUtil::IsMatchBombCenter(const NEraseMsg& msg, const NEraseElement& element, bool horizontal) {
    const auto across = [=](NCoordinate co) { return horizontal ? co.y : co.x; };
    const auto along = [=](NCoordinate co) { return horizontal ? co.x : co.y; };
    bool isStraight = true;
    int count = 0, before = 0;  // in the element's own line
    for (NCoordinate co : msg.elements) {
        isStraight &= across(co) == across(msg.elements[0]);
        if (across(co) != across(element.coordinate)) continue;
        ++count;
        before += along(co) < along(element.coordinate);
    }
    return !isStraight && before == count / 2;
}

// Looks at the cell itself, then its four neighbours, and returns the first centre in that order,
// or null.
NEraseElement* NMapPickeUtil::GetPackingBoxCenter(NCoordinate co, const NEraseMap& map) {
    for (NDirection dir :
         {NDirection::NONE, NDirection::TOP, NDirection::BOTTOM, NDirection::LEFT, NDirection::RIGHT}) {
        auto* object = map.GetElement(co + dir, NElementLayer::OBJECT);
        if (object && object->group() == NElementGroup::PACKING_BOX_CENTER) return object;
    }
    return nullptr;
}

// Any of a box's five cells gives the same list, centre first. It is empty when `co` holds no part
// of a box or no centre is found.
Cells NMapPickeUtil::GetPackingBoxCos(NCoordinate co, const NEraseMap& map) {
    const auto* object = map.GetElement(co, NElementLayer::OBJECT);
    const bool isBox = object && (object->group() == NElementGroup::PACKING_BOX_CENTER ||
                                  object->group() == NElementGroup::PACKING_BOX_BORDER);
    const auto* center = isBox ? GetPackingBoxCenter(co, map) : nullptr;
    if (!center) return {};
    co = center->coordinate;
    const NCoordinate cells[]{co, co + NDirection::TOP, co + NDirection::BOTTOM, co + NDirection::LEFT,
                              co + NDirection::RIGHT};
    return map.play.Keep(cells, std::size(cells));
}

NCoordinate NMapPickeUtil::GetRandomTarget(const NEraseMap& map) {
    PlayList<NCoordinate> cells(map.play);
    for (int y = map.areaYBegin(); y <= map.areaYEnd(); ++y)
        for (int x = map.areaXBegin(); x <= map.areaXEnd(); ++x) {
            const NCoordinate co{x, y};
            const auto* object = map.GetElement(co, NElementLayer::OBJECT);
            // A cell without an object counts too. An object reached from several cells counts
            // only at its own coordinate, so its size doesn't raise its chance.
            if (map.IsInside(co) && (!object || object->coordinate == co)) cells.push_back(co);
        }
    return cells.empty() ? NCoordinate::invalid : cells[NRandom::NextRandom(static_cast<int>(cells.size()))];
}
