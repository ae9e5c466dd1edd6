#include "runtime/NGameSettings.h"

#include "engine/device/Settings.h"
#include "sdk/NPlatformUtils.h"
#include "ui/language/NLocalizationManager.h"

std::string NGameSettings::GetSavedLanguage() {
    return Settings::GetText(KEY_LANGUAGE, NPlatformUtils::GetSystemLanguage());
}

void NGameSettings::SetCurrentLanguage(const std::string& lang) {
    const auto manager = NLocalizationManager::Instance();
    manager->SetCurrentLang(lang);
    Settings::Set(KEY_LANGUAGE, manager->CurrentLang());
}
