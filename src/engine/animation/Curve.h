#pragma once

#include <string_view>
#include <vector>

#include "engine/template/TemplateType.h"

// A value over time, given by keys. Before the first and behind the last key it stands still.
class Curve {
public:
    struct Key {
        float time = 0, value = 0;
        float in = 0, out = 0;  // slopes at the key
    };

    Curve() = default;
    explicit Curve(std::vector<Key> keys);  // in any order

    // "0:0 0.2:1.1 0.25:1", smooth by default. In front may stand "linear", "steps", or "round" for one that begins
    // anew at its end and is smooth there too. Empty when it worked.
    static std::string Parse(std::string_view text, Curve& curve);

    float At(float time) const;
    float LastTime() const { return keys.empty() ? 0 : keys.back().time; }
    bool IsEmpty() const { return keys.empty(); }

private:
    std::vector<Key> keys;  // by time
    bool hasSteps = false;
};

template <>
struct TemplateValue<Curve> {
    static std::string Parse(Curve& value, std::string_view text, const TemplateScope&) {
        return Curve::Parse(text, value);
    }
};
