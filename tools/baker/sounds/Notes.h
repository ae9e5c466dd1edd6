#pragma once

#include <string>
#include <vector>

struct Recipe;

// What the synthesizer is told, and when.
struct SoundEvent {
    enum Kind { Release, Bend, Strike };  // at the same moment in this order
    double seconds = 0;
    Kind kind = Strike;
    int channel = 0, key = 0;
    int value = 0;  // of a strike its force, of a bend the wheel; 0 to 127 and 0 to 16383
    int line = 0;   // of the recipe
};

struct SoundChannel {
    std::string name;  // the instrument's
    int program = 0;
    float volume = 1;  // brings the instrument to the level of all others
    bool isDrums = false;
    float pan = 0;  // -1 left to 1 right
};

struct Score {
    std::vector<SoundEvent> events;
    std::vector<SoundChannel> channels;
    double seconds = 0;    // up to the end of the last note
    float volume = 1;      // beside other sounds
    float reverb = 0.25f;  // how much of it is mixed in
    float pace = 1;        // at which the game plays it: then it sounds as written
    bool isLoop = false;   // what still sounds at the end is laid over the beginning
};

// Semitones that the pitch wheel reaches to each side.
constexpr int bendRange = 24;

// Reads the notes of a recipe. Throws RecipeError.
Score ReadScore(const Recipe& recipe);

std::vector<std::string> Instruments(), Drums();  // their names
