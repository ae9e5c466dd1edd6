// dwellwick: the game in a window.
#include <cstdio>
#include <cstdlib>

#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/sound/AudioDevice.h"
#include "engine/window/Window.h"
#include "runtime/StartGame.h"

// Without one a window would open all the same, and nobody would see it.
static bool HasDisplay() {
    for (const char* variable : {"DISPLAY", "WAYLAND_DISPLAY", "SDL_VIDEODRIVER"})
        if (const char* value = std::getenv(variable); value && *value) return true;
    return false;
}

int main() {
    constexpr const char* otherWay = "For a picture: printf 'wait 2\\nshot game.png\\n' | build/bin/playtest\n";
    if (!HasDisplay()) {
        std::fprintf(stderr, "There is no display. %s", otherWay);
        return 1;
    }
    Assets::UseGame();
    files::SetPersistentFolder(Device::StorageFolder());
    if (!Window::Open("Dwellwick")) {
        std::fputs(otherWay, stderr);
        return 1;
    }
    AudioDevice::Open();
    Device::reachesOut = true;
    StartGame();
    Window::Run();
    Settings::Flush();
    AudioDevice::Close();
    return 0;
}
