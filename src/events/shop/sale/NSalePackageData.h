#pragma once

#include "userdata/UserRecord.h"

// The festival sales that the player has bought with currency.
class NSalePackageData : public UserRecord {
public:
    using UserRecord::UserRecord;

    JsonNode ToJson() const override;
    bool FromJson(const JsonNode& json) override;

    int GetPackageBuyCount(int id) const { return buyCounts.Get(id); }
    void BuyPackage(int id);

private:
    OrderedMap<int, int> buyCounts;  // by row of sale_package
};
