#pragma once

#include <string>

#include "core/bus/NGameEvent.h"

struct CollectPhoto : NGameEventBase<CollectPhoto> {
    std::string PhotoId;
};

// The reward of an album was taken, or there was none.
struct ClaimedAlbum : NGameEventBase<ClaimedAlbum> {};

struct ShowPhotoDetail : NGameEventBase<ShowPhotoDetail> {};  // new photos were looked at
