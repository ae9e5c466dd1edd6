/*
 * Tells whether the device has a network by walking its interfaces, unless a fixed value is set,
 * which wins without a look at them. The kind is not told apart: an interface that counts gives
 * LocalNetwork, and Carrier can only come from a fixed value.
 */
#include "engine/web/Network.h"

#include <ifaddrs.h>
#include <memory>
#include <net/if.h>
#include <sys/socket.h>

#include "engine/base/ProcessState.h"

static std::optional<NetworkReachability> fixedValue;

NetworkReachability Network::Reachability() {
    if (fixedValue) return *fixedValue;
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0) return NetworkReachability::None;
    const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> all(first, freeifaddrs);
    for (const ifaddrs* at = first; at; at = at->ifa_next) {
        const bool isUp = (at->ifa_flags & IFF_RUNNING) && !(at->ifa_flags & IFF_LOOPBACK);
        // An interface may come without an address, so the pointer is tested before the family is
        // read.
        if (isUp && at->ifa_addr && (at->ifa_addr->sa_family == AF_INET || at->ifa_addr->sa_family == AF_INET6))
            return NetworkReachability::LocalNetwork;
    }
    return NetworkReachability::None;
}

void Network::SetReachability(std::optional<NetworkReachability> value) {
    // Replacing one fixed value by another registers no second reset.
    if (!fixedValue) ProcessState::OnReset([] { fixedValue.reset(); });
    fixedValue = value;
}

// An empty optional equals no value, so this is false unless None was set by hand.
bool Network::IsSwitchedOff() { return fixedValue == NetworkReachability::None; }
