#pragma once

#include "events/framework/NBaseEventData.h"

// One kind of cake that the player has.
struct CakeData {
    int Id = 0;
    int Count = 0;
    int OldCount = 0;  // seen last; -1: the kind is new to the player

    JsonNode ToJson() const;
    bool FromJson(const JsonNode& json);
};

// The baking event: cakes that levels yield, exchanged for a chest.
class NBakeCakeEventData : public NBaseEventData {
    DESCRIBED(NBakeCakeEventData, NBaseEventData)

public:
    using NBaseEventData::NBaseEventData;

private:
    std::vector<CakeData> _cakes;
    int _lastCakeId = 0;
    bool _haveBrandNew = false;  // a kind not seen yet
    int _lastEndId = 0;          // the run that waits to be settled
    int _chestCount = 0;
    OrderedMap<int, int> _cakePool;  // what the next levels can yield, by cake
    int _levelPassNum = 0;           // since the pool was filled
    bool _isShowStartDialog = false;
};
