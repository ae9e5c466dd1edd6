/*
 * Shows the dialogs around the festival presents: the reward just found, the guide to the rooms
 * where today's presents hide, and a preview of what they may hold. The reward dialog displays a
 * payout already made and keeps the caller's callback until it has gone. The guide reads the
 * stored gift list once when it starts and fills one item per room, each of which can take the
 * player there.
 */
#include "events/festival/gifts/NMainFestivalGetRewardDialog.h"

#include <utility>

#include "core/time/NTimeUtils.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/NFestivalHelper.h"
#include "home/main/PopEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/NRoomData.h"
#include "home/rooms/list/NMainRoomListRoomIcon.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/RewardRow.h"
#include "userdata/NUserData.h"
#include "userdata/Payout.h"
#include "userdata/festival/NFestivalGiftData.h"
#include "userdata/queries/Items.h"

DESCRIBE(NMainFestivalGetRewardDialog) { FIELD(rewards); }
DESCRIBE(FestivalGiftRoomItem) {
    FIELD(roomIcon);
    FIELD(roomName);
    FIELD(go);
    FIELD(completed);
    HANDLER(OnGo);
}
DESCRIBE(NMainFestivalGiftGuideDialog) {
    FIELD(rooms);
    FIELD(tip);
    HANDLER(OnPreviewReward);
}
DESCRIBE(NMainFestivalGiftPreviewDialog) { FIELD(rewards); }

SAMPLE(Main_Festival_Get_Reward_Dialog) {
    NUIManager::Instance()->PushDialog<NMainFestivalGetRewardDialog>(name)->Init(Payout::Grant(31, 5, "gallery"), {});
}
SAMPLE(Main_Festival_Gift_Guide_Dialog) {
    // Replaces the stored list with one present still hidden and one found, so both looks of a
    // room item can be seen.
    NGameRuntime::UserData()->festivalGiftData().Refresh(
        1, {{.roomId = 1, .furnitureGroupId = 101}, {.roomId = 201, .furnitureGroupId = 20101, .got = true}});
    NUIManager::Instance()->PushDialog(name);
}
SAMPLE(Main_Festival_Gift_Preview_Dialog) { NUIManager::Instance()->PushDialog(name); }

// --- Found ----------------------------------------------------------------------------------------------------------

void NMainFestivalGetRewardDialog::Init(const Payout& reward, std::function<void()> callback) {
    _callback = std::move(callback);
    rewards->Show(reward);
    PlaySound("festival_present");
}

void NMainFestivalGetRewardDialog::OnDisappearFinished() {
    NGameDialogBase::OnDisappearFinished();
    // Emptied before it is called, so the callback runs once even if it leads back here. It comes
    // before the check for further pop-ups, so that check sees what the callback has opened or
    // changed.
    if (const auto call = std::exchange(_callback, {})) call();
    Send<CheckPopTipsCondition>();
}

// --- Where they hide ------------------------------------------------------------------------------------------------

void FestivalGiftRoomItem::Init(int roomId, bool isGot) {
    _roomId = roomId;
    const auto room = NTableManager::GetRoomByID(roomId);
    // An id without a room hides the whole item; the guide counts on this for items it has no
    // present for.
    sceneObject().SetActive(static_cast<bool>(room));
    if (!room) return;
    roomIcon->SetSprite(NMainRoomListRoomIcon::GetRoomIcon(&NGameRuntime::UserData()->ownedHouses(), room));
    NLocalizeLabel::SetText(roomName, room->Title);
    go->SetActive(!isGot);
    completed->SetActive(isGot);
}

void FestivalGiftRoomItem::OnGo() { ShownHome::GoToRoom(_roomId); }

// New ones come with the game's day, told in the player's own time.
static std::string NextRefreshTime() {
    constexpr int hour = 3600, day = 24 * hour, begin = 5 * hour;
    const int now = static_cast<int>(NTimeUtils::UtcDateTimeToTimeStamp(NTimeUtils::GetServerUTCTime()));
    // Finds the next 05:00 UTC. With now = 100,000 the last one was (100,000 - 18,000) % 86,400 =
    // 82,000 seconds ago, so the next is 100,000 - 82,000 + 86,400 = 104,400. At exactly 104,400
    // the remainder is 0 and the result is a full day later, never the present moment.
    const DateTime next = NTimeUtils::TimeStampToLocalTime(now - (now - begin) % day + day);
    return Format("{0:D2}:{1:D2}", next.Hour(), next.Minute());
}

void NMainFestivalGiftGuideDialog::OnStart() {
    const auto& gifts = NGameRuntime::UserData()->festivalGiftData().giftList();
    // Runs over the items of the layout, not over the presents. With one present, the second item
    // gets room 0 and vanishes; presents beyond the last item aren't shown.
    for (size_t i = 0; i < rooms.size(); ++i)
        rooms[i]->Init(i < gifts.size() ? gifts[i].roomId : 0, i < gifts.size() && gifts[i].got);
    // An empty list is possible after a draw that found no hiding place. Presents that are all
    // found still leave entries, and so the time is shown.
    if (gifts.empty())
        NLocalizeLabel::SetText(tip, "TID_CODE_FESTIVAL_GIFT_FINISH");
    else
        NLocalizeLabel::SetText(tip, "TID_CODE_FESTIVAL_GIFT_FRESHEN_TIME", NextRefreshTime());
}

void NMainFestivalGiftGuideDialog::OnPreviewReward() {
    NUIManager::Instance()->PushDialog("Main_Festival_Gift_Preview_Dialog");
}

void NMainFestivalGiftPreviewDialog::OnStart() {
    const auto& config = *NGameRuntime::GameConfig();
    int currency = NFestivalHelper::CurrentFestivalCurrencyId();
    if (currency < 1) currency = 31;  // in the gallery
    // Mirrors the three kinds in the gift logic's draw and takes its amounts from the same config,
    // so a change there belongs here too. One fixed booster represents the several that can be
    // drawn.
    rewards->Show(
        {{NTableManager::GetItemByID(currency), config.FestivalGiftNumCurrency},
         {NTableManager::GetItemByID(NGameTableTools::GetItemIdOfType(ItemType::GEM)), config.FestivalGiftNumGem},
         {NTableManager::GetItemByID(NGameTableTools::GetBoosterItemId("pre_line_erase")), 1}});
}
