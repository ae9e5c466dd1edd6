/*
 * Keeps a start time and a duration per key and compares them with Time::now when asked; it calls
 * nobody by itself. One pause flag holds for all keys.
 */
#include "core/time/UpdateTimer.h"

#include "engine/base/Random.h"
#include "engine/scene/Time.h"

void UpdateTimer::SetStartTime(WaitType key, float waitTime, bool isRandom, float randomWaitMin, float randomWaitMax) {
    isPause = false;
    startTimestamps[key] = Time::now;
    waitDurations[key] = isRandom ? Random::Range(randomWaitMin, randomWaitMax) : waitTime;
}

// False for a key that was not set. Once the wait is over it stays true until the key is set again
// or cleared.
bool UpdateTimer::OnUpdateTime(WaitType key) const {
    const auto start = startTimestamps.find(key);
    const auto duration = waitDurations.find(key);
    if (isPause || start == startTimestamps.end() || duration == waitDurations.end()) return false;
    return start->second + duration->second < Time::now;
}

// Resuming moves the starts by the length of the pause: started at 10, paused at 12 and resumed at
// 20 gives a start of 18, so 2 seconds still count as elapsed.
void UpdateTimer::TimePause(bool isPaused) {
    isPause = isPaused;
    if (isPaused)
        pauseTimestamp = Time::now;
    else
        for (auto& [key, start] : startTimestamps) start += Time::now - pauseTimestamp;
}

void UpdateTimer::ClearTimeValue(WaitType key) {
    waitDurations.erase(key);
    startTimestamps.erase(key);
}

void UpdateTimer::Clear() {
    waitDurations.clear();
    startTimestamps.clear();
}
