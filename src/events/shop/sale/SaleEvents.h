#pragma once

#include <functional>

#include "core/bus/NGameEvent.h"

// The sale of the running festival. `lackOfCurrency`: the player has too little of its currency for something.
struct SalePackShowDialog : NGameEventBase<SalePackShowDialog> {
    bool lackOfCurrency = false;
    std::function<void(bool isShown)> showCallBack;
};
