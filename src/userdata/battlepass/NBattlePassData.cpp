/*
 * Keeps the state of a player's battle pass season: score, claimed rewards, bought packs, and the
 * timed and normal tasks. Open starts a season with no tasks; TryRefreshTasks then deals the first
 * round, and later collects finished tasks, turns them into score and deals new ones. Between
 * those calls TriggerTaskProgress raises the progress of held tasks. Both kinds of task are maps
 * from quest id to progress, while goals and points stay in the quest table, so a quest may lose
 * its row while it is held. The two refresh times decide when more tasks are due.
 */
#include "userdata/battlepass/NBattlePassData.h"

#include <algorithm>

#include "analytics/EventRecords.h"
#include "core/bus/NEventManager.h"
#include "core/numbers/RandomUtils.h"
#include "core/time/NTimeUtils.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameRuntime.h"
#include "tables/BattlePassTables.h"
#include "tables/ConfigTables.h"
#include "tables/ShopTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Packs.h"

DESCRIBE(NBattlePassData) {
    SAVED(_isNormalLevelShowTip);
    SAVED(_isFinished);
    SAVED(_isFirstCheckFinished);
    SAVED(_score);
    SAVED(_currentLevelPlayCount);
    SAVED(_isBoughtCredit);
    SAVED(_battlePassId);
    SAVED(_id);
    SAVED(_lastEnergy);
    SAVED(_eventId);
    SAVED(_unlockRewardLevel);
    SAVED(_tranId);
    SAVED(_needSendBrandGiftMsg);
    SAVED(_battlePassGemGetNum);
    SAVED(_claimedUserIds);
    SAVED(_freeRewardClaimed);
    SAVED(_bigRewardClaimed);
    SAVED(_timedTasks);
    SAVED(_normalTasks);
    SAVED(_lastTimeRefreshTimed);
    SAVED(_lastTimeRefreshNormal);
    SAVED(_packageStartTime);
    SAVED(_boughtPack);
    SAVED(_popPackStart);
    SAVED(_popPackEnd);
    SAVED(_canOpenBattlePass);
    SAVED(_alreadyShowStartDialog);
    SAVED(_isReachNewLevel);
    // A state name that is not known reads as CLOSE, and then no tasks are dealt or advanced.
    SAVED_NAME(_state, State::CLOSE);
}

static constexpr std::string_view timed = "time", normal = "normal";  // TYPE of a quest
static long long Now() { return NTimeUtils::GetLocalStableTime(); }
static int TimedCd() { return NGameRuntime::GameConfig()->BattlePassTimeQuestCd; }
static int NormalCd() { return NGameRuntime::GameConfig()->BattlePassNormalQuestCd; }

// The season -----------------------------------------------------------------------------------------------------

void NBattlePassData::Open(int uniqueId, int battlePassId, int eventId, bool isNew) {
    // For a season that is not new only the state changes, and score, rewards and tasks carry on.
    // For a new one they must be reset completely, or the old season would leak into it.
    if (isNew) {
        _id = uniqueId;
        _battlePassId = battlePassId;
        _eventId = eventId;
        _isFinished = _canOpenBattlePass = _alreadyShowStartDialog = _isReachNewLevel = _isNormalLevelShowTip = false;
        _score = _currentLevelPlayCount = _unlockRewardLevel = 0;
        _freeRewardClaimed.clear();
        _bigRewardClaimed.clear();

        _isBoughtCredit = _popPackStart = _popPackEnd = _needSendBrandGiftMsg = false;
        _boughtPack.clear();
        _packageStartTime = NTimeUtils::StableServerTime();
        _tranId = "";
        _battlePassGemGetNum = 0;
        // Drops the claims of other events but keeps those already made in this one.
        _claimedUserIds.RemoveIf([eventId](const auto& claimed) { return claimed.first != eventId; });

        _timedTasks.Clear();
        _normalTasks.Clear();
        // Both times at 0 together with empty task lists are what IsFirstRound looks for, so the
        // next refresh deals the first round.
        _lastTimeRefreshTimed = _lastTimeRefreshNormal = 0;
    }
    Store(_state, State::OPEN);
}

// A level that was won in between, or another one, begins to count anew.
int NBattlePassData::GetPlayCountByLevel(int level) {
    // The smaller count is also written back. With 5 stored and 2 plays of the given level, both
    // the answer and the field become 2.
    return _currentLevelPlayCount = std::min(_currentLevelPlayCount, _userData.m3UserData().GetPlayCount(level));
}

void NBattlePassData::ClaimReward(int rewardLevel, bool isFree) {
    (isFree ? _freeRewardClaimed : _bigRewardClaimed).push_back(rewardLevel);
    NotifyDataChange();
}

bool NBattlePassData::IsRewardClaimed(int rewardLevel, bool isFree) const {
    // Free and paid rewards have separate lists, so claiming level 3 in one leaves it open in the
    // other.
    return Contains(isFree ? _freeRewardClaimed : _bigRewardClaimed, rewardLevel);
}

void NBattlePassData::BuyPack(BattlePassPackType type) {
    _boughtPack.push_back(static_cast<int>(type));
    NotifyDataChange();
}

std::string NBattlePassData::GetLocalizedPrice(TableRow<NTableIapStore> row) {
    return NGameTableTools::GetPackPrice(row);
}

bool NBattlePassData::CheckClaimed(int eventId, std::string_view userId) const {
    const auto users = _claimedUserIds.Find(eventId);
    return users && Contains(*users, userId);
}

void NBattlePassData::AddClaimedUserId(int eventId, std::string_view userId) {
    AddOnce(_claimedUserIds[eventId], userId);
}

// Tasks: what they are -------------------------------------------------------------------------------------------

std::vector<int> NBattlePassData::Ids(const Tasks& tasks) {
    std::vector<int> ids;
    for (const auto& [id, progress] : tasks) ids.push_back(id);
    return ids;
}

// Gives access to the stored progress itself, so the debug methods can write through the result.
// It is empty if neither list holds the task.
Found<int> NBattlePassData::FindTask(int taskId) {
    const auto task = _timedTasks.Find(taskId);
    return task ? task : _normalTasks.Find(taskId);
}

// -1 means that the task is not held, while 0 is a held task without progress.
int NBattlePassData::TaskProgress(int taskId) const { return _timedTasks.Get(taskId, _normalTasks.Get(taskId, -1)); }

bool NBattlePassData::IsTaskCompleted(int taskId) const {
    const int progress = TaskProgress(taskId);
    const Quest quest = NTableManager::GetBattlePassQuestByID(taskId);
    // The test against 0 keeps a task that is not held from ever counting as completed. One whose
    // row has gone does not count either.
    return quest && progress >= 0 && progress >= quest->TargetNum;
}

// Empty lists alone would not do: later in the season a player may have finished all tasks and be
// waiting for new ones. The times are no longer 0 by then.
bool NBattlePassData::IsFirstRound() const {
    return _timedTasks.IsEmpty() && _normalTasks.IsEmpty() && _lastTimeRefreshTimed == 0 && _lastTimeRefreshNormal == 0;
}

// Tasks: dealing them --------------------------------------------------------------------------------------------

NBattlePassData::TaskChange NBattlePassData::TryRefreshTasks() {
    TaskChange change;
    // Outside an open season nothing is collected, dealt or scored.
    if (_state != State::OPEN) return change;
    if (IsFirstRound()) {
        change.newTimedTasks = GenerateTasks(true, timed, TIMED_TASK_COUNT);
        change.newNormalTasks = GenerateTasks(true, normal, NORMAL_TASK_COUNT);
        // Both waits start with the first round, which also ends IsFirstRound even if no task
        // could be dealt.
        _lastTimeRefreshTimed = _lastTimeRefreshNormal = Now();
        NotifyDataChange();
        return change;
    }
    TryRefreshTimedTasks(change.completedTimedTasks, change.newTimedTasks);
    TryRefreshNormalTasks(change.completedNormalTasks, change.newNormalTasks);
    // The finished tasks have left the lists by now, so their points cannot be given a second
    // time.
    for (const int task : change.completedTimedTasks) CompleteTask(task);
    for (const int task : change.completedNormalTasks) CompleteTask(task);
    return change;
}

std::vector<int> NBattlePassData::TakeCompleted(Tasks& tasks) const {
    std::vector<int> completed;
    // Finished ids are gathered first and removed in one go afterwards, since the check looks the
    // progress up in the lists themselves.
    for (const int task : Ids(tasks))
        if (IsTaskCompleted(task)) completed.push_back(task);
    tasks.RemoveIf([&](const auto& task) { return Contains(completed, task.first); });
    return completed;
}

// The timed tasks are replaced as a set. One that is finished early leaves its place empty until
// the wait is over.
void NBattlePassData::TryRefreshTimedTasks(std::vector<int>& completed, std::vector<int>& dealt) {
    // Must come before the list is cleared, or tasks finished just before the change would earn
    // nothing.
    completed = TakeCompleted(_timedTasks);
    if (Now() - _lastTimeRefreshTimed < TimedCd()) return;
    // Unfinished tasks are dropped along with their progress.
    _timedTasks.Clear();
    dealt = GenerateTasks(false, timed, TIMED_TASK_COUNT);
    Store(_lastTimeRefreshTimed, Now());
}

void NBattlePassData::TryRefreshNormalTasks(std::vector<int>& completed, std::vector<int>& dealt) {
    // Has to be read before finished tasks are taken out, because that frees places.
    const bool wasFull = FreeNormalTasks() == 0;
    completed = TakeCompleted(_normalTasks);
    if (wasFull && !completed.empty()) _lastTimeRefreshNormal = Now();  // the wait for a new one begins

    // With the paid pass all free places are filled at once. Without it no more are filled than
    // the waits that have passed: 3 free places and 2 waits give 2 tasks.
    const int count = _isBoughtCredit ? FreeNormalTasks()
                                      : static_cast<int>(std::min<long long>(FreeNormalTasks(), DueNormalTasks()));
    if (count < 1) return;
    // With a wait of 100 and 250 elapsed, 250 % 100 = 50 is carried over, so the new start lies 50
    // in the past. If one place was free, the second wait that had passed is lost.
    const long long elapsed = Now() - _lastTimeRefreshNormal;
    const int cd = NormalCd();
    dealt = GenerateTasks(false, normal, count);
    Store(_lastTimeRefreshNormal, Now() - (cd > 0 ? elapsed % cd : 0));  // what is over counts for the next one
}

long long NBattlePassData::DueNormalTasks() const {
    // Without a positive wait none are due, which also avoids a division by zero.
    const int cd = NormalCd();
    return cd > 0 ? (Now() - _lastTimeRefreshNormal) / cd : 0;
}

// Picks up to count quests of this season and mode, adds them with progress 0 and returns their
// ids. The result may be shorter than count if the table has too few quests or too many of them
// clash with held tasks.
std::vector<int> NBattlePassData::GenerateTasks(bool firstRound, std::string_view mode, int count) {
    std::vector<Quest> candidates;
    std::vector<int> weights;
    for (const auto& quest : NTableManager::GetBattlePassQuest().entries()) {
        if (quest.BattlePassId != _battlePassId || quest.Type != mode) continue;
        if (quest.FirstRound != (firstRound ? 1 : 0)) continue;
        // The first round is the same for all; after it, paid and free players draw from separate
        // quests.
        if (!firstRound && quest.BattlePassPaid != (_isBoughtCredit ? 1 : 0)) continue;
        candidates.emplace_back(quest);
        weights.push_back(quest.Weight);
    }

    // New tasks go straight into this list, so CurrentTaskLegal compares the next draw with those
    // dealt a moment ago, too.
    Tasks& tasks = mode == normal ? _normalTasks : _timedTasks;
    // Decided once, before the draw. With 3 candidates for 3 places all are tried in table order,
    // without weights or the check for repeats; with 4 they are drawn by weight and checked.
    const bool hasChoice = static_cast<int>(candidates.size()) > count;
    std::vector<int> dealt;
    while (static_cast<int>(dealt.size()) < count && !candidates.empty()) {
        const int index = hasChoice ? GameUtils::RandomIndexByWeight(weights) : 0;
        const Quest quest = candidates[index];
        // Taken out of both lists to keep their indexes in step. A rejected quest goes as well, so
        // the loop is sure to end.
        candidates.erase(candidates.begin() + index);
        weights.erase(weights.begin() + index);
        if (hasChoice && !CurrentTaskLegal(quest, mode == normal)) continue;
        if (tasks.Add(quest->Id, 0)) dealt.push_back(quest->Id);
    }
    return dealt;
}

// No two tasks have the same goal, and no two normal ones pay the same.
bool NBattlePassData::CurrentTaskLegal(Quest task, bool isNormal) const {
    // A held task whose row has gone repeats nothing. Equal scores matter only between two normal
    // tasks, so a normal one may pay the same as a timed one.
    const auto repeats = [&](int id, bool isSameScoreBad) {
        const Quest held = NTableManager::GetBattlePassQuestByID(id);
        return held && ((isSameScoreBad && held->Score == task->Score) || IsTaskSameTarget(held, task));
    };
    return std::none_of(_timedTasks.begin(), _timedTasks.end(),
                        [&](auto& held) { return repeats(held.first, false); }) &&
           std::none_of(_normalTasks.begin(), _normalTasks.end(),
                        [&](auto& held) { return repeats(held.first, isNormal); });
}

bool NBattlePassData::IsTaskSameTarget(Quest a, Quest b) {
    if (a->Target != b->Target) return false;
    // Sorted so that the order does not count: "a;b" and "b;a" are the same goal, while "a" and
    // "a;b" are not.
    auto wordsOfA = Split(a->TargetParam, ';'), wordsOfB = Split(b->TargetParam, ';');
    std::sort(wordsOfA.begin(), wordsOfA.end());
    std::sort(wordsOfB.begin(), wordsOfB.end());
    return wordsOfA == wordsOfB;
}

void NBattlePassData::CompleteTask(int taskId) {
    // The row is read without a test. The ids come from TakeCompleted, which lets through only
    // quests that have one.
    const int points = NTableManager::GetBattlePassQuestByID(taskId)->Score;
    Store(_score, _score + points);
    // Sent after the score was raised, so process is the new total.
    NEventManager::Instance()->Send(NGB_Battlepass_Point{
        .process = _score, .point = points, .reason = _isBoughtCredit ? 1 : 0, .slot = std::to_string(taskId)});
}

// Tasks: waiting for them ----------------------------------------------------------------------------------------

int NBattlePassData::CountDownForTimedTask() const {
    // Dealt at 1000 with a wait of 600, the tasks have 150 left at 1450. Once the time is over it
    // stays at 0.
    return static_cast<int>(std::max(_lastTimeRefreshTimed + TimedCd() - Now(), 0LL));
}

int NBattlePassData::CountDownForNormalTask() const {
    // 0 means that there is nothing to wait for: places are filled at once, none is free, or
    // enough waits have passed to fill them all.
    if (_isBoughtCredit || FreeNormalTasks() == 0 || DueNormalTasks() >= FreeNormalTasks() || NormalCd() <= 0) return 0;
    // The time to the next single task. With a wait of 100 and 250 elapsed, 100 - 50 = 50 remain.
    return static_cast<int>(NormalCd() - (Now() - _lastTimeRefreshNormal) % NormalCd());
}

// Tells whether a refresh would collect or deal something, without doing it. Its tests mirror
// those of TryRefreshTasks and have to change along with them.
bool NBattlePassData::HasTaskCompletedOrNewTask() const {
    if (!NBattlePassHelper::IsActivityOpen() || NBattlePassHelper::GetBattlePassMode() != BattlePassMode::Quest ||
        IsFirstRound())
        return false;
    const auto isCompleted = [this](const auto& task) { return IsTaskCompleted(task.first); };
    return std::any_of(_timedTasks.begin(), _timedTasks.end(), isCompleted) ||
           std::any_of(_normalTasks.begin(), _normalTasks.end(), isCompleted) || CountDownForTimedTask() == 0 ||
           (FreeNormalTasks() > 0 && (_isBoughtCredit || DueNormalTasks() > 0));
}

// Tasks: their progress ------------------------------------------------------------------------------------------

void NBattlePassData::TriggerTaskProgress(std::string_view target, std::string_view targetParam1,
                                          std::string_view targetParam2, int count, int conditionLevelPass) {
    // Adds count to each held task that the event fits. Progress may run past the goal, since
    // IsTaskCompleted asks for at least the target.
    if (_state != State::OPEN || count == 0) return;
    for (Tasks* tasks : {&_normalTasks, &_timedTasks})
        for (auto& [id, progress] : *tasks) {
            const Quest quest = NTableManager::GetBattlePassQuestByID(id);
            // A negative conditionLevelPass fits any quest; otherwise it must equal the value in
            // the quest's row.
            if (!quest || (conditionLevelPass >= 0 && quest->ConditionLevelPass != conditionLevelPass)) continue;
            if (MatchTaskTarget(quest, target, targetParam1, targetParam2)) progress += count;
        }
    // Pieces leave the board in nearly each frame. They are written with the end of the level, or of the game.
    if (target != NBattlePassHelper::BP_QUEST_ELE_REMOVE) NotifyDataChange();
}

bool NBattlePassData::MatchTaskTarget(Quest task, std::string_view target, std::string_view targetParam1,
                                      std::string_view targetParam2) {
    const std::string_view wanted = task->TargetParam;
    if (task->Target != target || targetParam1.empty()) return false;  // some pieces have no colour
    // Compared as a whole, because a search would find level "1" in "10" as well.
    if (target == NBattlePassHelper::BP_QUEST_LEVEL_PASS) return wanted == targetParam1;
    // Searched as one text, so "a" counts for a quest that wants "a;b".
    if (target != NBattlePassHelper::BP_QUEST_BOOSTER_COMBO) return wanted.find(targetParam1) != wanted.npos;

    // A combination fits in either order: "a;b" is met by a with b and by b with a. A parameter
    // that does not have exactly two parts is never met.
    const auto pair = Split(wanted, ';');
    return pair.size() == 2 && ((pair[0] == targetParam1 && pair[1] == targetParam2) ||
                                (pair[0] == targetParam2 && pair[1] == targetParam1));
}

// Tasks: for developers ------------------------------------------------------------------------------------------

void NBattlePassData::DebugClearTasks() {
    // Resets the progress but keeps the tasks and their refresh times.
    for (Tasks* tasks : {&_normalTasks, &_timedTasks})
        for (auto& [id, progress] : *tasks) Store(progress, 0);
}

void NBattlePassData::DebugAddScore(int taskId, int progress) {
    if (const auto task = FindTask(taskId)) Store(*task, *task + progress);
}

void NBattlePassData::DebugFinishTask(int taskId) {
    const Quest quest = NTableManager::GetBattlePassQuestByID(taskId);
    // Sets the progress to exactly the target. The points come with the next TryRefreshTasks, as
    // for a task that was really finished.
    if (const auto task = FindTask(taskId); task && quest) Store(*task, quest->TargetNum);
}

std::string NBattlePassData::CurrentTasksStr() const {
    // Lists each task as (id: progress), the normal ones first and then the timed ones.
    const auto list = [](const Tasks& tasks) {
        std::string text;
        for (const auto& [id, progress] : tasks) text += "(" + NumberText(id) + ": " + NumberText(progress) + "),";
        return text;
    };
    return "普通: " + list(_normalTasks) + "; 限时: " + list(_timedTasks);
}
