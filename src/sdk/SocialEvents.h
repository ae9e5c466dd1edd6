#pragma once

#include <string>

#include "core/bus/NGameEvent.h"

class NSocialApple;
class NSocialFB;

namespace SocialProps {

// The profile of the player at a social network.
template <class Platform>
struct UserInfo : NGameEventBase<UserInfo<Platform>> {
    std::string _id;
    std::string _name;
    std::string _picture;  // address
};

}  // namespace SocialProps
