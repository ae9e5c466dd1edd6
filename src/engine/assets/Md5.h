#pragma once

#include <string>
#include <string_view>

// The MD5 digest as 32 lower-case hexadecimal digits: for checksums and grouping, not for secrets.
std::string Md5(std::string_view bytes);
std::string Md5OfFile(const std::string& path);  // in little memory; "" when it cannot be read
