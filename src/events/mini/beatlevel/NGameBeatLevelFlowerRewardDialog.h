#pragma once

#include "events/rewards/chests/NChestUtils.h"
#include "ui/dialogs/NGameDialogBase.h"

class ClipPlayer;
class Image;
class RewardRow;

// After a won level its flower is watered and grows. Once it is in bloom its chest opens.
class NGameBeatLevelFlowerRewardDialog : public NGameDialogBase {
    DESCRIBED(NGameBeatLevelFlowerRewardDialog, NGameDialogBase)

public:
    // `rewards`: of that win, already granted.
    void Init(const NChestUtils::Rewards& rewards, std::function<void()> callback);

private:
    Ref<ClipPlayer> garden;  // all that moves
    Ref<Image> flower, chest, drop;
    Ref<SceneObject> can, waterGrid, chestRoot;
    Ref<RewardRow> rewardRow;

    NChestUtils::Rewards rewards;
    int step = 0;
    std::vector<Ref<Image>> drops;
    bool _animationDone = false;  // the player has seen all of it

    void ShowWater(int wins);
    Routine Play();
    void Grow();
    void OpenChest();
    void OnClose() override;
};
