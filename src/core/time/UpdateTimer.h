#pragma once

#include <map>

#include "engine/base/Enum.h"

ENUM(WaitType, Delay, SyncRate, ParticleDelay, DelayToContinue, HeartBeat, ReconnectTimeOut, Max)

// A set of stopwatches in scaled game time that pause together.
class UpdateTimer {
public:
    void SetStartTime(WaitType key, float waitTime, bool isRandom = false, float randomWaitMin = 0,
                      float randomWaitMax = 0);
    bool OnUpdateTime(WaitType key) const;  // whether its time is over
    void TimePause(bool isPaused);
    bool IsPause() const { return isPause; }
    void ClearTimeValue(WaitType key);
    void Clear();

private:
    std::map<WaitType, float> waitDurations;
    std::map<WaitType, double> startTimestamps;
    double pauseTimestamp = 0;
    bool isPause = false;
};
