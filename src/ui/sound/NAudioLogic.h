#pragma once

#include <set>
#include <unordered_map>

#include "core/bus/NLogicBase.h"
#include "ui/AudioType.h"
#include "ui/SoundEvents.h"

class NAudioManager;

// Plays the sounds that the game asks for, and chooses the music of each place.
class NAudioLogic : public NLogicBase {
    DESCRIBED(NAudioLogic, NLogicBase)

protected:
    void registerEvents() override;

private:
    // How music takes over: it comes in while the old one still fades out.
    struct Entrance {
        float volume = 1, fadeIn = 1.5f, overlap = 0.5f;
    };

    void PlayHomeMusic();
    void PlayBackgroundMusic(const std::string& musicName);
    void PlayMatchMusic(bool ifCoinLevel);
    void PlayLoadingMusic();
    void SwitchTo(const std::string& musicName, const Entrance& entrance);
    void PlayOrStopSound(const PlaySound& sound);
    void PlayOrStopSound(const StopSound& sound);
    void PauseOrResumeMusic(const PauseMusic& event);
    void TurnVolume(const TurnMusicVolume& event);
    int IdOf(const std::string& audioName) const;  // 0, with a warning, for a name that the table lacks

    std::unordered_map<std::string, int> audioNameToId;
    std::set<WhereSwitchMusic> whereSwitchMusic;  // the reasons for which there is none now
    int musicRequest = 0;                         // counts them: what was loaded for an older one stays silent
    bool isPreloaded = false;
};
