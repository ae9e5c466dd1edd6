#pragma once

#include <string>

#include "core/bus/NGameEvent.h"

// What analytics hear of the game's content on its way.

struct NGB_Download_Res : NGameEventBase<NGB_Download_Res> {
    std::string slot;  // the stage that is reached: "download_start"
};
struct NGB_DownloadAssets : NGameEventBase<NGB_DownloadAssets> {  // one file
    bool isSucess = false;
    float elapsedSeconds = 0;
    std::string errorMessage, assetsName;
    unsigned assetsVersion = 0;
    int retryTimes = 0;
    std::string url;
};
struct NGB_DiffFinished : NGameEventBase<NGB_DiffFinished> {};  // what is here was compared with a list
