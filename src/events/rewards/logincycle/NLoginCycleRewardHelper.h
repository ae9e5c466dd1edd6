#pragma once

// The rewards for days with a log-in.
class NLoginCycleRewardHelper {
public:
    static int MaxActivityNumCumulativeReward();  // the days for the last chest; 0: there is none
};
