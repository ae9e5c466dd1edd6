#pragma once

#include "core/bus/NGameEvent.h"
#include "engine/base/Json.h"

// The servers' own tables have arrived: "calendar_client" says when which event runs.
struct DyncTableGot : NGameEventBase<DyncTableGot> {
    JsonNode tables;
};
