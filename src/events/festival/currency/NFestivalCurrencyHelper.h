#pragma once

#include "engine/base/Object.h"
#include "tables/NTableManager.h"

class NGameDialogBase;

// The currency of festivals, and where it is to be had.
class NFestivalCurrencyHelper {
public:
    static TableRow<NTableItem> CurrencyOf(std::string_view festivalId);  // none: there is no such festival

    // The packs with nothing else, of the running festival.
    static bool HaveFestivalCurrencyPackage();
    static bool IsFestivalCurrencyPackageSoldOut();

    // Tells the player how to get more: by levels, or by the dearest of its offers. `lackOfCurrency`: he has too little
    // for something that he wants.
    static Ref<NGameDialogBase> ShowWaysToMore(TableRow<NTableFestival> festival, bool lackOfCurrency);
    // He has enough for all rooms of the festival.
    static Ref<NGameDialogBase> ShowComplete(std::string_view festivalId);
};
