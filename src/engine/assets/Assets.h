#pragma once

#include <map>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/ProcessState.h"
#include "engine/base/Text.h"

// The game's files, found by their path without extension and in any letter case. One path may stand for files of
// several types: "Icon/coin" is a picture and a text.
class Assets {
public:
    // Folders in which to look; what is found in an earlier one hides the same file of a later one.
    static void SetFolders(std::vector<std::string> folders);
    // The game's own, as the build leaves them: what was baked, then each feature's folder of assets/, whose files
    // are also found as "feature/path". The folders in `first` come before them.
    static void UseGame(std::vector<std::string> first = {});

    // Open bundles hide the same files of the folders and of bundles that came before. See Content.h.
    static void AddBundle(std::shared_ptr<const Bundle> bundle);
    static void RemoveBundle(const Bundle& bundle);

    // A text file as it stands, without its byte-order mark. An empty file is an empty text.
    static std::optional<std::string> Text(std::string_view path);

    // The file with one of these extensions (".png").
    static Asset Find(std::string_view path, std::initializer_list<std::string_view> extensions);

    // The paths, without extension, of all files with that extension below a folder; sorted.
    static std::vector<std::string> List(std::string_view folder, std::string_view extension);

    // Counts the moments since which a path may lead to another file.
    static unsigned Changes() { return changes; }

private:
    static inline unsigned changes = 1;
};

// What was made from files, by their path in any letter case. It is made anew once the path leads to another file.
template <class T>
class AssetCache {
public:
    // `make` gets the file, or none.
    template <class Make>
    T& Get(std::string_view path, std::initializer_list<std::string_view> extensions, Make make) {
        if (entries.empty()) ProcessState::OnReset([this] { entries.clear(); });
        Entry& entry = entries[ToLower(path)];
        if (std::exchange(entry.checkedAt, Assets::Changes()) == Assets::Changes()) return entry.value;
        const Asset file = Assets::Find(path, extensions);
        if (!std::exchange(entry.isMade, true) || file != entry.file) {
            entry.file = file;
            entry.value = make(file);
        }
        return entry.value;
    }
    void Forget(std::string_view path) { entries.erase(ToLower(path)); }
    void ForgetAll() {
        for (auto& [path, entry] : entries) entry = {};
    }

private:
    struct Entry {
        unsigned checkedAt = 0;
        bool isMade = false;
        Asset file;
        T value{};
    };
    std::map<std::string, Entry> entries;  // keeps their places in memory
};
