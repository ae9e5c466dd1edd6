/*
 * Compares two names from the front, a run of digits in both as one number and the rest character
 * by character.
 */
#include "engine/base/CountingOrder.h"

#include <algorithm>

#include "engine/base/Text.h"

static std::string_view LeadingDigits(std::string_view text) {
    return text.substr(0, std::min(text.find_first_not_of("0123456789"), text.size()));
}

bool ComesBefore(std::string_view a, std::string_view b) {
    while (!a.empty() && !b.empty()) {
        const std::string_view x = LeadingDigits(a), y = LeadingDigits(b);
        unsigned long long from = 0, to = 0;
        if (ParseNumber(x, from) && ParseNumber(y, to)) {
            if (from != to) return from < to;
            a.remove_prefix(x.size());
            b.remove_prefix(y.size());
        } else {
            if (a.front() != b.front()) return a.front() < b.front();
            a.remove_prefix(1);
            b.remove_prefix(1);
        }
    }
    // At least one is used up: "level" comes before "level_1", while neither of "a07" and "a7"
    // comes before the other.
    return a.size() < b.size();
}
