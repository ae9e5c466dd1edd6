#pragma once

#include <functional>
#include <string>

#include "core/bus/NGameEvent.h"
#include "engine/base/Object.h"
#include "events/rewards/chests/NChestUtils.h"

class NGameDialogBase;
class Transform;

// The player wants a pack. Once it is granted, its features hear of it.
struct IAP_BuyProduct : NGameEventBase<IAP_BuyProduct> {
    int id = 0;
    std::string slot;  // where he was, for analytics
};
struct IAP_PurchaseSuccessFinal : NGameEventBase<IAP_PurchaseSuccessFinal> {
    int id = 0;
    int source = 0;
};

// The dialog that showed a purchase is gone.
struct OnPurchaseSuccessDialogClose : NGameEventBase<OnPurchaseSuccessDialogClose> {
    int IapId = 0;
};

// The player wants to know what an item in the shop is, or what `rewards` come with something. `bubbleId` tells one
// place where he asks from another.
struct ShowIapStoreItemBubble : NGameEventBase<ShowIapStoreItemBubble> {
    int itemId = 0;
    Ref<Transform> privot;
    std::string bubbleId;
    NChestUtils::Rewards rewards;
};

// A new day has come for the packs that are sold a few times a day.
struct Package_EveryDayLimitCount_Refresh : NGameEventBase<Package_EveryDayLimitCount_Refresh> {};

// A membership card was bought. The other packs that their own features grant have events there.
struct IAP_PurchaseSubscriptionSuccess : NGameEventBase<IAP_PurchaseSubscriptionSuccess> {
    int id = 0;
    bool firstPurchase = false;
    int source = 0;
};

struct IAP_PurchaseBoosterPackSuccess : NGameEventBase<IAP_PurchaseBoosterPackSuccess> {};

// The daily pack or a monthly card was bought: its feature grants what is in it.
struct AcceptDailyPackPurchase : NGameEventBase<AcceptDailyPackPurchase> {
    int iapId = 0;
};

// What the piggy bank held was granted.
struct BankIAPBought : NGameEventBase<BankIAPBought> {};

// What the player gets for all that he buys in a while.
struct OpenTotalRechargeDialog : NGameEventBase<OpenTotalRechargeDialog> {
    std::function<void()> closeCallback;
};

// An offer has come by itself, and the player wants to see it.
struct BeginnerPackageTrrigered : NGameEventBase<BeginnerPackageTrrigered> {};
struct ShowPackageLineDialog : NGameEventBase<ShowPackageLineDialog> {
    std::string Slot;  // where he was, for analytics
};

// The player has too few gems for something. Who shows him an offer instead answers with its dialog.
struct BeginnerPackGemShortage : NGameEventBase<BeginnerPackGemShortage> {
    std::string slot;  // "low_gem": for boosters
    std::function<void(Ref<NGameDialogBase> offer)> callback;
};
