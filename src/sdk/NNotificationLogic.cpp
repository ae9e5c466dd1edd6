#include "sdk/NNotificationLogic.h"

#include "ads/NAdLogic.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NGameSettings.h"
#include "sdk/NPlatformUtils.h"
#include "sdk/NotificationEvents.h"
#include "sdk/NotificationPlan.h"

DESCRIBE(NNotificationLogic) {}

static constexpr const char *wasAsked = "n.notif.loading.poped", *permission = "notification_permission_state";

void NNotificationLogic::registerEvents() {
    Listen<CheckShowNotificationDialog>([](const auto& event) {
        LogInfo("NNotificationLogic TryShowNotificationDialog android Not Supported");
        if (event.dialogCallBack) event.dialogCallBack({});
    });
    TryPopFirstTimeRequest();
    RefreshNotificationState();
}

void NNotificationLogic::OnPause(bool isPaused) {
    if (!isPaused) RefreshNotificationState();
    NPlatformUtils::ClearNotifications();
    if (isPaused) ScheduleNotifications();
}

void NNotificationLogic::ScheduleNotifications() {
    if (!NGameSettings::Instance()->notificationEnabled()) return;
    const auto chosen = NotificationPlan(NTimeUtils::GetLocalNow()).Choose();
    if (!chosen.empty()) NPlatformUtils::ScheduleNotifications(chosen);
}

// --- The permission -------------------------------------------------------------------------------------------------

void NNotificationLogic::TryPopFirstTimeRequest() {
    LogInfo("First notification state {0}", Settings::GetInt(wasAsked));
    if (Settings::GetInt(wasAsked) != 0) return;
    Settings::Set(wasAsked, 1);
    Settings::Flush();
    BehaviourExt::Delay(*this, FirstPopDelay, [this] {
        NAdLogic::ms_PauseReason = NAdLogic::LEAVING_APPLICATION_REASON::SETTING_NOTIFICATION;
        LogInfo("First request notification authorization");
        NPlatformUtils::RequestNotificationAuthorization(Bind(this, [](const std::string& state) {
            const bool isGiven = state == "authorized", wasGiven = Settings::GetText(permission) == "authorized";
            if (!isGiven || !wasGiven) NGameSettings::Instance()->SetNotificationEnabled(isGiven);
        }));
    });
}

void NNotificationLogic::RefreshNotificationState() {
    const auto onAnswer = [wasGiven = Settings::GetText(permission) == "authorized"](const std::string& state) {
        const bool isGiven = state == "authorized";
        if (!isGiven && wasGiven) Settings::Set("user_close_authorization", 1);
        Settings::Set(permission, state);
        NGameRuntime::Instance()->NotifyAuthorizationState = state;
        LogInfo("NNotificationLogic RefreshNotificationState isAuth:{0} isLastAuth:{1}", isGiven, wasGiven);
        const auto settings = NGameSettings::Instance();
        if ((!isGiven || !wasGiven) && settings->notificationEnabled() != isGiven)
            settings->SetNotificationEnabled(isGiven);
    };
    NPlatformUtils::GetNotificationAuthorization(Bind(this, onAnswer));
}
