/*
 * Holds the player's save, the A/B group, the login state and the registry of logic modules, and
 * serves them to the rest of the game through one instance. The save is made by CreateUserData,
 * and lookups before that give null rather than fail. Changing the group goes through
 * SetCurrentABTestGroup, which reloads the tables before it tells anyone. Modules are registered
 * inactive first and activated together later, so they can find each other by the time they start.
 */
#include "runtime/NGameRuntime.h"

#include "ads/NAdLogic.h"
#include "core/bus/DebugSetValue.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "engine/web/Network.h"
#include "match3/levels/GameAnswers.h"
#include "runtime/NGameConfig.h"
#include "sdk/NPlatformUtils.h"
#include "tables/ConfigTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/TableReload.h"

DESCRIBE(NGameRuntime) {}

NGameRuntime::NGameRuntime() = default;
NGameRuntime::~NGameRuntime() { Outside::SetInstance(nullptr); }

Found<NUserData> NGameRuntime::UserData() {
    const auto runtime = Instance();
    return runtime ? runtime->userData.get() : nullptr;
}

NUserData& NGameRuntime::CreateUserData() {
    // Static, so the pointer given to Outside stays valid after this call. The destructor of the
    // runtime takes it back.
    static GameAnswers answers;
    Outside::SetInstance(&answers);
    NTimeUtils::keepStableTimeInSave = [](int time) {
        // The save is looked up at each call instead of being captured, so the hook does nothing
        // when there is none.
        if (const auto user = UserData()) user->SetRencentLocalStableTime(time);
    };
    userData = std::make_unique<NUserData>();
    return *userData;
}

int NGameRuntime::CurrentABTestGroup() { return Instance()->abTestGroup; }

void NGameRuntime::SetCurrentABTestGroup(int group, const std::function<void()>& callback, bool isAsync,
                                         bool isSendEvent) {
    LogInfo("changeAbtest SetCurrentABTestGroup old:{0} new:{1}", abTestGroup, group);
    const int old = std::exchange(abTestGroup, group);
    if (old != group) Settings::Set(NUserData::AB_TEST_PREF_KEY, group);
    // The first group, coming from -1, needs no reload, and neither does an unchanged one. Going
    // from -1 to 2 or from 2 to 2 just calls back, while 2 to 3 reloads, sends the event if
    // wanted, and then calls back.
    const bool isReload = old != -1 && old != group;
    auto end = Bind(this, [this, callback, isSendEvent = isSendEvent && isReload] {
        if (isSendEvent) Send<GroupTableReloaded>();
        if (callback) callback();
    });
    if (!isReload) return end();

    LogWarning("TableManager ReloadTables {0}", group);
    // The loader takes over end here, so the callback comes later. In the other branch it has run
    // before this method returns.
    if (isAsync) return NGameTableTools::ReloadTablesAsync(NGameConfig::TABLE_ROOT_PATH, old, group, end);
    NGameTableTools::ReloadTables(NGameConfig::TABLE_ROOT_PATH, old, group);
    end();
}

void NGameRuntime::SetTempChangeABTestGroup(int group, const std::function<void()>& callback,
                                            const std::function<void()>& endCallback) {
    // Going from 2 to 5 and back loads the tables of 5, runs callback, loads those of 2 and then
    // runs endCallback. Both steps must stay synchronous, because the lambdas refer to locals of
    // this call. The event is suppressed, so listeners never see the temporary tables.
    const int old = abTestGroup;
    LogInfo("changeAbtest SetTempChangeABTestGroup old:{0} new:{1}", old, group);
    const auto back = [&] { SetCurrentABTestGroup(old, endCallback, false, false); };
    const auto whileChanged = [&] {
        if (callback) Guarded("SetTempChangeABTestGroup", callback);  // the old tables must come back
        back();
    };
    SetCurrentABTestGroup(group, whileChanged, false, false);
}

bool NGameRuntime::IsOffline() const { return isOffline || Network::Reachability() == NetworkReachability::None; }

bool NGameRuntime::Audit() const { return isOffline || (isAudited && auditVersion == NGameConfig::NativeVersion); }

int NGameRuntime::CurrentBILevel() const {
    // -1 means that no level has been set. Then the save's level is used, and -1 comes back only
    // when there is no save either.
    if (biLevel != -1) return biLevel;
    return userData ? userData->GetLevel() : -1;
}

void NGameRuntime::RateApp() {
    // Set before leaving, so that the reason is known when the pause comes.
    NAdLogic::ms_PauseReason = NAdLogic::LEAVING_APPLICATION_REASON::PAUSE_FOR_RATING;
    NPlatformUtils::RateApp(NGameConfig::AppId);
}

void NGameRuntime::ConsolePrint(const std::string& key, const std::string& value) {
    Send(DebugSetValue::Create(key, value));
}

Ref<NLogicBase> NGameRuntime::AddLogicInactive(const ClassInfo& type) {
    auto& component = SceneObject::Create(type.name, &sceneObject(), false).AddComponent(type);
    // A class that is not a module leaves an empty reference in the map. Adding a type again
    // replaces its entry.
    return logics[&type] = Ref<Component>(&component).As<NLogicBase>();
}

void NGameRuntime::ActivateLogics() {
    for (int i = 0; i < sceneObject().ChildCount(); ++i) sceneObject().Child(i).SetActive(true);
}

Ref<NLogicBase> NGameRuntime::FindLogic(const ClassInfo& type) {
    const auto runtime = Instance();
    if (!runtime) return {};
    const auto found = runtime->logics.find(&type);
    return found == runtime->logics.end() ? Ref<NLogicBase>() : found->second;
}
