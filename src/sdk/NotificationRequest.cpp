/*
 * Decides whether the player may be asked for notifications now, shows the dialog and reports the
 * steps. TryShow puts the moment to Refusal, whose text is the reason against it, and pushes the
 * dialog only when that text is empty. What has to outlast a session lies in Settings: when each
 * group of moments was last shown, how often the dialog was closed and whether he was ever asked.
 * Refusal and Pause read these values on the next try.
 */
#include "sdk/NotificationRequest.h"

#include "analytics/PlayerRecords.h"
#include "core/bus/Ask.h"
#include "core/bus/NEventManager.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "home/rooms/NHouseData.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/NRoomData.h"
#include "home/story/NStoryLogic.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NGameSettings.h"
#include "sdk/NotificationDialogs.h"
#include "tables/ConfigTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"

static constexpr const char *closeCount = "notification_request_close_count",
                            *wasAsked = "request_notification_authorization";

// Moments that are so alike that they share one pause.
static std::string GroupOf(RequestNotificationType type) {
    using enum RequestNotificationType;
    // The text becomes part of a key in Settings; under a changed name the time of the last dialog
    // would no longer be found.
    if (type == Days8 || type == DailyTask) return "Days8_DailyTask";
    return ToText(type == EventPreNotice ? FestivalNotice : type);
}
static std::string LastShown(RequestNotificationType type) {
    return "notification_type_last_show_time_" + GroupOf(type);
}

void NotificationRequest::ResetPauses() {
    // A time of 0 means never shown, and Refusal then asks for no pause. Hand is left out because
    // TryShow stores no time for it.
    for (const auto& type : TextsOf<Type>().members)
        if (static_cast<Type>(type.value) != Type::Hand) Settings::Set(LastShown(static_cast<Type>(type.value)), 0);
}

static int Pause() {
    constexpr int manyRefusals = 3;
    const auto& config = *NGameRuntime::GameConfig();
    // This setting outweighs the count. Otherwise two closed dialogs still give the pause at index
    // 0, and the third brings the one at index 1.
    if (Settings::GetInt("user_close_authorization") == 1) return config.GetNotificationRequestCdByIndex(2);
    return config.GetNotificationRequestCdByIndex(Settings::GetInt(closeCount) >= manyRefusals ? 1 : 0);
}

static std::string RefusalOfRoom() {
    const auto house = NGameRuntime::UserData()->ownedHouses().currentHouse();
    const auto room = house ? house->currentRoom() : Found<NRoomData>();
    if (!room) return "curRoom is null";
    constexpr int fewest = 3;
    if (room->FurnitureOwnedCount() < fewest) return "FurnitureOwnedCount not enough 3";
    const auto stories = NGameRuntime::GetLogic<NStoryLogic>();
    if (stories && (stories->HasStoryRunning() || stories->TriggerStoryLater() || stories->NewRoomTriggerLater() ||
                    stories->TriggerDialogItemLater()))
        return "a story is told";
    return room->AllDecoratedAndSelectId() ? "Decorated" : "";
}

// The first reason that applies is returned, for the log; an empty text means that he may be
// asked. Hand needs no level and, having no stored time, knows no pause.
std::string NotificationRequest::Refusal(Type type) {
    if (Device::Facts().platform == "Android") return "android Not Supported";
    const auto user = NGameRuntime::UserData();
    if (!user) return "userData is null";
    const int level = user->GetLevel(), last = Settings::GetInt(LastShown(type));
    if (type != Type::Hand && level < NGameRuntime::GameConfig()->NotificationRequestLevel)
        return Format("level not enough  level:{0}", level);
    const int passed = NTimeUtils::LocalTimeToTimeStamp(NTimeUtils::GetLocalNow()) - last;
    if (last > 0 && passed < Pause())
        return Format("cdTime offset:{0} cdTime:{1} type:{2}", passed, Pause(), ToText(type));
    if (type == Type::DailyTask || type == Type::BeginnerFestivalIapGift) {
        if (IsTrue<IsInGame>()) return "isInGame";
        if (NUIManager::Instance()->GetDialogDepth() > 1) return "dialog > 1";
    }
    return type == Type::FestivalBuyFurGroup ? RefusalOfRoom() : "";
}

Ref<NGameDialogBase> NotificationRequest::TryShow(Type type) {
    if (const std::string refusal = Refusal(type); !refusal.empty()) {
        LogInfo("NNotificationLogic TryShowNotificationDialog {0}", refusal);
        return {};
    }
    const auto dialog = NUIManager::Instance()->PushDialog<NMainNotificationDialog>("Main_Notification_Dialog");
    if (!dialog) return {};
    dialog->Init(type, [] { Settings::Set(closeCount, Settings::GetInt(closeCount) + 1); });
    // Read before it is set in the next line, or no request would ever be the first. It must be
    // set before Report, though, since ReportState reads it too and would still tell that he was
    // not asked.
    const bool isFirst = Settings::GetInt(wasAsked) == 0;
    Settings::Set(wasAsked, 1);
    Report(type, isFirst ? "first" : "start");
    if (type != Type::Hand) Settings::Set(LastShown(type), NTimeUtils::LocalTimeToTimeStamp(NTimeUtils::GetLocalNow()));
    return dialog;
}

void NotificationRequest::Report(Type type, const std::string& step) {
    // The type's value is the index, so the order must be that of the enum, and a new type needs
    // its own entry here; without one the read would go past the end.
    static constexpr const char* slots[]{"manual",   "8days",        "daily",      "festival_room", "herald",
                                         "buy_gift", "event_notice", "vip_member", "levels_clear",  "all_complete"};
    NEventManager::Instance()->Send(NGB_NotificationPush::Create(step, slots[static_cast<int>(type)]));
    ReportState();
}

void NotificationRequest::ReportState() {
    constexpr int notAskedYet = 2;
    // Until he has been asked, 2 is sent in place of the system's switch.
    const int system = Settings::GetInt(wasAsked) == 0 ? notAskedYet : SysNotificationSwitch;
    NEventManager::Instance()->Send(
        NGB_NotificationState::Create(system, static_cast<int>(NGameSettings::Instance()->notificationEnabled())));
}
