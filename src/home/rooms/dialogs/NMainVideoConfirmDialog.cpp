/*
 * Offers a style of furniture for watching a video or for its price, and has a second dialog that
 * asks before the player pays. Init notes the view, the style and the price, and WatchRV or Buy
 * then sends an event with the view and the style. The style is put in place by whoever gets that
 * event; only when the view is gone after a video does the code here write it to the house data.
 * The second dialog knows nothing of furniture and just calls one of its two handlers.
 */
#include "home/rooms/dialogs/NMainVideoConfirmDialog.h"

#include "ads/AdEvents.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/FurniturePrice.h"
#include "home/rooms/NFurnitureGroupView.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/NRoomView.h"
#include "runtime/CheckUtils.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/Wallet.h"
#include "userdata/queries/Items.h"

DESCRIBE(NMainVideoConfirmDialog) {
    FIELD(FurnitureIcon);
    FIELD(currency);
    FIELD(priceLabel);
    HANDLER(WatchRV);
    HANDLER(Buy);
}

SAMPLE(Main_Video_Confirm_Dialog) {
    NOwnedHousesData& houses = NGameRuntime::UserData()->ownedHouses();
    houses.currentHouse();
    const auto dialog = NUIManager::Instance()->PushDialog<NMainVideoConfirmDialog>(name);
    const auto room = NRoomView::LoadRoomView(*houses.getUnlockedRoom(NTableManager::GetRoomByID(1)));
    room->sceneObject().SetActive(false);
    room->sceneObject().SetParent(&dialog->sceneObject());
    dialog->Init(*room->GetGroupView("rug"), 3);
}

DESCRIBE(NMainVideoFurnitureConfirmDialog) {
    FIELD(txtPrice);
    FIELD(desc);
    HANDLER(OnConfirm);
    HANDLER(OnClickClose);
}

SAMPLE(Main_Video_Furniture_Confirm_Dialog) {
    NUIManager::Instance()->PushDialog<NMainVideoFurnitureConfirmDialog>(name)->Init({}, {}, 15);
}

void NMainVideoConfirmDialog::Init(NFurnitureGroupView& view, int selectShowId) {
    const auto group = view.groupEntry();
    // Styles count from 1 and the lists of the group from 0: style 3 is index 2. CurrencyOfStyle
    // takes the style itself.
    const int index = selectShowId - 1;
    _view = &view;
    groupId = group->Id;
    _currentSelectShowId = selectShowId;
    _itemId = group->GetSelectShowByIndex(index);
    _price = group->GetShowPriceNumByIndex(index);
    currencyId = CurrencyOfStyle(group, selectShowId);
    // No currency of its own means coins. Buy uses the id found here, so the icon and the payment
    // agree.
    if (currencyId == 0) currencyId = NGameTableTools::GetItemIdOfType(ItemType::COIN);
    priceLabel->SetText(NumberText(_price));
    if (const auto item = NTableManager::GetItemByID(currencyId)) currency->SetSprite(item->Icon);
    InitFurnitureIcon();
    // Asked for already now, so the video can get ready while the player decides.
    Send(NGA_PrepareRvForRvType::Create(RvType::getFurniture));
    Send(SetRVFurnitureItem::Create(_itemId));
}

// The id may be found among the items or the furniture, and the items go first. If it is in
// neither, the picture of the template stays.
void NMainVideoConfirmDialog::InitFurnitureIcon() const {
    const auto item = NTableManager::GetItemByID(_itemId);
    const auto furniture = NTableManager::GetFurnitureByID(_itemId);
    if (item)
        FurnitureIcon->SetSprite(item->Icon);
    else if (furniture)
        FurnitureIcon->SetSprite(furniture->Icon);
}

std::string NMainVideoConfirmDialog::FormatTime(int showTime) {
    // Smaller parts are dropped, not rounded: 3700 gives 1 hour and 1 minute without the 40
    // seconds. Below 60 the seconds are shown, also for 0.
    const int hours = showTime / 3600, minutes = showTime / 60 % 60;
    if (hours > 0 && minutes > 0) return GameUtils::Localization("TID_CODE_HOUR_MINUTE", hours, minutes);
    if (hours > 0) return GameUtils::Localization("TID_CODE_HOUR", hours);
    if (minutes > 0) return GameUtils::Localization("TID_CODE_MINUTE", minutes);
    return GameUtils::Localization("TID_CODE_SECOND", showTime);
}

void NMainVideoConfirmDialog::OnStart() {
    // WatchRV sends this event once the video is rewarded, and that is how the dialog closes on
    // that path.
    Listen<WatchRVGetFurniture>([this](const auto&) {
        Send(PromptShowTip::Create("TID_UI_VIDEO_FURNITURE_GET"));
        CloseDialog();
    });
}

// The home may be made anew while the video runs. What the player has earned is his all the same.
void NMainVideoConfirmDialog::WatchRV() {
    // Takes copies and not the dialog, which may be gone by the time the video ends. The group's
    // id is there for the case that the view is gone as well.
    const auto onEnd = [view = _view, id = groupId, style = _currentSelectShowId](bool isRewarded) {
        if (!isRewarded) return;
        const auto bus = NEventManager::Instance();
        bus->Send<WatchRVGetFurniture>();
        if (view) return bus->Send(RVFurnitureWatchSuccessByNotWaitting::Create(view, style));
        // With no view to show it, the style goes straight to the data of the group, if the player
        // still has that group.
        if (const auto group = NGameRuntime::UserData()->ownedHouses().GetFurGroupDataById(id))
            group->decorateWith(style, true, "");
    };
    GameUtils::WatchVideo(RvType::getFurniture, onEnd);
}

void NMainVideoConfirmDialog::Buy() {
    // Without the view nobody could put the style in place, so nothing is charged.
    if (!_view) return CloseDialog();
    // Too little money leads to the shop and leaves this dialog open, so the player can come back
    // to the offer.
    if (Wallet::Balance(currencyId) < _price) return Wallet::ShowItemShop(currencyId);
    if (!Wallet::Pay(currencyId, _price, "furniture")) return;
    CloseDialog();
    Send(RVFurnitureBuySuccess::Create(_view, _currentSelectShowId, currencyId));
}

void NMainVideoConfirmDialog::OnClose() {
    CloseDialog();
    // Buying and the rewarded video use CloseDialog alone, so the panel comes back only for a
    // player who declines.
    Send(NGH_OpenSelectFurniturePanel::Create(_itemId));
}

void NMainVideoFurnitureConfirmDialog::Init(std::function<void()> confirmHandler, std::function<void()> closeHandler,
                                            int price) {
    // Either handler may be empty. The price is only shown here; paying is left to the handler.
    confirmHdl = std::move(confirmHandler);
    closeHdl = std::move(closeHandler);
    txtPrice->SetText(NumberText(price));
    NLocalizeLabel::SetText(desc, "TID_CODE_VIDEO_FURNITURE_DESC", price);
}

void NMainVideoFurnitureConfirmDialog::OnConfirm() {
    // Closes before it calls, so a dialog that the handler opens does not come to lie over this
    // one.
    CloseDialog();
    if (confirmHdl) confirmHdl();
}

void NMainVideoFurnitureConfirmDialog::OnClose() {
    CloseDialog();
    if (closeHdl) closeHdl();
}
