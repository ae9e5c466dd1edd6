/*
 * Turns a seed into four words of shared state, from which each draw makes its next 32 bits.
 */
#include "engine/base/Random.h"

#include <chrono>

static Random::State Seeded(std::uint32_t seed) {
    Random::State state;
    // An all-zero state would stay zero for good; here a word of 0 is followed by 1.
    for (auto& word : state) word = seed = seed * 1812433253u + 1;
    return state;
}

Random::State Random::state =
    Seeded(static_cast<std::uint32_t>(std::chrono::system_clock::now().time_since_epoch().count()));

void Random::Seed(std::uint32_t seed) { state = Seeded(seed); }

std::uint32_t Random::Bits() {  // xorshift128
    std::uint32_t t = state[0] ^ (state[0] << 11);
    t ^= t >> 8;
    state = {state[1], state[2], state[3], state[3] ^ (state[3] >> 19) ^ t};
    return state[3];
}

int Random::Range(int min, int max) {
    if (max <= min) return min;
    // The unsigned width and the 64-bit sum keep ranges wider than an int from overflowing.
    return static_cast<int>(
        min + static_cast<std::int64_t>(Bits() % (static_cast<std::uint32_t>(max) - static_cast<std::uint32_t>(min))));
}

float Random::Range(float min, float max) {
    const float part = static_cast<float>(Bits() & 0x7FFFFF) / 0x7FFFFF;
    return min * (1 - part) + max * part;
}
