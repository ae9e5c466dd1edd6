/*
 * Small helpers that ask the ad code, the network, the device and the stored settings. The video
 * helpers speak to the ad code only through events on the bus, and both start by asking
 * CheckRvAvailable.
 */
#include "runtime/CheckUtils.h"

#include "core/bus/NEventManager.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/web/Network.h"
#include "sdk/MivoTrackingWrapper.h"
#include "ui/PromptEvents.h"

namespace GameUtils {

bool CheckRvAvailable(RvType type, bool ignoreNet) {
    bool isAvailable = false;
    // The answer is written into a local variable, so whoever handles the event must answer before
    // Send returns. Without a bus or an answer the result stays false.
    if (const auto bus = NEventManager::Instance())
        bus->Send(NGA_CheckRvAvailability::Create(type, [&](bool answer) { isAvailable = answer; }));
    return isAvailable && (ignoreNet || Network::Reachability() != NetworkReachability::None);
}

void WatchVideo(RvType type, const std::function<void(bool)>& callback) {
    const auto bus = NEventManager::Instance();
    if (CheckRvAvailable(type)) return bus->Send(NGA_TryShowRv::Create(type, RvExtra{.callback = callback}));
    bus->Send(PromptShowTip::Create("TID_UI_NO_VIDEO"));
    callback(false);
}

void ShowVideo(RvType type, const RvExtra& extra) {
    const auto bus = NEventManager::Instance();
    // Offline, the tip is followed by callback(false), because CheckRvAvailable fails without a
    // network. Online but without a video, the callback gets false and no tip is shown.
    if (Network::Reachability() == NetworkReachability::None) bus->Send(PromptShowTip::Create("TID_UI_NET_ERROR"));
    if (CheckRvAvailable(type)) return bus->Send(NGA_ShowRv::Create(type, extra));
    if (extra.callback) extra.callback(false);
}

// Compares no version: it is true when the tracking wrapper has a question to ask.
bool CheckIOSVersionForIDFA() { return static_cast<bool>(MivoTrackingWrapper::question.ask); }

// 2048 still counts as low, 2049 no longer does.
bool IsLowMemeryDevice() { return Device::Facts().memoryMegabytes < 2049; }

void DoActionInFirstTime(std::string_view key, const std::function<void()>& callback) {
    if (Settings::GetInt(key) != 0) return;
    // Set before the callback runs, so a call with the same key from inside it does nothing. An
    // empty callback uses up the key as well.
    Settings::Set(key, 1);
    if (callback) callback();
}

}  // namespace GameUtils
