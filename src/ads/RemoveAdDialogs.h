#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class NIapPackItemBase;
class NShopGemItem;

// Sells packs that end the ads between levels. It closes with any purchase.
class NMainRemoveAdPackageBaseDialog : public NGameDialogBase {
    DESCRIBED(NMainRemoveAdPackageBaseDialog, NGameDialogBase)

public:
    virtual void Init(bool isFormAdGuild) { (void)isFormAdGuild; }  // from the film that tells of them

protected:
    void OnStart() override;
    virtual void OnBought(int packId) { (void)packId; }
};

// A pack, gems, and the way to the shop.
class NMainRemoveAdDialog : public NMainRemoveAdPackageBaseDialog {
    DESCRIBED(NMainRemoveAdDialog, NMainRemoveAdPackageBaseDialog)

public:
    void Init(bool isFormAdGuild) override;

private:
    Ref<NIapPackItemBase> pack;
    std::vector<Ref<NShopGemItem>> gems;

    void OnShop();
};

// Two packs beside a picture of the quiet.
class NMainRemoveAdNewDialog : public NMainRemoveAdPackageBaseDialog {
    DESCRIBED(NMainRemoveAdNewDialog, NMainRemoveAdPackageBaseDialog)

public:
    void Init(bool isFormAdGuild) override;

private:
    Ref<NIapPackItemBase> mainItem, subItem;

    void OnBought(int packId) override;
};

// The one that is offered beside a video for gems and an hour without ads.
class NMainRemoveAdPackDialog : public NMainRemoveAdPackageBaseDialog {
    DESCRIBED(NMainRemoveAdPackDialog, NMainRemoveAdPackageBaseDialog)

public:
    void Init(bool isFormAdGuild) override;

private:
    Ref<NIapPackItemBase> item;

    void OnBought(int packId) override;
};
