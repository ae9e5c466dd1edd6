#pragma once

#include <functional>
#include <string>

#include "analytics/SaveRecords.h"
#include "core/bus/NGameEvent.h"
#include "engine/base/Math.h"
#include "userdata/ItemType.h"
#include "userdata/NUserVersionMap.h"

// What the game asks of NUserDataLogic. What players gain and spend also comes this way, but code calls Wallet and
// Payout, which answer. So listen to UserDataProps for a balance, and to NGB_SendAddItemBi for every gain.

struct UserAddItem : NGameEventBase<UserAddItem> {
    ItemRef item;
    int count = 0;         // of what lasts a time: seconds
    std::string slot;      // the reason, also for analytics
    bool delayed = false;  // gems wait to be merged into the balance
    std::string para;
    int chestId = 0;  // from which it came
    std::string flag;
};

// The same; the reward also flies from a place on the screen to its counter.
struct UserAddItemWithAnim : NGameEventBase<UserAddItemWithAnim> {
    ItemRef item;
    int count = 0;
    std::string slot;
    Vector3 startPos;
    std::string para;
    int chestId = 0;
    bool showReceivingUI = false;  // the counter comes into view for it
    std::string flyPara;
};

// Spends an item if there is enough; else the place opens where there is more. Boosters and festival currencies are
// named by their id. Calls back in both cases.
struct UserCheckAndCostItem : NGameEventBase<UserCheckAndCostItem> {
    ItemRef item;
    int count = 0;
    std::function<void(bool isPaid)> callback;
    std::string slot;
    bool hasAnim = false;
};

struct GetCurrencyCount : NGameEventBase<GetCurrencyCount> {
    ItemRef item;
    std::function<void(long long)> callBack;
};

struct UserCheckCurrencyEnough : NGameEventBase<UserCheckCurrencyEnough> {
    ItemRef item;
    int priceNum = 0;
    std::function<void(bool)> callBack;
    bool isCheckShowShop = false;  // opens the place where there is more
};

struct RequestShowItemShop : NGameEventBase<RequestShowItemShop> {
    ItemType itemType = ItemType::INVALID;
};

// A pack was paid for: grants what is in it. Whoever sends this also tells the features that wait for purchases.
struct UserAcceptIAP : NGameEventBase<UserAcceptIAP> {
    int id = 0;
    std::string tranId;  // the store's transaction
    int source = 0;
    std::string data;
    std::function<void(bool isGranted)> callback;
};

// A main level was won.
struct FinishM3Level : NGameEventBase<FinishM3Level> {
    int level = 0;
};

// While something plays at home, a new room waits to be announced. Of several only the last one is.
struct UserPauseNewRoomNotify : NGameEventBase<UserPauseNewRoomNotify> {
    bool isPause = false;
};

// The player shows another avatar: the servers are to know.
struct UserSyncCurAvatar : NGameEventBase<UserSyncCurAvatar> {
    int id = 0;
};

// Something happened that tells about the player's habits.
struct TryTriggerTag : NGameEventBase<TryTriggerTag> {
    std::string condType, condPara;

    static TryTriggerTag CreateTagPackLineBuy(int productId) { return Create("buy_iap_id", std::to_string(productId)); }
    static TryTriggerTag CreateTagPackLineNotBuy(int productId) {
        return Create("not_buy_iap_id", std::to_string(productId));
    }
};

struct ChangeUserLevel : NGameEventBase<ChangeUserLevel> {
    int delta = 0;
    std::string slot;
};

// --- The save -------------------------------------------------------------------------------------------------------

struct LoadLocalUserData : NGameEventBase<LoadLocalUserData> {};
struct SaveLocalUserData : NGameEventBase<SaveLocalUserData> {};  // another account's save was taken over
// The game may end now: whoever owes the player something grants it, and the save is written then.
struct GameMayEnd : NGameEventBase<GameMayEnd> {};
struct DebugSaveData : NGameEventBase<DebugSaveData> {};
struct DebugLoadData : NGameEventBase<DebugLoadData> {};

// A document was read into the player's save, and is ready for everybody.
struct UserDataLoaded : NGameEventBase<UserDataLoaded> {};

// It is decided with which copy the player goes on.
struct UserLoadRemote : NGameEventBase<UserLoadRemote> {
    NUserVersionMap::RecordMergeResult userChoice{};
    bool isConflict = false;  // the player has decided
};

// From now on until a copy is chosen, refused uploads are no news.
struct ProcessConflict : NGameEventBase<ProcessConflict> {};
struct IsProcessingConflict : NGameEventBase<IsProcessingConflict> {
    std::function<void(bool)> callback;
};

// What the player had to choose from, and what he took.
struct ChooseDataStat {
    NUserData* dataServer = nullptr;
    NUserData* dataLocal = nullptr;
    std::string chooseResult;  // "server" or "local"
    std::string chooseSlot;    // "change" of the account, or "conflict"

    NGB_ChooseData CreateBIEvent() const;
};
struct BackupUserData : NGameEventBase<BackupUserData> {
    ChooseDataStat stat;
};
