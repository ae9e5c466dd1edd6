#pragma once

#include "core/bus/NGameEvent.h"
#include "engine/base/Json.h"

// The servers have told which content belongs to this client: "ota_version_android", "min_native_version_android".
struct ResourceOtaConfigGot : NGameEventBase<ResourceOtaConfigGot> {
    JsonNode gameConfig;
};

// The servers cannot tell it: what came with the client will do.
struct ResourceUseDefaultOtaConfig : NGameEventBase<ResourceUseDefaultOtaConfig> {};

// Asks the content server what has changed up to this version.
struct ResourceCheckResourceVersion : NGameEventBase<ResourceCheckResourceVersion> {
    unsigned version = 0;
};

// It is known which bundles are here and which are to come: ask again what can be used.
struct ResourceManagerExInitForceDiffed : NGameEventBase<ResourceManagerExInitForceDiffed> {};
