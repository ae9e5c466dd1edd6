#pragma once

#include <functional>
#include <string>
#include <unordered_map>

#include "core/bus/Singleton.h"
#include "engine/base/Listeners.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Routine.h"
#include "engine/web/Network.h"
#include "resources/NResourceStatus.h"
#include "resources/loading/NLoadTasks.h"
#include "resources/records/NInPackConfigInfo.h"
#include "resources/records/NPadHelper.h"

class Image;
class InitTask;
class NResourceChecker;
class NResourceLoader;
class NResourceUpdater;
class SpriteRenderer;
struct NDownloadTask;
struct NUpdateTask;

// The centre of the game's content: which bundles there are, which of them this device has, what is still to come, and
// what is loaded. The content that arrives is compared and downloaded here; who decides when, and in which order, is
// the resource logic.
//
// It has pictures too: those of a path are shared by all who show them; those made from the bytes of a PNG, JPG or WebP
// file belong to whoever asked, who releases them again.
class NResourceManagerEx : public SingletonNew<NResourceManagerEx> {
public:
    NResourceManagerEx();
    ~NResourceManagerEx() override;

    // --- Records ----------------------------------------------------------------------------------------------
    NResourceRecord resourceRecord;        // what this device has
    NResourceRecord updateResourceRecord;  // the newest list that it knows
    bool SaveResourceRecord();             // so that the next start finds all that is here

    // The start-up check has begun; the records are compared; the check and its preloads have ended.
    bool diffIniting = false, diffInited = false, diffResourceListReady = false;
    bool BundleEnabled() const { return diffResourceListReady; }
    int CurrentUpdatingVersion() const;  // of the content that is being installed
    void SetCurrentUpdatingVersion(int version) { _currentUpdatingVer = version; }

    // Of the bundle that holds an asset, or of a bundle by its name: here, else as it is to come.
    Found<const NAssetBundleInfo> GetResourceInfoForAssetName(std::string_view assetName) const;
    Found<const NAssetBundleInfo> GetABInfoForBundleName(const NAssetBundleName& bundleName) const;

    // Where a bundle lies that came with the game in an asset pack.
    Found<const NInPackInfo> GetInPackInfo(std::string_view bundleName) const;
    std::optional<AssetLocation> GetPackAssetLocation(const NAssetBundleInfo& info, NDeliveryMode mode) const;

    // --- Updates ----------------------------------------------------------------------------------------------
    // Compares what is here with the package, without a network. `callback` comes once: with false as soon as what was
    // here before can be used, else with true at the end.
    Routine InitCheckResourcesCo(InitTask& initTask, std::function<void(bool isCompared)> callback);

    // Compares it with the list of the content server. One of the callbacks comes; after a failure it may be called
    // again.
    using CheckSuccess =
        std::function<void(bool hasUpdates, int removedCount, int updateCount, long long updateTotalLength)>;
    void CheckResource(unsigned remoteVersion, CheckSuccess success, std::function<void(const std::string&)> failure);
    void UpdateResources(std::function<void()> callback);  // downloads all that the check has found

    Listeners<const NUpdateTask&, const std::string&> ResourceUpdateChange;  // a bundle's download, and its error
    Listeners<const NDownloadTask&, int, const std::string&> DownloadRemoteListCallBack;  // the tries before, the error
    NetworkReachability internetState = NetworkReachability::LocalNetwork;                // None: nothing is begun
    void SwitchDownloadServer();

    // The order of what waits: lower numbers first, once it is sorted.
    void SetUpdateInfoPriority(std::string_view assetName, int priority);
    void SetUpdateInfoPriority(const NAssetBundleName& name, int priority);
    void UpdateInfoSort();
    std::string DumpUpdateInfo(bool needUpdate);
    NResourceStatus StartUpdateAssetBundle(const NAssetBundleName& name);  // before all others
    // Deferred until it is wanted again; dropped: the update is complete without it. Nothing happens for none.
    void MoveFromUpdateToWaitList(const std::optional<NAssetBundleName>& name);
    void MoveFromWaitToUpdateList(const std::optional<NAssetBundleName>& name);
    void RemoveUpdateInfo(const std::optional<NAssetBundleName>& name);
    std::optional<NAssetBundleName> BundleOfAsset(std::string_view assetName) const;
    // Downloads it again. `updateInfoState`: DownloadWait defers that, ResourceDiscard drops it.
    bool ClearAllCachedVersions(const NAssetBundleName& name, NResourceStatus updateInfoState);

    // --- Loading ----------------------------------------------------------------------------------------------
    // Opens a bundle: what lies in it is found by its path from then on, like all that is built in.
    void LoadBundle(const NAssetBundleName& name, NLoadAssetCallbacks callbacks = {});
    // Closes a bundle, named by itself or by an asset in it. `unloadAllLoadedObjects`: who shows some shows nothing.
    void UnloadAsset(std::string_view assetOrBundleName, bool unloadAllLoadedObjects);
    void UnloadUnusedAssets();

    // `callback` comes when all have answered, be it with a failure; `callbackProgress` gets 0 to 1. Names without a
    // bundle on this device are left out.
    using Progress = std::function<void(float)>;
    void PreloadResourcesForAssetNames(const std::vector<std::string>& assetNames, std::function<void()> callback,
                                       Progress callbackProgress = {});  // or names of bundles
    void PreloadResources(const std::vector<NAssetBundleName>& bundleNames, std::function<void()> callback,
                          Progress callbackProgress = {});
    std::vector<NAssetBundleName> GetAssetBundleNames(const std::vector<std::string>& assetNames) const;
    // The same from the package, whatever the records say: for players who start before anything is compared.
    void ForcePreloadPackageResources(const std::vector<std::string>& bundleNames, std::function<void()> callback,
                                      Progress callbackProgress = {});
    void ForceUpdateRecord(const std::string& bundleName);  // the record knows what was loaded that way

    // --- Storage ----------------------------------------------------------------------------------------------
    // Each compares the free storage with what is to come, and downloads begin only while there is enough.
    void CheckStorageEnoughWeakly();    // may show a tip
    void CheckStorageEnoughStrongly();  // opens a dialog
    bool CheckStorageEnoughSilently();
    long long GetTotalUpdateSize() const;  // bytes that the updates need while they are installed
    // Deletes all versions of downloaded bundles but those in the record, `segmentLength` bundles a frame.
    Routine ClearOtherCachedVersionsBundle(std::function<void()> endCallBack, Progress progressCallBack,
                                           int segmentLength);

    // --- Pictures ---------------------------------------------------------------------------------------------
    static Ref<Texture> LoadTexFromBytes(std::string_view bytes, std::string_view name = {});
    static Ref<Sprite> LoadImageFromBytes(std::string_view bytes, const Sides& border = {});
    // `border`: of a nine-slice, in pixels.
    static Ref<Sprite> CreateSpriteFromTex(Ref<Texture> texture, const Sides& border = {});

    // The state of the bundle that holds what lies at a path, and the bundle's name. Who downloads content answers
    // here; all that the game is made of comes with it so far, in no bundle.
    static inline std::function<NResourceStatus(std::string_view path)> CheckAssetState = [](std::string_view) {
        return NResourceStatus::None;
    };
    static inline std::function<std::string(std::string_view path)> BundleOf = [](std::string_view) {
        return std::string();
    };

    static Ref<Texture> LoadTexOrRaw(std::string_view filePath) { return Texture::Load(filePath); }
    // The border is for pictures that have none yet.
    static Ref<Sprite> LoadImageOrRaw(std::string_view filePath, const Sides& border = {});
    static void LoadImageOrRawAsync(std::function<void(Ref<Sprite>)> callback, std::string filePath,
                                    const Sides& border = {});

    static Ref<Sprite> GetImageOrRawSpriteFromCache(const std::string& filePath);
    static void CacheSprite(const std::string& filePath, Ref<Sprite> sp);  // the first of a path stays
    static Ref<Sprite> GetOrCreateImageOrRawSpriteFromCache(const std::string& filePath);

    // Only what was made from bytes; anything else stays as it is.
    static void ReleaseTex(Ref<Texture> tex);
    static void DestroyRawImageTexture(Ref<Texture> tex) { ReleaseTex(tex); }
    static bool DestroyRawImageTexture(Image& image);  // that of its override, else its own; true when there was one
    static void DestroyRawSpriteTexture(SpriteRenderer& spRender);  // which shows nothing then

private:
    int _currentUpdatingVer = 0;                                   // 0: none yet
    std::unordered_map<std::string, Ref<Sprite>> _rawSpriteCache;  // by path
};
