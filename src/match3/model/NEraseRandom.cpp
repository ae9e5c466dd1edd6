/*
 * Draws the board's chance from one shared generator, so that a seed repeats the whole sequence.
 */
#include "match3/model/NEraseRandom.h"

#include "core/numbers/NConsistentRandom.h"
#include "engine/device/Clock.h"

namespace {

NConsistentRandom& Source() {
    static NConsistentRandom source(static_cast<int>(Clock::UtcMs() % 1000));
    return source;
}

}  // namespace

void NEraseRandom::SetSeed(int seed) { Source().SetSeed(seed); }

int NEraseRandom::Range(int min, int max) { return Source().Range(min, max); }

// Marks the first `count` entries, then shuffles; a count that covers all entries makes no draw.
void NEraseRandom::RandomPut(std::span<bool> entries, int count) {
    const int size = static_cast<int>(entries.size());
    for (int i = 0; i < size; ++i) entries[i] = i < count;
    if (count < size) ArrayShuffle(entries);
}

// Takes each weight off the draw in turn: with weights 2, 3, 5 a draw of 4 leaves 2 after the
// first and picks index 1.
int NEraseRandom::IndexByWeight(std::span<const int> weights) {
    long long total = 0;
    for (const int weight : weights) total += weight;
    auto draw = static_cast<float>(Source().Random() * static_cast<double>(total));
    for (size_t i = 0; i < weights.size(); ++i) {
        const auto weight = static_cast<float>(weights[i]);
        if (draw < weight) return static_cast<int>(i);
        draw -= weight;
    }
    return -1;
}
