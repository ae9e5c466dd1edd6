#pragma once

#include "events/framework/NBaseEventData.h"

struct NJuiceStationOrderData {
    RECORD(NJuiceStationOrderData)
    int _id = 0;
    OrderedMap<std::string, int> _leftMap;  // still needed, by colour
    int _startTime = 0;                     // on the game day's clock; 0: not started
};

// The juice station: orders that are filled with what levels yield.
class NJuiceStationData : public NBaseEventData {
    DESCRIBED(NJuiceStationData, NBaseEventData)

public:
    using NBaseEventData::NBaseEventData;

private:
    int _recentEventEndTime = 0;
    OrderedMap<std::string, int> _elementNumMap;  // "red", "blue", "green"
    std::vector<NJuiceStationOrderData> _orderList;
    std::vector<int> _collectedOrderList;
    int _makeJuiceNum = 0;
};
