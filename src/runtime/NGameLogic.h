#pragma once

#include <map>
#include <optional>

#include "core/bus/NLogicBase.h"
#include "home/main/PopEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "runtime/GameEvents.h"
#include "runtime/LoginEvents.h"
#include "runtime/OnlineTime.h"
#include "runtime/SettingsEvents.h"
#include "runtime/VersionUpdate.h"
#include "userdata/UserDataProps.h"

class LoopedCallback;
class NCommonMessageDialog;

// What concerns the game as a whole, wherever the player is: the back key, frame rates, days, how long he plays, how he
// leaves, and whether there is a newer version.
class NGameLogic : public NLogicBase {
    DESCRIBED(NGameLogic, NLogicBase)

private:
    void registerEvents() override;
    void OnUpdate() override;
    void OnPause(bool isPaused) override;
    void OnQuit() override { online.Save(); }

    void OnQuality(const HighQualityEnabled& event);
    void OnAskForQuit(const GameAskForQuit&);
    void OnCheckUserOffline(const CheckUserOffline& event);
    void OnUserConflict(const ShowUserConflict&);
    void OnLevel(const UserDataProps::Level& event);

    Ref<NCommonMessageDialog> reconnectMessage;

    // --- Days, and players who come back after a while -----------------------------------------------------------
    OnlineTime online;
    bool pause = false;
    Ref<LoopedCallback> _updatePerSecHdl, _onlineCheckHdl;

    void BeginOnlineTime();
    static bool RefreshNormalDayChange();  // true once in each game day
    void CheckDay();
    void CheckRegressUser();
    void OfferRegressReward(const TryPopDialog& event);
    void OnRegressReward(const GetRegressReward& event);

    // --- Newer versions (NGameLogicVersions.cpp) -------------------------------------------------------------------
    static constexpr const char* VERSION_UPDATE_KEY = "last.rec.update.time";
    std::map<int, int> VersionSupportDic;  // by the version that wrote a save, the oldest that can go on with it
    std::optional<VersionUpdateContent> waitingVersionUpdate;  // a notice for the next time at home

    void ListenToVersions();
    void RequestVersionUpdate(bool force);
    void TryRoomFinishVersionUpdateRequest(int roomId);
    void OnVersionUpdate(const VersionUpdateContent& content);
    static void ShowVersionUpdate(const VersionUpdateContent& content);
    void CheckVersion();
    void OnGetServerSupportVersion(const ReceiveServeVersionMap& event);
    void IntroduceVersion(const TryPopDialog& event);
};
