/*
 * Turns sound recipes into Ogg Vorbis files. BakeSounds spreads the recipes over the Workshop's
 * threads; unless Cached has the bytes, a recipe becomes a Score, which Play renders into a Sound
 * of two float buffers. Loop or Trim then settles its length, Level its loudness, and Encode packs
 * it in memory. Level has to follow the other two, because they change what it measures. A
 * RecipeError on the way ends that recipe alone and is reported.
 */
#include <algorithm>
#include <cmath>
#include <cstring>
#include <fluidsynth.h>
#include <memory>
#include <sndfile.h>

#include "Notes.h"
#include "Recipes.h"
#include "Workshop.h"
#include "engine/assets/Files.h"
#include "engine/base/Text.h"

namespace {

constexpr int rate = 44100;
constexpr const char* soundFont = "/usr/share/sounds/sf2/TimGM6mb.sf2";

// Both sides have the same length: Peak, Level and Encode index right by the size of left. An
// empty one tells BakeSounds that Play could not start.
struct Sound {
    std::vector<float> left, right;
};

// Key 60 gives 60 % 12 = 0 and 60 / 12 - 1 = 4, so c4. The key must not be negative.
std::string KeyName(int key) {
    constexpr const char* names[] = {"c", "c#", "d", "d#", "e", "f", "f#", "g", "g#", "a", "a#", "b"};
    return names[key % 12] + std::to_string(key / 12 - 1);
}

// Plays the score into memory, with what rings on after its end.
Sound Play(const Score& score) {
    static std::mutex opening;  // the library prepares tables that all synthesizers share
    std::unique_lock lock(opening);
    const std::unique_ptr<fluid_settings_t, decltype(&delete_fluid_settings)> settings(new_fluid_settings(),
                                                                                       delete_fluid_settings);
    fluid_settings_setnum(settings.get(), "synth.sample-rate", rate);
    fluid_settings_setnum(settings.get(), "synth.gain", 0.4);
    fluid_settings_setint(settings.get(), "synth.chorus.active", 0);
    fluid_settings_setnum(settings.get(), "synth.reverb.room-size", 0.45);
    fluid_settings_setnum(settings.get(), "synth.reverb.damp", 0.3);
    fluid_settings_setnum(settings.get(), "synth.reverb.width", 0.8);
    fluid_settings_setnum(settings.get(), "synth.reverb.level", score.reverb);
    // Declared after the settings, so that it is deleted before them.
    const std::unique_ptr<fluid_synth_t, decltype(&delete_fluid_synth)> synth(new_fluid_synth(settings.get()),
                                                                              delete_fluid_synth);
    if (!synth || fluid_synth_sfload(synth.get(), soundFont, 1) < 0) return {};
    // Playing touches this synthesizer alone, so from here on the threads work side by side.
    lock.unlock();

    const auto number = [&](int channel) {  // the drums have channel 9
        if (score.channels[channel].isDrums) return 9;
        return channel < 9 ? channel : channel + 1;
    };
    for (int i = 0; i < static_cast<int>(score.channels.size()); i++) {
        const SoundChannel& channel = score.channels[i];
        if (!channel.isDrums) fluid_synth_program_change(synth.get(), number(i), channel.program);
        // A pan of -1, 0 or 1 gives 1, 64 or 127; 64 is the middle.
        fluid_synth_cc(synth.get(), number(i), 10, static_cast<int>(64 + channel.pan * 63));
        fluid_synth_cc(synth.get(), number(i), 91, 60);  // sent to the reverb
        fluid_synth_pitch_wheel_sens(synth.get(), number(i), bendRange);
    }

    constexpr double longestEcho = 5;
    const size_t length = static_cast<size_t>((score.seconds + longestEcho) * rate);
    Sound sound{std::vector<float>(length), std::vector<float>(length)};
    size_t done = 0;
    // Renders from where the last call stopped up to this frame; events change the synthesizer
    // between two calls. An end already reached renders nothing, which lets several events share a
    // moment.
    const auto playTo = [&](size_t end) {
        end = std::min(end, length);
        if (end <= done) return;
        fluid_synth_write_float(synth.get(), static_cast<int>(end - done), sound.left.data(), static_cast<int>(done), 1,
                                sound.right.data(), static_cast<int>(done), 1);
        done = end;
    };
    // The events must come in order of time, since playTo can't go back: a late one would take
    // effect at the frame already reached.
    for (const SoundEvent& event : score.events) {
        playTo(static_cast<size_t>(std::lround(event.seconds * rate)));
        const int channel = number(event.channel);
        if (event.kind == SoundEvent::Strike) {
            // A key without a sample starts no voice and would leave a silent gap. The count
            // before and after the strike shows it, so that the recipe's line can be named.
            const int sounding = fluid_synth_get_active_voice_count(synth.get());
            fluid_synth_noteon(synth.get(), channel, event.key, event.value);
            if (fluid_synth_get_active_voice_count(synth.get()) <= sounding) {
                throw RecipeError(event.line, "an instrument has no " + KeyName(event.key));
            }
        }
        if (event.kind == SoundEvent::Release) fluid_synth_noteoff(synth.get(), channel, event.key);
        if (event.kind == SoundEvent::Bend) fluid_synth_pitch_bend(synth.get(), channel, event.value);
    }
    playTo(length);
    return sound;
}

// Adds what rings on after the end to the start, so that the next round joins on without a gap.
// For 2 s, length is 88200: frame 88200 is added to frame 0, and so is 176400, as the remainder
// wraps a tail longer than the loop. The loop needs at least one frame.
void Loop(Sound& sound, double seconds) {
    const size_t length = static_cast<size_t>(std::lround(seconds * rate));
    for (std::vector<float>* side : {&sound.left, &sound.right}) {
        for (size_t i = length; i < side->size(); i++) (*side)[(i - length) % length] += (*side)[i];
        side->resize(length);
    }
}

float Peak(const Sound& sound, size_t i) { return std::max(std::abs(sound.left[i]), std::abs(sound.right[i])); }

// Without the silence around it, and with ends that can't click.
void Trim(Sound& sound) {
    constexpr float silence = 0.0012f;
    // The sound runs from the first of these up to, but without, the second. If all is silent, the
    // first reaches the end, and the last 32 frames are left.
    size_t from = 0, to = sound.left.size();
    while (from < to && Peak(sound, from) < silence) from++;
    while (to > from && Peak(sound, to - 1) < silence) to--;
    // Keeps up to 32 quiet frames before the first loud one, so that the rise passes over them and
    // not over the attack.
    from -= std::min<size_t>(from, 32);
    // The fall takes 44100 / 12 = 3675 frames, a twelfth of a second, or half of a sound too short
    // for that.
    const size_t length = to - from, rise = std::min<size_t>(32, length),
                 fall = std::min<size_t>(rate / 12, length / 2);
    for (std::vector<float>* side : {&sound.left, &sound.right}) {
        *side = std::vector<float>(side->begin() + static_cast<long>(from), side->begin() + static_cast<long>(to));
        for (size_t i = 0; i < rise; i++) (*side)[i] *= static_cast<float>(i) / static_cast<float>(rise);
        for (size_t i = 0; i < fall; i++) (*side)[length - 1 - i] *= static_cast<float>(i) / static_cast<float>(fall);
    }
}

// Brings the loudest moment of all sounds to the same level; of music, that runs behind them, the mean.
void Level(Sound& sound, const Score& score) {
    // A short sound is measured by its loudest tenth of a second, 4410 frames. For a loop the
    // window is everything, so the sum is largest at the end and gives the mean.
    const size_t length = sound.left.size(), window = score.isLoop ? length : std::min<size_t>(rate / 10, length);
    double loudest = 0, sum = 0;
    for (size_t i = 0; i < length; i++) {
        const auto power = [&](size_t at) {
            return static_cast<double>(sound.left[at]) * sound.left[at] +
                   static_cast<double>(sound.right[at]) * sound.right[at];
        };
        sum += power(i);
        if (i >= window) sum -= power(i - window);
        // Both sides are in the sum, hence the 2: a steady 0.5 on each gives 0.5 / 2 = 0.25, and
        // the root of that is 0.5 again.
        loudest = std::max(loudest, sum / (2.0 * static_cast<double>(window)));
    }
    // The floor of 1e-6 keeps silence from dividing by zero. A short sound with a level of 0.32
    // gets the factor 0.5 at volume 1.
    const double level = std::max(std::sqrt(loudest), 1e-6), wanted = (score.isLoop ? 0.085 : 0.16) * score.volume;
    const float factor = static_cast<float>(wanted / level);
    // Peaks above the knee are bent, never cut.
    const auto bent = [](float value) {
        constexpr float knee = 0.7f;
        // The curve leaves the knee with slope 1, so without a kink, and nears 0.97: a value of
        // 1.0 is 0.3 over and becomes about 0.917.
        const float over = std::abs(value) - knee;
        return over <= 0 ? value : std::copysign(knee + (0.97f - knee) * std::tanh(over / (0.97f - knee)), value);
    };
    for (std::vector<float>* side : {&sound.left, &sound.right}) {
        for (float& value : *side) value = bent(value * factor);
    }
}

// The encoder gives each stream a random number. A fixed one keeps the output the same on every run.
void SetStreamNumber(std::string& ogg, uint32_t number) {
    // Goes from page to page. A header has 27 bytes, the last of which counts the pieces; their
    // sizes follow, a byte for each, then the pieces. Sizes 255 and 10 make a page of 27 + 2 + 265
    // = 294 bytes.
    for (size_t page = 0; page + 27 <= ogg.size() && ogg.compare(page, 4, "OggS") == 0;) {
        const auto byte = [&](size_t at) { return static_cast<unsigned char>(ogg[page + at]); };
        const size_t pieces = byte(26);
        size_t length = 27 + pieces;
        for (size_t i = 0; i < pieces; i++) length += byte(27 + i);
        const auto put = [&](size_t at, uint32_t value) {
            for (int i = 0; i < 4; i++) ogg[page + at + i] = static_cast<char>(value >> (8 * i));
        };
        // The stream number stands at byte 14, the checksum at 22. The checksum is computed with
        // its own field at 0, so that is cleared first and filled in afterwards.
        put(14, number), put(22, 0);
        // Ogg's CRC-32 runs from the highest bit down, begins at 0 and is not inverted at the end,
        // so the one from zlib would not match.
        uint32_t check = 0;
        for (size_t i = 0; i < length; i++) {
            check ^= static_cast<uint32_t>(byte(i)) << 24;
            for (int bit = 0; bit < 8; bit++) check = check << 1 ^ (check >> 31 ? 0x04c11db7u : 0);
        }
        put(22, check);
        page += length;
    }
}

std::string Encode(const Sound& sound) {
    std::string bytes;
    struct File {
        std::string& bytes;
        size_t at = 0;
    } file{bytes};
    SF_VIRTUAL_IO access{
        .get_filelen = [](void* user) { return static_cast<sf_count_t>(static_cast<File*>(user)->bytes.size()); },
        .seek =
            [](sf_count_t offset, int from, void* user) {
                File& file = *static_cast<File*>(user);
                const size_t start = from == SEEK_SET ? 0 : from == SEEK_CUR ? file.at : file.bytes.size();
                // A negative offset wraps round as size_t and comes out right in the sum: 100 and
                // -20 give 80.
                file.at = start + static_cast<size_t>(offset);
                return static_cast<sf_count_t>(file.at);
            },
        .read = [](void*, sf_count_t, void*) { return static_cast<sf_count_t>(0); },
        .write =
            [](const void* data, sf_count_t count, void* user) {
                File& file = *static_cast<File*>(user);
                const size_t end = file.at + static_cast<size_t>(count);
                if (file.bytes.size() < end) file.bytes.resize(end);
                std::memcpy(&file.bytes[file.at], data, static_cast<size_t>(count));
                file.at = end;
                return count;
            },
        .tell = [](void* user) { return static_cast<sf_count_t>(static_cast<File*>(user)->at); }};
    SF_INFO info{.samplerate = rate, .channels = 2, .format = SF_FORMAT_OGG | SF_FORMAT_VORBIS};
    SNDFILE* out = sf_open_virtual(&access, SFM_WRITE, &info, &file);
    if (!out) return {};
    double quality = 0.5;
    sf_command(out, SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof quality);
    std::vector<float> mixed;
    for (size_t i = 0; i < sound.left.size(); i++) mixed.push_back(sound.left[i]), mixed.push_back(sound.right[i]);
    // The encoder keeps whole blocks on the stack: small ones only.
    constexpr size_t block = 4096;
    for (size_t at = 0; at < sound.left.size(); at += block) {
        sf_writef_float(out, &mixed[at * 2], static_cast<sf_count_t>(std::min(block, sound.left.size() - at)));
    }
    // Closing writes the last pages, so it has to come before they are renumbered.
    sf_close(out);
    SetStreamNumber(bytes, 1);
    return bytes;
}

// Takes in the words in order, with those of groups by recursion, but not the recipe's file or
// line: a recipe that moves finds its cached bytes again.
void AddWords(Hash& key, const Words& words) {
    for (const Word& word : words) {
        key.Add(word.isGroup ? "(" : word.text);
        AddWords(key, word.group);
    }
}

}  // namespace

void BakeSounds(Workshop& workshop) {
    RecipeBook book;
    std::vector<std::string> problems;
    book.Read(workshop.assets, ".sounds", problems);
    for (const std::string& problem : problems) workshop.Report(problem);
    // This holds for the whole process, so it is set before the threads start. A missing sound
    // font is told by the RecipeError below instead.
    for (const int level : {FLUID_ERR, FLUID_WARN, FLUID_INFO, FLUID_DBG})
        fluid_set_log_function(level, nullptr, nullptr);
    workshop.ForEach(
        book.All().size(),
        [&](size_t i) {
            const Recipe& recipe = book.All()[i];
            Hash key = workshop.NewKey();
            AddWords(key, recipe.words);
            const std::string bytes = workshop.Cached(key, [&]() -> std::string {
                try {
                    const Score score = ReadScore(recipe);
                    Sound sound = Play(score);
                    if (sound.left.empty())
                        throw RecipeError(recipe.line, "the sound font is missing; tools/setup installs it");
                    if (score.isLoop) {
                        Loop(sound, score.seconds);
                    } else {
                        Trim(sound);
                    }
                    Level(sound, score);
                    return Encode(sound);
                } catch (const RecipeError& error) {
                    // The empty result that follows is not cached, so the next full run tries this
                    // recipe again.
                    workshop.Report(Format("{0}/{1}:{2}: {3}", workshop.assets, recipe.file, error.line, error.what()));
                    return {};
                }
            });
            if (!bytes.empty()) workshop.Put(recipe.name + ".ogg", bytes);
        },
        "Sounds baked");
}
