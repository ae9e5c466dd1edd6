#include "Mastering.h"

#include <algorithm>
#include <cmath>

namespace {

void Loop(Sound& sound, double seconds) {
    const size_t length = static_cast<size_t>(std::lround(seconds * Sound::rate));
    for (std::vector<float>* side : {&sound.left, &sound.right}) {
        for (size_t i = length; i < side->size(); i++) (*side)[(i - length) % length] += (*side)[i];
        side->resize(length);
    }
}

float Peak(const Sound& sound, size_t i) { return std::max(std::abs(sound.left[i]), std::abs(sound.right[i])); }

// Without the silence around it, and with ends that can't click.
void Trim(Sound& sound) {
    constexpr float silence = 0.0012f;
    size_t from = 0, to = sound.left.size();
    while (from < to && Peak(sound, from) < silence) from++;
    while (to > from && Peak(sound, to - 1) < silence) to--;
    from -= std::min<size_t>(from, 32);
    const size_t length = to - from, rise = std::min<size_t>(32, length),
                 fall = std::min<size_t>(Sound::rate / 12, length / 2);
    for (std::vector<float>* side : {&sound.left, &sound.right}) {
        *side = std::vector<float>(side->begin() + static_cast<long>(from), side->begin() + static_cast<long>(to));
        for (size_t i = 0; i < rise; i++) (*side)[i] *= static_cast<float>(i) / static_cast<float>(rise);
        for (size_t i = 0; i < fall; i++) (*side)[length - 1 - i] *= static_cast<float>(i) / static_cast<float>(fall);
    }
}

// Brings the loudest moment of all sounds to the same level, half way between headphones and a phone's loudspeaker; of
// music, that runs behind them, the mean.
void Level(Sound& sound, const Score& score) {
    constexpr double music = -22, sounds = -16.5;
    const Loudness heard = Measure(sound);
    const double lift = score.isLoop ? music - heard.whole : sounds - (heard.loudest + heard.onPhone) / 2;
    const float factor = score.volume * static_cast<float>(std::pow(10, lift / 20));
    // Peaks above the knee are bent, never cut.
    const auto bent = [](float value) {
        constexpr float knee = 0.7f;
        const float over = std::abs(value) - knee;
        return over <= 0 ? value : std::copysign(knee + (0.97f - knee) * std::tanh(over / (0.97f - knee)), value);
    };
    for (std::vector<float>* side : {&sound.left, &sound.right}) {
        for (float& value : *side) value = bent(value * factor);
    }
}

}  // namespace

Sound Mastered(Sound sound, const Score& score) {
    if (score.isLoop)
        Loop(sound, score.seconds * score.pace);
    else
        Trim(sound);
    Level(sound, score);
    return sound;
}
