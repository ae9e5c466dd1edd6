#pragma once

#include <string>

#include "ads/AdEvents.h"
#include "tables/NTableManager.h"

// How often a kind of rewarded video was watched today, and whether there may be one more. Kept on this device.
class RvCounter {
public:
    explicit RvCounter(RvType rvType) : type(rvType) {}

    TableRow<NTableAdsVideo> Entry() const;  // steps and time share one
    bool IsRvEnabled() const;
    int GetRemainingCount() const;  // the largest number without a limit
    int GetCdCountDown() const;     // seconds until the next one
    void IncreaseCount();

private:
    std::string Key(const char* value) const;
    int CountOfToday() const;
    int GetMaxCount() const;

    const RvType type;
};
