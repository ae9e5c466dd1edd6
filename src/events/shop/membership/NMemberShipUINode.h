#pragma once

#include "core/bus/NComponentBase.h"
#include "events/shop/membership/MemberShipEvents.h"

// The members' button on the main screen.
class NMemberShipUINode : public NComponentBase {
    DESCRIBED(NMemberShipUINode, NComponentBase)

private:
    void OnMembership() { Send<OpenMemberShipDialog>(); }
};
