#pragma once

#include <optional>
#include <string>

// Where a bundle lies on the device: in a file that holds others too.
struct AssetLocation {
    std::string Path;
    unsigned long long Offset = 0, Size = 0;
};

// Asks the store's service for asset packs.
class NPadHelper {
public:
    // None when the service, the pack or the bundle is missing.
    static std::optional<AssetLocation> GetAssetLocation(const std::string& packName, const std::string& bundleName);
};
