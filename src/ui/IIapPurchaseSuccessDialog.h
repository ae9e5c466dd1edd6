#pragma once

#include <functional>

#include "events/rewards/chests/NChestUtils.h"

// A dialog that shows what a pack has given.
class IIapPurchaseSuccessDialog {
public:
    virtual ~IIapPurchaseSuccessDialog() = default;
    // `rewards`: all that the player has got, also from chests. Calls back once, however it closes.
    virtual void Init(TableRow<NTableIapStore> pack, const NChestUtils::Rewards& rewards,
                      std::function<void()> callback) = 0;
};
