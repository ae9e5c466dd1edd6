#pragma once

#include <string>

// A friend who plays, as his social network knows him.
class NGameFriendInfo {
public:
    std::string id, name, picture;  // an address
};
