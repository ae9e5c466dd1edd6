#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "tables/NTableManager.h"
#include "userdata/mini/WinType.h"

class NGameDialogBase;

// The win streak: its steps, and the one that the player has reached.
class NConstantWinHelper {
public:
    static std::string GetConstantWinTypeString(WinType type);  // TYPE in the table; "" for INVALID
    static std::string GetRunningOtaTemplatePath();  // the folder of the saved variant, if it has one of its own
    static std::vector<TableRow<NTableConstantWin>> GetConstantWinEntries();
    static int GetConstantWinCount();                          // wins in a row; 0 while it is closed
    static TableRow<NTableConstantWin> GetConstantWinEntry();  // none before the first step

    static Ref<NGameDialogBase> ShowConstantWinDetailDialog();  // what it brings, step by step

    static int GetEndCountdown();  // seconds until the run ends

    // Of the saved variant, open or not.
    static int GetConstantWinLevel(int constantWinCount);  // the step that so many wins reach, from 0; -1: none
    static int GetConstantEntryItemCount(int winCount);    // the boosters of that step; below 1: of the saved streak
    static int GetMaxConstantWincount();                   // the wins for the last step; -1: there is none
};
