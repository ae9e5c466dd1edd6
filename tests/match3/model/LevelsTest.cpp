#include <gtest/gtest.h>

#include "TestBoard.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "match3/model/NPatternUtil.h"

TEST(Levels, MakeBoardsThatCanBePlayed) {
    LoadBoardTables();
    int count = 0;
    for (const auto& name : files::List("assets/Levels")) {
        if (!name.ends_with(".json")) continue;
        ++count;
        LogCapture log;
        const auto data = NEraseMapData::Parse(*files::Read("assets/Levels/" + name), name);
        ASSERT_TRUE(data);
        TestBoard board(*data);
        EXPECT_TRUE(log.lines.empty()) << name;
        EXPECT_TRUE(board.map.HasPossibleMove()) << name << "\n" << board.map.Print();
        board.map.ForEachCell({0, 0, data->width, data->height}, [&](NCoordinate co) {
            EXPECT_FALSE(NPatternUtil::FindEasyPattern(board.map, co, false)) << name << " at " << co.ToString();
            const auto* cell = board.map.GetCell(co);
            if (cell) EXPECT_NE(cell->Get(NElementLayer::OBJECT), nullptr) << name << " at " << co.ToString();
        });
        EXPECT_GE(board.Fall(), 0) << name;
        EXPECT_FALSE(data->targets.empty()) << name;
    }
    EXPECT_GE(count, 20);
}
