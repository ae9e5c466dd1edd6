// The player's home, and what is asked about its rooms and furniture.
#include "PlayerTest.h"
#include "engine/base/Log.h"
#include "home/rooms/NOwnedHousesData.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Items.h"
#include "userdata/queries/RoomProgress.h"

using namespace NGameTableTools;

namespace {

using Row = std::vector<std::pair<std::string_view, std::string_view>>;

struct Rooms : PlayerTest {
    Rooms() { SetRows("feature", {{{"ID", "1"}}}); }

    // Groups as the save has them: "101 decorated 2" is the group, its state and the style chosen.
    static std::string Room(int id, std::initializer_list<std::string_view> groups) {
        std::string list;
        for (const std::string_view group : groups) {
            const auto parts = Split(group, ' ');
            const bool hasStyle = parts[2] != "-1";
            if (!list.empty()) list += ",";
            list += Format(R"({{"furnitureGroupId":{0},"state":"{1}","selectShowId":{2},"ownedSelectShowIds":[{3}]}})",
                           parts[0], parts[1], parts[2], hasStyle ? parts[2] : "");
        }
        return Format(R"({{"roomId":{0},"furnitureGroups":[{1}]}})", id, list);
    }
    void Open(std::string_view rooms, std::string_view ownedGroups = "", std::string_view ownedFurniture = "") {
        ASSERT_TRUE(user->FromJson(JsonNode::Parse(Format(
            R"({{"_ownedHouses":{{"houses":[{{"houseId":1,"rooms":[{0}],"roomIndex":0}}],"houseIndex":0,
                "ownedFurnitureGroupIds":[{1}],"ownedFurnitureIds":[{2}]}}}})",
            rooms, ownedGroups, ownedFurniture))));
    }
    Found<NRoomData> OpenedRoom(int id) const {
        return user->ownedHouses().getUnlockedRoom(NTableManager::GetRoomByID(id));
    }
};

}  // namespace

TEST_F(Rooms, HomesKeepTheirSavedForm) {
    SetRows("room",
            {{{"ID", "1"}, {"TYPE", "main"}}, {{"ID", "2"}, {"TYPE", "event"}}, {{"ID", "9"}, {"TYPE", "pet"}}});
    SetRows("furniture_group",
            {{{"ID", "101"}, {"ROOM_ID", "1"}, {"SELECT_SHOW_1", "10101"}, {"IS_UNLOCK_CONDITION", "1"}}});
    SetRows("furniture", {{{"ID", "10101"}, {"BEAUTY", "30"}}});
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
    user->FromJson(JsonNode::Parse(R"({"_ownedHouses":)" + home + "}"));
    EXPECT_EQ(user->Document()["_ownedHouses"].Print(), home);

    EXPECT_FALSE(NUserData::CanReadAll(JsonNode::Parse(R"({"_ownedHouses":{"houses":[{"houseId":1}]}})")));
    SetRows("feature", {});  // a save must be written also when a table is broken
    EXPECT_TRUE(user->Document());
}
