/*
 * Shows what the reached chest holds and hands it out when the dialog closes. Init reads the chest
 * into rewardList and fills the tiles; closing runs Grant, which pays that list if a chest is
 * still owed, and then closeCallBack.
 */
#include "home/rooms/finish/NMainRoomCompleteRewardDialog.h"

#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NRoomData.h"
#include "home/rooms/RoomEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "userdata/NUserData.h"
#include "userdata/Payout.h"

DESCRIBE(NMainRoomCompleteRewardDialog) {
    FIELD(rewards);
    FIELD(plusObjs);
    FIELD(txtTitle);
    HANDLER(OnReward);
}

SAMPLE(Main_Room_Complete_Reward_Dialog) {
    ShownHome::OwnRoom()->OpenRoomDecorationProgress(1);
    NUIManager::Instance()->PushDialog<NMainRoomCompleteRewardDialog>(name)->Init();
}

// A chest may have been paid meanwhile, by a save that was read.
static Found<NRoomData> OwingRoom() {
    const auto room = ShownHome::OwnRoom();
    return room && room->entry() && room->RoomDecorationProgress() >= 0 ? room : nullptr;
}

void NMainRoomCompleteRewardDialog::Init() {
    for (const auto& reward : rewards) reward->sceneObject().SetActive(false);
    for (const auto& plus : plusObjs) plus->SetActive(false);
    // Added before the early return, so closeCallBack is told even when nothing is owed. It has to
    // be set before Init for that.
    ClosedEvent.Add([this] {
        Grant();
        if (closeCallBack) closeCallBack(true);
    });
    const auto room = OwingRoom();
    if (!room) return CloseDialog();

    rewardList =
        NChestUtils::GenerateChestItems(room->entry()->GetProgressChestByIndex(room->RoomDecorationProgress()));
    for (size_t i = 0; i < std::min(rewardList.size(), rewards.size()); ++i) {
        rewards[i]->sceneObject().SetActive(true);
        rewards[i]->Init(rewardList[i].ItemEntry->Id, rewardList[i].Count);
    }
    // Two rewards show the first plus, three the second. With one or none the unsigned difference
    // wraps to a huge number and no plus is shown.
    if (const size_t plus = rewardList.size() - 2; plus < plusObjs.size()) plusObjs[plus]->SetActive(true);
    NLocalizeLabel::SetText(txtTitle,
                            room->IsBeautyMax() ? "TID_UI_ROOM_COMPLETE_REWARD_TITLE" : "TID_UI_PROGRESS_REWARD_TITLE");
}

// All of it is the player's together with the mark that it is paid; only the flights follow each other.
void NMainRoomCompleteRewardDialog::Grant() {
    // Asked again, because the chest may have been paid while the dialog was open; then nothing is
    // given a second time.
    const auto room = OwingRoom();
    if (!room) return;
    room->CloseRoomDecorationProgress();
    NChestUtils::Grant(rewardList, "decorating");
    float after = 0;
    for (size_t i = 0; i < rewardList.size(); ++i, after += 0.2f) {
        const auto& item = rewardList[i];
        if (item.ItemEntry->Type == ItemType::UNLIMITED_ENERGY)
            NEventManager::Instance()->Send<SupplyUnlimitedEnergyTime>();
        // Rewards without a tile are granted all the same and fly from the origin. The flights
        // start at 0, 0.2, 0.4 seconds and so on.
        const auto tile = i < rewards.size() ? rewards[i] : nullptr;
        item.payout.FlyFrom(tile ? tile->transform().Position() : Vector3(), {.after = after});
    }
    NGameRuntime::UserData()->NotifyDataChange();
}
