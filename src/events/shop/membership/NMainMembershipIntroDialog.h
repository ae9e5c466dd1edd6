#pragma once

#include "events/shop/membership/MemberShipEvents.h"
#include "ui/dialogs/NGameDialogBase.h"

class PackTiles;
class Text;

// Tells a player who could use it now that there is a membership.
class NMainMembershipIntroDialog : public NGameDialogBase {
    DESCRIBED(NMainMembershipIntroDialog, NGameDialogBase)

public:
    void Init(MembershipIntroScenario scenario);

private:
    Ref<Text> Introduction, ButtonText;
    Ref<SceneObject> InsufficientEnergyBanner, MonthlySignInBanner;
    Ref<SceneObject> MembershipReward;  // the present for new members
    Ref<PackTiles> BoosterContainer;
    MembershipIntroScenario _scenario{};
    bool _clickable = true;

    void OnClickDetail();
};
