#pragma once

#include <string>

#include "core/bus/NGameEvent.h"

// Records of what players are and collect.

// A photo of the album; no listener writes it down yet.
struct NGB_SendAlbumPhotoBi : NGameEventBase<NGB_SendAlbumPhotoBi> {
    std::string action;  // "getPic" or "reward"
    std::string photo_id, album_title;
    int chestId = 0;
    std::string slot;  // the album's type
};

// The player's segments have changed, or he has logged in.
struct NGB_UserType : NGameEventBase<NGB_UserType> {
    std::string target;  // all of them
};
