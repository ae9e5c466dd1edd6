#pragma once

#include "events/shop/NOfferButton.h"

// Leads to the pack of the day. Who can take it for nothing sees it glow.
class NDailyPackButton : public NOfferButton {
    DESCRIBED(NDailyPackButton, NOfferButton)

private:
    void Refresh() override;
    void OnClick();
};
