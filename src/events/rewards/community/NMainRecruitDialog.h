#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class RewardRow;
class Text;

// The invitation to the players' group. It begins with a present.
class NMainRecruitDialog : public NGameDialogBase {
    DESCRIBED(NMainRecruitDialog, NGameDialogBase)

public:
    void OnClose() override;

private:
    Ref<SceneObject> rewardRoot, fbGroupRoot;
    Ref<RewardRow> rewards;
    Ref<Text> uidLabel;
    bool isLeaving = false;

    void OnStart() override;
    void UpdateUI();
    void OnClaim();
    void OnFBGroup();
};
