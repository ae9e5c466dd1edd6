#pragma once

#include <memory>
#include <mutex>
#include <optional>
#include <vector>

#include "engine/sound/AudioClip.h"

// One sounding clip. Its settings are changed under the mixer's lock; the mixer follows them without clicks.
struct Voice {
    Voice(std::shared_ptr<const Samples> samples, float volume)
        : samples(std::move(samples)), volume(volume), fade(volume), level(volume) {}

    const std::shared_ptr<const Samples> samples;
    float volume;         // in the end
    float fade;           // on the way there
    float fadeSpeed = 0;  // volume in a second; 0: at once
    float pitch = 1;      // speed and pitch together
    bool isLooping = false, isPaused = false, isStopped = false, isHeld = false;

    std::optional<float> Heard() const;  // seconds of the clip; none when it is over

private:
    friend class Mixer;
    double position = 0;  // in frames of the clip
    float level;          // what is heard: follows the fade
    float gate = 1;       // 0 when paused or stopped
    bool isOver = false;
};

// Adds all voices up, on the thread of the sound device.
class Mixer {
public:
    static constexpr int rate = 44100;

    void Add(std::shared_ptr<Voice> voice);
    void Hold(bool isHeld);   // all voices that are there; letting go finds them where they were
    void Mute(bool isMuted);  // all that sounds or will sound; it comes back softly
    void Mix(float* stereo, int frames);
    std::unique_lock<std::mutex> Lock() { return std::unique_lock(mutex); }

private:
    static void Mix(Voice& voice, float* stereo, int frames);

    std::mutex mutex;
    std::vector<std::shared_ptr<Voice>> voices;
    float gain = 1;  // below 1 while many loud voices come together
    bool isMuted = false;
};
