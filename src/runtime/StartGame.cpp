#include "runtime/StartGame.h"

#include "core/numbers/RandomUtils.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/template/Template.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameLogic.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NGameSettings.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizationManager.h"
#include "userdata/NUserData.h"
#include "userdata/NUserDataLogic.h"

// Drawn at the first start, by the device, and kept.
static int ABTestGroup() {
    if (Settings::Has(NUserData::AB_TEST_PREF_KEY)) return Settings::GetInt(NUserData::AB_TEST_PREF_KEY);
    return GameUtils::GroupByStringWithWeights(Device::Id(), NGameConfig::ABTEST_GROUP_WEIGHTS());
}

void StartGame(bool) {
    // The save is named after the device, whose id is kept with the settings. Should those be lost, the save is not.
    Device::Id(NUserDataLogic::SearchUUIDForMigration());

    NGameRuntime& runtime = *NGameRuntime::Instance();
    runtime.SetCurrentABTestGroup(ABTestGroup());
    NTableManager::LoadTableConfig(NGameConfig::TABLE_ROOT_PATH);
    NTableManager::ReloadTables(NGameConfig::TABLE_ROOT_PATH, NGameRuntime::CurrentABTestGroup());
    NLocalizationManager::Instance()->Init();
    NLocalizationManager::Instance()->SetCurrentLang(NGameSettings::GetSavedLanguage());
    NUserDataLogic::LoadFromLocal(runtime.CreateUserData());
    runtime.AddLogicInactive(NUserDataLogic::StaticClass())->sceneObject().SetActive(true);

    runtime.AddLogicInactive(NGameLogic::StaticClass())->sceneObject().SetActive(true);

    Template::Instantiate("Scenes/Main");
    NUIManager::Instance()->PushDialog("Gallery");  // always, until there is a loading screen
}
