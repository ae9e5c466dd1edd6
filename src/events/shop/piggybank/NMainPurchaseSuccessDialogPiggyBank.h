#pragma once

#include "ui/rewards/NMainPurchaseSuccessDialog.h"

// The piggy bank bursts, and gives what was in it. It stays long enough to be seen.
class NMainPurchaseSuccessDialogPiggyBank : public NMainPurchaseSuccessDialog {
    DESCRIBED(NMainPurchaseSuccessDialogPiggyBank, NMainPurchaseSuccessDialog)

private:
    double _openTime = 0;

    void OnStart() override;
    void OnClose() override;
};
