/*
 * Shows the festival's sale, either as a pack for currency beside one for money or as a list of
 * packs for its stages. The table row supplies the texts, pictures and animations, and the stored
 * purchases decide between the look before and after buying. Buying for currency only sends
 * SalePackBuy; the item changes when SalePackageCostMoneySuccess comes back. Both dialogs send
 * SalePackDialogClosed before the base class closes them.
 */
#include "events/shop/sale/NMainSalePackageDialog.h"

#include "engine/base/Log.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/NFestivalHelper.h"
#include "events/shop/PackTiles.h"
#include "events/shop/sale/NSalePackageHelper.h"
#include "events/shop/sale/SaleEvents.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/queries/Packs.h"

DESCRIBE(NSalePackageItem) {
    FIELD(background);
    FIELD(txtTitle);
    FIELD(priceIcon);
    FIELD(txtPrice);
    FIELD(txtOrgPrice);
    FIELD(txtExtra);
    FIELD(tiles);
    FIELD(btnBuy);
    FIELD(boughtRoot);
    HANDLER(OnBuy);
}
DESCRIBE(NSalePackageIapItem) { FIELD(background); }
DESCRIBE(NMainSalePackageDialog) {
    FIELD(commonItem);
    FIELD(iapItem);
    FIELD(decorateRoot);
}
DESCRIBE(NMainSalePackageStageDialog) {}

static void OpenSample(const char* name, int sale) {
    // Hands over the row itself, so the sample needs no sale that is running now.
    NUIManager::Instance()->PushDialog<NMainSalePackageDialog>(name)->Init(NTableManager::GetSalePackageByID(sale),
                                                                           false);
}
SAMPLE(Main_Sale_Package_Dialog) { OpenSample(name, 1); }
SAMPLE(Main_Sale_Package_Dialog, blossom) { OpenSample(name, 2); }
SAMPLE(Main_Sale_Package_Dialog, tower) { OpenSample(name, 3); }
SAMPLE(Main_Sale_Package_Stage_Dialog) {
    // Goes past Init, which would look for a running festival.
    NUIManager::Instance()->PushDialog<NMainSalePackageStageDialog>(name)->ShowPacks(
        {NTableManager::GetIapStoreByID(71), NTableManager::GetIapStoreByID(73)}, "gallery");
}

// --- For currency ---------------------------------------------------------------------------------------------------

void NSalePackageItem::Init(TableRow<NTableSalePackage> sale) {
    // Kept because ShowState and OnBuy read it later; Init therefore has to come before them.
    _sale = sale;
    const auto currency = NTableManager::GetItemByID(sale->CurrencyId);
    NLocalizeLabel::SetText(txtTitle, sale->CurrencyPckTitle);
    // Without the currency's row the icon of the template stays.
    if (currency) priceIcon->SetSprite(currency->Icon);
    txtPrice->SetText(std::to_string(sale->CurrencyNum));
    // Filled in any case; ShowState decides whether it is to be seen.
    txtOrgPrice->SetText(NGameTableTools::GetSalePackPrice(sale));
    NLocalizeLabel::SetText(txtExtra, "TID_CODE_SALE", GameUtils::ConvertExtraToOffByLanguage(sale->ExtraPct));
    NChestUtils::Rewards contents;
    for (int i = 0; i < sale->ItemIdCount; ++i)
        NChestUtils::Add(contents, sale->GetItemIdByIndex(i), sale->GetItemNumByIndex(i));
    tiles->Show(contents);
    // A pack bought earlier opens in its sold look at once.
    ShowState(NGameTableTools::GetPurchaseCout(sale) > 0);
}

void NSalePackageItem::ShowState(bool isBought) {
    background->SetSprite(isBought ? _sale->CurrencyPckBgAfter : _sale->CurrencyPckBgBefore);
    // Each call with true puts another animation under the background, so one call for each sale
    // is enough.
    if (isBought) Template::Instantiate(_sale->CurrencyPckAnimation, &background->sceneObject());
    btnBuy->sceneObject().SetActive(!isBought);
    boughtRoot->SetActive(isBought);
    // An ExtraPct of 0 means there is no discount, so the old price and the label with the saving
    // are hidden. They also go once the pack is bought.
    const bool isCheaper = !isBought && _sale->ExtraPct != 0;
    txtOrgPrice->sceneObject().SetActive(isCheaper);
    // The parent is switched, so that what surrounds the text goes with it.
    txtExtra->sceneObject().Parent()->SetActive(isCheaper);
}

// Nothing changes on the item yet; the button stays until the success event reaches the dialog.
void NSalePackageItem::OnBuy() { Send(SalePackBuy::Create(_sale->Id)); }

void NSalePackageItem::SetSoldOut() { ShowState(true); }

Vector3 NSalePackageItem::GetBuyButtonWorldPos() const { return btnBuy->sceneObject().transform().Position(); }

// --- For money ------------------------------------------------------------------------------------------------------

void NSalePackageIapItem::RefreshBg(TableRow<NTableSalePackage> sale) {
    const bool isBought = NGameTableTools::GetPurchaseCount(packageEntry) > 0;
    background->SetSprite(isBought ? sale->IapPckBgAfter : sale->IapPckBgBefore);
    if (isBought) Template::Instantiate(sale->IapPckAnimation, &background->sceneObject());
    btnBuy->sceneObject().SetActive(!isBought);
}

// --- The dialogs ----------------------------------------------------------------------------------------------------

void NMainSalePackageDialog::Init(bool lackOfCurrency) {
    const auto sale = NSalePackageHelper::GetCurrentSalePackage();
    // Without a current sale the dialog is left as its template has it.
    if (!sale) return LogError("cant find salepackage ");
    Init(sale, lackOfCurrency);
}

void NMainSalePackageDialog::Init(TableRow<NTableSalePackage> sale, bool lackOfCurrency) {
    commonItem->Init(sale);
    const auto pack = NTableManager::GetIapStoreByID(sale->IapPckId);
    // A sale may have no pack for money; then only the one for currency is shown.
    iapItem->sceneObject().SetActive(static_cast<bool>(pack));
    if (pack) {
        iapItem->Init(pack, SlotOf(lackOfCurrency), "");
        iapItem->RefreshBg(sale);
    }
    Template::Instantiate(sale->DialogAnimation, &*decorateRoot);
    // Concerns only the pack for currency; the one for money is not touched here.
    Listen<SalePackageCostMoneySuccess>([this](const auto&) { commonItem->SetSoldOut(); });
}

Vector3 NMainSalePackageDialog::PriceTag() const { return commonItem->GetBuyButtonWorldPos(); }

void NMainSalePackageDialog::OnClose() {
    Send<SalePackDialogClosed>();
    FestivalOfferDialog::OnClose();
}

void NMainSalePackageStageDialog::Init(bool lackOfCurrency) {
    const std::string festival = NFestivalHelper::CurrentRunningFestival();
    // Sold packs are not filtered out here, unlike in IapExFesSalePack, which takes the same list
    // for its offers.
    const auto packs = NSalePackageHelper::GetSaleRankPckIapList(NTableManager::GetFestivalByID(festival));
    if (packs.empty()) LogError("NMainSalePackageStageDialog: salePack is null for entry '{0}'!", festival);
    ShowPacks(packs, SlotOf(lackOfCurrency));
}

void NMainSalePackageStageDialog::OnClose() {
    Send<SalePackDialogClosed>();
    FestivalOfferDialog::OnClose();
}
