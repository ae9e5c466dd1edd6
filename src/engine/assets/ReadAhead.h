#pragma once

#include <optional>
#include <string>

#include "engine/assets/FileBytes.h"

// A screen consists of dozens of small files, and half of the time in which it opens would go into reading them. So
// they all are read beside the main thread, once, and stay in memory: two megabytes.
class ReadAhead {
public:
    static void Start();                                            // with the folders as they are now
    static std::optional<FileBytes> Find(const std::string& file);  // from any thread
};
