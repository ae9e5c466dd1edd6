/*
 * Draws repeatable numbers from a table of 55 entries, which the constructor fills from the seed
 * and then stirs four times. Each draw takes the difference of two entries 21 places apart and
 * stores it over the first, so every draw changes later ones. Next scales the draw to the caller's
 * range.
 */
#include "core/numbers/NSubtractiveRandom.h"

#include <cstdlib>
#include <limits>

static constexpr int MBIG = 2147483647;

// Brought back from below 0. A large seed makes it overflow, and must do so in the same way everywhere.
static int Difference(int a, int b) {
    const int difference = static_cast<int>(static_cast<unsigned>(a) - static_cast<unsigned>(b));
    return difference < 0 ? difference + MBIG : difference;
}

NSubtractiveRandom::NSubtractiveRandom(int seed) {
    // The smallest int has no positive counterpart, so MBIG stands in for it. Seeds 5 and -5 give
    // the same numbers.
    int last = 161803398 - (seed == std::numeric_limits<int>::min() ? MBIG : std::abs(seed));
    entries[55] = last;
    int next = 1;
    for (int i = 1; i < 55; ++i) {
        int& entry = entries[21 * i % 55];
        entry = next;
        next = Difference(last, next);
        last = entry;
    }
    for (int round = 0; round < 4; ++round)
        for (int i = 1; i < 56; ++i) entries[i] = Difference(entries[i], entries[1 + (i + 30) % 55]);
}

int NSubtractiveRandom::Draw() {
    inext = inext % 55 + 1;
    inextp = inextp % 55 + 1;
    int drawn = Difference(entries[inext], entries[inextp]);
    // A draw must stay below MBIG, or Next could return maxValue itself.
    if (drawn == MBIG) --drawn;
    return entries[inext] = drawn;
}

int NSubtractiveRandom::Next(int minValue, int maxValue) {
    const double range = static_cast<double>(maxValue) - minValue;
    return minValue + static_cast<int>(Draw() * (1.0 / MBIG) * range);
}
