/*
 * Offers a booster for gems and, beside it, a pack from the store. Init starts the base dialog and
 * listens for purchases; InitUI fills in the booster's price and looks up iapEntry, on which
 * ShowPack and OnBuyPackage depend. The steps a player takes are reported through Tell.
 */
#include "match3/levels/dialogs/NGameBuyBoosterPackageDialog.h"

#include "analytics/EconomyRecords.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/shop/PackTiles.h"
#include "events/shop/ShopEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NPrivilegeManager.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/Wallet.h"
#include "userdata/queries/Packs.h"

DESCRIBE(NGameBuyBoosterPackageDialog) {
    FIELD(boostersOriginPrice);
    FIELD(boostersSellRoot);
    FIELD(boostersSellText);
    FIELD(packTitle);
    FIELD(tiles);
    FIELD(PackageCurrentPrice);
    FIELD(PakcageOriginPrice);
    FIELD(PackageSellRoot);
    FIELD(PackageSellText);
    HANDLER(OnClickBuyBooosterButton);
    HANDLER(OnBuyPackage);
}

SAMPLE(Game_Buy_Booster_Package_Dialog) {
    NUIManager::Instance()->PushDialog<NGameBuyBoosterPackageDialog>(name)->Init("pre_line_erase", {}, false);
}
SAMPLE(Game_Buy_Booster_Package_Dialog, one) {
    NUIManager::Instance()->PushDialog<NGameBuyBoosterPackageDialog>(name)->Init("in_one_erase", {}, true);
}

bool NGameBuyBoosterPackageDialog::IsFor(TableRow<NTableBooster> booster) {
    const bool sellsPacks = NGameRuntime::Feature()->IsBoosterPackageOpen == 1 ||
                            NPrivilegeManager::HasPrivilege(NAccountPrivilege::OpenLatestFestival);
    // A balance equal to the price is enough to buy, so the pack is offered only below it.
    return sellsPacks && NTableManager::GetIapStoreByID(booster->IapStoreId) &&
           Wallet::Balance(ItemType::GEM) < booster->BuyPrice;
}

void NGameBuyBoosterPackageDialog::Init(const std::string& id, Answer answer, bool sellsSingleOnes) {
    // Set before the base Init, so that InitUI and Tell find the right value if they are called
    // from there.
    showBoosterSingle = sellsSingleOnes;
    NM3BuyBoosterDialog::Init(id, std::move(answer));
    // The pack has been bought: the dialog finishes as a successful purchase and closes itself.
    Listen<IAP_PurchaseBoosterPackSuccess>([this](const auto&) {
        Tell("success2");
        FinishBuy(true, 0);
        CloseDialog();
    });
    Listen<NGB_OpenShopUI>([this](const auto&) { Tell("skip"); });
    Listen<NGB_SendBeginnerBi>([this](const auto&) { Tell("skip_beginner"); });
    Listen<IAP_BuyProduct>([this](const auto& event) {
        // Only purchases of something else count here, since OnBuyPackage reports the dialog's own
        // pack as "click2". Without a pack every product is something else.
        if (!iapEntry || event.id != iapEntry->Id) Tell("click");
    });
    Listen<IAP_PurchaseSuccessFinal>([this](const auto& event) {
        if (!iapEntry || event.id != iapEntry->Id) Tell("show_success");
    });
}

// How much cheaper something is, in per cent.
static void ShowSale(const Ref<SceneObject>& root, const Ref<Text>& label, int percent) {
    root->SetActive(percent > 0);
    NLocalizeLabel::SetText(label, "TID_CODE_SALE_1", GameUtils::ConvertExtraToOffByLanguage(percent));
}

void NGameBuyBoosterPackageDialog::InitUI() {
    NM3BuyBoosterDialog::InitUI();
    // With BuyPriceS 10 and BuyNum 3 this is 30. At a BuyPrice of 24 the sale is (30 - 24) * 100 /
    // 30 = 20 per cent; whole numbers round down, so a price of 20 gives 33.
    const int single = booster->BuyPriceS * booster->BuyNum;  // price of as many single ones
    const bool isCheaper = !showBoosterSingle && single > booster->BuyPrice;
    if (showBoosterSingle) {
        boosterNum->SetText("x1");
        price->SetText(std::to_string(booster->BuyPriceS));
        icon->SetSprite(booster->Resource);
    }
    boostersOriginPrice->sceneObject().SetActive(isCheaper);
    boostersOriginPrice->SetText(std::to_string(single));
    // The division is reached only when single is above BuyPrice. Otherwise 0 is passed, which
    // hides the sale sign.
    ShowSale(boostersSellRoot, boostersSellText, isCheaper ? (single - booster->BuyPrice) * 100 / single : 0);
    iapEntry = NTableManager::GetIapStoreByID(booster->IapStoreId);
    // Without a store entry the pack's labels and tiles are left untouched.
    if (iapEntry) ShowPack();
}

void NGameBuyBoosterPackageDialog::ShowPack() {
    NLocalizeLabel::SetText(packTitle, iapEntry->Title);
    tiles->Show(iapEntry);
    std::string now, before;
    NGameTableTools::GetSalePackPrice(iapEntry, now, before);
    PackageCurrentPrice->SetText(now);
    PakcageOriginPrice->SetText(before);
    // The old price is hidden when ExtraPercent is 0, and the sale sign with it.
    PakcageOriginPrice->sceneObject().SetActive(iapEntry->ExtraPercent != 0);
    ShowSale(PackageSellRoot, PackageSellText, iapEntry->ExtraPercent);
}

void NGameBuyBoosterPackageDialog::Tell(const char* step) {
    // Both layouts report the same steps; the panel name tells them apart. Nothing is sent while
    // there is no booster.
    if (booster) Send(NGB_SendIapItemBi::Create(booster->Id, showBoosterSingle ? "panel2" : "panel1", step));
}

void NGameBuyBoosterPackageDialog::OnClickBuyBooosterButton() {
    if (!booster) return;
    Tell("click1");
    // The single layout buys one at BuyPriceS, matching what InitUI wrote on it. The other leaves
    // the purchase to the base dialog's OnBuy.
    showBoosterSingle ? BuyBooster(1, booster->BuyPriceS) : OnBuy();
}

void NGameBuyBoosterPackageDialog::OnBuyPackage() {
    // A tap counts only while the dialog is on show, so one that arrives later starts no purchase.
    if (!iapEntry || !NUIManager::Instance()->IsDialogShow(this)) return;
    Tell("click2");
    Send(IAP_BuyProduct::Create(iapEntry->Id, "iap"));
}

void NGameBuyBoosterPackageDialog::OnClose() {
    NM3BuyBoosterDialog::OnClose();
    Tell("close");
}
