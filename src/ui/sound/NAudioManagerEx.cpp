/*
 * Loads clips from a given folder and plays them on a single player, so each new play takes the
 * place of the last. A clip has to be preloaded, or the play is only logged.
 */
#include "ui/sound/NAudioManagerEx.h"

#include "core/time/BehaviourExt.h"
#include "resources/NResourceManager.h"
#include "tables/TextTables.h"

DESCRIBE(NAudioManagerEx) {}

void NAudioManagerEx::PreloadAudioByPath(int audioId, const std::string& path) {
    LogInfo("[NAudioManagerEx] PreloadAudioByPath id:{0},path:{1}", audioId, path);
    const auto row = NTableManager::GetAudioByID(audioId);
    // Loads before it returns. A failed load leaves an empty entry, which PlayAudio treats like a
    // missing one.
    if (row) preloadAudios[audioId] = NResourceManager::CreateSync<AudioClip>(path + std::string(row->Resource));
}

void NAudioManagerEx::PlayAudio(int audioId, float volume, bool loop, std::function<void()> callback) {
    LogInfo("[NAudioManagerEx] PlayAudio :{0}", audioId);
    const auto found = preloadAudios.find(audioId);
    if (found == preloadAudios.end() || !found->second) {
        LogInfo("[NAudioManagerEx] PlayAudio can't find the audioClicp for id:{0}", audioId);
        return;
    }
    player.SetClip(found->second);
    player.SetVolume(volume);
    player.SetLooping(loop);
    player.Play();
    // Comes after one length of the clip, even when it loops.
    if (callback) BehaviourExt::Delay(*this, player.Length(), std::move(callback));
}
