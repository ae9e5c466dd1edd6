/*
 * Keeps an entry for a pack once it was offered or bought, and answers questions about purchases,
 * prices and offers from that list. InitProduct adds the entry for an offer, TriggerProduct and
 * the line states then change it through ChangeOffer, and BuyProduct counts a purchase, adding the
 * entry itself if there is none. Purchases report through NotifyDataChange, the steps of an offer
 * through NotifyRecovered. Prices and pack types are read from the config table when asked, so a
 * pack that has left the table no longer counts in the maxima and the total.
 */
#include "userdata/shop/NUserIAPData.h"

#include <algorithm>

#include "core/time/NTimeUtils.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/ShopTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Packs.h"

// The keys are part of the save format and differ from some field names, such as "time" for
// activeTime. FromJson must read the same ones.
JsonNode NUserIAPData::ProductData::ToJson() const {
    JsonNode json = JsonNode::Object();
    json.Reserve(8);
    json.Add("id", id);
    json.Add("time", activeTime);
    json.Add("count", purchaseCount);
    json.Add("boughtTime", boughtTime);
    json.Add("triggered", triggered);
    json.Add("todayCount", todayPurchaseCount);
    json.Add("running", running);
    json.Add("packLineState", packLineState);
    return json;
}

bool NUserIAPData::ProductData::FromJson(const JsonNode& json) {
    id = static_cast<int>(json["id"].Integer());
    activeTime = static_cast<int>(json["time"].Integer());
    purchaseCount = static_cast<int>(json["count"].Integer());
    boughtTime = static_cast<int>(json["boughtTime"].Integer());
    triggered = json["triggered"].Bool();
    todayPurchaseCount = static_cast<int>(json["todayCount"].Integer());
    running = json["running"].Bool();
    packLineState = static_cast<int>(json["packLineState"].Integer());
    // An entry is accepted only with a numeric id, since the lookups go by it. Other missing
    // values do not reject it.
    return json["id"].IsNumber();
}

JsonNode NUserIAPData::ToJson() const {
    JsonNode json = JsonNode::Object();
    json.Add("product", saved::Write<FieldMark::Saved>(_products));
    json.Add("limitPackCdTime", _limitPackCdTime);
    json.Add("isFirstPush", _isFirstPush);
    json.Add("firstPushActiveTime", _firstPushActiveTime);
    json.Add("firstPushEndTime", _firstPushEndTime);
    json.Add("historyMaxPayForFirstPush", _historyMaxPayForFirstPush);
    json.Add("historyNotLimitRepaypackPayStr", _historyNotLimitRepaypackPayStr);
    json.Add("curPackLine", _curPackLine);
    json.Add("prePackLine", _prePackLine);
    json.Add("lastUserType", _lastUserType);
    json.Add("packLineCdTime", _packLineCdTime);
    return json;
}

bool NUserIAPData::FromJson(const JsonNode& json) {
    // Without any saved data the record stays as it is, and that is no failure.
    if (!json) return true;
    _products.clear();
    const JsonNode& products = json["product"];
    if (!products.IsArray()) return json.IsObject() && !products;  // old saves may have none
    // An incomplete product list does not stop the reading: the fields below are still taken, and
    // the result reports the loss at the end.
    const bool isComplete = saved::Read<FieldMark::Saved>(_products, products);
    _limitPackCdTime = static_cast<int>(json["limitPackCdTime"].Integer());
    // The fallback matches the field's default, so a save without this key still has its first
    // push to come.
    _isFirstPush = json["isFirstPush"].Bool(true);
    _firstPushActiveTime = static_cast<int>(json["firstPushActiveTime"].Integer());
    _firstPushEndTime = static_cast<int>(json["firstPushEndTime"].Integer());
    _historyMaxPayForFirstPush = static_cast<float>(json["historyMaxPayForFirstPush"].Number());
    _historyNotLimitRepaypackPayStr = json["historyNotLimitRepaypackPayStr"].Text();
    _curPackLine = static_cast<int>(json["curPackLine"].Integer());
    _prePackLine = static_cast<int>(json["prePackLine"].Integer());
    _lastUserType = json["lastUserType"].Text();
    _packLineCdTime = static_cast<int>(json["packLineCdTime"].Integer());
    return isComplete;
}

// The result points into _products, so it must not be kept across a call that adds or removes
// entries.
Found<const NUserIAPData::ProductData> NUserIAPData::Find(int id) const {
    for (const ProductData& product : _products)
        if (product.id == id) return &product;
    return {};
}
Found<NUserIAPData::ProductData> NUserIAPData::Find(int id) {
    // as_const picks the const overload; without it this one would call itself forever. Casting
    // const away is fine, as this object is not const here.
    const auto product = std::as_const(*this).Find(id);
    return product ? const_cast<ProductData*>(&*product) : nullptr;
}

// Unknown packs share one constant empty entry, so the getters built on this give 0 or false and
// add nothing to the list.
const NUserIAPData::ProductData& NUserIAPData::Look(int id) const {
    static const ProductData unknown;
    const auto product = Find(id);
    return product ? *product : unknown;
}

// --- Purchases ------------------------------------------------------------------------------------------------------

void NUserIAPData::UpdateTodayPurchaseCount(ProductData& product) {
    // The count is only valid for the local date of boughtTime. Nothing resets it at midnight, so
    // it has to be brought up to date here before it is read or raised.
    if (NTimeUtils::TimeStampToLocalTime(product.boughtTime).Date() != NTimeUtils::GetLocalNow().Date())
        product.todayPurchaseCount = 0;
}

void NUserIAPData::BuyProduct(int id, int time) {
    if (const auto product = Find(id)) {
        // This must come before boughtTime is overwritten. With two purchases yesterday and one
        // now, the count goes from 2 to 0 to 1; with the new time already set, it would become 3.
        UpdateTodayPurchaseCount(*product);
        ++product->purchaseCount;
        ++product->todayPurchaseCount;
        product->boughtTime = time;
        product->packLineState = 3;
    } else {
        _products.push_back({.id = id, .purchaseCount = 1, .boughtTime = time, .todayPurchaseCount = 1});
    }
    NotifyDataChange();
}

void NUserIAPData::RemoveProductBuyInfo(int id) {
    const auto isOfPack = [&](const ProductData& product) { return product.id == id; };
    if (std::erase_if(_products, isOfPack) > 0) NotifyDataChange();
}

// Not const, because a count left from an earlier day is set to 0 on the way. That is not reported
// as a change, since the next call would find the same result.
int NUserIAPData::GetProductTodayBuyCount(int id) {
    const auto product = Find(id);
    if (!product) return 0;
    UpdateTodayPurchaseCount(*product);
    return product->todayPurchaseCount;
}

bool NUserIAPData::IsPaidUser() const {
    return std::any_of(_products.begin(), _products.end(),
                       [](const ProductData& product) { return product.purchaseCount >= 1; });
}

// Looks for the festival of the room's house, then for a bought pack of that room which is marked
// to keep it.
bool NUserIAPData::HasBoughtFestivalRoomReservePack(int roomId) const {
    const auto house = NGameTableTools::FindHouseForRoom(roomId);
    if (!house) return false;
    TableRow<NTableFestival> festival;  // when several share the house, the last one
    for (const auto& each : NTableManager::GetFestival().entries())
        if (each.FestivalHouseId == house->Id) festival = each;
    const int room = NGameTableTools::GetRoomIndexOfHouse(house->Id, roomId);
    // Only two rooms have pack lists: index 0 reads the Room1 columns, index 1 the Room2 columns.
    if (!festival || room > 1) return false;
    for (int i = 0; i < festival->FurniturePackageRoom1IdCount; ++i) {
        const int pack =
            room == 0 ? festival->GetFurniturePackageRoom1IdByIndex(i) : festival->GetFurniturePackageRoom2IdByIndex(i);
        const int keepsRoom = room == 0 ? festival->GetFurniturePackageRoom1ReserveByIndex(i)
                                        : festival->GetFurniturePackageRoom2ReserveByIndex(i);
        // The pack needs the mark 1, a purchase count above 0 and a row in the store table.
        if (keepsRoom == 1 && GetProductBuyCount(pack) > 0 && NTableManager::GetIapStoreByID(pack)) return true;
    }
    return false;
}

void NUserIAPData::OnDebugBuyClear() {
    // The entries stay, with their offer times, boughtTime and line states; only the counts go.
    for (ProductData& product : _products) product.purchaseCount = product.todayPurchaseCount = 0;
    NotifyDataChange();
}

// --- Prices ---------------------------------------------------------------------------------------------------------

float NUserIAPData::MaxPrice(const std::function<bool(const ProductData&)>& condition) const {
    float max = 0;
    for (const ProductData& product : _products)
        if (const auto pack = NTableManager::GetIapStoreByID(product.id); pack && condition(product))
            max = std::max(max, pack->PurchaseDollar);
    return max;
}

float NUserIAPData::GetMaxMoneyOfProducts() const {
    return MaxPrice([](const ProductData& product) { return product.purchaseCount >= 1; });
}

float NUserIAPData::GetMaxMoneyOfProductsByLatelyDays(int days) const {
    // The window moves with the clock and does not start at midnight: at 15:00, one day back means
    // 15:00 yesterday. Only the last purchase of a pack can match, as earlier times are not kept.
    const DateTime start = NTimeUtils::GetLocalNow().AddDays(-days);
    return MaxPrice(
        [&](const ProductData& product) { return NTimeUtils::TimeStampToLocalTime(product.boughtTime) >= start; });
}

float NUserIAPData::GetMaxMoneyOfProductsByActiveDays(const std::vector<int>& days) const {
    return MaxPrice([&](const ProductData& product) {
        // The date is turned into a number of the form yyyymmdd to compare it with the given days.
        // A pack bought on two of them matches by the later one.
        const int day = NTimeUtils::TimeToDateInt(NTimeUtils::TimeStampToLocalTime(product.boughtTime));
        return Contains(days, day);
    });
}

// Multiplies today's table price by the count, so a pack at 4.99 bought three times adds 14.97.
// TriggerProduct may set a count back to 0, which lowers this total.
float NUserIAPData::GetTotalMoneyOfProducts() const {
    float total = 0;
    for (const ProductData& product : _products) {
        const auto pack = NTableManager::GetIapStoreByID(product.id);
        if (pack && pack->Type != NGameTableTools::IAP_TYPE_MEMBER_CARD)
            total += pack->PurchaseDollar * static_cast<float>(product.purchaseCount);
    }
    return total;
}

// Both ends are excluded: from "100:4.99,200:9.99," with the times 100 and 300 only 9.99 is
// returned. Entries that do not parse are skipped.
std::vector<float> NUserIAPData::GetPriceListByTime(int startTime, int endTime) const {
    std::vector<float> prices;
    auto entries = Split(_historyNotLimitRepaypackPayStr, ',');
    // Each entry has to end with a comma. In a log without the last one, this would drop a real
    // payment.
    entries.pop_back();  // behind the last comma
    for (const std::string_view entry : entries) {
        const auto parts = Split(entry, ':');
        int time;
        float price;
        if (parts.size() == 2 && ParseNumber(parts[0], time) && ParseNumber(parts[1], price) && startTime < time &&
            time < endTime)
            prices.push_back(price);
    }
    return prices;
}

// --- Offers ---------------------------------------------------------------------------------------------------------

void NUserIAPData::InitProduct(int id, int time) {
    // A pack that is already noted keeps its first activeTime; only its count for today is
    // refreshed.
    if (const auto product = Find(id)) return UpdateTodayPurchaseCount(*product);
    _products.push_back({.id = id, .activeTime = time});
    NotifyRecovered();
}

void NUserIAPData::NotifyRecovered() const { _userData.RecoveredEvent(); }

// Pulls times back to the latest value they can have, and leaves earlier ones alone.
void NUserIAPData::FixTimes() {
    const int now = NTimeUtils::GetLocalNowTime();
    bool isWrong = false;
    const auto fix = [&](int& time, int longest) {
        // With now at 1000 and a longest span of 300, a time of 5000 becomes 1300, while 1200
        // stays.
        if (time <= now + longest) return;
        time = now + longest;
        isWrong = true;
    };
    for (ProductData& product : _products) {
        // Offers and purchases lie in the past, so they may not be later than now.
        fix(product.activeTime, 0);
        fix(product.boughtTime, 0);
    }
    // End times may lie ahead, but by no more than the longest time limit in the store table.
    int longestOffer = 0;
    for (const auto& pack : NTableManager::GetIapStore().entries())
        longestOffer = std::max(longestOffer, pack.LimitdTime);
    fix(_packLineCdTime, longestOffer);
    fix(_firstPushActiveTime, 0);
    fix(_firstPushEndTime, longestOffer);
    if (isWrong) NotifyRecovered();
}

// Does nothing for an id without an entry, so InitProduct has to come before the offer is
// triggered or put in a line. A match is reported even if the change leaves the values as they
// were.
void NUserIAPData::ChangeOffer(int id, const std::function<void(ProductData&)>& change) {
    for (ProductData& product : _products) {
        if (product.id != id) continue;
        change(product);
        NotifyRecovered();
    }
}

void NUserIAPData::TriggerProduct(int id, int time) {
    const auto pack = NTableManager::GetIapStoreByID(id);
    ChangeOffer(id, [&](ProductData& product) {
        product.triggered = true;
        product.activeTime = time;
        // The next one in the line can be bought again, though its buyer may no longer count as somebody who has paid.
        if (pack && pack->Type == NGameTableTools::IAP_TYPE_LIMIT_REPAYPACK) product.purchaseCount = 0;
    });
}

// An expired pack still has running set, and a bought one has state 3, so IsProductRunning stays
// true for both until StopProduct clears the two fields.
void NUserIAPData::SetLineState(int id, bool running, int state) {
    ChangeOffer(id, [&](ProductData& product) {
        product.running = running;
        product.packLineState = state;
    });
}

// Find is used instead of Look, as Look would give 0 here and make an unknown pack seem stopped.
int NUserIAPData::GetProductPackLineState(int id) const {
    const auto product = Find(id);
    return product ? product->packLineState : -1;
}

TableRow<NTableIapStore> NUserIAPData::GetLimitRepaypackByPurchaseOrder(int order) const {
    const auto packs = NGameTableTools::GetLimitRepaypackEntries();
    if (packs.empty()) return {};
    // The entries have to be sorted by PurchaseOrder, as the first and last give the range. With
    // the orders 1, 2 and 4, asking for 0 gives 1, asking for 9 gives 4, and asking for 3 finds
    // nothing.
    order = std::clamp(order, packs.front()->PurchaseOrder, packs.back()->PurchaseOrder);
    for (const auto& pack : packs)
        if (pack->PurchaseOrder == order) return pack;
    return {};
}

Found<const NUserIAPData::ProductData> NUserIAPData::GetLimitRepaypackLastDisappearProductData() const {
    // Only offers made more than RepayPackCd ago count. With now at 1000 and RepayPackCd at 300
    // the limit is 700, so of the times 500, 650 and 800 the one at 650 is chosen.
    const long long end = NTimeUtils::GetLocalNowTime() - NGameRuntime::GameConfig()->RepayPackCd;
    const ProductData* last = nullptr;
    for (const auto& pack : NGameTableTools::GetLimitRepaypackEntries())
        for (const ProductData& product : _products)
            if (product.id == pack->Id && product.activeTime > 0 && product.activeTime < end &&
                (!last || product.activeTime >= last->activeTime))
                last = &product;
    return last;
}

TableRow<NTableIapStore> NUserIAPData::GetLimitRepaypackLastDisappearEntry() const {
    const auto last = GetLimitRepaypackLastDisappearProductData();
    return last ? NTableManager::GetIapStoreByID(last->id) : nullptr;
}

// Being active by the table is not enough: the pack must also have an entry here. If several
// qualify, the first in the list's order is returned.
TableRow<NTableIapStore> NUserIAPData::GetCurrentActiveLimitRepaypack() const {
    for (const auto& pack : NGameTableTools::GetLimitRepaypackEntries())
        if (Find(pack->Id) && NGameTableTools::IsProductActive(pack)) return pack;
    return {};
}

void NUserIAPData::UpdateLimitPackCdTime(int time) {
    // SetLimitPackCdTime has no such check and can move the time back.
    if (time > _limitPackCdTime) SetLimitPackCdTime(time);
}

void NUserIAPData::InitDefaultLimitPackCdTime() {
    const auto packs = NGameTableTools::GetBeginnerPackEntries();
    // A time that is already set wins, so repeated calls change nothing.
    if (_limitPackCdTime > 0 || packs.empty()) return;
    const int start = GetProductActiveTime(packs.front()->Id);
    // An offer at 1000 with a limit of 600 gives 1600. A start of 0 means the first beginner pack
    // was never offered; the time then stays unset for a later call.
    if (start >= 1) UpdateLimitPackCdTime(start + packs.front()->LimitdTime);
}
