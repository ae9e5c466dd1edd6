#include "core/text/GivenNames.h"

#include <algorithm>

#include "engine/base/Text.h"

using Range = std::pair<char32_t, char32_t>;

template <size_t count>
static bool IsIn(const Range (&ranges)[count], char32_t c) {
    return std::ranges::any_of(ranges, [c](const Range& range) { return range.first <= c && c <= range.second; });
}

// Blanks of all kinds, line breaks and control characters.
static bool IsBlank(char32_t c) {
    static constexpr Range blanks[]{{0, ' '},         {0x7F, 0xA0},     {0x1680, 0x1680}, {0x2000, 0x200B},
                                    {0x2028, 0x2029}, {0x202F, 0x202F}, {0x205F, 0x205F}, {0x3000, 0x3000}};
    return IsIn(blanks, c);
}

// What turns the direction of all that follows, or is not there to be seen.
static bool IsHidden(char32_t c) {
    static constexpr Range hidden[]{{0x200E, 0x200F}, {0x202A, 0x202E}, {0x2060, 0x206F}, {0xFEFF, 0xFEFF}};
    return IsIn(hidden, c);
}

// What belongs to the character before it, such as accents and vowel signs.
static bool IsPart(char32_t c) {
    static constexpr Range parts[]{{0x300, 0x36F},   {0x591, 0x5BD},   {0x64B, 0x65F},   {0x900, 0x903},
                                   {0x93A, 0x94F},   {0xE31, 0xE31},   {0xE34, 0xE3A},   {0xE47, 0xE4E},
                                   {0x200C, 0x200C}, {0x20D0, 0x20FF}, {0x3099, 0x309A}, {0xFE00, 0xFE0F},
                                   {0xFE20, 0xFE2F}, {0xFF9E, 0xFF9F}};
    return IsIn(parts, c);
}

static bool IsEmoji(char32_t c) {
    static constexpr Range emoji[]{{0xA9, 0xA9},     {0xAE, 0xAE},     {0x200D, 0x200D},   {0x203C, 0x203C},
                                   {0x2049, 0x2049}, {0x20E3, 0x20E3}, {0x2122, 0x2122},   {0x2139, 0x2139},
                                   {0x2194, 0x21AA}, {0x231A, 0x23FF}, {0x24C2, 0x24C2},   {0x25AA, 0x27BF},
                                   {0x2934, 0x2935}, {0x2B05, 0x2B55}, {0x3030, 0x3030},   {0x303D, 0x303D},
                                   {0x3297, 0x3299}, {0xFE0F, 0xFE0F}, {0x1F000, 0x1FAFF}, {0xE0020, 0xE007F}};
    return IsIn(emoji, c);
}

std::string WithoutEmoji(std::string_view text) {
    std::u32string characters = ToUtf32(text);
    std::erase_if(characters, IsEmoji);
    return ToUtf8(characters);
}

std::string ShownName(std::string_view name) {
    std::u32string shown;
    for (const char32_t c : ToUtf32(name)) {
        if (c == '<' || IsHidden(c) || IsEmoji(c)) continue;
        if (!IsBlank(c))
            shown += c;
        else if (!shown.empty() && shown.back() != ' ')
            shown += ' ';
    }
    if (shown.ends_with(U' ')) shown.pop_back();
    if (shown.empty() && !name.empty()) return "…";
    if (shown.size() <= LongestName) return ToUtf8(shown);
    size_t end = LongestName - 1;
    while (end > 1 && (IsPart(shown[end]) || shown[end - 1] == ' ')) --end;
    return ToUtf8(shown.substr(0, end)) + "…";
}
