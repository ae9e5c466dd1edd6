// The home in the save: how rooms are furnished and open one after the other, and what a damaged save becomes.
#include "events/rewards/achievements/AchievementEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/RoomEvents.h"
#include "tables/HomeTables.h"
#include "userdata/PlayerTest.h"

namespace {

// A cottage with a living room and a kitchen, a villa with a hall, and the lodge of a festival that is over.
struct Home : PlayerTest {
    // The rows have to be there before currentHouse(), which is called last and leaves the player
    // in the living room of the cottage.
    Home() {
        SetRows("feature", {{{"ID", "1"}}});
        SetRows("house",
                {{{"ID", "1"}, {"ORDER", "1"}, {"HOUSE_TYPE", "main"}, {"ROOM_1", "1"}, {"ROOM_2", "2"}},
                 {{"ID", "2"}, {"ORDER", "2"}, {"HOUSE_TYPE", "main"}, {"ROOM_1", "11"}},
                 {{"ID", "3"}, {"ORDER", "3"}, {"HOUSE_TYPE", "festival"}, {"ROOM_1", "21"}, {"ROOM_2", "22"}}});
        const auto room = [](const char* id, const char* next, const char* type) {
            return Row{{"ID", id}, {"ORDER", id}, {"TYPE", type}, {"NEXT_ROOM", next}, {"IN_DESIGN_FUR_GROUP", "2"}};
        };
        Row living = room("1", "2", "main");
        // Only the living room asks for a level, 5, before its next room opens. The fixture starts
        // at exactly that level, and tests lower it to hold the kitchen back.
        living.push_back({"LEVEL_NEXT_ROOM", "5"});
        SetRows("room", {living, room("2", "11", "main"), room("11", "0", "main"), room("21", "22", "festival"),
                         room("22", "0", "festival")});
        // The festival owns house 3 and lasts through January 2023. A test that needs it running
        // has to move the clock into that month.
        SetRows("festival", {Festival("winter", "2023-01-01", "2023-02-01", {{"FESTIVAL_HOUSE_ID", "3"}})});
        const auto group = [](const char* id, const char* roomId, const char* before, const char* style) {
            return Row{{"ID", id},
                       {"ROOM_ID", roomId},
                       {"ORDER", id},
                       {"PRICE_NUM", "100"},
                       {"PRE_FURN_GROUP_1", before},
                       {"IS_UNLOCK_CONDITION", "1"},
                       {"SELECT_SHOW_1", style},
                       {"SELECT_SHOW_2", "902"},
                       {"SHOW_PRICE_TYPE_2", "1"},
                       {"SHOW_PRICE_NUM_2", "15"}};
        };
        // 102 and 103 both wait for 101, so one furnishing opens two places. The kitchen and both
        // festival rooms have a single place each, so one furnishing completes them.
        SetRows("furniture_group",
                {group("101", "1", "0", "901"), group("102", "1", "101", "901"), group("103", "1", "101", "901"),
                 group("201", "2", "0", "901"), group("211", "21", "0", "901"), group("221", "22", "0", "901")});
        SetRows("furniture", {{{"ID", "901"}, {"BEAUTY", "30"}}, {{"ID", "902"}, {"BEAUTY", "50"}}});
        user->SetLevel(5);
        home.currentHouse();
    }

    Found<NRoomData> RoomOf(int id) const { return home.getUnlockedRoom(NTableManager::GetRoomByID(id)); }
    // Pays for the place first and then picks a style, 1 being SELECT_SHOW_1. On a place that is
    // still locked it leaves the room as it was.
    void Furnish(int groupId, int style = 1) {
        home.GetFurGroupDataById(groupId)->decorate("coin");
        home.GetFurGroupDataById(groupId)->decorateWith(style, false, "");
    }
    // "101+ 102" are open, the first one with a style.
    static std::string Open(Found<NRoomData> room) {
        std::string text;
        for (const auto& group : room->furnitureGroups())
            if (!group->locked()) text += Format("{0}{1} ", group->id(), group->selectShowIdInvalid() ? "" : "+");
        return text;
    }
    // Compares addresses rather than ids, so that two records with the same id, as a damaged save
    // may hold, aren't taken for one another.
    template <class Record>
    static bool IsSame(Found<Record> found, const Record& record) {
        return found && &*found == &record;
    }
    // Each house with its rooms; "*" is current.
    static std::string Plan(NOwnedHousesData& home) {
        std::string text;
        for (const auto& house : home.houses()) {
            text += Format("{0}{1}:", house->id(), IsSame(home.GetCurHouse(), *house) ? "*" : "");
            for (const auto& room : house->RoomDatas())
                text += Format("{0}{1} ", room->id(), IsSame(house->currentRoom(), *room) ? "*" : "");
        }
        return text;
    }

    NOwnedHousesData& home = user->ownedHouses();
};

}  // namespace

TEST_F(Home, FurnishingARoomOpensPlacesThenTheNextRoomThenTheNextHouse) {
    StartLogic();
    // Each note adds one word to the text that Seen() returns. Seen() also empties it, so every
    // check covers just what happened since the one before.
    Note<FurnitureGroupUnlocked>([](const auto& event) { return Format("place{0}", event.furnitureGroupData->id()); });
    Note<NewRoomUnlocked>([](const auto& event) {
        return Format("room{0}after{1}", event.roomData->id(), event.previousRoomData->id());
    });
    Note<NewHouseUnlocked>([](const auto& event) { return Format("house{0}", event.houseData->id()); });
    Note<RoomDecoratedMark>([](const auto& event) { return Format("done{0}", event.data->id()); });
    Note<RoomFirstDecoration>([](const auto& event) { return Format("first{0}", event.data->id()); });
    Note<ObtainFurniture>([](const auto& event) { return Format("got{0}", event.furnitureId); });

    EXPECT_EQ(Plan(home), "1*:1* ");
    EXPECT_EQ(Open(RoomOf(1)), "101 ");
    Furnish(103);  // not open yet
    EXPECT_EQ(Open(RoomOf(1)), "101 ");
    Furnish(101);
    EXPECT_EQ(Open(RoomOf(1)), "101+ 102 103 ");
    EXPECT_EQ(Seen(), "first1 place102 place103 ");
    // "first1" comes again, since 101 is still the only furnished place in the room. It no longer
    // comes once 102 and 103 follow.
    Furnish(101, 2);  // another style
    EXPECT_EQ(Seen(), "got902 first1 ");
    // The second style has a beauty of 50 and the first one 30, which makes a difference of 20.
    EXPECT_EQ(home.GetFurGroupDataById(101)->beautyValueDelta(), 20);
    EXPECT_FALSE(Changes([&] { Furnish(101, 2); }));

    Furnish(102);
    // The level drops before the last place is furnished, so the room is done but the kitchen
    // stays closed. That separates the two conditions for opening it.
    user->SetLevel(4);
    Furnish(103);
    EXPECT_EQ(Seen(), "done1 ");
    EXPECT_FALSE(home.CheckRoomCanUnlock(2));
    user->SetLevel(5);
    home.tryUnlockRoom(2, true, true);
    // The kitchen's only place completes it. Its next room, 11, belongs to house 2, so the house
    // opens together with the room, and no level is asked for on this step.
    Furnish(201);
    EXPECT_EQ(Seen(), "room2after1 done2 room11after2 house2 first2 ");
    // Opening a room doesn't move the player: he is still in room 1. Room 11 has no star because
    // the villa has no current room yet.
    EXPECT_EQ(Plan(home), "1*:1* 2 2:11 ");
}

TEST_F(Home, ABrokenSaveBecomesAHomeToLiveIn) {
    const auto room = [](int id, std::string_view groups = "") {
        return Format(R"({{"roomId":{0},"furnitureGroups":[{1}]}})", id, groups);
    };
    const auto house = [](int id, std::string_view rooms, int current = 0) {
        return Format(R"({{"houseId":{0},"rooms":[{1}],"roomIndex":{2}}})", id, rooms, current);
    };
    // The cottage's roomIndex of 1 makes room 2 its current room, which the plans below show as
    // "2*".
    const std::string cottage = house(1, room(1) + "," + room(2), 1), villa = house(2, room(11));
    // An index out of range, such as house 9 or room 7, falls back to the first entry. A repeated
    // house or room is dropped, and the index still means the entry it pointed to: in the fourth
    // case index 2 is the villa, although the villa then comes second. When no house with a room
    // is left, the player gets the first house as in a new game.
    const std::tuple<std::string, int, const char*> cases[] = {
        {cottage + "," + villa, 1, "1:1 2* 2*:11* "},
        {cottage + "," + villa, 9, "1*:1 2* 2:11* "},
        {house(1, room(1) + "," + room(2), 7), 0, "1*:1* 2 "},
        {cottage + "," + house(1, room(1)) + "," + villa, 2, "1:1 2* 2*:11* "},
        {house(1, room(1) + "," + room(1) + "," + room(2), 2), 0, "1*:1 2* "},
        {house(2, "") + "," + cottage, 1, "1*:1 2* "},  // nobody could live in the first one
        {house(2, ""), 0, "1*:1* "},
        {"", -1, "1*:1* "},
    };
    for (const auto& [houses, index, plan] : cases) {
        home.FromJson(JsonNode::Parse(
            Format(R"({{"houses":[{0}],"houseIndex":{1},"ownedFurnitureGroupIds":[],"ownedFurnitureIds":[]}})", houses,
                   index)));
        // Called before the plan is read, as in the fixture, so that the plan shows the home as
        // the game would use it.
        home.currentHouse();
        EXPECT_EQ(Plan(home), plan) << houses;
    }

    // Rooms of all festivals used to be in one house.
    home.FromJson(JsonNode::Parse(
        Format(R"({{"houses":[{0},{1}],"houseIndex":1}})", house(101, room(21) + "," + room(22), 1), cottage)));
    // House 101 isn't in the table. Its rooms 21 and 22 move to house 3, which the table names for
    // them, and that house is placed after the cottage.
    home.FixFestivalHousesForOldUser();
    EXPECT_EQ(Plan(home), "1*:1 2* 3:21 22 ");
    home.FromJson(JsonNode::Parse(
        Format(R"({{"houses":[{0},{1}],"houseIndex":0}})", house(101, room(21) + "," + room(22), 1), cottage)));
    // This time the player was in the old shared house, in its second room. He has to be in the
    // same room afterwards, so house 3 and room 22 become current.
    home.FixFestivalHousesForOldUser();
    EXPECT_EQ(Plan(home), "1:1 2* 3*:21 22* ");
}

TEST_F(Home, FurnitureSurvivesWhatTheTablesLack) {
    Furnish(101);
    const std::string save = home.ToJson().Print();
    // Now the save names places that have no row. Reading and writing it must still give the same
    // houses, or a player would lose furniture to a lacking table.
    SetRows("furniture_group", {});
    home.FromJson(JsonNode::Parse(save));
    // Both sides go through the same printer, so only the content is compared and not the spacing.
    EXPECT_EQ(home.ToJson()["houses"].Print(), JsonNode::Parse(save)["houses"].Print());
}

TEST_F(Home, FestivalRoomsAreKeptOnce) {
    // Forced, because the festival is over and the room wouldn't open by itself.
    home.forceUnlockRoom(21, true, false);
    Note<AchievementAction>([](const auto& event) { return ToText(event.type) + event.prama1; });
    EXPECT_FALSE(RoomOf(21)->IsFestivalRoomReserve());
    // Asking must not touch the save, neither now nor when the answer is yes.
    EXPECT_FALSE(Changes([&] { EXPECT_FALSE(RoomOf(21)->IsFestivalRoomReserve()); }));
    // 211 is the only place of room 21, so this completes the room, and it is kept. The three
    // achievements are told at this moment and not again by the later question.
    Furnish(211);
    EXPECT_EQ(Seen(), "Collect_Furniture_Count Collect_Room_Count Save_Festival_Room21 ");
    EXPECT_FALSE(Changes([&] { EXPECT_TRUE(RoomOf(21)->IsFestivalRoomReserve()); }));
    EXPECT_EQ(Seen(), "");
    EXPECT_FALSE(RoomOf(22)) << "its festival is over";
}

TEST_F(Home, AFriendsHomeTellsNobody) {
    Furnish(101);
    NOwnedHousesData friends;
    // The friend's home is a separate object read from a copy of the player's, so any change to
    // the save or any event below would mean that it reaches beyond itself.
    friends.FromJson(home.ToJson());
    StartLogic();
    Note<AchievementAction>([](const auto& event) { return ToText(event.type); });
    Note<ObtainFurniture>([](const auto& event) { return NumberText(event.furnitureId); });
    EXPECT_FALSE(Changes([&] {
        for (const int id : {102, 103}) {
            friends.GetFurGroupDataById(id)->decorate("coin");
            friends.GetFurGroupDataById(id)->decorateWith(2, false, "");
        }
    }));
    EXPECT_EQ(Seen(), "");
    EXPECT_TRUE(friends.houses()[0]->RoomDatas()[0]->decorated());
    EXPECT_EQ(Plan(friends), "1*:1* ");  // he is on no level here
    // The first styles of all three places count, 3 * 30, and so do the second styles chosen for
    // 102 and 103, 2 * 50, which makes 190.
    EXPECT_EQ(friends.GetWealthValue(), 3 * 30 + 2 * 50);
}

TEST_F(Home, StylesOfPacksAreOnOfferWhileTheirFestivalIs) {
    // Replaces all places with one. Styles 2 and 3 name furniture 999, which has no row, so they
    // are never on offer. Style 4 exists, but depends on the festival.
    SetRows("furniture_group", {{{"ID", "211"},
                                 {"ROOM_ID", "21"},
                                 {"SELECT_SHOW_1", "901"},
                                 {"SELECT_SHOW_2", "999"},
                                 {"SELECT_SHOW_3", "999"},
                                 {"SELECT_SHOW_4", "902"},
                                 {"SHOW_PRICE_TYPE_4", "5"}}});
    home.forceUnlockRoom(21, true, false);
    const auto styles = [&] { return home.GetFurGroupDataById(211)->availableSelectShowIds(); };
    EXPECT_EQ(styles(), std::vector{1});
    // Inside the festival's month, so style 4 joins style 1.
    SetClock("2023-01-15 12:00:00");
    EXPECT_EQ(styles(), (std::vector{1, 4}));
    SetClock("2023-03-01 12:00:00");
    // The festival is over again, but furniture 902 now belongs to the player, and what he owns
    // stays on offer. Its beauty of 50 counts although the test hasn't chosen a style.
    home.obtainFurniture(NTableManager::GetFurnitureByID(902), false, "mail");
    EXPECT_EQ(styles(), (std::vector{1, 4}));
    EXPECT_EQ(home.GetFurGroupDataById(211)->beautyValue(), 50);

    // Starting afresh also takes away what was given for the room.
    home.ResetRoomData(RoomOf(21), true);
    EXPECT_EQ(styles(), std::vector{1});
}
