#pragma once

// What the Unicode tables say about a character, the same in every locale.
namespace characters {

bool IsNumber(char32_t character);    // decimal digits, letter numbers such as Ⅳ, others such as ½
bool IsAssigned(char32_t character);  // neither private nor without a meaning yet
bool IsBlank(char32_t character);     // blanks of all kinds, line breaks and control characters
bool IsFormat(char32_t character);    // turns the direction of what follows, joins or parts: nothing to be seen
bool IsMark(char32_t character);      // belongs to the character before it, such as accents and vowel signs
char32_t ToLower(char32_t character);

}  // namespace characters
