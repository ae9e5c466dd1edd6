#pragma once

#include <cstdint>
#include <deque>
#include <memory>
#include <unordered_map>

#include "core/records/OrderedMap.h"
#include "engine/base/Enum.h"
#include "resources/records/NAssetBundleName.h"

// How a bundle is opened. LoadResource: not at all, its assets are built in.
ENUM(NLoadType, LoadResource, LoadFromCache, LoadFromFile, LoadFromMemory, LoadFromMemoryAndQuickDecrypt,
     LoadFromMemoryAndDecrypt)

// One version of a bundle, and where this device has it.
struct NAssetBundleInfo {
    // A hash that is none is kept as zeros.
    NAssetBundleInfo(NAssetBundleName name, NLoadType loadType, int64_t length, std::string_view hash,
                     bool isStorageInReadOnly, int bundleVersion);

    NAssetBundleName name;
    int64_t length;    // bytes of its file
    std::string hash;  // the MD5 of its content, 32 digits in lower case
    NLoadType loadType;
    bool isStorageInReadOnly;  // it lies in the package
    int bundleVersion;         // the content version that brought it; 0: unknown
};

// Which bundles one state of the game's content has, and which assets lie in each. The files "resource", "list" and
// "list_last" hold it, and the "list" of the package and of the content server.
//
// The file, with the lowest byte of a number first: "LISV", the native version, the content version, the bundles and
// the assets. Texts have their lengths before them. "LIST" is an older form without versions of the game and bundles.
class NResourceRecord {
public:
    uint32_t version = 0;       // of the content
    int nativeVersion = 0;      // of the game that wrote it; 0: unknown
    std::string readWritePath;  // the folder for Save

    // Into a new record. False, mostly with a line in the log, for what is no whole record.
    bool Init(std::string_view data);
    std::string Bytes() const;
    bool Save(const std::string& fileName) const;  // an old file stays when it fails

    bool IsEmpty() const { return bundles.IsEmpty() && owners.empty(); }
    void Clear();

    const OrderedMap<NAssetBundleName, NAssetBundleInfo>& Bundles() const { return bundles; }
    Found<const NAssetBundleInfo> GetABInfo(const NAssetBundleName& name) const { return bundles.Find(name); }
    Found<NAssetBundleInfo> GetABInfo(const NAssetBundleName& name) { return bundles.Find(name); }

    // The bundle of an asset, by its path in any letter case, with or without its extension and the root.
    Found<const NAssetBundleName> GetAssetInfo(std::string_view assetName) const;
    static std::string AssetKey(std::string_view assetName);  // "assets/resources/icon/coin"
    size_t AssetCount() const { return owners.size(); }
    std::vector<std::string> AssetsOf(const NAssetBundleName& name) const;  // their keys

    // In the place of its old version and assets. An asset that another bundle had moves here.
    void SetBundle(NAssetBundleInfo info, const std::vector<std::string>& assetNames);
    void AdoptBundle(NAssetBundleInfo info, const NResourceRecord& list);  // with the assets that it has there
    void AddBundle(NAssetBundleInfo info, const std::vector<std::string>& assetNames);  // only what is still missing
    void RemoveBundle(const NAssetBundleName& name);

    // Notes which bundles the package holds in the folder. Those of later versions are elsewhere.
    void RefreshStreamingBundles(const std::string& readOnlyPath);

private:
    // Never changed once it is in a record, so that copies of the record share it.
    struct AssetList {
        NAssetBundleName bundle;
        std::deque<std::string> keys;  // which stay where they are
    };
    using Lists = OrderedMap<NAssetBundleName, std::shared_ptr<const AssetList>>;

    bool Read(std::string_view data);
    bool Owns(const AssetList& list, const std::string& key) const;  // false for what has moved to another bundle
    void SetInfo(NAssetBundleInfo info);
    void SetAssets(const NAssetBundleName& name, std::shared_ptr<const AssetList> list);

    OrderedMap<NAssetBundleName, NAssetBundleInfo> bundles;
    Lists lists;
    std::unordered_map<std::string_view, const AssetList*> owners;  // by key; an asset may stand in older lists too
};
