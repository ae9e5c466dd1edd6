// Which content can be used.

#include "engine/assets/Assets.h"
#include "engine/web/BundleCache.h"
#include "resources/NOTAConfig.h"
#include "resources/NResourceManagerEx.h"
#include "resources/downloads/NResourceUpdater.h"
#include "resources/loading/NAssetBundleDesc.h"
#include "resources/loading/NResourceLoader.h"

using Status = NResourceStatus;

static bool IsBuiltIn(std::string_view assetOrBundleName) {
    return NAssetBundleDesc::ShouldUseResource(assetOrBundleName) ||
           NAssetBundleDesc::ShouldUseResourceByAssetName(assetOrBundleName);
}

// For players for whom nothing is compared yet: what is there is ready.
static bool CanBeLoaded(std::string_view assetName) {
    // A name without a slash is never ready here, whatever files exist.
    return assetName.find('/') != assetName.npos &&
           (Assets::Find(assetName, {".xml", ".ogg", ".txt", ".json"}) || Sprite::Find(assetName));
}

static std::optional<NAssetBundleName> BundleIn(const NResourceRecord& record, std::string_view assetOrBundleName) {
    if (assetOrBundleName.empty()) return {};
    // The bundle's name is returned without checking that the record has info for it.
    if (const auto bundle = record.GetAssetInfo(assetOrBundleName)) return *bundle;
    const auto info = record.GetABInfo(assetOrBundleName);
    return info ? std::optional(info->name) : std::nullopt;
}

static bool IsToCome(Status status) { return status == Status::DownloadWait || status == Status::ResourceDiscard; }

bool NResourceManagerEx::HasNoBundles() const {
    // Once the start-up check has begun, empty records no longer mean that everything is built in.
    return !diffIniting && resourceRecord.IsEmpty() && updateResourceRecord.IsEmpty();
}

// Of a bundle that is here: it is open, or built in.
static bool IsUsable(const NResourceManagerEx& all, const NAssetBundleName& name) {
    // The name must come from resourceRecord, because the info of a bundle that is not open is
    // read without a test.
    return all.Loader().GetResourceObject(name) ||
           all.resourceRecord.GetABInfo(name)->loadType == NLoadType::LoadResource;
}

Status NResourceManagerEx::CheckAssetState(std::string_view assetOrBundleName) {
    const auto& all = Instance();
    if (all.HasNoBundles()) return Status::None;
    // Until both flags are set, built-in content is ready without a look at the records, and
    // anything unknown counts as waiting for download rather than as missing.
    const bool isCompared = all.diffResourceListReady && all.diffInited;
    if (!isCompared && IsBuiltIn(assetOrBundleName)) return Status::BundleReady;
    if (!all.diffResourceListReady) return CanBeLoaded(assetOrBundleName) ? Status::BundleReady : Status::DownloadWait;
    // What is here answers before the updater is asked, so an older version that is open is ready
    // even while a newer one is on its way. CheckAssetLatestStatus is the stricter question.
    if (const auto here = BundleIn(all.resourceRecord, assetOrBundleName))
        return IsUsable(all, *here) ? Status::BundleReady : Status::BundleUnuse;
    if (!isCompared) return Status::DownloadWait;
    const auto toCome = BundleIn(all.updateResourceRecord, assetOrBundleName);
    if (!toCome) return Status::None;
    const Status status = all.updater->CheckUpdateInfoStatus(*toCome);
    const bool hasOwn = NAssetBundleDesc::IsBundleInResourcesAsSperateFiles(toCome->Name());
    // A bundle whose files are also built in stays usable while its download waits or is
    // discarded; other states of the updater are passed on.
    return hasOwn && IsToCome(status) ? Status::BundleReady : status;
}

Status NResourceManagerEx::CheckAssetLatestStatus(std::string_view assetOrBundleName) {
    const auto& all = Instance();
    if (all.HasNoBundles()) return Status::None;
    if (!all.diffResourceListReady) return CheckAssetState(assetOrBundleName);
    const bool isBuiltIn = IsBuiltIn(assetOrBundleName);
    const auto here = BundleIn(all.resourceRecord, assetOrBundleName);
    const bool isOpen = here && IsUsable(all, *here);
    if (!all.diffInited) {
        // With an OTAVersion of 5, built-in content is the latest while the updating version is 0
        // or 5. With 6 the recorded bundle must itself be of version 6, as tested below.
        if (isBuiltIn && all._currentUpdatingVer <= NOTAConfig::OTAVersion) return Status::BundleReady;
        const auto info = here ? all.resourceRecord.GetABInfo(*here) : Found<const NAssetBundleInfo>();
        if (!info || info->bundleVersion != all.CurrentUpdatingVersion()) return Status::DownloadWait;
        return isOpen ? Status::BundleReady : Status::BundleUnuse;
    }
    if (const auto toCome = BundleIn(all.updateResourceRecord, assetOrBundleName)) {
        const Status status = all.updater->CheckUpdateInfoStatus(*toCome);
        // Built-in files stand in for the newest version only while the record is no newer than
        // the build's own content.
        const bool hasOwn = all.resourceRecord.version <= static_cast<unsigned>(NOTAConfig::OTAVersion) &&
                            NAssetBundleDesc::ShouldUseResource(toCome->Name());
        if (hasOwn && IsToCome(status)) return Status::BundleReady;
        // None means that the updater has nothing to say about this bundle, so what is here
        // decides below.
        if (status != Status::None) return status;
    }
    if (!here) return Status::None;
    // An open bundle whose newer version waits to replace it is usable but not the latest, so it
    // counts as BundleUnuse.
    return isOpen && !all.loader->IsABLoadedAndWaitingForReplace(*here) ? Status::BundleReady : Status::BundleUnuse;
}

bool NResourceManagerEx::ClearAllCachedVersions(const NAssetBundleName& bundleName, Status updateInfoState) {
    const NAssetBundleName name = bundleName;  // the caller's may stand in the record
    if (!BundleCache::DeleteOthers(name.FullName(), {})) return false;
    const auto info = GetABInfoForBundleName(name);
    // The info is copied before RemoveBundle, which may take away the entry that it points to.
    const std::optional<NAssetBundleInfo> wanted = info ? std::optional(*info) : std::nullopt;
    resourceRecord.RemoveBundle(name);
    // If the updater already tracks the bundle, no second update is added and updateInfoState has
    // no effect.
    if (!wanted || updater->CheckUpdateInfoStatus(name) != Status::None) return true;
    updater->AddResourceUpdate(name, wanted->length, wanted->hash);
    // The update has to be added first, as both calls change an existing one. Any other state
    // leaves it in the queue.
    if (updateInfoState == Status::DownloadWait) updater->ChangeUpdateToWaitList(name);
    if (updateInfoState == Status::ResourceDiscard) updater->RemoveUpdateInfo(name);
    return true;
}
