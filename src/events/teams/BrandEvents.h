#pragma once

#include "core/bus/NGameEvent.h"

// The servers say that the player is in no team any more.
struct BrandKickedOut : NGameEventBase<BrandKickedOut> {};
