#pragma once

#include <vector>

#include "tables/NTableManager.h"
#include "ui/ShopInterfaces.h"
#include "ui/dialogs/NGameDialogBase.h"

class NBeginnerPackItem;

// Offers one pack or several for a short time. It closes as soon as the player has asked for one.
class NMainLimitPackSingleDetailDialog : public NGameDialogBase {
    DESCRIBED(NMainLimitPackSingleDetailDialog, NGameDialogBase)

public:
    using Packs = std::vector<TableRow<NTableIapStore>>;

    // None when it is open already. `slot`: how the offer came, for analytics.
    static Ref<NGameDialogBase> Open(const std::string& name, const Packs& packs, const std::string& slot);
    void Init(const Packs& packs, const std::string& slot);

private:
    std::vector<Ref<NBeginnerPackItem>> items;  // those without a pack hide

    bool LetsTipsPop() const override { return true; }
};

// The same for beginners, who may have come because they lacked gems.
class NMainBeginnerPackDetailDialog : public NMainLimitPackSingleDetailDialog, public IShortageOffer {
    DESCRIBED(NMainBeginnerPackDetailDialog, NMainLimitPackSingleDetailDialog)

private:
    void OnClose() override;
};
