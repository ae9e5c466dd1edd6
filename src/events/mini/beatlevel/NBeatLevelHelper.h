#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "events/rewards/chests/NChestUtils.h"
#include "userdata/queries/Events.h"

class NBeatLevelData;
class NGameDialogBase;

// The event for won levels, as it stands: its steps, each a number of won levels with a chest, and how far the player
// is. What the player sees depends on the TYPE of its row in "beat_level".
class NBeatLevelHelper {
public:
    static constexpr const char* activityTag = NGameTableTools::EVENT_TYPE_BEAT_LEVEL;
    static constexpr int NewerEventId = 7;                   // the run of new players
    static constexpr int OLD_GROUP_BEAT_LEVEL_EVENT_ID = 6;  // of saves that don't know theirs
    static constexpr int OLD_GROUP_BEAT_LEVEL_DURATIONS_WITH_DAY = 2;
    static constexpr int calenderType = 2;  // its timeline in the calendar

    static NBeatLevelData& BeatLevelData();
    static TableRow<NTableBeatLevel> GetCurBeatLevelEntry();  // none: that row is gone

    // --- Its run ------------------------------------------------------------------------------------------------
    static bool IsActivityOpen();
    static int GetBeatLevelUniqueId();  // the day on which it began; -1: none is open
    static bool IsActivetyOpenAndSame(int uniqueId) { return IsActivityOpen() && GetBeatLevelUniqueId() == uniqueId; }
    static int ActivityCountDown();      // seconds that it still runs
    static bool IsEventBeatLevel();      // the calendar begins and ends it
    static bool IsBeatLevelNewerOpen();  // new players get a run of their own, beside the series for them

    // --- Its kind -----------------------------------------------------------------------------------------------
    static std::string GetBeatLevelType();  // in small letters; "": none
    static bool IsFlowerFive(bool includeReskin);
    static bool IsFlower();  // one that the player waters with each win, whatever it looks like

    // --- Its steps, from 0 --------------------------------------------------------------------------------------
    static int GetBeatLevelTotalCount();             // wins for all of them
    static int GetBeatLevelIndex(int passLevelNum);  // the step that so many wins belong to; -1: there is none
    static int GetBeatLevelChestId(int index);       // 0: there is none
    static int CurrentStep();                        // the one that the next win counts for, or the last one
    static int WinsUntil(int index);                 // for it and all before it; 0: it isn't used
    static int WinsBefore(int index) { return WinsUntil(index - 1); }
    static int WinsFor(int index) { return std::max(WinsUntil(index) - WinsBefore(index), 0); }
    static bool ReachRewardCount(int index);
    static bool IsFinished();

    // --- Its rows in the calendar -------------------------------------------------------------------------------
    static std::string GetFlowerTypeBiString();  // its event, for analytics
    static int GetRegressCalenderEventId();      // the event that somebody who is back would meet twice; 0: none
    static void FixCalenderEventTriggered();     // what it has kept from beginning may begin now

    // --- What the player sees -----------------------------------------------------------------------------------
    static std::string FlowerPicture(int index, int wins);  // "": its kind has no flowers
    static const char* ScenePicture();                      // on which it stands
    static std::string ChestPicture(int index, bool isOpen);
    static constexpr const char* lastFlowersSetting = "BeatLevel_Auto_Pop_Five_Id";  // the run that has shown them
    static std::string HelpSetting();                                                // 1: it was explained

    // `needOpenGameStart`: its button starts the next level. None: nothing opened.
    static Ref<NGameDialogBase> ShowBeatLevelOpenDialog(int beatLevelId, bool needOpenGameStart);
    // What a win has brought. `callback` hears when the player has seen it.
    static void ShowBeatLevelReward(const NChestUtils::Rewards& rewards, const Vector3& chestWorldPos,
                                    std::function<void()> callback);
};
