#pragma once

#include <functional>

#include "core/bus/NGameEvent.h"

// The sale of the running festival. `lackOfCurrency`: the player has too little of its currency for something.
struct SalePackShowDialog : NGameEventBase<SalePackShowDialog> {
    bool lackOfCurrency = false;
    std::function<void(bool isShown)> showCallBack;
};
struct SalePackDialogClosed : NGameEventBase<SalePackDialogClosed> {};

// The player wants the half that costs currency.
struct SalePackBuy : NGameEventBase<SalePackBuy> {
    int Id = 0;  // of the sale
};
struct SalePackageCostMoneySuccess : NGameEventBase<SalePackageCostMoneySuccess> {};  // the currency has arrived
struct SalePackageStateChanged : NGameEventBase<SalePackageStateChanged> {};          // something of it was bought
