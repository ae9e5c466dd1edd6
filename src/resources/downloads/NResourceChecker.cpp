/*
 * Finds out which bundles are usable now and which must be downloaded, by comparing a list of
 * wanted bundles with the package and the cache. InitCheckResourcesCo does this at first with the
 * lists on the device. CheckResources then fetches the server's list if its version is higher, and
 * the result goes through the same Compare, which rewrites the manager's two records and gives the
 * updater its work. A list that fails to arrive or is no good is asked for again after a wait that
 * Update counts down. The id in listDownload tells the current list download from outdated ones.
 */
#include "resources/downloads/NResourceChecker.h"

#include "analytics/DownloadRecords.h"
#include "core/bus/NEventManager.h"
#include "core/records/PackageUtils.h"
#include "engine/assets/Files.h"
#include "engine/scene/Background.h"
#include "engine/web/BundleCache.h"
#include "resources/NOTAConfig.h"
#include "resources/NResourceManagerEx.h"
#include "resources/downloads/NDownloadManager.h"
#include "resources/downloads/NResourceUpdater.h"
#include "resources/loading/NAssetBundleDesc.h"
#include "runtime/NGameConfig.h"

constexpr float retryTime = 30;  // seconds
static const std::string listFile = NGameConfig::RESOURCE_LIST_FILE;

static std::string InPersistent(std::string_view file) { return files::PersistentFolder() + "/" + std::string(file); }
static std::string InPackage(std::string_view file) {
    return NResourceManagerEx::ReadOnlyPath() + "/" + std::string(file);
}
static bool IsInPackage(const std::string& bundle) {
    return GameUtils::IsFileExistInStreamingAssetsPath(InPackage(bundle));
}
// The new list lies under a name of its own until OnListRead has accepted it, so a damaged one
// doesn't replace the list from before.
static std::string ListDownload() { return InPersistent(listFile) + NGameConfig::BACKUP_FILE_SUFFIX_NAME; }

// From any thread. A damaged one counts as missing.
static std::optional<NResourceRecord> ReadRecord(const std::string& path) {
    const auto bytes = files::Read(path);
    std::optional<NResourceRecord> record(std::in_place);
    if (!bytes || !record->Init(*bytes) || record->IsEmpty()) record.reset();
    return record;
}

NResourceChecker::NResourceChecker(NResourceManagerEx& manager) : manager(manager) {
    auto& downloads = NDownloadManager::Instance();
    downloads.DownloadSuccess.Add([this](const NDownloadTask& task) {
        // These listeners hear of each download of the manager, bundles included; the id picks out
        // the list.
        if (task.SerialId != listDownload) return;
        LogInfo("NResourceManager Checker Download list Success");
        this->manager.DownloadRemoteListCallBack(task, retryListCount, "");
        // The reading gets copies of its paths and touches no members, as it runs apart from this
        // object's other work.
        Background::Run([list = ListDownload(),
                         packaged = InPackage(listFile)] { return std::pair(ReadRecord(list), ReadRecord(packaged)); },
                        [this, id = listDownload](auto read) {
                            // DownloadList may have begun another download during the reading;
                            // then the id differs and this result is dropped.
                            if (id == listDownload) OnListRead(std::move(read.first), read.second);
                        });
    });
    downloads.DownloadFailure.Add([this](const NDownloadTask& task, const std::string& error) {
        if (task.SerialId != listDownload) return;
        this->manager.DownloadRemoteListCallBack(task, retryListCount, error);
        RetryList();
    });
}

// Comparing ------------------------------------------------------------------------------------------------------

NCheckStatus NResourceChecker::StatusOf(const NAssetBundleInfo& wanted, const Record& packaged) const {
    const std::string& name = wanted.name.FullName();
    const auto here = std::as_const(manager.resourceRecord).GetABInfo(wanted.name);
    auto inPackage = packaged ? packaged->GetABInfo(wanted.name) : Found<const NAssetBundleInfo>();
    // The packaged list can name a bundle whose file is not in the package. Such an entry counts
    // just when the bundle is loaded as a resource.
    if (inPackage && !IsInPackage(name) && !NAssetBundleDesc::ShouldUseResource(name)) inPackage = {};

    if (inPackage && inPackage->hash == wanted.hash) return NCheckStatus::StorageInReadOnly;
    if (BundleCache::Has(name, wanted.hash)) return NCheckStatus::StorageInReadWrite;
    if (here && BundleCache::Has(name, here->hash)) return NCheckStatus::NeedUpdateReadWriteChange;
    return inPackage ? NCheckStatus::NeedUpdateReadOnlyChange : NCheckStatus::NeedUpdateAdd;
}

static NAssetBundleInfo Placed(NAssetBundleInfo info, bool isInPackage, int version) {
    // No file in the package means a resource: StatusOf accepts a packaged bundle without a file
    // in that case alone.
    info.loadType = !isInPackage                        ? NLoadType::LoadFromCache
                    : IsInPackage(info.name.FullName()) ? NLoadType::LoadFromFile
                                                        : NLoadType::LoadResource;
    info.isStorageInReadOnly = isInPackage;
    info.bundleVersion = version;
    return info;
}

// Both lists must come from ReadRecord or be as complete, for what the newest one lacks is no
// longer wanted. Afterwards the manager's record says what can be used now, and its update record
// what is wanted.
void NResourceChecker::Compare(NResourceRecord newest, const Record& packaged) {
    NResourceRecord &record = manager.resourceRecord, &target = manager.updateResourceRecord;
    target = std::move(newest);
    std::vector<NUpdateInfo> toCome;
    removedCount = 0;
    updateTotalLength = 0;
    const int targetVersion = static_cast<int>(target.version);
    for (const auto& [name, wanted] : target.Bundles()) {
        const NCheckStatus status = StatusOf(wanted, packaged);
        LogInfo("NResourceManagerEx RefreshStatus AssetBundleName:{0} hash:{1} status:{2}", name.FullName(),
                wanted.hash, ToText(status));
        if (status == NCheckStatus::StorageInReadOnly)
            manager.ProcessABInfo(Placed(wanted, true, NOTAConfig::CurrentOTAVersion));
        else if (status == NCheckStatus::StorageInReadWrite)
            manager.ProcessABInfo(Placed(wanted, false, targetVersion));
        if (status == NCheckStatus::StorageInReadOnly || status == NCheckStatus::StorageInReadWrite) continue;

        if (status == NCheckStatus::NeedUpdateAdd)
            record.RemoveBundle(name);
        else if (status == NCheckStatus::NeedUpdateReadOnlyChange)
            record.AdoptBundle(Placed(*packaged->GetABInfo(name), true, NOTAConfig::OTAVersion), *packaged);
        else if (const auto here = record.GetABInfo(name))
            *here = Placed(*here, false, here->bundleVersion);
        updateTotalLength += wanted.length;
        toCome.push_back({name, wanted.length, wanted.hash});
    }
    updateCount = static_cast<int>(toCome.size());
    manager.updater->SetResourceUpdates(toCome);
    // These are counted and not deleted: bundles that the new list lacks but the cache still
    // holds.
    for (const auto& [name, info] : record.Bundles())
        if (!target.GetABInfo(name) && BundleCache::Has(name.FullName(), info.hash)) ++removedCount;

    // The version rises although bundles may still be missing. It says which list was compared,
    // not that all has arrived; the next start compares again and finds what is still to come.
    record.version = target.version;
    target.readWritePath = record.readWritePath;
    manager.SaveResourceRecord();
    target.Save(NGameConfig::RESOURCE_LIST_LAST_FILE);
    NEventManager::Instance()->Send<NGB_DiffFinished>();
}

// What is here already -------------------------------------------------------------------------------------------

Routine NResourceChecker::InitCheckResourcesCo() {
    // Must come before the reading, as it may delete three of the four files.
    manager.CheckClearAllBundleCache();
    auto records = std::make_shared<std::vector<Record>>();
    // CompareLocal takes the results by position, so the order of these paths must match its
    // parameters.
    Background::Run(
        [paths = std::vector{InPersistent(NGameConfig::RESOURCE_FILE), InPackage(listFile), InPersistent(listFile),
                             InPersistent(NGameConfig::RESOURCE_LIST_LAST_FILE)}] {
            std::vector<Record> read;
            for (const std::string& path : paths) read.push_back(ReadRecord(path));
            return read;
        },
        [records](std::vector<Record> read) { *records = std::move(read); });
    // A missing file still gives an empty entry, so four entries arrive in any case and the wait
    // ends.
    co_await Until([records] { return !records->empty(); });
    auto& all = *records;
    CompareLocal(std::move(all[0]), std::move(all[1]), std::move(all[2]), std::move(all[3]));
}

void NResourceChecker::CompareLocal(Record stored, Record packaged, Record downloaded, Record last) {
    if (stored)
        manager.resourceRecord = std::move(*stored);
    else if (packaged)
        manager.resourceRecord = *packaged;
    manager.resourceRecord.readWritePath = files::PersistentFolder();
    manager.resourceRecord.RefreshStreamingBundles(NResourceManagerEx::ReadOnlyPath());

    // What was downloaded counts once it is newer than the game: else it may be of another build. The last one is there
    // in case that the other is damaged.
    const Record* newest = &packaged;
    for (const Record* other : {&downloaded, &last}) {
        // With a package of 120 and an OTAVersion of 130, a downloaded 125 is passed over and 140
        // is taken. A last list of 140 then changes nothing, as it must be higher. Without a
        // packaged list, whatever is above 0 will do.
        const unsigned known = *newest ? std::max<unsigned>((*newest)->version, NOTAConfig::OTAVersion) : 0;
        if (*other && (*other)->version > known) newest = other;
    }
    if (*newest)
        Compare(**newest, packaged);
    else
        LogError("load {0} file error", listFile);
}

// What the content server has ------------------------------------------------------------------------------------

void NResourceChecker::CheckResources(unsigned remoteVersion) {
    const unsigned version = manager.resourceRecord.version;
    LogInfo("NResourceManager ResourceRecord Version:{0} remoteVersion:{1}", version, remoteVersion);
    // With 140 here and 140 there the check ends at once, the empty text meaning no error; 141
    // there fetches the list.
    if (version >= remoteVersion)
        manager.EndCheck("");
    else
        DownloadList();
}

void NResourceChecker::DownloadList() {
    // This comes before the removal of the part file, so that no request is still writing to it.
    NDownloadManager::Instance().RemoveDownload(listDownload);  // one of an older version may be on its way
    // Calls off a retry that is still waiting, else Update would start the download a second time.
    retryListDelta = 0;
    // The download manager goes on with a part file that it finds, and would join the pieces of
    // two lists.
    files::Remove(ListDownload() + ".download");  // it may be a part of another version
    listDownload = NDownloadManager::Instance().AddDownload(ListDownload(), NOTAConfig::OTAServer() + "/" + listFile);
}

void NResourceChecker::OnListRead(Record list, const Record& packaged) {
    // If 140 is here, a list of 139 is refused and 140 is accepted. Refused lists lead to another
    // try, not to the end of the check.
    if (!list || list->version < manager.resourceRecord.version) {
        LogWarning("the content server's list is {0}", list ? "older than what is here" : "damaged");
        return RetryList();
    }
    // The list gets its final name before the records change. If that fails, the check ends with
    // an error and the records stay as they were.
    if (!files::Move(ListDownload(), InPersistent(listFile))) return manager.EndCheck("TryRecoverReadWriteList error");
    NEventManager::Instance()->Send(NGB_Download_Res::Create("host_reslist_diff_start"));
    Compare(std::move(*list), packaged);
    NEventManager::Instance()->Send(NGB_Download_Res::Create("host_reslist_diff_end"));
    manager.EndCheck("");
}

void NResourceChecker::RetryList() {
    LogInfo("NResourceManager Checker Download List Failure retry wait start");
    // A value above 0 is what tells Update that a retry is due. The count goes up after the
    // failure was reported, and DownloadList doesn't reset it.
    retryListDelta = retryTime;
    ++retryListCount;
}

void NResourceChecker::Update(float realElapseSeconds) {
    // Zero or less means that no retry is waiting. With frames of half a second, the 60th call
    // after a failure starts the download.
    if (retryListDelta <= 0) return;
    retryListDelta -= realElapseSeconds;
    if (retryListDelta > 0) return;
    LogInfo("NResourceManager Checker DownloadFailure retry wait end");
    // DownloadList puts the address together, so the switch has to come before it.
    manager.SwitchDownloadServer();
    DownloadList();
}
