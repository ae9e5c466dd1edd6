#pragma once

#include "events/shop/NOfferButton.h"

// Leads to the piggy bank and tells how much is in it. When it is full it glows.
class NPiggyBankButton : public NOfferButton {
    DESCRIBED(NPiggyBankButton, NOfferButton)

private:
    void Refresh() override;
    void OnClick();
};
