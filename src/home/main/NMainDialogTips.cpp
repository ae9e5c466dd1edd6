// What the main screen tells about the rooms of festivals and events.
#include "core/text/TimeTextUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/festival/currency/NFestivalCurrencyHelper.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "home/main/NMainDialog.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "ui/common/NCommonMessageDialog.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NHouseReturnData.h"
#include "userdata/queries/Festivals.h"
// The event counts as a lack of currency, hence the true, which PopBuyCurrencyTip hands on to the
// dialog with the ways to more. Rooms that belong to no festival get no tip.
void NMainDialog::ListenForTips() {
    Listen<FestivalCurrency>([this](const auto&) { PopBuyCurrencyTip(true); });
}

// Where there is more of a festival's currency, or why there is none.
void NMainDialog::PopBuyCurrencyTip(bool lackOfCurrency) {
    const auto room = ShownHome::Room();
    if (!room) return;
    const std::string festivalId = NGameTableTools::GetFestivalIdForRoomId(room->id());
    if (festivalId.empty()) return;
    // The pack for the overtime goes before all else: while it is still to be bought, neither the
    // state of the festival nor the currency is looked at.
    if (NFestivalHelper::IsFestivalOvertimeButNotPurchased(festivalId)) {
        NFestivalHelper::ShowFestivalOvertimePack(true);
        return;
    }

    // A festival counts as available in three cases: the house return event has brought it back,
    // it is running now, or it is the latest one and in its overtime. If none holds, the player
    // only gets a prompt.
    const bool isReturned = NHouseReturnHelper::IsEventPlay() && NHouseReturnHelper::GetCurFestivalId() == festivalId;
    const bool isRunning =
        !NFestivalHelper::IsFestivalExpired(festivalId) && NFestivalHelper::CurrentRunningFestival() == festivalId;
    const bool isExtended =
        NFestivalHelper::IsDuringFestivalOvertime() && NFestivalHelper::LatestFestival() == festivalId;
    if (!isRunning && !isReturned && !isExtended) return GameUtils::Prompt("TID_CODE_FESTIVAL_TICKET_NOT_AVAILABLE");
    const auto festival = NTableManager::GetFestivalByID(festivalId);
    if (!festival) return;

    // Captures by value, because the answer about the resources may come after this method has
    // returned.
    const std::function<void(bool)> show = Bind(this, [=](bool isLoaded) {
        if (!isLoaded) return GameUtils::Prompt("TID_CODE_FESTIVAL_RES_DOWNLOADING");
        const NUserData& user = *NGameRuntime::UserData();
        const auto currency = NTableManager::GetItemByID(festival->CurrencyId);
        // A returned festival is measured by the data of the house return event, the others by the
        // helper. With enough currency the player is told so and sees no offers; if the currency's
        // row is missing, the offers are shown.
        const bool isEnough = isReturned ? user.HouseReturnData().IsCurrencyEnough(festivalId)
                                         : NFestivalHelper::IsCurrencyEnough(festivalId);
        if (currency && isEnough)
            return GameUtils::Prompt(
                GameUtils::Localization("TID_UI_FESTIVAL_COMPLETE_DESC", GameUtils::Localization(currency->Title)));
        NFestivalCurrencyHelper::ShowWaysToMore(festival, lackOfCurrency);
    });
    // A returned festival skips the loading step and is shown as loaded.
    if (isReturned) return show(true);
    Send(LoadFesivalResAndDo::Create(show, true));
}

// Once a day in the last two days.
Ref<NGameDialogBase> NMainDialog::CheckShowFestivalTips() {
    constexpr int day = GameUtils::ONE_DAY;
    Found<NRoomData> room;
    // The answer is written to a local variable and read on the next line, so the event has to be
    // answered before Send returns.
    Send(FestivalInGetCurRoomData::Create([&](Found<NRoomData> answer) { room = answer; }));
    if (!room || NFestivalHelper::CurrentFestivalRoomReservedBecauseofIAP()) return {};
    const std::string nextTime = Format("Enter_festival_room_next_day_time_{0}", room->id());
    const int now = NTimeUtils::GetLocalNowTime();
    const double left = NFestivalHelper::CurrentRunningFestivalLeftSecs();
    // A room never shown before reads -1 and passes. The time left must be at least one second and
    // less than two days, so at exactly two days it is still too early.
    if (now < Settings::GetInt(nextTime, -1) || left < 1 || left >= 2 * day || room->IsFestivalRoomReserve() ||
        NFestivalHelper::CheckContainOldRoomId(room->id()))
        return {};
    // A whole day is counted from this moment, not from midnight: after a tip at 18:00 the next
    // comes no earlier than 18:00 the day after. The key holds the room's id, so each room has its
    // own wait.
    Settings::Set(nextTime, now + day);
    return NFestivalHelper::ShowRoomKeepDialog(*room);
}

// Who has the old room of an event is told, once, why there is a new one.
void NMainDialog::CheckShowOldUserEventRoomTips() {
    struct NewRoom {
        int id, oldId;
        const char* isTold;
    };
    // Each row pairs a new room with the old one that must be unlocked: room 102 asks for 101,
    // room 303 for 401.
    static constexpr NewRoom newRooms[] = {{102, 101, "Enter_event_first_old_user_101"},
                                           {303, 401, "Enter_event_first_old_user_compatible_401"}};
    const auto room = ShownHome::OwnRoom();
    if (!room || !room->IsNewRoom()) return;
    for (const NewRoom& each : newRooms) {
        // The stored mark reads -1 until the tip was given, and each row has its own.
        if (room->id() != each.id || Settings::GetInt(each.isTold, -1) != -1 ||
            !NGameRuntime::UserData()->ownedHouses().isRoomUnlocked(NTableManager::GetRoomByID(each.oldId)))
            continue;
        NCommonMessageDialog::Tell("TID_UI_TIPS", "TID_UI_102_ROOM_FOR_OLD_PLAYER", "TID_UI_CONFIRM");
        Settings::Set(each.isTold, 1);
    }
}
