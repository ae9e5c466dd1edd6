/*
 * Announces a coming festival and sums up one that has ended. The notice fills its tiles from the
 * festival's row, hides those for which the row has nothing, and closes itself when the countdown
 * to the start runs out. The closing dialog spreads the festival's rooms over the tiles of its
 * template. Each tile works out whether the room is kept and remembers it, so that the effect can
 * be started later, when the dialog has finished appearing. Both tell the rest of the game when
 * they go, one as it closes and the other after it has disappeared.
 */
#include "events/festival/pages/FestivalNews.h"

#include "engine/draw/Sprite.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/festival/NFestivalImage.h"
#include "events/festival/currency/NFestivalCurrencyHelper.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/list/NMainRoomListRoomIcon.h"
#include "resources/NResourceManager.h"
#include "runtime/NGameRuntime.h"
#include "sdk/NotificationEvents.h"
#include "sdk/RequestNotificationType.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"

using Helper = NFestivalHelper;

DESCRIBE(NMainFestivalPreNoticeDialog) {
    FIELD(TextCountdown);
    FIELD(TextDescription);
    FIELD(ImagePreNotice);
    FIELD(RoomActivity);
    FIELD(SaleActivity);
    FIELD(GiftActivity);
    FIELD(ShopActivity);
    HANDLER(OnClickSaleActivity);
    HANDLER(OnClickRoomActivity);
    HANDLER(OnClickGiftActivity);
    HANDLER(OnClickShopActivity);
}
DESCRIBE(NMainFestivalPreNoticeDescDialog) {}
DESCRIBE(EndedRoom) {
    FIELD(RoomIcon);
    FIELD(Door);
    FIELD(KeepObj);
    FIELD(NotKeepObj);
    FIELD(KeepVFX);
}
DESCRIBE(NMainFestivalOverDialog) {
    FIELD(dialogTitle);
    FIELD(festivalCurrency);
    FIELD(festivalCurrencyPic);
    FIELD(eraseGamePassedNum);
    FIELD(rooms);
}

SAMPLE(Main_Festival_Pre_Notice_Dialog) {
    NUIManager::Instance()->PushDialog<NMainFestivalPreNoticeDialog>(name)->Init("winter");
}
SAMPLE(Main_Festival_Pre_Notice_Package_Dialog) { NUIManager::Instance()->PushDialog(name); }
SAMPLE(Main_Festival_Pre_Notice_Room_Dialog) { NUIManager::Instance()->PushDialog(name); }
SAMPLE(Main_Festival_Pre_Notice_Festival_Gift_Dialog) { NUIManager::Instance()->PushDialog(name); }
SAMPLE(Main_Festival_Pre_Notice_Sale_Pck_Extra_Gift_Dialog) { NUIManager::Instance()->PushDialog(name); }

SAMPLE(Main_Festival_Over_Dialog) {
    // The numbers go into the user's data first because Init reads them from there and takes just
    // the festival and the title as arguments.
    NUserData& user = *NGameRuntime::UserData();
    user.SetM3PassedNumDFestival(64);
    user.SetFestivalCurrencyGotThisTime(1280);
    // The first room has to be unlocked before the loop, which goes through the unlocked rooms and
    // would otherwise have nothing to furnish for a new user.
    user.ownedHouses().forceUnlockRoom(Helper::GetFestivalFirstRoomId("winter"), false, false);
    for (const auto& room : Helper::GetFestivalAllUnlockRooms("winter"))
        for (const auto& group : room->furnitureGroups()) {
            group->unlock(false);
            group->decorate("gallery");
            group->decorateWith(1, false, "gallery");
        }
    NUIManager::Instance()->PushDialog<NMainFestivalOverDialog>(name)->Init("winter", "TID_UI_FESTIVAL_OVER");
}

// --- It is near -----------------------------------------------------------------------------------------------------

void NMainFestivalPreNoticeDialog::Init(const std::string& festivalId) {
    const auto festival = NTableManager::GetFestivalByID(festivalId);
    // An unknown festival leaves the dialog open with what its template shows, and without a
    // countdown.
    if (!festival) return;
    ImagePreNotice->SetSprite(festival->PreNoticeRes);
    NLocalizeLabel::SetText(TextDescription, festival->PreNoticeDesc);
    // The second half of each pair is the name of the tile's picture for this festival. If there
    // is no such picture, the icon of the template stays, so a festival can do without its own.
    for (const auto& [tile, name] : {std::pair{RoomActivity, "room"}, std::pair{SaleActivity, "sale"},
                                     std::pair{GiftActivity, "gift"}, std::pair{ShopActivity, "shop"}})
        if (const auto picture = Sprite::Find(NFestivalImage::PathOf(festivalId, name)))
            tile->Find("icon")->GetComponent<Image>()->SetSprite(picture);
    RoomActivity->SetActive(Helper::GetFestivalRoomCount(festival->Id) >= 1);
    // One of the three sources is enough: with groups 0 and 0 and a SalePackageId of 5 the tile is
    // shown, and with three zeros it is hidden.
    SaleActivity->SetActive(festival->GetIapGroupIdByIndex(0) != 0 || festival->GetIapGroupIdByIndex(1) != 0 ||
                            festival->SalePackageId != 0);
    GiftActivity->SetActive(festival->FurnitureGift != 0);
    ShopActivity->SetActive(festival->IapGemGiveawayId != 0);
    // The id is captured by value because the label asks for the time after Init has returned,
    // when the reference may be gone. The closing callback is bound to this dialog.
    TextCountdown->Init([festivalId] { return static_cast<int>(Helper::GetFestivalStartCountDown(festivalId)); },
                        Bind(this, [this] { CloseDialog(); }));
}

void NMainFestivalPreNoticeDialog::OnClose() {
    // Goes out before the base class closes the dialog, and on every way of closing that passes
    // through OnClose.
    Send(CheckShowNotificationDialog::Create(RequestNotificationType::FestivalNotice));
    NGameDialogBase::OnClose();
}

// A second tap while the same explanation is open does not stack another one on it.
static void Explain(const char* dialog) { NUIManager::Instance()->PushDialogIfNotExist(dialog); }
void NMainFestivalPreNoticeDialog::OnClickSaleActivity() { Explain("Main_Festival_Pre_Notice_Package_Dialog"); }
void NMainFestivalPreNoticeDialog::OnClickRoomActivity() { Explain("Main_Festival_Pre_Notice_Room_Dialog"); }
void NMainFestivalPreNoticeDialog::OnClickGiftActivity() { Explain("Main_Festival_Pre_Notice_Festival_Gift_Dialog"); }
void NMainFestivalPreNoticeDialog::OnClickShopActivity() {
    Explain("Main_Festival_Pre_Notice_Sale_Pck_Extra_Gift_Dialog");
}

// --- It is over -----------------------------------------------------------------------------------------------------

void EndedRoom::Show(const std::string& festivalId, TableRow<NTableRoom> row) {
    NOwnedHousesData& houses = NGameRuntime::UserData()->ownedHouses();
    const auto room = houses.getUnlockedRoom(row);
    // A room the player never unlocked gives no room here and so counts as not kept. An unlocked
    // one must also be reserved.
    isKept = room && room->IsFestivalRoomReserve();
    KeepObj->SetActive(isKept);
    NotKeepObj->SetActive(!isKept);
    // Kept off even for a kept room, since the dialog is still appearing. Celebrate turns it on
    // from isKept, so Show must have run before.
    KeepVFX->SetActive(false);
    // A kept room gets the icon worked out from the player's houses, a lost one the picture named
    // in its table row.
    if (isKept)
        RoomIcon->SetSprite(NMainRoomListRoomIcon::GetRoomIcon(&houses, row));
    else
        RoomIcon->SetSprite("Icon/room/" + row->IconUnlock);
    // Written in both cases, 0 for full colour and 1 for grey, so that a tile shown again does not
    // keep the grey of an earlier room.
    RoomIcon->material.Own().SetFloat("_grayScale", isKept ? 0 : 1);
    // Hidden until the picture has arrived, so that no door of the template or of an earlier room
    // is seen meanwhile.
    Door->sceneObject().SetActive(false);
    const auto show = [this](Ref<Sprite> door) {
        // If loading brings no sprite the door stays hidden, and the rest of the tile is complete
        // without it.
        Door->sceneObject().SetActive(static_cast<bool>(door));
        Door->SetSprite(door);
    };
    const std::string door = NFestivalImage::PathOf(festivalId, isKept ? "kept" : "closed");
    NResourceManager::CreateAsync<Sprite>(door, Bind(this, show));  // nobody has opened its bundle since the end
}

void NMainFestivalOverDialog::Init(const std::string& festivalID, std::string_view title) {
    _fesId = festivalID;
    NLocalizeLabel::SetText(dialogTitle, title);
    const auto& rows = NGameTableTools::GetFestivalRooms(festivalID);
    // The template sets how many tiles there are. With 3 tiles and 2 rooms the third is hidden,
    // and with 4 rooms the fourth is not shown.
    for (size_t i = 0; i < rooms.size(); ++i) {
        rooms[i]->sceneObject().SetActive(i < rows.size());
        // The index is checked again because a hidden tile has no row to read.
        if (i < rows.size()) rooms[i]->Show(festivalID, rows[i]);
    }
    const NUserData& user = *NGameRuntime::UserData();
    festivalCurrency->SetText(std::to_string(user.festivalCurrencyGotThisTime()));
    eraseGamePassedNum->SetText(std::to_string(user.m3PassedNumDFestival()));
    // Without a currency row the amount above is still shown, next to the picture of the template.
    if (const auto currency = NFestivalCurrencyHelper::CurrencyOf(festivalID))
        festivalCurrencyPic->SetSprite(currency->Icon);
}

void NMainFestivalOverDialog::OnAppearFinished() {
    NGameDialogBase::OnAppearFinished();
    // This runs over hidden tiles too; as Show was not called for them, isKept is false there
    // unless an earlier Init set it.
    for (const auto& room : rooms) room->Celebrate();
}

void NMainFestivalOverDialog::OnDisappearFinished() {
    NGameDialogBase::OnDisappearFinished();
    // The id was stored by Init for this moment, so that listeners learn which festival's summary
    // has gone.
    Send(FestivalOverDlgClosed::Create(_fesId));
}
