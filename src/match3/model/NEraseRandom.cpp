#include "match3/model/NEraseRandom.h"

#include <algorithm>
#include <chrono>

#include "core/NConsistentRandom.h"

namespace {

NConsistentRandom& Source() {
    static NConsistentRandom source([] {
        const auto now = std::chrono::system_clock::now().time_since_epoch();
        return static_cast<int>(std::chrono::duration_cast<std::chrono::milliseconds>(now).count() % 1000);
    }());
    return source;
}

}  // namespace

void NEraseRandom::SetSeed(int seed) { Source().SetSeed(seed); }

int NEraseRandom::Range(int min, int max) { return Source().Range(min, max); }

void NEraseRandom::RandomPut(std::span<bool> entries, int count) {
    const int size = static_cast<int>(entries.size());
    for (int i = 0; i < size; ++i) entries[i] = i < count;
    if (count < size) ArrayShuffle(entries);
}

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
