#pragma once

#include <string>

namespace NMatch3Editor {

// Opens the scene of the level editor, with that level: "level_12".
void StartEditor(const std::string& level = {});

}  // namespace NMatch3Editor
