#pragma once

class NEraseMapExtraData;
class NEraseRuntimeData;
struct NEraseMapData;

// What running events collect in a level, and what they get from a won one. All modes share it.

void CollectForEvents(const NEraseMapData& page, NEraseMapExtraData& extra);
void GrantForEvents(NEraseRuntimeData& play);
int FestivalCurrencyOf(const NEraseRuntimeData& play);  // granted, with its factor
