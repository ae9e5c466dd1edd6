#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class RewardRow;
class Text;

// The player has come in among the first three. His chest opens with the first tap; with the second one its rewards
// fly, and the race is over.
class NMainRaceRewardDialog : public NGameDialogBase {
    DESCRIBED(NMainRaceRewardDialog, NGameDialogBase)

public:
    void OnClose() override;

private:
    std::vector<Ref<SceneObject>> rewards;  // the chest, by place
    Ref<Text> desc;
    Ref<RewardRow> row;
    bool _isOpenReward = false, isOpening = false;

    void OnStart() override;
};
