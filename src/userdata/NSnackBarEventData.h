#pragma once

#include "events/framework/NBaseEventData.h"

struct SnackMaterialData {
    RECORD(SnackMaterialData)
    int _id = 0;
    int _count = 0;
};

// The snack bar: dishes cooked from what levels yield.
class NSnackBarEventData : public NBaseEventData {
    DESCRIBED(NSnackBarEventData, NBaseEventData)

public:
    using NBaseEventData::NBaseEventData;

private:
    int _lastRefreshTime = 0;  // the start of that game day
    int _todayFoodCount = 0;
    int _targetLevel = 0;
    int _newMaterialId = 0;  // received last, not shown yet
    int _newMaterialCount = 0;
    bool _takeReward = false;  // today's chest
    std::vector<SnackMaterialData> _materials;
};
