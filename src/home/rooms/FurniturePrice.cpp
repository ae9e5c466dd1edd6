/*
 * Turns the price columns of a furniture group, or of one of its styles, into a list of amounts,
 * and writes such a list on screen. The price type is first mapped to a currency item;
 * `InCurrency` then prefers the festival's conversion to the number in the table. `PriceTag` keeps
 * the list it was given, so that it can write the numbers again when the language changes.
 */
#include "home/rooms/FurniturePrice.h"

#include "core/text/TimeTextUtils.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/NFestivalHelper.h"
#include "home/rooms/NRoomData.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "ui/language/NLocalizationManager.h"
#include "userdata/Wallet.h"
#include "userdata/queries/Items.h"

DESCRIBE(PriceTag) {
    FIELD(currency);
    FIELD(number);
    OPTIONAL_FIELD(secondCurrency);
    OPTIONAL_FIELD(secondNumber);
}

static int ItemOf(ItemType type) { return NGameTableTools::GetItemIdOfType(type); }

// What groups and their styles have in common; pet coins have another number for each.
static int CurrencyOf(int priceType, int festivalCurrency) {
    // A type not listed gives 0, no currency. Pet coins are sorted out by the callers before: type
    // 5 for a group, type 7 for a style.
    switch (priceType) {
        case 0:
            return ItemOf(ItemType::COIN);
        case 1:
            return ItemOf(ItemType::GEM);
        case 3:
            return ItemOf(ItemType::TICKET);
        case 4:
            return festivalCurrency;
        default:
            return 0;
    }
}

// A conversion into 30 of the festival's currency and 5 gems gives two amounts. With neither, the
// plain count is used even if it is 0, so a free group still has one amount, while one without a
// currency has none.
static FurniturePrice InCurrency(int currency, int count, const FestivalPrice& festival) {
    FurniturePrice price;
    if (festival.festivalNum > 0) price.push_back({currency, festival.festivalNum});
    if (festival.gemNum > 0) price.push_back({ItemOf(ItemType::GEM), festival.gemNum});
    if (price.empty() && currency > 0) price.push_back({currency, count});
    return price;
}

int CurrencyOf(TableRow<NTableFurnitureGroup> group) {
    return group->PriceType == 5 ? ItemOf(ItemType::PET_COIN) : CurrencyOf(group->PriceType, group->PriceCur);
}

FurniturePrice PriceOf(TableRow<NTableFurnitureGroup> group) {
    return InCurrency(CurrencyOf(group), group->PriceNum, NFestivalHelper::ConvertFestivalCurrency(group));
}

int CurrencyOfStyle(TableRow<NTableFurnitureGroup> group, int selectShowId) {
    const int type = group->GetShowPriceTypeByIndex(selectShowId - 1);
    if (type == 7) return ItemOf(ItemType::PET_COIN);
    const int festivalCurrency = group->GetShowPriceCurByIndex(selectShowId - 1);
    // A style that names no festival currency of its own is paid in that of its group.
    return CurrencyOf(type, festivalCurrency > 0 ? festivalCurrency : group->PriceCur);
}

FurniturePrice PriceOfStyle(TableRow<NTableFurnitureGroup> group, int selectShowId) {
    return InCurrency(CurrencyOfStyle(group, selectShowId), group->GetShowPriceNumByIndex(selectShowId - 1),
                      NFestivalHelper::ConvertFestivalCurrency(group, selectShowId - 1));
}

// Pays from the dearest down and stops at the first price that is too high. With prices 50, 30, 20
// and a balance of 90 it pays 50 and 30 and answers 2; with 40 it can't pay the 50, but the 20
// alone makes the answer 1.
int CountAffordable(const NRoomData& room, int currency) {
    std::vector<int> prices;
    for (const auto& place : room.unlockedFurnitureGroups())
        if (const auto row = place->entry(); row && row->PriceNum > 0 && CurrencyOf(row) == currency)
            prices.push_back(row->PriceNum);
    std::ranges::sort(prices, std::greater());
    long long balance = Wallet::Balance(currency);
    if (prices.empty() || balance < prices.back()) return 0;
    int count = 0;
    for (const int price : prices) {
        if (balance < price) break;
        balance -= price;
        ++count;
    }
    return std::max(count, 1);  // a cheaper one than the dearest
}

std::string CostTypeOf(const FurniturePrice& price) {
    if (price.size() != 1) return price.empty() ? "" : "candy_gem";
    static constexpr std::pair<ItemType, const char*> names[] = {
        {ItemType::COIN, "coin"}, {ItemType::GEM, "gem"}, {ItemType::TICKET, "ticket"}, {ItemType::PET_COIN, "pets"}};
    for (const auto& [type, name] : names)
        if (ItemOf(type) == price[0].ItemId) return name;
    return "candy";
}

// The second pair is optional in the template, hence the test. An index past the end of the price
// hides both parts.
static void Show(const FurniturePrice& price, size_t index, Ref<Image> currency, Ref<Text> number) {
    if (!currency || !number) return;
    const bool isShown = index < price.size();
    currency->sceneObject().SetActive(isShown);
    number->sceneObject().SetActive(isShown);
    if (!isShown) return;
    if (const auto item = NTableManager::GetItemByID(price[index].ItemId)) currency->SetSprite(item->Icon);
    number->SetText(GameUtils::ToLocalizedString(price[index].PriceNum, "N0"));
}

void PriceTag::OnWake() {
    NLocalizationManager::Instance()->LanguangeChangeEvent.Add(
        Bind(this, [this](const std::string&) { ShowAmounts(); }));
    // A price may have been set before waking. Without one, `ShowAmounts` would hide the parts, so
    // they are left alone.
    if (!shown.empty()) ShowAmounts();
}

void PriceTag::Show(const FurniturePrice& price) {
    sceneObject().SetActive(!price.empty());
    shown = price;
    ShowAmounts();
}

void PriceTag::ShowAmounts() {
    ::Show(shown, 0, currency, number);
    ::Show(shown, 1, secondCurrency, secondNumber);
}
