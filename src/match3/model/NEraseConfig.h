#pragma once

#include "match3/model/NElementConfig.h"
#include "match3/model/NRocketConfig.h"
#include "match3/model/NSegmentConfig.h"

// The data files that tune the match-3 engine. Each is read when it is first asked for; one that is missing or
// broken is logged, and its defaults stand.
class NEraseConfig {
public:
    static const NSegmentConfig& segConfig();
    static const NElementConfig& elementConfig();
    static const NErasePreloadConfig& preloadConfig();
    static const NRocketTargetConfig& rocketTargetConfig();
    static const NRocketComboConfig& rocketComboConfig();
};
