// dwellwick: the game in a window.
#include <cstdio>

#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/sound/AudioDevice.h"
#include "engine/window/Window.h"
#include "runtime/StartGame.h"

int main() {
    Assets::UseGame();
    files::SetPersistentFolder(Device::StorageFolder());
    if (!Window::Open("Dwellwick")) {
        std::fputs("For a picture: printf 'wait 2\\nshot game.png\\n' | build/bin/playtest\n", stderr);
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
