#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The game's built-in files, found by their path without extension and in any letter case. One path may
// stand for files of several types: "Icon/coin" is a picture and a text.
class Assets {
public:
    // Folders in which to look; what is found in an earlier one hides the same file of a later one.
    static void SetFolders(std::vector<std::string> folders);
    // The game's own, as the build leaves them: what was baked, then each feature's folder of assets/, whose files
    // are also found as "feature/path". The folders in `first` come before them.
    static void UseGame(std::vector<std::string> first = {});

    // A text file as it stands, without its byte-order mark. An empty file is an empty text.
    static std::optional<std::string> Text(std::string_view path);

    // The full path of the file with one of these extensions (".png"), or "".
    static std::string Find(std::string_view path, std::initializer_list<std::string_view> extensions);

    // The paths, without extension, of all files with that extension below a folder; sorted.
    static std::vector<std::string> List(std::string_view folder, std::string_view extension);
};
