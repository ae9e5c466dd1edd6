#pragma once

#include <memory>

#include "core/records/OrderedMap.h"
#include "match3/model/LevelPages.h"
#include "match3/model/Vocabulary.h"
#include "tables/NTableManager.h"

// Which file a level is played from, and how hard it is.
namespace NGameTableTools {

int GetMaxLevel();      // the last main level
bool IfPassEndLevel();  // the player has won it

// The file for a level number of that mode; "" for none. Some steps of the win streak draw another file from the
// level's group; the save keeps it until a level is won, and no file comes twice.
std::string GetLevelFile(NGameMode mode, int level);
OrderedSet<std::string> GetUsedBreakLevels(const OrderedMap<int, int>& replaceGroup);
int GetLevelDifficulty(NGameMode mode, int level);  // 0 to 2; -1: no such level
bool NeedIntroBoosterShuffle(int level);            // it introduces that booster, on a board of its own

std::unique_ptr<NEraseMapData> LoadOneMap(std::string_view file);
std::unique_ptr<NEraseMapData> LoadEraseMap(std::string_view file);
// The boards of its tutorial, then its own; none: no level. A master level is played as written.
LevelPages LoadLevelMapDatas(int level, NGameMode mode = NGameMode::NORMAL);
LevelPages LoadLevel(int level);  // the same, without a board for the shuffle booster

}  // namespace NGameTableTools
