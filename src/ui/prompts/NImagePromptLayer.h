#pragma once

#include <deque>

#include "core/bus/NComponentBase.h"
#include "ui/PromptEvents.h"

// Shows words of praise over the board, one after the other. Each is a child of the layer that is called like it.
class NImagePromptLayer : public NComponentBase {
    DESCRIBED(NImagePromptLayer, NComponentBase)

private:
    std::deque<PromptShowImage> _promptTextQueue;
    RoutineHandle showing;

    void OnWake() override;
    void OnUpdate() override;
    Routine Show(PromptShowImage prompt);
};
