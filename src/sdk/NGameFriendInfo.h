#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/records/Serializer.h"

// A friend who plays, as his social network and the game's servers know him. What is below 0 isn't known yet.
class NGameFriendInfo : public IJsonData {
    DESCRIBED(NGameFriendInfo, IJsonData)

public:
    std::string id, name, picture;         // his account there, and an address
    std::string gameUserName, gameUserId;  // "" for who has never played here
    const std::string& ShownAs() const { return gameUserName.empty() ? name : gameUserName; }
    int level = -1;
    int profileIconID = -1, profileFrameId = -1;
    bool battlePass = false;
    int newestHouseId = -1, newestRoomId = -1;
    int abTestGroup = -1;
    int cheaterCount = 0;  // those with more are no friends
    int wealth = 0;        // while beauty counts

    // What the game reads of his save, by its paths.
    static const std::vector<std::string>& Fields();
    void Read(const JsonNode& brief);
};

using NGameFriendsList = std::vector<std::shared_ptr<NGameFriendInfo>>;
