#pragma once

#include "core/bus/NGameEvent.h"
#include "userdata/ItemType.h"

// Shows or hides the counter of a kind of item while some of it arrives.
struct PlaySingleFaceElementAnimation : NGameEventBase<PlaySingleFaceElementAnimation> {
    ItemType itemType = ItemType::INVALID;
    bool isShow = false;
};
