// Tells the player what is new about his rooms, and pays what they owe him.
#include "events/festival/NFestivalHelper.h"
#include "events/rewards/chests/NChestUtils.h"
#include "home/main/NGameHomeLogic.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "userdata/Wallet.h"

void NGameHomeLogic::ListenForNews() {}

void NGameHomeLogic::CheckClearFestivalNewRoomHint() {
    const int roomId = _newRoomHint.getNewRoomIdInRoomListDialog();
    if (_newRoomHint.shouldShowHintInRoomListDialog() && NFestivalHelper::CheckDeprecatedFestivalRoom(roomId))
        _newRoomHint.enterRoom(roomId);
}

// Chests for rooms that were complete when the game was left.
void NGameHomeLogic::CheckRoomCompleteReward() {
    for (const auto room : GetOwnedHousesData()->GetAllUnlockRoomDatas()) {
        const int progress = room->RoomDecorationProgress();
        if (progress < 0 || !room->entry()) continue;
        room->CloseRoomDecorationProgress();
        for (const auto& [item, count, chest] :
             NChestUtils::GenerateChestItems(room->entry()->GetProgressChestByIndex(progress)))
            Wallet::Add(item->Id, count, "RoomCompleteReward");
    }
}
