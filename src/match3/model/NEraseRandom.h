#pragma once

#include <span>
#include <utility>

// Chance on the board that a replay repeats: one sequence for all generators, shuffles, placements and weighted
// choices, so that a play repeats from its seed. The number and order of draws are part of the rules; what need not
// repeat draws elsewhere.
class NEraseRandom {
public:
    // Replays, tests and mass runs begin from a known place. Without it the first draw of the process seeds from
    // the clock, and the sequence runs on from play to play.
    static void SetSeed(int seed);

    static int Range(int min, int max);  // both ends included

    // `count` entries at random places become true.
    static void RandomPut(std::span<bool> entries, int count);

    template <class List>
    static void ArrayShuffle(List& list) {
        for (int i = static_cast<int>(std::size(list)) - 1; i >= 0; --i) {
            using std::swap;
            swap(list[i], list[Range(0, i)]);
        }
    }

    template <class List>
    static auto RandomElement(const List& list) {
        return list[Range(0, static_cast<int>(std::size(list)) - 1)];
    }

    // One weight for each entry; when the draw reaches none, the last entry.
    template <class List>
    static auto RandomElementByWeight(const List& list, std::span<const int> weights) {
        const int index = IndexByWeight(weights);
        return list[index >= 0 ? index : static_cast<int>(std::size(list)) - 1];
    }

private:
    static int IndexByWeight(std::span<const int> weights);
};
