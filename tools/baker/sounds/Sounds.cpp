/*
 * Turns the recipes of the ".sounds" files into Ogg Vorbis files. A recipe's words are read into a
 * score, played, mastered, measured and encoded into a string in memory. The key made of the code
 * and the words is computed first, so that a current target is kept without playing anything. What
 * goes wrong is reported with the place in the recipe and leaves empty bytes, which aren't
 * written.
 */
#include <algorithm>
#include <cstring>
#include <sndfile.h>

#include "Mastering.h"
#include "Synthesizer.h"
#include "baker/Recipes.h"
#include "baker/Workshop.h"
#include "engine/assets/Files.h"
#include "engine/base/Text.h"

namespace {

// The encoder gives each stream a random number. A fixed one keeps the output the same on every run.
void SetStreamNumber(std::string& ogg, uint32_t number) {
    // Walks from page to page and stops where no page begins. A header has 27 bytes, the last of
    // which counts the pieces, and then a byte for the length of each piece. Two pieces of 255 and
    // 10 bytes make a page of 27 + 2 + 265 = 294.
    for (size_t page = 0; page + 27 <= ogg.size() && ogg.compare(page, 4, "OggS") == 0;) {
        const auto byte = [&](size_t at) { return static_cast<unsigned char>(ogg[page + at]); };
        const size_t pieces = byte(26);
        size_t length = 27 + pieces;
        for (size_t i = 0; i < pieces; i++) length += byte(27 + i);
        const auto put = [&](size_t at, uint32_t value) {
            for (int i = 0; i < 4; i++) ogg[page + at + i] = static_cast<char>(value >> (8 * i));
        };
        // The checksum covers its own field as zero, and also the new number: so both are set
        // before it is computed.
        put(14, number), put(22, 0);
        uint32_t check = 0;
        for (size_t i = 0; i < length; i++) {
            // The checksum of Ogg takes the highest bit first, starts at zero and isn't inverted
            // at the end. The usual CRC-32 routines give another result.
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
    // The library writes through these functions into the string. They reach it by the pointer to
    // file, which has to live until sf_close.
    SF_VIRTUAL_IO access{
        .get_filelen = [](void* user) { return static_cast<sf_count_t>(static_cast<File*>(user)->bytes.size()); },
        .seek =
            [](sf_count_t offset, int from, void* user) {
                File& file = *static_cast<File*>(user);
                const size_t start = from == SEEK_SET ? 0 : from == SEEK_CUR ? file.at : file.bytes.size();
                // A negative offset wraps around and the sum comes out right: 10 back from the end
                // of 100 bytes is 90.
                file.at = start + static_cast<size_t>(offset);
                return static_cast<sf_count_t>(file.at);
            },
        .read = [](void*, sf_count_t, void*) { return static_cast<sf_count_t>(0); },
        .write =
            [](const void* data, sf_count_t count, void* user) {
                File& file = *static_cast<File*>(user);
                const size_t end = file.at + static_cast<size_t>(count);
                // Grows only past the end, so that a write after a step back replaces bytes in
                // place.
                if (file.bytes.size() < end) file.bytes.resize(end);
                std::memcpy(&file.bytes[file.at], data, static_cast<size_t>(count));
                file.at = end;
                return count;
            },
        .tell = [](void* user) { return static_cast<sf_count_t>(static_cast<File*>(user)->at); }};
    SF_INFO info{.samplerate = Sound::rate, .channels = 2, .format = SF_FORMAT_OGG | SF_FORMAT_VORBIS};
    SNDFILE* out = sf_open_virtual(&access, SFM_WRITE, &info, &file);
    if (!out) return {};
    double quality = 0.5;
    // Has to come before the first samples; later the encoder is already set up.
    sf_command(out, SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof quality);
    std::vector<float> mixed;
    // Left and right alternate: frame i lies at 2i and 2i + 1. Both sides need the same length.
    for (size_t i = 0; i < sound.left.size(); i++) mixed.push_back(sound.left[i]), mixed.push_back(sound.right[i]);
    // The encoder keeps whole blocks on the stack: small ones only.
    constexpr size_t block = 4096;
    for (size_t at = 0; at < sound.left.size(); at += block) {
        // The last block is shorter: 10000 frames go out as 4096, 4096 and 1808.
        sf_writef_float(out, &mixed[at * 2], static_cast<sf_count_t>(std::min(block, sound.left.size() - at)));
    }
    // Closing writes the last pages, so the stream number can be set only afterwards.
    sf_close(out);
    SetStreamNumber(bytes, 1);
    return bytes;
}

void AddWords(Hash& key, const Words& words) {
    for (const Word& word : words) {
        // The bracket makes a group differ from the same words without one.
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
    const Hash code = workshop.KeyOf("sounds");
    workshop.ForEach(
        book.All().size(),
        [&](size_t i) {
            const Recipe& recipe = book.All()[i];
            // Line and file of the recipe stay out of the key: moving it doesn't change the key.
            Hash key = code;
            AddWords(key, recipe.words);
            const std::string target = recipe.name + ".ogg";
            if (workshop.IsCurrent(target, key)) return workshop.Keep(key);
            const std::string bytes = workshop.Cached(key, [&]() -> std::string {
                try {
                    const Score score = ReadScore(recipe);
                    const Sound sound = Mastered(Play(score), score);
                    constexpr double mostLost = 6;
                    const Loudness heard = Measure(sound);
                    // At 7 between the two measures a sound is refused, at 6 it passes. Loops are
                    // exempt.
                    if (!score.isLoop && heard.loudest - heard.onPhone > mostLost)
                        throw RecipeError(recipe.line, "phones can't play most of it: let higher notes join in");
                    return Encode(sound);
                } catch (const RecipeError& error) {
                    // Caught in here, a bad recipe ends as a report and empty bytes, and no
                    // RecipeError passes through Cached and ForEach.
                    workshop.Report(Format("{0}/{1}:{2}: {3}", workshop.assets, recipe.file, error.line, error.what()));
                    return {};
                }
            });
            // Marked as current only after it is put there. A failed recipe gets no mark for this
            // key.
            if (!bytes.empty()) workshop.Put(target, bytes), workshop.SetCurrent(target, key);
        },
        "Sounds baked");
}
