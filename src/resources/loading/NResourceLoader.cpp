/*
 * Decides from where an asset comes, and opens and closes bundles. A request becomes a task in the
 * pool; its agent calls Open, which finds the file and reads it in the background, and EndOpening
 * publishes the result and tells all who wait. Three maps carry the state: open bundles, those
 * being opened with their waiting callbacks, and newer versions held back until the open copy is
 * closed. The manager's record says where each bundle lies.
 */
#include "resources/loading/NResourceLoader.h"

#include "core/records/NPath.h"
#include "core/records/PackageUtils.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/Content.h"
#include "engine/assets/Files.h"
#include "engine/scene/Background.h"
#include "engine/web/BundleCache.h"
#include "resources/NOTAConfig.h"
#include "resources/NResourceManagerEx.h"
#include "resources/loading/NAssetBundleDesc.h"
#include "runtime/NGameConfig.h"

struct NResourceLoader::NLoadBundleAgent : ITaskAgent<NLoadBundleTask> {
    explicit NLoadBundleAgent(NResourceLoader& loader) : loader(loader) {}
    void Start() override {
        // Set when an agent takes the task, so the seconds reported leave out the time spent in
        // the queue.
        Task->startTime = Clock::UpTimeMs();
        loader.Open(Task->info, [task = Task](const std::string& problem) { task->End(problem); });
    }
    NResourceLoader& loader;
};

NResourceLoader::NResourceLoader(NResourceManagerEx& manager) : manager(manager) {
    constexpr int agents = 3;
    for (int i = 0; i < agents; ++i) tasks.AddAgent(std::make_shared<NLoadBundleAgent>(*this));
}

NResourceLoader::Source NResourceLoader::CheckAsset(std::string_view assetName) const {
    const Source failed{NLoadResourceStatus::NotReady, {}}, builtIn{NLoadResourceStatus::InResource, {}};
    if (assetName.empty()) return failed;
    const NResourceRecord &here = manager.resourceRecord, &toCome = manager.updateResourceRecord;
    if (const auto bundle = here.GetAssetInfo(assetName)) {
        // An asset whose bundle the record does not know counts as not ready, not as built in.
        const auto info = here.GetABInfo(*bundle);
        if (!info) return failed;
        if (info->loadType == NLoadType::LoadResource) return builtIn;
        // Until the record is newer than OTAVersion, the built-in twin is preferred: an asset of
        // "table" then gives InResource, later Ok. One of "rooms_common" gives Ok in both cases,
        // unless its load type is LoadResource.
        const bool isUpdated = here.version > NOTAConfig::OTAVersion;
        if (!isUpdated && NAssetBundleDesc::ShouldUseResource(bundle->Name())) return builtIn;
        return {NLoadResourceStatus::Ok, info};
    }
    // The record does not know the asset. If the list to come has it in a bundle without a
    // built-in twin, it is still missing; an asset that neither knows is taken to be built in.
    const auto bundle = toCome.GetAssetInfo(assetName);
    const bool isElsewhere = bundle && !NAssetBundleDesc::IsBundleInResourcesAsSperateFiles(bundle->Name());
    return isElsewhere ? failed : builtIn;
}

// Opening --------------------------------------------------------------------------------------------------------

void NResourceLoader::LoadBundle(const NAssetBundleName& name, int priority, NLoadAssetCallbacks callbacks) {
    // The task copies the info, so a record that changes while it queues does not alter what this
    // task opens.
    if (const auto info = std::as_const(manager.resourceRecord).GetABInfo(name))
        tasks.AddTask(std::make_shared<NLoadBundleTask>(*info, priority, std::move(callbacks)));
    else
        callbacks.Fail(name.FullName(), NLoadResourceStatus::NotReady,
                       Format("Can not load bundle '{0}'.", name.FullName()));
}

void NResourceLoader::ForceLoadPackageBundle(const NAssetBundleName& name, int priority,
                                             NLoadAssetCallbacks callbacks) {
    const std::string path = NPath::GetCombinePath(NResourceManagerEx::ReadOnlyPath(), name.FullName());
    if (!GameUtils::IsFileExistInStreamingAssetsPath(path))
        return callbacks.Fail(name.FullName(), NLoadResourceStatus::NotReady,
                              Format("ForceLoadPackageBundle Can not load bundle '{0}'.", name.FullName()));
    const NAssetBundleInfo info(name, NLoadType::LoadFromFile, 0, "", true, NGameConfig::NativeVersion);
    // Wraps the caller's callback so that the record knows the bundle and its assets before the
    // caller is told. EndOpening stores the bundle before it reports success, which is why its
    // asset names can be read here.
    callbacks.success = [this, info, told = std::move(callbacks.success)](const std::string& bundle, float seconds) {
        manager.resourceRecord.AddBundle(info, open.Get(info.name)->AssetNames());
        if (told) told(bundle, seconds);
    };
    tasks.AddTask(std::make_shared<NLoadBundleTask>(info, priority, std::move(callbacks)));
}

void NResourceLoader::Open(const NAssetBundleInfo& info, OnOpen done) {
    // Reports within the call itself, so callers must be ready for their callback before Open
    // returns.
    if (open.Has(info.name) || info.loadType == NLoadType::LoadResource) return done("");
    auto& waiting = opening[info.name];
    waiting.push_back(std::move(done));
    // Only the first request starts the work. A second one for the same bundle makes the size 2,
    // returns here, and is told by the same EndOpening.
    if (waiting.size() > 1) return;

    const std::string& name = info.name.FullName();
    AssetLocation place;
    if (info.loadType == NLoadType::LoadFromCache) {
        place.Path = BundleCache::File(name, info.hash);
    } else {
        place.Path = NPath::GetCombinePath(
            info.isStorageInReadOnly ? NResourceManagerEx::ReadOnlyPath() : files::PersistentFolder(), name);
        // A location given by the manager replaces the plain path and may bring an offset into a
        // larger file; without one the plain path stands.
        if (info.isStorageInReadOnly)
            place = manager.GetPackAssetLocation(info, NDeliveryMode::InstallTime).value_or(place);
    }
    if (!files::Exists(place.Path)) {
        LogWarning("Load resource {0} not download, hash {1}", name, info.hash);
        return EndOpening(info, nullptr, Format("Load resource {0} not download", name));
    }
    // Place and info are captured by value because the caller's may be gone when the work ends.
    // The loader is held by a bare pointer and has to outlive it.
    Background::Run([place] { return Bundle::Open(place.Path, place.Offset); },
                    [this, info, path = place.Path](const std::shared_ptr<const Bundle>& bundle) {
                        EndOpening(info, bundle,
                                   bundle ? ""
                                          : Format("Can not load asset bundle from file '{0}' which is not a valid "
                                                   "asset bundle.",
                                                   path));
                    });
}

void NResourceLoader::EndOpening(const NAssetBundleInfo& info, const std::shared_ptr<const Bundle>& bundle,
                                 std::string problem) {
    // The list is taken out before anyone is told, so that a callback may ask for the same bundle
    // again: after a failure that starts a new attempt instead of joining a finished one.
    const std::vector<OnOpen> waiting = std::move(opening[info.name]);
    opening.Remove(info.name);
    if (bundle) {
        // Comes before the callbacks, which may use the bundle's assets at once.
        open.Set(info.name, bundle);
        Content::Open(bundle);
    } else if (info.loadType == NLoadType::LoadFromCache) {
        manager.ClearAllCachedVersions(info.name, NResourceStatus::None);  // it is fetched again
    }
    for (const OnOpen& done : waiting) done(problem);
}

// Closing --------------------------------------------------------------------------------------------------------

void NResourceLoader::UnloadAsset(const NAssetBundleName& name, bool unloadAllLoadedObjects) {
    const auto bundle = open.Get(name);
    if (!bundle) return;
    LogInfo("NResourceManager UnloadAsset bundleName:{0}", name.FullName());
    const NAssetBundleName closed = name;  // the caller's may stand in the record
    // The local pointer keeps the bundle alive until Content has closed it.
    open.Remove(closed);
    Content::Close(bundle, unloadAllLoadedObjects);
    if (const auto newer = unreplaced.Find(closed)) {
        LogInfo("NResourceManager ProcessUnReplaceBundleInfo bundleName: {0}", closed.FullName());
        // Passes a copy, which stays valid if the held-back entry is removed meanwhile. Nothing
        // here removes it; ForgetUnReplaced does.
        manager.ProcessABInfo(NAssetBundleInfo(*newer));
    }
}

void NResourceLoader::AddUnRePlaceBundleInfo(const NAssetBundleInfo& info) {
    unreplaced.Set(info.name, info);
    LogInfo("NResourceManager AddUnRePlaceBundleInfo bundleName: {0}", info.name.FullName());
}

void NResourceLoader::ProcessUnReplaceBundleInfoForRecord(NResourceRecord& record) const {
    // Changes only the record passed in. The held-back entries stay, so UnloadAsset can still hand
    // them to the manager later.
    for (const auto& [name, info] : unreplaced) record.AdoptBundle(info, manager.updateResourceRecord);
}
