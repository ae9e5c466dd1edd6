/*
 * Applies changes to the player's match-3 save and lists the fields that are written to it. One
 * set of counters serves the level being tried: StartLevel ties it to a level, the fail methods
 * move it only while that level is the noted one, and LevelFinish lets go of it. Boosters have an
 * owned count and, apart from it, an end time up to which they are unlimited.
 */
#include "match3/model/NM3UserData.h"

#include <algorithm>

#include "core/time/NTimeUtils.h"
#include "engine/base/Contains.h"
#include "match3/Outside.h"

DESCRIBE(WonLevel) {
    SAVED(level);
    SAVED(mode);
    SAVED(challengeId);
    SAVED(coins);
    SAVED(festivalCurrency);
    SAVED(bonusSteps);
    SAVED(multiply);
    SAVED(isUnlimitedEnergy);
}
DESCRIBE(NM3UserData) {
    SAVED(_booster);
    SAVED(_boosterUnlock);
    SAVED(_boosterIntroFinished);
    SAVED(_boosterUnlimitedTimeStamp);
    SAVED(_failLevel);
    SAVED(_failCount);
    SAVED(_failCountTotal);
    SAVED(_noProtectFailCount);
    SAVED(_wonCoinLevel);
    SAVED(_introFinished);
    SAVED(_winCount);
    SAVED(_ability);
    SAVED(_clickedM3Speed);
    SAVED(_extraLevelFails);
    SAVED(_masterLevels);
    SAVED(_masterLevelPassed);
    SAVED(_masterFailedLevel);
    SAVED(_lastMasterFailedLevel);
    SAVED(_replaceLevel);
    SAVED(_canReplaceLevel);
    SAVED(_replaceGroup);
}

static void NotifyDataChange() { Outside::Instance().NotifyDataChange(); }

// The count may be negative, and nothing here stops the total from falling below zero; CostBooster
// checks before it calls. Listeners run last, so they already see the new count.
void NM3UserData::AddBoosterCount(std::string_view booster, int count) {
    _booster[booster] += count;
    NotifyDataChange();
    BoosterChangeEvent(booster, count);
}

bool NM3UserData::CostBooster(std::string_view booster, int count) {
    // A count of 0 passes even when none are owned, and listeners then hear of a change of 0.
    if (GetBoosterCount(booster) < count) return false;
    AddBoosterCount(booster, -count);
    // Outside hears of the cost only when the booster was not free, be it for a time or in this
    // level.
    if (!ifBoosterUnlimted(booster) && !IfBoosterUnlimitedInCurrentLevel(booster))
        Outside::Instance().CostBooster(std::string(booster), count);
    return true;
}

void NM3UserData::ClearBoosters() {
    _booster.Clear();
    NotifyDataChange();
}

void NM3UserData::UnlockBooster(std::string_view booster) {
    _boosterUnlock.Set(booster, true);
    NotifyDataChange();
}

bool NM3UserData::IsBoosterIntroFinishedByThisVersion(std::string_view booster) const {
    // The fall-back of -1 differs from BoosterIntroVersion, so a booster without an entry reads as
    // not introduced. Raising the constant makes every introduction count as unfinished again.
    return _boosterIntroFinished.Get(booster, -1) == BoosterIntroVersion;
}

void NM3UserData::FinishBoosterIntro(std::string_view booster) {
    _boosterIntroFinished.Set(booster, BoosterIntroVersion);
    NotifyDataChange();
}

bool NM3UserData::ifBoosterUnlimted(std::string_view booster) const {
    const auto end = _boosterUnlimitedTimeStamp.Find(booster);
    return end && NTimeUtils::GetLocalStableTime() < *end;
}

void NM3UserData::IncreaseBoosterUnlimitedTimeStamp(std::string_view booster, int seconds) {
    if (seconds < 1) return;
    long long& end = _boosterUnlimitedTimeStamp[booster];
    // Time that has run out must not eat into the new time, so counting starts at the later of the
    // end and now. With now at 1600 and 900 seconds added, an end of 1000 becomes 2500 and an end
    // of 2000 becomes 2900.
    end = std::max<long long>(end, NTimeUtils::GetLocalStableTime()) + seconds;
    NotifyDataChange();
}

std::string NM3UserData::BoosterUnilimtedTime(std::string_view booster) const {
    const long long left = _boosterUnlimitedTimeStamp.Get(booster) - NTimeUtils::GetLocalStableTime();
    if (left <= 0) return "00:00";
    // With 3725 seconds left this gives 1, 2 and 5, shown as "01:02:05".
    const long long hours = left / 3600, minutes = left / 60 % 60, seconds = left % 60;
    return hours ? Format("{0:D2}:{1:D2}:{2:D2}", hours, minutes, seconds) : Format("{0:D2}:{1:D2}", minutes, seconds);
}

void NM3UserData::SetCurrentLevelBoosterUnlimited(std::string_view booster, bool isUnlimited) {
    unlimitedInLevel.Set(booster, isUnlimited);
}

void NM3UserData::StartLevel(int level) {
    // A further attempt at the same level keeps its counters; only a different level clears them.
    // The total of failures is kept in both cases.
    if (level == _failLevel) return;
    _failLevel = level;
    _failCount = _noProtectFailCount = 0;
    _introFinished = false;
    NotifyDataChange();
}

int NM3UserData::IncreaseLevelFail(int level) {
    // StartLevel must have noted this level before, or nothing is counted.
    if (level == _failLevel) {
        ++_failCount;
        ++_failCountTotal;
        NotifyDataChange();
    }
    return _failCount;
}

int NM3UserData::IncreaseNoProtectFail(int level) {
    if (level == _failLevel) {
        ++_noProtectFailCount;
        NotifyDataChange();
    }
    return _noProtectFailCount;
}

int NM3UserData::DecreaseNoProtectFail(int level) {
    if (level == _failLevel) {
        // Stops at 0, so taking back more than was counted does no harm.
        _noProtectFailCount = std::max(_noProtectFailCount - 1, 0);
        NotifyDataChange();
    }
    return _noProtectFailCount;
}

void NM3UserData::SetIntroFinished(int level) {
    if (level != _failLevel) return;
    _introFinished = true;
    NotifyDataChange();
}

void NM3UserData::LevelFinish(int) {
    // With the level back at 0, even a new start of the same level begins with fresh counters.
    _noProtectFailCount = _failLevel = _failCount = 0;
    _introFinished = false;
    _replaceLevel.clear();
    _canReplaceLevel = true;
    NotifyDataChange();
}

void NM3UserData::SetWonLevel(std::optional<WonLevel> level) {
    // Setting an equal value, or clearing when none is noted, leaves the save unmarked.
    if (level == _wonCoinLevel) return;
    _wonCoinLevel = std::move(level);
    NotifyDataChange();
}

void NM3UserData::IncreaseWinCount() {
    ++_winCount;
    // Only the total is corrected here; LevelFinish clears the counters of the level itself.
    --_failCountTotal;
    NotifyDataChange();
}

void NM3UserData::ClearComboWin() {
    _winCount = 0;
    NotifyDataChange();
}

void NM3UserData::SetAbility(float ability) {
    _ability = ability;
    NotifyDataChange();
}

void NM3UserData::SetClickedM3Speed(bool isClicked) {
    _clickedM3Speed = isClicked;
    NotifyDataChange();
}

void NM3UserData::RefreashExtraLevels(int extraLevelCount) {
    // Old counts are dropped, not carried over, and a negative number of levels gives an empty
    // list.
    _extraLevelFails.assign(std::max(extraLevelCount, 0), 0);
    NotifyDataChange();
}

int NM3UserData::IncreaseExtraLevelFail(int extraLevel) {
    // Levels count from 1 and the list from 0, so 0 and anything beyond the list must be turned
    // away before indexing.
    if (extraLevel < 1 || extraLevel > static_cast<int>(_extraLevelFails.size())) return 0;
    const int fails = ++_extraLevelFails[extraLevel - 1];
    NotifyDataChange();
    return fails;
}

int NM3UserData::GetExtraPlayCount(int extraLevel) const {
    if (extraLevel < 1 || extraLevel > static_cast<int>(_extraLevelFails.size())) return 0;
    return _extraLevelFails[extraLevel - 1];
}

void NM3UserData::PassMasterLevel(int levelId) {
    // Each level is listed once, in the order of first passing.
    if (Contains(_masterLevels, levelId)) return;
    _masterLevels.push_back(levelId);
    NotifyDataChange();
}

void NM3UserData::ClearMasterLevels() {
    _masterLevels.clear();
    NotifyDataChange();
}

void NM3UserData::SetMasterLevelPassed(int count) {
    _masterLevelPassed = count;
    NotifyDataChange();
}

void NM3UserData::SetMasterFailedLevel(int level) {
    // Clearing with 0 moves the failed level into the last one, and a 0 never overwrites it.
    // Setting 5, then 0, then 7 leaves 7 as failed and 5 as last.
    if (_masterFailedLevel != 0) _lastMasterFailedLevel = _masterFailedLevel;
    _masterFailedLevel = level;
    NotifyDataChange();
}

void NM3UserData::SetReplaceLevel(std::string_view file) {
    _replaceLevel = file;
    NotifyDataChange();
}

void NM3UserData::AddReplaceGroup(int groupId, int index) {
    _replaceGroup.Set(groupId, index);
    NotifyDataChange();
}

void NM3UserData::DebugClearReplaceGroup() {
    _replaceLevel.clear();
    _replaceGroup.Clear();
    NotifyDataChange();
}
