#pragma once

#include <string>

#include "core/bus/Singleton.h"

// What the player has chosen for this device. It is not part of the save. Each switch is also a property on the bus.
class NGameSettings : public Singleton<NGameSettings> {
    DESCRIBED(NGameSettings, Singleton<NGameSettings>)

public:
    void Init();                            // by the start-up, once texts and tables are loaded
    void InitAudioInfo();                   // sound and music alone, for the loading screen
    static std::string GetSavedLanguage();  // the device's, until the player chooses one

    bool soundEnabled() const { return _soundEnabled; }
    bool musicEnabled() const { return _musicEnabled; }
    bool notificationEnabled() const { return _notificationEnabled; }
    bool highQualityEnabled() const { return _highQualityEnabled; }       // 60 instead of 30 frames a second
    const std::string& currentLanguage() const { return _currLanguage; }  // a code such as "CHS"
    float eraseTimeScale() const { return _eraseTimeScale; }              // how fast levels run

    void SetSoundEnabled(bool isOn);
    void SetMusicEnabled(bool isOn);
    void SetNotificationEnabled(bool isOn);
    void SetHighQualityEnabled(bool isOn);
    void SetCurrentLanguage(const std::string& language);  // an unsupported one becomes English
    void SetEraseTimeScale(float scale);

private:
    bool _soundEnabled = false, _musicEnabled = false, _notificationEnabled = false, _highQualityEnabled = false;
    std::string _currLanguage;
    float _eraseTimeScale = 1;
};
