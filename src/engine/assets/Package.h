#pragma once

#include <optional>
#include <string>
#include <vector>

// The game as players get it: its files and bundles are those of a package, and nothing else is found. A name without
// "/" is that of one that the build leaves: "phone" is the small one. The folders in `first` come before it.
void UsePackage(std::string folder = "package", std::vector<std::string> first = {});

// A text that the build has made, by its path without extension, as it came with the game: an update may hide it.
std::optional<std::string> PackagedText(const std::string& path);
