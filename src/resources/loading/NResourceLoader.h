#pragma once

#include "resources/loading/NLoadBundleTask.h"

class Bundle;
class NResourceManagerEx;

// The open bundles. Whatever lies in one is found by its path, like all that is built in; it stays open until somebody
// closes it. At most three are opened at the same time, beside the main thread.
class NResourceLoader {
public:
    explicit NResourceLoader(NResourceManagerEx& manager);
    void Update(float realElapseSeconds) { tasks.Update(realElapseSeconds); }

    // From where an asset comes: built in (InResource), from a bundle (Ok), or not from this device (NotReady).
    struct Source {
        NLoadResourceStatus status;
        Found<const NAssetBundleInfo> info;
    };
    Source CheckAsset(std::string_view assetName) const;

    // The failure is told at once when the record does not know the bundle.
    void LoadBundle(const NAssetBundleName& name, int priority, NLoadAssetCallbacks callbacks);
    // From the package, whatever the record says, which knows the bundle from then on.
    void ForceLoadPackageBundle(const NAssetBundleName& name, int priority, NLoadAssetCallbacks callbacks);
    std::shared_ptr<const Bundle> GetResourceObject(const NAssetBundleName& name) const { return open.Get(name); }
    // `unloadAllLoadedObjects`: whoever shows something from it shows nothing then.
    void UnloadAsset(const NAssetBundleName& name, bool unloadAllLoadedObjects);

    // What was downloaded while an older copy was open takes its place in the record once that is closed.
    void AddUnRePlaceBundleInfo(const NAssetBundleInfo& info);
    void ForgetUnReplaced(const NAssetBundleName& name) { unreplaced.Remove(name); }
    bool HasUnReplaced() const { return !unreplaced.IsEmpty(); }
    bool IsABLoadedAndWaitingForReplace(const NAssetBundleName& name) const { return unreplaced.Has(name); }
    void ProcessUnReplaceBundleInfoForRecord(NResourceRecord& record) const;  // for the next start: now

private:
    struct NLoadBundleAgent;
    using OnOpen = std::function<void(const std::string& problem)>;
    void Open(const NAssetBundleInfo& info, OnOpen done);
    void EndOpening(const NAssetBundleInfo& info, const std::shared_ptr<const Bundle>& bundle, std::string problem);

    NResourceManagerEx& manager;
    NTaskPool<NLoadBundleTask> tasks;
    OrderedMap<NAssetBundleName, std::shared_ptr<const Bundle>> open;
    OrderedMap<NAssetBundleName, std::vector<OnOpen>> opening;  // with those who wait for it
    OrderedMap<NAssetBundleName, NAssetBundleInfo> unreplaced;
};
