/*
 * Decides when to ask the player for notifications, keeps the game's switch in step with the
 * phone's permission, and plans what the phone will show while the game is away. registerEvents
 * connects the events, then starts the very first request and a first look at the permission. The
 * phone answers through callbacks, so what depends on the permission happens inside them. The last
 * answer is kept in the settings and compared with the next, which shows whether the player has
 * changed it in between.
 */
#include "sdk/NNotificationLogic.h"

#include "ads/NAdLogic.h"
#include "analytics/EconomyRecords.h"
#include "analytics/LevelRecords.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "events/rewards/logincycle/LoginCycleEvents.h"
#include "home/main/PopEvents.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NGameSettings.h"
#include "sdk/NPlatformUtils.h"
#include "sdk/NotificationDialogs.h"
#include "sdk/NotificationEvents.h"
#include "sdk/NotificationPlan.h"
#include "sdk/NotificationRequest.h"
#include "ui/dialogs/NUIManager.h"

DESCRIBE(NNotificationLogic) {}

static constexpr const char *wasAsked = "n.notif.loading.poped", *permission = "notification_permission_state";

void NNotificationLogic::registerEvents() {
    Listen<CheckShowNotificationDialog>([this](const auto& event) {
        // The phone is asked anew before CheckShow, which relies on recIsPermission. The event is
        // copied for the time until the answer, and its callback is also told when no dialog was
        // shown, by an empty reference.
        NPlatformUtils::GetNotificationAuthorization(Bind(this, [this, event](const std::string& state) {
            recIsPermission = state == "authorized";
            const auto dialog = CheckShow(event.requestType);
            if (event.dialogCallBack) event.dialogCallBack(dialog);
        }));
    });
    Listen<HandleNotificationState>([this](const auto& event) {
        NPlatformUtils::GetNotificationAuthorization(Bind(this, [type = event.requestType](const std::string& state) {
            // With the permission there is nothing to explain and the switch is simply turned on;
            // otherwise a dialog guides the player.
            if (state == "authorized") return NGameSettings::Instance()->SetNotificationEnabled(true);
            const auto guide =
                NUIManager::Instance()->PushDialog<NMainNotificationGuideDialog>("Main_Notification_Guide_Dialog");
            if (guide) guide->Init(type);
        }));
    });
    Listen(&NNotificationLogic::OnPop);
    // This and the next event only note the occasion; OnPop uses it when the turn of its dialog
    // comes.
    Listen<CycleRewardClaimed>([this](const auto&) { _isPopupReceive8DayReward = true; });
    Listen<ShowALLClearDialog>([this](const auto&) { _isPopupAllClearDialog = true; });
    Listen<LoginFinished>([](const auto&) { NotificationRequest::ReportState(); });
    Listen<NGB_SendSettleLevelBi>([](const auto&) { NotificationRequest::ReportState(); });
    Listen<NGB_LogPurchase>([](const auto&) { NotificationRequest::ReportState(); });
    Listen<DebugNotification>([](const auto&) {
        NPlatformUtils::ClearNotifications();
        ScheduleNotifications();
    });
    Listen<DebugScheduleNotifications>([](const auto&) { ScheduleNotifications(); });
    Listen<DebugNotificationResetCD>([](const auto&) { NotificationRequest::ResetPauses(); });
    TryPopFirstTimeRequest();
    RefreshNotificationState();
}

Ref<NGameDialogBase> NNotificationLogic::CheckShow(RequestNotificationType type) const {
    const bool isOn = NGameSettings::Instance()->notificationEnabled();
    // With the permission given and the switch off, Hand gets no dialog, but the other types go on
    // to TryShow. Without the permission all of them do, and TryShow decides.
    if (recIsPermission && (isOn || type == RequestNotificationType::Hand)) return {};
    return NotificationRequest::TryShow(type);
}

void NNotificationLogic::OnPop(const TryPopDialog& event) {
    using enum RequestNotificationType;
    const bool isAfterGift = event.eventType == PopEvent::check_notification_8days;
    if (!isAfterGift && event.eventType != PopEvent::check_notification_clearall) return;
    bool& isDue = isAfterGift ? _isPopupReceive8DayReward : _isPopupAllClearDialog;
    // The trigger is called even when there is nothing to show, so that the sender gets an answer.
    // The flag is cleared in any case: one occasion gives one try, even if CheckShow finds no
    // dialog for it.
    event.trigger(std::exchange(isDue, false) ? CheckShow(isAfterGift ? Days8 : AllLevelClear)
                                              : Ref<NGameDialogBase>());
}

void NNotificationLogic::OnPause(bool isPaused) {
    if (!isPaused) RefreshNotificationState();
    // This is needed both ways: on leaving, the new plan replaces the old one instead of adding to
    // it, and on coming back, nothing planned for the absence remains.
    NPlatformUtils::ClearNotifications();
    if (isPaused) ScheduleNotifications();
}

void NNotificationLogic::ScheduleNotifications() {
    if (!NGameSettings::Instance()->notificationEnabled()) return;
    const auto chosen = NotificationPlan(NTimeUtils::GetLocalNow()).Choose();
    for (const auto& one : chosen) LogInfo("notification in {0} s: {1}", one.seconds, one.text);
    if (!chosen.empty()) NPlatformUtils::ScheduleNotifications(chosen);
}

// --- The permission -------------------------------------------------------------------------------------------------

void NNotificationLogic::TryPopFirstTimeRequest() {
    LogInfo("First notification state {0}", Settings::GetInt(wasAsked));
    if (Settings::GetInt(wasAsked) != 0) return;
    // Noted before the wait and not after the answer, so a game that is closed in between doesn't
    // ask again at its next start.
    Settings::Set(wasAsked, 1);
    Settings::Flush();
    BehaviourExt::Delay(*this, FirstPopDelay, [this] {
        // The ads learn the reason before the phone asks its question, and it is taken back with
        // the answer, whichever that is.
        NAdLogic::ms_PauseReason = NAdLogic::LEAVING_APPLICATION_REASON::SETTING_NOTIFICATION;
        LogInfo("First request notification authorization");
        NPlatformUtils::RequestNotificationAuthorization(Bind(this, [](const std::string& state) {
            NAdLogic::ClearLeavingApplicationReason(NAdLogic::LEAVING_APPLICATION_REASON::SETTING_NOTIFICATION);
            const bool isGiven = state == "authorized", wasGiven = Settings::GetText(permission) == "authorized";
            // A permission that was there before leaves the switch as the player has set it.
            if (!isGiven || !wasGiven) NGameSettings::Instance()->SetNotificationEnabled(isGiven);
        }));
    });
}

void NNotificationLogic::RefreshNotificationState() {
    // The old answer is read now, because the new one overwrites it in the settings.
    const auto onAnswer = [this, wasGiven = Settings::GetText(permission) == "authorized"](const std::string& state) {
        const bool isGiven = recIsPermission = NotificationRequest::SysNotificationSwitch = state == "authorized";
        // The permission was there at the last look and is gone now.
        if (!isGiven && wasGiven) Settings::Set("user_close_authorization", 1);
        Settings::Set(permission, state);
        NGameRuntime::Instance()->NotifyAuthorizationState = state;
        LogInfo("NNotificationLogic RefreshNotificationState isAuth:{0} isLastAuth:{1}", isGiven, wasGiven);
        const auto settings = NGameSettings::Instance();
        // A lost permission turns the switch off and a new one turns it on. If it was given both
        // times, a switch that the player has turned off stays off. The last comparison avoids
        // setting what is already so.
        if ((!isGiven || !wasGiven) && settings->notificationEnabled() != isGiven)
            settings->SetNotificationEnabled(isGiven);
    };
    NPlatformUtils::GetNotificationAuthorization(Bind(this, onAnswer));
}
