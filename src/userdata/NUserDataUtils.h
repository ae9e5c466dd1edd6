#pragma once

#include <string>

#include "engine/base/Math.h"

namespace NUserDataUtils {

Vector3 GetAddItemPosOffset(int index);  // spreads up to seven rewards that fly at once

std::string GetRandomName();  // for a new player, in his language
int GetIndexInPlayerName(std::string_view language);

}  // namespace NUserDataUtils
