/*
 * Answers questions about single characters from HarfBuzz's built-in Unicode tables, so the C
 * locale set by the process has no influence. The tests compare a character's general category,
 * while lower case comes from the C library with a locale of its own.
 */
#include "engine/text/Characters.h"

#include <clocale>
#include <cwctype>
#include <hb.h>

namespace characters {

static hb_unicode_general_category_t Category(char32_t character) {
    return hb_unicode_general_category(hb_unicode_funcs_get_default(), character);
}

bool IsNumber(char32_t character) {
    const auto category = Category(character);
    return category == HB_UNICODE_GENERAL_CATEGORY_DECIMAL_NUMBER ||
           category == HB_UNICODE_GENERAL_CATEGORY_LETTER_NUMBER ||
           category == HB_UNICODE_GENERAL_CATEGORY_OTHER_NUMBER;
}

bool IsAssigned(char32_t character) {
    const auto category = Category(character);
    return category != HB_UNICODE_GENERAL_CATEGORY_UNASSIGNED && category != HB_UNICODE_GENERAL_CATEGORY_PRIVATE_USE;
}

bool IsBlank(char32_t character) {
    const auto category = Category(character);
    // Tab and line feed are in the control category, not among the separators. A zero width space
    // is a format character and so not blank.
    return category == HB_UNICODE_GENERAL_CATEGORY_SPACE_SEPARATOR ||
           category == HB_UNICODE_GENERAL_CATEGORY_LINE_SEPARATOR ||
           category == HB_UNICODE_GENERAL_CATEGORY_PARAGRAPH_SEPARATOR ||
           category == HB_UNICODE_GENERAL_CATEGORY_CONTROL;
}

bool IsFormat(char32_t character) { return Category(character) == HB_UNICODE_GENERAL_CATEGORY_FORMAT; }

bool IsMark(char32_t character) {
    const auto category = Category(character);
    return category == HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK ||
           category == HB_UNICODE_GENERAL_CATEGORY_SPACING_MARK ||
           category == HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK;
}

char32_t ToLower(char32_t character) {
    if (character < 0x80) return character >= 'A' && character <= 'Z' ? character + 32 : character;
    // Made once and kept, apart from the process's locale. If the system lacks it, characters
    // beyond ASCII come back unchanged.
    static const locale_t unicode = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    return unicode ? towlower_l(static_cast<wint_t>(character), unicode) : character;
}

}  // namespace characters
