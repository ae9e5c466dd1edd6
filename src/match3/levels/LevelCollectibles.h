#pragma once

#include "match3/model/Vocabulary.h"
#include "tables/NTableManager.h"

class NEraseMapExtraData;
class NEraseRuntimeData;
struct NEraseMapData;

// What running events collect in a level, and what they get from a won one. All modes share it.

// The festival whose currency pieces carry: the one that runs, or the one that the player has brought back, until he
// has enough of it.
TableRow<NTableFestival> FestivalInLevels();

// Its pieces and currency. The stages of the weekly challenge have none of the currency, which still counts as theirs.
void ShowFestival(NEraseMapExtraData& extra, bool hasCurrency, bool isChallenge = false);

void CollectForEvents(const NEraseMapData& page, NEraseMapExtraData& extra);
// The cake and the ingredients that the player gets if he wins.
void ChooseForKitchens(NGameMode mode, int levelId, const NEraseMapData& page, NEraseMapExtraData& extra);
void GrantForEvents(NEraseRuntimeData& play);
int FestivalCurrencyOf(const NEraseRuntimeData& play);  // granted, with its factor
