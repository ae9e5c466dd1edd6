#pragma once

#include "tables/NTableManager.h"

// What players may write in names.
namespace NGameTableTools {

bool InputValidation(std::string_view name);  // without marks and words that names can't have; false: empty, too

bool IsNickNameBadWord(std::string_view name);
bool _ContainsBadWord(std::string_view word);

}  // namespace NGameTableTools
