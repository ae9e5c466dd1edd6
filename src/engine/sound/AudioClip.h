#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <string>

#include "engine/assets/Asset.h"
#include "engine/base/ClassInfo.h"

// A decoded sound. A thread of its own fills it, and playing may begin before that is done.
struct Samples {
    Samples(int rate, int channels, long long frames);

    const int rate, channels;  // one or two
    const long long frames;
    const std::unique_ptr<int16_t[]> values;
    std::atomic<long long> ready = 0;  // frames that are there
};

// A sound or a piece of music. Its length is known at once; decoding begins with the first play, so that silent
// runs never do it.
class AudioClip : public Object {
    DESCRIBED(AudioClip, Object)

public:
    // A built-in file by its path without extension, in any letter case. The same path gives the same clip; a
    // missing one gives nothing, quietly.
    static Ref<AudioClip> Load(std::string_view path);
    static void ReleaseFrom(const Bundle& bundle);  // all that came from it
    static void FreeUnused();                       // the samples of those that do not play

    const std::string name;  // the last part of its path
    const float length;      // seconds at normal pitch

    // Begins decoding. Short sounds then stay in memory, music only as long as somebody holds it.
    std::shared_ptr<const Samples> Decode();

private:
    AudioClip(std::string_view path, Asset file, int rate, int channels, long long frames);

    const Asset file;
    const int rate, channels;
    const long long frames;
    std::shared_ptr<const Samples> kept;
    std::weak_ptr<const Samples> lent;
};
