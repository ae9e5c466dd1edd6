#pragma once

#include "userdata/UserRecord.h"

// What the player did in each festival.
class NFestivalData : public UserRecord {
public:
    using UserRecord::UserRecord;

    JsonNode ToJson() const override;
    bool FromJson(const JsonNode& json) override;

private:
    OrderedMap<std::string, OrderedMap<int, int>> _iapBuyCountInFestivals;  // gift packs granted, by festival and pack
    std::string _festivalId;                                                // to which the multiplier belongs
    OrderedSet<std::string> _currencyEnoughIds;
    OrderedSet<std::string> _receiveCompleteRewardIds;
    bool _isInitExcludeCompleteReward = false;  // festivals completed before the reward existed are marked as taken
    int _overtimePackExpireTime = 0;            // on the game day's clock; 0: none
    OrderedMap<std::string, int> _saleRankPackIndexMap;  // the price band of the sale, by festival
    float _festivalCurrencyMultiple = 1;
};
