#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class NShopPackItem;
class RewardRow;
class Text;

// For members: the present of the day, and a pack that only they can buy.
class NMainMembershipDialog : public NGameDialogBase {
    DESCRIBED(NMainMembershipDialog, NGameDialogBase)

private:
    Ref<RewardRow> dailyOtherRewardGrid;
    Ref<Text> dailyRewardDesc;
    Ref<SceneObject> getDailyReardBtn, getDailyReardBtnDone;
    Ref<SceneObject> giftClose, giftOpen;
    Ref<NShopPackItem> memberPackageTemplate;

    void OnStart() override;
    void ShowPack();
    void OnGetReward();
};
