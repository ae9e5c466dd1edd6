#pragma once

#include "home/rooms/NDecorationPanelBase.h"

// Offers a place of the room: its title, price and preview.
class NDecorationBuyPanel : public NDecorationPanelBase {
    DESCRIBED(NDecorationBuyPanel, NDecorationPanelBase)

public:
    void initialize(NFurnitureGroupView& view);
    void onBuy();
    void onCancel() override;
    void OnPreview();
    void OnMatch3();
    void forceClose() { _isClosing = false; }

    bool CheckMoneyEnoughFurnitureGroup() const;
    void PlayHitGuideAnim();
    void StopPlayHitGuideAnim();
    bool IsPlayHitGuideAnim() const { return isHitGuideAnimPlay; }

private:
    bool isHitGuideAnimPlay = false;
};
