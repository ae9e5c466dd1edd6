#pragma once

#include "events/shop/NIapPackItemBase.h"

// A pack in an offer of its own. Once it was bought here it stays so, even if more of it could be had.
class NBeginnerPackItem : public NIapPackItemBase {
    DESCRIBED(NBeginnerPackItem, NIapPackItemBase)

public:
    void Init(Pack pack, const std::string& iapSlot, const std::string& biSlot);

private:
    std::string _biSlot;  // how the offer came

    bool IsBought() const override;
    void OnBuy() override;
};
