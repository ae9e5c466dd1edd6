/*
 * Builds a complete WAV file in a string, so that sound tests know each sample beforehand.
 */
#pragma once

#include <cmath>
#include <numbers>
#include <string>

// A WAV file: seconds of a 441 Hz tone, in mono.
inline std::string Tone(float seconds) {
    const int frames = static_cast<int>(44100 * seconds);
    std::string wave = "RIFF____WAVEfmt ";
    // The type decides the width of a field: 4 bytes for an int, 2 for a short.
    const auto add = [&wave](auto value) { wave.append(reinterpret_cast<const char*>(&value), sizeof value); };
    add(16), add(short{1}), add(short{1}), add(44100), add(88200), add(short{2}), add(short{16});
    wave += "data";
    add(frames * 2);
    // A wave takes 100 frames, 44100 / 100 = 441 a second, and peaks at half of full scale.
    for (int i = 0; i < frames; ++i)
        add(static_cast<short>(std::lrint(std::sin(i * 2 * std::numbers::pi / 100) * 16384)));
    // The size in the header leaves out the first 8 bytes, "RIFF" and the size itself.
    const int size = static_cast<int>(wave.size()) - 8;
    return wave.replace(4, 4, reinterpret_cast<const char*>(&size), 4);
}
