#pragma once

#include <cstdint>
#include <utility>
#include <vector>

// For old callers; new code draws from engine/base/Random.h. A random source of its own: the same seed gives the same
// values.
class SeededRandom {
public:
    SeededRandom();  // seeded by the clock
    explicit SeededRandom(int seed) : state(static_cast<std::uint32_t>(seed)) {}

    int Next();                  // 0 to 2^31 - 2
    int Next(int max);           // 0 to max - 1
    int Next(int min, int max);  // min to max - 1
    double NextDouble();         // in [0, 1)

private:
    std::uint64_t Bits();
    std::uint64_t state;
};

// A source for whatever need not repeat.
class NRandom {
public:
    static int NextRandom() { return random.Next(); }
    static int NextRandom(int max) { return random.Next(max); }
    static int NextRandom(int min, int max) { return random.Next(min, max); }
    static double NextDouble() { return random.NextDouble(); }

private:
    static inline SeededRandom random;
};

// A second one, with its own shuffle. Not to be mixed up with GameUtils::ArrayShuffle, which moves every element.
class NGameUtils {
public:
    static int NextRandom(int max) { return rng.Next(max); }
    static int NextRandom(int min, int max) { return rng.Next(min, max); }
    static double NextDouble() { return rng.NextDouble(); }

    template <class T>
    static void Shuffle(std::vector<T>& list) {
        for (int n = static_cast<int>(list.size()); n > 1;) {
            const int k = rng.Next(n);
            --n;
            std::swap(list[k], list[n]);
        }
    }

private:
    static inline SeededRandom rng;
};
