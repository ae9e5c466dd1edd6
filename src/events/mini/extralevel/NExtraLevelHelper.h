#pragma once

#include "tables/NTableManager.h"

class NExtraLevelData;

// The event of extra levels, as its row describes the run opened last.
class NExtraLevelHelper {
public:
    static NExtraLevelData& EventData();
    static bool IsEventClose();
    static void ShowExpiredTips();
    static TableRow<NTableExtraLevel> ExtraLevelEntry();
    static int MaxLevelNum();  // 0: there is none
    static int MaxEnergy();
    static int GetLevelId();                    // of the next level; -1: all are won
    static int GetIndexByLevelId(int levelId);  // from 1; -1: it is none of them
};
