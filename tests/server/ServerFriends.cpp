/*
 * Adds a neighbour for each entry of phone::friends and gives each a made-up save. The constructor
 * takes a basic save from SaveOf, adds the home that HomeOf builds room by room with RoomOf, and
 * keeps the result where log-ins and briefs look for it. OnStart then hooks into ServerMails to
 * answer hearts, which has to wait until all features are there.
 */
#include <algorithm>

#include "core/records/JsonObject.h"
#include "desktop/PhonePeople.h"
#include "server/ServerMails.h"
#include "server/ServerNeighbours.h"
#include "tables/HomeTables.h"

// The friends whom all accounts of the phone have. Each is further than the last one, from an empty room to a house
// full of furniture; one of them cheats. Who gets a heart sends one back.
class ServerFriends : public ServerFeature {
public:
    explicit ServerFriends(GameServer& server);
    void OnStart() override;
};
static const ServerFeature::Listed<ServerFriends> listed;

static JsonNode RoomOf(int roomId, int furnished) {
    JsonNode places = JsonNode::Array();
    std::vector<TableRow<NTableFurnitureGroup>> rows;
    for (const auto& row : NTableManager::GetFurnitureGroup().entries())
        if (row.RoomId == roomId && row.ShowType == 0) rows.push_back(row);
    // The order decides which places are furnished. Those with an equal Order stay as the table
    // has them.
    std::ranges::stable_sort(rows, {}, [](const auto& row) { return row->Order; });
    for (int i = 0; i < static_cast<int>(rows.size()); ++i) {
        // Styles take turns from place to place: in room 1 the first place gets index 1 and the
        // second index 0, in room 2 the other way round.
        const int style = i < furnished ? rows[i]->GetSelectShowByIndex((i + roomId) % 2) : -1;
        places.Add(JsonObject({{"furnitureGroupId", rows[i]->Id},
                               {"state", i < furnished    ? "decorated"
                                         : i == furnished ? "unlocked"
                                                          : "locked"},
                               {"selectShowId", style},
                               {"ownedSelectShowIds", JsonNode::Array()},
                               {"newFurnitureIndex", -1}}));
    }
    // Also true for a room with fewer places than `furnished`.
    return JsonObject({{"roomId", roomId}, {"decorated", furnished >= places.Count()}, {"furnitureGroups", places}});
}

// `places`: how many are furnished, from the first room on.
static JsonNode HomeOf(int places) {
    // Eight places are counted for each room, however many the table has for it.
    static constexpr int perRoom = 8;
    const auto house = NTableManager::GetHouseByID(1);
    JsonNode rooms = JsonNode::Array();
    int newest = 1;
    // 20 places make three rooms with 8, 8 and 4. The first room is there even with 0 places, and
    // what goes beyond RoomCount is dropped.
    for (int i = 0; house && i < house->RoomCount && (i == 0 || i * perRoom < places); ++i)
        rooms.Add(RoomOf(newest = house->GetRoomByIndex(i), std::min(places - i * perRoom, perRoom)));
    JsonNode houses = JsonNode::Array();
    houses.Add(JsonObject({{"houseId", 1}, {"rooms", rooms}, {"roomIndex", rooms.Count() - 1}}));
    return JsonObject({{"houses", houses},
                       {"houseIndex", 0},
                       {"ownedFurnitureGroupIds", JsonNode::Array()},
                       {"ownedFurnitureIds", JsonNode::Array()},
                       {"newestHouseId", 1},
                       {"newestRoomId", newest}});
}

ServerFriends::ServerFriends(GameServer& server) : ServerFeature(server, "friends") {
    int number = 0;
    for (const auto& [account, name] : phone::friends) {
        const std::string id = std::string("friend") + std::to_string(++number), fullName = name;
        ServerPlayer& player = server.AddNeighbour(id);
        // The first name only; a name without a space is taken whole.
        JsonNode file = SaveOf(fullName.substr(0, fullName.find(' ')), 1 + number * number, number);
        // Points into `file`, so everything has to be added before `file` is kept below.
        JsonNode& save = *file.Find("data");
        save.Add("_userId", id);
        save.Add("_facebookId", account);
        save.Add("_abTestGroup", "0");
        save.Add("_userCheatCount", number == 10 ? "3" : "0");
        save.Add("_battlePassData", JsonObject({{"_isBoughtCredit", number % 4 == 0 ? "True" : "False"}}));
        // Five places more for each friend: none for the first, 20 for the fifth.
        save.Add("_ownedHouses", HomeOf((number - 1) * 5));
        player.kept.Set("file", file);
        // By this id ServerAccounts finds the friend when the game asks for briefs with Facebook
        // ids.
        player.kept.Set("facebook_id", account);
    }
}

void ServerFriends::OnStart() {
    auto& mails = server.Get<ServerMails>();
    // There is one onSent only; setting it elsewhere would replace this.
    mails.onSent = [this, &mails](ServerPlayer& player, const JsonNode& mail) {
        ServerPlayer* sender = server.Find(mail["from"]["id"].Text());
        if (!player.id.starts_with("friend") || !sender || mail["type"].Text() != "friend_energy") return;
        int avatar = 0;
        ParseNumber(player.kept["file"]["data"]["_profileData"]["_iconId"].Text(), avatar);
        JsonNode answer = mail;
        answer.Set("from", JsonObject({{"id", player.id}, {"name", NameOf(player)}, {"iconId", avatar}}));
        // Post does not call onSent, so an answer never brings about another one.
        mails.Post(*sender, answer);
    };
}
