#pragma once

#include <string>
#include <vector>

#include "tables/NTableManager.h"

class NExtraLevelData;
class NGameDialogBase;
class NMainDialogUiElement;
class NMainExtraLevelDialog;
struct Vector3;

// The event of extra levels, as its row describes the run opened last.
class NExtraLevelHelper {
public:
    static constexpr const char* ActivityTag = "extra_level";

    static NExtraLevelData& EventData();
    static TableRow<NTableExtraLevel> ExtraLevelEntry();
    static bool IsEventRunning();
    static bool IsEventClose();

    // --- The levels -------------------------------------------------------------------------------------------
    static int MaxLevelNum();                   // 0: there is none
    static int GetLevelId();                    // of the next level; -1: all are won
    static int GetIndexByLevelId(int levelId);  // from 1; -1: it is none of them
    static bool IsEventCompleted();
    static bool IsInExtraLevel();  // one is being played, or was won and is still to be paid

    // --- The pencils ------------------------------------------------------------------------------------------
    static int MaxEnergy();
    static bool IsEmptyEnergy();
    static bool IsEnergyFull();
    static int GetEnergyRecoveryFullCountDown();  // seconds until all are back; 0 or less: they are due

    // --- Chests and stories, after so many won levels ---------------------------------------------------------
    static std::vector<int> GetReachRewardChestIds(int levelIndex);
    static std::vector<int> GetUnclaimedRewardChestIds(int levelIndex);
    static std::vector<int> GetUnclaimedRewardChestIds();  // as far as the player has come
    // All of them are his now, and shown together. None: nothing could be shown.
    static Ref<NGameDialogBase> ShowChestRewardDialog(const std::vector<int>& chestIds, const Vector3& chestPosition);
    static bool IsShowCloseStory();   // the time was over before all levels were won
    static bool IsShowFinishStory();  // they are

    // --- Dialogs ----------------------------------------------------------------------------------------------
    static Ref<NMainExtraLevelDialog> ShowDialog();
    static void ShowEnergyDialog();
    static void ShowHelpDialog();
    static void ShowTimeOutDialog();
    static std::string GetShowFirstHelpKey();  // the setting that remembers the help of this run
    static void ShowExpiredTips();
    static Ref<NMainDialogUiElement> CreateEnergyTemplate();
    static void GoHome();  // from the screen of the event, behind a cover
};
