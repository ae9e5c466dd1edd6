#pragma once

#include <string>

#include "engine/base/Object.h"
#include "sdk/RequestNotificationType.h"

class NGameDialogBase;

// Asks the player to allow notifications: at good moments, and less often the more he has refused. Android asks by
// itself, so there is no dialog there.
class NotificationRequest {
public:
    using Type = RequestNotificationType;

    static Ref<NGameDialogBase> TryShow(Type type);  // the dialog that asks, or none

    static void ResetPauses();  // he may be asked again at once

    // A step of an answer, and whether they are on, for analytics.
    static void Report(Type type, const std::string& step);
    static void ReportState();
    static inline bool SysNotificationSwitch = false;  // the device's last answer was yes

private:
    static std::string Refusal(Type type);  // why it can't ask now; "": it can
};
