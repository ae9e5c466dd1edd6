/*
 * Converts, measures and edits UTF-8 text, and turns numbers into text and back without asking the
 * locale. Decoding goes through Next, which consumes at least one byte per call, so its callers
 * loop until the end of the text; encoding goes through AppendUtf8. FormatList cuts a format into
 * items and hands each value to Write, which picks a standard number format or a picture; both
 * round in Fixed, on decimal digits. Nothing here keeps state between calls.
 */
#include "engine/base/Text.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdint>

// Reads one character and moves `at` behind it; U+FFFD for one invalid byte.
static char32_t Next(std::string_view text, size_t& at) {
    // Reads 0 past the end, which is no continuation byte, so a sequence cut off by the end of the
    // text fails the test in the loop below.
    const auto byte = [&](size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
    const unsigned first = byte(at);
    if (first < 0x80) return ++at, first;
    const int length = first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : 2;
    // 0x80 to 0xBF only continue a character, 0xC0 and 0xC1 could only begin overlong forms, and
    // above 0xF4 lies nothing up to U+10FFFF.
    if (first < 0xC2 || first > 0xF4) return ++at, U'\uFFFD';
    // Keeps the payload bits of the first byte: five, four or three for a length of 2, 3 or 4. The
    // bytes E2 82 AC give 2, then 0x82, then 0x20AC.
    char32_t character = first & (0xFF >> (length + 1));
    for (int i = 1; i < length; ++i) {
        // Steps over the first byte only; the byte that broke the sequence may begin a valid
        // character and is read again.
        if ((byte(at + i) & 0xC0) != 0x80) return ++at, U'\uFFFD';
        character = character << 6 | (byte(at + i) & 0x3F);
    }
    // Indexed by length: a character below its entry was written with more bytes than it needs.
    // Those forms, halves of UTF-16 pairs and values beyond Unicode count as invalid.
    constexpr char32_t smallest[] = {0, 0, 0x80, 0x800, 0x10000};
    if (character < smallest[length] || character > 0x10FFFF || (character >= 0xD800 && character < 0xE000))
        return ++at, U'\uFFFD';
    at += length;
    return character;
}

void AppendUtf8(std::string& text, char32_t c) {
    // Half of a pair has no UTF-8 form. ToUtf8 relies on this for the halves it cannot join.
    if (c >= 0xD800 && c < 0xE000) c = 0xFFFD;
    if (c < 0x80) {
        text += static_cast<char>(c);
    } else if (c < 0x800) {
        text += {static_cast<char>(0xC0 | c >> 6), static_cast<char>(0x80 | (c & 0x3F))};
    } else if (c < 0x10000) {
        text += {static_cast<char>(0xE0 | c >> 12), static_cast<char>(0x80 | (c >> 6 & 0x3F)),
                 static_cast<char>(0x80 | (c & 0x3F))};
    } else {
        text += {static_cast<char>(0xF0 | c >> 18), static_cast<char>(0x80 | (c >> 12 & 0x3F)),
                 static_cast<char>(0x80 | (c >> 6 & 0x3F)), static_cast<char>(0x80 | (c & 0x3F))};
    }
}

std::u32string ToUtf32(std::string_view text) {
    std::u32string result;
    for (size_t at = 0; at < text.size();) result += Next(text, at);
    return result;
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string result;
    // Enough for any input: a character never takes more UTF-16 units than it has bytes, and an
    // invalid byte becomes one unit.
    result.reserve(text.size());
    for (size_t at = 0; at < text.size();) {
        const char32_t c = Next(text, at);
        if (c < 0x10000) {
            result += static_cast<char16_t>(c);
        } else {
            // 0xD7C0 is 0xD800 less 0x40, which takes off the 0x10000 in the same step. U+1F600
            // gives 0xD7C0 + 0x7D = 0xD83D, then 0xDC00 | 0x200 = 0xDE00.
            result += static_cast<char16_t>(0xD7C0 + (c >> 10));
            result += static_cast<char16_t>(0xDC00 | (c & 0x3FF));
        }
    }
    return result;
}

std::string ToUtf8(std::u16string_view text) {
    std::string result;
    result.reserve(text.size());
    for (size_t i = 0; i < text.size(); ++i) {
        char32_t c = text[i];
        // Joins a pair only when a high half is directly followed by a low one, and then skips the
        // second. Other halves go on as they are and are replaced in AppendUtf8.
        if (c >= 0xD800 && c < 0xDC00 && i + 1 < text.size() && (text[i + 1] & 0xFC00) == 0xDC00)
            c = 0x10000 + ((c & 0x3FF) << 10) + (text[++i] & 0x3FF);
        AppendUtf8(result, c);
    }
    return result;
}

std::string ToUtf8(std::u32string_view text) {
    std::string result;
    for (const char32_t c : text) AppendUtf8(result, c);
    return result;
}

std::string ValidUtf8(std::string text) {
    bool isValid = true;
    for (size_t at = 0; at < text.size() && isValid;) {
        const size_t before = at;
        // A U+FFFD that really stands in the text takes three bytes, a replaced invalid byte only
        // one; the distance moved tells them apart.
        if (Next(text, at) == U'\uFFFD') isValid = at - before == 3;
    }
    if (isValid) return text;
    std::string result;
    for (size_t at = 0; at < text.size();) AppendUtf8(result, Next(text, at));
    return result;
}

int LengthUtf16(std::string_view text) {
    int length = 0;
    for (size_t at = 0; at < text.size();) length += Next(text, at) < 0x10000 ? 1 : 2;
    return length;
}

int LengthUtf16(std::u32string_view text) {
    // Characters from U+10000 on take two units, so they are counted once by size and once more
    // here.
    return static_cast<int>(text.size() +
                            std::count_if(text.begin(), text.end(), [](char32_t c) { return c >= 0x10000; }));
}

static bool IsSpace(char c) { return c == ' ' || (c >= '\t' && c <= '\r'); }

// The result points into the caller's characters and is valid only as long as they are.
std::string_view Trimmed(std::string_view text) {
    while (!text.empty() && IsSpace(text.front())) text.remove_prefix(1);
    while (!text.empty() && IsSpace(text.back())) text.remove_suffix(1);
    return text;
}

// Bytes of multi-byte characters lie outside the letter ranges and pass unchanged, so changing
// case keeps valid UTF-8 valid and the length the same.
static char Lower(char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; }
static char Upper(char c) { return c >= 'a' && c <= 'z' ? static_cast<char>(c - 32) : c; }

bool SameIgnoringCase(std::string_view a, std::string_view b) {
    // With both ends given, texts of different length are unequal, and neither is read past its
    // end.
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [](char x, char y) { return Lower(x) == Lower(y); });
}

std::string ToLower(std::string_view text) {
    std::string result(text);
    std::transform(result.begin(), result.end(), result.begin(), Lower);
    return result;
}

std::string ToUpper(std::string_view text) {
    std::string result(text);
    std::transform(result.begin(), result.end(), result.begin(), Upper);
    return result;
}

// Gives at least one piece: "" yields one empty piece, "a,,b" yields "a", "" and "b", and a
// separator at the end adds an empty last piece. The pieces are views into the text.
std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    for (size_t from = 0;;) {
        const size_t to = text.find(separator, from);
        pieces.push_back(text.substr(from, to - from));
        if (to == std::string_view::npos) return pieces;
        from = to + 1;
    }
}

std::string Replaced(std::string text, std::string_view from, std::string_view to) {
    // An empty search text is found at every position, so the loop below would not end.
    if (from.empty()) return text;
    // Goes on behind the inserted text, so a replacement that contains the search text, such as
    // "a" by "aa", is not replaced again.
    for (size_t at = 0; (at = text.find(from, at)) != std::string::npos; at += to.size())
        text.replace(at, from.size(), to);
    return text;
}

std::string UrlEscaped(std::string_view text) {
    std::string escaped;
    for (const char character : text) {
        const bool isSafe = (character >= 'a' && character <= 'z') || (character >= 'A' && character <= 'Z') ||
                            (character >= '0' && character <= '9') || std::string_view("-_.~").find(character) < 4;
        if (isSafe) {
            escaped += character;
        } else {
            constexpr const char* digits = "0123456789ABCDEF";
            // As a signed char, a byte from 0x80 on would be negative and give a wrong index. The
            // bytes C3 A9 become "%C3%A9".
            const auto byte = static_cast<unsigned char>(character);
            escaped += {'%', digits[byte >> 4], digits[byte & 15]};
        }
    }
    return escaped;
}

template <class N>
static std::string Shortest(N value) {
    char text[40];
    return {text, std::to_chars(text, text + sizeof text, value).ptr};
}
std::string NumberText(double value) { return Shortest(value); }
// Needs its own overload: 0.1f is "0.1" here, but widened to double it would show the digits of
// its binary error.
std::string NumberText(float value) { return Shortest(value); }
std::string NumberText(long long value) { return Shortest(value); }
std::string NumberText(unsigned long long value) { return Shortest(value); }

template <class N>
static bool Parse(std::string_view text, N& value) {
    N parsed{};
    const char* end = text.data() + text.size();
    // from_chars takes neither leading blanks nor a "+", and stops at the first character that
    // does not fit; comparing its end with the text's end refuses "12x". The caller's value is
    // written only after all checks.
    const auto result = std::from_chars(text.data(), end, parsed);
    if (text.empty() || result.ec != std::errc() || result.ptr != end) return false;
    value = parsed;
    return true;
}
bool ParseNumber(std::string_view text, int& value) { return Parse(text, value); }
bool ParseNumber(std::string_view text, unsigned& value) { return Parse(text, value); }
bool ParseNumber(std::string_view text, long long& value) { return Parse(text, value); }
bool ParseNumber(std::string_view text, unsigned long long& value) { return Parse(text, value); }
bool ParseNumber(std::string_view text, float& value) { return Parse(text, value); }
bool ParseNumber(std::string_view text, double& value) { return Parse(text, value); }

// The value with that many decimals. It is the written number that gets rounded, halves away from zero:
// 2.675 becomes 2.68, whatever its nearest binary value is.
static std::string Fixed(double value, int decimals, bool hasGroups) {
    if (!std::isfinite(value)) return NumberText(value);
    // Room for the longest cases: 309 digits before the point for the largest double, and a little
    // over 320 characters for the smallest.
    char buffer[400];
    std::string text(buffer,
                     std::to_chars(buffer, buffer + sizeof buffer, std::abs(value), std::chars_format::fixed).ptr);
    if (text.find('.') == std::string::npos) text += '.';
    size_t point = text.find('.');
    // Index of the first digit to drop. For 2.675 with two decimals, the point is at 1 and end is
    // 4; the '5' there rounds up, and "2.67" becomes "2.68".
    const size_t end = point + 1 + decimals;
    const bool isUp = end < text.size() && text[end] >= '5';
    // Cuts surplus decimals or fills missing ones with zeros.
    text.resize(end, '0');
    if (isUp) {
        int at = static_cast<int>(end) - 1;
        // Carries through nines and across the point. 9.996 with two decimals is cut to "9.99",
        // turns into "0.00" and gets a 1 in front: "10.00". The point then stands one place
        // further right, which the grouping below needs to know.
        while (at >= 0 && (text[at] == '9' || text[at] == '.')) {
            if (text[at] != '.') text[at] = '0';
            --at;
        }
        if (at < 0)
            text.insert(0, "1"), ++point;
        else
            ++text[at];
    }
    if (decimals == 0) text.pop_back();
    // Works from right to left, so that places still to come do not shift: "1234567" gets its
    // commas at 4 and then at 1.
    if (hasGroups)
        for (int at = static_cast<int>(point) - 3; at > 0; at -= 3) text.insert(at, ",");
    // The sign comes last, so that carry and grouping see digits only. A value that rounds to zero
    // gets none: -0.001 with two decimals is "0.00".
    if (value < 0 && text.find_first_not_of("0.,") != std::string::npos) text.insert(0, "-");
    return text;
}

// A picture such as "0.##", "###,###" or "x000". What stands around the digits is copied.
static std::string ByPicture(double value, std::string_view picture) {
    // The picture proper runs from the first digit place or point to the last digit place. In
    // "x000", the "x" is copied, and 7 becomes "x007".
    const size_t first = picture.find_first_of("0#."), last = picture.find_last_of("0#");
    if (last == std::string_view::npos) return std::string(picture);
    const std::string before(picture.substr(0, first)), after(picture.substr(last + 1));
    picture = picture.substr(first, last + 1 - first);
    const size_t point = std::min(picture.find('.'), picture.size());
    const auto whole = picture.substr(0, point);
    const auto fraction = point < picture.size() ? picture.substr(point + 1) : std::string_view{};
    const auto places = [](std::string_view part) {
        return static_cast<int>(std::count_if(part.begin(), part.end(), [](char c) { return c == '0' || c == '#'; }));
    };
    const bool hasGroups = whole.find(',') != std::string_view::npos;
    const auto firstZero = whole.find('0');
    // Each place from the first '0' on must show a digit, even if '#' follows: "#,##0" asks for
    // one, "0,000" for four.
    const int minimum = firstZero == std::string_view::npos ? 0 : places(whole.substr(firstZero));
    // Likewise, decimals are kept up to the last '0': "0.0#" shows at least one and at most two.
    const int needed =
        fraction.rfind('0') == std::string_view::npos ? 0 : places(fraction.substr(0, fraction.rfind('0') + 1));

    std::string text = Fixed(std::abs(value), places(fraction), false);
    size_t dot = text.find('.');
    std::string digits = text.substr(0, dot), rest = dot == std::string::npos ? "" : text.substr(dot + 1);
    while (static_cast<int>(rest.size()) > needed && rest.ends_with('0')) rest.pop_back();
    // Without a '0' before the point, a zero whole part vanishes: 0.5 in "#.##" is ".5".
    if (digits == "0" && minimum == 0) digits.clear();
    while (static_cast<int>(digits.size()) < minimum) digits.insert(0, "0");
    // Grouped only after padding, so that filled-in zeros are grouped too: 7 in "0,000" is
    // "0,007". For this reason Fixed was asked for no groups.
    if (hasGroups)
        for (int at = static_cast<int>(digits.size()) - 3; at > 0; at -= 3) digits.insert(at, ",");
    const bool isZero =
        digits.find_first_not_of("0,") == std::string::npos && rest.find_first_not_of('0') == std::string::npos;
    // The minus goes before the copied text: -7 in "x000" is "-x007".
    return (value < 0 && !isZero ? "-" : "") + before + digits + (rest.empty() ? "" : "." + rest) + after;
}

// Adds one value to out. False means that the format does not suit the value, and FormatList then
// gives up the whole text. Values that are not numbers ignore their format.
static bool Write(std::string& out, const FormatArgument& value, std::string_view format) {
    if (format.empty() || !value.isNumber) {
        out += value.text;
        return true;
    }
    const char kind = Upper(format[0]);
    int digits = -1;
    // A standard format is one letter and at most two more characters that parse as a number.
    // Anything else is taken as a picture.
    const bool isStandard = std::string_view("FNDPX").find(kind) != std::string_view::npos &&
                            (format.size() == 1 || (format.size() <= 3 && ParseNumber(format.substr(1), digits)));
    if (!isStandard) {
        out += ByPicture(value.number, format);
        return true;
    }
    if (kind == 'D' || kind == 'X') {
        if (!value.isWhole) return false;
        char buffer[70];
        // Negating in unsigned arithmetic also gives the right magnitude for the smallest long
        // long, whose positive counterpart does not fit the signed type.
        const auto magnitude = value.integer < 0 && kind == 'D' ? 0 - static_cast<unsigned long long>(value.integer)
                                                                : static_cast<unsigned long long>(value.integer);
        std::string text(buffer, std::to_chars(buffer, buffer + sizeof buffer, magnitude, kind == 'X' ? 16 : 10).ptr);
        // The case of the letter decides that of the digits: 255 is "00FF" with "X4" and "00ff"
        // with "x4".
        if (format[0] == 'X') text = ToUpper(text);
        while (static_cast<int>(text.size()) < digits) text.insert(0, "0");
        // The padding counts digits without the sign: -5 with "D3" is "-005".
        out += (value.integer < 0 && kind == 'D' ? "-" : "") + text;
        return true;
    }
    if (digits < 0) digits = 2;
    if (kind == 'P')
        out += Fixed(value.number * 100, digits, true) + "%";
    else
        out += Fixed(value.number, digits, kind == 'N');
    return true;
}

std::string FormatList(std::string_view format, const std::vector<FormatArgument>& values) {
    std::string out;
    for (size_t at = 0; at < format.size(); ++at) {
        const char c = format[at];
        if (c != '{' && c != '}') {
            out += c;
            continue;
        }
        // Must come before the search for an item, or "{{" would be read as the start of one.
        if (at + 1 < format.size() && format[at + 1] == c) {
            out += c;
            ++at;
            continue;
        }
        const size_t end = format.find('}', at);
        // A lone "}" or a "{" that is never closed makes the format invalid.
        if (c == '}' || end == std::string_view::npos) return std::string(format);
        std::string_view item = format.substr(at + 1, end - at - 1);
        // The colon is split off first, so a comma in the picture, as in "{0:#,##0}", is not taken
        // for the width. "{1,8:F2}" gives picture "F2", index 1 and width 8.
        const size_t colon = std::min(item.find(':'), item.size());
        const std::string_view picture = colon < item.size() ? item.substr(colon + 1) : std::string_view{};
        item = item.substr(0, colon);
        const size_t comma = std::min(item.find(','), item.size());
        int index = -1, width = 0;
        if (!ParseNumber(Trimmed(item.substr(0, comma)), index) || index < 0 ||
            index >= static_cast<int>(values.size()) ||
            (comma < item.size() && !ParseNumber(Trimmed(item.substr(comma + 1)), width)) || std::abs(width) > 1000)
            return std::string(format);
        std::string text;
        if (!Write(text, values[index], picture)) return std::string(format);
        // Pads to the width in UTF-16 units; a longer text is not cut.
        const std::string blanks(std::max(0, std::abs(width) - LengthUtf16(text)), ' ');
        out += width > 0 ? blanks + text : text + blanks;
        at = end;
    }
    return out;
}
