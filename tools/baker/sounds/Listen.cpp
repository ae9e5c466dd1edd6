/*
 * Prints one table row per sound: its length, its loudness and how its energy is spread from low
 * to high. Each sound goes the same way, from a recipe through ReadScore and Play to Print, which
 * measures it. The name "instruments" tries the single instruments and drums; another name picks
 * the recipes that begin with it.
 */
#include <cstdio>

#include "Mastering.h"
#include "Synthesizer.h"
#include "baker/Recipes.h"
#include "baker/Workshop.h"

namespace {

void Print(const std::string& name, const Sound& sound) {
    const Loudness heard = Measure(sound);
    // The length comes from the number of samples, so the pace does not change it.
    std::printf("%-34s %5.1f s %6.1f %6.1f %6.1f   %3.0f %3.0f %3.0f %3.0f\n", name.c_str(),
                static_cast<double>(sound.left.size()) / Sound::rate, heard.whole, heard.loudest, heard.onPhone,
                heard.low * 100, heard.middle * 100, heard.high * 100, heard.shrill * 100);
}

// Each note is struck alike.
void PrintNote(const std::string& instrument, const std::string& note) {
    Recipe recipe;
    // The instrument must come first, since starting a voice sets the force back.
    for (const std::string& word : {instrument, std::string("force"), std::string("90"), note})
        recipe.words.push_back({.text = word});
    try {
        Print(instrument + " " + note, Play(ReadScore(recipe)));
    } catch (const RecipeError&) {
        // the instrument does not reach so far
    }
}

}  // namespace

void Listen(const std::string& assets, const std::string& name) {
    std::printf("%-34s %7s %6s %6s %6s   %% below 250, 2000, 6000 Hz, and above\n", "decibels", "length", "mean",
                "peak", "phone");
    if (name == "instruments") {
        for (const std::string& instrument : Instruments())
            for (int octave = 2; octave <= 7; octave++) PrintNote(instrument, "c" + std::to_string(octave));
        for (const std::string& drum : Drums()) PrintNote("drums", drum);
        return;
    }
    RecipeBook book;
    std::vector<std::string> problems;
    book.Read(assets, ".sounds", problems);
    for (const std::string& problem : problems) std::printf("%s\n", problem.c_str());
    for (const Recipe& recipe : book.All()) {
        if (!recipe.name.starts_with(name)) continue;
        const Score score = ReadScore(recipe);
        Print(recipe.name, Mastered(Play(score), score));
        if (score.channels.size() == 1) continue;
        for (int i = 0; i < static_cast<int>(score.channels.size()); i++) {
            // Only events are dropped. The channels stay, so that the numbers in the events still
            // fit. A voice is played without mastering, so its decibels can't be compared with
            // those of the whole.
            Score voice = score;
            std::erase_if(voice.events, [i](const SoundEvent& event) { return event.channel != i; });
            Print("  " + score.channels[i].name, Play(voice));
        }
    }
}
