#pragma once

#include <optional>

#include "engine/base/Enum.h"

ENUM(NetworkReachability, None, Carrier, LocalNetwork)

// Whether the device has a network, and which kind.
class Network {
public:
    static NetworkReachability Reachability();
    // For tests, which then don't depend on the machine. While it is None every web request fails.
    static void SetReachability(std::optional<NetworkReachability> value);
    static bool IsSwitchedOff();
};
