#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/base/Text.h"

class Text;

// The player's language as the core sees it. NLocalizationManager sets all of this; before, every id shows itself.
struct Localization {
    static inline std::function<std::string(std::string_view id)> text;  // not yet formatted
    static inline std::string language = "EN";
    static inline std::string decimalMark = ".", groupMark = ",";  // of the language's numbers

    // Shows a text, with its number if it has one, on a label, which then follows the player's language.
    static inline std::function<void(Text& label, std::string_view id, std::optional<int> number)> bind;

    template <class... Values>
    static std::string Translate(std::string_view id, const Values&... values) {
        std::string translated = text ? text(id) : std::string();
        if constexpr (sizeof...(values) > 0) translated = Format(translated, values...);
        return translated.empty() ? std::string(id) : translated;
    }
};
