// dwellwick: the game in a window.
#include <cstdio>
#include <cstdlib>
#include <string_view>

#include "desktop/Phone.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/assets/Package.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/scene/Loop.h"
#include "engine/sound/AudioDevice.h"
#include "engine/web/Network.h"
#include "engine/window/Window.h"
#include "runtime/NGameConfig.h"

int main(int count, char** arguments) {
    const std::string_view option = count > 1 ? arguments[1] : "";
    const bool hasServer = count == 3 && option == "--server", isGallery = count == 2 && option == "--gallery";
    if (count > 1 && !hasServer && !isGallery) {
        std::fputs(
            "dwellwick [--server ADDRESS | --gallery]\nWithout a server the game is offline. The gallery opens "
            "every dialog, and keeps nothing.\n",
            stderr);
        return 2;
    }
    if (hasServer)
        NGameConfig::UseServer(arguments[2]);
    else
        Network::SetReachability(NetworkReachability::None);
    if (isGallery)
        Assets::UseGame();
    else
        UsePackage();
    char throwaway[] = "/tmp/dwellwick.XXXXXX";
    files::SetPersistentFolder(isGallery ? mkdtemp(throwaway) : Device::StorageFolder());
    if (!Window::Open("Dwellwick")) {
        std::fputs("For a picture: printf 'wait 2\\nshot game.png\\n' | build/bin/playtest\n", stderr);
        return 1;
    }
    AudioDevice::Open();
    Device::reachesOut = true;
    Phone::TakeOver();
    Loop::ChangeScene(isGallery ? "Scenes/Gallery" : "Scenes/Splash");
    Window::Run();
    Settings::Flush();
    AudioDevice::Close();
    if (isGallery) files::Remove(throwaway);
    return 0;
}
