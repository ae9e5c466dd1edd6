#pragma once

#include "events/shop/NIapPackItemBase.h"
#include "ui/common/FestivalOfferDialog.h"

// The packs of the running festival.
class NFestivalCurrencyPackageDialog : public FestivalCurrencyDialog {
    DESCRIBED(NFestivalCurrencyPackageDialog, FestivalCurrencyDialog)

public:
    void Init(Festival festival, bool lackOfCurrency);
};

// A pack of it: how much there is stands below its picture. Once it is sold out it has no price any more.
class NFestivalCurrencyPackageItem : public NIapPackItemBase {
    DESCRIBED(NFestivalCurrencyPackageItem, NIapPackItemBase)

private:
    Ref<Image> currencyIcon;
    Ref<Text> currencyCount;

    void InitUI() override;
};
