#pragma once

#include <array>

// Chance that must repeat, also in new code: Knuth's subtractive method. The same seed gives the same numbers on every
// device and in every version of the game, for what players must find again.
class NSubtractiveRandom {
public:
    explicit NSubtractiveRandom(int seed);
    int Next(int minValue, int maxValue);  // minValue to maxValue - 1

private:
    int Draw();  // 0 to 2^31 - 2

    std::array<int, 56> entries{};  // the first one is not used
    int inext = 0, inextp = 21;
};
