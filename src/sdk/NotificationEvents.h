#pragma once

#include <functional>

#include "core/bus/NGameEvent.h"
#include "engine/base/Object.h"
#include "sdk/RequestNotificationType.h"

class NGameDialogBase;

// A good moment to ask for the permission to send notifications, if the player has not been asked too often.
struct CheckShowNotificationDialog : NGameEventBase<CheckShowNotificationDialog> {
    RequestNotificationType requestType{};
    std::function<void(Ref<NGameDialogBase>)> dialogCallBack;  // gets the dialog that asks, or none, maybe later
};

// The player has just seen that he has won all levels.
struct ShowALLClearDialog : NGameEventBase<ShowALLClearDialog> {};

// For developers: the phone is told anew what to show while the game is away; in addition to what it was told before;
// and the player may be asked for his permission again.
struct DebugNotification : NGameEventBase<DebugNotification> {};
struct DebugScheduleNotifications : NGameEventBase<DebugScheduleNotifications> {};
struct DebugNotificationResetCD : NGameEventBase<DebugNotificationResetCD> {};

// The player wants notifications.
struct HandleNotificationState : NGameEventBase<HandleNotificationState> {
    RequestNotificationType requestType{};
};
