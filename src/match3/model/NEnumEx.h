#pragma once

#include "engine/base/Enum.h"

namespace NEnumEx {

// What editors show for a member: its label, or its name when it has none. Labels come from a function
// LabelOf(member) beside the enumeration.
template <class E>
std::string ToLabel(E value) {
    if constexpr (requires { LabelOf(value); }) {
        const std::string_view label = LabelOf(value);
        if (!label.empty()) return std::string(label);
    }
    return ToText(value);
}

}  // namespace NEnumEx
