#pragma once

#include <map>

#include "match3/model/NEraseMapData.h"

// The settings of one play that do not come from the level file.
class NEraseMapExtraData {
public:
    const NEraseMapData::ExtraConfig* difficultyCfg = nullptr;  // the variant of the page, or null
    std::map<NElementName, float> defaultDropWeightModify;      // replaces weights of the first creator

    bool shuffleWithOutColorErase = false;
    bool EnableSlideDrop = false;
    bool EnableSmallRockerArea = false;
    bool StatueExchangeable = false;
    bool isNewShuffleBooster = false;

    int currencyId = 0;  // of the festival currency that pieces may carry; 0: none
    int currencyPercent = 0;
    bool isBakeCakeOpen = false;
    int BakeCakeId = 0;
    bool HasBakeCake() const { return isBakeCakeOpen && BakeCakeId > 0; }
};
