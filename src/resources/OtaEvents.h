#pragma once

#include "core/bus/NGameEvent.h"
#include "engine/base/Json.h"

// The servers have told which content belongs to this client: "ota_version_android", "min_native_version_android".
struct ResourceOtaConfigGot : NGameEventBase<ResourceOtaConfigGot> {
    JsonNode gameConfig;
};

// The servers cannot tell it: what came with the client will do.
struct ResourceUseDefaultOtaConfig : NGameEventBase<ResourceUseDefaultOtaConfig> {};
