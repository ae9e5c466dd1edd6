/*
 * Cleans what players have written before it is shown. Both public functions decode the text to
 * UTF-32, so that each code point is one element, drop what IsUnknown matches and encode the rest
 * again. ShownName also removes "<" and format characters, folds blanks and limits the length.
 */
#include "core/text/GivenNames.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "engine/text/Characters.h"

// Armenian, Syriac, Thaana, Bengali to Sinhala, Lao to Georgian, Ethiopic and its neighbours, and emoji.
static bool IsUnknown(char32_t c) {
    static constexpr std::pair<char32_t, char32_t> ranges[]{
        {0x530, 0x58F},     {0x700, 0x74F},    {0x780, 0x89F},   {0x980, 0xDFF},   {0xE80, 0x10FF},  {0x1200, 0x1CFF},
        {0xA9, 0xA9},       {0xAE, 0xAE},      {0x200D, 0x200D}, {0x203C, 0x203C}, {0x2049, 0x2049}, {0x20E3, 0x20E3},
        {0x2122, 0x2122},   {0x2139, 0x2139},  {0x2194, 0x21AA}, {0x231A, 0x23FF}, {0x24C2, 0x24C2}, {0x25AA, 0x27BF},
        {0x2934, 0x2935},   {0x2B05, 0x2B55},  {0x3030, 0x3030}, {0x303D, 0x303D}, {0x3297, 0x3299}, {0xFE0F, 0xFE0F},
        {0x1F000, 0x1FAFF}, {0xE0020, 0xE007F}};
    return std::ranges::any_of(ranges, [c](const auto& range) { return range.first <= c && c <= range.second; });
}

std::string Readable(std::string_view text) {
    std::u32string characters = ToUtf32(text);
    std::erase_if(characters, IsUnknown);
    return ToUtf8(characters);
}

std::string ShownName(std::string_view name) {
    constexpr char32_t nonJoiner = 0x200C;  // parts the words of Persian names
    std::u32string shown;
    for (const char32_t c : ToUtf32(name)) {
        if (c == '<' || IsUnknown(c) || (characters::IsFormat(c) && c != nonJoiner)) continue;
        // Blanks at the start vanish and a run of them becomes one space, so at most one is left
        // to remove at the end.
        if (!characters::IsBlank(c))
            shown += c;
        else if (!shown.empty() && shown.back() != ' ')
            shown += ' ';
    }
    if (shown.ends_with(U' ')) shown.pop_back();
    // A name of which nothing is left still shows something; only an empty name stays empty.
    if (shown.empty() && !name.empty()) return "…";
    if (shown.size() <= LongestName) return ToUtf8(shown);
    // One character is kept for the "…": of 20 plain letters, 14 remain and make 15 with it. The
    // cut moves back while it would part a letter from its combining marks or leave a space before
    // the "…", but at least one character stays.
    size_t end = LongestName - 1;
    while (end > 1 && (characters::IsMark(shown[end]) || shown[end - 1] == ' ')) --end;
    return ToUtf8(shown.substr(0, end)) + "…";
}
