#pragma once

#include "core/time/NTimerManager.h"

class Text;

// Shows how long something still lasts, and tells when it is over:
//
//     <NCountdownLabel field="timeLeft"> <Text field="CountdownLabel" style="note"/> </NCountdownLabel>
class NCountdownLabel : public NComponentBase {
    DESCRIBED(NCountdownLabel, NComponentBase)

public:
    // Asks `counter` for the seconds left: at once, then every `tick` seconds of real time.
    void Init(std::function<int()> counter, std::function<void()> endCallback, float tick = 1);

private:
    Ref<Text> CountdownLabel;
    bool showsHours = false;  // beside the days: 12d 5h
    std::function<int()> counter;
    std::function<void()> endCallback;
    Ref<LoopedCallback> timer;

    bool UpdateCountdown();  // true when it is over
};
