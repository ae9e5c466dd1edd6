/*
 * Builds boards for tests from text and turns them back into text. DrawPage makes page data with a
 * single object layer, Put and AddGenerators extend that data, and a TestBoard is then constructed
 * from it. Fall runs the drop ticks of the board until it rests, and DrawObjects shows the result
 * in the same characters. Cells are stored row by row from the bottom while drawings start at the
 * top, so both drawing functions walk y downwards.
 */
#include "match3/model/TestBoard.h"

#include "match3/model/NEraseDefine.h"
#include "tables/SetRows.h"

void LoadBoardTables() {
    // This one row stands for all the tables. Once it is there, later calls return here and leave
    // rows that a test has set since as they are.
    if (NTableManager::GetM3ElementByID(NElementName::EMPTY)) return;
    LoadGameRows("m3_element");
    LoadGameRows("m3_msg");
    LoadGameRows("m3_swap");
    SetRows("game_config", {{{"ID", "1"},
                             {"M3_ENERGY_BOMB_CAPACITY", "10"},
                             {"M3_MAX_ENERGY", "100"},
                             {"M3_ENERGY_NUM", "2"},
                             {"BAKE_CAKE_KNIFE_NUM", "2"},
                             {"GEM_TARGET_COLLECT_REWARD", "3"},
                             {"M3_BOMB_REWARD_COIN", "5"},
                             {"AIRPLANE_CHANGE_COIN", "3"},
                             {"STAGE_BOOSTER_CHANGE_TICKET", "3"},
                             {"M3_DROP_WEIGHT_RATIO_1", "1"},
                             {"M3_DROP_WEIGHT_RATIO_2", "2"},
                             {"M3_4_ELEMENTS_CHANGE_1", "1"},
                             {"M3_5_ELEMENTS_CHANGE_2", "2"}}});
}

// The two lists belong together by position: 'A' is the fifth mark and NORMAL_A the fifth kind. A
// new mark needs its kind at the same place, because lookups go both ways.
static constexpr std::string_view marks = " ~.?ABCDEF-|*@+";
static constexpr std::array kinds{NElementName::NULL_,    NElementName::AIR,         NElementName::EMPTY,
                                  NElementName::RANDOM,   NElementName::NORMAL_A,    NElementName::NORMAL_B,
                                  NElementName::NORMAL_C, NElementName::NORMAL_D,    NElementName::NORMAL_E,
                                  NElementName::NORMAL_F, NElementName::LINE_H,      NElementName::LINE_V,
                                  NElementName::BOMB,     NElementName::COLOR_ERASE, NElementName::SQUARE_ERASE};

NEraseMapData DrawPage(std::initializer_list<std::string_view> rows) {
    LoadBoardTables();
    NEraseMapData data;
    data.height = static_cast<int>(rows.size());
    // The first row sets the width, so there must be one. A shorter row or an unknown character
    // makes at() throw, and what a longer row has beyond the width is ignored.
    data.width = static_cast<int>(rows.begin()->size());
    data.layers = {{NElementLayer::OBJECT, std::vector<NElementName>(data.width * data.height), {}}};
    // The first row gets the highest y: of three rows it is y = 2, and its first cell goes to
    // index 2 * width.
    for (int y = data.height - 1; std::string_view row : rows) {
        for (int x = 0; x < data.width; ++x)
            data.layers[0].elements[x + data.width * y] = kinds.at(marks.find(row.at(x)));
        --y;
    }
    return data;
}

void Put(NEraseMapData& data, NCoordinate co, NElementName name, std::string_view param) {
    const auto row = NTableManager::GetM3ElementByID(name);  // none for a slot that draws its colour
    const auto layer = row ? row->Layer : NElementLayer::OBJECT;
    // co has to lie inside the page. On one four cells wide, <2,1> becomes index 2 + 4 * 1 = 6.
    const size_t count = static_cast<size_t>(data.width) * data.height, index = co.x + data.width * co.y;
    auto found = std::find_if(data.layers.begin(), data.layers.end(), [=](const auto& l) { return l.layer == layer; });
    // insert can move the layers, so found has to take the iterator it returns. A new layer gets a
    // slot for each cell.
    if (found == data.layers.end()) found = data.layers.insert(found, {layer, std::vector<NElementName>(count), {}});
    found->elements[index] = name;
    // Without a parameter eleParams is left alone, so it may stay empty or keep an earlier text
    // for this cell.
    if (param.empty()) return;
    found->eleParams.resize(count);
    found->eleParams[index] = param;
}

void AddGenerators(NEraseMapData& data, std::initializer_list<NElementName> names) {
    NEraseMapData::CreatorData creator;
    for (NElementName name : names) creator.elements.push_back({name, 1});
    data.creators.push_back(creator);
    // The creator just added is the last one, so its index is the size less one. A second call
    // puts further generators on the same cells, with the next index.
    for (int x = 0; x < data.width; ++x)
        data.genPositions.push_back({x, data.height - 1, static_cast<int>(data.creators.size()) - 1});
}

int TestBoard::Fall(int maxTicks) {
    map.DirtyMapDrop();
    int quiet = 0;  // cells pause for a few turns after they gave a piece away
    for (int tick = 1; tick <= maxTicks; ++tick) {
        bool isFinished;
        map.PieceArrived();
        const auto& moved = map.DropOneSeg(isFinished, false);
        // No presentation plays the falls, so the drop info of each moved piece is cleared at
        // once.
        for (auto* element : moved) element->dropInfo.Clear();
        // A movement or an unfinished tick starts the count again, and the fourth quiet tick in a
        // row ends the loop. The result includes these four, so a board at rest from the start
        // gives 4.
        quiet = moved.empty() && isFinished ? quiet + 1 : 0;
        if (quiet == 4) return tick;
    }
    return -1;
}

std::string DrawObjects(const NEraseMap& map) {
    std::string text;
    for (int y = map.height() - 1; y >= 0; --y) {
        for (int x = 0; x < map.width(); ++x) {
            const auto* element = map.GetElement({x, y}, NElementLayer::OBJECT);
            const auto kind = element                 ? element->name()
                              : map.IsInside({x, y})  ? NElementName::EMPTY
                              : map.IsAirCell({x, y}) ? NElementName::AIR
                                                      : NElementName::NULL_;
            // A kind without a mark becomes #, which DrawPage can't read back.
            const auto known = std::find(kinds.begin(), kinds.end(), kind);
            text += known == kinds.end() ? '#' : marks[known - kinds.begin()];
        }
        text += '\n';
    }
    return text;
}
