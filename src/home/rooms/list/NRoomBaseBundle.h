#pragma once

#include <vector>

#include "resources/NResourceStatus.h"
#include "resources/records/NResourceRecord.h"

// The bundles that a room needs apart from its furniture.
struct NRoomBaseBundle {
    explicit NRoomBaseBundle(int roomId);

    const int roomId;
    const std::vector<NAssetBundleInfo> infos;
    float progress = 0;  // of the download of its own one, 0 to 1

    // BundleUnuse: all are here. Else Downloading or DownloadWait.
    NResourceStatus RoomBundleStatus() const;
    static bool IsRoomBundle(const NAssetBundleInfo& info);  // not one of its house or the people in it
};
