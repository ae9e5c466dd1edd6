#include <gtest/gtest.h>

#include "devtools/bot/HeadlessPlay.h"
#include "engine/assets/Assets.h"
#include "match3/rules/TestPlay.h"

// Levels 2 to 5 teach one special each: a swap makes it, and the next step sets it off. So it has to be made whatever
// the board has filled in around it.
TEST(FirstLessons, TheSwapMakesTheSpecialInEveryPlay) {
    using enum NElementGroup;
    const struct {
        const char* level;
        NCoordinate from, to;
        std::vector<NElementGroup> special;
    } lessons[]{{"level_2_intro", {2, 3}, {2, 2}, {LINE_H, LINE_V}},
                {"level_3", {4, 5}, {4, 4}, {SQUARE_ERASE}},
                {"level_4", {5, 5}, {4, 5}, {BOMB}},
                {"level_5", {4, 6}, {4, 5}, {COLOR_ERASE}}};
    LoadRuleTables();
    Assets::UseGame();
    for (const auto& lesson : lessons) {
        const auto page = NEraseMapData::Load(lesson.level);
        ASSERT_TRUE(page) << lesson.level;
        for (int play = 1; play <= 50; ++play) {
            HeadlessPlay::Seed(play);
            TestPlay test(*page);
            test.Start();
            test.Settle();
            test.Swap(lesson.from, lesson.to);
            bool isThere = false;
            test.map.ForEachCell([&](NCoordinate cell) {
                const auto* piece = test.At(cell.x, cell.y);
                isThere |= piece && std::ranges::count(lesson.special, piece->group());
            });
            EXPECT_TRUE(isThere) << lesson.level << " in play " << play;
        }
    }
}
