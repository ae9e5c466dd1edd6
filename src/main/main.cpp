// dwellwick: the game in a window.
#include <cstdio>
#include <string_view>

#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/sound/AudioDevice.h"
#include "engine/web/Network.h"
#include "engine/window/Window.h"
#include "runtime/NGameConfig.h"
#include "runtime/StartGame.h"

int main(int count, char** arguments) {
    const bool hasServer = count == 3 && std::string_view(arguments[1]) == "--server";
    if (count > 1 && !hasServer) {
        std::fputs("dwellwick [--server ADDRESS]\nWithout a server the game is offline.\n", stderr);
        return 2;
    }
    if (hasServer)
        NGameConfig::UseServer(arguments[2]);
    else
        Network::SetReachability(NetworkReachability::None);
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
