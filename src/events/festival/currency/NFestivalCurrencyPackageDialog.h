#pragma once

#include "events/shop/NIapPackItemBase.h"
#include "ui/common/FestivalOfferDialog.h"

class NStoryRole;

// Sells a festival's currency, which somebody of the festival presents.
class NFestivalCurrencyPackageDialog : public FestivalOfferDialog {
    DESCRIBED(NFestivalCurrencyPackageDialog, FestivalOfferDialog)

public:
    void Init(Festival festival, bool lackOfCurrency);

private:
    Ref<SceneObject> decorateRoot;  // holds him
    Ref<NStoryRole> _role;

    void OnClose() override;
};

// A pack of it: how much there is stands below its picture. Once it is sold out it has no price any more.
class NFestivalCurrencyPackageItem : public NIapPackItemBase {
    DESCRIBED(NFestivalCurrencyPackageItem, NIapPackItemBase)

private:
    Ref<Image> currencyIcon;
    Ref<Text> currencyCount;

    void InitUI() override;
    void UpdateSoldOutStyle() override;
};
