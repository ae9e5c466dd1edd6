/*
 * Holds the gifts of one day and a history of what was offered, today's gifts included. Refresh
 * brings in a new day: it stamps the gifts, copies them to the history and replaces the list. The
 * questions about rooms, houses and furniture look only at the current list, while IsInHistory
 * looks only at the history. CheckClearHistory shortens the history by age, so a gift that has
 * dropped out no longer counts as offered.
 */
#include "userdata/festival/NFestivalGiftData.h"

#include <algorithm>
#include <cstdlib>

#include "core/text/TimeTextUtils.h"
#include "core/time/NTimeUtils.h"
#include "events/festival/NFestivalHelper.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"

std::string NFestivalGiftData::GiftInfo::ToString() const {
    return Format("roomId={0},furnitureGroupId={1},isFurniture={2},selectshowIndex={3},got={4}", roomId,
                  furnitureGroupId, isFurniture, selectshowIndex, got);
}

// Serves both lists. Only history entries carry refreshTime, because only CheckClearHistory needs
// it; the current gifts lose theirs when they are saved and loaded.
static JsonNode WriteGifts(const std::vector<NFestivalGiftData::GiftInfo>& gifts, bool isHistory) {
    JsonNode json = JsonNode::Array();
    for (const auto& gift : gifts) {
        JsonNode entry = JsonNode::Object();
        entry.Add("roomId", gift.roomId);
        entry.Add("isFurniture", gift.isFurniture);
        entry.Add("furnitureGroupId", gift.furnitureGroupId);
        entry.Add("selectshowIndex", gift.selectshowIndex);
        entry.Add("got", gift.got);
        if (isHistory) entry.Add("refreshTime", gift.refreshTime);
        json.Add(std::move(entry));
    }
    return json;
}

static std::vector<NFestivalGiftData::GiftInfo> ReadGifts(const JsonNode& json) {
    std::vector<NFestivalGiftData::GiftInfo> gifts;
    // The values are matched to GiftInfo by position, not by name. Swapping two int fields in the
    // struct would still compile, but would load them into each other.
    for (const JsonNode& entry : json)
        gifts.push_back({static_cast<int>(entry["roomId"].Integer()), entry["isFurniture"].Bool(),
                         static_cast<int>(entry["furnitureGroupId"].Integer()),
                         static_cast<int>(entry["selectshowIndex"].Integer()), entry["got"].Bool(),
                         static_cast<int>(entry["refreshTime"].Integer())});
    return gifts;
}

JsonNode NFestivalGiftData::ToJson() const {
    JsonNode json = JsonNode::Object();
    json.Add("_id", _id);
    json.Add("_opend", _opend);
    json.Add("_giftList", WriteGifts(_giftList, false));
    json.Add("_history", WriteGifts(_history, true));
    return json;
}

bool NFestivalGiftData::FromJson(const JsonNode& json) {
    // An absent record counts as read, and the fields keep what they have. A node of another kind
    // than an object is reported as a failure at the end.
    if (!json) return true;
    _id = static_cast<int>(json["_id"].Integer(_id));
    _giftList = ReadGifts(json["_giftList"]);
    _history = ReadGifts(json["_history"]);
    return json.IsObject();
}

void NFestivalGiftData::Refresh(int day, std::vector<GiftInfo> gifts) {
    // The stamp has to come before the copy below, or the history entries would have no time by
    // which to expire.
    for (GiftInfo& gift : gifts) gift.refreshTime = NTimeUtils::StableServerTime();
    // These are copies: SetGiftGot on a gift of the list does not change its twin in the history,
    // where got stays as it was on arrival.
    _history.insert(_history.end(), gifts.begin(), gifts.end());
    // Replaces the whole list, so references taken from giftList before this call must not be used
    // afterwards.
    _giftList = std::move(gifts);
    Store(_id, day);
}

void NFestivalGiftData::CheckClearHistory() {
    const auto festival = NTableManager::GetFestivalByID(NFestivalHelper::CurrentRunningFestival());
    // The lifetime comes from the running festival's row. Without one nothing is forgotten, and
    // the history waits for a later call.
    if (!festival) return;
    // 1LL makes the product 64 bits wide, so a large number of days cannot overflow an int.
    const long long lifetime = 1LL * festival->FurnitureGiftRandomCdTime * GameUtils::ONE_DAY;
    const long long now = NTimeUtils::StableServerTime();
    // The distance counts in both directions, so an entry stamped far in the future goes too. With
    // FurnitureGiftRandomCdTime at 3, an entry goes once it is exactly 3 * ONE_DAY away; at 0
    // every entry goes.
    const auto isOver = [&](const GiftInfo& gift) { return std::llabs(now - gift.refreshTime) >= lifetime; };
    if (std::erase_if(_history, isOver) > 0) NotifyDataChange();
}

bool NFestivalGiftData::IsInHistory(int roomId, int groupId, bool isFurniture, int selectshowIndex) const {
    return std::any_of(_history.begin(), _history.end(), [&](const GiftInfo& gift) {
        return gift.roomId == roomId && gift.furnitureGroupId == groupId && gift.isFurniture == isFurniture &&
               gift.selectshowIndex == selectshowIndex;
    });
}

bool NFestivalGiftData::IsGiftRoom(int roomId) const {
    return std::any_of(_giftList.begin(), _giftList.end(),
                       [&](const GiftInfo& gift) { return !gift.got && gift.roomId == roomId; });
}

bool NFestivalGiftData::IsGiftHouse(TableRow<NTableHouse> house) const {
    for (int i = 0; i < house->RoomCount; ++i)
        if (IsGiftRoom(house->GetRoomByIndex(i))) return true;
    return false;
}

// Matches a gift of the whole group as well as one of a single style in it; IsGiftFurniture
// accepts only the latter.
bool NFestivalGiftData::IsGiftFurnitureGroup(int roomId, int groupId) const {
    return std::any_of(_giftList.begin(), _giftList.end(), [&](const GiftInfo& gift) {
        return !gift.got && gift.roomId == roomId && gift.furnitureGroupId == groupId;
    });
}

bool NFestivalGiftData::IsGiftFurniture(int roomId, int groupId, int selectshowIndex) const {
    return std::any_of(_giftList.begin(), _giftList.end(), [&](const GiftInfo& gift) {
        return !gift.got && gift.isFurniture && gift.roomId == roomId && gift.furnitureGroupId == groupId &&
               gift.selectshowIndex == selectshowIndex;
    });
}

bool NFestivalGiftData::IsGiftFurnitureGroupRegardlessGot(int roomId, int groupId) const {
    return std::any_of(_giftList.begin(), _giftList.end(),
                       [&](const GiftInfo& gift) { return gift.roomId == roomId && gift.furnitureGroupId == groupId; });
}

bool NFestivalGiftData::IsGiftAllGot() const {
    // An empty list also gives true, so this alone does not tell that there were gifts.
    return std::all_of(_giftList.begin(), _giftList.end(), [](const GiftInfo& gift) { return gift.got; });
}
