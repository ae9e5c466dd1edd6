/*
 * Adds the voices up into a block of interleaved stereo. Each voice moves its gate, fade and level
 * a little with every frame and is added to the block; then one common gain keeps the sum within
 * range. Adding, holding, muting and mixing share one mutex, as settings change on other threads
 * while a block is mixed. Voices that are over stay listed until the next Add.
 */
#include "engine/sound/Mixer.h"

#include <algorithm>
#include <cmath>

static constexpr float quickest = 200.0f / Mixer::rate;  // from silence to full volume in 5 ms: no click

static float Approached(float value, float target, float step) {
    return value < target ? std::min(value + step, target) : std::max(value - step, target);
}

std::optional<float> Voice::Heard() const {
    if (isOver) return {};
    return static_cast<float>(position / samples->rate);
}

void Mixer::Add(std::shared_ptr<Voice> voice) {
    const std::lock_guard lock(mutex);
    // Here, not where they end: nothing frees memory on the thread of the device.
    std::erase_if(voices, [](const auto& known) { return known->isOver; });
    voices.push_back(std::move(voice));
}

void Mixer::Hold(bool isHeld) {
    const std::lock_guard lock(mutex);
    for (const auto& voice : voices) voice->isHeld = isHeld;
}

void Mixer::Mute(bool isNowMuted) {
    const std::lock_guard lock(mutex);
    isMuted = isNowMuted;
}

void Mixer::Mix(Voice& voice, float* stereo, int frames) {
    const Samples& samples = *voice.samples;
    const long long ready = samples.ready;
    const float open = voice.isPaused || voice.isStopped || voice.isHeld ? 0 : 1;
    const float closing = voice.isStopped ? 5.0f / rate : quickest;  // what breaks off dies away
    // Frames of the clip for one frame of output: a clip at 22050 Hz gives 0.5 with pitch 1 and 1
    // with pitch 2.
    const double step = static_cast<double>(voice.pitch) * samples.rate / rate;
    for (; frames > 0; --frames, stereo += 2) {
        voice.gate = Approached(voice.gate, open, closing);
        // A shut gate leaves the position alone, so a paused or held voice goes on from there,
        // while a stopped one is over for good.
        if (voice.gate == 0) {
            voice.isOver = voice.isStopped;
            return;
        }
        voice.fade = Approached(voice.fade, voice.volume, voice.fadeSpeed > 0 ? voice.fadeSpeed / rate : 1);
        voice.level = Approached(voice.level, voice.fade, quickest);
        long long at = static_cast<long long>(voice.position);
        if (at >= samples.frames && voice.isLooping) {
            voice.position = std::fmod(voice.position, static_cast<double>(samples.frames));
            at = static_cast<long long>(voice.position);
        }
        if (at >= samples.frames) {
            voice.isOver = true;
            return;
        }
        // Blending needs the frame after this one too. The voice keeps its position and tries
        // again in the next block.
        if (ready < samples.frames && at + 1 >= ready) return;  // the decoder is still behind
        const long long next = at + 1 < samples.frames ? at + 1 : voice.isLooping ? 0 : at;
        const float part = static_cast<float>(voice.position - static_cast<double>(at));
        const float loudness = voice.level * voice.gate / 32768;
        for (int side = 0; side < 2; ++side) {
            const int channel = samples.channels == 2 ? side : 0;
            const float from = samples.values[at * samples.channels + channel];
            const float to = samples.values[next * samples.channels + channel];
            stereo[side] += (from + (to - from) * part) * loudness;
        }
        voice.position += step;
    }
}

void Mixer::Mix(float* stereo, int frames) {
    std::fill_n(stereo, frames * 2, 0.0f);
    const std::lock_guard lock(mutex);
    for (const auto& voice : voices)
        if (!voice->isOver) Mix(*voice, stereo, frames);
    for (int i = 0; i < frames * 2; i += 2) {
        constexpr float recovery = 4.0f / rate;
        const float loudest = std::max(std::abs(stereo[i]), std::abs(stereo[i + 1]));
        // Drops at once and recovers slowly: a peak of 2 brings the gain to 0.5 or less in the
        // same frame, then each frame wins back 4/44100 of what is missing to 1.
        gain = isMuted ? Approached(gain, 0, quickest)
                       : std::min(gain + (1 - gain) * recovery, loudest > 1 ? 1 / loudest : 1);
        stereo[i] *= gain;
        stereo[i + 1] *= gain;
    }
}
