#pragma once

#include <cstdlib>
#include <filesystem>
#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/scene/Loop.h"
#include "engine/template/Template.h"

// An empty folder that no test shares with another, also when both run at the same time. It lives as long as this.
struct TestFolder {
    TestFolder() { mkdtemp(path.data()); }
    ~TestFolder() { std::filesystem::remove_all(path); }
    TestFolder(const TestFolder&) = delete;

    std::string path = testing::TempDir() + "dwellwickXXXXXX";
};

// The same, and the game keeps there what outlives it.
struct DeviceFolder : TestFolder {
    DeviceFolder() { files::SetPersistentFolder(path); }
    ~DeviceFolder() { files::SetPersistentFolder(""); }
};

// The same, and the game finds its assets there. As the first member of a fixture it clears up behind the test.
struct AssetFolder : TestFolder {
    AssetFolder() { Assets::SetFolders({path}); }
    ~AssetFolder() {
        Loop::Reset();
        Template::ForgetAll();
        Assets::SetFolders({});
    }
    void Write(const std::string& file, std::string_view content) const {
        const std::string target = path + "/" + file;
        files::MakeFolder(target.substr(0, target.rfind('/')));
        files::Write(target, content);
        Assets::SetFolders({path});  // lists its files anew
    }
};
