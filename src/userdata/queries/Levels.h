#pragma once

#include <optional>

#include "core/OrderedMap.h"
#include "match3/model/NEraseMapData.h"
#include "match3/model/Vocabulary.h"
#include "tables/NTableManager.h"

// Which file a level is played from, and how hard it is.
namespace NGameTableTools {

int GetMaxLevel();      // the last main level
bool IfPassEndLevel();  // the player has won it

// The file for a level number of that mode; "" for none. A main level can be replaced by an easier or harder one.
std::string GetLevelFile(NGameMode mode, int level);
OrderedSet<std::string> GetUsedBreakLevels(int replaceGroup);
int GetLevelDifficulty(NGameMode mode, int level);  // 0 to 2; -1: no such level
bool NeedIntroBoosterShuffle(int level);

std::optional<NEraseMapData> LoadOneMap(std::string_view file);
std::optional<NEraseMapData> LoadEraseMap(std::string_view file);
std::vector<NEraseMapData> LoadLevelMapDatas(int level);  // the boards of its tutorial, then its own
std::vector<NEraseMapData> LoadLevel(int level);

}  // namespace NGameTableTools
