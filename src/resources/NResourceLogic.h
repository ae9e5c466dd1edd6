#pragma once

#include <map>

#include "core/bus/NLogicBase.h"
#include "engine/base/Found.h"
#include "engine/scene/Routine.h"
#include "home/rooms/RoomEvents.h"
#include "resources/BundleEvents.h"
#include "resources/OtaEvents.h"
#include "tables/NTableManager.h"

class LoopedCallback;
class NOwnedHousesData;
struct NDownloadTask;
struct NUpdateInfo;

// Brings the game's content to the player. It compares what is here with what the content server has, says what is
// downloaded first and what not at all, and opens and closes the bundles of rooms. NResourceManagerEx carries it out.
class NResourceLogic : public NLogicBase {
    DESCRIBED(NResourceLogic, NLogicBase)

public:
    // Before the first level nothing is compared, and nothing is updated up to the second one.
    static constexpr int BEGIN_DIFF_LEVEL = 5, BEGIN_OTA_LEVEL = 15;
    static constexpr const char* CURRENT_OTA_VER_KEY = "CURRENT_OTA_VERSION";  // a setting: the version used last

    // Compares what is here with the lists that are here, tidies up, and opens what is always needed. Nothing happens
    // where the game has no bundles. `progress` gets 0 to 1.
    static Routine DiffCo(int segmentLength, std::function<void(float)> progress);

    // Names are of two kinds: "house_1" is a bundle, "Rooms/room3/sofa_red" an asset in one.
    using Names = std::vector<std::string>;
    static Names GetPreloadBundleNames();         // at each start
    static Names GetNotDiffPreloadBundleNames();  // of players for whom nothing is compared yet
    // What a room needs; `onlyShow`: as it is furnished now.
    static Names GetRoomRelatedAssetNames(int roomId, bool onlyShow);
    static Names GetEnterRoomPreloadAssetNames(int roomId);           // before the player sees it
    static Names GetInitTaskEnterHomePreloadBundleNames(int roomId);  // the same, and what events tell there
    static std::vector<std::string> GetAlbumUsedHouseIds();           // "house1": houses on collected photos

    int MinNativeVersion() const { return currentOtaSupportNativeVersion; }  // that can use the servers' content

private:
    enum PriorityType { CHARACTER, ROOM, LOCALIZE, EVENT, FESTVIAL, AVATAR, BRAND, ACHIEVEMENT, PET, OTHER };
    enum PriorityPeriod { CURRENT, OWNED, COMMING };  // needed now, the player's already, needed later

    void registerEvents() override;
    void OnPause(bool isPaused) override;

    // --- Versions (NResourceLogic.cpp) -----------------------------------------------------------------------
    int currentOtaVersion = -1, currentOtaSupportNativeVersion = -1;  // as the servers say; -1: not yet
    bool otaVersionSet = false;                                       // one is applied
    bool checkSendDownloadHostConnect = false;                        // that the servers have answered is still to tell
    Ref<LoopedCallback> _updatePerSecHdl;                             // watches the network

    void StartDiffCo();
    void OnOtaConfig(const ResourceOtaConfigGot& event);
    void CheckNeedOtaByLevel();
    void CheckNeedOtaImp();
    void UseDefaultOtaVersion();
    void ApplyVersion(int version);
    void CheckVersion(const ResourceCheckResourceVersion& event);
    void OnChecked(bool hasUpdates, int removedCount, int updateCount, long long updateTotalLength);
    void ReloadTableBundle();
    void DownloadAllResources();
    void WatchNetwork();
    void StopWatching();

    // --- Rooms (NResourceLogicRooms.cpp) -----------------------------------------------------------------------
    void ListenForRooms();
    static bool CheckRoomBundlePreloadDone(int roomId);
    static void UseNewRoomBundles(int roomId);
    static void UnloadRoomBundles(int roomId, int houseId);
    static void UseNewBundle(const std::string& bundleName);

    // --- Priorities (NResourceLogicPriorities.cpp) ----------------------------------------------------------------
    int _curPriorityStep = 0;  // whatever is raised later comes earlier
    int _currentRoomBeforeKict = 0;

    void ListenForPriorities();
    void SetPriorityToTop(PriorityPeriod period, PriorityType type, const std::string& name);
    void SetRoomPriorityToTop(PriorityPeriod period, int roomId, PriorityType type);
    void SetFurnitureGroupPriorityToTop(int furGroupId);
    void SetResourceInitPriority();
    void InitRoomPriority();
    void InitLocalizationPriority();
    void InitEventPriority();
    void InitFestivalPriority(std::string festivalId);
    void InitMiscPriority();
    void FilterUpdateResourceListForRoom();
    static void FilterUpdateResourceListForInPackageResource();
    void ChangeFestivalPriority(const std::string& festivalId);
    void WantUnlockedRooms();
    int GetCurrentRoomId() const;

    // --- Records for analytics (NResourceLogicRecords.cpp) ----------------------------------------------------------
    // What fails goes on failing: each report of it makes the wait until the next one a minute longer.
    struct BISendData {
        int sendCount = 0;
        long long lastSendTime = 0;  // of the device's up-time, in ms
    };
    std::map<std::string, BISendData> _biDownloadAssetMap;  // by file and error

    void ListenForDownloads();
    bool IsNewsOfFailure(const std::string& downloadName, const std::string& errMsg);
    void OnResourceUpdateChange(const NUpdateInfo& info, const std::string& errmsg);
    void OnDownloadRemoteList(const NDownloadTask& task, int retryCount, const std::string& errorMsg);
};
