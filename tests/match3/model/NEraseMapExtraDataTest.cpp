/*
 * Checks how a level is made easier after failures. The number of fails chooses a protection from
 * the level table, the protection raises the drop weights of some colours, and the number of
 * attempts chooses a variant of the page. OpenProtect depends on the tables, so the m3_level rows
 * are set and loaded before it is called, while ConfigProtect takes its numbers directly.
 */
#include <gtest/gtest.h>

#include "TestBoard.h"
#include "match3/model/NEraseMapExtraData.h"
#include "tables/SetRows.h"

namespace {

using E = NElementName;

std::shared_ptr<NEraseMapData> PageWith(std::vector<NEraseMapData::KeyValue> colors) {
    auto page = std::make_shared<NEraseMapData>();
    page->creators.push_back({std::move(colors)});
    return page;
}

}  // namespace

TEST(NEraseMapExtraData, ChoosesTheProtectionByTheFailures) {
    // Level 1 reaches protection 1 at 3 fails and protection 2 at 6. The 0 of level 2 means that
    // it has no protection 1, so 4 fails give none and 5 give protection 2.
    SetRows("m3_level", {{{"ID", "1"}, {"CONSTANT_FAIL_NUMS_1", "3"}, {"CONSTANT_FAIL_NUMS_2", "6"}},
                         {{"ID", "2"}, {"CONSTANT_FAIL_NUMS_1", "0"}, {"CONSTANT_FAIL_NUMS_2", "5"}}});
    LoadBoardTables();
    struct Case {
        int level, fails;
        bool isReplaced;
        int protection, firstFails, highest, highestFails;
    };
    // FirstProtectFailCount is set when the fails exactly meet the threshold, as with 3 on level
    // 1, and is -1 with 4. A replaced level has protection 1 from a single fail. Level 9 has no
    // row and gets no protection, however many fails.
    for (const Case& c : {Case{1, 2, false, 0, -1, 2, 6}, Case{1, 3, false, 1, 3, 2, 6}, Case{1, 4, false, 1, -1, 2, 6},
                          Case{1, 7, false, 2, -1, 2, 6}, Case{1, 1, true, 1, 1, 2, 6}, Case{2, 4, false, 0, -1, 2, 5},
                          Case{2, 5, false, 2, 5, 2, 5}, Case{9, 50, false, 0, -1, -1, 0}}) {
        SCOPED_TRACE(testing::Message() << "level " << c.level << ", " << c.fails << " fails");
        NEraseMapExtraData extra;
        extra.isReplaceLevel = c.isReplaced;
        EXPECT_EQ(extra.OpenProtect(c.level, c.fails), c.protection);
        EXPECT_EQ(extra.FirstProtectFailCount, c.firstFails);
        EXPECT_EQ(extra.ConfigMaxProtectLevel, c.highest);
        EXPECT_EQ(extra.ConfigMaxProtectFailCount, c.highestFails);
    }
}

TEST(NEraseMapExtraData, EasesTheColorsOfTheGoalsFirst) {
    const auto page =
        PageWith({{E::NORMAL_A, 5}, {E::NORMAL_B, 20}, {E::NORMAL_C, 0}, {E::NORMAL_D, 10}, {E::BALL, 90}});
    page->targets = {{NLvTarget::NORMAL_A, 10}, {NLvTarget::NORMAL_C, 10}};
    NEraseMapExtraData extra(page);
    // Two colours are raised by half. NORMAL_A comes first because it is a goal, 5 to 7.5, and
    // then the heaviest of the others, NORMAL_B, 20 to 30.
    extra.ConfigProtect(2, 0.5f);
    EXPECT_EQ(extra.defaultDropWeightModify, (std::map<E, float>{{E::NORMAL_A, 7.5f}, {E::NORMAL_B, 30}}));
    extra.ConfigProtect(50, 0);  // more than there are
    // NORMAL_A, NORMAL_B and NORMAL_D. NORMAL_C is a goal but has weight 0, and BALL is no colour
    // despite its 90.
    EXPECT_EQ(extra.defaultDropWeightModify.size(), 3u);
}

TEST(NEraseMapExtraData, TakesTheNumbersOfTheProtectionFromTheTable) {
    SetRows("m3_level", {{{"ID", "1"}, {"CONSTANT_FAIL_NUMS_1", "1"}, {"CONSTANT_FAIL_NUMS_2", "2"}}});
    LoadBoardTables();
    NEraseMapExtraData four(PageWith({{E::NORMAL_A, 4}, {E::NORMAL_B, 3}, {E::NORMAL_C, 2}, {E::NORMAL_D, 1}}));
    // Protection 1 with four colours doubles the heaviest one, 4 to 8. There are no goals here to
    // go first.
    four.OpenProtect(1, 1);
    EXPECT_EQ(four.defaultDropWeightModify, (std::map<E, float>{{E::NORMAL_A, 8}}));
    NEraseMapExtraData five(
        PageWith({{E::NORMAL_A, 4}, {E::NORMAL_B, 3}, {E::NORMAL_C, 2}, {E::NORMAL_D, 1}, {E::NORMAL_E, 1}}));
    // Protection 2 with five colours triples the two heaviest, 4 to 12 and 3 to 9.
    five.OpenProtect(1, 2);
    EXPECT_EQ(five.defaultDropWeightModify, (std::map<E, float>{{E::NORMAL_A, 12}, {E::NORMAL_B, 9}}));
}

TEST(NEraseMapExtraData, ChoosesTheVariantByTheAttempt) {
    const auto page = std::make_shared<NEraseMapData>();
    page->difficultyConfig = {{0}, {3}, {6}};
    NEraseMapExtraData extra(page);
    for (const auto& [attempt, variant] : {std::pair{0, 0}, {2, 0}, {3, 1}, {5, 1}, {6, 2}, {99, 2}}) {
        extra.SetPlayCount(attempt);
        // The last variant whose start has been reached applies: attempt 5 is past 3 but short of
        // 6. Variant 0 gives a null pointer. The others point into the page's own list, which must
        // therefore not grow while they are in use.
        EXPECT_EQ(extra.difficultyCfg, variant ? &page->difficultyConfig[variant] : nullptr) << attempt;
    }
}
