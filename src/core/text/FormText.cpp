/*
 * Converts text to and from the encoding of web forms, in which a space is a plus sign.
 */
#include "core/text/FormText.h"

#include <charconv>

#include "engine/base/Text.h"

std::string FormEscaped(std::string_view text) { return Replaced(UrlEscaped(text), "%20", "+"); }

std::string FormUnescaped(std::string_view text) {
    std::string plain;
    for (size_t at = 0; at < text.size(); ++at) {
        unsigned char byte = 0;
        const char* digits = text.data() + at + 1;
        // An escape counts only with two hexadecimal digits: "%41" becomes "A", while "%4" at the
        // end and "%4g" are copied as they are.
        if (text[at] == '%' && at + 2 < text.size() &&
            std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2) {
            plain += static_cast<char>(byte);
            at += 2;
        } else {
            plain += text[at] == '+' ? ' ' : text[at];
        }
    }
    // Escapes can spell any bytes, so the result need not be UTF-8 before this.
    return ValidUtf8(std::move(plain));
}
