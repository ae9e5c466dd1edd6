/*
 * Checks how NChestUtils::GenerateChestItems turns one chest row into rewards: for each case the
 * chest table is written anew, chest 1 is generated and its items are compared as one text.
 */
#include <gtest/gtest.h>

#include "engine/scene/Loop.h"
#include "events/rewards/chests/NChestUtils.h"
#include "tables/ItemTables.h"
#include "tables/SetRows.h"

TEST(Chests, GiveAllSlotsOneOfThemOrSomeOfTheFirst) {
    SetRows("item", {{{"ID", "7"}}, {{"ID", "8"}}});
    // The weights make every draw certain. Kind 1 can't draw a slot of weight 0. Kind 2 repeats
    // the item of slot 1: weights 101 and 101 give 7x1 twice, without the 8x3 of slot 3.
    const std::tuple<const char*, const char*, const char*, const char*> cases[] = {
        {"0", "0", "0", "7x1 8x3 "}, {"1", "0", "5", "8x3 "},         {"1", "5", "0", "7x1 "},
        {"2", "101", "0", "7x1 "},   {"2", "101", "101", "7x1 7x1 "}, {"3", "5", "5", ""}};
    for (const auto& [kind, weight1, weight3, expected] : cases) {
        SetRows("chest", {{{"ID", "1"},
                           {"RANDOM_TYPE", kind},
                           {"WEIGHT_1", weight1},
                           {"ITEM_ID_1", "7"},
                           {"NUM_1", "1"},
                           {"WEIGHT_3", weight3},
                           {"ITEM_ID_3", "8"},
                           {"NUM_3", "3"}}});
        std::string rewards;
        for (const auto& reward : NChestUtils::GenerateChestItems(1))
            rewards += Format("{0}x{1} ", reward.ItemEntry->Id, reward.Count);
        EXPECT_EQ(rewards, expected) << kind;
    }
    EXPECT_TRUE(NChestUtils::GenerateChestItems(2).empty());
    Loop::Reset();
}
