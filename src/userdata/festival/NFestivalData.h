#pragma once

#include "core/time/DateTime.h"
#include "userdata/UserRecord.h"

// What the player did in each festival.
class NFestivalData : public UserRecord {
public:
    using UserRecord::UserRecord;

    JsonNode ToJson() const override;
    bool FromJson(const JsonNode& json) override;

    // The factor on the festival's currency in levels. What a level start sets holds for festivalId only; none of
    // this marks the save, the level's end does.
    const std::string& festivalId() const { return _festivalId; }
    void SetFestivalId(std::string_view id) { _festivalId = id; }
    float festivalCurrencyMultiple() const;
    void SetFestivalCurrencyMultiple(float multiple) { _festivalCurrencyMultiple = multiple; }
    void ClearCurrency() { _festivalCurrencyMultiple = 1; }

    // A longer festival, bought after its end.
    int OvertimePackExpireTime() const { return _overtimePackExpireTime; }
    DateTime OvertimePackExpireTimeDt() const;
    void ActivateOvertime(std::string_view festivalId);
    void ExpireOvertime() { Store(_overtimePackExpireTime, 0); }

    // Gifts that came with gem packs.
    void GiveIapFestivalGift(std::string_view festivalId, int packId);
    int GetFestivalGiftGiveCount(std::string_view festivalId, int packId) const;

    // Festivals for whose furniture the player has once had enough currency.
    void RecordCurrencyEnoughId(std::string_view festivalId) { Record(_currencyEnoughIds, festivalId); }
    bool IsCurrencyEnough(std::string_view festivalId) const { return _currencyEnoughIds.Has(festivalId); }

    // Festivals whose reward for all furniture is taken.
    void ReceiveCompleteReward(std::string_view festivalId) { Record(_receiveCompleteRewardIds, festivalId); }
    bool IsReceiveCompleteReward(std::string_view festivalId) const {
        return _receiveCompleteRewardIds.Has(festivalId);
    }
    const OrderedSet<std::string>& ReceiveCompleteRewardIds() const { return _receiveCompleteRewardIds; }
    void TryExcludeCompleteRewardFestivals();  // once for each save
    bool IsInitExcludeCompleteReward() const { return _isInitExcludeCompleteReward; }
    void SetIsInitExcludeCompleteReward(bool isDone) { Store(_isInitExcludeCompleteReward, isDone); }

    // The price band of a festival's sale is chosen by what the player has paid until then, and stays.
    void RecordSaleRankPackFesIdAndIndex(std::string_view festivalId);
    int GetSalePackConfigIndex(std::string_view festivalId) const { return _saleRankPackIndexMap.Get(festivalId, -1); }
    const OrderedMap<std::string, int>& SaleRankPackIndexMap() const { return _saleRankPackIndexMap; }

private:
    void Record(OrderedSet<std::string>& festivals, std::string_view festivalId) {
        if (!festivalId.empty() && festivals.Add(festivalId)) NotifyDataChange();
    }

    OrderedMap<std::string, OrderedMap<int, int>> _iapBuyCountInFestivals;  // gift packs granted, by festival and pack
    std::string _festivalId;                                                // to which the multiplier belongs
    OrderedSet<std::string> _currencyEnoughIds;
    OrderedSet<std::string> _receiveCompleteRewardIds;
    bool _isInitExcludeCompleteReward = false;  // festivals completed before the reward existed are marked as taken
    int _overtimePackExpireTime = 0;            // on the game day's clock; 0: none
    OrderedMap<std::string, int> _saleRankPackIndexMap;  // the price band of the sale, by festival
    float _festivalCurrencyMultiple = 1;
};
