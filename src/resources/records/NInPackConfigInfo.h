#pragma once

#include "core/records/OrderedMap.h"
#include "engine/base/Enum.h"

// How an asset pack of the app's store reaches the device.
ENUM(NDeliveryMode, None, InPack, InstallTime)

struct NInPackInfo {
    std::string PackName;
    NDeliveryMode DeliveryMode;
    bool operator==(const NInPackInfo&) const = default;
};

// Which of the package's bundles lie in which asset pack, as its file "inpack_bundle.json" tells:
//
//     {"streamMode": false, "packages": [{"name": "rooms", "deliveryMode": "install-time", "assets": ["room2"]}]}
//
// In stream mode, as without that file, all lie in the package itself.
class NInPackConfigInfo {
public:
    static constexpr const char* InPackJsonName = "inpack_bundle.json";

    void Load(std::string_view json);
    bool Save(const std::string& folder) const;  // packs without bundles are left out
    void Print() const;

    bool IsStreamingMode() const { return streamMode; }
    Found<const NInPackInfo> GetInPackAssetInfo(std::string_view bundleName) const;  // by its full name

    void AddBundleName(const std::string& packName, NDeliveryMode mode, const std::vector<std::string>& bundleNames);
    void RemoveBundleName(const std::string& bundleName);  // its pack goes with the last one
    void RemovePackName(const std::string& packName);

private:
    std::vector<std::string> BundlesOf(std::string_view packName) const;

    bool streamMode = true;
    OrderedMap<std::string, std::string> packsOfBundles;
    OrderedMap<std::string, NInPackInfo> packs;
};
