/*
 * Keeps the win streak, its variant and which step animations were played. Every new streak count
 * goes through SetConstantWinCount, which also removes the device's mark of a level in progress. A
 * loss goes through ClearComboWin, which drops the streak to zero or, in the reducing variants, to
 * a lower level from the table.
 */
#include "userdata/mini/NUserConstantWinData.h"

#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "events/framework/NActivityHelper.h"
#include "events/mini/constantwin/NConstantWinHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/MiniEventTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"

DESCRIBE(NUserConstantWinData) {
    SAVED(_id);
    SAVED(_isNew);
    SAVED(_neverOpend);
    SAVED(_isNewUser);
    SAVED(_openTimeForNewUser);
    SAVED(_isForNewUser);
    SAVED(_animationsPlayed);
    SAVED(_constantWinCount);
    SAVED(_eventId);
    SAVED_NAME(_state, State::CLOSE);
    SAVED_NAME(_winType, WinType::INVALID);
}

bool NUserConstantWinData::FromJson(const JsonNode& json) {
    const bool isComplete = UserRecord::FromJson(json);
    if (json && !json.Has("_winType")) _winType = _isForNewUser ? WinType::NEWBIE : WinType::COMMON;  // of old saves
    // Shorter lists are filled up with false, so that every step below DefaultCount has a place.
    if (_animationsPlayed && _animationsPlayed->size() < DefaultCount) _animationsPlayed->resize(DefaultCount);
    return isComplete;
}

void NUserConstantWinData::OpenConstantWin(int id, WinType winType, bool isNew, int eventId) {
    _id = id;
    _winType = winType;
    _eventId = eventId;
    _state = State::OPEN;
    // Reopening a run that isn't new keeps the streak and the animations.
    if (isNew) {
        _neverOpend = false;
        _constantWinCount = _loseWinCount = 0;
        _isNew = true;
        _isForNewUser = winType == WinType::NEWBIE;
        if (_isForNewUser) _openTimeForNewUser = NTimeUtils::GetLocalStableTime();
        ForgetAnimations();
        _playStayMaxConstantLevel = _clearWin = _isNewUser = false;
    }
    NotifyDataChange();
}

void NUserConstantWinData::SetConstantWinCount(int count) {
    Store(_constantWinCount, count);
    EndLevel();
    // The flag is only raised here; ClearComboWin, a new run or its setter lowers it.
    if (NConstantWinHelper::GetMaxConstantWincount() < count) _playStayMaxConstantLevel = true;
}

std::string NUserConstantWinData::LevelSetting() const {
    // User and run id are both in the key, so a mark left by another run is not found.
    return Format("constantWin{0}{1}", _userData.GetUserId(), _id);
}
// On the disk at once: the game may crash in the level, and as soon as it is won.
void NUserConstantWinData::BeginLevel() const {
    Settings::Set(LevelSetting(), 1);
    Settings::Flush();
}
void NUserConstantWinData::EndLevel() const {
    Settings::Delete(LevelSetting());
    Settings::Flush();
}
bool NUserConstantWinData::HasUnfinishedLevel() const { return Settings::GetInt(LevelSetting()) > 0; }

void NUserConstantWinData::ClearComboWin() {
    _playStayMaxConstantLevel = false;
    _clearWin = true;
    // Remembered before SetConstantWinCount overwrites the streak.
    _loseWinCount = _constantWinCount;
    const bool isReduced = _winType == WinType::REDUCE || _winType == WinType::REDUCESPECIAL;
    const int boosters = isReduced ? NConstantWinHelper::GetConstantEntryItemCount(0) : 0;
    // Without a reducing variant, or with no boosters earned yet, the streak falls to 0.
    if (boosters < 1) {
        ForgetAnimations();
        return SetConstantWinCount(0);
    }
    // The step is read from the old streak, as the next line replaces it.
    const int step = NConstantWinHelper::GetConstantWinLevel(_constantWinCount);
    SetConstantWinCount(NConstantWinHelper::GetConstantWinEntries()[step]->ReduceLevel);
    if (!_animationsPlayed || static_cast<int>(_animationsPlayed->size()) < boosters) return;
    // The count is asked again after the cut. If it went from 3 to 1, steps 1 and 2 are forgotten
    // and can be animated again.
    for (int i = NConstantWinHelper::GetConstantEntryItemCount(0); i < boosters; ++i) (*_animationsPlayed)[i] = false;
}

void NUserConstantWinData::SetAnimationsPlayed(int index) {
    if (!_animationsPlayed) ForgetAnimations();
    // An index outside the list makes at() throw.
    _animationsPlayed->at(index) = true;
    NotifyDataChange();
}

bool NUserConstantWinData::IsNewUser() {
    constexpr int newerWinEvent = 8;
    // Once true, the answer no longer depends on level or settings.
    if (_isNewUser) return true;
    if (!NActivityHelper::IsActivityIdUnlock(newerWinEvent) || NGameTableTools::IsSupportBeginnerEvent()) return false;
    if (_userData.GetLevel() > NGameRuntime::GameConfig()->ConstantWinNewerLvMax) return false;
    Store(_isNewUser, true);
    return true;
}
