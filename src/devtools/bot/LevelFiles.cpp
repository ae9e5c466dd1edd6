/*
 * Turns a command line into option values and parsed levels, after loading the tables. A bad
 * argument makes the result false but doesn't stop the reading, so the levels that could be read
 * are still there.
 */
#include "devtools/bot/LevelFiles.h"

#include <algorithm>

#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "tables/NTableManager.h"

bool LevelFiles::Read(int argc, char** argv, std::initializer_list<Option> options) {
    Log::isWriting = false;  // plays report their starts and ends
    Assets::UseGame();
    NTableManager::ReloadTables("Tables", 0);
    bool areAllRead = true;
    for (int i = 1; i < argc; ++i) {
        const std::string argument = argv[i];
        const auto option =
            std::find_if(options.begin(), options.end(), [&](const auto& o) { return argument == o.name; });
        if (option != options.end()) {
            // Steps on to the option's value. When the option is the last argument, the test fails
            // before argv is read.
            areAllRead &= ++i < argc && ParseNumber(argv[i], *option->value);
        } else if (argument.ends_with(".json")) {
            areAllRead &= ReadFile(argument);
        } else {
            auto names = files::List(argument);
            std::erase_if(names, [](const auto& name) { return !name.ends_with(".json"); });
            // Sorting by length puts "9.json" before "10.json". Names of equal length keep the
            // order in which the folder listed them.
            std::ranges::stable_sort(names, {}, &std::string::size);
            for (const auto& name : names) areAllRead &= ReadFile(argument + "/" + name);
        }
    }
    return areAllRead && !levels.empty();
}

bool LevelFiles::ReadFile(const std::string& path) {
    // "maps/12.json" gives start 5 and length 7 - 4 - 1 = 2, so "12". Without a slash, npos + 1
    // wraps to 0 and the name starts at the beginning.
    const std::string name = path.substr(path.rfind('/') + 1, path.rfind('.') - path.rfind('/') - 1);
    std::shared_ptr<const NEraseMapData> data = NEraseMapData::Parse(files::Read(path).value_or(""), name);
    if (data) levels.push_back({name, data});
    return data != nullptr;
}
