/*
 * Decides when the content is compared, which version applies, and how an update runs. Two things
 * must be ready, in either order: the comparison by DiffCo and a version set by ApplyVersion. The
 * later of the two sends ResourceCheckResourceVersion, which CheckVersion takes to the resource
 * manager. OnChecked then ranks the updates and fetches the tables before DownloadAllResources
 * starts on the rest. The flags diffIniting and diffInited, which tie these steps together, live
 * in the resource manager.
 */
#include "resources/NResourceLogic.h"

#include "analytics/DownloadRecords.h"
#include "core/time/NTimerManager.h"
#include "engine/assets/Files.h"
#include "engine/device/Settings.h"
#include "engine/draw/SpareBytes.h"
#include "home/rooms/NOwnedHousesData.h"
#include "resources/NOTAConfig.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "tables/HomeTables.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/UserDataProps.h"
#include "userdata/queries/TableReload.h"

DESCRIBE(NResourceLogic) {}

static NResourceManagerEx& Manager() { return NResourceManagerEx::Instance(); }
static void Tell(const char* stage) { NEventManager::Instance()->Send(NGB_Download_Res::Create(stage)); }
static int PlayerLevel() { return NGameRuntime::UserData() ? NGameRuntime::UserData()->GetLevel() : 0; }

// Properties answer while they are registered: the order is that in which they count.
void NResourceLogic::registerEvents() {
    // A version can be applied before the comparison ends; its check then waits for this event. In
    // the other order ApplyVersion sends the check itself.
    Listen<ResourceManagerExInitForceDiffed>([this](const auto&) {
        LogInfo("diff forced listener, {0}", otaVersionSet);
        if (otaVersionSet) Send(ResourceCheckResourceVersion::Create(static_cast<unsigned>(currentOtaVersion)));
    });
    Listen<UserDataProps::Level>([this](const auto& event) {
        if (event.level >= BEGIN_DIFF_LEVEL) StartDiffCo();
    });
    Listen<UserDataProps::Beauty>([this](const auto&) {
        constexpr int missing = 300;  // beauty: soon the second room opens
        const auto user = NGameRuntime::UserData();
        const auto first = NTableManager::GetRoomByID(1);
        const auto room = user && first ? user->ownedHouses().getUnlockedRoom(first) : nullptr;
        // With a BeautyNextRoom of 1000 the comparison starts once the first room has more than
        // 700, whatever the player's level.
        if (room && room->beautyValue() > first->BeautyNextRoom - missing) StartDiffCo();
    });
    Listen<UserDataLoaded>([this](const auto&) {
        if (PlayerLevel() >= BEGIN_DIFF_LEVEL) StartDiffCo();
    });
    Listen<ResourceUseDefaultOtaConfig>([this](const auto&) {
        LogInfo("OTA Procedure >> login failed, user default ota config");
        UseDefaultOtaVersion();
    });
    Listen(&NResourceLogic::OnOtaConfig);
    Listen<UserDataProps::Level>([this](const auto&) { CheckNeedOtaByLevel(); });
    Listen(&NResourceLogic::CheckVersion);
    ListenForRooms();
    ListenForPriorities();
    ListenForDownloads();
}

void NResourceLogic::OnPause(bool isPaused) {
    if (!isPaused) return;
    Manager().CheckStorageEnoughSilently();
    SpareBytes::Free();  // the phone rather ends what takes much in the background
}

// What is here ---------------------------------------------------------------------------------------------------

Routine NResourceLogic::DiffCo(int segmentLength, std::function<void(float)> progress) {
    auto& resources = Manager();
    // diffIniting is set before the first wait and is not cleared here, so another start during or
    // after the run ends at once.
    if (files::PackagedFolder().empty() || resources.diffIniting) co_return;
    resources.diffIniting = true;
    Tell("local_reslist_diff_start");
    co_await resources.InitCheckResourcesCo();
    Tell("local_reslist_diff_end");
    // The comparison takes most of the time.
    const auto part = [progress](float from) { return [=](float share) { progress(from + share / 6); }; };
    co_await resources.ClearOtherCachedVersionsBundle(segmentLength, part(4.0f / 6));
    // The callback and the wait share this flag, so it must not depend on which of them ends
    // first.
    const auto isOpen = std::make_shared<bool>(false);
    resources.PreloadResourcesForAssetNames(
        GetPreloadBundleNames(), [isOpen] { *isOpen = true; }, part(5.0f / 6));
    co_await Until([isOpen] { return *isOpen; });
    LogInfo("NResourceLogic diffed");
    // Set before the event goes out, because the check that its listener sends leads to code that
    // reads diffInited.
    resources.diffInited = resources.diffResourceListReady = true;
    NEventManager::Instance()->Send<ResourceManagerExInitForceDiffed>();
}

// The start-up leaves it out for new players.
void NResourceLogic::StartDiffCo() {
    if (!Manager().diffIniting) StartRoutine(DiffCo(1, [](float) {}));
}

// Which version --------------------------------------------------------------------------------------------------

void NResourceLogic::OnOtaConfig(const ResourceOtaConfigGot& event) {
    // Both numbers must be readable. If the second one fails, the first is dropped too, since
    // nothing would say which game can use that version.
    const bool isReadable =
        ParseNumber(event.gameConfig["ota_version_android"].Text(), currentOtaVersion) &&
        ParseNumber(event.gameConfig["min_native_version_android"].Text(), currentOtaSupportNativeVersion);
    if (!isReadable) {
        LogError("the servers name no version of the content");
        currentOtaVersion = NOTAConfig::OTAVersion;
        currentOtaSupportNativeVersion = NGameConfig::NativeVersion;
    }
    Manager().SetCurrentUpdatingVersion(currentOtaVersion);
    checkSendDownloadHostConnect = isReadable;
    if (isReadable) CheckNeedOtaByLevel();
}

void NResourceLogic::CheckNeedOtaByLevel() {
    const bool isKnown = currentOtaVersion != -1;  // else the older one would be compared, and the newer one no more
    // Strictly above: at level 15 nothing happens yet, at 16 the version is applied.
    if (isKnown && PlayerLevel() > BEGIN_OTA_LEVEL) CheckNeedOtaImp();
}

void NResourceLogic::CheckNeedOtaImp() {
    // Content that needs a newer game is not taken; the version saved last is used again, though
    // none below the built-in one. A saved 600 becomes 606.
    const bool needsNewerGame = currentOtaSupportNativeVersion > NGameConfig::NativeVersion;
    const int version =
        needsNewerGame ? Settings::GetInt(CURRENT_OTA_VER_KEY, NOTAConfig::OTAVersion) : currentOtaVersion;
    ApplyVersion(std::max(version, NOTAConfig::OTAVersion));
    // ApplyVersion has set currentOtaVersion by now, so this saves the version in use, which can
    // be older than the one the servers named.
    Settings::Set(CURRENT_OTA_VER_KEY, currentOtaVersion);
    if (std::exchange(checkSendDownloadHostConnect, false)) Tell("host_connect_success");
    Tell("ota_version_change");
}

void NResourceLogic::UseDefaultOtaVersion() {
    // The level is not asked here: the saved version applies, or the built-in one if none was
    // saved.
    ApplyVersion(Settings::GetInt(CURRENT_OTA_VER_KEY, NOTAConfig::OTAVersion));
    Tell("host_connect_failed");
    Tell("ota_version_change");
}

void NResourceLogic::ApplyVersion(int version) {
    currentOtaVersion = version;
    LogInfo("OTA Procedure >> check ota version {0}", version);
    Manager().SetCurrentUpdatingVersion(version);
    NOTAConfig::ApplyOTAVersion(version);
    otaVersionSet = true;
    if (Manager().diffInited) Send(ResourceCheckResourceVersion::Create(static_cast<unsigned>(version)));
}

// Updating -------------------------------------------------------------------------------------------------------

void NResourceLogic::CheckVersion(const ResourceCheckResourceVersion& event) {
    WatchNetwork();
    LogInfo("OTA Procedure >> start download bundle manifest");
    Manager().CheckResource(
        event.version,
        Bind(this, [this](bool hasUpdates, int removedCount, int updateCount,
                          long long length) { OnChecked(hasUpdates, removedCount, updateCount, length); }),
        [](const std::string& error) { LogWarning("检查资源失败:{0}", error); });
}

void NResourceLogic::OnChecked(bool hasUpdates, int removedCount, int updateCount, long long updateTotalLength) {
    LogInfo("OTA Procedure >> removed {0}, to download {1} with {2} bytes", removedCount, updateCount,
            updateTotalLength);
    Tell("download_start");
    if (!hasUpdates) return;
    SetResourceInitPriority();
    // The tables come first: they say what the rest is for.
    const bool isToCome = IsStillToCome(Manager().StartUpdateAssetBundle(NGameConfig::TABLE_BUNDLE_NAME));
    LogInfo("OTA Procedure >> {0}", isToCome ? "first download table" : "no need to download table");
    // While the tables are on their way the rest waits; ReloadTableBundle calls
    // DownloadAllResources once the new ones are read.
    if (!isToCome) DownloadAllResources();
}

void NResourceLogic::ReloadTableBundle() {
    LogInfo("OTA Procedure >> table bundle downloaded, start download proc");
    Manager().UnloadAsset(NGameConfig::TABLE_BUNDLE_NAME, true);
    const auto reload = Bind(this, [this](const std::string&, float) {
        LogInfo("OTA Procedure >> new table bundle loaded, start reload tables");
        // The order counts: the tables are read anew, the listeners hear of it, and then the rest
        // is fetched.
        NGameTableTools::ReloadTables(NGameConfig::TABLE_ROOT_PATH, -1, NGameRuntime::CurrentABTestGroup());
        Send<GroupTableReloaded>();
        DownloadAllResources();
    });
    Manager().LoadBundle(NGameConfig::TABLE_BUNDLE_NAME, {reload, {}});
}

void NResourceLogic::DownloadAllResources() {
    Manager().CheckStorageEnoughWeakly();
    Manager().UpdateResources(Bind(this, [this] {
        StopWatching();
        Manager().SaveResourceRecord();
        Tell("download_finish");
    }));
}

void NResourceLogic::WatchNetwork() {
    // A version can be checked more than once; without this, each check would leave one more timer
    // running.
    StopWatching();
    constexpr float interval = 30;
    _updatePerSecHdl = &NTimerManager::ScheduleTimedCallback(sceneObject(), interval, [this] {
        const auto before = std::exchange(Manager().internetState, Network::Reachability());
        // Just the step between no network and some network counts; a change from one kind of
        // connection to another is no news.
        const bool was = before != NetworkReachability::None, is = Manager().internetState != NetworkReachability::None;
        if (was == is) return false;
        LogInfo(is ? "NResourceManager NetWork Connect." : "NResourceManager NetWork not Connect.");
        // Priorities are set again when the network returns, while the event below goes out for a
        // loss as well.
        if (is) SetResourceInitPriority();
        Send<BiResourceDownloadChange>();
        return false;
    });
}

void NResourceLogic::StopWatching() {
    if (_updatePerSecHdl) _updatePerSecHdl->Stop();
}
