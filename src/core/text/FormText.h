#pragma once

#include <string>
#include <string_view>

// Texts as forms are sent: "a b&c" is "a+b%26c". Broken escapes stay as they are.
std::string FormEscaped(std::string_view text);
std::string FormUnescaped(std::string_view text);
