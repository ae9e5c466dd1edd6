#pragma once

#include "events/shop/beginner/NBeginnerPackItem.h"
#include "ui/common/FestivalOfferDialog.h"

class Button;
class Image;
class PackTiles;
class Text;

// A dialog that shows the sale of the running festival.
class ISalePackageDialog {
public:
    virtual ~ISalePackageDialog() = default;
    virtual void Init(bool lackOfCurrency) = 0;
};

// The half of a sale that costs the festival's currency.
class NSalePackageItem : public NComponentBase {
    DESCRIBED(NSalePackageItem, NComponentBase)

public:
    void Init(TableRow<NTableSalePackage> sale);
    void SetSoldOut();
    Vector3 GetBuyButtonWorldPos() const;

private:
    TableRow<NTableSalePackage> _sale;
    Ref<Image> background, priceIcon;
    Ref<Text> txtTitle, txtPrice, txtOrgPrice;
    Ref<Text> txtExtra;  // its flag goes without a discount
    Ref<PackTiles> tiles;
    Ref<Button> btnBuy;
    Ref<SceneObject> boughtRoot;

    void ShowState(bool isBought);
    void OnBuy();
};

// The half that costs money. Bought once, it stays so.
class NSalePackageIapItem : public NBeginnerPackItem {
    DESCRIBED(NSalePackageIapItem, NBeginnerPackItem)

public:
    void RefreshBg(TableRow<NTableSalePackage> sale);

private:
    Ref<Image> background;
};

// Both halves side by side.
class NMainSalePackageDialog : public FestivalOfferDialog, public ISalePackageDialog {
    DESCRIBED(NMainSalePackageDialog, FestivalOfferDialog)

public:
    void Init(bool lackOfCurrency) override;
    void Init(TableRow<NTableSalePackage> sale, bool lackOfCurrency);
    Vector3 PriceTag() const;  // to which the currency flies

private:
    Ref<NSalePackageItem> commonItem;
    Ref<NSalePackageIapItem> iapItem;
    Ref<SceneObject> decorateRoot;

    void OnClose() override;
};

// Two packs for money.
class NMainSalePackageStageDialog : public FestivalOfferDialog, public ISalePackageDialog {
    DESCRIBED(NMainSalePackageStageDialog, FestivalOfferDialog)

public:
    void Init(bool lackOfCurrency) override;
    using FestivalOfferDialog::ShowPacks;

private:
    void OnClose() override;
};
