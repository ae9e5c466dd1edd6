#pragma once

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

private:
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
