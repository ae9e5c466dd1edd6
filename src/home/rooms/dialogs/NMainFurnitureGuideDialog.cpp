/*
 * Shows a piece of furniture on a card with other rewards beside it, then takes the player to the
 * room where it belongs or just closes. The Init for a shop pack and the one for a countdown both
 * end in the first Init, which keeps the item and the callback. OnConfirm finds the room from the
 * item. OnPop runs the callback, so it does not matter which button led there.
 */
#include "home/rooms/dialogs/NMainFurnitureGuideDialog.h"

#include "engine/base/Log.h"
#include "engine/draw/Sprite.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "events/shop/ShopEvents.h"
#include "home/main/HomeEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "match3/model/NEraseManager.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Items.h"

DESCRIBE(NMainFurnitureGuideDialog) {
    FIELD(FurnitureIcon);
    FIELD(RewardContainer);
    FIELD(RewardItem);
    HANDLER(OnConfirm);
}

SAMPLE(Main_Furniture_Guide_Dialog) {
    NUIManager::Instance()->PushDialog<NMainFurnitureGuideDialog>(name)->Init(10701, {{1, 500}, {2, 30}}, {});
}
SAMPLE(Main_Furniture_Guide_Dialog, alone) {
    NUIManager::Instance()->PushDialog<NMainFurnitureGuideDialog>(name)->Init(10401, {}, {});
}

static bool IsFurniture(TableRow<NTableItem> item) {
    // A missing item counts as INVALID, so callers may pass null.
    const ItemType type = item ? item->Type : ItemType::INVALID;
    return type == ItemType::FURNITURE || type == ItemType::FURNITURE_GROUP;
}

void NMainFurnitureGuideDialog::Init(int furnitureItemId, const std::vector<Reward>& rewards,
                                     std::function<void()> callback) {
    closeCallback = std::move(callback);
    itemEntry = NTableManager::GetItemByID(furnitureItemId);
    const auto picture = itemEntry ? Sprite::Find(itemEntry->Icon) : nullptr;
    // Without a picture the whole card is hidden. For 0 that is intended, so only other ids are
    // logged.
    if (!picture && furnitureItemId != 0) LogError("The furniture item {0} has no picture", furnitureItemId);
    FurnitureIcon->sceneObject().Parent()->SetActive(static_cast<bool>(picture));  // its card
    FurnitureIcon->SetSprite(picture);

    const auto isEnergy = [](const Reward& reward) {
        return NTableManager::GetItemByID(reward.itemId)->Type == ItemType::UNLIMITED_ENERGY;
    };
    // The cells below are created from this one, which itself stays hidden.
    RewardItem->sceneObject().SetActive(false);
    // Unlimited energy as the only reward shows no list at all. Together with a second reward it
    // gets a cell like the others.
    const bool hasRewards = !rewards.empty() && !(rewards.size() == 1 && isEnergy(rewards[0]));
    RewardContainer->SetActive(hasRewards);
    if (!hasRewards) return;
    for (const auto& [itemId, count] : rewards)
        NSimpleRewardItemExtension::Create(*RewardItem, *RewardContainer).Init(itemId, count);
}

void NMainFurnitureGuideDialog::Init(TableRow<NTableIapStore> pack, const NChestUtils::Rewards& rewards,
                                     std::function<void()> callback) {
    // Furniture of the pack goes on the card and is therefore left out of the list. A pack of item
    // 10701 with rewards 10701 and 500 of item 1 becomes Init(10701, {{1, 500}}). A pack of
    // something else passes 0 and keeps its full list.
    const bool hasFurniture = IsFurniture(NTableManager::GetItemByID(pack->ItemId));
    std::vector<Reward> others;
    for (const auto& reward : rewards)
        if (!hasFurniture || reward.ItemEntry->Id != pack->ItemId)
            others.push_back({reward.ItemEntry->Id, reward.Count});
    // Runs in OnPop, long after this call, so it takes the id of the pack along. The event is sent
    // with or without a callback, and after it.
    Init(hasFurniture ? pack->ItemId : 0, others, [id = pack->Id, callback = std::move(callback)] {
        if (callback) callback();
        NEventManager::Instance()->Send(OnPurchaseSuccessDialogClose::Create(id));
    });
}

void NMainFurnitureGuideDialog::InitCountDownGetFurniture(int furnitureItemId) {
    isCountDownGetFurniture = true;
    Init(furnitureItemId, {}, {});
}

// --- Into its room --------------------------------------------------------------------------------------------------

TableRow<NTableRoom> NMainFurnitureGuideDialog::RoomOfFurniture() const {
    if (!IsFurniture(itemEntry)) return {};
    int id = 0;
    // TypeParam is the id of a group for FURNITURE_GROUP, but of a single piece for FURNITURE,
    // whose group has to be found first.
    ParseNumber(itemEntry->TypeParam, id);
    const auto group = itemEntry->Type == ItemType::FURNITURE_GROUP ? NTableManager::GetFurnitureGroupByID(id)
                                                                    : NGameTableTools::FindGroupForFurniture(id);
    return group ? NTableManager::GetRoomByID(group->RoomId) : nullptr;
}

void NMainFurnitureGuideDialog::OnConfirm() {
    const auto room = RoomOfFurniture();
    const auto home = ShownHome::Get();
    if (!room && itemEntry) LogError("The furniture item {0} has its place in no room", itemEntry->Id);
    // There is nowhere to go without a room, in the home of someone else, in the room where the
    // player already is, or during a match.
    if (!room || !home.isOwn || !home.houses || home.houses->GetCurrentRoomId() == room->Id ||
        NEraseManager::Instance().IsInM3())
        return CloseDialog();
    const bool isOpen = home.houses->isRoomUnlocked(room);
    if (!isOpen || !ShownHome::IsRoomReady(room->Id)) {
        // A room that is both locked and not ready gets the tip about the lock.
        Send(PromptShowTip::Create(isOpen ? "TID_CODE_ROOM_DOWNLOADING" : "TID_CODE_HOUSE_LOCKED_DESC"));
        return CloseDialog();
    }
    Send(NGH_TryClearNewRoomHintWhenEnterRoom::Create(room->Id));
    Send(GoToRoomForId{.roomId = room->Id, .showFade = true});  // it closes all dialogs
}

float NMainFurnitureGuideDialog::OnPop(std::function<void()> callback) {
    // Both members are emptied before they are used, so a second call would neither call back nor
    // announce again.
    if (const auto onClosed = std::exchange(closeCallback, {})) Guarded(ClassName(), onClosed);
    const bool hasNext = std::exchange(isCountDownGetFurniture, false);
    const float seconds = NGameDialogBase::OnPop(std::move(callback));
    // Sent after the base has done its part, so that whatever comes next does not meet this dialog
    // halfway through its pop.
    if (hasNext) NEventManager::Instance()->Send<ShowNextCountDownFinishFurniture>();
    return seconds;
}
