/*
 * Turns key text into sorted keys with slopes, and evaluates the curve between them. Parse does
 * the work once: the constructor sorts, then a slope is set for both sides of a key, so At has
 * only to find the two neighbours and blend them. The slopes depend on sorted neighbours and so
 * must follow the sorting.
 */
#include "engine/animation/Curve.h"

#include <algorithm>

Curve::Curve(std::vector<Key> given) : keys(std::move(given)) {
    // Stable, so of two keys at one time the one written later stays behind and sets the value
    // from that time on.
    std::stable_sort(keys.begin(), keys.end(), [](const Key& a, const Key& b) { return a.time < b.time; });
}

static float Slope(const Curve::Key& a, const Curve::Key& b) {
    return b.time > a.time ? (b.value - a.value) / (b.time - a.time) : 0;
}

std::string Curve::Parse(std::string_view text, Curve& curve) {
    bool isLinear = false, hasSteps = false, isRound = false;
    std::vector<Key> keys;
    for (const auto word : Split(text, ' ')) {
        if (word.empty()) continue;
        if (keys.empty() && word == "linear") {
            isLinear = true;
        } else if (keys.empty() && word == "steps") {
            hasSteps = true;
        } else if (keys.empty() && word == "round") {
            isRound = true;
        } else {
            // A word without a colon ends the parse before the curve is touched, so a failed parse
            // leaves the old one.
            const size_t colon = std::min(word.find(':'), word.size());
            Key key;
            if (colon == word.size() || !ParseNumber(word.substr(0, colon), key.time) ||
                !ParseNumber(word.substr(colon + 1), key.value))
                return "keys like \"0:0 0.5:1\"";
            keys.push_back(key);
        }
    }
    curve = Curve(std::move(keys));
    curve.hasSteps = hasSteps;
    auto& sorted = curve.keys;
    const size_t last = sorted.empty() ? 0 : sorted.size() - 1;
    const bool isJoined = isRound && last > 0;
    for (size_t i = 0; i < sorted.size(); ++i) {
        const float before = i > 0      ? Slope(sorted[i - 1], sorted[i])
                             : isJoined ? Slope(sorted[last - 1], sorted[last])
                                        : 0;
        const float behind = i < last ? Slope(sorted[i], sorted[i + 1]) : isJoined ? Slope(sorted[0], sorted[1]) : 0;
        if (isLinear) {
            sorted[i].in = before;
            sorted[i].out = behind;
        } else if (before * behind > 0) {  // flat at every turning point, so that it never overshoots a key
            // "0:0 1:1 2:3" has slopes 1 and 2 around its middle key, which gets 1.5.
            sorted[i].in = sorted[i].out = (before + behind) / 2;
        }
    }
    return "";
}

float Curve::At(float time) const {
    if (keys.empty()) return 0;
    if (time <= keys.front().time) return keys.front().value;
    if (time >= keys.back().time) return keys.back().value;
    const auto next =
        std::upper_bound(keys.begin(), keys.end(), time, [](float t, const Key& key) { return t < key.time; });
    const Key &a = next[-1], &b = *next;
    if (hasSteps) return a.value;
    // The length is above 0 even with keys at equal times, as b lies strictly behind the time and
    // a does not.
    const float length = b.time - a.time, t = (time - a.time) / length, t2 = t * t, t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * length * a.out + (3 * t2 - 2 * t3) * b.value +
           (t3 - t2) * length * b.in;
}
