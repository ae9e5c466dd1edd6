// What players buy: the part of NUserDataLogic that grants packs.
#include <vector>

#include "analytics/EconomyRecords.h"
#include "core/time/NTimeUtils.h"
#include "core/time/RoutineManager.h"
#include "events/rewards/chests/NChestUtils.h"
#include "events/shop/IapTableEntryExtension.h"
#include "events/shop/NShopShowItems.h"
#include "events/shop/ShopEvents.h"
#include "runtime/NGameRuntime.h"
#include "sdk/NotificationEvents.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "ui/IIapPurchaseSuccessDialog.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/NUserDataLogic.h"
#include "userdata/PackContents.h"
#include "userdata/PackKind.h"
#include "userdata/Wallet.h"
#include "userdata/ads/NAdData.h"
#include "userdata/queries/Items.h"
#include "userdata/shop/NUserIAPData.h"

using Pack = PackKind::Pack;

static NUserData& User() { return *NGameRuntime::UserData(); }

// --- The kinds of packs ---------------------------------------------------------------------------------------------

static std::vector<PackKind>& Kinds() {
    // Built on the first call, so a KnownPackKind constructed before main, in whatever order,
    // finds a list it can add to.
    static std::vector<PackKind> kinds;
    return kinds;
}

// Keeps a copy of the kind. Adding one may move the others in the vector, so a reference from
// PackKind::Of must not be held across a new registration.
KnownPackKind::KnownPackKind(const PackKind& kind) { Kinds().push_back(kind); }

// Compares types in the order of registration, so the first kind of a type wins. A type that
// nobody registered gets `plain`, with the defaults of PackKind, so callers need no check for a
// missing kind.
const PackKind& PackKind::Of(Pack pack) {
    static const PackKind plain;
    for (const PackKind& kind : Kinds())
        if (kind.type == pack->Type) return kind;
    return plain;
}

ItemType PackKind::ItemTypeOf(Pack pack) {
    const auto item = NTableManager::GetItemByID(pack->ItemId);
    return item ? item->Type : ItemType::INVALID;
}

// --- What is in them ------------------------------------------------------------------------------------------------

static PackContents ContentsOf(Pack pack, int gems) {
    // Only collects; nothing in it is the player's before AcceptIAP calls Grant. `gems` comes from
    // the caller because a first purchase may double the pack's own GemNum.
    PackContents contents;
    if (gems >= 1) contents.Add(ItemType::GEM, gems, "iap", 0, {.sound = "ui_purchase"});
    if (pack->UnlimitedEnergy >= 1) contents.Add(ItemType::UNLIMITED_ENERGY, pack->UnlimitedEnergy, "iap");
    IapTableEntryExtension::ForAllBoosters(pack, [&](const char* booster, int count) {
        // A booster needs a positive count, a row in the booster table and an item id of at least
        // 1. One that lacks any of these is left out, and the rest of the pack still counts.
        if (count < 1 || !NTableManager::GetBoosterByID(booster)) return;
        if (const int item = NGameTableTools::GetBoosterItemId(booster); item >= 1) contents.Add(item, count, "iap");
    });
    if (const auto item = NTableManager::GetItemByID(pack->ItemId); item && pack->ItemNum >= 1)
        contents.AddItem(item, pack->ItemNum, "iap");
    PackKind::Of(pack).add(pack, contents);
    for (const auto& reward : NChestUtils::GenerateChestItems(pack->ChestId))
        contents.Add(reward.ItemEntry->Id, reward.Count, "iap", reward.fromChestId);
    return contents;
}

// Some purchases end the interstitials, for a time or for good.
static void OnPurchaseRefreshAdFree() {
    const NAdData::Reward reward = User().AdData().OnTryAccumulatePayAdFree();
    if (reward.type == ItemType::INVALID || reward.count < 1) return;
    Wallet::Add(reward.type, reward.count, "no_inter_iap");
    NEventManager::Instance()->Send(
        NGB_NoInter::Create(NGB_NoInter::TOTAL_IAP, NumberText(reward.totalMoney), reward.count));
}

// --- The dialog that shows them -------------------------------------------------------------------------------------

static PackDialog DialogOf(Pack bought) {
    const PackKind& kind = PackKind::Of(bought);
    const ItemType item = kind.isShownByItsItem ? PackKind::ItemTypeOf(bought) : ItemType::INVALID;
    // Festival currency with GemNum 0 gets this dialog; with GemNum 100 the kind chooses.
    if (item == ItemType::FESTIVAL_CURRENCY && bought->GemNum < 1) return {"Main_Purchase_Success_2_Dialog"};
    if (item == ItemType::FURNITURE || item == ItemType::FURNITURE_GROUP) return {"Main_Furniture_Guide_Dialog"};
    return kind.dialog(bought);
}

static void AskForNotifications() {
    NEventManager::Instance()->Send(
        CheckShowNotificationDialog::Create(RequestNotificationType::BeginnerFestivalIapGift));
}

// Without a dialog the contents end here, and the counters go on.
static void Show(Pack bought, Pack pack, const std::string& transaction, const PackContents& contents) {
    const auto [name, bundle] = DialogOf(bought);
    // A kind may name no dialog. Then nothing flies either, unlike below, where a named dialog
    // could not be opened and the contents fly at once.
    if (name.empty()) return;
    const auto dialog = NUIManager::Instance()->PushDialog<IIapPurchaseSuccessDialog>(name, {}, false, bundle);
    if (!dialog) return contents.Fly();
    // The callback can run long after AcceptIAP has returned, so it holds copies of all it needs.
    // The contents were granted before; claiming reports the step and lets them fly.
    dialog->Init(pack, contents.Shown(), [pack, transaction, contents] {
        NEventManager::Instance()->Send(
            NGB_SendIapStepBi::Create("claimed", IapTableEntryExtension::GetPlatformIdentifier(pack), transaction));
        contents.Fly();
        if (PackKind::Of(pack).asksForNotifications) RoutineExtensions::DoDelay(AskForNotifications, 2);
    });
}

// --- The purchase ---------------------------------------------------------------------------------------------------

// No store asks for money on this device: what the player wants is his.
void NUserDataLogic::OnBuyProduct(const IAP_BuyProduct& wish) {
    const Pack pack = NTableManager::GetIapStoreByID(wish.id);
    if (!pack) return;
    NShopShowItems::AddPurchase(pack->Id);
    // Filled before the grant so that gemBefore is the old balance: with 50 gems and a pack of 100
    // it stays 50, though the player has 150 afterwards.
    const NGB_SendIapBi record{.productId = IapTableEntryExtension::GetPlatformIdentifier(pack),
                               .slot = wish.slot,
                               .gemBefore = static_cast<float>(User().GetGems()),
                               .is_sandbox = true};
    Send(UserAcceptIAP{.id = pack->Id, .callback = [this, pack, record](bool isGranted) {
                           if (!isGranted) return Send(PromptShowTip::Create("TID_CODE_ERROR_NORMAL_DESC"));
                           Send(IAP_PurchaseSuccessFinal::Create(pack->Id, 0));
                           Send(record);
                           Send(NGB_LogPurchase{.dollar = pack->PurchaseDollar,
                                                .productId = record.productId,
                                                .slot = record.slot,
                                                .is_sandbox = true});
                           Secure();  // what the features have noted belongs to the purchase
                       }});
}

// Whoever gets no for an answer delivers the pack once more. So all that may fail comes before the grant, and what
// goes wrong behind it only stands in the log.
bool NUserDataLogic::AcceptIAP(const UserAcceptIAP& purchase) {
    const Pack bought = NTableManager::GetIapStoreByID(purchase.id);
    if (!bought) return false;
    const bool isSubscription = bought->ProductType == 2;
    if (bought->ProductType != 0 && !isSubscription) {
        LogError("product type {0} is not support!", bought->ProductType);
        return false;
    }
    // `bought` is what was paid for and goes into the history and the choice of dialog; `pack`,
    // which may be another one, supplies the contents.
    const Pack pack = PackKind::Of(bought).standsFor(bought);
    if (!pack) {
        LogError("pack {0} was bought, but what it stands for is gone", bought->Id);
        return false;
    }
    const PackKind& kind = PackKind::Of(pack);
    NUserIAPData& history = User().iapData();
    // Must be read before BuyProduct below records this purchase. An earlier purchase of either id
    // ends the doubling: with GemNum 100 and FirstDouble 1 the first purchase gives 200, the next
    // 100.
    const bool isFirst = history.GetProductBuyCount(bought->Id) == 0 && history.GetProductBuyCount(pack->Id) == 0;
    const int gems = isFirst && pack->FirstDouble == 1 ? 2 * pack->GemNum : pack->GemNum;
    PackContents contents;
    // Built before the history changes, so that a failure in here leaves no trace of a purchase.
    // Subscriptions and kinds with handOver keep it empty.
    if (!isSubscription && !kind.handOver) contents = ContentsOf(pack, gems);

    history.BuyProduct(bought->Id, NTimeUtils::GetLocalNowTime());
    if (isSubscription) {
        Send(IAP_PurchaseSubscriptionSuccess::Create(bought->Id, isFirst, purchase.source));
    } else if (kind.handOver) {
        Guarded("a pack's feature", [&] { kind.handOver(pack); });
    } else {
        contents.Grant();
        // Each step has a guard of its own, so that one that fails does not keep the next from
        // running. whenShown follows as soon as Show returns, whether or not a dialog was opened.
        Guarded("a pack's feature", [&] { kind.whenGranted(pack); });
        Guarded("the ads after a purchase", OnPurchaseRefreshAdFree);
        Guarded("the dialog of a purchase", [&] { Show(bought, pack, purchase.tranId, contents); });
        Guarded("a pack's feature", [&] { kind.whenShown(pack); });
    }
    // Comes after all the branches, so that the write covers the history as well as whatever was
    // granted or handed over.
    Guarded("the save after a purchase", [&] { Secure(); });
    return true;
}
