#pragma once

#include <memory>
#include <optional>

#include "engine/sound/AudioClip.h"

struct Voice;

// Plays one clip at a time, at once and without a scene object. The game's clock says whether it still plays,
// not a device, so that silent runs behave the same.
class AudioPlayer {
public:
    AudioPlayer() = default;
    AudioPlayer(const AudioPlayer&) = delete;
    AudioPlayer& operator=(const AudioPlayer&) = delete;
    ~AudioPlayer() { Stop(); }

    void Play();  // from the beginning
    void Stop();
    void Pause();
    void Resume();
    bool IsPlaying() const;  // false while it is paused
    float Position() const;  // seconds into the clip
    // The second of the clip that the device has come to, however slow a frame was. None while nothing is heard.
    std::optional<float> Heard() const;

    Ref<AudioClip> Clip() const { return clip; }
    void SetClip(Ref<AudioClip> value);  // stops the old one
    float Length() const { return clip ? clip->length : 0; }
    bool IsLooping() const { return isLooping; }
    void SetLooping(bool value);
    float Volume() const;  // in the middle of a fade the one it has reached
    void SetVolume(float value) { FadeTo(value, 0); }
    void FadeTo(float volume, float seconds);
    float Pitch() const { return pitch; }
    void SetPitch(float value);  // speed and pitch together, 1 is normal

protected:
    Ref<AudioClip> clip;
    bool isLooping = false;
    float volume = 1, pitch = 1;  // while it fades, the volume at the end

private:
    enum class State { Stopped, Playing, Paused };
    void Settle();  // the position counts from now on
    template <class Change>
    void Tell(Change change);  // changes the voice's settings

    State state = State::Stopped;
    double position = 0, since = 0;  // it was at that position then, in real time
    double fadeEnd = 0;
    float fadeSpeed = 0;  // volume in a second, signed
    std::shared_ptr<Voice> voice;
};
