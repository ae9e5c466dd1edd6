/*
 * Finds embedding levels with FriBidi, after two cheaper tests that let purely left-to-right text
 * return early.
 */
#include "engine/text/Directions.h"

#include <algorithm>
#include <fribidi/fribidi.h>

std::vector<signed char> FindDirections(std::u32string_view text) {
    constexpr char32_t firstHebrew = 0x590;  // what lies before it runs from left to right
    if (std::ranges::none_of(text, [](char32_t c) { return c >= firstHebrew; })) return {};
    const auto length = static_cast<FriBidiStrIndex>(text.size());
    const std::vector<FriBidiChar> characters(text.begin(), text.end());
    std::vector<FriBidiCharType> types(text.size());
    fribidi_get_bidi_types(characters.data(), length, types.data());
    // Digits are not strong, so Arabic digits alone do not count as running backward.
    const auto isBackward = [](FriBidiCharType type) { return FRIBIDI_IS_STRONG(type) && FRIBIDI_IS_RTL(type); };
    if (std::ranges::none_of(types, isBackward)) return {};

    // Other letters are the game's own, or a sentence around a name.
    const bool hasForward = std::ranges::find(types, FRIBIDI_TYPE_LTR) != types.end();
    // Latin "ab" followed by two Hebrew letters gives 0,0,1,1. Hebrew letters alone give 1
    // throughout, and European digits among them 2.
    FriBidiParType whole = hasForward ? FRIBIDI_PAR_LTR : FRIBIDI_PAR_RTL;
    std::vector<FriBidiBracketType> brackets(text.size());
    fribidi_get_bracket_types(characters.data(), length, types.data(), brackets.data());
    std::vector<FriBidiLevel> depths(text.size());
    // FriBidi returns zero on failure, and the text is then treated as left to right.
    if (!fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), length, &whole, depths.data())) return {};
    return depths;
}
