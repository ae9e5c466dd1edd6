#pragma once

#include "engine/base/Enum.h"

// The social networks with which a player can log in. Their names are keys of settings.
ENUM(NSocialPlatformType, None, Facebook, Apple, Count)
