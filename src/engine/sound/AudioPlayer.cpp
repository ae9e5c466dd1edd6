/*
 * Keeps two accounts of one playing clip: the clock's, from which IsPlaying and Position are
 * worked out, and a Voice that the device mixes. Play starts both, but with a closed device there
 * is no voice and the clock runs alone. Later changes reach the voice through Tell, which holds
 * the device's lock. Pause, SetLooping and SetPitch call Settle first, as they change how time
 * counts.
 */
#include "engine/sound/AudioPlayer.h"

#include <algorithm>
#include <cmath>

#include "engine/sound/AudioDevice.h"
#include "engine/sound/Mixer.h"

template <class Change>
void AudioPlayer::Tell(Change change) {
    if (!voice) return;
    const auto lock = AudioDevice::Lock();
    change(*voice);
}

void AudioPlayer::Play() {
    Stop();
    if (!clip) return;
    state = State::Playing;
    since = AudioDevice::Now();
    if (!AudioDevice::IsOpen()) return;
    voice = std::make_shared<Voice>(clip->Decode(), Volume());
    voice->isLooping = isLooping;
    voice->pitch = pitch;
    voice->volume = volume;
    // The mixer finds the direction itself and needs only the size, so a fade that is under way
    // goes on in the new voice.
    voice->fadeSpeed = std::abs(fadeSpeed);
    AudioDevice::Start(voice);
}

void AudioPlayer::Stop() {
    // What the clock says has just ended may sound to its last sample.
    if (state == State::Paused || IsPlaying()) Tell([](Voice& told) { told.isStopped = true; });
    voice.reset();
    state = State::Stopped;
    position = 0;
}

void AudioPlayer::Pause() {
    if (!IsPlaying()) return;
    Settle();
    state = State::Paused;
    Tell([](Voice& told) { told.isPaused = true; });
}

void AudioPlayer::Resume() {
    if (state != State::Paused) return;
    state = State::Playing;
    since = AudioDevice::Now();
    Tell([](Voice& told) { told.isPaused = false; });
}

bool AudioPlayer::IsPlaying() const {
    return state == State::Playing && clip &&
           (isLooping || position + (AudioDevice::Now() - since) * pitch < clip->length);
}

float AudioPlayer::Position() const {
    if (!clip || state == State::Stopped) return 0;
    const double reached = position + (state == State::Playing ? (AudioDevice::Now() - since) * pitch : 0);
    return static_cast<float>(isLooping ? std::fmod(reached, clip->length) : std::min<double>(reached, clip->length));
}

std::optional<float> AudioPlayer::Heard() const {
    if (!voice) return {};
    const auto lock = AudioDevice::Lock();
    return voice->Heard();
}

// Comes before a change of pitch, loop or state, or the new value would count for time already
// gone: 2 s at pitch 1 would become 4 s the moment the pitch is set to 2.
void AudioPlayer::Settle() {
    if (state == State::Playing && !IsPlaying()) return Stop();  // a loop set now does not wake what has ended
    position = Position();
    since = AudioDevice::Now();
}

void AudioPlayer::SetClip(Ref<AudioClip> value) {
    if (clip == value) return;
    Stop();
    clip = value;
}

void AudioPlayer::SetLooping(bool value) {
    Settle();
    isLooping = value;
    Tell([value](Voice& told) { told.isLooping = value; });
}

float AudioPlayer::Volume() const {
    return AudioDevice::Now() < fadeEnd ? volume - fadeSpeed * static_cast<float>(fadeEnd - AudioDevice::Now())
                                        : volume;
}

void AudioPlayer::FadeTo(float value, float seconds) {
    value = std::clamp(value, 0.0f, 1.0f);
    // Read before volume changes, since Volume counts back from the end. From 1 to 0.25 in 3 s the
    // speed is -0.25, so with 2 s left it gives 0.25 + 0.5 = 0.75.
    const float from = Volume();
    volume = value;
    fadeSpeed = seconds > 0 ? (value - from) / seconds : 0;
    fadeEnd = AudioDevice::Now() + std::max(seconds, 0.0f);
    Tell([&](Voice& told) {
        told.volume = value;
        told.fade = seconds > 0 ? from : value;
        told.fadeSpeed = std::abs(fadeSpeed);
    });
}

void AudioPlayer::SetPitch(float value) {
    Settle();
    pitch = std::max(value, 0.0f);
    Tell([this](Voice& told) { told.pitch = pitch; });
}
