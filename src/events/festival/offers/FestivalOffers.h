#pragma once

#include <functional>

#include "tables/NTableManager.h"

// What all offers of festivals ask before they show themselves.
namespace FestivalOffers {

// None: there is none, or the player may not take part.
TableRow<NTableFestival> Running();

// Whether an offer can be shown now. If not, a tip tells the player why; without `isOnSale` nothing does. The files of
// the festival are opened for the next time.
bool CanShow(const std::function<bool()>& isOnSale);

}  // namespace FestivalOffers
