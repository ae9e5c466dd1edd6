// Sells the places of the room on the screen.
#include "home/main/NGameHomeLogic.h"
#include "home/rooms/FurnitureEvents.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/queries/RoomProgress.h"

void NGameHomeLogic::ListenForPurchases() {
    Listen<CheckCoinEnoughUnlockAllMainFur>([](const auto& event) {
        const long long price = NGameTableTools::GetAllMainRoomLockFurConsumeCoinTotalNum();
        const long long left = NGameRuntime::UserData()->GetCoins() - price;
        if (event.callBack) event.callBack(price < 1 || left >= 0, left);
    });
    // Takes its time once festivals hide gifts in furniture.
    Listen<BuyFurnitureSuccess>([](const auto& event) { event.callback(); });
}
