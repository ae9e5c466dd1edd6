#pragma once

#include "core/bus/NLogicBase.h"

struct TryPopDialog;

// Brings the letters of the stories' people, one at a time, when the queue of pop-ups asks.
class NStoryMailLogic : public NLogicBase {
    DESCRIBED(NStoryMailLogic, NLogicBase)

private:
    void registerEvents() override { Listen(&NStoryMailLogic::OnTryPopDialog); }
    void OnTryPopDialog(const TryPopDialog& event);
};
