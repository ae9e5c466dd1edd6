#include "home/main/NGameHomeLogic.h"

#include "engine/ui/Text.h"
#include "home/main/HomeEvents.h"
#include "home/main/NMainDialog.h"
#include "home/main/NMainSettingDialog.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/NRoomView.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NAccountManager.h"
#include "runtime/NGameRuntime.h"
#include "ui/common/NCommonMessageDialog.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/queries/RoomProgress.h"

DESCRIBE(NGameHomeLogic) {}

void NGameHomeLogic::registerEvents() {
    Listen(&NGameHomeLogic::OnUserDataLoaded);
    Listen(&NGameHomeLogic::OnGameToHome);
    Listen<IsInOwnHome>([](const auto& event) { event.callback(true, &NGameRuntime::UserData()->ownedHouses()); });
    Listen<ShowEnergyDialog>([](const auto&) {
        const auto dialog = NCommonMessageDialog::Show(false, {});
        NLocalizeLabel::SetText(dialog->titleLabel, "TID_UI_REFILL_ENERGY");
        NLocalizeLabel::SetText(dialog->messageLabel, "TID_CODE_ENERGY_HELP");
    });
    Listen<CheckCoinEnoughUnlockAllMainFur>([](const auto& event) {
        const long long price = NGameTableTools::GetAllMainRoomLockFurConsumeCoinTotalNum();
        const long long left = NGameRuntime::UserData()->GetCoins() - price;
        if (event.callBack) event.callBack(price < 1 || left >= 0, left);
    });
    // Takes its time once festivals hide gifts in furniture.
    Listen<BuyFurnitureSuccess>([](const auto& event) { event.callback(); });
    Listen<ShowSettingDialog>(
        [](const auto&) { NUIManager::Instance()->PushDialog<NMainSettingDialog>("Main_Settings_Dialog")->Init(); });
}

Found<NRoomData> NGameHomeLogic::GetRoomData() {
    const auto house = NGameRuntime::UserData()->ownedHouses().currentHouse();
    return house ? house->currentRoom() : nullptr;
}

void NGameHomeLogic::OnUserDataLoaded(const UserDataLoaded&) {
    const bool isSame = NAccountManager::Instance().lastTimeMergeResult == NUserVersionMap::RecordMergeResult::UseLocal;
    if (!isSame || !_hasHomeEverLoaded) EnterHome();
}

void NGameHomeLogic::OnGameToHome(const GameToHome& event) {
    EnterHome();
    if (event.onCovered) event.onCovered();
    if (event.onFinished) event.onFinished();
}

void NGameHomeLogic::EnterHome() {
    _hasHomeEverLoaded = true;
    Send<CurrentlyEnterHome>();
    const auto dialogs = NUIManager::Instance();
    dialogs->ClearDialogsExcept({"Main_Data_Change_Dialog", "Main_Edition_Error_Dialog"});
    _mainDialog = dialogs->PushDialog<NMainDialog>("Main_Dialog");
    const auto room = GetRoomData();
    const auto view = _mainDialog && room ? NRoomView::LoadRoomView(*room) : nullptr;
    if (view) _mainDialog->SetRoom(view);
}
