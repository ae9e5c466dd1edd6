/*
 * Ties the bundle records to a loader, an updater and a checker and drives these once a frame from
 * Update. CheckResource stores two callbacks and starts the checker; EndCheck calls one of them
 * and, on success, lets updates start; UpdateResources then allows all of them and keeps a
 * callback that Update calls when the updater is complete. ProcessABInfo takes a version that has
 * arrived into the record, or leaves it with the loader while an older one is open. Calls that
 * move, remove, reprioritise or unload resolve their name through BundleOf, and all preloads share
 * Preload, which counts the answers.
 */
#include "resources/NResourceManagerEx.h"

#include "core/records/NPath.h"
#include "core/records/PackageUtils.h"
#include "engine/assets/Content.h"
#include "engine/assets/Files.h"
#include "resources/NOTAConfig.h"
#include "resources/NResourceComponent.h"
#include "resources/downloads/NDownloadManager.h"
#include "resources/downloads/NResourceChecker.h"
#include "resources/downloads/NResourceUpdater.h"
#include "resources/loading/NResourceLoader.h"
#include "runtime/NGameConfig.h"

// The three parts are handed the manager while it is still being built. The records exist by then,
// but the callbacks, version numbers and sprite cache are declared after the parts, so the
// constructors of the parts must not touch those.
NResourceManagerEx::NResourceManagerEx()
    : loader(std::make_unique<NResourceLoader>(*this)),
      updater(std::make_unique<NResourceUpdater>(*this)),
      checker(std::make_unique<NResourceChecker>(*this)) {}
// Defined here because unique_ptr needs the complete types to delete them, and the header only
// declares the loader, updater and checker.
NResourceManagerEx::~NResourceManagerEx() = default;

void NResourceManagerEx::Init() {
    resourceRecord.readWritePath = files::PersistentFolder();
    GameUtils::GetStreamingAssetNames(ReadOnlyPath());
    const std::string packs = NPath::GetCombinePath(ReadOnlyPath(), NInPackConfigInfo::InPackJsonName);
    if (const auto text = files::Read(packs)) {
        inPackConfig.Load(*text);
        inPackConfig.Print();
    }
    // This hook is not a member and can be called when there is no manager, hence the HasInstance
    // test. Only packs delivered at install time are named; for any other file the answer is
    // nullopt.
    GameUtils::findInstalledPack = [](const std::string& fileName) -> std::optional<std::string> {
        const auto pack = HasInstance() ? Instance().GetInPackInfo(fileName) : Found<const NInPackInfo>();
        const bool isInstalled = pack && pack->DeliveryMode == NDeliveryMode::InstallTime;
        return isInstalled ? std::optional(pack->PackName) : std::nullopt;
    };
    NResourceComponent::Create();
}

void NResourceManagerEx::Update(float realElapseSeconds) {
    checker->Update(realElapseSeconds);
    // Without a network only the downloads and the updater pause. The checker, the completion test
    // and the loader still run, so content that is already here can be compared and opened
    // offline.
    if (internetState != NetworkReachability::None) {
        NDownloadManager::Instance().Update(realElapseSeconds);
        updater->Update();
    }
    // The callback is taken out of the member before it runs. So it comes once, and a new one that
    // is stored while it runs is not wiped afterwards.
    if (onUpdateComplete && updater->IsComplete()) std::exchange(onUpdateComplete, {})();
    loader->Update(realElapseSeconds);
}

// Records --------------------------------------------------------------------------------------------------------

bool NResourceManagerEx::SaveResourceRecord() const {
    // While the loader holds versions that wait for an open older one, a copy is adjusted and
    // saved instead. The record in memory must go on describing the versions that are open.
    if (!loader->HasUnReplaced()) return resourceRecord.Save(NGameConfig::RESOURCE_FILE);
    NResourceRecord saved = resourceRecord;
    loader->ProcessUnReplaceBundleInfoForRecord(saved);
    return saved.Save(NGameConfig::RESOURCE_FILE);
}

int NResourceManagerEx::CurrentUpdatingVersion() const {
    return _currentUpdatingVer == 0 ? NOTAConfig::OTAVersion : _currentUpdatingVer;
}

Found<const NAssetBundleInfo> NResourceManagerEx::GetResourceInfoForAssetName(std::string_view assetName) const {
    // The first record that names the asset decides. If it has no info for that bundle, the answer
    // is empty and the second record is not asked.
    for (const NResourceRecord* record : {&resourceRecord, &updateResourceRecord})
        if (const auto bundle = record->GetAssetInfo(assetName)) return record->GetABInfo(*bundle);
    return {};
}

Found<const NAssetBundleInfo> NResourceManagerEx::GetABInfoForBundleName(const NAssetBundleName& bundleName) const {
    const auto info = resourceRecord.GetABInfo(bundleName);
    return info ? info : updateResourceRecord.GetABInfo(bundleName);
}

std::optional<NAssetBundleName> NResourceManagerEx::BundleOf(std::string_view assetOrBundleName) const {
    if (assetOrBundleName.empty()) return {};
    // The name is tried as an asset first and as a bundle second, so an asset wins if both share a
    // name. The result is a copy that stays valid when the records change.
    auto info = GetResourceInfoForAssetName(assetOrBundleName);
    if (!info) info = GetABInfoForBundleName(assetOrBundleName);
    return info ? std::optional(info->name) : std::nullopt;
}

std::string NResourceManagerEx::ReadOnlyPath() {
    return NPath::GetCombinePath(files::PackagedFolder(), NGameConfig::OtaName);
}

Found<const NInPackInfo> NResourceManagerEx::GetInPackInfo(std::string_view bundleName) const {
    return inPackConfig.IsStreamingMode() ? nullptr : inPackConfig.GetInPackAssetInfo(bundleName);
}

std::optional<AssetLocation> NResourceManagerEx::GetPackAssetLocation(const NAssetBundleInfo& info,
                                                                      NDeliveryMode mode) const {
    const std::string& name = info.name.FullName();
    const auto pack = GetInPackInfo(name);
    // A pack with another delivery mode counts as not found, so a caller that accepts several
    // modes has to ask once for each.
    if (!pack || pack->DeliveryMode != mode) return {};
    auto location = NPadHelper::GetAssetLocation(pack->PackName, name);
    if (location)
        LogInfo("NResourceManager GetPackAssetLocation bundleName: {0} packName:{1} assetlocation:{2}", name,
                pack->PackName, location->Path);
    return location;
}

void NResourceManagerEx::ProcessABInfo(const NAssetBundleInfo& info) {
    // A version that arrived earlier and still waits is dropped first, since this one takes its
    // place whichever branch follows.
    loader->ForgetUnReplaced(info.name);
    const auto here = std::as_const(resourceRecord).GetABInfo(info.name);
    const bool isOlderOpen = here && here->hash != info.hash && loader->GetResourceObject(info.name);
    // If hash A is open and hash B arrives, B waits with the loader and the record keeps A. If the
    // hashes are equal, nothing is open, or the new version lies in the read-only folder, the
    // record adopts it at once.
    if (isOlderOpen && !info.isStorageInReadOnly)
        loader->AddUnRePlaceBundleInfo(info);
    else
        resourceRecord.AdoptBundle(info, updateResourceRecord);
}

// Updates --------------------------------------------------------------------------------------------------------

Routine NResourceManagerEx::InitCheckResourcesCo() { return checker->InitCheckResourcesCo(); }

void NResourceManagerEx::CheckResource(unsigned remoteVersion, CheckSuccess success, CheckFail fail) {
    if (!success) throw std::invalid_argument("Check resources complete success callBack is invalid.");
    if (!fail) throw std::invalid_argument("Check resources complete fail callback is invalid.");
    // After version 7, a call with 7 or 5 ends here and neither of its callbacks is called, while
    // 8 goes on and replaces callbacks that are still pending. As the count starts at 0, version 0
    // is never checked.
    if (remoteVersion <= checkedVersion) return LogInfo("CheckResource processed");
    checkedVersion = remoteVersion;
    onCheckSuccess = std::move(success);
    onCheckFail = std::move(fail);
    updater->allowed = NResourceUpdater::Allowed::Nothing;  // what still waits may be of an older version
    checker->CheckResources(remoteVersion);
}

void NResourceManagerEx::EndCheck(const std::string& error) {
    // Both callbacks leave their members before one is called, so that it can start another check
    // without its new callbacks being lost.
    const auto success = std::exchange(onCheckSuccess, {});
    const auto fail = std::exchange(onCheckFail, {});
    if (!error.empty()) {
        // Reset before the call, so that the failure callback can ask for the same version again
        // straight away.
        checkedVersion = 0;
        return fail(error);
    }
    // Must come before the success callback, which may call UpdateResources at once; that throws
    // while the state is Nothing.
    updater->allowed = NResourceUpdater::Allowed::Started;
    success(checker->updateCount > 0, checker->removedCount, checker->updateCount, checker->updateTotalLength);
}

void NResourceManagerEx::UpdateResources(std::function<void()> callback) {
    if (!callback) throw std::invalid_argument("Update resources complete callback is invalid.");
    if (updater->allowed == NResourceUpdater::Allowed::Nothing)
        throw std::logic_error("You must check resources complete first.");
    // A second call for the same check only logs: its callback is dropped and the first one stays.
    if (updater->allowed == NResourceUpdater::Allowed::All) return LogWarning("UpdateResources processed");
    updater->allowed = NResourceUpdater::Allowed::All;
    onUpdateComplete = std::move(callback);
}

void NResourceManagerEx::SwitchDownloadServer() {
    if (!NOTAConfig::HasAnotherServer()) return;
    LogError("NResourceManager Too many download retry, switching download server...");
    NOTAConfig::SwitchOTAServerRoot();
}

void NResourceManagerEx::SetUpdateInfoPriority(std::string_view assetOrBundleName, int priority) {
    if (const auto name = BundleOf(assetOrBundleName)) updater->SetUpdateInfoPriority(*name, priority);
}

std::string NResourceManagerEx::DumpUpdateInfo() const { return updater->DumpInfo(); }

int NResourceManagerEx::UpdateWaitingCount() const { return updater->WaitingCount(); }

NResourceStatus NResourceManagerEx::StartUpdateAssetBundle(const NAssetBundleName& bundleName) {
    return updater->StartUpdateAssetBundle(bundleName);
}

void NResourceManagerEx::MoveFromUpdateToWaitList(std::string_view assetOrBundleName) {
    const auto name = BundleOf(assetOrBundleName);
    if (!name) return;
    updater->ChangeUpdateToWaitList(*name);
    // Compared after the move, so that the check sees the lists as they stand now. A name that no
    // record knows returns before this.
    CheckStorageEnoughWeakly();
}

void NResourceManagerEx::MoveFromWaitToUpdateList(std::string_view assetOrBundleName) {
    const auto name = BundleOf(assetOrBundleName);
    if (!name) return;
    updater->ChangeWaitToUpdateList(*name);
    CheckStorageEnoughWeakly();
}

void NResourceManagerEx::RemoveUpdateInfo(std::string_view assetOrBundleName) {
    if (const auto name = BundleOf(assetOrBundleName)) updater->RemoveUpdateInfo(*name);
}

// Loading --------------------------------------------------------------------------------------------------------

void NResourceManagerEx::LoadBundle(const NAssetBundleName& bundleName, NLoadAssetCallbacks callbacks) {
    // The logging defaults step in only when both callbacks are empty. If the caller gives just
    // one, the other stays empty.
    if (!callbacks.success && !callbacks.failure)
        callbacks = {[](const std::string& name, float seconds) {
                         LogInfo("LoadBundle success assetName:{0} duration:{1}", name, seconds);
                     },
                     [](const std::string& name, NLoadResourceStatus status, const std::string& message) {
                         LogWarning("LoadBundle fail assetName:{0} status:{1} errorMessage:{2}", name, ToText(status),
                                    message);
                     }};
    loader->LoadBundle(bundleName, 0, std::move(callbacks));
}

void NResourceManagerEx::UnloadAsset(std::string_view assetOrBundleName, bool unloadAllLoadedObjects) {
    if (assetOrBundleName.empty()) return;
    // A name that no record knows is passed on as a bundle name, so a bundle that was opened
    // without being recorded can still be closed.
    loader->UnloadAsset(BundleOf(assetOrBundleName).value_or(assetOrBundleName), unloadAllLoadedObjects);
}

void NResourceManagerEx::UnloadUnusedAssets() {
    constexpr unsigned longAgo = 900;  // whoever comes back sooner, from a level or the shop, finds all as it was
    Content::FreeUnused(longAgo);
}

std::vector<NAssetBundleName> NResourceManagerEx::GetAssetBundleNames(
    const std::vector<std::string>& assetOrBundleNames) const {
    std::vector<NAssetBundleName> names;
    for (const std::string& name : assetOrBundleNames) {
        if (name.empty()) continue;
        // Only the record of this device is asked, so bundles that are still to come are left out.
        // Two assets of one bundle give its name twice; Preload removes such duplicates.
        if (const auto bundle = resourceRecord.GetAssetInfo(name))
            names.push_back(*bundle);
        else if (resourceRecord.GetABInfo(name))
            names.emplace_back(name);
    }
    return names;
}

void NResourceManagerEx::PreloadResourcesForAssetNames(const std::vector<std::string>& assetOrBundleNames,
                                                       std::function<void()> callback, Progress callbackProgress) {
    PreloadResources(GetAssetBundleNames(assetOrBundleNames), std::move(callback), std::move(callbackProgress));
}

void NResourceManagerEx::PreloadResources(const std::vector<NAssetBundleName>& bundleNames,
                                          std::function<void()> callback, Progress callbackProgress) {
    Preload(bundleNames, &NResourceLoader::LoadBundle, "preload", std::move(callback), std::move(callbackProgress));
}

void NResourceManagerEx::ForcePreloadPackageResources(const std::vector<std::string>& bundleNames,
                                                      std::function<void()> callback, Progress callbackProgress) {
    std::vector<NAssetBundleName> names;
    // Unlike GetAssetBundleNames this asks no record, so the names must be those of bundles and
    // not of assets.
    for (const std::string& name : bundleNames)
        if (!name.empty()) names.emplace_back(name);
    Preload(names, &NResourceLoader::ForceLoadPackageBundle, "ForcePreload", std::move(callback),
            std::move(callbackProgress));
}

void NResourceManagerEx::Preload(const std::vector<NAssetBundleName>& names, Load load, const char* what,
                                 std::function<void()> callback, Progress callbackProgress) {
    OrderedSet<NAssetBundleName> distinct;
    for (const NAssetBundleName& name : names) distinct.Add(name);
    // With nothing to load the callback runs before this method returns, and no progress is
    // reported.
    if (distinct.IsEmpty()) return callback ? callback() : void();
    // The number of distinct names is fixed before the first load starts, so early answers cannot
    // end the count too soon. The counter is shared because both callbacks hold copies of this
    // lambda. For a, b, a it expects two answers and reports 0.5, then 1.
    const auto finish = [what, all = distinct.Count(), done = std::make_shared<int>(0), callback = std::move(callback),
                         callbackProgress = std::move(callbackProgress)] {
        ++*done;
        if (callbackProgress) callbackProgress(static_cast<float>(*done) / static_cast<float>(all));
        if (*done < all) return;
        if (callback) callback();
        LogInfo("{0} resource done", what);
    };
    const NLoadAssetCallbacks callbacks{
        [what, finish](const std::string& name, float seconds) {
            LogInfo("{0} success assetName:{1} duration:{2}", what, name, seconds);
            finish();
        },
        [what, finish](const std::string& name, NLoadResourceStatus status, const std::string& message) {
            LogInfo("{0} fail assetName:{1} status:{2} errorMessage:{3}", what, name, ToText(status), message);
            finish();
        }};
    // Each name must be answered exactly once, by success or failure, or the final callback comes
    // too early or not at all.
    for (const NAssetBundleName& name : distinct) (*loader.*load)(name, 0, callbacks);
}
