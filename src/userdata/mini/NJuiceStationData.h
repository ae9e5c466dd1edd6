#pragma once

#include "events/framework/NBaseEventData.h"

// An order of so many juices of each colour.
struct NJuiceStationOrderData {
    RECORD(NJuiceStationOrderData)
    int _id = 0;                            // row of "juice"
    OrderedMap<std::string, int> _leftMap;  // still needed, by colour; negative when there was too much
    int _startTime = 0;                     // on the game day's clock; 0: not started

    void Init(int id, int red, int blue, int green);
    void Make(std::string_view element, int count) { _leftMap[element] -= count; }
    void StartNow();
    std::string Dump() const;
};

// The juice station: orders that are filled with the "red", "blue" and "green" fruit that levels yield.
class NJuiceStationData : public NBaseEventData {
    DESCRIBED(NJuiceStationData, NBaseEventData)

public:
    using NBaseEventData::NBaseEventData;

    void NewOpen(const EventDataArgs& args) override;
    void ResetData();                                               // the caller marks the save
    int RecentEventEndTime() const { return _recentEventEndTime; }  // seconds since 1970; 0: not known
    void RecordEndTime(int seconds);

    const OrderedMap<std::string, int>& ElementNumMap() const { return _elementNumMap; }  // fruit in stock
    void AddElement(std::string_view element, int count);
    void CostElement(std::string_view element, int count);
    int MakeJuiceNum() const { return _makeJuiceNum; }  // in this run
    void AddMakeJuiceNum(int count) { Store(_makeJuiceNum, _makeJuiceNum + count); }

    // All orders of the run. Who changes one marks the save.
    std::vector<NJuiceStationOrderData>& OrderList() { return _orderList; }
    const std::vector<NJuiceStationOrderData>& OrderList() const { return _orderList; }
    const std::vector<int>& CollectedOrderList() const { return _collectedOrderList; }
    void CollectOrder(int orderId);  // the caller marks the save

    std::string Dump() const;

private:
    int _recentEventEndTime = 0;
    OrderedMap<std::string, int> _elementNumMap;
    std::vector<NJuiceStationOrderData> _orderList;
    std::vector<int> _collectedOrderList;
    int _makeJuiceNum = 0;
};
