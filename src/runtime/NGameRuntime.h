#pragma once

#include <functional>
#include <memory>
#include <unordered_map>

#include "core/bus/NLogicBase.h"
#include "core/bus/Singleton.h"
#include "engine/base/Found.h"
#include "tables/NTableManager.h"

class NUserData;

// The door to what every part of the game asks for: the player's save, the settings of his A/B group, whether he is
// logged in, and the logic modules of the features.
//
//     NGameRuntime::UserData()->GetCoins()
//     NGameRuntime::GetLogic<NUserDataLogic>()->SaveToLocal()
class NGameRuntime : public Singleton<NGameRuntime> {
    DESCRIBED(NGameRuntime, Singleton<NGameRuntime>)

public:
    NGameRuntime();
    ~NGameRuntime() override;

    // --- The player's save; none before the start-up has made it. It stays one record: copies are read into it -----
    static Found<NUserData> UserData();
    NUserData& CreateUserData();
    bool UserDataExceptionGot = false;  // the one on this device looks damaged

    // --- Single rows of the tables; none before they are loaded -----------------------------------------------
    static TableRow<NTableGameConfig> GameConfig() { return NTableManager::GetGameConfigByID(1); }
    static TableRow<NTableFeature> Feature() { return NTableManager::GetFeatureByID(1); }
    static TableRow<NTableChangeGroupConfig> ChangeGroupConfig() { return NTableManager::GetChangeGroupConfigByID(1); }

    // --- The A/B group, by which the tables are chosen; -1 before the start-up knows it ---------------------------
    static int CurrentABTestGroup();
    void SetCurrentABTestGroup(int group, const std::function<void()>& callback = {}, bool isAsync = false,
                               bool isSendEvent = true);
    // Calls back while the tables of that group are loaded, and goes back to the present one.
    void SetTempChangeABTestGroup(int group, const std::function<void()>& callback,
                                  const std::function<void()>& endCallback = {});

    // --- The servers ------------------------------------------------------------------------------------------
    bool HasLoggedIn() const { return !isOffline; }
    void SetHasLoggedIn(bool hasLoggedIn) { isOffline = !hasLoggedIn; }
    bool IsOffline() const;
    bool Audit() const;  // a store reviews this version
    void SetAudit(bool isAudit) { isAudited = isAudit; }
    void SetAuditVersion(int version) { auditVersion = version; }

    int CurrentBILevel() const;  // for analytics: the level played last, else the player's
    void SetCurrentBILevel(int level) { biLevel = level; }
    std::string NotifyAuthorizationState = "authorized";
    static void RateApp();  // the player leaves for the store, to say what he thinks of the game
    void ConsolePrint(const std::string& key, const std::string& value);

    // --- The logic modules ------------------------------------------------------------------------------------
    template <class L>
    static Ref<L> GetLogic() {
        return FindLogic(L::StaticClass()).template As<L>();
    }
    // An inactive module subscribes to nothing until its object is activated. None for a class that is no module.
    Ref<NLogicBase> AddLogicInactive(const ClassInfo& type);
    void ActivateLogics();  // all of them, in the order in which they were made
    // At once active, but GetLogic does not find it.
    template <class L>
    L& AddLogic() {
        return SceneObject::Create(L::StaticClass().name, &sceneObject()).template AddComponent<L>();
    }

private:
    static Ref<NLogicBase> FindLogic(const ClassInfo& type);

    std::unique_ptr<NUserData> userData;
    std::unordered_map<const ClassInfo*, Ref<NLogicBase>> logics;
    int abTestGroup = -1;
    bool isOffline = true;
    bool isAudited = false;
    int auditVersion = 0;
    int biLevel = -1;
};
