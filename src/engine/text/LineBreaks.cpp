/*
 * Decides for each character whether a line may end behind it. A first pass takes the general
 * Unicode rules from libunibreak and then tightens them for Japanese and Korean; a second adds the
 * word ends that libthai finds in each run of Thai. The result has one entry for each character of
 * the text.
 */
#include "engine/text/LineBreaks.h"

#include <algorithm>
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

static bool IsHiragana(char32_t c) { return c >= 0x3041 && c < 0x30A0; }
static bool IsKatakana(char32_t c) { return c >= 0x30A0 && c < 0x3100; }
static bool IsHan(char32_t c) { return (c >= 0x3400 && c < 0xA000) || (c >= 0xF900 && c < 0xFB00); }

// Phrases mostly end in hiragana: "お家を |飾ろう". The polite "o" and "go" belong to what follows.
static bool CutsPhrase(char32_t before, char32_t after) {
    const bool isWord = IsHiragana(before) || IsKatakana(before) || IsHan(before);
    // Behind を in "を飾" a phrase ends, so the place is good; between 飾 and ろ it would be cut.
    // Before a character that is not Japanese, such as a comma, the place counts as cut as well.
    const bool isEnd = IsHiragana(before) && !IsHiragana(after) && before != U'お' && before != U'ご';
    return isWord && !isEnd;
}

static void FindThaiBreaks(std::u32string_view text, size_t from, size_t to, std::vector<LineBreak>& breaks) {
    static ThBrk* const words = th_brk_new(nullptr);
    // Without its dictionary Thai keeps the places of the first pass.
    if (!words) return;
    const std::wstring part(text.begin() + from, text.begin() + to);
    std::vector<int> places(part.size());
    const int count = th_brk_wc_find_breaks(words, part.c_str(), places.data(), places.size());
    // The library names the character that a word begins with, while breaks are kept behind
    // characters: place 3 in a run from 10 sets entry 12.
    for (int i = 0; i < count; ++i)
        if (places[i] > 0) breaks[from + places[i] - 1] = LineBreak::Good;
}

std::vector<LineBreak> FindLineBreaks(std::u32string_view text) {
    static_assert(sizeof(thwchar_t) == sizeof(char32_t));
    std::vector<LineBreak> breaks(text.size());
    // Han characters alone do not tell Japanese from Chinese, so one kana anywhere switches the
    // phrase rule on for the whole text.
    const bool isJapanese = std::ranges::any_of(text, [](char32_t c) { return IsHiragana(c) || IsKatakana(c); });
    std::string marks(text.size(), 0);
    set_linebreaks_utf32(reinterpret_cast<const utf32_t*>(text.data()), text.size(), "", marks.data());
    for (size_t i = 0; i < text.size(); ++i) {
        if (marks[i] != LINEBREAK_ALLOWBREAK && marks[i] != LINEBREAK_MUSTBREAK) continue;
        breaks[i] = LineBreak::Good;
        if (i + 1 == text.size()) continue;
        if (isJapanese && CutsPhrase(text[i], text[i + 1])) breaks[i] = LineBreak::Poor;
        // This stands last because it overrules both Good and Poor. Korean syllables stay together
        // and thus break at the blanks between words.
        if ((IsHangul(text[i]) && IsHangul(text[i + 1])) || ClingsToPrevious(text[i + 1])) breaks[i] = LineBreak::None;
    }
    for (size_t i = 0; i < text.size(); ++i) {
        if (!IsThai(text[i])) continue;
        // The inner loop leaves i on the first character behind the run; the outer step may skip
        // it, since it is not Thai.
        const size_t from = i;
        while (i < text.size() && IsThai(text[i])) ++i;
        FindThaiBreaks(text, from, i, breaks);
    }
    return breaks;
}
