/*
 * Loads clips by audio id and lends their sources out for plays. A source moves from cache to
 * playing when it starts, and back when it ends, is stopped or begins to fade out. OnUpdate drives
 * this: each frame it loads one queued sound, ends finished fades and takes back finished sources.
 * A change of music fades the old one and starts the new one after a delay, unless a later change
 * or a full stop has come in between.
 */
#include "ui/sound/NAudioManager.h"

#include <algorithm>

#include "core/text/Localization.h"
#include "core/time/BehaviourExt.h"
#include "engine/scene/Time.h"
#include "resources/NResourceManager.h"

DESCRIBE(NAudioManager) {}

// Music has one file for all languages. A sound's file ends in a language: a localized row "hello"
// gives "Sound/hello_de" while the language is "DE", any other row ends in "_en".
static std::string PathOf(const NTableAudio::Entry& row) {
    if (row.Type == 0) return "Music/" + std::string(row.Resource);
    return Format("Sound/{0}_{1}", row.Resource, row.IsLocalization > 0 ? ToLower(Localization::language) : "en");
}

static void Call(const std::function<void()>& callback) {
    if (callback) callback();
}

// Loading ----------------------------------------------------------------------------------------------------------

void NAudioManager::PreloadAudio(WhereAudioPlay place) {
    // Music is left out and loads only when it is asked for by id.
    for (const auto& row : NTableManager::GetAudio().entries())
        if (row.Type != 0 && (row.Scenes == 0 || row.Scenes == static_cast<int>(place))) toPreload.push_back(row.Id);
}

// An id without a row and an id that is loaded get their callback at once. While a load runs,
// further callers only join the waiting list, so each clip is loaded once.
void NAudioManager::PreloadAudio(int audioId, std::function<void()> callback) {
    const auto row = NTableManager::GetAudioByID(audioId);
    if (!row) {
        LogWarning("Preload audio error! Sound data not find. id=={0}", audioId);
        return Call(callback);
    }
    const auto [place, isNew] = audioDatas.try_emplace(audioId, Audio{row});
    Audio& audio = place->second;
    if (!audio.isLoading) return Call(callback);
    // Queued before the load starts, so that the callback is found however soon the clip arrives.
    audio.waiting.push_back(std::move(callback));
    if (!isNew) return;
    LogInfo("PreloadAudioData:++++++++:{0}", audioId);
    LoadClip(PathOf(*row), [this, audioId](Ref<AudioClip> clip) {
        // The entry must exist: nothing removes one before its load has ended.
        Audio& audio = audioDatas.at(audioId);
        if (clip) MakeSources(audio, clip);
        audio.isLoading = false;
        // The list is taken out first, because erasing the entry destroys it, and because a
        // callback may ask for the same audio again.
        const auto waiting = std::exchange(audio.waiting, {});
        if (!clip) audioDatas.erase(audioId);  // it may have arrived when somebody asks again
        for (const auto& callback : waiting) Call(callback);
    });
}

void NAudioManager::MakeSources(Audio& audio, Ref<AudioClip> clip) {
    // MaxCount limits how many plays of this audio can sound at once. With 0 it counts as loaded
    // but never plays.
    for (int i = 0; i < audio.row->MaxCount; ++i) {
        const auto object = NResourceManager::CreateSync<SceneObject>("Prefabs/Audio/BaseAudio");
        object->name = clip->name;
        object->SetParent(&sceneObject(), false);
        audio.cache.push_back(object->GetComponent<AudioSource>());
        audio.cache.back()->SetClip(clip);
    }
}

// Tries the same path twice, then hands an empty clip to the callback, so that those who wait are
// told in any case.
void NAudioManager::LoadClip(const std::string& path, std::function<void(Ref<AudioClip>)> callback, bool isSecondTry) {
    const auto take = [this, path, callback, isSecondTry](Ref<AudioClip> clip) {
        if (clip) return callback(clip);
        if (isSecondTry) {
            LogError("can't find audioClip: {0}", path);
            return callback({});
        }
        LogError("can't find audioClip: {0} in lang: {1}", path.substr(path.rfind('/') + 1), Localization::language);
        LoadClip(path, callback, true);
    };
    NResourceManager::CreateAsync<AudioClip>(path, Bind(this, take));
}

void NAudioManager::PreloadAudioWhenLanguageChange() {
    for (const auto& [id, audio] : audioDatas) {
        if (audio.row->IsLocalization <= 0) continue;
        LoadClip(PathOf(*audio.row), [this, id = id](Ref<AudioClip> clip) {
            // Looked up again by id, since the entry may have been erased while the clip was
            // loading.
            const auto found = audioDatas.find(id);
            if (!clip || found == audioDatas.end()) return;  // the old language is better than silence
            for (const auto* sources : {&found->second.cache, &found->second.playing})
                for (const auto& source : *sources) source->SetClip(clip);
        });
    }
}

// Playing ----------------------------------------------------------------------------------------------------------

bool NAudioManager::IsAudioLoad(int audioId) const {
    const auto found = audioDatas.find(audioId);
    return found != audioDatas.end() && !found->second.isLoading;
}

// Music that is paused or waits for its switch counts as playing; a source that fades out does
// not.
bool NAudioManager::IsAudioPlaying(int audioId) const {
    const auto found = audioDatas.find(audioId);
    return found != audioDatas.end() && !found->second.playing.empty();
}

Ref<AudioSource> NAudioManager::PlayAudio(int audioId, float volume, std::function<void()> callback, bool loop,
                                          bool ignoreTimeScale) {
    const auto found = audioDatas.find(audioId);
    if (found == audioDatas.end()) {
        LogWarning("Can't get audio info name=={0}", audioId);
        return {};
    }
    Audio& audio = found->second;
    const bool isMusic = audio.Type() == AudioType::Music;
    if (!isMusic && !isPlaySound) return {};
    // MinInterval is in milliseconds: with 50, a second play within 0.05 s is dropped. This comes
    // before a source is taken, so a dropped play uses none up.
    if (Time::now - audio.lastStart < audio.row->MinInterval / 1000.0) return {};
    const auto source = GetReadyPlayAudio(audio);
    if (!source) return {};
    // An idle source may still be fading out. Left in that list, it would be stopped by the next
    // OnUpdate if it starts at volume 0, as new music does.
    std::erase(fadingOut, source);
    source->SetVolume(volume * (isMusic ? musicVolume : soundVolume));
    source->SetPitch(isMusic || ignoreTimeScale ? 1 : timeScale);
    source->SetLooping(isMusic || loop);
    // The source stays in playing, where PauseAndUnPauseAudios finds it once music is on. Because
    // it loops, OnUpdate does not take it back meanwhile.
    if (isMusic && !IsMusicOn()) {
        source->Stop();  // it begins when music is on again
        return {};
    }
    audio.lastStart = Time::now;
    source->Play();
    // The callback is timed by the clip's length. Loops and refused plays never call it.
    if (callback && !source->IsLooping()) BehaviourExt::Delay(*this, source->Length(), std::move(callback));
    return source;
}

Ref<AudioSource> NAudioManager::GetReadyPlayAudio(Audio& audio) {
    constexpr int drops = 1;  // of the column OVERRUN
    if (!audio.cache.empty()) {
        audio.playing.push_back(audio.cache.front());
        audio.cache.pop_front();
        return audio.playing.back();
    }
    // With no idle source, music and rows that drop get none. The check for empty also guards the
    // rotation below.
    if (audio.playing.empty() || audio.Type() == AudioType::Music || audio.row->Overrun == drops) return {};
    // The oldest play is cut off and starts anew as the youngest: A, B, C becomes B, C, A, and A
    // is returned.
    std::rotate(audio.playing.begin(), audio.playing.begin() + 1, audio.playing.end());
    return audio.playing.back();
}

void NAudioManager::OnUpdate() {
    if (!toPreload.empty()) {
        PreloadAudio(toPreload.front());
        toPreload.pop_front();
    }
    std::erase_if(fadingOut, [](const Ref<AudioSource>& source) {
        if (source && source->Volume() > 0) return false;
        if (source) source->Stop();
        return true;
    });
    for (auto& [id, audio] : audioDatas) {
        // Only the oldest play of each audio is looked at, so one source comes back per frame.
        // Loops are skipped, as paused music is silent too but must keep its place.
        if (audio.playing.empty() || audio.playing.front()->IsLooping() || audio.playing.front()->IsPlaying()) continue;
        audio.cache.push_back(audio.playing.front());
        audio.playing.pop_front();
    }
}

void NAudioManager::Stop(Audio& audio) {
    for (const auto& source : audio.playing) {
        source->Stop();
        audio.cache.push_back(source);
    }
    audio.playing.clear();
}

// Reaches only sources in playing; those that fade out are in the cache already and fade on.
void NAudioManager::StopAudio(int audioId) {
    if (const auto found = audioDatas.find(audioId); found != audioDatas.end()) Stop(found->second);
}
void NAudioManager::StopAudios(AudioType type) {
    for (auto& [id, audio] : audioDatas)
        if (audio.Type() == type) Stop(audio);
}
void NAudioManager::StopAudios() {
    ++musicChange;  // none that waits begins now
    for (const auto& source : std::exchange(fadingOut, {})) source->Stop();
    for (auto& [id, audio] : audioDatas) Stop(audio);
}

// Switches and volumes ---------------------------------------------------------------------------------------------

void NAudioManager::MusicSetting(bool isPlaying) {
    isPlayMusic = isPlaying;
    PauseAndUnPauseAudios();
}
void NAudioManager::MusicPause(bool isPause) {
    isMusicPaused = isPause;
    PauseAndUnPauseAudios();
}

// Music sounds only while both the player's switch and the game allow it.
void NAudioManager::PauseAndUnPauseAudios() {
    for (auto& [id, audio] : audioDatas) {
        if (audio.Type() != AudioType::Music) continue;
        for (const auto& source : audio.playing) {
            if (!IsMusicOn()) {
                source->Pause();
            } else {
                source->Resume();
                // Music that was asked for while off was stopped, not paused, so Resume alone does
                // not start it.
                if (!source->IsPlaying()) source->Play();
            }
        }
    }
}

// Sets the volume, despite the name. For sounds it counts from the next play on.
void NAudioManager::AddOrSubAudiosVolume(AudioType type, float volume) {
    (type == AudioType::Music ? musicVolume : soundVolume) = volume;
    if (type == AudioType::Music) FadeAudiosVolumeTo(type, 0, volume);
}

void NAudioManager::FadeAudiosVolumeTo(AudioType type, float time, float endVolume) {
    constexpr float fullMatchVolume = 0.7f;
    for (auto& [id, audio] : audioDatas) {
        if (audio.Type() != type) continue;
        const bool isMatchMusic =
            type == AudioType::Music && audio.row->Scenes == static_cast<int>(WhereAudioPlay::Game);
        // Full volume means 0.7 for match music; any other target, such as 0.5, is used as it is.
        for (const auto& source : audio.playing)
            source->FadeTo(isMatchMusic && endVolume == 1 ? fullMatchVolume : endVolume, time);
    }
}

// The sources go back to the cache before they are silent. So this music no longer counts as
// playing and can be started again during its own fade.
void NAudioManager::FadeOut(Audio& audio, float time) {
    for (const auto& source : audio.playing) {
        source->FadeTo(0, time);
        fadingOut.push_back(source);
        audio.cache.push_back(source);
    }
    audio.playing.clear();
}

void NAudioManager::FadeAndChangeToNewMusic(AudioType stopType, int newAudioID, float volume, float fadeOutTime,
                                            float fadeInTime, float intersectionTime) {
    for (auto& [id, audio] : audioDatas)
        if (id != newAudioID && audio.Type() == stopType) FadeOut(audio, fadeOutTime);
    const auto begin = [=, this, change = ++musicChange] {
        if (change != musicChange) return;
        if (!IsAudioPlaying(newAudioID)) PlayAudio(newAudioID, 0);
        // This also holds when music is off: the waiting source gets its fade although PlayAudio
        // returned none.
        if (IsAudioPlaying(newAudioID)) audioDatas[newAudioID].playing.back()->FadeTo(volume, fadeInTime);
    };
    // A fade of 0.6 s with an overlap of 0.5 s gives a delay of 0.1 s; an overlap longer than the
    // fade gives 0.
    BehaviourExt::Delay(*this, std::max(fadeOutTime - intersectionTime, 0.0f), begin);
}
