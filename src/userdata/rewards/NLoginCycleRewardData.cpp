/*
 * Tracks two login rewards: a cycle with one step per claim, and a count of login days that opens
 * cumulative rewards. The cycle and the count are saved with the player, while the progress value
 * lives in the device's settings.
 */
#include "userdata/rewards/NLoginCycleRewardData.h"

#include "core/time/GameDay.h"
#include "engine/device/Settings.h"
#include "events/rewards/logincycle/NLoginCycleRewardHelper.h"
#include "tables/ItemTables.h"
#include "userdata/queries/Tasks.h"

DESCRIBE(NLoginCycleRewardData) {
    SAVED(_rewardRound);
    SAVED(_rewardIndex);
    SAVED(_lastRewardDay);
    SAVED(_cumulativeLoginDayCount);
    SAVED(_cumulativeRewardId);
}

int NLoginCycleRewardData::GetNormalDayMark() { return GameDay(); }

void NLoginCycleRewardData::ClaimReward() {
    // The index runs from 0 to MAX_DAYS - 1; the claim that would reach MAX_DAYS begins the next
    // round at 0. Whether today's reward was taken already is for the caller to check.
    if (++_rewardIndex >= MAX_DAYS) {
        ++_rewardRound;
        _rewardIndex = 0;
    }
    Store(_lastRewardDay, GetNormalDayMark());
}

void NLoginCycleRewardData::AddLoginDayCount() {
    // Days beyond the highest cumulative reward are not counted.
    if (_cumulativeLoginDayCount >= NLoginCycleRewardHelper::MaxActivityNumCumulativeReward()) return;
    Store(_cumulativeLoginDayCount, _cumulativeLoginDayCount + 1);
    SetFinishedCumulativeRewardProgressAdd(0);
}

void NLoginCycleRewardData::FixCumulativeLoginDayCount() {
    // Only a count of 0 is raised, so repeated calls do not add up.
    if (HasNewReward() && _cumulativeLoginDayCount == 0) AddLoginDayCount();
}

bool NLoginCycleRewardData::IsCumulativeRewardOpenable(int count, int id) const {
    return count >= NGameTableTools::GetRewardItem(id)->ActivityNum;
}

bool NLoginCycleRewardData::ClaimCumulativeReward(int id) {
    return IsCumulativeRewardOpenable(_cumulativeLoginDayCount, id) && AddOnce(_cumulativeRewardId, id);
}

static constexpr auto progressSetting = "8days_Cumulative_Reward_Progress_Add";

int NLoginCycleRewardData::FinishedCumulativeRewardProgressAdd() { return Settings::GetInt(progressSetting); }

void NLoginCycleRewardData::SetFinishedCumulativeRewardProgressAdd(int value) {
    Settings::Set(progressSetting, value);
    Settings::Flush();
}

void NLoginCycleRewardData::DebugClearData() {
    // The round and the last reward day stay as they are.
    _rewardIndex = _cumulativeLoginDayCount = 0;
    _cumulativeRewardId.clear();
    NotifyDataChange();
}
