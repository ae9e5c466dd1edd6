#pragma once

#include <functional>
#include <vector>

#include "tables/NTableManager.h"
#include "ui/IIapPurchaseSuccessDialog.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class NSimpleRewardItem;

// The player has got a piece of furniture, maybe with other things, and can go to its room.
class NMainFurnitureGuideDialog : public NGameDialogBase, public IIapPurchaseSuccessDialog {
    DESCRIBED(NMainFurnitureGuideDialog, NGameDialogBase)

public:
    struct Reward {
        int itemId, count;
    };
    // 0: no furniture, only the rewards. Calls back once, whichever way the player leaves.
    void Init(int furnitureItemId, const std::vector<Reward>& rewards, std::function<void()> callback);
    void Init(TableRow<NTableIapStore> pack, const NChestUtils::Rewards& rewards,
              std::function<void()> callback) override;
    void InitCountDownGetFurniture(int furnitureItemId);  // which took a while

private:
    // In the template
    Ref<Image> FurnitureIcon;
    Ref<SceneObject> RewardContainer;
    Ref<NSimpleRewardItem> RewardItem;

    TableRow<NTableItem> itemEntry;
    std::function<void()> closeCallback;
    bool isCountDownGetFurniture = false;

    TableRow<NTableRoom> RoomOfFurniture() const;
    void OnConfirm();
    float OnPop(std::function<void()> callback) override;
};
