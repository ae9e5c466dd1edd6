#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "tables/NTableManager.h"

class NBakeCakeEventData;
class NEraseRuntimeData;

// The baking event, as the player's record knows it.
class NBakeCakeHelper {
public:
    static NBakeCakeEventData& EventData();
    static bool IsEventRunning();
    static std::string GetResPath(std::string_view relativePath);  // in the event's own folder
    static std::string CakePicture(int cakeId);
    static bool HasWonCake(const NEraseRuntimeData& wonPlay);  // its pot is full
    // Shows a cake that the player has just got. The callback comes when he goes on.
    static void ShowBakeCakeReward(int cakeId, std::function<void()> callBack);
};
