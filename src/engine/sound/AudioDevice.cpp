/*
 * Connects the mixer to an SDL playback device and keeps a clock for sound that stands still while
 * it is paused or held. Both causes meet in SetClock, which counts the time of their overlap once.
 * The clock is made from Time::real, so it needs no open device.
 */
#include "engine/sound/AudioDevice.h"

#include <SDL.h>
#include <optional>

#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "engine/scene/Time.h"
#include "engine/sound/Mixer.h"

static Mixer mixer;
static SDL_AudioDeviceID device = 0;

bool AudioDevice::Open() {
    if (device) return true;
    SDL_AudioSpec wanted{};
    wanted.freq = Mixer::rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 512;  // 12 ms
    wanted.callback = [](void*, Uint8* bytes, int length) {
        // Runs on SDL's audio thread. The length is in bytes: 4096 / (2 * 4) = 512 frames of two
        // floats.
        mixer.Mix(reinterpret_cast<float*>(bytes), length / static_cast<int>(2 * sizeof(float)));
    };
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
        device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
        if (!device) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    if (!device) {
        LogWarning("There is no sound: {0}", SDL_GetError());
        return false;
    }
    SDL_PauseAudioDevice(device, 0);
    return true;
}

void AudioDevice::Close() {
    if (!device) return;
    SDL_CloseAudioDevice(device);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    device = 0;
}

bool AudioDevice::IsOpen() { return device; }

static double pauses = 0;                  // seconds in all
static std::optional<double> pausedSince;  // in real time

static bool isAway = false, isHeld = false;

static void SetClock() {
    const bool isPaused = isAway || isHeld;
    // Only a change of the combined state counts: when a hold begins during a pause, the running
    // pause goes on.
    if (isPaused == pausedSince.has_value()) return;
    if (isPaused) {
        if (pauses == 0)
            ProcessState::OnReset([] {
                pauses = 0;
                pausedSince.reset();
                isAway = isHeld = false;
            });
        pausedSince = Time::real;
    } else {
        pauses += Time::real - *pausedSince;
        pausedSince.reset();
    }
}

void AudioDevice::SetPaused(bool isPaused) {
    // A repeated call must not wait again.
    if (device && isPaused != isAway) {
        mixer.Mute(isPaused);
        if (isPaused) SDL_Delay(30);  // two buffers, in which it dies away: the device would cut the wave
        SDL_PauseAudioDevice(device, isPaused);
    }
    isAway = isPaused;
    SetClock();
}

void AudioDevice::Hold(bool isNowHeld) {
    mixer.Hold(isNowHeld);
    isHeld = isNowHeld;
    SetClock();
}

// While paused, both terms stand still. After a pause from 10 to 14, `pauses` is 4, and at 15 this
// gives 11.
double AudioDevice::Now() { return pausedSince.value_or(Time::real) - pauses; }

void AudioDevice::Start(std::shared_ptr<Voice> voice) { mixer.Add(std::move(voice)); }
std::unique_lock<std::mutex> AudioDevice::Lock() { return mixer.Lock(); }
