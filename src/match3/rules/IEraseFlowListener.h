#pragma once

// Who runs a play hears from its turn flow. The calls come from inside a tick.
class IEraseFlowListener {
public:
    virtual ~IEraseFlowListener() = default;
    virtual void EraseEnd(bool success) = 0;
    // The level is won, and what is left turns into rewards: answer with EnterBonusMode, now or later.
    virtual void WaitForEnterBonusMode() = 0;
    virtual void WaitForInput() = 0;
    // A part of a big board is done: answer with NextArea, now or later. `doClear`: what was left there is going.
    virtual void AreaClear(bool doClear) = 0;
};
