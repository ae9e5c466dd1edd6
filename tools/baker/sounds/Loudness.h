#pragma once

#include <vector>

// A sound in stereo.
struct Sound {
    static constexpr int rate = 44100;
    std::vector<float> left, right;
    double pace = 1;  // at which it will be heard
};

// What people hear of a sound, for those who write notes without hearing them. In decibels; 0 is as loud as the device
// gets.
struct Loudness {
    double whole = 0;                                  // its mean
    double loudest = 0;                                // the tenth of a second that is loudest
    double onPhone = 0;                                // the same from a loudspeaker that plays nothing below 300 Hz
    double low = 0, middle = 0, high = 0, shrill = 0;  // parts of the whole: below 250, 2000, 6000 Hz, and above
};
Loudness Measure(const Sound& sound);
