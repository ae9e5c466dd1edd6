#pragma once

#include <vector>

#include "tables/NTableManager.h"
#include "ui/dialogs/NGameDialogBase.h"

class NCountdownLabel;
class NIapPackItemBase;
class NStoryRole;

// Sells packs while the festival lasts, and closes once the player has bought one.
class FestivalOfferDialog : public NGameDialogBase {
    DESCRIBED(FestivalOfferDialog, NGameDialogBase)

public:
    using Festival = TableRow<NTableFestival>;
    using Pack = TableRow<NTableIapStore>;

protected:
    void OnStart() override;
    bool LetsTipsPop() const override { return true; }

    // One row for each pack; those without one hide. `slot`: where the player is, for analytics.
    void ShowPacks(const std::vector<Pack>& packs, const std::string& slot);
    static const char* SlotOf(bool isLackOfCurrency) { return isLackOfCurrency ? "no_candy" : "candy_pack"; }

private:
    std::vector<Ref<NIapPackItemBase>> packages;
    Ref<NCountdownLabel> txtLeftTime;
};

// Sells the currency of a festival. Somebody of it presents the packs.
class FestivalCurrencyDialog : public FestivalOfferDialog {
    DESCRIBED(FestivalCurrencyDialog, FestivalOfferDialog)

protected:
    void Offer(const std::vector<Pack>& packs, const std::string& slot, Festival festival);

private:
    Ref<SceneObject> decorateRoot;  // holds him
    Ref<NStoryRole> _role;

    void OnClose() override;
};
