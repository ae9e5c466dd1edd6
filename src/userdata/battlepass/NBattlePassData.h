#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "tables/NTableManager.h"
#include "userdata/UserRecord.h"

// The packs that a season sells beside the pass itself.
ENUM(BattlePassPackType, None, Point, BattlePass)

// The player's battle pass: the season it is of, its points, what was claimed and bought, and the tasks of seasons that
// are moved forward by quests. A closed season keeps everything until the next one opens.
class NBattlePassData : public UserRecord {
    DESCRIBED(NBattlePassData, UserRecord)

public:
    using UserRecord::UserRecord;
    static constexpr int TIMED_TASK_COUNT = 2, NORMAL_TASK_COUNT = 3;

    // --- The season -------------------------------------------------------------------------------------------
    NESTED_ENUM(State, OPEN, CLOSE)
    void Open(int uniqueId, int battlePassId, int eventId, bool isNew);  // not new: a season that was interrupted
    void Close() { Store(_state, State::CLOSE); }
    State state() const { return _state; }
    int id() const { return _id; }  // of the run
    int eventId() const { return _eventId; }
    int battlePassId() const { return _battlePassId; }
    bool canOpenBattlePass() const { return _canOpenBattlePass; }
    void SetCanOpenBattlePass(bool canOpen) { Store(_canOpenBattlePass, canOpen); }
    bool isFinished() const { return _isFinished; }  // its end has been settled
    void SetIsFinished(bool isFinished) { Store(_isFinished, isFinished); }
    bool isFirstCheckFinished() const { return _isFirstCheckFinished; }
    void SetIsFirstCheckFinished(bool isFinished) { _isFirstCheckFinished = isFinished; }  // no progress to save
    long long LastEnergy() const { return _lastEnergy; }  // above the maximum when it closed
    void SetLastEnergy(long long energy) { Store(_lastEnergy, energy); }

    // --- Points and rewards -----------------------------------------------------------------------------------
    int score() const { return _score; }
    void SetScore(int score) { Store(_score, score); }
    int GetPlayCountByLevel(int level);  // tries of that level that count for its points, this one included
    void SetCurrentLevelPlayCount(int count) { Store(_currentLevelPlayCount, count); }
    bool isReachNewLevel() const { return _isReachNewLevel; }  // with the last points
    void SetIsReachNewLevel(bool isReached) { Store(_isReachNewLevel, isReached); }
    int unlockRewardLevel() const { return _unlockRewardLevel; }  // up to which the player has seen them unlock
    void SetUnlockRewardLevel(int level) { Store(_unlockRewardLevel, level); }
    void ClaimReward(int rewardLevel, bool isFree);
    bool IsRewardClaimed(int rewardLevel, bool isFree) const;

    // --- What is bought ---------------------------------------------------------------------------------------
    bool isBoughtCredit() const { return _isBoughtCredit; }  // the player holds the paid pass
    void SetIsBoughtCredit(bool isBought) { Store(_isBoughtCredit, isBought); }
    const std::vector<int>& boughtPack() const { return _boughtPack; }  // BattlePassPackType
    void BuyPack(BattlePassPackType type);
    long long packageStartTime() const { return _packageStartTime; }  // stable server time
    static std::string GetLocalizedPrice(TableRow<NTableIapStore> row);

    // --- Gifts to and from the team ---------------------------------------------------------------------------
    std::string TranId() const { return _tranId.value_or(""); }  // of the purchase of the pass
    void SetTranId(std::string_view id) { Store(_tranId, std::string(id)); }
    bool NeedSendBrandGiftMsg() const { return _needSendBrandGiftMsg; }
    void SetNeedSendBrandGiftMsg(bool isNeeded) { Store(_needSendBrandGiftMsg, isNeeded); }
    int BattlePassGemGetNum() const { return _battlePassGemGetNum; }  // gifts taken in this season
    void SetBattlePassGemGetNum(int count) { Store(_battlePassGemGetNum, count); }
    bool CheckClaimed(int eventId, std::string_view userId) const;  // that team mate's gift
    void AddClaimedUserId(int eventId, std::string_view userId);

    // --- What was shown ---------------------------------------------------------------------------------------
    bool isNormalLevelShowTip() const { return _isNormalLevelShowTip; }
    void SetIsNormalLevelShowTip(bool isShown) { Store(_isNormalLevelShowTip, isShown); }
    bool alreadyShowStartDialog() const { return _alreadyShowStartDialog; }
    void SetAlreadyShowStartDialog(bool isShown) { Store(_alreadyShowStartDialog, isShown); }
    bool popPackStart() const { return _popPackStart; }
    void SetPopPackStart(bool isShown) { Store(_popPackStart, isShown); }
    bool popPackEnd() const { return _popPackEnd; }
    void SetPopPackEnd(bool isShown) { Store(_popPackEnd, isShown); }

    // --- Tasks, by the ids of their quests ----------------------------------------------------------------------
    // The timed ones are all replaced after a while, each of the others some time after it was done.
    struct TaskChange {
        std::vector<int> completedTimedTasks, completedNormalTasks, newTimedTasks, newNormalTasks;
    };
    TaskChange TryRefreshTasks();  // pays what is done and deals new ones
    std::vector<int> TimedTaskIds() const { return Ids(_timedTasks); }
    std::vector<int> NormalTaskIds() const { return Ids(_normalTasks); }
    int TaskProgress(int taskId) const;  // -1: it is none of them
    bool IsTaskCompleted(int taskId) const;
    bool IsFirstRound() const;  // nothing was dealt yet
    int CountDownForTimedTask() const;
    int CountDownForNormalTask() const;
    bool HasTaskCompletedOrNewTask() const;
    // Something has happened that tasks may count. `conditionLevelPass`: only for quests of this kind, -1: for all.
    void TriggerTaskProgress(std::string_view target, std::string_view targetParam1, std::string_view targetParam2,
                             int count, int conditionLevelPass);

    void DebugClearTasks();
    void DebugAddScore(int taskId, int progress);
    void DebugFinishTask(int taskId);
    std::string CurrentTasksStr() const;

private:
    using Quest = TableRow<NTableBattlePassQuest>;
    using Tasks = OrderedMap<int, int>;  // progress by quest

    static std::vector<int> Ids(const Tasks& tasks);
    std::vector<int> TakeCompleted(Tasks& tasks) const;
    std::vector<int> GenerateTasks(bool firstRound, std::string_view mode, int count);
    bool CurrentTaskLegal(Quest task, bool isNormal) const;
    static bool IsTaskSameTarget(Quest a, Quest b);
    static bool MatchTaskTarget(Quest task, std::string_view target, std::string_view targetParam1,
                                std::string_view targetParam2);
    void TryRefreshTimedTasks(std::vector<int>& completed, std::vector<int>& dealt);
    void TryRefreshNormalTasks(std::vector<int>& completed, std::vector<int>& dealt);
    void CompleteTask(int taskId);
    Found<int> FindTask(int taskId);
    int FreeNormalTasks() const { return NORMAL_TASK_COUNT - _normalTasks.Count(); }
    long long DueNormalTasks() const;  // whose wait is over

    bool _isNormalLevelShowTip = false;
    bool _isFinished = false;
    bool _isFirstCheckFinished = false;
    int _score = 0;
    int _currentLevelPlayCount = 0;
    bool _isBoughtCredit = false;
    int _battlePassId = 0;
    int _id = 0;
    long long _lastEnergy = 0;
    int _eventId = 0;
    State _state = State::CLOSE;
    int _unlockRewardLevel = 0;
    std::optional<std::string> _tranId;
    bool _needSendBrandGiftMsg = false;
    int _battlePassGemGetNum = 0;
    OrderedMap<int, std::vector<std::string>> _claimedUserIds;  // by event
    std::vector<int> _freeRewardClaimed, _bigRewardClaimed;     // levels
    Tasks _timedTasks, _normalTasks;
    long long _lastTimeRefreshTimed = 0, _lastTimeRefreshNormal = 0;  // local stable time
    long long _packageStartTime = 0;
    std::vector<int> _boughtPack;
    bool _popPackStart = false;
    bool _popPackEnd = false;
    bool _canOpenBattlePass = false;
    bool _alreadyShowStartDialog = false;
    bool _isReachNewLevel = false;
};
