#pragma once

#include <string_view>
#include <vector>

// Whether a line may end behind each character. Knows the words of Thai, and what may not begin or end a
// line in Chinese and Japanese. Korean breaks between words.
std::vector<bool> FindLineBreaks(std::u32string_view text);
