/*
 * Turns the part of a friend's save that the game asks for into the fields of a friend record.
 * Fields names the paths to ask for, and Read looks them up in the answer, so a path that Read
 * needs must stand in Fields too. What depends on the friend's home comes last, because Read stops
 * early when there is no home or when beauty is off.
 */
#include "sdk/NGameFriendInfo.h"

#include "engine/base/Log.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"

DESCRIBE(NGameFriendInfo) {
    SERVER_FIELD(id);
    SERVER_FIELD(name);
    SERVER_FIELD(picture);
    SERVER_FIELD(gameUserName);
    SERVER_FIELD(gameUserId);
    SERVER_FIELD(level);
    SERVER_FIELD(profileIconID);
    SERVER_FIELD(profileFrameId);
    SERVER_FIELD(battlePass);
    SERVER_FIELD(newestHouseId);
    SERVER_FIELD(newestRoomId);
    SERVER_FIELD(abTestGroup);
    SERVER_FIELD(cheaterCount);
    SERVER_FIELD(wealth);
}

const std::vector<std::string>& NGameFriendInfo::Fields() {
    static const std::vector<std::string> fields{"_userId",
                                                 "_facebookId",
                                                 "_userName",
                                                 "_level",
                                                 "_ownedHouses",
                                                 "_userCheatCount",
                                                 "_profileData._iconId",
                                                 "_battlePassData._isBoughtCredit",
                                                 "_profileData._frameId",
                                                 "_abTestGroup"};
    return fields;
}

void NGameFriendInfo::Read(const JsonNode& brief) {
    // The second argument is both the value for a missing number and the variable that ParseNumber
    // writes to.
    const auto number = [&brief](const char* path, int otherwise) {  // saves have them as texts
        ParseNumber(brief[path].RawText(), otherwise);
        return otherwise;
    };
    gameUserId = brief["_userId"].Text();
    gameUserName = brief["_userName"].Text();
    level = number("_level", -1);
    profileIconID = number("_profileData._iconId", -1);
    profileFrameId = number("_profileData._frameId", -1);
    const JsonNode& pass = brief["_battlePassData._isBoughtCredit"];
    // The flag may come as a text, so the comparison, which ignores case, is the fallback: "True"
    // counts like a real true.
    battlePass = pass.Bool(ToLower(pass.Text()) == "true");
    cheaterCount = number("_userCheatCount", 0);
    abTestGroup = number("_abTestGroup", -1);
    const JsonNode& home = brief["_ownedHouses"];
    // Without a home the house, the room and the wealth stay as they were, in a new record -1, -1
    // and 0.
    if (!home) return;
    newestHouseId = static_cast<int>(home["newestHouseId"].Integer(-1));
    newestRoomId = static_cast<int>(home["newestRoomId"].Integer(-1));
    const auto feature = NGameRuntime::Feature();
    if (!feature || feature->IsBeautyOn != 1) return;  // nobody asks for it, and reading all of a home takes its time
    NOwnedHousesData houses;
    // This is only logged; the wealth is still counted from what could be read.
    if (!houses.FromJson(home)) LogWarning("The home of the friend {0} is not complete", gameUserId);
    wealth = houses.GetWealthValue();
}
