#pragma once

#include "core/bus/NLogicBase.h"

// Offers the packs with the running festival's currency.
class NFestivalCurrencyPackageLogic : public NLogicBase {
    DESCRIBED(NFestivalCurrencyPackageLogic, NLogicBase)

private:
    void registerEvents() override;
    void OnTryToShowDialog(bool lackOfCurrency);
};
