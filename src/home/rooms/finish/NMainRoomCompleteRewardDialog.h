#pragma once

#include <functional>
#include <vector>

#include "events/rewards/chests/NChestUtils.h"
#include "ui/dialogs/NGameDialogBase.h"

class NSimpleRewardItem;
class Text;

// What is in the chest that the player's room has reached. He gets it when he closes the dialog; who leaves the game
// before that gets it when he comes back.
class NMainRoomCompleteRewardDialog : public NGameDialogBase {
    DESCRIBED(NMainRoomCompleteRewardDialog, NGameDialogBase)

public:
    std::function<void(bool isReward)> closeCallBack;  // called in any case
    void Init();

private:
    std::vector<Ref<NSimpleRewardItem>> rewards;
    std::vector<Ref<SceneObject>> plusObjs;  // the first one for two rewards
    Ref<Text> txtTitle;

    NChestUtils::Rewards rewardList;

    void OnReward() { OnClose(); }
    void Grant();
};
