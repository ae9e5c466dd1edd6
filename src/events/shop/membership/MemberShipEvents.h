#pragma once

#include <functional>

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"

ENUM(MembershipIntroScenario, FromMonthlySignIn, FromInsufficientEnergy, FromShop)  // what made the player think of it

// New listeners get the current value at once.
namespace MemberShipProps {
struct State : NGameEventBase<State> {
    bool isMember = false;
};
struct HaveMemberDialyReward : NGameEventBase<HaveMemberDialyReward> {
    bool have = false;
};
}  // namespace MemberShipProps

struct FirstTimeBecomeMember : NGameEventBase<FirstTimeBecomeMember> {};

struct OpenMemberShipDialog : NGameEventBase<OpenMemberShipDialog> {};  // for members
// For all others: offers the membership. Calls back once the dialog has opened.
struct OpenMemberShipBuyDialog : NGameEventBase<OpenMemberShipBuyDialog> {
    MembershipIntroScenario scenario{};
    std::function<void()> appearCallback;
};
// Offers the membership to who has no energy left.
struct ShowMembershipIntroWhenInsufficientEnergy : NGameEventBase<ShowMembershipIntroWhenInsufficientEnergy> {};
