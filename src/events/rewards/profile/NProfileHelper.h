#pragma once

#include "tables/NTableManager.h"

// How players show themselves.
class NProfileHelper {
public:
    // None for an unknown id. Without a battle pass its avatars are shown as the default one.
    static TableRow<NTablePlayerAvatar> GetPlayerAvatarByID(int id);
};
