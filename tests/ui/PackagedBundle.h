#pragma once

#include "engine/TestFolder.h"
#include "engine/assets/Bundle.h"
#include "resources/NResourceManagerEx.h"

// A bundle with one file, which came with the game and is still closed.
struct PackagedBundle {
    const TestFolder package;

    PackagedBundle(const std::string& name, const std::string& file, const std::string& content) {
        files::SetPackagedFolder(package.path);
        files::MakeFolder(package.path + "/ota");
        files::Write(package.path + "/ota/" + name, Bundle::Pack({{file, content}}));
        NResourceManagerEx::Instance().resourceRecord.SetBundle({name, NLoadType::LoadFromFile, 9, "", true, 606},
                                                                {file});
    }
    ~PackagedBundle() { files::SetPackagedFolder(""); }
};
