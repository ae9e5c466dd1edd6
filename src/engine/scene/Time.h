#pragma once

// The game's time. It stands still within a frame; inside a fixed step it is that step's time.
// The device's clocks are in device/Clock.h.
struct Time {
    static inline double now = 0;   // scaled seconds since the start
    static inline float delta = 0;  // scaled seconds of this frame or fixed step
    static inline double real = 0;  // seconds since the start, whatever the scale
    static inline float realDelta = 0;
    // The same, but a slow frame counts no more than in the game's time: for what goes beside clips and tweens.
    static inline double steady = 0;
    static inline float steadyDelta = 0;
    static inline long long frame = 0;
    static inline float scale = 1;               // of the whole game: steps, tweens, clips and delays alike
    static inline float fixedStep = 0.02f;       // scaled seconds between fixed steps
    static constexpr float longestFrame = 0.1f;  // scaled time that a slow frame may count, before scaling
};
