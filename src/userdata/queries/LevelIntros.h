#pragma once

#include "tables/NTableManager.h"

// The introductions of new things before and in levels. Each A/B group has them at levels of its own.
namespace NGameTableTools {

int GetLevelForLevelIntro(TableRow<NTableLevelIntro> entry, int abTestGroup);
bool HasInM3LevelIntro(int level);
TableRow<NTableLevelIntro> GetLevelIntro(int level, bool inGame);
TableRow<NTableLevelIntro> GetLevelIntro(int level, bool inGame, int abTestGroup);
TableRow<NTableLevelIntro> GetExtraLevelIntro(int level);

}  // namespace NGameTableTools
