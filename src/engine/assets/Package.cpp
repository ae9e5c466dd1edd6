/*
 * Points the asset search and the packaged folder at one package on disk. PackagedText builds its
 * path from the folder that UsePackage has set, so that call comes first.
 */
#include "engine/assets/Package.h"

#include <algorithm>
#include <filesystem>

#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"

namespace fs = std::filesystem;

static constexpr const char* baked = "/game/baked";

void UsePackage(std::string folder, std::vector<std::string> first) {
    std::error_code error;
    // With the program at /x/build/bin/game, "phone" becomes /x/build/phone.
    if (folder.find('/') == folder.npos)  // beside build/bin/
        folder = fs::read_symlink("/proc/self/exe", error).parent_path().parent_path() / folder;
    const std::string written = folder + "/game/assets";
    std::vector<std::string> features;
    for (const auto& entry : fs::directory_iterator(written, error)) features.push_back(entry.path().string());
    // A directory is listed in no fixed order; sorting makes the order of the folders repeatable.
    std::sort(features.begin(), features.end());
    first.push_back(folder + baked);
    first.insert(first.end(), features.begin(), features.end());
    first.push_back(written);  // "Levels/level_1" is also found as that
    Assets::SetFolders(std::move(first));
    files::SetPackagedFolder(std::move(folder));
}

std::optional<std::string> PackagedText(const std::string& path) {
    return files::Read(files::PackagedFolder() + baked + "/" + path + ".txt");
}
