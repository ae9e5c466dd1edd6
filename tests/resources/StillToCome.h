#pragma once

#include "resources/NResourceManagerEx.h"

// From now on these assets lie in the bundle "later", which waits for its download. It has arrived once
// updateResourceRecord is cleared: nobody names it any more.
inline void StillToCome(const std::vector<std::string>& assets) {
    auto& resources = NResourceManagerEx::Instance();
    resources.diffInited = resources.diffResourceListReady = true;
    resources.updateResourceRecord.SetBundle({"later", NLoadType::LoadFromCache, 1, "", false, 607}, assets);
    resources.ClearAllCachedVersions("later", NResourceStatus::None);
}
