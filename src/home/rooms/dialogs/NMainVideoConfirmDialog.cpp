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
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/DialogSample.h"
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

void NMainVideoConfirmDialog::Init(NFurnitureGroupView& view, int selectShowId) {
    const auto group = view.groupEntry();
    const int index = selectShowId - 1;
    _view = &view;
    groupId = group->Id;
    _currentSelectShowId = selectShowId;
    _itemId = group->GetSelectShowByIndex(index);
    _price = group->GetShowPriceNumByIndex(index);
    currencyId = CurrencyOfStyle(group, selectShowId);
    if (currencyId == 0) currencyId = NGameTableTools::GetItemIdOfType(ItemType::COIN);
    priceLabel->SetText(NumberText(_price));
    if (const auto item = NTableManager::GetItemByID(currencyId)) currency->SetSprite(item->Icon);
    if (const auto item = NTableManager::GetItemByID(_itemId)) FurnitureIcon->SetSprite(item->Icon);
    Send(NGA_PrepareRvForRvType::Create(RvType::getFurniture));
}

// The home may be made anew while the video runs. What the player has earned is his all the same.
void NMainVideoConfirmDialog::WatchRV() {
    const auto onEnd = [dialog = Ref<NMainVideoConfirmDialog>(this), view = _view, id = groupId,
                        style = _currentSelectShowId](bool isRewarded) {
        if (!isRewarded) return;
        const auto bus = NEventManager::Instance();
        bus->Send(PromptShowTip::Create("TID_UI_VIDEO_FURNITURE_GET"));
        if (dialog) dialog->CloseDialog();
        if (view) return bus->Send(RVFurnitureWatchSuccessByNotWaitting::Create(view, style));
        if (const auto group = NGameRuntime::UserData()->ownedHouses().GetFurGroupDataById(id))
            group->decorateWith(style, true, "");
    };
    GameUtils::WatchVideo(RvType::getFurniture, onEnd);
}

void NMainVideoConfirmDialog::Buy() {
    if (!_view) return CloseDialog();
    if (Wallet::Balance(currencyId) < _price) return Wallet::ShowItemShop(currencyId);
    if (!Wallet::Pay(currencyId, _price, "furniture")) return;
    CloseDialog();
    Send(RVFurnitureBuySuccess::Create(_view, _currentSelectShowId, currencyId));
}

void NMainVideoConfirmDialog::OnClose() {
    CloseDialog();
    Send(NGH_OpenSelectFurniturePanel::Create(_itemId));
}
