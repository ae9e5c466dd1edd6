#pragma once

#include <array>
#include <cstdint>

// Chance for new code: the program's shared random source. The same seed gives the same values on every machine and in
// every build; its whole state can be kept and put back.
class Random {
public:
    using State = std::array<std::uint32_t, 4>;
    static void Seed(std::uint32_t seed);
    static State GetState() { return state; }
    static void SetState(const State& kept) { state = kept; }

    static int Range(int min, int max);        // min to max - 1; min when there is nothing between
    static float Range(float min, float max);  // both included
    static float Value() { return Range(0.0f, 1.0f); }
    static std::uint32_t Bits();

private:
    static State state;
};
