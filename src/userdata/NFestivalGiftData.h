#pragma once

#include "userdata/UserRecord.h"

// The furniture that a festival offers each day.
class NFestivalGiftData : public UserRecord {
public:
    using UserRecord::UserRecord;

    struct GiftInfo {
        int roomId = 0;
        bool isFurniture = false;  // one style of the group, not the whole group
        int furnitureGroupId = 0;
        int selectshowIndex = 0;  // that style
        bool got = false;
        int refreshTime = 0;  // stable server time of the offer; only in the history

        std::string ToString() const;
    };

    JsonNode ToJson() const override;
    bool FromJson(const JsonNode& json) override;

private:
    int _id = 0;          // yyyymmdd of the day to which the gifts belong
    bool _opend = false;  // not read back: the festival finds it out anew
    std::vector<GiftInfo> _giftList;
    std::vector<GiftInfo> _history;  // the oldest first
};
