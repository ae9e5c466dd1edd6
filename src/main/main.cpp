// dwellwick: the game in a window.
#include <cstdio>
#include <cstdlib>
#include <string_view>
#include <vector>

#include "desktop/Phone.h"
#include "desktop/PushService.h"
#include "devtools/DebugKeys.h"
#include "devtools/editor/EditorStart.h"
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

// Reads the options, chooses network and assets, and takes hold of the storage folder before it
// opens the window and the first scene. Returns 2 for options it can't make sense of, 1 when the
// folder is held already or no window opens, and 0 after a normal run.
int main(int count, char** arguments) {
    std::vector<std::string_view> options(arguments + 1, arguments + count);
    std::string package = "package";
    // Counts only as the first option. It is removed with its name, so the tests below see just
    // the rest: "--package demo --debug" leaves "--debug".
    if (options.size() > 1 && options.front() == "--package") {
        package = options[1];
        options.erase(options.begin(), options.begin() + 2);
    }
    const bool isGallery = options == std::vector<std::string_view>{"--gallery"};
    const bool isEditor = !options.empty() && options.front() == "--editor" && options.size() <= 2;
    const bool isDebug = !options.empty() && options.front() == "--debug";
    const size_t first = isDebug ? 1 : 0;
    // "--debug --server host" has first = 1 and three options, which is 1 + 2, so there is a
    // server. "--debug host" has two options where only one is accounted for, and gets the help
    // text.
    const bool hasServer = options.size() == first + 2 && options[first] == "--server";
    if (!isGallery && !isEditor && !hasServer && options.size() != first) {
        std::fputs(
            "dwellwick [--package NAME] [--debug] [--server ADDRESS]\n"
            "dwellwick --gallery\n"
            "dwellwick --editor [LEVEL]\n"
            "Without a server the game is offline. --debug has keys for developers: see docs/PLAYTEST.md. The gallery "
            "opens every dialog, and keeps nothing. The editor makes levels: see assets/Levels/README.md.\n",
            stderr);
        return 2;
    }
    if (hasServer)
        NGameConfig::UseServer(std::string(options.back()));
    else
        Network::SetReachability(NetworkReachability::None);
    if (isGallery || isEditor)
        Assets::UseGame();
    else
        UsePackage(package);
    char throwaway[] = "/tmp/dwellwick.XXXXXX";
    // mkdtemp writes the real name into throwaway itself, so the same array names the folder to
    // remove at the end. The editor has a subfolder of its own, apart from the player's data.
    files::SetPersistentFolder(isGallery ? mkdtemp(throwaway) : Device::StorageFolder() + (isEditor ? "/editor" : ""));
    // Comes before the window and sound, so a second start on the same folder ends without opening
    // either.
    if (!files::HoldFolder(files::PersistentFolder())) {
        std::fputs("The game is running already.\n", stderr);
        return 1;
    }
    if (!Window::Open("Dwellwick")) {
        std::fputs(
            "For a picture: ninja -C build playtest && printf 'wait 2\\nshot game.png\\n' | build/bin/playtest\n",
            stderr);
        return 1;
    }
    AudioDevice::Open();
    Device::reachesOut = true;
    Phone::TakeOver();
    if (isDebug) DebugKeys::Start();
    if (hasServer) PushClient::current = std::make_unique<PushService>(std::string(options.back()));
    if (isEditor)
        NMatch3Editor::StartEditor(std::string(options.size() == 2 ? options[1] : ""));
    else
        Loop::ChangeScene(isGallery ? "Scenes/Gallery" : "Scenes/Splash");
    Window::Run();
    PushClient::current.reset();
    Settings::Flush();
    AudioDevice::Close();
    if (isGallery) files::Remove(throwaway);
    return 0;
}
