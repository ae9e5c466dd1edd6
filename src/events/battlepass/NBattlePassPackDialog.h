#pragma once

#include <string>

#include "events/battlepass/BattlePassEvents.h"
#include "events/shop/NIapPackItemBase.h"
#include "events/shop/NOfferButton.h"
#include "ui/dialogs/NGameDialogBase.h"

class NCountdownLabel;

// One of the packs of a season. Each is sold once.
class NBattlePassPackItem : public NIapPackItemBase {
    DESCRIBED(NBattlePassPackItem, NIapPackItemBase)

public:
    void Show(BattlePassPackType type, const std::string& slot);

private:
    BattlePassPackType type = BattlePassPackType::None;

    void OnStart() override;
    bool IsBought() const override;
    void OnBuy() override;
};

// Stars for the season, and the pass with more beside it.
class NBattlePassPackDialog : public NGameDialogBase {
    DESCRIBED(NBattlePassPackDialog, NGameDialogBase)

public:
    static Ref<NGameDialogBase> Open(const std::string& slot);

private:
    Ref<NCountdownLabel> countDownLabel;
    Ref<NBattlePassPackItem> leftItem, rightItem;

    void Init(const std::string& slot);
};

// Leads there from the main screen, as long as something is on offer.
class NBattlePassPackageButton : public NOfferButton {
    DESCRIBED(NBattlePassPackageButton, NOfferButton)

private:
    Ref<SceneObject> offline;

    void Refresh() override;
    void OnClick();
};
