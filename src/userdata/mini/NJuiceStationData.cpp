/*
 * Holds the stock of three colours of fruit, the orders of the run and the ids of those collected.
 * A new run sets the stock to zero and builds the orders from the event's rows. Adding and taking
 * fruit go through one method, which keeps the stock from falling below zero. Taking stock and
 * lowering what an order still needs are separate steps that the caller has to pair.
 */
#include "userdata/mini/NJuiceStationData.h"

#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "events/mini/juicestation/NJuiceStationHelper.h"
#include "tables/MiniEventTables.h"

DESCRIBE(NJuiceStationOrderData) {
    SAVED(_id);
    SAVED(_leftMap);
    SAVED(_startTime);
}

DESCRIBE(NJuiceStationData) {
    SAVED(_recentEventEndTime);
    SAVED(_elementNumMap);
    SAVED(_orderList);
    SAVED(_collectedOrderList);
    SAVED(_makeJuiceNum);
}

// Leaves the start time alone, so a fresh order counts as not started until StartNow.
void NJuiceStationOrderData::Init(int id, int red, int blue, int green) {
    _id = id;
    _leftMap = {{"red", red}, {"blue", blue}, {"green", green}};
}

void NJuiceStationOrderData::StartNow() {
    _startTime = NTimeUtils::UtcDateTimeToTimeStamp(NTimeUtils::GetNormalRefreshTime());
}

std::string NJuiceStationOrderData::Dump() const {
    std::string text = Format("Id = `{0}', ", _id);
    for (const auto& [element, count] : _leftMap) text += Format("`{0}' = `{1}', ", element, count);
    return text + Format("Start = `{0}'", _startTime);
}

void NJuiceStationData::NewOpen(const EventDataArgs& args) {
    NBaseEventData::NewOpen(args);
    ResetData();
    // ResetData leaves this to its caller.
    NotifyDataChange();
}

void NJuiceStationData::ResetData() {
    LogInfo("<JuiceStation> Reset Game Data.");
    _makeJuiceNum = _recentEventEndTime = 0;
    // All three keys have to be there, even at 0: AddElement refuses a colour that it does not
    // find in the map.
    _elementNumMap = {{"red", 0}, {"blue", 0}, {"green", 0}};
    _orderList.clear();
    // Each order gets its own copy of the targets, which Make counts down: a row of 3 red and 2
    // green becomes 1 red and 2 green after two red.
    for (const auto& row : NJuiceStationHelper::GetCurrentEventJuiceEntries())
        _orderList.emplace_back().Init(row->Id, row->TargetRedNum, row->TargetBlueNum, row->TargetGreenNum);
    _collectedOrderList.clear();
}

void NJuiceStationData::RecordEndTime(int seconds) {
    LogInfo("<JuiceStation Record EndTime: Timestamp = `{0}'.", seconds);
    Store(_recentEventEndTime, seconds);
}

void NJuiceStationData::AddElement(std::string_view element, int count) {
    const auto stock = _elementNumMap.Find(element);
    if (!stock) return LogError("<JuiceStation> Unrecognized Element: `{0}'!", element);
    LogInfo("<JuiceStation> Add Element `{0}' by `{1}'.", element, count);
    // The floor serves CostElement, which comes in with a negative count: a stock of 3 and a cost
    // of 5 give 0, not -2. The shortfall is not reported, so a caller that needs the full amount
    // has to look at the stock first.
    Store(*stock, std::max(*stock + count, 0));
}

void NJuiceStationData::CostElement(std::string_view element, int count) { AddElement(element, -count); }

void NJuiceStationData::CollectOrder(int orderId) {
    // A collected order stays in the order list; only this list of ids tells that it was taken, so
    // an id may stand in it once.
    if (Contains(_collectedOrderList, orderId))
        return LogError("<JuiceStation> Duplicated Collected Order `{0}'!", orderId);
    _collectedOrderList.push_back(orderId);
}

std::string NJuiceStationData::Dump() const {
    std::string text = "<JuiceStation> Element Info:\n";
    for (const auto& [element, count] : _elementNumMap) text += Format("Name = `{0}', Score = `{1}'\n", element, count);
    text += "<JuiceStation> Order Info:\n";
    for (const auto& order : _orderList) text += order.Dump() + "\n";
    return text;
}
