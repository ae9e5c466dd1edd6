/*
 * Holds the figures of the year and two flags for remote and local data, all of them saved. A new
 * figure is saved only once it is also listed in the description.
 */
#pragma once

#include "events/framework/NBaseEventData.h"

// The player's year in figures.
class NReviewData : public NBaseEventData {
    DESCRIBED(NReviewData, NBaseEventData)

public:
    using NBaseEventData::NBaseEventData;

    // These two belong together: the base's share that one writes is what the other reads first.
    JsonNode ToJson() const override;
    bool FromJson(const JsonNode& json) override;

private:
    bool _remoteDataReady = false;
    bool _localDataReady = false;
    int _totalCoin = 0;
    int _totalCombineBooster = 0;
    std::optional<std::string> _firstDate;
    int _decoratedRoomCount = 0;
    int _unlockMainRoomCount = 0;
    int _festivalReserveCount = 0;
    int _finishedLevel = 0;
    bool _isHouse2Unlock = false;
    bool _isInBrand = false;
    int _logoId = -1;
    int _furnitureCount = 0;
    bool _isPetRoomUnlock = false;
    std::optional<std::string> _keyword;
};
