#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class RewardRow;

// Welcomes a player who has been away for long with the contents of a chest, which he gets however the dialog closes.
class NMainPlayerBackDialog : public NGameDialogBase {
    DESCRIBED(NMainPlayerBackDialog, NGameDialogBase)

private:
    Ref<RewardRow> icons;  // all slots of the chest, in their order

    void OnStart() override { InitUI(); }
    void InitUI();
    void ClaimReward();
    void OnClose() override { CloseDialog(), ClaimReward(); }
    void OnAutoClose() override { OnClose(); }
};
