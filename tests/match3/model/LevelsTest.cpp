/*
 * Runs over the real level files and checks that each gives a board a player can start on. The
 * first test parses and builds every level, then looks for moves, ready matches, empty cells and
 * logged complaints. The second plays through the shuffle lesson: it reads the board before and
 * after from two files and compares the best hint on each. Both need the tables loaded first.
 */
#include <gtest/gtest.h>

#include "TestBoard.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "match3/model/NPatternUtil.h"
#include "tables/ItemTables.h"
#include "tables/LevelTables.h"
#include "tables/SetRows.h"

TEST(Levels, MakeBoardsThatCanBePlayed) {
    LoadBoardTables();
    int count = 0;
    for (const auto& name : files::List("assets/Levels")) {
        if (!name.ends_with(".json")) continue;
        ++count;
        // Set up before parsing, so that complaints of the parser and of the board are both
        // caught.
        LogCapture log;
        const auto data = NEraseMapData::Parse(*files::Read("assets/Levels/" + name), name);
        ASSERT_TRUE(data);
        TestBoard board(*data);
        EXPECT_TRUE(log.lines.empty()) << name;
        EXPECT_TRUE(board.map.HasPossibleMove()) << name << "\n" << board.map.Print();
        board.map.ForEachCell([&](NCoordinate co) {
            EXPECT_FALSE(NPatternUtil::FindEasyPattern(board.map, co, false)) << name << " at " << co.ToString();
            const auto* cell = board.map.GetCell(co);
            if (cell) EXPECT_NE(cell->Get(NElementLayer::OBJECT), nullptr) << name << " at " << co.ToString();
        });
        // Comes after the checks of the cells, since a fall may change the board they look at.
        EXPECT_GE(board.Fall(), 0) << name;
        EXPECT_FALSE(data->targets.empty()) << name;
    }
    // Without this the test would pass on an empty folder.
    EXPECT_GE(count, 20);
}

TEST(Levels, ShowInItsLessonWhatTheShuffleIsGoodFor) {
    LoadBoardTables();
    LoadGameRows("booster");
    LoadGameRows("m3_level");
    const int level = NTableManager::GetBoosterByID("in_shuffle")->UnlockLevel;
    const auto read = [file = std::string(NTableManager::GetM3LevelByID(level)->LevelFile)](const char* form) {
        // A file that can't be read becomes empty text, and the check on both pages below stops
        // the test.
        return NEraseMapData::Parse(files::Read("assets/Levels/" + file + form + ".json").value_or(""), form);
    };
    const auto before = read("_b_shuffle"), after = read("_shuffle");
    ASSERT_TRUE(before && after);
    TestBoard board(*before);
    // Asks the board anew at each call, so it can be used before and after the shuffle. Plain
    // matches of three weigh 0, and so does a board with no move.
    const auto strength = [&board] {
        int best = 0;
        for (const auto& move : board.map.GetAllHintMoves())
            best = std::max(best, board.map.GetHintWeightByHintSort(move.patternName));
        return best;
    };
    EXPECT_EQ(strength(), 0);
    std::vector<NEraseElement*> removed, created;
    board.map.ShuffleToMap(*after, removed, created);
    EXPECT_EQ(removed.size(), created.size());
    EXPECT_FALSE(NPatternUtil::MayMatch(board.map));  // nobody would take such matches off
    EXPECT_EQ(strength(), 6000);
}
