#pragma once

#include "core/bus/NGameEvent.h"
#include "sdk/RequestNotificationType.h"

// A good moment to ask for the permission to send notifications, if the player has not been asked too often.
struct CheckShowNotificationDialog : NGameEventBase<CheckShowNotificationDialog> {
    RequestNotificationType requestType{};
};
