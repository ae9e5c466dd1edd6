#pragma once

#include "core/bus/NGameEvent.h"

namespace MemberShipProps {
// A new listener gets the current value at once.
struct State : NGameEventBase<State> {
    bool isMember = false;
};
}  // namespace MemberShipProps

struct FirstTimeBecomeMember : NGameEventBase<FirstTimeBecomeMember> {};
// Offers the membership to who has no energy left.
struct ShowMembershipIntroWhenInsufficientEnergy : NGameEventBase<ShowMembershipIntroWhenInsufficientEnergy> {};
