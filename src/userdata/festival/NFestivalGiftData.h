#pragma once

#include "tables/NTableManager.h"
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

    int id() const { return _id; }
    bool opend() const { return _opend; }
    void SetOpend(bool isOpen) { StoreNew(_opend, isOpen); }
    std::vector<GiftInfo>& giftList() { return _giftList; }
    const std::vector<GiftInfo>& history() const { return _history; }

    void Refresh(int day, std::vector<GiftInfo> gifts);
    void SetGiftGot(GiftInfo& gift) { Store(gift.got, true); }  // one of giftList
    void CheckClearHistory();                                   // forgets what may be offered again
    bool IsInHistory(int roomId, int groupId, bool isFurniture, int selectshowIndex) const;

    // Whether there is still a gift to be had.
    bool IsGiftRoom(int roomId) const;
    bool IsGiftHouse(TableRow<NTableHouse> house) const;
    bool IsGiftFurnitureGroup(int roomId, int groupId) const;
    bool IsGiftFurniture(int roomId, int groupId, int selectshowIndex) const;
    bool IsGiftFurnitureGroupRegardlessGot(int roomId, int groupId) const;
    bool IsGiftAllGot() const;

private:
    int _id = 0;          // yyyymmdd of the day to which the gifts belong
    bool _opend = false;  // there are gifts just now; not read back, the festival finds it out anew
    std::vector<GiftInfo> _giftList;
    std::vector<GiftInfo> _history;  // the oldest first
};
