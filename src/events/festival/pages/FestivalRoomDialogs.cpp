/*
 * Pays out the reward for a completed festival and shows what a room still needs before the player
 * can keep it. The first dialog does its work in Init, where the payout is both granted and put on
 * display. The second compares the price of the furniture still locked with the player's festival
 * currency, and from that one difference chooses its text and its buttons. It is opened through a
 * function of the festival helper, which pushes the dialog and fills it in one step.
 */
#include "events/festival/pages/FestivalRoomDialogs.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/list/NMainRoomListRoomIcon.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/RewardRow.h"
#include "userdata/NUserData.h"
#include "userdata/festival/NFestivalData.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"

using Helper = NFestivalHelper;

DESCRIBE(NMainFestivalRoomCompleteDialog) {
    FIELD(descText);
    FIELD(reward);
}
DESCRIBE(NMainFestivalRoomKeepDialog) {
    FIELD(currencyBtnGo);
    FIELD(startGameGo);
    FIELD(decorateGo);
    FIELD(desc);
    FIELD(currencyDesc);
    FIELD(furnitureProgressText);
    FIELD(roomTitle);
    FIELD(roomIcon);
    HANDLER(OnClickGetCurrency);
    HANDLER(OnClickStartGame);
    HANDLER(OnClickDecorate);
}

SAMPLE(Main_Festival_Room_Complete_Dialog) {
    NUIManager::Instance()->PushDialog<NMainFestivalRoomCompleteDialog>(name)->Init("winter");
}

// Unlocking comes first, because the dialog is opened for the newest unlocked room. The amount is
// added to what the user already has, so opening the samples one after the other adds up.
static void OpenKeep(int snowflakes) {
    NUserData& user = *NGameRuntime::UserData();
    user.ownedHouses().forceUnlockRoom(Helper::GetFestivalFirstRoomId("winter"), false, false);
    user.ModifyFestivalCurrencys("winter", snowflakes);
    Helper::ShowRoomKeepDialog(*Helper::GetNewestUnlockedRoom("winter"));
}
SAMPLE(Main_Festival_Room_Keep_Dialog) { OpenKeep(96); }
SAMPLE(Main_Festival_Room_Keep_Dialog, enough) { OpenKeep(5000); }

// He has the reward as soon as it opens, and once.
void NMainFestivalRoomCompleteDialog::Init(const std::string& festivalId) {
    const auto festival = NTableManager::GetFestivalByID(festivalId);
    // An unknown festival stops before anything is recorded or paid out.
    if (!festival) return;
    NLocalizeLabel::SetText(descText, "TID_CODE_FESTIVAL_ROOM_COMPLETE_DESC");
    // The receipt is recorded before the payout, and both happen while the dialog is being filled.
    // Closing it early therefore costs the player nothing.
    NGameRuntime::UserData()->festivalData().ReceiveCompleteReward(festivalId);
    reward->Show(Payout::Grant(festival->RoomCompRewardId, festival->RoomCompRewardNum, "festival_room_complete"));
}

// --- Keeping a room -------------------------------------------------------------------------------------------------

Ref<NGameDialogBase> NFestivalHelper::ShowRoomKeepDialog(const NRoomData& room) {
    const auto dialog =
        NUIManager::Instance()->PushDialog<NMainFestivalRoomKeepDialog>("Main_Festival_Room_Keep_Dialog");
    // If the dialog could not be pushed there is nothing to fill, and the caller gets the empty
    // reference back.
    if (dialog) dialog->Init(room);
    return dialog;
}

void NMainFestivalRoomKeepDialog::Init(const NRoomData& room) {
    const auto row = room.entry();
    roomIcon->SetSprite(NMainRoomListRoomIcon::GetRoomIcon(&NGameRuntime::UserData()->ownedHouses(), row));
    NLocalizeLabel::SetText(roomTitle, row->Title);
    // Owned groups over all groups of the room: 3 of 8 reads "3 / 8".
    furnitureProgressText->SetText(
        Format("{0} / {1}", room.GetOwnedFurGroupCount(true), NGameTableTools::GetFurGroupCount(row->Id)));
    const auto currency = Helper::GetItemFestivalForRoomId(row->Id);
    // A room without a festival currency gives an empty name, and the texts are set all the same.
    const std::string name = currency ? GameUtils::Localization(currency->Title) : "";
    // The price of all groups still locked, less what the player has of this festival's currency.
    // A price of 500 with 96 in hand leaves 404 missing; with 5000 in hand the result is -4500,
    // which is why it must be a signed number.
    const long long missing = room.GetFurGroupAllUnlockStillPriceNum() -
                              Helper::GetFestivalCurrencyCountForId(NGameTableTools::GetFestivalIdForRoomId(row->Id));
    // Having exactly the price leaves 0 missing and counts as enough.
    const bool hasEnough = missing < 1;
    // Decorating excludes the two ways of earning more: either this button is shown, or those for
    // currency and for the next level are.
    decorateGo->SetActive(hasEnough);
    currencyBtnGo->SetActive(!hasEnough);
    startGameGo->SetActive(!hasEnough);
    if (hasEnough)
        NLocalizeLabel::SetText(desc, "TID_UI_FESTIVAL_ROOM_KEEP_DESC_2");
    else
        NLocalizeLabel::SetText(desc, "TID_UI_FESTIVAL_ROOM_KEEP_DESC_1", missing, name);
    NLocalizeLabel::SetText(currencyDesc, "TID_UI_GET_CURRENCY", name);
}

void NMainFestivalRoomKeepDialog::OnClickGetCurrency() {
    // The dialog closes before the request for the currency packs goes out, so that the offer does
    // not open on top of it.
    OnClose();
    Send(ShowFestivalCurrencyPackage());
}

void NMainFestivalRoomKeepDialog::OnClickStartGame() {
    PlayNextLevel();
    OnClose();
}
