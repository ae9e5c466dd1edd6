#pragma once

#include <deque>
#include <map>

#include "core/bus/Singleton.h"
#include "engine/sound/AudioSource.h"
#include "tables/TextTables.h"
#include "ui/AudioType.h"

// Plays music and sounds by the ids of their rows in the table "audio". Each has a few sources, which are made when it
// is loaded and taken for one play after the other. Only NAudioLogic calls this: all others send PlaySound.
class NAudioManager : public Singleton<NAudioManager> {
    DESCRIBED(NAudioManager, Singleton<NAudioManager>)

public:
    // The callback comes once, when the audio can be played, or can't be loaded.
    void PreloadAudio(int audioId, std::function<void()> callback = {});
    void PreloadAudio(WhereAudioPlay place);  // all sounds of the place, and those of every place
    void PreloadAudioWhenLanguageChange();

    // The source that plays, or none. Music always loops; while there is to be none, it waits and begins later.
    Ref<AudioSource> PlayAudio(int audioId, float volume = 1, std::function<void()> callback = {}, bool loop = false,
                               bool ignoreTimeScale = true);
    bool IsAudioLoad(int audioId) const;
    bool IsAudioPlaying(int audioId) const;
    void StopAudio(int audioId);
    void StopAudios(AudioType type);
    void StopAudios();

    void MusicSetting(bool isPlaying);                              // the player's switch
    void MusicPause(bool isPause);                                  // the game's
    void SoundSetting(bool isPlaying) { isPlaySound = isPlaying; }  // sounds that play go on

    void AddOrSubAudiosVolume(AudioType type, float volume);  // of music also what plays
    void FadeAudiosVolumeTo(AudioType type, float time, float endVolume);
    // All others of that type fade out, and the new music comes in, so many seconds before they are silent. A later
    // change takes the place of one that still waits.
    void FadeAndChangeToNewMusic(AudioType stopType, int newAudioID, float volume, float fadeOutTime, float fadeInTime,
                                 float intersectionTime);

private:
    struct Audio {
        TableRow<NTableAudio> row;
        std::deque<Ref<AudioSource>> cache, playing;  // each source is in one of them; the oldest play comes first
        std::vector<std::function<void()>> waiting;   // for the end of loading
        bool isLoading = true;
        double lastStart = -1e9;  // in game time

        AudioType Type() const { return row->Type == 0 ? AudioType::Music : AudioType::Sound; }
    };

    void OnUpdate() override;
    void LoadClip(const std::string& path, std::function<void(Ref<AudioClip>)> callback, bool isSecondTry = false);
    void MakeSources(Audio& audio, Ref<AudioClip> clip);
    static Ref<AudioSource> GetReadyPlayAudio(Audio& audio);
    static void Stop(Audio& audio);
    void FadeOut(Audio& audio, float time);
    bool IsMusicOn() const { return isPlayMusic && !isMusicPaused; }
    void PauseAndUnPauseAudios();

    bool isPlayMusic = true, isMusicPaused = false, isPlaySound = true;
    float musicVolume = 1, soundVolume = 1;   // of what starts
    std::map<int, Audio> audioDatas;          // what was loaded, by its id
    std::vector<Ref<AudioSource>> fadingOut;  // idle again already, but still heard
    std::deque<int> toPreload;                // one in each frame, so that none is slow
    int musicChange = 0;                      // counts them
};
