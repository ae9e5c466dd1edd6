/*
 * Searches, splits, joins and repairs texts. The forbidden-word search goes from KMPSearch through
 * LongestPrefixSuffix down to one shared comparison of letters, so the table and the search agree
 * on what counts as equal. Id lists pass through SplitStringToIds, which drops pieces that are no
 * number; the version for groups builds on it. Nothing is kept between calls. Texts come in as
 * UTF-8 and are widened where single characters matter.
 */
#include "core/text/StringUtils.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/device/StackTrace.h"
#include "engine/text/Characters.h"

namespace GameUtils {

// One character for all that count as the same letter.
static char32_t Letter(char16_t unit) {
    const char32_t letter = characters::ToLower(unit);
    return letter == '0' ? 'o' : letter == '1' || letter == 'l' ? 'i' : letter;
}

bool SameCharForBadWord(char16_t a, char16_t b) { return Letter(a) == Letter(b); }

// lengths[i] is the length of the longest start of the pattern that also ends at i and is shorter
// than the part up to i. "l0i" gives 0, 0, 1, since i counts as l.
std::vector<int> LongestPrefixSuffix(std::u16string_view pattern) {
    std::vector<int> lengths(pattern.size());
    int length = 0;
    for (size_t i = 1; i < pattern.size(); ++i) {
        while (length > 0 && !SameCharForBadWord(pattern[i], pattern[length])) length = lengths[length - 1];
        if (SameCharForBadWord(pattern[i], pattern[length])) ++length;
        lengths[i] = length;
    }
    return lengths;
}

std::vector<int> KMPSearch(std::string_view text, std::string_view pattern) {
    const std::u16string units = ToUtf16(text), wanted = ToUtf16(pattern);
    std::vector<int> starts;
    // An empty pattern has to leave here: it would count as matched at once and read lengths[-1]
    // below.
    if (wanted.empty() || units.size() < wanted.size()) return starts;
    const std::vector<int> lengths = LongestPrefixSuffix(wanted);
    const int count = static_cast<int>(wanted.size());
    int matched = 0;
    for (int i = 0; i < static_cast<int>(units.size()); ++i) {
        while (matched > 0 && !SameCharForBadWord(units[i], wanted[matched])) matched = lengths[matched - 1];
        if (SameCharForBadWord(units[i], wanted[matched])) ++matched;
        if (matched < count) continue;
        starts.push_back(i + 1 - count);
        // Falls back instead of starting from 0, so that matches may overlap: "aa" in "aaa" is
        // found at 0 and 1.
        matched = lengths[matched - 1];
    }
    return starts;
}

void SplitStringToIds(std::vector<int>& result, std::string_view str, char sep) {
    result.clear();
    int id;
    for (const auto piece : Split(str, sep))
        if (ParseLooseNumber(piece, id)) result.push_back(id);
}

std::vector<int> ParseStrList(std::string_view parseStr, char splitChar) {
    std::vector<int> ids;
    SplitStringToIds(ids, parseStr, splitChar);
    return ids;
}

void SplitStringToIdArrays(std::vector<std::vector<int>>& results, std::string_view str, char sepBase, char sepLeft,
                           char sepRight) {
    results.clear();
    const std::string text = Replaced(std::string(str), " ", "");
    // "[1,2],[3]" splits at [ into an empty piece, "1,2]," and "3]". The marks at the end come
    // off, and a piece without ids adds no group.
    for (std::string_view piece : Split(text, sepLeft)) {
        piece = Trimmed(piece);
        while (!piece.empty() && (piece.back() == sepRight || piece.back() == sepBase)) piece.remove_suffix(1);
        std::vector<int> ids = ParseStrList(piece, sepBase);
        if (!ids.empty()) results.push_back(std::move(ids));
    }
}

std::string JoinIdsToString(const std::vector<int>& ids, char sep) {
    std::string text;
    // The test on `text` finds the first id, because a written number is never empty.
    for (const int id : ids) text += (text.empty() ? "" : std::string(1, sep)) + NumberText(id);
    return text;
}

int TryToConvertStringToInt(std::string_view str) {
    int number = 0;
    if (!ParseLooseNumber(str, number)) LogWarning("\"{0}\" is no whole number", str);
    return number;
}

bool IsConfigStringNull(std::string_view str) {
    str = Trimmed(str);
    return str.empty() || str == "_null";
}

std::string CarveEndNum(std::string_view str) {
    std::u16string units = ToUtf16(str);
    while (!units.empty() && characters::IsNumber(units.back())) units.pop_back();
    return ToUtf8(units);
}

// Counts bytes, so `ch` should be ASCII; longer UTF-8 characters contain no such bytes.
int CountChar(std::string_view str, char ch) { return static_cast<int>(std::count(str.begin(), str.end(), ch)); }

bool IsStringRepeatAnyCha(std::string_view str) {
    std::u16string units = ToUtf16(str);
    // Sorting puts equal units side by side, "abca" becoming "aabc", so comparing neighbours is
    // enough.
    std::sort(units.begin(), units.end());
    return std::adjacent_find(units.begin(), units.end()) != units.end();
}

std::string FilterEmoji(std::string_view str) {
    std::string kept;
    for (const char32_t character : ToUtf32(str)) {
        const bool isDingbat = character >= 0x2702 && character <= 0x27B0;
        if (character < 0x10000 && !isDingbat && characters::IsAssigned(character)) AppendUtf8(kept, character);
    }
    return kept;
}

std::string ToJsonFormatString(std::string_view origin) { return '"' + std::string(origin) + '"'; }

std::string CheckRichTextComplete(std::string originInput) {
    std::string& text = originInput;
    // More < than > means that the cut fell inside a tag. The half tag must go before the colours
    // are checked, or "Hi <color=#f" would count as open and get a closing tag.
    if (CountChar(text, '<') > CountChar(text, '>')) text.resize(text.rfind('<'));
    const size_t opened = text.rfind("<color"), closed = text.rfind("</color>");
    if (opened != std::string::npos && (closed == std::string::npos || closed < opened)) text += "</color>";
    return text;
}

// An empty text on either side gives true, since any text starts with it.
bool StartsWithOptimize(std::string_view a, std::string_view b) { return a.starts_with(b) || b.starts_with(a); }
bool EndsWithOptimize(std::string_view a, std::string_view b) { return a.ends_with(b) || b.ends_with(a); }
bool StartsWithOptimize(std::string_view a, char b) { return a.starts_with(b); }
bool EndsWithOptimize(std::string_view a, char b) { return a.ends_with(b); }

bool ParseHost(std::string_view host, std::string& addr, int& port) {
    const auto pieces = Split(host, ':');
    if (pieces.size() < 2 || !ParseLooseNumber(pieces[1], port)) return false;
    // Written only once the port has been read, so a failure leaves `addr` unchanged.
    addr = pieces[0];
    return true;
}

std::string StackTrace() {
    std::string text;
    for (const StackFrame& frame : CurrentStack())
        text += Format("\r\n FileName: {0} FullName: {1} Function: {2} Line: {3}", frame.file, frame.fullName,
                       frame.function, frame.line);
    return text;
}

}  // namespace GameUtils
