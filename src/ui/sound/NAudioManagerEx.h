#pragma once

#include <map>

#include "core/bus/Singleton.h"
#include "engine/sound/AudioPlayer.h"

// Plays one sound at a time: those of the pet's toys, which come with them.
class NAudioManagerEx : public Singleton<NAudioManagerEx> {
    DESCRIBED(NAudioManagerEx, Singleton<NAudioManagerEx>)

public:
    void PreloadAudioByPath(int audioId, const std::string& path);  // the folder in which the row's file lies
    void PlayAudio(int audioId, float volume, bool loop, std::function<void()> callback);
    void StopAudio() { player.Stop(); }

private:
    std::map<int, Ref<AudioClip>> preloadAudios;
    AudioPlayer player;
};
