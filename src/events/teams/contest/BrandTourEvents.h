#pragma once

#include "core/bus/NGameEvent.h"

namespace NBrandTourEvent {
struct NotifySelfBrandRank : NGameEventBase<NotifySelfBrandRank> {};  // the place of the player's team is known anew
}  // namespace NBrandTourEvent
