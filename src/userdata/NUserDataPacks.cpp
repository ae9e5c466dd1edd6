// What players buy: the part of NUserDataLogic that grants packs.
#include "analytics/EconomyRecords.h"
#include "core/text/StringUtils.h"
#include "core/time/NTimeUtils.h"
#include "core/time/RoutineManager.h"
#include "engine/base/Contains.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "events/rewards/chests/NChestUtils.h"
#include "events/shop/IapTableEntryExtension.h"
#include "events/shop/ShopEvents.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameRuntime.h"
#include "sdk/NotificationEvents.h"
#include "tables/BattlePassTables.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "ui/IIapPurchaseSuccessDialog.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/NUserDataLogic.h"
#include "userdata/NUserDataUtils.h"
#include "userdata/Payout.h"
#include "userdata/ads/NAdData.h"
#include "userdata/festival/NFestivalData.h"
#include "userdata/queries/Items.h"
#include "userdata/queries/Packs.h"
#include "userdata/shop/NPiggyBankData.h"
#include "userdata/shop/NUserIAPData.h"

using namespace NGameTableTools;
using Pack = TableRow<NTableIapStore>;
using Item = TableRow<NTableItem>;

static NUserData& User() { return *NGameRuntime::UserData(); }

template <class T>
static void Tell(const T& event) {
    NEventManager::Instance()->Send(event);
}

// A row with a wrong type is reported when it is granted, and must not keep the player from the rest of his pack.
static ItemType TypeOf(Item item) {
    auto type = ItemType::INVALID;
    ParseEnum(item->Type, type);
    return type;
}

// --- The rewards ----------------------------------------------------------------------------------------------------

namespace {

// What a pack gives is the player's at once, and flies to its counters when he has closed the dialog that shows it.
class PackRewards {
public:
    void Give(const ItemRef& item, int count, const char* slot, int chestId = 0, const Payout::Flight& flight = {}) {
        flights.push_back({Payout::Grant(item, count, slot, chestId), flight});
    }
    void GiveItem(Item item, int count, const char* slot);
    void Fly() const;

private:
    struct Reward {
        Payout payout;
        Payout::Flight flight;
        bool isCentred = false;  // the others start side by side
    };
    std::vector<Reward> flights;
};

constexpr const char* loud = "ui_purchase";

}  // namespace

void PackRewards::GiveItem(Item item, int count, const char* slot) {
    const auto booster = NTableManager::GetBoosterByID(item->TypeParam);
    switch (TypeOf(item)) {
        case ItemType::BOOSTER:
            if (!booster) return;
            User().m3UserData().AddBoosterCount(booster->Id, count);
            flights.push_back({Payout::OfGranted(item->Id, count), {}, true});
            return;
        case ItemType::UNLIMITED_BOOSTER:
            if (booster) User().m3UserData().IncreaseBoosterUnlimitedTimeStamp(booster->Id, count);
            return;
        case ItemType::FURNITURE_PACKAGE:
            for (const int id : GameUtils::ParseStrList(item->TypeParam, ';'))
                Tell(UserAddItem::Create(id, count, slot));
            return;
        default:
            flights.push_back({Payout::Grant(item->Id, count, slot), {.sound = loud}, true});
    }
}

void PackRewards::Fly() const {
    float after = 0.3f;
    int place = 0;
    for (auto [payout, flight, isCentred] : flights) {
        flight.after = after;
        payout.FlyFrom(NUserDataUtils::GetAddItemPosOffset(isCentred ? 0 : place++), flight);
        after += 0.1f;
    }
}

// --- The dialog that shows them -------------------------------------------------------------------------------------

static Ref<IIapPurchaseSuccessDialog> Open(const char* name, const std::string& bundle = {}) {
    return NUIManager::Instance()->PushDialog<IIapPurchaseSuccessDialog>(name, {}, false, bundle);
}

static Ref<IIapPurchaseSuccessDialog> OpenOfFestival(const char* name, const std::string& festivalId = {}) {
    if (NFestivalHelper::IsResourceLoaded(festivalId)) return Open(name, festivalId);
    Tell(LoadFesivalResAndDo());
    return {};
}

static Ref<IIapPurchaseSuccessDialog> GetPurchaseDialogByType(Pack pack) {
    static constexpr const char *usual = "Main_Purchase_Success_Dialog", *currency = "Main_Purchase_Success_2_Dialog",
                                *furniture = "Main_Festival_Furniture_Package_Award_Dialog";
    const auto isIn = [&](const std::vector<int>& packs) { return Contains(packs, pack->Id); };
    const std::string& type = pack->Type;
    const auto item = NTableManager::GetItemByID(pack->ItemId);
    const ItemType itemType = item ? TypeOf(item) : ItemType::INVALID;

    if (type == IAP_TYPE_GEM || type == "energy") return Open(currency);
    if (type == IAP_TYPE_HOUSE_RETURN) {
        if (isIn(NHouseReturnHelper::GetHouseReturnFurniturePackages()))
            return Open(furniture, NHouseReturnHelper::GetCurFestivalId());
        return Open(isIn(NHouseReturnHelper::GetCurCoinPackageIapEntry()) ? currency : usual);
    }
    if (itemType == ItemType::FESTIVAL_CURRENCY && pack->GemNum < 1) return Open(currency);
    if (itemType == ItemType::FURNITURE || itemType == ItemType::FURNITURE_GROUP)
        return Open("Main_Furniture_Guide_Dialog");
    if (type == IAP_TYPE_SALE_PACKAGE) {
        if (pack->GemNum >= 1)
            return Open(item && itemType != ItemType::FESTIVAL_CURRENCY ? currency : "Main_Purchase_Success_3_Dialog");
        if (itemType == ItemType::FURNITURE_PACKAGE) return OpenOfFestival(furniture);
        const auto festival = NTableManager::GetFestivalByID(NFestivalHelper::LatestFestival());
        if (!festival || festival->OvertimeIapId != pack->Id) return Open(usual);
        return OpenOfFestival("Main_Festival_Overtime_Package_Success_Dialog", festival->Id);
    }
    if (type == "bank") return Open("Main_Bank_Open_Dialog");
    if (type == IAP_TYPE_BATTLE_PASS)
        return Open("Main_Battle_Pass_Get_Dialog", NBattlePassHelper::GetCurBattlePassBundleName());
    if (type == "booster") return {};
    if (type == "festival_stage") return OpenOfFestival("Main_Purchase_Success_Stage_Dialog");
    if (type == "no_ads_forever") return Open("Main_Purchase_Success_Ads_Dialog");
    return Open(usual);
}

// --- The purchase ---------------------------------------------------------------------------------------------------

static Item BoughtBankCurrency() {
    const auto bank = NTableManager::GetBankByID(User().piggyBankData().BuyBankId());
    return bank ? NTableManager::GetItemByID(bank->BankCurrency) : nullptr;
}

// The pack that is granted for one that was bought: none when that is no longer possible. Packs of the festival that
// has come back stand for those of the festival itself.
static Pack GrantedFor(Pack pack) {
    if (pack->Type == "bank" && !BoughtBankCurrency()) return {};
    if (pack->Type == IAP_TYPE_BATTLE_PASS && !NBattlePassHelper::GetBattlePassEntry()) return {};
    if (pack->Type != IAP_TYPE_HOUSE_RETURN) return pack;

    const auto sold = NHouseReturnHelper::GetCurHouseReturnEntry();
    const auto festival = NHouseReturnHelper::GetCurFestivalEntry();
    if (!sold || !festival) return {};
    const std::pair<int, int> packs[] = {
        {sold->FurnitureRoom1SinglepckIapId, festival->GetFurniturePackageRoom1IdByIndex(0)},
        {sold->FurnitureRoom2SinglepckIapId, festival->GetFurniturePackageRoom2IdByIndex(0)},
        {sold->GetFurnitureRoom1PckIapIdByIndex(0), festival->GetFurniturePackageRoom1IdByIndex(0)},
        {sold->GetFurnitureRoom1PckIapIdByIndex(1), festival->GetFurniturePackageRoom1IdByIndex(1)},
        {sold->GetFurnitureRoom2PckIapIdByIndex(0), festival->GetFurniturePackageRoom2IdByIndex(0)},
        {sold->GetFurnitureRoom2PckIapIdByIndex(1), festival->GetFurniturePackageRoom2IdByIndex(1)},
        {sold->GetCurrencyPckIapIdByIndex(0), festival->GetCurrencyPckIapByIndex(0)},
        {sold->GetCurrencyPckIapIdByIndex(1), festival->GetCurrencyPckIapByIndex(1)}};
    for (const auto& [id, standsFor] : packs)
        if (id == pack->Id) return NTableManager::GetIapStoreByID(standsFor);
    return pack;
}

// Some purchases end the interstitials, for a time or for good.
static void OnPurchaseRefreshAdFree() {
    const NAdData::Reward reward = User().AdData().OnTryAccumulatePayAdFree();
    if (reward.type == ItemType::INVALID || reward.count < 1) return;
    Tell(UserAddItem::Create(reward.type, reward.count, "no_inter_iap"));
    Tell(NGB_NoInter::Create(NGB_NoInter::TOTAL_IAP, NumberText(reward.totalMoney), reward.count));
}

static void GrantContents(Pack bought, Pack pack, bool isFirst, const std::string& transaction) {
    PackRewards rewards;
    const int gems = isFirst && pack->FirstDouble == 1 ? 2 * pack->GemNum : pack->GemNum;
    if (gems >= 1) rewards.Give(ItemType::GEM, gems, "iap", 0, {.sound = loud});
    if (pack->Type == "bank") {
        const Item currency = BoughtBankCurrency();
        const int saved = User().piggyBankData().BuyCurrencyNum();
        rewards.Give(currency->Id, saved, "iap_bank", 0, {.countAfter = 1.1f});
        Tell(BankIAPBought());
    }
    if (pack->Type == IAP_TYPE_BATTLE_PASS) Tell(BattlePassBuy());
    if (pack->UnlimitedEnergy >= 1) rewards.Give(ItemType::UNLIMITED_ENERGY, pack->UnlimitedEnergy, "iap");
    IapTableEntryExtension::ForAllBoosters(pack, [&](const char* booster, int count) {
        if (count < 1 || !NTableManager::GetBoosterByID(booster)) return;
        if (const int itemId = GetBoosterItemId(booster); itemId >= 1) rewards.Give(itemId, count, "iap");
    });
    if (const auto item = NTableManager::GetItemByID(pack->ItemId); item && pack->ItemNum >= 1)
        rewards.GiveItem(item, pack->ItemNum, "iap");

    TableRow<NTableFestival> giver;  // of a present that comes with gems
    if (pack->Type == IAP_TYPE_GEM && NFestivalHelper::FestivalActive())
        giver = NTableManager::GetFestivalByID(NFestivalHelper::CurrentRunningFestival());
    if (giver && IsFestivalGiftGone(pack, giver)) giver = {};
    if (const auto gift = giver ? NTableManager::GetItemByID(giver->IapGemGiveawayId) : nullptr;
        gift && giver->IapGemGiveawayNum >= 1)
        rewards.GiveItem(gift, giver->IapGemGiveawayNum, "iap_festival_gift");

    for (const auto& [item, count, chestId] : NChestUtils::GenerateChestItems(pack->ChestId))
        rewards.Give(item->Id, count, "iap", chestId);
    OnPurchaseRefreshAdFree();

    const auto onClose = [pack, transaction, rewards] {
        Tell(NGB_SendIapStepBi::Create("claimed", IapTableEntryExtension::GetPlatformIdentifier(pack), transaction));
        rewards.Fly();
        if (pack->Type == IAP_TYPE_SALE_PACKAGE || pack->Type == IAP_TYPE_BEGINNER)
            RoutineExtensions::DoDelay(
                [] { Tell(CheckShowNotificationDialog::Create(RequestNotificationType::BeginnerFestivalIapGift)); }, 2);
    };
    Guarded("the dialog of a purchase", [&] {  // a purchase without an answer would be granted once more
        if (const auto dialog = GetPurchaseDialogByType(bought)) dialog->Init(pack, gems, onClose);
    });

    if (giver) User().festivalData().GiveIapFestivalGift(giver->Id, pack->Id);
    if (pack->Type == "booster") Tell(IAP_PurchaseBoosterPackSuccess());
    if (pack->Type == IAP_TYPE_SALE_PACKAGE) {
        Tell(CheckFestivalReserverRoom());
        const std::string latest = NFestivalHelper::LatestFestival();
        const auto festival = NTableManager::GetFestivalByID(latest);
        if (festival && festival->OvertimeIapId == pack->Id) User().festivalData().ActivateOvertime(latest);
    }
}

bool NUserDataLogic::AcceptIAP(const UserAcceptIAP& purchase) {
    const Pack pack = NTableManager::GetIapStoreByID(purchase.id);
    if (!pack) return false;
    const bool isSubscription = pack->ProductType == 2;
    if (pack->ProductType != 0 && !isSubscription) {
        LogError("product type {0} is not support!", pack->ProductType);
        return false;
    }
    const Pack granted = GrantedFor(pack);
    if (!granted) {
        LogError("pack {0} was bought, but what it stands for is gone", pack->Id);
        return false;
    }

    NUserIAPData& history = User().iapData();
    const bool isFirst = history.GetProductBuyCount(pack->Id) == 0 && history.GetProductBuyCount(granted->Id) == 0;
    history.BuyProduct(pack->Id, NTimeUtils::GetLocalNowTime());
    if (isSubscription)
        Send(IAP_PurchaseSubscriptionSuccess::Create(pack->Id, isFirst, purchase.source));
    else if (pack->Type == "battlepass_pack")
        Send(AcceptBattlePassPackBuy::Create(pack->Id));
    else if (pack->Type == IAP_TYPE_DAILY_PACK)
        Send(AcceptDailyPackPurchase::Create(pack->Id));
    else
        GrantContents(pack, granted, isFirst, purchase.tranId);
    Secure();
    return true;
}
