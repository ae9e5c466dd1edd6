#pragma once

#include "events/shop/NOfferButton.h"

// Leads to the presents for what the player pays. While he can take one it is marked.
class NTotalRechargeIcon : public NOfferButton {
    DESCRIBED(NTotalRechargeIcon, NOfferButton)

private:
    Ref<SceneObject> goClaimable;
    void Refresh() override;
    void OnClick();
};
