#pragma once

// What the Unicode tables say about a character, the same in every locale.
namespace characters {

bool IsNumber(char32_t character);    // decimal digits, letter numbers such as Ⅳ, others such as ½
bool IsAssigned(char32_t character);  // neither private nor without a meaning yet
char32_t ToLower(char32_t character);

}  // namespace characters
