#pragma once

#include "core/bus/NComponentBase.h"

// Shows a furnished room, in its first styles.
class RoomPicture : public NComponentBase {
    DESCRIBED(RoomPicture, NComponentBase)

public:
    void Show(int roomId);  // a room without pictures looks like the first one
};
