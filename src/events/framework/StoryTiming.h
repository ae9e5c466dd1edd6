#pragma once

#include "engine/base/Enum.h"

// The moments of a timed event at which one of its stories can play.
ENUM(StoryTiming, Invalid, Start, End, Finish)
