#pragma once

#include <vector>

#include "ui/rewards/NMainPurchaseSuccessDialog.h"

// The pass has been bought: shows what it brings, one thing a tap, and then what was in the chest that came with it.
class NMainBattlePassGetDialog : public NMainPurchaseSuccessDialog {
    DESCRIBED(NMainBattlePassGetDialog, NMainPurchaseSuccessDialog)

private:
    std::vector<Ref<SceneObject>> m_AnimationObjs;              // what it brings, each with its "Img" and its "title_1"
    Ref<SceneObject> energyPlaneAnimation, refreshCdAnimation;  // of these: what not every pass brings
    Ref<Text> teamGemsText;
    std::vector<float> places;  // where they come to lie
    size_t shown = 0;
    bool isMoving = false;

    void OnStart() override;
    void OnClick();
    void ShowLast();
    Routine GoOn();
};
