#pragma once

#include <string>
#include <vector>

// The game as players get it: its files and bundles are those of a package, and nothing else is found. "": the whole
// one that the build leaves. The folders in `first` come before it.
void UsePackage(std::string folder = "", std::vector<std::string> first = {});
