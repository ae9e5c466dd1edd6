#pragma once

#include <string>

#include "userdata/ItemType.h"

// What others tell the dialogs of the shop: they know them only by these.

// The shop itself.
class IShopDialog {
public:
    virtual ~IShopDialog() = default;
    virtual void SetSlot(const std::string& slot) = 0;  // why the player came, for analytics
};

// An offer to somebody who lacked something. When he leaves it without buying, the place opens where there is more.
class IShortageOffer {
public:
    virtual ~IShortageOffer() = default;
    ItemType transitionType = ItemType::INVALID;  // INVALID: nothing opens
};
