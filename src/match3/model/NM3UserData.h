#pragma once

#include "core/records/Serializer.h"
#include "engine/base/Listeners.h"

// A won level whose reward is still to come: the board gives what is left there, or the time of a level of coins was
// up, and the player may buy more.
struct WonLevel {
    RECORD(WonLevel)
    int level = 0;  // of the weekly challenge: the stage
    int mode = 0;
    int challengeId = 0;       // its run; also of extra levels
    int coins = 0;             // or gems, where they are the goal, before anything multiplies them
    int festivalCurrency = 0;  // the same
    int bonusSteps = 0;        // moves that were left
    int multiply = 1;
    bool isUnlimitedEnergy = false;  // it was entered with
    bool operator==(const WonLevel&) const = default;
};

// The match-3 part of the player's save: boosters, the counters that ease a level after failures, and the way
// through master and extra levels. Whatever changes a saved field marks the save as changed.
class NM3UserData : public IJsonUserData {
    DESCRIBED(NM3UserData, IJsonUserData)

public:
    static constexpr int BoosterIntroVersion = 1;  // the introduction that counts as finished

    Listeners<std::string_view, int> BoosterChangeEvent;  // the booster and the change of its count

    // --- Boosters ---------------------------------------------------------------------------------------------
    int GetBoosterCount(std::string_view booster) const { return _booster.Get(booster); }
    void AddBoosterCount(std::string_view booster, int count);
    // False, and nothing is taken, when fewer are owned. For an unlimited booster callers ask for 0.
    bool CostBooster(std::string_view booster, int count);
    void ClearBoosters();
    bool IsBoosterUnlocked(std::string_view booster) const { return _boosterUnlock.Get(booster); }
    void UnlockBooster(std::string_view booster);
    bool IsBoosterIntroFinishedByThisVersion(std::string_view booster) const;
    void FinishBoosterIntro(std::string_view booster);
    void DebugClearBoosterIntroFinished() { _boosterIntroFinished.Clear(); }

    bool ifBoosterUnlimted(std::string_view booster) const;
    void IncreaseBoosterUnlimitedTimeStamp(std::string_view booster, int seconds);  // added to what is left
    std::string BoosterUnilimtedTime(std::string_view booster) const;               // "59:59", "01:00:00"
    // Free in the level that introduces it; not saved.
    bool IfBoosterUnlimitedInCurrentLevel(std::string_view booster) const { return unlimitedInLevel.Get(booster); }
    void SetCurrentLevelBoosterUnlimited(std::string_view booster, bool isUnlimited);

    // --- The level being tried --------------------------------------------------------------------------------
    // The counters belong to the level started last; other levels read as 0 and change nothing.
    void StartLevel(int level);
    int IncreaseLevelFail(int level);  // every attempt counts as failed when it begins; a win takes it back
    int GetPlayCount(int level) const { return level == _failLevel ? _failCount : 0; }
    int IncreaseNoProtectFail(int level);  // attempts that do not ease the level
    int DecreaseNoProtectFail(int level);
    int GetNoProtectFaillCount(int level) const { return level == _failLevel ? _noProtectFailCount : 0; }
    void SetIntroFinished(int level);
    bool IsIntroFinished(int /*level*/) const { return false; }  // tutorial pages come with every attempt
    void LevelFinish(int level);                                 // won

    // Until it is paid. Who finds one when no level is played pays it.
    const std::optional<WonLevel>& wonLevel() const { return _wonCoinLevel; }
    void SetWonLevel(std::optional<WonLevel> level);

    // --- Streak and difficulty --------------------------------------------------------------------------------
    void IncreaseWinCount();
    int GetWinCount() const { return _winCount; }
    void ClearComboWin();
    int GetFailCountTotal() const { return _failCountTotal; }
    float GetAbility() const { return _ability; }
    void SetAbility(float ability);
    bool clickedM3Speed() const { return _clickedM3Speed; }
    void SetClickedM3Speed(bool isClicked);

    // --- Extra levels, counted from 1 -------------------------------------------------------------------------
    void RefreashExtraLevels(int extraLevelCount);
    int IncreaseExtraLevelFail(int extraLevel);
    int GetExtraPlayCount(int extraLevel) const;
    const std::vector<int>& extraLevelFails() const { return _extraLevelFails; }

    // --- Master levels ----------------------------------------------------------------------------------------
    void PassMasterLevel(int levelId);
    void ClearMasterLevels();
    const std::vector<int>& masterLevels() const { return _masterLevels; }
    int masterLevelPassed() const { return _masterLevelPassed; }
    void SetMasterLevelPassed(int count);
    void IncreateMasterPassed() { SetMasterLevelPassed(_masterLevelPassed + 1); }
    int masterFailedLevel() const { return _masterFailedLevel; }
    void SetMasterFailedLevel(int level);
    int lastMasterFailedLevel() const { return _lastMasterFailedLevel; }

    // --- Level files that replace the one of a level ----------------------------------------------------------
    const std::string& replaceLevel() const { return _replaceLevel; }  // "" for none
    void SetReplaceLevel(std::string_view file);
    bool canReplaceLevel() const { return _canReplaceLevel; }
    const OrderedMap<int, int>& replaceGroup() const { return _replaceGroup; }
    int GetReplaceGroupLevelIndex(int groupId) const { return _replaceGroup.Get(groupId, -1); }
    void AddReplaceGroup(int groupId, int index);  // the place of the file used last in the group's list
    void DebugClearReplaceGroup();

private:
    OrderedMap<std::string, int> _booster;
    OrderedMap<std::string, bool> _boosterUnlock;
    OrderedMap<std::string, int> _boosterIntroFinished;             // versions
    OrderedMap<std::string, long long> _boosterUnlimitedTimeStamp;  // ends, in stable local seconds
    int _failLevel = 0;                                             // 0: none
    int _failCount = 0;
    int _failCountTotal = 0;
    int _noProtectFailCount = 0;
    std::optional<WonLevel> _wonCoinLevel;  // saves know it by the first kind that was noted
    bool _introFinished = false;
    int _winCount = 0;
    float _ability = 0;
    bool _clickedM3Speed = false;
    std::vector<int> _extraLevelFails;
    std::vector<int> _masterLevels;
    int _masterLevelPassed = 0;
    int _masterFailedLevel = 0;
    int _lastMasterFailedLevel = 0;
    std::string _replaceLevel;
    bool _canReplaceLevel = false;
    OrderedMap<int, int> _replaceGroup;

    OrderedMap<std::string, bool> unlimitedInLevel;
};
