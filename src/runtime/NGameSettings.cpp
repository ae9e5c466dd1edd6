/*
 * Loads the player's preferences, applies the language, and publishes the values as properties on
 * the bus. Init fills the fields before it defines the properties, whose getters read those fields
 * whenever they are asked. Each setter for a published value changes the field, writes it to the
 * device and only then notifies, so listeners receive the new value.
 */
#include "runtime/NGameSettings.h"

#include "engine/device/Settings.h"
#include "runtime/NGameRuntime.h"
#include "runtime/SettingsEvents.h"
#include "sdk/NPlatformUtils.h"
#include "tables/ConfigTables.h"
#include "ui/language/NLocalizationManager.h"

DESCRIBE(NGameSettings) {}

static constexpr const char *KEY_SOUND = "settings.sound", *KEY_MUSIC = "settings.music",
                            *KEY_NOTIFICSATION = "settings.notification", *KEY_HIGH_QUALITY = "settings.highQuality",
                            *KEY_LANGUAGE = "settings.lang", *KEY_ERASE_TIME_SCALE = "settings.eraseTimeScale";

// A switch that was never stored counts as on.
static bool IsOn(const char* key) { return Settings::GetInt(key, 1) != 0; }

// The player may take the phone's battery out right after it.
template <class Value>
static void Keep(const char* key, const Value& value) {
    Settings::Set(key, value);
    Settings::Flush();
}

static float StandardTimeScale() {
    const auto feature = NGameRuntime::Feature();
    const auto config = NGameRuntime::GameConfig();
    // Falls back to normal speed when either table row is missing or the feature is not set to 1.
    return feature && config && feature->M3SpeedDefault == 1 ? config->M3Speed : 1;
}

std::string NGameSettings::GetSavedLanguage() {
    if (!Settings::Has(KEY_LANGUAGE)) return NPlatformUtils::GetSystemLanguage();
    const std::string language = Settings::GetText(KEY_LANGUAGE);
    LogInfo("Restore saved system language: {0}", language);
    return language;
}

void NGameSettings::InitAudioInfo() {
    // Reads device settings only, so it works before the tables are loaded.
    _soundEnabled = IsOn(KEY_SOUND);
    _musicEnabled = IsOn(KEY_MUSIC);
}

void NGameSettings::Init() {
    InitAudioInfo();
    _notificationEnabled = IsOn(KEY_NOTIFICSATION);
    _highQualityEnabled = IsOn(KEY_HIGH_QUALITY);
    // The table's default applies only when the player has not stored a speed.
    _eraseTimeScale = Settings::GetFloat(KEY_ERASE_TIME_SCALE, StandardTimeScale());
    // Any stored speed above 1 stands for "fast" and takes the table's current value: 1.5 stored
    // with M3Speed 2 becomes 2, while 1 stays 1. The result is not written back.
    if (const auto config = NGameRuntime::GameConfig(); config && _eraseTimeScale > 1)
        _eraseTimeScale = config->M3Speed;  // an update may have changed it

    const std::string language = GetSavedLanguage();
    LogInfo("system language is {0}", language);
    const auto manager = NLocalizationManager::Instance();
    manager->SetCurrentLang(language);
    // Read back from the manager, which has the last word on the language in use.
    _currLanguage = manager->CurrentLang();  // not written: until the player picks one, it follows the device

    DefineProperty<SoundEnabled>([this] { return SoundEnabled::Create(_soundEnabled); });
    DefineProperty<MusicEnabled>([this] { return MusicEnabled::Create(_musicEnabled); });
    DefineProperty<NotificationEnabled>([this] { return NotificationEnabled::Create(_notificationEnabled); });
    DefineProperty<CurrentLanguage>([this] { return CurrentLanguage::Create(_currLanguage); });
    DefineProperty<HighQualityEnabled>([this] { return HighQualityEnabled::Create(_highQualityEnabled); });
}

void NGameSettings::SetSoundEnabled(bool isOn) {
    // The assignment inside the call updates the field first, since the getter used by the
    // notification reads it.
    Keep(KEY_SOUND, static_cast<int>(_soundEnabled = isOn));
    NotifyProperty<SoundEnabled>();
}
void NGameSettings::SetMusicEnabled(bool isOn) {
    Keep(KEY_MUSIC, static_cast<int>(_musicEnabled = isOn));
    NotifyProperty<MusicEnabled>();
}
void NGameSettings::SetNotificationEnabled(bool isOn) {
    Keep(KEY_NOTIFICSATION, static_cast<int>(_notificationEnabled = isOn));
    NotifyProperty<NotificationEnabled>();
}
void NGameSettings::SetHighQualityEnabled(bool isOn) {
    Keep(KEY_HIGH_QUALITY, static_cast<int>(_highQualityEnabled = isOn));
    // NGameLogic listens to this property and sets the frame rate from it.
    NotifyProperty<HighQualityEnabled>();
}

void NGameSettings::SetCurrentLanguage(const std::string& language) {
    const auto manager = NLocalizationManager::Instance();
    manager->SetCurrentLang(language);
    // From here on the stored choice takes precedence over the device's language. What is kept is
    // the manager's answer, not the argument.
    Keep(KEY_LANGUAGE, _currLanguage = manager->CurrentLang());
    NotifyProperty<CurrentLanguage>();
}

// No property exists for the speed, so nobody is notified and readers see the new value when they
// next ask.
void NGameSettings::SetEraseTimeScale(float scale) { Keep(KEY_ERASE_TIME_SCALE, _eraseTimeScale = scale); }
