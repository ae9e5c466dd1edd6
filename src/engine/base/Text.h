#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// Texts are UTF-8. Where characters are counted, cut or scrambled, the unit is the UTF-16 unit.
std::u16string ToUtf16(std::string_view text);  // invalid bytes become U+FFFD
std::string ToUtf8(std::u16string_view text);   // lone halves of a pair become U+FFFD
std::string ToUtf8(std::u32string_view text);
std::u32string ToUtf32(std::string_view text);
void AppendUtf8(std::string& text, char32_t character);
std::string ValidUtf8(std::string text);  // the text itself when it is valid
int LengthUtf16(std::string_view text);
int LengthUtf16(std::u32string_view text);

// The six white-space characters of data files: blank, tab, line feed, vertical tab, form feed, return.
std::string_view Trimmed(std::string_view text);
bool SameIgnoringCase(std::string_view a, std::string_view b);  // ASCII letters
std::string ToLower(std::string_view text);                     // ASCII letters
std::string ToUpper(std::string_view text);
std::vector<std::string_view> Split(std::string_view text, char separator);  // empty pieces included
template <std::same_as<std::string> Temporary>
void Split(Temporary&& text, char separator) = delete;  // the pieces would outlive it
std::string Replaced(std::string text, std::string_view from, std::string_view to);
std::string UrlEscaped(std::string_view text);  // for a part of an address: "a b" becomes "a%20b"

// Numbers as text, the same in every locale: the shortest decimal that reads back as the value.
std::string NumberText(double value);
std::string NumberText(float value);
std::string NumberText(long long value);
std::string NumberText(unsigned long long value);
template <class N>
requires std::is_integral_v<N> std::string NumberText(N value) {
    return NumberText(static_cast<std::conditional_t<std::is_signed_v<N>, long long, unsigned long long>>(value));
}

// Whole text to number; false, and the value unchanged, when it is anything else or out of range.
bool ParseNumber(std::string_view text, int& value);
bool ParseNumber(std::string_view text, unsigned& value);
bool ParseNumber(std::string_view text, long long& value);
bool ParseNumber(std::string_view text, unsigned long long& value);
bool ParseNumber(std::string_view text, float& value);
bool ParseNumber(std::string_view text, double& value);

// The same for numbers as people write them in data: between blanks, or with a leading "+".
template <class N>
bool ParseLooseNumber(std::string_view text, N& value) {
    text = Trimmed(text);
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    return ParseNumber(text, value);
}

// One value of a format text.
struct FormatArgument {
    FormatArgument(std::string_view text) : text(text) {}
    FormatArgument(const std::string& text) : text(text) {}
    FormatArgument(const char* text) : text(text ? text : "") {}
    FormatArgument(bool value) : text(value ? "True" : "False") {}
    template <class N>
    requires(std::is_arithmetic_v<N> && !std::is_same_v<N, bool>) FormatArgument(N value)
        : number(static_cast<double>(value)), isNumber(true) {
        if constexpr (std::is_integral_v<N>) {
            integer = static_cast<long long>(value);
            text = NumberText(integer);
        } else {
            isWhole = false;
            text = NumberText(value);
        }
    }

    std::string text;
    double number = 0;
    long long integer = 0;
    bool isNumber = false, isWhole = true;
};

// Fills "{0}", "{1,8}" (width, negative: left-aligned) and "{0:F2}" of a text that comes from data.
// "{{" and "}}" are braces. A text that is not a valid format, or asks for a missing value, stays as it is.
// Number formats: F, N, D, P, X with digits, and pictures of 0, #, "." and ",".
std::string FormatList(std::string_view format, const std::vector<FormatArgument>& values);

template <class... Values>
std::string Format(std::string_view format, const Values&... values) {
    return FormatList(format, {FormatArgument(values)...});
}
