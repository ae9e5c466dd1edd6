#pragma once

#include "match3/model/NEraseMap.h"

// The real rows of the elements and a few of the other tables. Every board needs them.
void LoadBoardTables();

// A page drawn as text, the top row first, one character for each cell: A to F pieces, - | * @ + the specials (lines,
// bomb, colour, square), . an empty cell, ? a random one, ~ air, and a blank where there is no cell.
NEraseMapData DrawPage(std::initializer_list<std::string_view> rows);
// Adds an element to the layer of its kind.
void Put(NEraseMapData& data, NCoordinate co, NElementName name, std::string_view param = {});
// A generator at the top of each column, with equal weights for these kinds.
void AddGenerators(NEraseMapData& data, std::initializer_list<NElementName> names);

// The objects of a board, as DrawPage takes them.
std::string DrawObjects(const NEraseMap& map);

// A board in a play of its own.
struct TestBoard {
    explicit TestBoard(const NEraseMapData& data, const NEraseMapExtraData* extraData = nullptr)
        : play(extraData), map(play, data, true) {
        map.PostInit(data);
    }
    explicit TestBoard(std::initializer_list<std::string_view> rows) : TestBoard(DrawPage(rows)) {}

    ErasePlay play;
    NEraseMap map;

    NEraseElement* At(int x, int y, NElementLayer layer = NElementLayer::OBJECT) {
        return map.GetElement({x, y}, layer);
    }
    // Drop ticks without a presentation, until nothing moves. The number of ticks, or -1 when it never ends.
    int Fall(int maxTicks = 1000);
    std::string Objects() const { return DrawObjects(map); }
};
