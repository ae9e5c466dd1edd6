#pragma once

#include "core/bus/NGameEvent.h"

namespace SnackBarEvents {

// Whether the player can cook today, as a property.
struct ShopState : NGameEventBase<ShopState> {
    bool IsShopOpen = false;
};
struct ShopMaterialChanged : NGameEventBase<ShopMaterialChanged> {};
struct OpenDialog : NGameEventBase<OpenDialog> {};  // the way into the snack bar

}  // namespace SnackBarEvents
