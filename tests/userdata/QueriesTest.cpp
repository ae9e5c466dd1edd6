/*
 * Checks the look-ups that lead from items, avatars, furniture, rooms and houses to one another.
 * Each test fills the tables it needs through SetRows and then asks the free functions of
 * NGameTableTools, so most expected ids can be read off the rows above them. Rows refer to each
 * other by id, as an item's TYPE_PARAM or a house's ROOM_1 does, and must be in place before a
 * query follows them. Only the avatar test creates a player, after its tables are set.
 */
#include <gtest/gtest.h>

#include "engine/scene/Loop.h"
#include "runtime/NGameRuntime.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "tables/PlayerTables.h"
#include "tables/SetRows.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Items.h"

using namespace NGameTableTools;

namespace {

struct Queries : testing::Test {
    // Being in the destructor, the reset also runs when an ASSERT ends a test early.
    ~Queries() override { Loop::Reset(); }
};

}  // namespace

TEST_F(Queries, FindItemsByWhatTheyAre) {
    SetRows("item", {{{"ID", "1"}, {"TYPE", "Coin"}},
                     {{"ID", "7"}, {"TYPE", "avatar"}, {"TYPE_PARAM", "3"}},
                     {{"ID", "12"}, {"TYPE", "booster"}, {"TYPE_PARAM", "in_shuffle"}, {"ICON", "icon"}}});
    // No row has the id 11, so the answer for boosters does not come from this table, whereas the
    // avatar's 7 does.
    EXPECT_EQ(GetItemIdOfType(ItemType::BOOSTER), 11);
    EXPECT_EQ(GetItemIdOfType(ItemType::AVATAR), 7);
    EXPECT_EQ(GetItemId(ItemType::BOOSTER, "in_shuffle"), 12);
    // The two look-ups report a miss differently, 0 here and -1 from GetBoosterItemId, so a caller
    // must test for the right one.
    EXPECT_EQ(GetItemId(ItemType::BOOSTER, "in_line"), 0);
    EXPECT_EQ(GetBoosterItemId("in_shuffle"), 12);
    EXPECT_EQ(GetBoosterItemId("in_line"), -1);
    EXPECT_TRUE(IsBoosterItem(12));
    // The second argument narrows the question to one TYPE_PARAM; without it the type alone
    // decides.
    EXPECT_FALSE(IsBoosterItem(12, "in_line"));
    EXPECT_FALSE(IsBoosterItem(7));
    // Joining both results checks two things at once: item 12 gives its icon and the unknown item
    // 99 an empty string.
    EXPECT_EQ(GetItemIcon(12) + GetItemIcon(99), "icon");
    // The row spells it "Coin" and the others use small letters, so the case of a type name does
    // not matter.
    EXPECT_EQ(NTableManager::GetItemByID(1)->Type, ItemType::COIN);

    SetRows("item", {{{"ID", "7"}, {"TYPE", "avatar"}},
                     {{"ID", "8"}, {"TYPE", "avatar"}},
                     {{"ID", "13"}, {"TYPE", "booster"}, {"TYPE_PARAM", "in_line"}},
                     {{"ID", "14"}, {"TYPE", "car"}}});
    // Two rows now share the type, and the answer is 0 rather than the first of them.
    EXPECT_EQ(GetItemIdOfType(ItemType::AVATAR), 0);
    EXPECT_EQ(GetItemId(ItemType::BOOSTER, "in_line"), 13);  // misses are not remembered beyond a reload
    // A type name the game does not know still loads, as INVALID.
    EXPECT_EQ(NTableManager::GetItemByID(14)->Type, ItemType::INVALID);
}

TEST_F(Queries, FindTheAvatarsOfItems) {
    SetRows("feature", {{{"ID", "1"}}});
    SetRows("player_avatar", {{{"ID", "1"}, {"TYPE", "normal"}}, {{"ID", "9"}, {"TYPE", "battle_pass"}}});
    SetRows("item", {{{"ID", "5"}, {"TYPE", "avatar"}, {"TYPE_PARAM", "9"}}, {{"ID", "6"}, {"TYPE", "gem"}}});
    NGameRuntime::Instance()->CreateUserData();    // the default picture comes from the table
    // Item 5 points to avatar 9, which is of type battle_pass. While that feature is off, the
    // normal avatar 1 stands in for it.
    EXPECT_EQ(GetPlayerAvatarByItemId(5)->Id, 1);  // without a battle pass
    SetRows("feature", {{{"ID", "1"}, {"IS_BATTLE_PASS_OPEN", "1"}}});
    EXPECT_EQ(GetPlayerAvatarByItemId(5)->Id, 9);
    EXPECT_FALSE(GetPlayerAvatarByItemId(6));
}

TEST_F(Queries, FindTheFurnitureOfItems) {
    SetRows("furniture", {{{"ID", "70101"}}});
    SetRows("furniture_group", {{{"ID", "701"}}});
    SetRows("item", {{{"ID", "1"}, {"TYPE", "furniture"}, {"TYPE_PARAM", "70101"}},
                     {{"ID", "2"}, {"TYPE", "furniture_group"}, {"TYPE_PARAM", "701"}},
                     {{"ID", "3"}, {"TYPE", "furniture"}, {"TYPE_PARAM", "sofa"}}});
    EXPECT_EQ(GetFurnitureEntryFromItemId(1)->Id, 70101);
    EXPECT_EQ(GetFurnitureGroupByItemId(2)->Id, 701);
    // An item of another type gives nothing, just like the unknown item 9 below. Only a TYPE_PARAM
    // that is not a number, such as "sofa", throws.
    EXPECT_FALSE(GetFurnitureGroupByItemId(1));
    EXPECT_FALSE(GetFurnitureEntryFromItemId(9));
    EXPECT_THROW(GetFurnitureEntryFromItemId(3), std::invalid_argument);
}

TEST_F(Queries, FindGroupsAndTheirStyles) {
    // Builds a row of room 5 whose styles are the SELECT_SHOW columns. The third is 9 in each row,
    // and only the second has a price.
    const auto group = [](const char* id, const char* style1, const char* style2, const char* price2) {
        return Row{{"ID", id},
                   {"ROOM_ID", "5"},
                   {"SELECT_SHOW_1", style1},
                   {"SELECT_SHOW_2", style2},
                   {"SELECT_SHOW_3", "9"},
                   {"SHOW_PRICE_NUM_2", price2},
                   {"SHOW_PRICE_TYPE_2", "1"}};
    };
    auto locked = group("3", "0", "0", "0");
    locked.push_back({"PRE_FURN_GROUP_2", "7"});
    SetRows("furniture_group",
            {group("40", "1", "2", "30"), group("12", "3", "2", "50"), group("31", "4", "0", "0"),
             group("7", "0", "0", "0"), group("55", "0", "0", "0"), group("19", "0", "0", "0"), locked});
    SetRows("room", {{{"ID", "5"}}});
    // Style 2 stands in groups 40 and 12. This query returns 40, the first in the table, while the
    // price found for the same style below is 50, the one of group 12.
    EXPECT_EQ(FindGroupForFurniture(2)->Id, 40);
    EXPECT_EQ(FindRoomForFurnitureGroup(40)->Id, 5);
    EXPECT_THROW(FindRoomForFurnitureGroup(41), std::invalid_argument);
    EXPECT_EQ(GetFurGroupCount(5), 7);

    // The odd start value shows that an unknown style leaves the price as it was.
    int type = -5, price = -5;
    EXPECT_FALSE(GetFurnitureShowPriceInfo(77, type, price));
    EXPECT_EQ(price, -5);
    EXPECT_TRUE(GetFurnitureShowPriceInfo(2, type, price));
    EXPECT_EQ(type, 1);
    EXPECT_EQ(price, 50);

    std::string defaults;
    for (const auto& each : GetFurGroupsByRoomId(5))
        if (IsFurnitureGroupDefault(each->Id)) defaults += std::to_string(each->Id) + " ";
    // The ids come in the order of the table, not sorted. Rows 7, 55 and 19 differ only in their
    // id, yet 55 is not a default, so styles and prices alone do not decide.
    EXPECT_EQ(defaults, "12 31 7 19 ");
}

TEST_F(Queries, FindTheLastRooms) {
    SetRows("room", {{{"ID", "1"}, {"TYPE", "main"}, {"ORDER", "1"}, {"NEXT_ROOM", "2"}},
                     {{"ID", "2"}, {"TYPE", "main"}, {"ORDER", "5"}, {"ROOMDIALOG_NAME", "_null"}},
                     {{"ID", "3"}, {"TYPE", "main"}, {"ORDER", "5"}, {"ROOMDIALOG_NAME", "Garden"}},
                     {{"ID", "4"}, {"TYPE", "main"}, {"ORDER", "6"}, {"IS_FORESHOW", "1"}},
                     {{"ID", "8"}, {"TYPE", "event"}, {"NEXT_ROOM", "9"}},
                     {{"ID", "9"}, {"TYPE", "event"}}});
    SetRows("house", {{{"ID", "1"}, {"HOUSE_TYPE", "main"}, {"ROOM_1", "1"}},
                      {{"ID", "2"}, {"HOUSE_TYPE", "main"}, {"ROOM_1", "2"}, {"ROOM_2", "3"}, {"ROOM_3", "4"}},
                      {{"ID", "3"}, {"HOUSE_TYPE", "main"}, {"ROOM_1", "8"}, {"IS_FORESHOW", "1"}},
                      {{"ID", "4"}, {"HOUSE_TYPE", "festival"}, {"ROOM_1", "9"}, {"ROOM_3", "8"}}});
    SetRows("festival", {{{"ID", "spring"}, {"FESTIVAL_HOUSE_ID", "4"}}});
    // Rooms 2 and 3 share ORDER 5, and the two queries settle on different ones. Room 4 has the
    // higher ORDER 6 but is marked IS_FORESHOW, and neither returns it.
    EXPECT_EQ(GetLatestRoom()->Id, 2);
    EXPECT_EQ(GetLastRoom("main")->Id, 3);
    EXPECT_EQ(GetLastRoom("event")->Id, 9);
    // The argument is a type of room; "festival" is only a type of house here.
    EXPECT_FALSE(GetLastRoom("festival"));
    // Follows NEXT_ROOM backwards: room 1 names room 2 as its next.
    EXPECT_EQ(GetUnlockSelfRoomEntry(2)->Id, 1);
    EXPECT_EQ(FindHouseForRoom(3)->Id, 2);
    // Positions count from 0, so ROOM_3 is 2, and a room of another house gives -1.
    EXPECT_EQ(GetRoomIndexOfHouse(2, 4), 2);
    EXPECT_EQ(GetRoomIndexOfHouse(2, 1), -1);
    EXPECT_EQ(GetRoomTemplateName(NTableManager::GetRoomByID(2)), "RoomDialog");
    EXPECT_EQ(GetRoomTemplateName(NTableManager::GetRoomByID(3)), "Garden");
    // An ASSERT, because the next line reads the second element. The house leaves ROOM_2 out, and
    // the gap is skipped, which puts room 8 at index 1.
    ASSERT_EQ(GetFestivalRooms("spring").size(), 2u);
    EXPECT_EQ(GetFestivalRooms("spring")[1]->Id, 8);
    EXPECT_TRUE(GetFestivalRooms("summer").empty());
}
