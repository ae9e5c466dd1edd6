#pragma once

#include <string>

#include "core/bus/NGameEvent.h"

// What analytics hear of the game's content on its way.

struct NGB_Download_Res : NGameEventBase<NGB_Download_Res> {
    std::string slot;  // the stage that is reached: "download_start"
};
struct NGB_DownloadAssets : NGameEventBase<NGB_DownloadAssets> {  // one file
    bool result = false;
    float elapsedSeconds = 0;
    std::string errorMessage, assetsName;
    int retryTimes = 0;
    std::string reason;  // its address
};
struct NGB_DiffFinished : NGameEventBase<NGB_DiffFinished> {};  // what is here was compared with a list
