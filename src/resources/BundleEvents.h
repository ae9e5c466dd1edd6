#pragma once

#include <string>

#include "core/bus/NGameEvent.h"

// What is still to be downloaded.

struct ResourceBundleDownloadDone : NGameEventBase<ResourceBundleDownloadDone> {
    std::string bundleName;
};
struct ResourceSetFurnitureGroupBundlesToTop : NGameEventBase<ResourceSetFurnitureGroupBundlesToTop> {  // comes next
    int furGroupId = 0;
};
