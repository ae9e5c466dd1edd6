#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class RewardRow;
class Text;

// Welcomes a new member. The first time he gets a present.
class NMainMembershipPaySuccessDialog : public NGameDialogBase {
    DESCRIBED(NMainMembershipPaySuccessDialog, NGameDialogBase)

private:
    Ref<Text> welcomDesc, btnDesc;
    Ref<RewardRow> rewardGrid;

    void OnStart() override;
    void OnDisappearFinished() override;
};
