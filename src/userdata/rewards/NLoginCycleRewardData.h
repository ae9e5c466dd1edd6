#pragma once

#include "userdata/UserRecord.h"

// The reward for each day with a log-in, eight to a round, and the chests for a number of such days. Who claims
// something here also hands it out.
class NLoginCycleRewardData : public UserRecord {
    DESCRIBED(NLoginCycleRewardData, UserRecord)

public:
    using UserRecord::UserRecord;
    static constexpr int MAX_DAYS = 8;

    int rewardRound() const { return _rewardRound; }
    void SetRewardRound(int round) { _rewardRound = round; }  // the caller marks the save
    int rewardIndex() const { return _rewardIndex; }
    int rewardId() const { return _rewardIndex + 1; }
    static int GetNormalDayMark();  // yyyymmdd of the game day
    bool HasNewReward() const { return _lastRewardDay < 1 || _lastRewardDay < GetNormalDayMark(); }
    void ClaimReward();

    int CumulativeLoginDayCount() const { return _cumulativeLoginDayCount; }
    void AddLoginDayCount();
    void FixCumulativeLoginDayCount();  // for those who logged in today before the days were counted
    bool IsCumulativeRewardOpenable(int count, int id) const;
    bool IsCumulativeRewardOpened(int id) const { return Contains(_cumulativeRewardId, id); }
    bool ClaimCumulativeReward(int id);

    // 1 once the dialog has shown the last day that was counted. Kept on the device.
    static int FinishedCumulativeRewardProgressAdd();
    static void SetFinishedCumulativeRewardProgressAdd(int value);

    void DebugClearData();

private:
    int _rewardRound = 0;    // rounds completed
    int _rewardIndex = 0;    // the next reward, 0 to 7
    int _lastRewardDay = 0;  // yyyymmdd of the game day
    int _cumulativeLoginDayCount = 0;
    std::vector<int> _cumulativeRewardId;  // the chests taken
};
