#pragma once

#include "tables/NTableManager.h"
#include "ui/IIapPurchaseSuccessDialog.h"
#include "ui/common/FestivalOfferDialog.h"

class Image;
class Text;

// The packs of a festival's shop, one or two.
class NMainFestivalIapPackageDialog : public FestivalOfferDialog {
    DESCRIBED(NMainFestivalIapPackageDialog, FestivalOfferDialog)

public:
    void Init(const std::vector<Pack>& packs, bool isLackOfCurrency) { ShowPacks(packs, SlotOf(isLackOfCurrency)); }
};

// The sale after the sale: one pack to be had once, and one as often as the player likes. It ends with the festival.
class NMainHalloweenExtraSalePackageDialog : public FestivalOfferDialog {
    DESCRIBED(NMainHalloweenExtraSalePackageDialog, FestivalOfferDialog)

public:
    void Init();

private:
    void OnStart() override;
};

// More days for a festival that is over, sold for a while.
class NMainFestivalOvertimePackDialog : public NGameDialogBase {
    DESCRIBED(NMainFestivalOvertimePackDialog, NGameDialogBase)

public:
    void Init(TableRow<NTableFestival> festival);

private:
    Ref<NCountdownLabel> txtCountdown;
    Ref<Text> txtTitle1, txtTitle2, txtDesc1, txtDesc2, txtLongDesc, txtPrice, txtCurrencyMul;
    Ref<Image> scene, currency;
    TableRow<NTableIapStore> _entry;

    void OnBuy();
};

// They are bought.
class NMainFestivalOvertimePackSuccessDialog : public NGameDialogBase, public IIapPurchaseSuccessDialog {
    DESCRIBED(NMainFestivalOvertimePackSuccessDialog, NGameDialogBase)

public:
    void Init(TableRow<NTableIapStore> pack, const NChestUtils::Rewards& rewards,
              std::function<void()> callback) override;

private:
    Ref<Text> txtSuccessDesc, txtMul;
    Ref<Image> scene, currency;
    std::function<void()> _callback;

    float OnPop(std::function<void()> callback) override;
};
