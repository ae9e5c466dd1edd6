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
#include "resources/loading/NLoadBundleTask.h"
#include "resources/records/NInPackConfigInfo.h"
#include "resources/records/NPadHelper.h"

class Image;
class NResourceChecker;
class NResourceLoader;
class NResourceUpdater;
class SpriteRenderer;
struct NDownloadTask;
struct NUpdateInfo;
struct Pixels;

// The centre of the game's content: which bundles there are, which of them this device has, what is still to come, and
// what is loaded. Who decides when, and in which order, is the resource logic. While no record names a bundle, as in
// tests and tools, all that the game is made of is built in.
//
// It has pictures too: those of a path are shared by all who show them; those made from the bytes of a PNG, JPG or WebP
// file belong to whoever asked, who releases them again.
class NResourceManagerEx : public SingletonNew<NResourceManagerEx> {
public:
    NResourceManagerEx();
    ~NResourceManagerEx() override;
    void Init() override;
    void Update(float realElapseSeconds);  // once a frame

    // --- Records ----------------------------------------------------------------------------------------------
    NResourceRecord resourceRecord;        // what this device has
    NResourceRecord updateResourceRecord;  // the newest list that it knows
    bool SaveResourceRecord() const;       // so that the next start finds all that is here

    bool HasNoBundles() const;  // all that the game is made of is built in

    // The start-up check has begun; the records are compared; the check and its preloads have ended.
    bool diffIniting = false, diffInited = false, diffResourceListReady = false;
    bool BundleEnabled() const { return diffResourceListReady; }
    int CurrentUpdatingVersion() const;  // of the content that is being installed
    void SetCurrentUpdatingVersion(int version) { _currentUpdatingVer = version; }

    // Of the bundle that holds an asset, or of a bundle by its name: here, else as it is to come.
    Found<const NAssetBundleInfo> GetResourceInfoForAssetName(std::string_view assetName) const;
    Found<const NAssetBundleInfo> GetABInfoForBundleName(const NAssetBundleName& bundleName) const;

    static std::string ReadOnlyPath();  // the folder of the bundles that came with the game
    // Where such a bundle lies when it came in an asset pack of the store.
    Found<const NInPackInfo> GetInPackInfo(std::string_view bundleName) const;
    std::optional<AssetLocation> GetPackAssetLocation(const NAssetBundleInfo& info, NDeliveryMode mode) const;

    // --- Status -----------------------------------------------------------------------------------------------
    // Whether an asset or a bundle can be used, and whether the newest version of it can.
    static NResourceStatus CheckAssetState(std::string_view assetOrBundleName);
    static NResourceStatus CheckAssetLatestStatus(std::string_view assetOrBundleName);

    // --- Updates ----------------------------------------------------------------------------------------------
    // Compares what is here with the lists that are here. It needs no network and a few frames.
    Routine InitCheckResourcesCo();

    // Compares it with the list of the content server, once in a run for each newer version, which takes the place of
    // an older one that is still compared. One of the callbacks comes; after the second it may be called again.
    using CheckSuccess =
        std::function<void(bool hasUpdates, int removedCount, int updateCount, long long updateTotalLength)>;
    using CheckFail = std::function<void(const std::string& error)>;
    void CheckResource(unsigned remoteVersion, CheckSuccess success, CheckFail fail);
    void UpdateResources(std::function<void()> callback);  // downloads all that the check has found

    Listeners<const NUpdateInfo&, const std::string&> ResourceUpdateChange;  // a bundle's download, and its error
    Listeners<const NDownloadTask&, int, const std::string&> DownloadRemoteListCallBack;  // failed tries; the error
    NetworkReachability internetState = Network::Reachability();                          // None: nothing is begun
    void SwitchDownloadServer();

    // What waits for its download, by its bundle or by an asset in it. Lower priorities come first.
    void SetUpdateInfoPriority(std::string_view assetOrBundleName, int priority);
    std::string DumpUpdateInfo() const;
    int UpdateWaitingCount() const;
    NResourceStatus StartUpdateAssetBundle(const NAssetBundleName& bundleName);  // before all others
    void MoveFromUpdateToWaitList(std::string_view assetOrBundleName);           // until it is wanted again
    void MoveFromWaitToUpdateList(std::string_view assetOrBundleName);           // it is wanted again
    void RemoveUpdateInfo(std::string_view assetOrBundleName);                   // the update is complete without it
    // Downloads a bundle again. `updateInfoState`: DownloadWait or ResourceDiscard treat that like the last ones.
    bool ClearAllCachedVersions(const NAssetBundleName& bundleName, NResourceStatus updateInfoState);

    // --- Loading ----------------------------------------------------------------------------------------------
    // Opens a bundle: what lies in it is found by its path from then on, like all that is built in.
    void LoadBundle(const NAssetBundleName& bundleName, NLoadAssetCallbacks callbacks = {});
    // Closes a bundle. `unloadAllLoadedObjects`: whoever shows something from it shows nothing then.
    void UnloadAsset(std::string_view assetOrBundleName, bool unloadAllLoadedObjects);
    static void UnloadUnusedAssets();
    const NResourceLoader& Loader() const { return *loader; }

    // `callback` comes when all have answered, be it with a failure; `callbackProgress` gets 0 to 1. Names without a
    // bundle on this device are left out.
    using Progress = std::function<void(float)>;
    void PreloadResourcesForAssetNames(const std::vector<std::string>& assetOrBundleNames,
                                       std::function<void()> callback, Progress callbackProgress = {});
    void PreloadResources(const std::vector<NAssetBundleName>& bundleNames, std::function<void()> callback,
                          Progress callbackProgress = {});
    std::vector<NAssetBundleName> GetAssetBundleNames(const std::vector<std::string>& assetOrBundleNames) const;
    // The same from the package, whatever the record says, which knows them from then on: for players who start before
    // anything is compared.
    void ForcePreloadPackageResources(const std::vector<std::string>& bundleNames, std::function<void()> callback,
                                      Progress callbackProgress = {});

    // --- Storage ----------------------------------------------------------------------------------------------
    // Each compares the free storage with what is to come. Downloads begin only while there is enough.
    void CheckStorageEnoughWeakly();    // may show a tip
    void CheckStorageEnoughStrongly();  // opens a dialog
    bool CheckStorageEnoughSilently();
    long long GetTotalUpdateSize() const;  // bytes that the updates need while they are installed
    // Deletes versions of bundles that no list names any more, of `segmentLength` bundles in a frame.
    Routine ClearOtherCachedVersionsBundle(int segmentLength, Progress progressCallBack = {});

    // --- Pictures ---------------------------------------------------------------------------------------------
    static Ref<Texture> LoadTexFromBytes(std::string_view bytes, std::string_view name = {});
    static Ref<Sprite> LoadImageFromBytes(std::string_view bytes, const Sides& border = {});
    static Ref<Sprite> LoadImageFromPixels(Pixels pixels);
    // `border`: of a nine-slice, in pixels.
    static Ref<Sprite> CreateSpriteFromTex(Ref<Texture> texture, const Sides& border = {});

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
    friend NResourceChecker;
    friend NResourceLoader;
    friend NResourceUpdater;
    std::optional<NAssetBundleName> BundleOf(std::string_view assetOrBundleName) const;
    void ProcessABInfo(const NAssetBundleInfo& info);  // this version is here now
    void CheckClearAllBundleCache();                   // when this build cannot read older ones
    void EndCheck(const std::string& error);
    bool MayHint(int secondsBetween);
    using Load = void (NResourceLoader::*)(const NAssetBundleName&, int, NLoadAssetCallbacks);
    void Preload(const std::vector<NAssetBundleName>& names, Load load, const char* what,
                 std::function<void()> callback, Progress callbackProgress);

    NInPackConfigInfo inPackConfig;
    std::unique_ptr<NResourceLoader> loader;
    std::unique_ptr<NResourceUpdater> updater;
    std::unique_ptr<NResourceChecker> checker;
    CheckSuccess onCheckSuccess;
    CheckFail onCheckFail;
    unsigned checkedVersion = 0;  // for which CheckResource was called last
    std::function<void()> onUpdateComplete;
    int _currentUpdatingVer = 0;                                   // 0: none yet
    long long _lastTimeHintMemoryLack = 0;                         // of the up-time, in seconds
    bool _isShowingMemoryLack = false;                             // its dialog is open
    std::unordered_map<std::string, Ref<Sprite>> _rawSpriteCache;  // by path
};
