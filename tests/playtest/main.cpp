// playtest: the game without a window, played by commands.
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <iostream>

#include "core/time/NTimeUtils.h"
#include "devtools/editor/NEditorEraseDialog.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/assets/Package.h"
#include "engine/base/Random.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/web/Network.h"
#include "engine/window/Screen.h"
#include "match3/model/NEraseRandom.h"
#include "playtest/SlowFrames.h"
#include "playtest/TestPlayer.h"
#include "runtime/NGameConfig.h"

// Ends with a heading because TestPlayer::help, with the commands, is printed right behind it.
static constexpr const char* usage =
    "playtest [options] [FILE]\n"
    "Plays the game by the commands in FILE or from standard input, one a line, and answers each with a line.\n"
    "The exit status is 1 when one of them could not be carried out.\n"
    "  --data DIR     where the game keeps its files; without it they are gone in the end\n"
    "  --assets DIR   files there come before the game's own; may be given several times\n"
    "  --package DIR  what the game has; \"phone\" is the small package, which downloads the rest\n"
    "  --size WxH     of the screen in pixels (1364x768)\n"
    "  --date DAY     on which it begins, at noon in UTC or at its own hour: 2027-01-05, \"2027-01-05 08:00\" (now)\n"
    "  --seed N       other boards and presents (1)\n"
    "  --gallery      begins with the gallery of all dialogs, else at home\n"
    "  --editor       begins in the level editor, which saves new levels with the game's files\n"
    "  --level NAME   that the editor opens\n"
    "  --guided       stories and lessons come, as for every player\n"
    "  --lessons      only lessons come\n"
    "  --launch       begins with the first frame of the first picture\n"
    "  --server ADDR  that gameserver tells; without it the game is offline\n"
    "  --patient      its answers come within a frame, however busy the machine is\n"
    "  --hitches N    one frame in twelve takes 0.2 to 3 s, others for each N\n"
    "  --measure      pictures take their time, as in a window: see slow, looks and memory\n"
    "Commands:\n";

// Needs exactly two numbers, so "1364" and "1x2x3" are refused before Screen is changed. Zero and
// negative sizes are written and then refused, after which main ends.
static bool ReadSize(std::string_view text) {
    const auto parts = Split(text, 'x');
    int width = 0, height = 0;
    if (parts.size() != 2 || !ParseNumber(parts[0], width) || !ParseNumber(parts[1], height)) return false;
    Screen::width = width;
    Screen::height = height;
    return width > 0 && height > 0;
}

int main(int count, char** arguments) {
    std::string data, package = "package", script, server;
    DateTime begin;
    int seed = 1;
    std::string scene = "Scenes/Main";
    auto guidance = TestPlayer::Guidance::None;
    std::vector<std::string> assets;
    for (int i = 1; i < count; ++i) {
        const std::string argument = arguments[i];
        // Options without a value are handled first and skip the rest, since everything further
        // down takes the next argument as its value.
        if (argument == "--gallery" || argument == "--launch" || argument == "--editor") {
            scene = argument == "--gallery"  ? "Scenes/Gallery"
                    : argument == "--editor" ? "Scenes/Editor"
                                             : "Scenes/Splash";
            continue;
        }
        if (argument == "--guided" || argument == "--lessons") {
            guidance = argument == "--guided" ? TestPlayer::Guidance::All : TestPlayer::Guidance::Lessons;
            continue;
        }
        if (argument == "--measure") {
            SlowFrames::Start();
            continue;
        }
        if (argument == "--patient") {
            TestPlayer::patience = 1;
            continue;
        }
        const bool isOption = argument.starts_with("--");
        // Moves i on as well, so the value isn't read as an option of its own. An option at the
        // very end gets an empty value, which the next line refuses.
        const std::string value = isOption && i + 1 < count ? arguments[++i] : "";
        bool isGood = !isOption || !value.empty();
        // In this chain a date of ten characters is a bare day and gets " 12:00:00"; a longer one
        // has its hour and minute and gets only ":00" for the seconds.
        if (argument == "--data")
            data = value;
        else if (argument == "--assets")
            assets.push_back(value);
        else if (argument == "--package")
            package = value;
        else if (argument == "--size")
            isGood = ReadSize(value);
        else if (argument == "--date")
            isGood = DateTime::Parse(value + (value.size() > 10 ? ":00" : " 12:00:00"), begin);
        else if (argument == "--seed")
            isGood = ParseNumber(value, seed);
        else if (argument == "--server")
            server = value;
        else if (argument == "--hitches")
            isGood = ParseNumber(value, TestPlayer::hitches);
        else if (argument == "--level")
            NMatch3Editor::NEditorEraseDialog::firstLevel = value;
        else if (isOption)
            isGood = false;
        else
            script = argument;
        // Status 2 sets a wrong call apart from 1, which stands for a command that failed.
        if (!isGood) {
            std::fprintf(stderr, "%s%s", usage, TestPlayer::help);
            return 2;
        }
    }
    std::vector<std::string> read = assets;
    if (!script.empty()) read.push_back(script);
    // Only a package with a slash is a path that can be checked here; "phone" is a plain name.
    if (package.find('/') != package.npos) read.push_back(package);
    for (const std::string& path : read)
        if (!files::Exists(path)) {
            std::fprintf(stderr, "%s cannot be read\n", path.c_str());
            return 2;
        }
    std::ifstream file(script);
    std::istream& commands = script.empty() ? std::cin : file;

    const bool forgets = data.empty();
    if (forgets) {
        // An array and not a literal, because mkdtemp writes the name it has chosen over the six
        // X. The string takes a copy before the array is gone.
        char folder[] = "/tmp/playtest.XXXXXX";
        data = mkdtemp(folder);
    } else if (!files::MakeFolder(data)) {
        return 2;
    }
    // The same everywhere, whatever the machine is set to.
    Device::Facts().language = "en";
    Device::Facts().country = "US";
    Network::SetReachability(server.empty() ? NetworkReachability::None : NetworkReachability::LocalNetwork);
    if (!server.empty()) NGameConfig::UseServer(server);
    // A begin that still has its default value means that no date was given. The machine's time
    // and zone are then taken over, and ZoneOffset gets seconds where UtcMs gives milliseconds.
    if (begin == DateTime()) {
        Clock::Stop(Clock::UtcMs(), Clock::UpTimeMs(), Clock::ZoneOffset(Clock::UtcMs() / 1000));
    } else {
        constexpr long long switchedOn = 1'767'225'600'000;  // the device, with the year 2026
        // The up time is counted from switchedOn: noon on the second day of that year gives 1.5
        // days, or 129,600,000 ms.
        const long long now = NTimeUtils::UtcDateTimeToTimeStamp(begin) * 1000LL;
        Clock::Stop(now, now - switchedOn);
    }
    // Both generators get the seed before the game starts, so the first board depends on it
    // already.
    Random::Seed(seed);
    NEraseRandom::SetSeed(seed);
    Log::isWriting = false;
    // The gallery and the editor don't use --package; only the added folders count for them.
    if (scene == "Scenes/Gallery" || scene == "Scenes/Editor")
        Assets::UseGame(assets);
    else
        UsePackage(package, assets);
    files::SetPersistentFolder(data);
    if (scene == "Scenes/Editor") Settings::Set(NMatch3Editor::NEditorEraseDialog::LEVEL_PATHS, data);

    TestPlayer player;
    player.server = server;
    // A failed start prints the log but doesn't return here, so the folder is still removed at the
    // end.
    if (!player.Start(scene, guidance))
        std::cout << "error: the game does not start\n" << player.Do("log") << std::endl;
    for (std::string line; !player.isOver && std::getline(commands, line);) {
        // These lines get no answer. A # or = counts only as the very first character, not after a
        // space.
        if (Trimmed(line).empty() || line.starts_with('#') || line.starts_with('=')) continue;
        // The flush lets a program at the other end of a pipe read each answer before it sends the
        // next command.
        std::cout << player.Do(line) << std::endl;
    }
    // Commands may end without "quit"; it is made up for here, before the folder is taken away
    // from the game.
    if (!player.isOver) player.Do("quit");
    if (forgets) files::Remove(data);
    // _Exit runs no destructors and doesn't come back, so the folder has to be removed before it.
    if (player.isKilled) std::_Exit(player.hasFailed);
    return player.hasFailed;
}
