#pragma once

#include <string>

#include "engine/assets/Md5.h"

// Every question and every answer carries the checksum of its text, in this header.
constexpr const char* CHECK_SUM_HEAD = "checksumflag";

// Known to the game and its servers only; a release has its own.
inline std::string MD5_SIGING_KEY = "Dw3llwickLocal";

inline std::string ServerChecksum(std::string text) { return Md5(text += MD5_SIGING_KEY); }
