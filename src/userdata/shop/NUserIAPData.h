#pragma once

#include <functional>
#include <utility>

#include "engine/base/Found.h"
#include "tables/NTableManager.h"
#include "userdata/UserRecord.h"

// The history of the packs that the player has taken, and of those that were offered to him. All times are those of
// NTimeUtils::GetLocalNowTime.
class NUserIAPData : public UserRecord {
public:
    using UserRecord::UserRecord;

    struct ProductData {
        int id = 0;
        int activeTime = 0;  // when it was offered; 0: never
        int purchaseCount = 0;
        int boughtTime = 0;  // the last time
        bool triggered = false;
        int todayPurchaseCount = 0;  // on the day of boughtTime
        bool running = false;
        int packLineState = 0;  // 0 stopped, 1 running, 2 expired, 3 taken

        JsonNode ToJson() const;
        bool FromJson(const JsonNode& json);
    };

    JsonNode ToJson() const override;
    bool FromJson(const JsonNode& json) override;

    // --- Purchases --------------------------------------------------------------------------------------------
    void BuyProduct(int id, int time);
    void RemoveProductBuyInfo(int id);
    int GetProductBuyCount(int id) const { return Look(id).purchaseCount; }
    int GetProductTodayBuyCount(int id);
    int GetProductBoughtTime(int id) const { return Look(id).boughtTime; }
    bool IsPaidUser() const;
    bool HasBoughtFestivalRoomReservePack(int roomId) const;  // which keeps the room after its festival
    void OnDebugBuyClear();

    // Prices in dollars, of packs that are still in the table.
    float GetMaxMoneyOfProducts() const;
    float GetMaxMoneyOfProductsByLatelyDays(int days) const;
    float GetMaxMoneyOfProductsByActiveDays(const std::vector<int>& days) const;  // yyyymmdd
    float GetTotalMoneyOfProducts() const;                                        // without membership cards
    // From the log below: those paid between two times.
    std::vector<float> GetPriceListByTime(int startTime, int endTime) const;

    // --- Offers -----------------------------------------------------------------------------------------------
    // A pack is first noted, then triggered. A line of packs runs one, until it is bought, expires or is stopped. All
    // of that happens by itself: it is saved, but is no progress.
    void InitProduct(int id, int time);
    void TriggerProduct(int id, int time);
    void FixTimes();  // what a wrong clock has dated further ahead than it can be
    void RunProduct(int id) { SetLineState(id, true, 1); }
    void ExpireProduct(int id) { SetLineState(id, true, 2); }
    void StopProduct(int id) { SetLineState(id, false, 0); }
    int GetProductActiveTime(int id) const { return Look(id).activeTime; }
    bool IsProductTriggered(int id) const { return Look(id).triggered; }
    bool IsProductRunning(int id) const { return Look(id).running || Look(id).packLineState > 0; }
    int GetProductPackLineState(int id) const;  // -1: it was never noted

    // The limited packs for those who have paid, one after the other.
    TableRow<NTableIapStore> GetLimitRepaypackByPurchaseOrder(int order) const;  // none in a gap
    Found<const ProductData> GetLimitRepaypackLastDisappearProductData() const;
    TableRow<NTableIapStore> GetLimitRepaypackLastDisappearEntry() const;
    TableRow<NTableIapStore> GetCurrentActiveLimitRepaypack() const;

    // --- What the offers note for themselves --------------------------------------------------------------------
    int limitPackCdTime() const { return _limitPackCdTime; }
    void SetLimitPackCdTime(int time) { Store(_limitPackCdTime, time); }
    void UpdateLimitPackCdTime(int time);  // never to an earlier one
    void InitDefaultLimitPackCdTime();
    bool isFirstPush() const { return _isFirstPush; }
    void SetIsFirstPush(bool isFirst) { Recover(_isFirstPush, isFirst); }
    int firstPushActiveTime() const { return _firstPushActiveTime; }
    void SetFirstPushActiveTime(int time) { Recover(_firstPushActiveTime, time); }
    int firstPushEndTime() const { return _firstPushEndTime; }
    void SetFirstPushEndTime(int time) { Recover(_firstPushEndTime, time); }
    float historyMaxPayForFirstPush() const { return _historyMaxPayForFirstPush; }
    void SetHistoryMaxPayForFirstPush(float price) { Store(_historyMaxPayForFirstPush, price); }
    const std::string& historyNotLimitRepaypackPayStr() const { return _historyNotLimitRepaypackPayStr; }
    void SetHistoryNotLimitRepaypackPayStr(std::string_view log) { Store(_historyNotLimitRepaypackPayStr, log); }
    int packLineCdTime() const { return _packLineCdTime; }
    void SetPackLineCdTime(int time) { Recover(_packLineCdTime, time); }
    const std::string& lastUserType() const { return _lastUserType; }
    void SetLastUserType(const std::string& type) { Recover(_lastUserType, type); }
    int curPackLine() const { return _curPackLine; }
    void SetCurPackLine(int id) { Recover(_curPackLine, id); }
    int prePackLine() const { return _prePackLine; }
    void SetPrePackLine(int id) { Recover(_prePackLine, id); }

private:
    Found<const ProductData> Find(int id) const;
    Found<ProductData> Find(int id);
    const ProductData& Look(int id) const;  // an empty one for a pack that was never noted
    void ChangeOffer(int id, const std::function<void(ProductData&)>& change);
    void SetLineState(int id, bool running, int state);
    float MaxPrice(const std::function<bool(const ProductData&)>& condition) const;
    static void UpdateTodayPurchaseCount(ProductData& product);
    void NotifyRecovered() const;
    template <class T>
    void Recover(T& field, const T& value) {
        if (std::exchange(field, value) != value) NotifyRecovered();
    }

    std::vector<ProductData> _products;
    int _limitPackCdTime = 0;
    bool _isFirstPush = true;  // the first limited pack for somebody who has paid is still to come
    int _firstPushActiveTime = 0;
    int _firstPushEndTime = 0;
    float _historyMaxPayForFirstPush = 0;
    std::string _historyNotLimitRepaypackPayStr;  // "time:price," for each pack without a time limit
    int _packLineCdTime = 0;
    std::string _lastUserType;  // the segment for which the pack line was chosen
    int _curPackLine = 0;
    int _prePackLine = 0;
};
