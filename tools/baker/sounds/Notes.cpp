/*
 * Turns the words of a recipe into a score: voices, and events timed in seconds. Reader takes the
 * words in order, and what they set holds for the notes behind them. An instrument opens a new
 * voice that starts again at beat 0, so voices written one after another sound together. When all
 * words are read, the ends of ringing notes are corrected and the events sorted, in this order.
 * The tables of instruments and drums also supply the lists of names.
 */
#include "Notes.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "baker/Recipes.h"
#include "engine/base/Text.h"

namespace {

// A ring of 0 means that the note stops where its written length ends.
struct Instrument {
    int program;
    double ring;   // seconds for which a struck or plucked note sounds on by itself
    int level;     // how loud it is by itself, as "bake --listen instruments" says: it is brought to that of all others
    int loss = 0;  // decibels that it loses with each octave above c5
};

// The glockenspiel is shrill below c7 unless others play along.
const std::map<std::string_view, Instrument> instruments = {
    {"piano", {0, 0, -30}},       {"celesta", {8, 2, -31}},      {"glockenspiel", {9, 2.5, -30}},
    {"musicbox", {10, 2, -36}},   {"vibraphone", {11, 2, -30}},  {"marimba", {12, 1.2, -29}},
    {"xylophone", {13, 1, -34}},  {"bells", {14, 3, -27}},       {"dulcimer", {15, 2, -32}},
    {"accordion", {21, 0, -33}},  {"guitar", {24, 1.5, -30, 4}}, {"bass", {32, 0, -26}},
    {"cello", {42, 0, -28}},      {"pizzicato", {45, 1, -33}},   {"harp", {46, 2.5, -30, 5}},
    {"timpani", {47, 2, -29}},    {"strings", {48, 0, -30}},     {"choir", {52, 0, -31}},
    {"trumpet", {56, 0, -27}},    {"tuba", {58, 0, -26}},        {"horn", {60, 0, -24}},
    {"oboe", {68, 0, -26}},       {"bassoon", {70, 0, -28}},     {"clarinet", {71, 0, -28}},
    {"flute", {73, 0, -28}},      {"whistle", {78, 0, -24}},     {"ocarina", {79, 0, -24}},
    {"kalimba", {108, 1.5, -31}}, {"bell", {112, 2, -28}},       {"steeldrum", {114, 1, -30}},
    {"woodblock", {115, 1, -38}}, {"taiko", {116, 2, -31}},      {"tom", {117, 2, -32}},
    {"cymbal", {119, 0, -36}},    {"breath", {121, 0, -26}},     {"sea", {122, 0, -30}},
};

struct Drum {
    int key, level;  // the same of a drum, which is struck harder or softer for it: they share one volume
};
constexpr int drumLevel = -33;
const std::map<std::string_view, Drum> drums = {
    {"kick", {36, -26}},     {"rim", {37, -35}},        {"snare", {38, -32}},    {"clap", {39, -30}},
    {"hat", {42, -36}},      {"openhat", {46, -37}},    {"crash", {49, -33}},    {"ride", {51, -38}},
    {"splash", {55, -34}},   {"tambourine", {54, -29}}, {"cowbell", {56, -36}},  {"bongo", {60, -35}},
    {"lowbongo", {61, -33}}, {"conga", {63, -32}},      {"lowconga", {64, -30}}, {"cabasa", {69, -31}},
    {"maracas", {70, -34}},  {"guiro", {73, -32}},      {"claves", {75, -31}},   {"block", {76, -33}},
    {"lowblock", {77, -33}}, {"triangle", {81, -28}},   {"shaker", {82, -33}},   {"bellchime", {84, -27}},
    {"sticks", {31, -30}},   {"lowtom", {45, -34}},     {"tomtom", {48, -34}},
};

// Since no instrument is softer, the volumes made from this are never above 1. A softer one in the
// table would need a lower level here.
constexpr int evenLevel = -38;  // to which all are brought down: that of the softest

// The factor that brings what has one level to another. Volume and force work by their squares.
float Difference(int wanted, int level) { return std::pow(10.0f, static_cast<float>(wanted - level) / 40); }

// Good for one recipe only: Read moves the score out, and the state of the last voice stays
// behind.
class Reader {
public:
    // Until a word is read, errors point to the recipe itself.
    explicit Reader(const Recipe& recipe) : lastLine(recipe.line) {}

    Score Read(const Words& words) {
        ReadWords(words);
        if (score.events.empty()) Fail("there are no notes");
        // Must come before sorting, as it finds the strike of a release right in front of it.
        EndRinging();
        // At the same moment the kind decides, and events of one kind keep the order in which they
        // were written.
        std::stable_sort(score.events.begin(), score.events.end(), [](const SoundEvent& a, const SoundEvent& b) {
            return a.seconds != b.seconds ? a.seconds < b.seconds : a.kind < b.kind;
        });
        return std::move(score);
    }

private:
    [[noreturn]] void Fail(const std::string& what) const { throw RecipeError(lastLine, what); }

    // Calls itself for brackets. These keep no state of their own: a force or length set inside
    // still holds behind them.
    void ReadWords(const Words& words) {
        for (size_t i = 0; i < words.size(); i++) {
            const Word& word = words[i];
            // Also stored with each strike, not just used for errors.
            lastLine = word.line;
            // Moves on to the next word and takes it, so a branch may call this only once for each
            // number it wants. The value is compared only after it could be parsed.
            const auto number = [&](float least, float most) {
                float value;
                if (++i >= words.size() || !ParseNumber(words[i].text, value) || value < least || value > most) {
                    Fail(Format("'{0}' needs a number from {1} to {2}", word.text, least, most));
                }
                return value;
            };
            if (word.isGroup) {
                ReadWords(word.group);
            } else if (word.text == "tempo") {
                // In beats a minute. Like the bar, it is not set back by a new voice.
                tempo = number(20, 400);
            } else if (word.text == "bar") {
                bar = number(1, 16);
            } else if (word.text == "volume") {
                score.volume = number(1, 200) / 100;
            } else if (word.text == "pace") {
                score.pace = number(0.8f, 1.6f);
            } else if (word.text == "reverb") {
                score.reverb = number(0, 100) / 100;
            } else if (word.text == "loop") {
                score.isLoop = true;
            } else if (word.text == "up") {
                // In semitones. It belongs behind the instrument, because a new voice sets it back
                // to 0.
                transposed = static_cast<int>(number(-48, 48));
            } else if (const auto instrument = instruments.find(word.text); instrument != instruments.end()) {
                const auto& [program, ring, level, loss] = instrument->second;
                StartVoice({.name = word.text, .program = program, .volume = Difference(evenLevel, level)}, ring);
                // Must follow StartVoice, which clears it.
                lossOfOctave = loss;
            } else if (word.text == "drums") {
                StartVoice({.name = word.text, .volume = Difference(evenLevel, drumLevel), .isDrums = true}, 1);
            } else if (score.channels.empty()) {
                // The branches below change the latest voice or add notes to it, so there must be
                // one. Words that work without a voice have to be tested above.
                Fail("'" + word.text + "' stands where an instrument should");
            } else if (word.text == "pan") {
                score.channels.back().pan = number(-100, 100) / 100;
            } else if (word.text == "force") {
                force = number(1, 127);
            } else if (word.text == "each") {
                // In beats, for notes without a '*' of their own.
                length = number(0.01f, 64);
            } else if (word.text == "roll") {
                roll = number(0, 4);
            } else if (word.text == "at") {
                // Counted from the start of the voice. It may go back, so that notes lie over
                // earlier ones; events are therefore not written in order of time.
                beat = number(0, 10000);
            } else if (word.text == "times") {
                const int times = static_cast<int>(number(1, 64));
                if (++i >= words.size() || !words[i].isGroup) Fail("'times' needs notes in brackets");
                // The beat runs on: a group of 2 beats, read 3 times, takes 6. Whatever the group
                // sets carries over into its next round.
                for (int k = 0; k < times; k++) ReadWords(words[i].group);
            } else if (word.text == "|") {
                // The remainder is the distance to the nearest bar line, before or behind. With 4
                // beats to a bar, beat 7.995 gives -0.005 and passes, where fmod would give 3.995.
                // The tolerance allows for lengths such as thirds, whose sums are not exact.
                if (std::abs(std::remainder(beat, bar)) > 0.01) {
                    Fail(Format("the bar in front of '|' ends on beat {0} of {1}", std::fmod(beat, bar), bar));
                }
            } else {
                ReadNote(word.text);
            }
        }
    }

    void StartVoice(SoundChannel channel, double ringing) {
        // The synthesizer knows 16 channels, of which one is the drums'.
        if (score.channels.size() == 15) Fail("there are more than 15 voices");
        score.channels.push_back(channel);
        // The wheel of a new channel has not been moved yet, so hasSlid starts as false.
        beat = 0, length = 1, force = 90, roll = 0, transposed = lossOfOctave = 0, ring = ringing, hasSlid = false;
    }

    // "c5", "f#4", "bb3", "c4+e4+g4" together, "c4~c5" sliding, "-" a rest; with "*2" it lasts two beats, with "!" it
    // is struck harder.
    void ReadNote(std::string_view text) {
        // Kept for messages, as the text is cut down below.
        const std::string whole(text);
        float beats = length, hardness = force;
        // The length is cut off first, so '!' belongs in front of it: "c5!*2".
        if (const size_t star = text.find('*'); star != std::string_view::npos) {
            if (!ParseNumber(text.substr(star + 1), beats) || beats <= 0 || beats > 256) {
                Fail("'" + whole + "': '*' needs a number of beats");
            }
            text = text.substr(0, star);
        }
        // A force of 90 becomes 112.5; 127 is the limit.
        if (text.ends_with('!')) hardness = std::min(hardness * 1.25f, 127.0f), text.remove_suffix(1);
        // At tempo 120, a note of 2 beats on beat 4 lasts from second 2 to second 3.
        const double start = beat * 60 / tempo, end = (beat + beats) * 60 / tempo;
        if (text != "-") {
            const std::vector<std::string_view> keys = Split(text, '+');
            double delay = 0;
            for (const std::string_view key : keys) {
                AddNote(key, whole, start + delay, end, hardness);
                // Notes of a rolled chord start one after another but share their end. At tempo
                // 120, a roll of 0.1 puts 0.05 seconds between them.
                delay += roll * 60 / tempo;
            }
        }
        beat += beats;
        // The longest voice decides. Rests at the end count, ringing doesn't; a loop is cut to
        // this length.
        score.seconds = std::max(score.seconds, end);
    }

    void AddNote(std::string_view text, const std::string& whole, double start, double end, float hardness) {
        // Notes go to the voice that was started last.
        const int channel = static_cast<int>(score.channels.size()) - 1;
        const size_t slide = text.find('~');
        // Without a '~', slide is npos and the whole text is the key.
        const int key = Key(text.substr(0, slide), whole);
        // A kick at -26 is struck with 0.67 of the force to match -33, so 90 becomes 60. Other
        // instruments make up for what they lose above key 72, which is c5: a harp loses 5
        // decibels an octave, so on c6 the factor is 10^(5/40), about 1.33.
        if (score.channels.back().isDrums)
            hardness *= Difference(drumLevel, drums.at(text).level);
        else
            hardness *= Difference(lossOfOctave * std::max(key - 72, 0) / 12, 0);
        if (slide != std::string_view::npos) {
            const int distance = Key(text.substr(slide + 1), whole) - key;
            if (std::abs(distance) > bendRange) Fail("'" + whole + "' slides further than two octaves");
            constexpr int steps = 60;
            // Both ends are included, which makes 61 bends. The first is at the middle, so the
            // note starts on its own pitch even after another slide.
            for (int i = 0; i <= steps; i++) {
                // 8192 is the middle of the wheel. A slide up by the whole bendRange ends at
                // 16383, the highest value of 14 bits, and one down ends at 1. Multiplying before
                // dividing keeps the small steps from being rounded to 0.
                const int wheel = 8192 + distance * 8191 * i / (steps * bendRange);
                score.events.push_back({start + (end - start) * i / steps, SoundEvent::Bend, channel, 0, wheel});
            }
        } else if (hasSlid) {  // the wheel stayed where the slide ended
            score.events.push_back({start, SoundEvent::Bend, channel, 0, 8192});
        }
        hasSlid = slide != std::string_view::npos;
        score.events.push_back(
            {start, SoundEvent::Strike, channel, key, static_cast<int>(std::clamp(hardness, 1.0f, 127.0f)), lastLine});
        // Must stay right behind its strike, since EndRinging pairs them by position. A short note
        // on an instrument that rings is held until the ring is over.
        score.events.push_back({std::max(end, start + ring), SoundEvent::Release, channel, key, 0});
    }

    int Key(std::string_view text, const std::string& whole) const {
        if (score.channels.back().isDrums) {
            const auto drum = drums.find(text);
            if (drum == drums.end()) Fail("there is no drum '" + std::string(text) + "'");
            return drum->second.key;
        }
        // Semitones above c, where an octave begins; that is why a and b have the highest numbers.
        constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7};  // a to g
        int octave = 0, shift = 0;
        if (text.empty() || text[0] < 'a' || text[0] > 'g') Fail("'" + whole + "' is no note or step");
        // Only the second letter can be a flat, so in "bb3" the first b is the note.
        if (text.size() > 1 && (text[1] == '#' || text[1] == 'b')) shift = text[1] == '#' ? 1 : -1;
        const int key = steps[text[0] - 'a'] + shift;
        if (!ParseNumber(text.substr(shift ? 2 : 1), octave) || octave < 0 || octave > 8) {
            Fail("'" + whole + "': an octave from 0 to 8 follows the note");
        }
        // c5 is 0 + 6 * 12 = 72, and "bb3" is 11 - 1 + 4 * 12 = 58, before transposing.
        return key + (octave + 1) * 12 + transposed;
    }

    // A key that is struck again while it still rings is released first, not later, or that would end the new note.
    void EndRinging() {
        std::vector<SoundEvent>& events = score.events;
        std::map<std::pair<int, int>, std::vector<double>> strikes;
        for (const SoundEvent& event : events) {
            if (event.kind == SoundEvent::Strike) strikes[{event.channel, event.key}].push_back(event.seconds);
        }
        // Needed for the binary search below, as 'at' may have gone back in time.
        for (auto& [key, times] : strikes) std::sort(times.begin(), times.end());
        for (size_t i = 1; i < events.size(); i++) {
            SoundEvent& release = events[i];
            if (release.kind != SoundEvent::Release) continue;
            const std::vector<double>& times = strikes[{release.channel, release.key}];
            // The event in front is the strike of this release. The small margin skips that strike
            // itself and others at the same moment.
            const auto next = std::upper_bound(times.begin(), times.end(), events[i - 1].seconds + 1e-6);
            // A harp's c5 struck at 0 seconds would ring until 2.5; struck again at 0.5, it is
            // released at 0.5. A release that comes earlier anyway stays.
            if (next != times.end()) release.seconds = std::min(release.seconds, *next);
        }
    }

    Score score;
    // The beat is counted in beats from the start of the voice, the ring in seconds whatever the
    // tempo.
    double beat = 0, ring = 0;
    float tempo = 120, bar = 4, length = 1, force = 90, roll = 0;
    int transposed = 0, lossOfOctave = 0, lastLine;
    // Whether the latest note of this voice slid, so that the next one must bring the wheel back.
    bool hasSlid = false;
};

}  // namespace

Score ReadScore(const Recipe& recipe) { return Reader(recipe).Read(recipe.words); }

// The names come in alphabetical order, as the map sorts them.
static std::vector<std::string> Names(const auto& map) {
    std::vector<std::string> names;
    for (const auto& [name, value] : map) names.emplace_back(name);
    return names;
}
std::vector<std::string> Instruments() { return Names(instruments); }
std::vector<std::string> Drums() { return Names(drums); }
