/*
 * Tells the player how to get more of a festival's currency and leads to an offer or to the next
 * level. Init picks one offer: for a festival that has come back its return packs, for others the
 * sale, shop or currency packs, whichever holds the dearest fitting pack. That choice is kept in
 * `packType`, which decides the button, the description and the event sent on a tap.
 */
#include "events/festival/currency/NMainFestivalGetCoinDialog.h"

#include <algorithm>

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/currency/NFestivalCurrencyHelper.h"
#include "events/festival/offers/NFestivalIapPackageHelper.h"
#include "events/mini/housereturn/HouseReturnEvents.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "events/shop/sale/NSalePackageHelper.h"
#include "events/shop/sale/SaleEvents.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NHouseReturnData.h"
#include "userdata/queries/Packs.h"

DESCRIBE(NMainFestivalGetCoinDialog) {
    FIELD(textTitle);
    FIELD(textDesc);
    FIELD(icon);
    FIELD(btnShowSalePack);
    HANDLER(OnShowSalePack);
    HANDLER(OnShowPlay);
}

SAMPLE(Main_Festival_Get_Coin_Dialog) {
    NFestivalCurrencyHelper::ShowWaysToMore(NTableManager::GetFestivalByID("winter"), true);
}

using Festival = TableRow<NTableFestival>;

// The dearest of these packs that is still sold and holds the currency; -1: none.
static float DearestOf(std::initializer_list<int> packs, int currency) {
    // Starts below zero so that a pack priced at 0 still counts as found. Ids without a row, packs
    // for other items and sold out packs leave it as it is.
    float price = -1;
    for (const int id : packs)
        if (const auto pack = NTableManager::GetIapStoreByID(id);
            pack && pack->ItemId == currency && !NGameTableTools::IsSoldOut(pack))
            price = std::max(price, pack->PurchaseDollar);
    return price;
}

// The offer that holds the dearest pack with this currency.
static ShowPackType FindOffer(const Festival& festival) {
    float best = -1;
    auto offer = ShowPackType::None;
    const auto consider = [&](ShowPackType type, std::initializer_list<int> packs) {
        // Only a higher price replaces the offer, so on a tie the one considered first stays:
        // sale, then shop, then currency packs. With a sale at 4.99 and both others at 9.99, the
        // sale gives way to Iap, and Currency doesn't replace that.
        if (const float price = DearestOf(packs, festival->CurrencyId); price > best) best = price, offer = type;
    };
    // Set when the sale lists this currency among its items, whatever item its pack is filed
    // under.
    bool isInSale = false;  // for another currency
    // A sale counts only while it is there, isn't sold out and isn't a rank pack; otherwise it can
    // be neither the dearest offer nor the fallback.
    if (NSalePackageHelper::HaveSalePackage() && !NSalePackageHelper::IsSalePackageSoldOut() &&
        !NSalePackageHelper::IsActiveSaleRankPack())
        if (const auto sale = NTableManager::GetSalePackageByID(festival->SalePackageId)) {
            consider(ShowPackType::Sale, {sale->IapPckId});
            for (int i = 0; i < sale->ItemIdCount; ++i) isInSale |= sale->GetItemIdByIndex(i) == festival->CurrencyId;
        }
    if (NFestivalIapPackageHelper::HaveIapGroupPackage())
        consider(ShowPackType::Iap, {festival->GetIapGroupIdByIndex(0), festival->GetIapGroupIdByIndex(1)});
    if (NFestivalCurrencyHelper::HaveFestivalCurrencyPackage())
        consider(ShowPackType::Currency,
                 {festival->GetCurrencyPckIapByIndex(0), festival->GetCurrencyPckIapByIndex(1)});
    // The sale is the last resort: its pack may be filed under another item, so that `consider`
    // passes it over, and still list this currency among its contents. Any pack found by price
    // goes first.
    return offer == ShowPackType::None && isInSale ? ShowPackType::Sale : offer;
}

static ShowPackType FindReturnOffer(const Festival& festival) {
    // Nothing is offered once the returned festival's rooms can be paid for.
    if (NGameRuntime::UserData()->HouseReturnData().IsCurrencyEnough(festival->Id)) return ShowPackType::None;
    const auto packs = NHouseReturnHelper::GetCurCoinPackageIapEntry();
    // One pack still on sale is enough. An empty list gives false, and so no offer.
    const bool isSold = std::ranges::any_of(packs, [](int id) {
        const auto pack = NTableManager::GetIapStoreByID(id);
        return pack && !NGameTableTools::IsSoldOut(pack);
    });
    return isSold ? ShowPackType::HouseReturn : ShowPackType::None;
}

void NMainFestivalGetCoinDialog::Init(Festival festival, bool lackOfCurrency) {
    isLackOfCurrency = lackOfCurrency;
    // A festival that is back is judged by its return packs alone; the sale and shop of ordinary
    // festivals aren't looked at.
    const bool isBack = NHouseReturnHelper::IsEventPlay() && NHouseReturnHelper::GetCurFestivalId() == festival->Id;
    packType = isBack ? FindReturnOffer(festival) : FindOffer(festival);
    // Set before the currency is looked up, so the button matches `packType` even when the texts
    // stay unfilled.
    btnShowSalePack->SetActive(packType != ShowPackType::None);
    const auto currency = NTableManager::GetItemByID(festival->CurrencyId);
    if (!currency) return;
    icon->SetSprite(currency->Icon);
    const std::string name = GameUtils::Localization(currency->Title);
    NLocalizeLabel::SetText(textTitle, "TID_UI_MORE_CANDIES", name);
    NLocalizeLabel::SetText(
        textDesc, packType == ShowPackType::None ? "TID_CODE_MORE_CANDIES_DESC_2" : "TID_CODE_MORE_CANDIES_DESC_1",
        name);
}

void NMainFestivalGetCoinDialog::OnShowSalePack() {
    // Closed first on every path, also without a login. `packType` and `isLackOfCurrency` are read
    // afterwards, so closing must leave this object alive until the handler returns.
    CloseDialog();
    if (!NGameRuntime::Instance()->HasLoggedIn()) return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    switch (packType) {
        case ShowPackType::Sale:
            return Send(SalePackShowDialog{.lackOfCurrency = isLackOfCurrency});
        case ShowPackType::Iap:
            return Send(ShowFestivalIapPackage::Create(isLackOfCurrency));
        case ShowPackType::Currency:
            return Send(ShowFestivalCurrencyPackage::Create(isLackOfCurrency));
        case ShowPackType::HouseReturn:
            // The one offer that isn't told whether the player came here for lack of currency.
            return Send<ShowHouseReturnCoinPackage>();
        case ShowPackType::None:
            return;
    }
}

void NMainFestivalGetCoinDialog::OnShowPlay() {
    CloseDialog();
    PlayNextLevel();
}
