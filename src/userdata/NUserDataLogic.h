#pragma once

#include "core/bus/NLogicBase.h"
#include "engine/base/Found.h"
#include "runtime/LoginEvents.h"
#include "sdk/SocialEvents.h"
#include "ui/ResourceEvents.h"
#include "userdata/UserDataEvents.h"

class NRoomData;
struct IAP_BuyProduct;

// Owns the player's save while the game runs: grants and spends items, tells everybody what has changed, brings
// energy back, and writes the save after every change, to the device in the next frame and to the server within a
// second.
class NUserDataLogic : public NLogicBase {
    DESCRIBED(NUserDataLogic, NLogicBase)

public:
    // Does nothing when a newer client has claimed the save. `isFlushed`: must survive a power cut, as after a
    // purchase.
    bool SaveToLocal(bool isFlushed = false);
    static void LoadFromLocal(NUserData& userData);
    static void PostUserDataLoaded(NUserData& userData);  // puts right what old saves and clocks left behind
    bool SaveForDebug();
    void LoadForDebug();
    static std::string SearchUUIDForMigration();  // the device id of the newest save here; "": there is none

    void NotifyAll();
    void AddUnlimitedEnergyTime(int seconds);

protected:
    void registerEvents() override;
    void OnWake() override;

private:
    void OnStart() override;
    void OnUpdate() override;
    void OnLateUpdate() override;
    void OnPause(bool isPaused) override;
    void OnQuit() override;
    void Secure();  // everything must be on the disk now

    // Packs (NUserDataPacks.cpp)
    void OnBuyProduct(const IAP_BuyProduct& wish);
    bool AcceptIAP(const UserAcceptIAP& purchase);

    // Changes
    void ListenToRecord(NUserData& userData);
    void OnDataChanged();
    void CheckEnergy();
    void OnLoginFinished(const LoginFinished& event);
    void OnFinishLevel(const FinishM3Level& event);
    void OnChangeLevel(const ChangeUserLevel& event);
    void OnFacebookUser(const SocialProps::UserInfo<NSocialFB>& event);
    void OnAppleUser(const SocialProps::UserInfo<NSocialApple>& event);
    void OnResNotify(const UserResNotify& event);
    void OnNewRoom(NRoomData& room, Found<NRoomData> previous);
    void OnPauseNewRoomNotify(const UserPauseNewRoomNotify& event);

    // Copies of the save
    void LoadAgain();  // when a log-in begins: from the record itself, which is never older than the file
    void OnLoaded();
    void OnLoadRemote(const UserLoadRemote& event);
    void OnBackup(const BackupUserData& event);
    bool MayUpload() const;
    void SaveToServer();
    void OnSavedToServer(bool ok, const std::string& reply);
    void TryToAssignAdjustIdIfNot();

    bool isLocalDirty = false;   // the file is older than the record
    bool isUnflushed = false;    // a power cut could still undo the last writes
    float localWait = 0;         // after a failure, until the next try
    bool isServerDirty = false;  // the server's copy is older than the record
    bool isUploading = false;    // one at a time, but for the last one before a pause
    float serverTimer = 0;       // seconds in which an upload was due
    int failedUploads = 0;       // in a row
    bool isLoginFinished = false;
    bool isProcessingConflict = false;  // the player is asked which copy he wants
    bool isAdjustIdAssigned = false;
    bool isUnlimitedEnergy = false;  // at the last check
    bool isNewRoomPaused = false;    // new rooms are announced later
    int newRoomId = -1;              // the one that waits for it; -1: none
};
