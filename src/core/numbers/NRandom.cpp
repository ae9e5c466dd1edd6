/*
 * Draws random numbers from one 64-bit state, which moves by a fixed step and is then scrambled
 * for the result. The integer draws go through NextDouble, so each uses up one step.
 */
#include "core/numbers/NRandom.h"

#include <chrono>

SeededRandom::SeededRandom()
    : state(static_cast<std::uint64_t>(std::chrono::system_clock::now().time_since_epoch().count()) ^
            reinterpret_cast<std::uintptr_t>(this)) {}  // two made in the same tick differ

std::uint64_t SeededRandom::Bits() {  // splitmix64
    std::uint64_t bits = state += 0x9E3779B97F4A7C15u;
    bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9u;
    bits = (bits ^ bits >> 27) * 0x94D049BB133111EBu;
    return bits ^ bits >> 31;
}

int SeededRandom::Next() { return Next(0x7FFFFFFF); }
int SeededRandom::Next(int max) { return Next(0, max); }
int SeededRandom::Next(int min, int max) {
    // NextDouble stays below 1, so max is left out, and equal bounds give min.
    return min + static_cast<int>(NextDouble() * (static_cast<double>(max) - min));
}
// Keeps the upper 53 bits, as many as a double holds exactly, so the largest result is 1 - 2^-53.
double SeededRandom::NextDouble() { return static_cast<double>(Bits() >> 11) * 0x1p-53; }
