/*
 * Maps the passed share of a change to the share that is done, by one formula for each kind.
 * Nothing is stored between calls. The time is not clamped in general, so callers keep it within 0
 * to 1. The InOut kinds join two mirrored halves that meet at 0.5.
 */
#include "engine/animation/Easing.h"

#include "engine/base/Math.h"

static float BounceOut(float t) {
    constexpr float strength = 7.5625f, width = 2.75f;
    // The strength is the width squared, so each arc reaches exactly 1 where the next begins. For
    // 0.5 the second arc gives 0.125 * 0.125 + 0.75 = 0.765625.
    if (t < 1 / width) return strength * t * t;
    const float center = t < 2 / width ? 1.5f : t < 2.5f / width ? 2.25f : 2.625f;
    const float height = t < 2 / width ? 0.75f : t < 2.5f / width ? 0.9375f : 0.984375f;
    t -= center / width;
    return strength * t * t + height;
}

float Eased(Easing kind, float t, float amount) {
    const float rest = 1 - t;
    switch (kind) {
        case Easing::Linear:
            return t;
        case Easing::InSine:
            return 1 - std::cos(t * pi / 2);
        case Easing::OutSine:
            return std::sin(t * pi / 2);
        case Easing::InOutSine:
            return (1 - std::cos(t * pi)) / 2;
        case Easing::InQuad:
            return t * t;
        case Easing::OutQuad:
            return 1 - rest * rest;
        case Easing::InOutQuad:
            return t < 0.5f ? 2 * t * t : 1 - 2 * rest * rest;
        case Easing::InCubic:
            return t * t * t;
        case Easing::OutCubic:
            return 1 - rest * rest * rest;
        case Easing::InOutCubic:
            return t < 0.5f ? 4 * t * t * t : 1 - 4 * rest * rest * rest;
        case Easing::InBack:
            return t * t * ((amount + 1) * t - amount);
        case Easing::OutBack:
            return 1 - rest * rest * ((amount + 1) * rest - amount);
        case Easing::InOutBack: {
            const float wide = amount * 1.525f, x = 2 * t, y = 2 * rest;
            return t < 0.5f ? x * x * ((wide + 1) * x - wide) / 2 : 1 - y * y * ((wide + 1) * y - wide) / 2;
        }
        case Easing::OutElastic:
            // The ends are returned as they are, since at 1 the wave would still be about 0.0005
            // off.
            return t <= 0 || t >= 1 ? t : std::pow(2.0f, -10 * t) * std::sin((t - 0.075f) * 2 * pi / 0.3f) + 1;
        case Easing::OutBounce:
            return BounceOut(t);
        case Easing::OutFlash: {
            const float flashes = std::max(1.0f, std::ceil(amount)), at = t * flashes;
            // The limit keeps time 1 in the last round. With 2 flashes, 0.25 gives 0.75, 0.75
            // gives 0.25, and 1 gives 0.
            const int round = std::min(static_cast<int>(at), static_cast<int>(flashes) - 1);
            const float part = at - static_cast<float>(round), eased = 1 - (1 - part) * (1 - part);
            return round % 2 == 0 ? eased : 1 - eased;
        }
    }
    return t;
}
