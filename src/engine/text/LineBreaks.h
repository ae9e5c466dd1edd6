#pragma once

#include <string_view>
#include <vector>

// Whether a line may end behind a character. Where a poor place would cut a Japanese phrase, a good one is better.
enum class LineBreak : char { None, Poor, Good };

// Knows the words of Thai, the phrases of Japanese, and what may not begin or end a line in Chinese and Japanese.
// Korean breaks between words.
std::vector<LineBreak> FindLineBreaks(std::u32string_view text);
