#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class PackTiles;
class Text;

// Sells the membership: what it brings each day, what else members can do, and a present at the start.
class NMainMembershipDetailPayDialog : public NGameDialogBase {
    DESCRIBED(NMainMembershipDetailPayDialog, NGameDialogBase)

private:
    Ref<SceneObject> firstReward;
    Ref<PackTiles> rewardGrid, dailyRewardGrid;
    Ref<Text> btnBuyText, freeDesc, buyDescText;
    Ref<Text> discount;  // on the members' own packs
    Ref<SceneObject> monthlySignIn;

    void OnStart() override;
    void OnBuy();
    void OnPrivacy();
    void OnTerms();
};
