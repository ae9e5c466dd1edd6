/*
 * Declares three small dialogs of the baking event. Start and finish are parts of the event and
 * reach its state through Logic(), while the help dialog stands alone and needs no event.
 */
#pragma once

#include "events/framework/EventPart.h"
#include "events/framework/NBaseEventStartDialog.h"
#include "events/mini/bakecake/NBakeCakeLogic.h"

class NSimpleRewardItem;

// The workshop opens.
class NMainBakeCakeStartDialog : public EventPart<NBakeCakeLogic, NBaseEventStartDialog> {
    DESCRIBED(NMainBakeCakeStartDialog, NBaseEventStartDialog)
    void InitForFTE(const std::string&) override { Logic().EventData()->SetIsShowStartDialog(true); }
    void OnOpen();
};

// It is over, and the cakes that are left give energy.
class NMainBakeCakeFinishDialog : public EventPart<NBakeCakeLogic, NGameDialogBase> {
    DESCRIBED(NMainBakeCakeFinishDialog, NGameDialogBase)

private:
    // Shows the amount, and marks the place from which the payout flies.
    Ref<NSimpleRewardItem> reward;
    void OnStart() override;
    // Closing is what pays: it takes the energy and settles the run.
    void OnClose() override;
};

class NMainBakeCakeHelpDialog : public NGameDialogBase {
    DESCRIBED(NMainBakeCakeHelpDialog, NGameDialogBase)
};
