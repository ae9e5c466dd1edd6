#pragma once

#include <string_view>
#include <vector>

#include "resources/records/NResourceRecord.h"

// Bundles whose assets the game has built in as well, so that it can be played before any bundle is there.
class NAssetBundleDesc {
public:
    std::string_view path;    // the folder of its assets
    std::string_view bundle;  // its name

    // What is opened at each start; the rest comes with what needs it.
    static const std::vector<NAssetBundleDesc> preloaded;

    // Those that are built in as well.
    static const std::vector<NAssetBundleDesc> resourceBundles;
    static bool IsBundleInResourcesAsSperateFiles(std::string_view bundleName);
    // Whether the built-in ones will do until an update brings others.
    static bool ShouldUseResource(std::string_view bundleName);
    static bool ShouldUseResourceByAssetName(std::string_view assetName);

    static bool RoomIsInResource(int roomId) { return roomId == 1; }
    // Whether these can be all that a room needs: not only the house and the people in it.
    static bool LegalRoomBundles(const std::vector<NAssetBundleInfo>& infos);
};
