// The player's home, and what is asked about its rooms and furniture.
#include "PlayerTest.h"
#include "engine/base/Log.h"
#include "events/framework/NActivityHelper.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/RoomEvents.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "userdata/queries/Furniture.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Items.h"
#include "userdata/queries/RoomProgress.h"
#include "userdata/shop/NUserIAPData.h"

using namespace NGameTableTools;

namespace {

// Builds the home part of a save from short descriptions, so that a test spells out just the rooms
// and groups it is about. The feature table gets a bare row, and a test that needs a feature
// switched on replaces it.
struct Rooms : PlayerTest {
    Rooms() { SetRows("feature", {{{"ID", "1"}}}); }

    // Groups as the save has them: "101 decorated 2" is the group, its state and the style chosen.
    static std::string Room(int id, std::initializer_list<std::string_view> groups) {
        std::string list;
        for (const std::string_view group : groups) {
            // A group must have all three words, since the third is read without a check. A style
            // of -1 means none is owned, so the list of owned styles stays empty; otherwise the
            // chosen style is also the one style owned. "1 decorated 1" thus gives selectShowId 1
            // and ownedSelectShowIds [1].
            const auto parts = Split(group, ' ');
            const bool hasStyle = parts[2] != "-1";
            if (!list.empty()) list += ",";
            list += Format(R"({{"furnitureGroupId":{0},"state":"{1}","selectShowId":{2},"ownedSelectShowIds":[{3}]}})",
                           parts[0], parts[1], parts[2], hasStyle ? parts[2] : "");
        }
        return Format(R"({{"roomId":{0},"furnitureGroups":[{1}]}})", id, list);
    }
    // Replaces the home with the single house 1 holding the given rooms. The last two lists are
    // ids given to the player directly, outside of a room. A failed ASSERT_TRUE leaves this
    // function but not the test that called it.
    void Open(std::string_view rooms, std::string_view ownedGroups = "", std::string_view ownedFurniture = "") {
        ASSERT_TRUE(Read(Format(
            R"({{"_ownedHouses":{{"houses":[{{"houseId":1,"rooms":[{0}],"roomIndex":0}}],"houseIndex":0,
                "ownedFurnitureGroupIds":[{1}],"ownedFurnitureIds":[{2}]}}}})",
            rooms, ownedGroups, ownedFurniture)));
    }
    // The id is turned into its table row first, so a test has to fill the room table before it
    // asks for a room.
    Found<NRoomData> OpenedRoom(int id) const {
        return user->ownedHouses().getUnlockedRoom(NTableManager::GetRoomByID(id));
    }
};

}  // namespace

TEST_F(Rooms, HomesKeepTheirSavedForm) {
    SetRows("house", {{{"ID", "1"}}, {{"ID", "4"}}});
    SetRows("room",
            {{{"ID", "1"}, {"TYPE", "main"}}, {{"ID", "2"}, {"TYPE", "event"}}, {{"ID", "9"}, {"TYPE", "pet"}}});
    SetRows("furniture_group",
            {{{"ID", "101"}, {"ROOM_ID", "1"}, {"SELECT_SHOW_1", "10101"}, {"IS_UNLOCK_CONDITION", "1"}}});
    SetRows("furniture", {{{"ID", "10101"}, {"BEAUTY", "30"}}});
    // The printed text is compared as a whole, so the order of the keys and the fields at their
    // default values matter as much as the content. The newest-room values agree with the tables:
    // group 101 of room 1 shows furniture 10101, whose beauty is 30, and that is one piece owned.
    const std::string home =
        R"({"houses":[{"houseId":1,"rooms":[{"roomId":1,"decorated":true,"blueprintDisplayed":true,"furnitureGroups":)"
        R"([{"furnitureGroupId":101,"state":"decorated","selectShowId":1,"ownedSelectShowIds":[1,2],"newFurnitureIndex":-1}],)"
        R"("RoomDecorationProgress":-2,"isRoomReturn":true,"isBuyRoomReturnIap":true},)"
        R"({"roomId":2,"decorated":false,"blueprintDisplayed":false,"furnitureGroups":[],"RoomDecorationProgress":-1,)"
        R"("isRoomReturn":false,"isBuyRoomReturnIap":false}],"roomIndex":1},)"
        R"({"houseId":4,"rooms":[{"roomId":9,"decorated":false,"blueprintDisplayed":false,"furnitureGroups":[],)"
        R"("RoomDecorationProgress":-1,"isRoomReturn":false,"isBuyRoomReturnIap":false}],"roomIndex":0}],"houseIndex":1,)"
        R"("ownedFurnitureGroupIds":[7],"ownedFurnitureIds":[70101],"newestRoomBeautyValue":30,)"
        R"("newestRoomFurnitureOwnedCount":1,"newestHouseId":1,"newestRoomId":1})";
    Read(R"({"_ownedHouses":)" + home + "}");
    EXPECT_EQ(user->Document()["_ownedHouses"].Print(), home);

    // A house that lacks its rooms makes the save unreadable, instead of being filled in with an
    // empty list.
    EXPECT_FALSE(NUserData::CanReadAll(JsonNode::Parse(R"({"_ownedHouses":{"houses":[{"houseId":1}]}})")));
    SetRows("feature", {});  // a save must be written also when a table is broken
    EXPECT_TRUE(user->Document());
}

TEST_F(Rooms, OfOldFestivalsMoveToTheirHouses) {
    SetRows("house", {{{"ID", "31"}, {"ROOM_1", "301"}}});
    SetRows("room", {{{"ID", "301"}}, {{"ID", "302"}}});
    // The saved house 101 is not in the house table, while house 31 lists room 301. Loading must
    // therefore move that room to a house 31, which comes first afterwards, and take its groups
    // along with the chosen style 2.
    ASSERT_TRUE(Read(Format(R"({{"_ownedHouses":{{"houses":[{{"houseId":101,"rooms":[{0},{1}]}}],"houseIndex":0,)"
                            R"("ownedFurnitureGroupIds":[],"ownedFurnitureIds":[]}}}})",
                            Room(301, {"7 decorated 2"}), Room(302, {}))));
    NUserDataLogic::PostUserDataLoaded(*user);
    const auto& houses = user->ownedHouses().houses();
    ASSERT_EQ(houses.size(), 2u);
    EXPECT_EQ(houses[0]->id(), 31);
    EXPECT_EQ(OpenedRoom(301)->getFurnitureGroup(7)->selectShowId(), 2);
    EXPECT_EQ(&OpenedRoom(302)->houseData(), houses[1].get());  // no house lists it: it stays
}

TEST_F(Rooms, AreAnnouncedOnceNothingPlaysAnyMore) {
    // The house lists room 2 before room 1, while ORDER puts room 1 first. The announcement
    // "2after1" below shows that the previous room does not follow the columns of the house.
    SetRows("house", {{{"ID", "1"}, {"ROOM_1", "2"}, {"ROOM_2", "1"}}});
    SetRows("room", {{{"ID", "1"}, {"ORDER", "1"}}, {{"ID", "2"}, {"ORDER", "2"}}});
    Open(Room(1, {}) + "," + Room(2, {}));
    StartLogic();
    Note<NewRoomUnlocked>([](const auto& event) {
        return Format("{0}after{1}", event.roomData->id(), event.previousRoomData ? event.previousRoomData->id() : 0);
    });
    const auto unlock = [&](int id) { user->NewRoomUnlockedEvent(*OpenedRoom(id), nullptr); };
    const auto pause = [](bool isPause) { Send(UserPauseNewRoomNotify::Create(isPause)); };
    unlock(1);
    EXPECT_EQ(Seen(), "1after0 ");
    pause(true);
    // Unlocks that arrive during a pause are held back, and each replaces the one before, so room
    // 1 is not announced when the pause ends.
    unlock(1);
    unlock(2);
    EXPECT_EQ(Seen(), "");
    pause(false);
    EXPECT_EQ(Seen(), "2after1 ");  // only the last one
    pause(true);
    unlock(2);
    pause(true);  // for the celebration of the room, which goes on when the purchase has ended
    bool isCelebrating = true;
    // Ending a pause is not enough while the finishing animation plays. The listener reads
    // isCelebrating by reference, so changing the variable changes its answer. The held room
    // survives the refused attempt and is announced by the next end of a pause.
    NEventManager::Instance()->Listen<IsPlayingAllFinishAnim>(
        [&](const auto& event) { event.callback(isCelebrating); });
    pause(false);
    EXPECT_EQ(Seen(), "");
    isCelebrating = false;
    pause(false);
    EXPECT_EQ(Seen(), "2after1 ");
}

TEST_F(Rooms, OnlySomeGroupsCountForTheProgress) {
    const auto groups = [](const char* room) {
        // The three groups differ in one column each: group 2 has another price type and group 3
        // another show type. The same rows count as one in a main room and as two in an event
        // room, so the type of the room decides which are left out.
        const auto group = [&](const char* id, const char* price, const char* show) {
            return Row{{"ID", id}, {"ROOM_ID", room}, {"PRICE_TYPE", price}, {"SHOW_TYPE", show}};
        };
        SetRows("furniture_group", {group("1", "0", "0"), group("2", "1", "0"), group("3", "0", "1")});
    };
    SetRows("room", {{{"ID", "5"}, {"TYPE", "main"}}, {{"ID", "6"}, {"TYPE", "event"}}});
    groups("5");
    EXPECT_EQ(GetFurnitureNextRoom(5), 1);
    groups("6");
    EXPECT_EQ(GetFurnitureNextRoom(6), 2);
    // A room without groups gives 0, while a check without a group and a room is refused with an
    // exception.
    EXPECT_EQ(GetFurnitureNextRoom(7), 0);
    EXPECT_THROW(CheckConditionRoomFurGroup({}, {}), std::invalid_argument);
}

TEST_F(Rooms, MilestonesAreReachedExactly) {
    std::vector<Row> groups;
    static const std::string ids[] = {"1", "2", "3", "4", "5", "6", "7", "8"};
    for (const std::string& id : ids) groups.push_back({{"ID", id}, {"ROOM_ID", "5"}, {"IS_UNLOCK_CONDITION", "1"}});
    SetRows("furniture_group", groups);
    // The first milestone is a number of decorated groups. "_comp" stands for all groups of the
    // room, which here are eight.
    const auto setMilestones = [](const char* first) {
        SetRows("room", {{{"ID", "5"}, {"PROGRESS_NUM_1", first}, {"PROGRESS_NUM_2", "_comp"}}});
    };
    // Decorates the first groups up to the given number and leaves the rest unlocked, so the
    // result depends on the count alone.
    const auto stepWith = [&](int decorated) {
        std::string list;
        for (int i = 1; i <= 8; ++i)
            list += Format(R"({0}{{"furnitureGroupId":{1},"state":"{2}","selectShowId":1,"ownedSelectShowIds":[1]}})",
                           i > 1 ? "," : "", i, i <= decorated ? "decorated" : "unlocked");
        Open(Format(R"({{"roomId":5,"furnitureGroups":[{0}]}})", list));
        return GetRoomProgressIndex(OpenedRoom(5));
    };
    setMilestones("3");
    // A step is reported at the very moment its count is met: 3 gives step 0 and 8 gives step 1,
    // while 5 has passed the first milestone and gives -1 like no milestone at all.
    EXPECT_EQ(stepWith(3), 0);
    EXPECT_EQ(stepWith(5), -1);
    EXPECT_EQ(stepWith(8), 1);
    std::string list;
    for (const auto& [count, step] : GetRoomProgressList(OpenedRoom(5))) list += Format("{0}:{1} ", count, step);
    // The list is sorted by count. Step 2 has no value in the table, gets the count -1 and so
    // comes before the others.
    EXPECT_EQ(list, "-1:2 3:0 8:1 ");
    for (const char* wrong : {"9", "0", "three"}) {
        setMilestones(wrong);
        EXPECT_EQ(GetRoomProgressList(OpenedRoom(5))[0].count, -1) << wrong;
    }
    EXPECT_EQ(GetRoomProgressIndex({}), -1);
}

TEST_F(Rooms, FollowOneAnother) {
    // The NEXT_ROOM column runs in a circle from 102 over 103 and 104 back to 102, and room 104
    // names itself in NEXT_PRE_ROOM_ID. Looking for the room before 104 must end with a log entry
    // and an empty answer rather than go round forever.
    SetRows("room", {{{"ID", "101"}, {"NEXT_PRE_ROOM_ID", "102"}},
                     {{"ID", "102"}, {"NEXT_ROOM", "103"}},
                     {{"ID", "103"}, {"NEXT_ROOM", "104"}, {"TYPE", "event"}, {"NEXT_PRE_ROOM_ID", "104"}},
                     {{"ID", "104"}, {"NEXT_ROOM", "102"}, {"TYPE", "event"}, {"NEXT_PRE_ROOM_ID", "104"}},
                     {{"ID", "105"}, {"TYPE", "event"}, {"IS_FORESHOW", "1"}}});
    SetRows("house", {{{"ID", "1"}, {"ROOM_1", "104"}, {"ROOM_2", "101"}, {"ROOM_4", "103"}}});
    EXPECT_EQ(GetRoomUnlockNextRoomEntry(102)->Id, 103);
    EXPECT_FALSE(GetRoomUnlockNextRoomEntry(105));
    EXPECT_EQ(GetUnlockPreRoomEntry(102)->Id, 101);
    LogCapture log;
    EXPECT_FALSE(GetUnlockPreRoomEntry(104));
    EXPECT_TRUE(log.Has("circular"));
    // ROOM_3 of the house is left out, and room 103 behind the gap must still be found. The count
    // over all rooms leaves out 105, an event room marked as foreshow.
    EXPECT_EQ(GetRoomsForHouseId(1, "event").size(), 2u);
    EXPECT_EQ(GetAllRoomCount("event"), 2);

    EXPECT_EQ(GetNewestEventRoom(), 0);
    // Room 102 is no event room, so 103 is the newest of the two; once 104 is opened as well, it
    // takes over.
    Open(Room(102, {}) + "," + Room(103, {}));
    EXPECT_EQ(GetNewestEventRoom(), 103);
    Open(Room(102, {}) + "," + Room(103, {}) + "," + Room(104, {}));
    EXPECT_EQ(GetNewestEventRoom(), 104);
    EXPECT_EQ(GetOwnedRoomCount(), 3);
}

TEST_F(Rooms, TheLastOneIsFinishedWithoutWhatCostsGems) {
    SetRows("room", {{{"ID", "5"}, {"TYPE", "main"}}});
    SetRows("house", {{{"ID", "1"}, {"HOUSE_TYPE", "main"}, {"ROOM_1", "5"}}});
    SetRows("furniture_group", {{{"ID", "1"}, {"ROOM_ID", "5"}}, {{"ID", "2"}, {"ROOM_ID", "5"}, {"PRICE_TYPE", "1"}}});
    // Without a home there is no finished room. Group 2 has price type 1 and may stay undecorated,
    // so the answer hangs on group 1 alone.
    EXPECT_FALSE(IfLastRoomFinish());
    // A group marked as decorated but without an owned style does not count as finished.
    Open(Room(5, {"1 decorated -1", "2 unlocked -1"}));
    EXPECT_FALSE(IfLastRoomFinish());
    Open(Room(5, {"1 decorated 1", "2 unlocked -1"}));
    EXPECT_TRUE(IfLastRoomFinish());
    // Group 1 is still locked in the room, but its id is among the groups owned directly, which is
    // enough.
    Open(Room(5, {"1 locked 1"}), "1");  // given as a whole
    EXPECT_TRUE(IfLastRoomFinish());
}

TEST_F(Rooms, CostWhatIsNotOwnedYet) {
    SetRows("room", {{{"ID", "5"}, {"TYPE", "main"}}, {{"ID", "6"}, {"TYPE", "main"}, {"IS_FORESHOW", "1"}}});
    const auto group = [](const char* id, const char* room) {
        return Row{{"ID", id},
                   {"ROOM_ID", room},
                   {"PRICE_NUM", "100"},
                   {"SELECT_SHOW_1", "11"},
                   {"SELECT_SHOW_2", "12"},
                   {"SHOW_PRICE_NUM_1", "5"},
                   {"SHOW_PRICE_NUM_2", "7"},
                   {"SHOW_PRICE_NUM_3", "9"},
                   {"SHOW_PRICE_TYPE_3", "1"}};
    };
    SetRows("furniture_group", {group("1", "5"), group("2", "5"), group("3", "6")});
    SetRows("furniture", {{{"ID", "11"}, {"BEAUTY", "3"}}, {{"ID", "12"}, {"BEAUTY", "8"}}});
    // A group costs 100 and its two coin styles 5 and 7, together 112; the third style has another
    // price type. Two groups in room 5 make 224, and room 6 is left out because it is a foreshow.
    EXPECT_EQ(GetAllMainRoomLockFurConsumeCoinTotalNum(), 224);
    Open(Room(5, {"1 decorated 1", "2 unlocked -1"}));
    // Group 1 has its first style, so just the 7 for the second remains, and group 2 still costs
    // the full 112.
    EXPECT_EQ(GetAllMainRoomLockFurConsumeCoinTotalNum(), 7 + 112);
    // Price type 1 takes in the third style of both groups, 2 x 9 = 18. Asking with a room type
    // that does not fit the room gives 0.
    EXPECT_EQ(GetRoomLockFurConsumeCurrencyNum(NTableManager::GetRoomByID(5), "main", 1), 18);
    EXPECT_EQ(GetRoomLockFurConsumeCurrencyNum(NTableManager::GetRoomByID(5), "event", 0), 0);
    // Furniture 12 is the second style of both groups. Owning it saves 7 in each: nothing is left
    // for group 1, and 100 + 5 = 105 for group 2.
    Open(Room(5, {"1 decorated 1", "2 unlocked -1"}), "", "12");
    EXPECT_EQ(GetAllMainRoomLockFurConsumeCoinTotalNum(), 105);

    // The highest value takes the best style of each group, 8 + 8 = 16. The present value is 8,
    // because group 1 owns furniture 12 and group 2 is not decorated and adds nothing.
    EXPECT_EQ(GetMaxBeautyValueForRoom(5), 16);
    EXPECT_EQ(OpenedRoom(5)->beautyValue(), 8);  // the best style counts, not the chosen one
}

TEST_F(Rooms, FurnitureExpiresWithItsSource) {
    Clock::Stop(1'700'000'000'000);  // November 2023
    // In November spring is over, autumn is running and winter has not begun. Each of the
    // furniture rows 1 to 5 hangs on one of them, through its sale package or its purchase group.
    SetRows("festival",
            {Festival("spring", "2023-03-01", "2023-04-01", {{"SALE_PACKAGE_ID", "1"}, {"IAP_GROUP_ID_2", "4"}}),
             Festival("autumn", "2023-11-01", "2023-12-01", {{"SALE_PACKAGE_ID", "2"}}),
             Festival("winter", "2023-12-09", "2024-01-01", {{"SALE_PACKAGE_ID", "3"}, {"IAP_GROUP_ID_2", "5"}})});
    SetRows("event", {{{"ID", "7"}, {"TYPE", "total_recharge"}, {"EVENT_PARAM", "2"}}});
    SetRows("furniture", {{{"ID", "1"}, {"SPECIAL_GET_TYPE", "sale_pck"}, {"SPECIAL_GET_TYPE_PARAM", "1"}},
                          {{"ID", "2"}, {"SPECIAL_GET_TYPE", "sale_pck"}, {"SPECIAL_GET_TYPE_PARAM", "2"}},
                          {{"ID", "3"}, {"SPECIAL_GET_TYPE", "sale_pck"}, {"SPECIAL_GET_TYPE_PARAM", "3"}},
                          {{"ID", "4"}, {"SPECIAL_GET_TYPE", "festival_iap_group"}, {"SPECIAL_GET_TYPE_PARAM", "4"}},
                          {{"ID", "5"}, {"SPECIAL_GET_TYPE", "festival_iap_group"}, {"SPECIAL_GET_TYPE_PARAM", "5"}},
                          {{"ID", "6"}},
                          {{"ID", "7"}},
                          {{"ID", "8"}},
                          {{"ID", "9"}}});
    SetRows("furniture_group", {{{"ID", "1"},
                                 {"SELECT_SHOW_1", "6"},
                                 {"SELECT_SHOW_2", "7"},
                                 {"SELECT_SHOW_3", "8"},
                                 {"SHOW_PRICE_TYPE_2", "6"},
                                 {"SHOW_PRICE_CUR_2", "2"},
                                 {"SHOW_PRICE_TYPE_3", "6"},
                                 {"SHOW_PRICE_CUR_3", "3"}}});
    // Ids stay below ten, so each digit of the text is one expired piece of furniture.
    const auto expired = [] {
        std::string list;
        for (int id = 0; id < 10; ++id) list += IsFurnitureExpire(id) ? std::to_string(id) : "";
        return list;
    };
    // 0 is in no table and counts as expired. A sale package needs its festival to be running, so
    // 3 is expired before winter begins, but a purchase group expires only with the end, so 5 is
    // not. 7 and 8 are sold for event currency: event 7 matches the 2 of furniture 7 but is not
    // running yet, and no event matches the 3 of furniture 8.
    EXPECT_EQ(expired(), "013478");
    NActivityHelper::Instance().StateDict.Set(7, NActivityState::Running);
    EXPECT_EQ(expired(), "01348");

    // The item of the month stands for the furniture.
    SetRows("item", {{{"ID", "50"}, {"TYPE", "furniture"}, {"TYPE_PARAM", "9"}}, {{"ID", "9"}, {"TYPE", "coin"}}});
    const auto month = [](const char* id, const char* number, const char* item) {
        return Row{{"ID", id}, {"YEAR", "2023"}, {"MONTH", number}, {"MONTHLY_ITEM_ID", item}};
    };
    SetRows("monthly_sign_in", {month("1", "10", "50")});
    // October is past and gave item 50, which stands for furniture 9, so 9 is now expired. A row
    // for November with the same item brings it back, but not before the monthly feature is
    // switched on.
    EXPECT_EQ(expired(), "013489");
    SetRows("monthly_sign_in", {month("1", "10", "50"), month("2", "11", "50")});
    EXPECT_EQ(expired(), "013489");  // there is no sign-in
    SetRows("feature", {{{"ID", "1"}, {"IS_MONTHLY", "1"}}});
    EXPECT_EQ(expired(), "01348");
    // Item 9 is a coin that merely shares its number with furniture 9. The ids must not be mixed
    // up, so the furniture has no monthly source and does not expire.
    SetRows("monthly_sign_in", {month("1", "10", "9")});
    EXPECT_EQ(expired(), "01348");
}

TEST_F(Rooms, FurnitureCanBeGiven) {
    SetRows("item", {{{"ID", "1"}, {"TYPE", "furniture"}, {"TYPE_PARAM", "11"}},
                     {{"ID", "2"}, {"TYPE", "furniture_group"}, {"TYPE_PARAM", "3"}},
                     {{"ID", "3"}, {"TYPE", "furniture"}, {"TYPE_PARAM", "12"}},
                     {{"ID", "4"}, {"TYPE", "coin"}}});
    SetRows("furniture", {{{"ID", "11"}}, {{"ID", "12"}}});
    SetRows("room", {{{"ID", "5"}}});
    SetRows("furniture_group", {{{"ID", "3"}, {"ROOM_ID", "5"}, {"SELECT_SHOW_1", "11"}}});
    const auto owned = [] {
        std::string list;
        for (int item = 1; item <= 4; ++item) {
            bool isOwned = true;
            // Items that are no furniture are skipped, so the coin does not appear in the text;
            // for the others the call has to overwrite the true set above.
            if (!IsItemFurnitureOrGroup(item, isOwned)) continue;
            list += Format("{0}{1} ", item, isOwned ? "yes" : "no");
        }
        return list;
    };
    EXPECT_EQ(owned(), "1no 2no 3yes ");  // nothing could be done with the third
    // Decorating group 3 with style 1 makes furniture 11 owned, but item 2 gives the group as a
    // whole, and that has not been given.
    Open(Room(5, {"3 decorated 1"}));
    EXPECT_EQ(owned(), "1yes 2no 3yes ");

    Open("");
    StartLogic();
    Note<ObtainFurniture>([](const auto& event) { return Format("{0}{1}", event.furnitureId, event.slot); });
    Note<RefreshFurnitureGroupUI>([](const auto& event) { return std::to_string(event.furnitureGroupId); });
    // The second item 1 finds its furniture already owned and is not announced again. The whole
    // group is announced by the refresh of its display instead, and the slot of the request
    // travels on into the first event.
    for (const int item : {1, 1, 2}) Send(UserAddItem{.item = item, .count = 1, .slot = "mail"});
    EXPECT_EQ(Seen(), "11mail 3 ");
    EXPECT_EQ(owned(), "1yes 2yes 3yes ");
}

TEST_F(Rooms, SmallQuestionsAboutFurniture) {
    // Three rows have the parameter 3, yet the level of the first furniture row decides: "win" is
    // another kind of share, and the second furniture row, which has no level, must not open
    // sharing early.
    SetRows("share", {{{"ID", "win"}, {"PARAM", "3"}},
                      {{"ID", "get_furniture_1"}, {"PARAM", "3"}, {"UNLOCK_LEVEL", "5"}},
                      {{"ID", "get_furniture_2"}, {"PARAM", "3"}}});
    EXPECT_FALSE(IsFurnitureShareUnlocked(3));
    user->SetLevel(5);
    EXPECT_TRUE(IsFurnitureShareUnlocked(3));
    EXPECT_FALSE(IsFurnitureShareUnlocked(4));

    SetRows("furniture_group", {{{"ID", "1"}, {"DEFAULT_SHOW", "3"}}});
    SetRows("furniture",
            {{{"ID", "3"}, {"ART_RES", "sofa"}, {"ART_RES_ADDONS_2", "cushion"}, {"ART_RES_ADDONS_3", "cat"}}});
    // The default furniture is recognised by its main picture or its second addon; the third addon
    // does not count. Group 2 is not in the table and has no default.
    EXPECT_TRUE(IsDeafultFurniture(1, "sofa") && IsDeafultFurniture(1, "cushion"));
    EXPECT_FALSE(IsDeafultFurniture(1, "cat") || IsDeafultFurniture(2, "sofa"));
    SetRows("toy", {{{"ID", "1"}, {"FURNITURE_ID", "3"}}});
    // The toy is found by the furniture it belongs to, so the toy's own id 1 finds nothing.
    EXPECT_EQ(FindFurnitureToy(3)->Id, 1);
    EXPECT_FALSE(FindFurnitureToy(1));
}

TEST_F(Rooms, SomeStayWhenTheirFestivalIsOver) {
    SetRows("feature", {{{"ID", "1"}, {"IS_BEAUTY_ON", "1"}}});
    SetRows("room", {{{"ID", "5"}, {"TYPE", "festival"}}});
    SetRows("house", {{{"ID", "4"}, {"ROOM_1", "5"}}});
    SetRows("festival", {{{"ID", "spring"},
                          {"FESTIVAL_HOUSE_ID", "4"},
                          {"FURNITURE_PACKAGE_ROOM1_ID_1", "70"},
                          {"FURNITURE_PACKAGE_ROOM1_RESERVE_1", "1"}}});
    SetRows("iap_store", {{{"ID", "70"}}});
    // The marks are put in front of another JSON field, so each text passed here has to end with a
    // comma. The home is opened anew on each call, and nothing is left over from the case before.
    const auto stays = [&](std::string_view marks, const char* state = "unlocked") {
        Open(Format(R"({{"roomId":5,{0}"furnitureGroups":[{{"furnitureGroupId":1,"state":"{1}","selectShowId":1,
                    "ownedSelectShowIds":[1]}}]}})",
                    marks, state));
        return OpenedRoom(5)->IsFestivalRoomReserve();
    };
    // A room that has not returned stays if a group is decorated. A returned one is judged by its
    // own marks: being decorated or having its purchase made is enough, with the group merely
    // unlocked.
    EXPECT_TRUE(stays("", "decorated"));
    EXPECT_TRUE(stays(R"("isRoomReturn":true,"decorated":true,)"));
    EXPECT_TRUE(stays(R"("isRoomReturn":true,"isBuyRoomReturnIap":true,)"));
    EXPECT_FALSE(stays(R"("isRoomReturn":true,)"));
    // Without isRoomReturn the two other marks do not help, since the group is not decorated.
    EXPECT_FALSE(stays(R"("decorated":true,"isBuyRoomReturnIap":true,)"));
    // The room is still the one just refused. Buying product 70, which the festival lists for its
    // first room with the reserve flag set, is what makes it stay.
    user->iapData().BuyProduct(70, 1);
    EXPECT_TRUE(OpenedRoom(5)->IsFestivalRoomReserve());
}
