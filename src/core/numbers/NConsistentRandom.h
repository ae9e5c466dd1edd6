#pragma once

#include <cmath>

// For the features that began with it; what must repeat takes NSubtractiveRandom. Its sequence depends on nothing but
// its seed: the same on every device.
class NConsistentRandom {
public:
    explicit NConsistentRandom(int seed) : seed(static_cast<unsigned>(seed)) {}
    void SetSeed(int newSeed) { seed = static_cast<unsigned>(newSeed); }

    double Random() {  // in [0, 1)
        const double x = std::abs(std::sin(static_cast<double>(static_cast<int>(seed++))) * 10000.0);
        return x - std::trunc(x);
    }
    int Range(int min, int max) {  // both ends included
        return min + static_cast<int>(Random() * (static_cast<double>(max) - min + 1));
    }

private:
    unsigned seed;  // of the next draw; wraps around
};
