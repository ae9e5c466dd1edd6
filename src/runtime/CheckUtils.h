#pragma once

#include <functional>
#include <string_view>

#include "ads/AdEvents.h"
#include "core/time/NTimerManager.h"

// Questions to the device and to the game's services.
namespace GameUtils {

bool CheckRvAvailable(RvType type, bool ignoreNet = false);  // a rewarded video can be shown now
void WatchVideo(RvType type, const std::function<void(bool isRewarded)>& callback);  // or says that there is none
void ShowVideo(RvType type, const RvExtra& extra);  // the player has agreed to it; or says that he has no network
bool CheckIOSVersionForIDFA();                      // this phone asks the player whether he may be tracked
bool IsLowMemeryDevice();                           // 2 GB and less

// Once on each device for a key, which counts as used even if the callback fails.
void DoActionInFirstTime(std::string_view key, const std::function<void()>& callback);

// Repeats in real time, while the object is active, until the action answers true.
inline LoopedCallback& ScheduleTimedCallback(SceneObject& go, float timeInterval, std::function<bool()> action) {
    return NTimerManager::ScheduleTimedCallback(go, timeInterval, std::move(action));
}

}  // namespace GameUtils
