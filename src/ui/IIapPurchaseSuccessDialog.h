#pragma once

#include <functional>

#include "tables/NTableManager.h"

// A dialog that shows what a pack has given.
class IIapPurchaseSuccessDialog {
public:
    virtual ~IIapPurchaseSuccessDialog() = default;
    // `gems`: the first purchase of some packs gives twice as many as the row says. Calls back when it closes.
    virtual void Init(TableRow<NTableIapStore> pack, int gems, std::function<void()> callback) = 0;
};
