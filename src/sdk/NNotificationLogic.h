#pragma once

#include "core/bus/NLogicBase.h"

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
};
