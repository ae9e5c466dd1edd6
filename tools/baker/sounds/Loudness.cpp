/*
 * Measures a sound by the energy that is left after filtering. Measure weighs both sides as the
 * ear does, then takes the mean and the loudest window, and repeats this on copies without the
 * lows. The filters work in place, so whatever is needed again must be copied first.
 */
#include "Loudness.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

using Samples = std::vector<double>;

// A filter of second order, whose factors are already divided by a0.
struct Filter {
    double b0, b1, b2, a1, a2;

    // Starts from silence. The old input must be kept in x1 before the output overwrites the
    // sample.
    void Run(Samples& samples) const {
        double x1 = 0, x2 = 0, y1 = 0, y2 = 0;
        for (double& sample : samples) {
            const double y = b0 * sample + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
            x2 = x1, x1 = sample, y2 = y1, y1 = y;
            sample = y;
        }
    }
};

// `frequency`: as a part of the sample rate.
Filter Above(double frequency, double sharpness = std::numbers::sqrt2 / 2) {
    // Numerator factors of 1, -2 and 1 add up to 0, so a constant offset vanishes, while the
    // highest frequencies pass at full strength.
    const double k = std::tan(std::numbers::pi * frequency), a0 = 1 + k / sharpness + k * k;
    return {1 / a0, -2 / a0, 1 / a0, 2 * (k * k - 1) / a0, (1 - k / sharpness + k * k) / a0};
}

// The ear's weighting, as broadcasters measure loudness (ITU-R BS.1770): the head lifts what is high.
void Weigh(Samples& samples, double rate) {
    constexpr double hertz = 1681.974450955533, sharpness = 0.7071752369554196;
    // Worked out from the rate, as the pace may change it. The shelf leaves the lows alone and
    // lifts the highs by about 4 decibels.
    const double k = std::tan(std::numbers::pi * hertz / rate), a0 = 1 + k / sharpness + k * k;
    const double top = std::pow(10, 3.999843853973347 / 20), middle = std::pow(top, 0.4996667741545416);
    const Filter head{(top + middle * k / sharpness + k * k) / a0, 2 * (k * k - top) / a0,
                      (top - middle * k / sharpness + k * k) / a0, 2 * (k * k - 1) / a0,
                      (1 - k / sharpness + k * k) / a0};
    head.Run(samples);
    Above(38.13547087602444 / rate, 0.5003270373238773).Run(samples);
}

// The floor keeps silence finite, at about -120.7.
double Decibels(double power) { return 10 * std::log10(std::max(power, 1e-12)) - 0.691; }

// The sides are added, not averaged: the same signal on both counts twice, which is 3 decibels
// more.
double Mean(const std::vector<Samples>& sides) {
    double sum = 0;
    for (const Samples& side : sides)
        for (const double sample : side) sum += sample * sample;
    return sum / static_cast<double>(std::max<size_t>(sides[0].size(), 1));
}

double Loudest(const std::vector<Samples>& sides) {
    // A sound shorter than a tenth of a second is its own window, so silence doesn't thin it out.
    const size_t length = sides[0].size(),
                 window = std::clamp<size_t>(Sound::rate / 10, 1, std::max<size_t>(length, 1));
    double loudest = 0, sum = 0;
    for (size_t i = 0; i < length; i++) {
        for (const Samples& side : sides) {
            sum += side[i] * side[i];
            if (i >= window) sum -= side[i - window] * side[i - window];
        }
        loudest = std::max(loudest, sum / static_cast<double>(window));
    }
    return loudest;
}

}  // namespace

Loudness Measure(const Sound& sound) {
    std::vector<Samples> sides{{sound.left.begin(), sound.left.end()}, {sound.right.begin(), sound.right.end()}};
    // At a pace of 1.5, what was recorded at 1000 Hz is heard at 1500, so the filters must count
    // with 66150 samples a second.
    const double rate = Sound::rate * sound.pace;
    for (Samples& side : sides) Weigh(side, rate);
    const auto above = [&](double hertz) {
        auto filtered = sides;
        for (Samples& side : filtered) {
            // Two passes make the cut steeper, so less of what lies below leaks into the parts
            // above.
            for (int i = 0; i < 2; i++) Above(hertz / rate).Run(side);
        }
        return filtered;
    };
    // Silence gives parts of 0 instead of a division by zero. The parts are differences: if 70%
    // lies above 250 Hz and 20% above 2000, the middle has 50%.
    const double whole = Mean(sides), divisor = std::max(whole, 1e-12);
    const double above250 = Mean(above(250)), above2000 = Mean(above(2000)), above6000 = Mean(above(6000));
    return {.whole = Decibels(whole),
            .loudest = Decibels(Loudest(sides)),
            .onPhone = Decibels(Loudest(above(300))),
            .low = (whole - above250) / divisor,
            .middle = (above250 - above2000) / divisor,
            .high = (above2000 - above6000) / divisor,
            .shrill = above6000 / divisor};
}
