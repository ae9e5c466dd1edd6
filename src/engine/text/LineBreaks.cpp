#include "engine/text/LineBreaks.h"

#include <linebreak.h>
#include <string>
#include <thai/thwbrk.h>

static bool IsThai(char32_t c) { return c >= 0xE00 && c < 0xE80; }
static bool IsHangul(char32_t c) { return (c >= 0xAC00 && c < 0xD7B0) || (c >= 0x1100 && c < 0x1200); }

// Small letters and marks that belong to the character before them.
static bool ClingsToPrevious(char32_t c) {
    constexpr std::u32string_view marks = U"ぁぃぅぇぉっゃゅょゎゝゞァィゥェォッャュョヮヵヶヽヾー々";
    return marks.find(c) != marks.npos;
}

static void FindThaiBreaks(std::u32string_view text, size_t from, size_t to, std::vector<bool>& breaks) {
    static ThBrk* const words = th_brk_new(nullptr);
    if (!words) return;
    const std::wstring part(text.begin() + from, text.begin() + to);
    std::vector<int> places(part.size());
    const int count = th_brk_wc_find_breaks(words, part.c_str(), places.data(), places.size());
    for (int i = 0; i < count; ++i)
        if (places[i] > 0) breaks[from + places[i] - 1] = true;
}

std::vector<bool> FindLineBreaks(std::u32string_view text) {
    static_assert(sizeof(thwchar_t) == sizeof(char32_t));
    std::vector<bool> breaks(text.size());
    std::string marks(text.size(), 0);
    set_linebreaks_utf32(reinterpret_cast<const utf32_t*>(text.data()), text.size(), "", marks.data());
    for (size_t i = 0; i < text.size(); ++i) {
        breaks[i] = marks[i] == LINEBREAK_ALLOWBREAK || marks[i] == LINEBREAK_MUSTBREAK;
        if (i + 1 == text.size()) continue;
        if ((IsHangul(text[i]) && IsHangul(text[i + 1])) || ClingsToPrevious(text[i + 1])) breaks[i] = false;
    }
    for (size_t i = 0; i < text.size(); ++i) {
        if (!IsThai(text[i])) continue;
        const size_t from = i;
        while (i < text.size() && IsThai(text[i])) ++i;
        FindThaiBreaks(text, from, i, breaks);
    }
    return breaks;
}
