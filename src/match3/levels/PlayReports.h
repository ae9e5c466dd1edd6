#pragma once

#include "analytics/LevelRecords.h"
#include "match3/levels/LevelEvents.h"

class Component;

// What the rest of the game hears of a play that is over, whatever its mode.

void CountSpecials(const NEraseRuntimeData& play);  // for the daily tasks
void SendSuccessAchievementInfo(const NEraseRuntimeData& play, int playCount);
void SendFailAchievementInfo(const NEraseRuntimeData& play);

// For analytics; what the play has brought is still to be filled in. The file of a won level must be asked for before
// the win is noted: a streak may replace the next one.
NGB_SendSettleLevelBi WonPlay(const NEraseRuntimeData& play, std::string levelFile);
NGB_SendSettleLevelBi LostPlay(const NEraseRuntimeData& play, NEraseExitOption option);

void LowerMusicForWin(Component& host, const NEraseRuntimeData& play);  // it comes back after a while
