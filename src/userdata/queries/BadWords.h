#pragma once

#include "tables/NTableManager.h"

// The words that players may not use in names.
namespace NGameTableTools {

bool IsNickNameBadWord(std::string_view name);
bool _ContainsBadWord(std::string_view word);

}  // namespace NGameTableTools
