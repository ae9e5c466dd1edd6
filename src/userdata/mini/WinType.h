#pragma once

#include "engine/base/Enum.h"

// The variants of the win-streak event, as saves number them.
ENUM(WinType, INVALID, COMMON, NEWBIE, REDUCE, COMMONRESKIN, REDUCESPECIAL, PRECLEAR, COMMON6)
