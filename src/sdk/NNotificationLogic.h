#pragma once

#include "core/bus/NLogicBase.h"
#include "sdk/RequestNotificationType.h"

class NGameDialogBase;
struct TryPopDialog;

// What the phone tells the player while the game is away, and whether it may. His own switch follows the phone's
// permission, but for a permission that he has given he decides.
class NNotificationLogic : public NLogicBase {
    DESCRIBED(NNotificationLogic, NLogicBase)

public:
    void OnPause(bool isPaused) override;  // the game goes away, or comes back
    static void ScheduleNotifications();

private:
    static constexpr float FirstPopDelay = 0.5f;

    void registerEvents() override;
    void TryPopFirstTimeRequest();
    void RefreshNotificationState();

    // The dialog that asks for the permission, if this is a moment for it.
    Ref<NGameDialogBase> CheckShow(RequestNotificationType type) const;
    void OnPop(const TryPopDialog& event);
    bool recIsPermission = false;  // the device's last answer
    bool _isPopupReceive8DayReward = false, _isPopupAllClearDialog = false;
};
