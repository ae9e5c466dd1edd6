#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "tables/NTableManager.h"
#include "userdata/mini/WinType.h"

class NGameDialogBase;

// The win streak: its variants, their steps, and the one that the player has reached.
class NConstantWinHelper {
public:
    static constexpr const char* activityTag = "constant_win";

    // A variant of the event: how its rows name it, and the dialogs in which it is seen.
    struct Variant {
        const char *type, *dialog, *stepDialog, *levelDialog;
        const char* bundle;  // of its own files; "": built in
    };
    static const Variant& VariantOf(WinType type);
    static WinType GetConstantWinType(std::string_view type);   // TYPE in the table; INVALID: there is none
    static std::string GetConstantWinTypeString(WinType type);  // "" for INVALID
    static std::string GetRunningOtaTemplatePath();  // the folder of the saved variant, if it has one of its own
    static std::vector<TableRow<NTableConstantWin>> GetConstantWinEntries();
    static int GetConstantWinCount();                          // wins in a row; 0 while it is closed
    static TableRow<NTableConstantWin> GetConstantWinEntry();  // none before the first step

    static Ref<NGameDialogBase> ShowConstantWinDetailDialog();  // what it brings, step by step
    static Ref<NGameDialogBase> ShowConstantWinBottomDialog();  // a step was reached, or lost

    // --- Its run ------------------------------------------------------------------------------------------------
    static constexpr int newerRun = 1000, newerEventId = 8;  // of new players
    static int GetEndCountdown();                            // seconds until it ends; 0: it is over
    static bool IsConstantWinNewerOpen();
    static bool IsOldGroupActivityOpen();  // it goes on although the calendar has moved

    // --- Of the saved variant, open or not ------------------------------------------------------------------------
    static int GetConstantWinLevel(int constantWinCount);   // the step that so many wins reach, from 0; -1: none
    static int GetConstantEntryItemCount(int winCount);     // the boosters of that step; below 1: of the saved streak
    static int GetConstantWinAnimationIndex(bool success);  // the step that was reached, or lost
    static int GetMaxConstantWincount();                    // the wins for the last step; -1: there is none
};
