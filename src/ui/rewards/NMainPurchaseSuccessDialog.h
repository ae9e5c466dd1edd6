#pragma once

#include "ui/IIapPurchaseSuccessDialog.h"
#include "ui/dialogs/NGameDialogBase.h"

class NSimpleRewardItem;
class Text;

// Shows what a purchase has given, which the player has already: what he counts in large figures first, then the rest.
// It flies to its counters once he goes on. Features that celebrate their own packs derive from it.
class NMainPurchaseSuccessDialog : public NGameDialogBase, public IIapPurchaseSuccessDialog {
    DESCRIBED(NMainPurchaseSuccessDialog, NGameDialogBase)

public:
    void Init(TableRow<NTableIapStore> pack, const NChestUtils::Rewards& rewards,
              std::function<void()> callback) override;

protected:
    Ref<Text> title;
    TableRow<NTableIapStore> _entry;

    float OnPop(std::function<void()> callback) override;
    bool LetsTipsPop() const override { return !leadsIntoLevel; }

private:
    Ref<Text> textDesc;
    Ref<NSimpleRewardItem> currencyItem, boosterItem;  // one of the large and one of the usual prizes
    std::function<void()> _callback;
    bool leadsIntoLevel = false;
};
