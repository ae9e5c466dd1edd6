/*
 * Picks a box's wood effect by its woodColor, from 1 for blue to 6 for purple; others are clamped,
 * and other elements count as 1.
 */
#include "match3/rules/NPredefinedAnim.h"

std::string_view NPredefinedAnim::WoodFx(const NEraseElement& box) {
    static constexpr std::array<std::string_view, 6> effects{"fx_wood_1_blue",  "fx_wood_1_yellow", "fx_wood_1_white",
                                                             "fx_wood_1_green", "fx_wood_1_red",    "fx_wood_1_purple"};
    const auto* colored = dynamic_cast<const NEraseColorBoxElement*>(&box);
    return effects[std::clamp(colored ? colored->woodColor : 1, 1, 6) - 1];
}
