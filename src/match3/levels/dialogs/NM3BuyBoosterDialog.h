#pragma once

#include "tables/NTableManager.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class Text;

// Sells some of a booster for gems. Its caller is answered once: when the player has bought them and it has closed, or
// when he has closed it.
class NM3BuyBoosterDialog : public NGameDialogBase {
    DESCRIBED(NM3BuyBoosterDialog, NGameDialogBase)

public:
    using Answer = std::function<void(bool isBought, int gems)>;

    // Opens the dialog that suits the booster and the player's purse. Who has too few gems may get a single one even
    // where others don't.
    enum class Single { Never, ForFewGems, Always };
    static void Offer(TableRow<NTableBooster> booster, Single single, Answer answer);
    void Init(const std::string& id, Answer callback);

protected:
    virtual void InitUI();
    virtual void SendBuyBoostersSuccessBI() {}
    void OnClose() override;

    void OnBuy();
    void BuyBooster(int buyNum, int gemCost);
    void FinishBuy(bool success, int gems);

    Ref<Text> title, desc, boosterNum, price;
    Ref<Image> icon;

    TableRow<NTableBooster> booster;
    Answer callback;
};

// Sells a single one, too.
class NM3BuyBooster2TypeDialog : public NM3BuyBoosterDialog {
    DESCRIBED(NM3BuyBooster2TypeDialog, NM3BuyBoosterDialog)

private:
    Ref<Image> oneImage;
    Ref<Text> onePrice, originalPrice;  // the latter: as many single ones

    void InitUI() override;
    void OnBuyOne();
};
