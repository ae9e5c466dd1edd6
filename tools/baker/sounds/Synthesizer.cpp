/*
 * Plays a score with FluidSynth into two arrays of samples. The first call on a thread opens the
 * sound font in a synthesizer that stays; each call then makes a fresh one, borrows the font for
 * it and sets up the channels. The events are taken in their order: sound is rendered up to the
 * moment of an event, and then the event is applied. So they have to be sorted by time. At the end
 * the font goes back before the borrower is deleted.
 */
#include "Synthesizer.h"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <fluidsynth.h>
#include <memory>
#include <mutex>

#include "baker/Recipes.h"
#include "engine/base/Text.h"

namespace {

constexpr const char* soundFont = "/usr/share/sounds/sf3/MuseScore_General_Lite.sf3";

using Settings = std::unique_ptr<fluid_settings_t, decltype(&delete_fluid_settings)>;
using Synth = std::unique_ptr<fluid_synth_t, decltype(&delete_fluid_synth)>;

// Key 60 is "c4": 60 % 12 is 0 and 60 / 12 - 1 is 4. Keys below 12 are in octave -1. The key must
// not be negative.
std::string KeyName(int key) {
    constexpr const char* names[] = {"c", "c#", "d", "d#", "e", "f", "f#", "g", "g#", "a", "a#", "b"};
    return names[key % 12] + std::to_string(key / 12 - 1);
}

Synth NewSynth(const Settings& settings) {
    static std::mutex opening;  // the library prepares tables that all synthesizers share
    const std::lock_guard lock(opening);
    return {new_fluid_synth(settings.get()), delete_fluid_synth};
}

// The instruments. Opening them takes seconds, so each thread does it once. Whoever plays gets a synthesizer of his
// own: a used one sounds a little different.
class Instrumentarium {
public:
    Instrumentarium() : settings(new_fluid_settings(), delete_fluid_settings), owner(nullptr, delete_fluid_synth) {
        static std::once_flag silenced;
        // The log functions belong to the whole process, so one thread removes them for all.
        // Failures show in the results that are checked below.
        std::call_once(silenced, [] {
            for (const int level : {FLUID_ERR, FLUID_WARN, FLUID_INFO, FLUID_DBG})
                fluid_set_log_function(level, nullptr, nullptr);
        });
        fluid_settings_setint(settings.get(), "synth.dynamic-sample-loading", 1);  // only what plays
        // Made only now, because a synthesizer reads its settings when it is created.
        owner = NewSynth(settings);
        // The library shares samples between all who open a file by the same name, and counts their users without a
        // lock. So each thread has a name of its own: with another slash it is the same file.
        static std::atomic<int> opened = 0;
        // The path begins with a slash itself: the first thread opens it with two, the second with
        // three.
        const std::string file = std::string(++opened, '/') + soundFont;
        const int id = fluid_synth_sfload(owner.get(), file.c_str(), 1);
        // A failed load leaves the font null and throws nothing here. Lend then throws for each
        // score that this thread tries to play.
        if (id >= 0) font = fluid_synth_get_sfont_by_id(owner.get(), id);
    }
    void Lend(fluid_synth_t* borrower) const {
        if (!font) throw RecipeError(0, "the sound font is missing; tools/setup installs it");
        fluid_synth_add_sfont(borrower, font);
    }
    void TakeBack(fluid_synth_t* borrower) const {
        // The order matters: silence all channels, render a block so that the voices end, and then
        // remove the font. Removing doesn't delete it, so the owner has it for the next score. The
        // rendered block is thrown away.
        fluid_synth_all_sounds_off(borrower, -1);
        float left[64], right[64];  // it lets go of the samples with the next block
        fluid_synth_write_float(borrower, 64, left, 0, 1, right, 0, 1);
        fluid_synth_remove_sfont(borrower, font);
    }

private:
    // Declared before the synthesizer that uses them, so destroyed after it.
    Settings settings;
    Synth owner;
    fluid_sfont_t* font = nullptr;
};

}  // namespace

Sound Play(const Score& score) {
    thread_local const Instrumentarium instruments;
    // At pace 1.25 a second of the score gets 1.25 times as many frames. Played 1.25 times as
    // fast, it lasts a second again and has the written pitch.
    const double rate = Sound::rate * score.pace;
    const Settings settings(new_fluid_settings(), delete_fluid_settings);
    fluid_settings_setnum(settings.get(), "synth.sample-rate", rate);
    fluid_settings_setnum(settings.get(), "synth.gain", 0.4);
    fluid_settings_setint(settings.get(), "synth.chorus.active", 0);
    fluid_settings_setnum(settings.get(), "synth.reverb.room-size", 0.45);
    fluid_settings_setnum(settings.get(), "synth.reverb.damp", 0.3);
    fluid_settings_setnum(settings.get(), "synth.reverb.width", 0.8);
    fluid_settings_setnum(settings.get(), "synth.reverb.level", score.reverb);
    const Synth own = NewSynth(settings);
    instruments.Lend(own.get());
    const auto takeBack = [](fluid_synth_t* borrower) { instruments.TakeBack(borrower); };
    // Owns only the loan. Declared after own, it is destroyed first, so the font goes back while
    // the synthesizer still exists, also when a strike below throws.
    const std::unique_ptr<fluid_synth_t, decltype(takeBack)> synth(own.get(), takeBack);

    const auto number = [&](int channel) {  // the drums have channel 9
        if (score.channels[channel].isDrums) return 9;
        // Leaves out the channel of the drums: 8 stays 8, 9 becomes 10. Of the 16 channels that a
        // synthesizer has by default the last is reached with 14.
        return channel < 9 ? channel : channel + 1;
    };
    for (int i = 0; i < static_cast<int>(score.channels.size()); i++) {
        const SoundChannel& channel = score.channels[i];
        if (!channel.isDrums) fluid_synth_program_change(synth.get(), number(i), channel.program);
        // Controllers go from 0 to 127, so the volume has to lie between 0 and 1. Pan -1, 0 and 1
        // become 1, 64 and 127.
        fluid_synth_cc(synth.get(), number(i), 7, static_cast<int>(std::lround(channel.volume * 127)));
        fluid_synth_cc(synth.get(), number(i), 10, static_cast<int>(64 + channel.pan * 63));
        fluid_synth_cc(synth.get(), number(i), 91, 60);  // sent to the reverb
        // The bends of the score count on this range: from the middle at 8192, a semitone is about
        // 8192 / 24 = 341 steps.
        fluid_synth_pitch_wheel_sens(synth.get(), number(i), bendRange);
    }

    constexpr double longestEcho = 5;
    const size_t length = static_cast<size_t>((score.seconds + longestEcho) * rate);
    Sound sound{std::vector<float>(length), std::vector<float>(length), score.pace};
    size_t done = 0;
    const auto playTo = [&](size_t end) {
        // Sound is rendered once and in sequence. For several events at the same moment end equals
        // done, so they take effect together, before the next sample.
        end = std::min(end, length);
        if (end <= done) return;
        fluid_synth_write_float(synth.get(), static_cast<int>(end - done), sound.left.data(), static_cast<int>(done), 1,
                                sound.right.data(), static_cast<int>(done), 1);
        done = end;
    };
    for (const SoundEvent& event : score.events) {
        playTo(static_cast<size_t>(std::lround(event.seconds * rate)));
        const int channel = number(event.channel);
        if (event.kind == SoundEvent::Strike) {
            // A key that no sample covers starts no voice, and the count doesn't rise. A strike of
            // force 0 would fail as well, since it counts as a release.
            const int sounding = fluid_synth_get_active_voice_count(synth.get());
            fluid_synth_noteon(synth.get(), channel, event.key, event.value);
            if (fluid_synth_get_active_voice_count(synth.get()) <= sounding) {
                throw RecipeError(event.line, "an instrument has no " + KeyName(event.key));
            }
        }
        if (event.kind == SoundEvent::Release) fluid_synth_noteoff(synth.get(), channel, event.key);
        if (event.kind == SoundEvent::Bend) fluid_synth_pitch_bend(synth.get(), channel, event.value);
    }
    // What rings on after the last event, up to five seconds beyond the end of the score.
    playTo(length);
    return sound;
}
