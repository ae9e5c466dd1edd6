/*
 * Settles the rolls of the dice board ahead of their display. AutoRoll uses up the stored rolls;
 * for each, GenerateResult moves the position, lap and gem pool, queues the results and calls
 * itself for free extra rolls. TakeResult later hands out the results, oldest first. The position
 * can therefore be ahead of what has been taken from the queue, and the queue is saved with it so
 * that results still waiting are not lost.
 */
#include "userdata/explore/NMonopolyData.h"

#include "analytics/EventRecords.h"
#include "core/bus/DebugSetValue.h"
#include "core/bus/NEventManager.h"
#include "core/numbers/RandomUtils.h"
#include "core/records/JsonObject.h"
#include "engine/base/Log.h"
#include "events/explore/dice/NMonopolyHelper.h"
#include "events/framework/NActivityHelper.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ExploreTables.h"

DESCRIBE(NMonopolyData) {
    SAVED(_itemCellList);
    SAVED(_currentPos);
    SAVED(_movedCount);
    SAVED(_gemsInPool);
    SAVED(_lap);
    SAVED(_rewardLap);
    SAVED(_fixStepIndex);
    SAVED(_id);
    SAVED(_eventId);
    SAVED(_autoDiceTimes);
    SAVED(_isFirstOpen);
    SAVED(_diceCount);
    SAVED_NAME(_state, State::CLOSE);
}

using Board = NMonopolyHelper;
using ResultType = MonopolyResult::ResultType;

// --- In the save ----------------------------------------------------------------------------------------------------

JsonNode NMonopolyData::ToJson() const {
    JsonNode json = UserRecord::ToJson();
    // The queue is not among the described fields and is added by hand. When it is empty, the key
    // is left out.
    if (_resultQueue.empty()) return json;
    JsonNode results = JsonNode::Array();
    for (const auto& result : _resultQueue)
        results.Add(JsonObject({{"param1", result.param1},
                                {"param2", result.param2},
                                {"resultType", ToText(result.resultType)},
                                {"currentLap", result.currentLap},
                                {"isAgain", result.isAgain}}));
    json.Add("_resultQueue", std::move(results));
    return json;
}

bool NMonopolyData::FromJson(const JsonNode& json) {
    // An empty queue has no key in the save, so without this the old results would remain after
    // loading.
    _resultQueue.clear();
    for (const JsonNode& saved : json["_resultQueue"].Nodes()) {
        MonopolyResult result{.param1 = static_cast<int>(saved["param1"].Integer()),
                              .param2 = static_cast<int>(saved["param2"].Integer()),
                              .currentLap = static_cast<int>(saved["currentLap"].Integer()),
                              .isAgain = saved["isAgain"].Bool()};
        // A result whose type cannot be read is dropped with a warning; the others are still
        // loaded.
        if (ParseExact(saved["resultType"].Text(), result.resultType))
            _resultQueue.push_back(result);
        else
            LogWarning("[Monopoly] a result of no known type was saved: {0}", saved["resultType"].Text());
    }
    return UserRecord::FromJson(json);
}

void NMonopolyData::Open(int id, bool isNew, int eventId) {
    _id = id;
    _state = State::OPEN;
    // A run that is resumed keeps its position, rolls and waiting results; only the id and the
    // state are set.
    if (isNew) {
        _eventId = eventId;
        _currentPos = _movedCount = _gemsInPool = _lap = _rewardLap = _diceCount = 0;
        // Makes Roll draw a script anew for this run.
        _fixStepIndex = -1;
        _isFirstOpen = true;
        _resultQueue.clear();
        _itemCellList.clear();
        SetAutoDiceTimes(1);  // the first one is free
    }
    LogInfo("Monopoly Open id={0} isNew={1}", id, isNew ? "True" : "False");
    NotifyDataChange();
}

// --- Rolling --------------------------------------------------------------------------------------------------------

void NMonopolyData::SetAutoDiceTimes(int count) {
    Store(_autoDiceTimes, count);
    NEventManager::Instance()->Send(DebugSetValue::Create("大富翁骰子剩余次数", NumberText(count)));
}

// The first rolls follow a script, the others end on cells with a higher weight more often.
int NMonopolyData::Roll(int from) {
    // The exchange sets the forced number back to 0, so it holds for one roll only.
    if (const int forced = std::exchange(debugDiceNum, 0); forced > 0) return forced;
    if (_movedCount < Board::GetFixedStepsCount()) {
        if (_fixStepIndex < 0) _fixStepIndex = Random::Range(0, 3);
        // Rows count from 1: with no roll made yet, row 1 is read. Free rolls do not raise
        // _movedCount, so a free roll after the second paid one reads row 3, and so does the third
        // paid roll. A missing row falls through to chance.
        if (const auto row = NTableManager::GetMonopolyStepsByID(_movedCount + 1))
            return row->GetPointsByIndex(_fixStepIndex);
    }
    // The index starts at 0 and a roll at 1.
    return GameUtils::RandomIndexByWeight(Board::GetNextSixWeight(from, _gemsInPool)) + 1;
}

void NMonopolyData::AddResult(ResultType type, int param1, int param2, bool isAgain) {
    _resultQueue.push_back({type, param1, param2, _lap, isAgain});
}

void NMonopolyData::GenerateResult(int from, ResultType type, bool debug) {
    const int cells = Board::GetMonopolyMaxPos();
    // The remainder below would divide by zero.
    if (cells == 0) return LogError("[Monopoly] the board has no cells");
    const bool isAgain = type != ResultType::AutoDice;
    // On 40 cells, a 5 from cell 38 gives 43 % 40 = 3. Roll has to come before _movedCount is
    // raised, because it picks the script row by the rolls made so far.
    const int to = (from + Roll(from)) % cells;
    if (!isAgain) ++_movedCount;
    // A smaller position means that the plane has passed the start, so this must be compared
    // before _currentPos is changed. At the highest lap the plane still goes round but the count
    // stays.
    if (to < _currentPos && _lap < Board::GetMonolopyMaxLap()) {
        ++_lap;
        if (!debug)
            NEventManager::Instance()->Send(AchievementAction{.type = EAchievementType::Monopoly_Circles,
                                                              .prama1 = NumberText(_eventId),
                                                              .count = 1,
                                                              .notify = true});
    }
    // Queued after the lap has been raised, so a roll that passes the start carries the new lap.
    if (!debug) AddResult(type, from, to, isAgain);
    _currentPos = to;
    // Free rolls fill the pool as well, and the gems of this roll are in before a pool cell is
    // paid: 20 in the pool and 5 per roll pay out 25.
    _gemsInPool += NGameRuntime::GameConfig()->MonopolyDiceToGem;

    const auto cell = Board::CellTypeAt(to);
    // The position is already stored, so the extra roll starts from this cell. Test rolls stop
    // here, which leaves one landing per try.
    if (cell == Board::CellType::Again && !debug) GenerateResult(to, ResultType::AgainDice);
    if (cell == Board::CellType::Pool) {
        if (!debug) AddResult(ResultType::Pool, _gemsInPool, 0, isAgain);
        _gemsInPool = 0;
    }
    if (cell == Board::CellType::Random) {
        const auto event = NTableManager::GetMonopolyRandomEventByID(Board::GetRandomEventId());
        if (!event) return LogError("[Monopoly] there are no random events");
        // Queued in test rolls as well, because TestCellWeight counts these entries. It comes
        // before the extra roll so that the event is taken from the queue first.
        AddResult(ResultType::RandomEvent, event->Id, to, isAgain);
        if (!debug && Board::IsAgain(event)) GenerateResult(to, ResultType::RandomAgainDice);
    }
    NotifyDataChange();
}

void NMonopolyData::AutoRoll() {
    const int firstLap = _lap;
    // _currentPos is read anew for each roll, so the rolls join into one path. _diceCount grows
    // only by these, not by the free ones inside GenerateResult.
    for (int made = 0; made < _autoDiceTimes; ++made, ++_diceCount) GenerateResult(_currentPos, ResultType::AutoDice);
    if (const int event = NActivityHelper::GetRunningActivitiesWithTag(Board::activityTag); event > 0)
        NEventManager::Instance()->Send(NGB_MonopolyEnter{.stage = _currentPos,
                                                          .useSteps = _diceCount,
                                                          .process = _lap,
                                                          .result = _lap > firstLap,
                                                          .flag = Format("{0}_{1}", _id, _lap),
                                                          .act_type = NumberText(event)});
    SetAutoDiceTimes(0);
}

std::optional<MonopolyResult> NMonopolyData::TakeResult() {
    if (_resultQueue.empty()) return {};
    // Copied first, since pop_front destroys the element.
    const MonopolyResult oldest = _resultQueue.front();
    _resultQueue.pop_front();
    NotifyDataChange();
    return oldest;
}

int NMonopolyData::AddItemCell(int cellPos) {
    _itemCellList.push_back(cellPos);
    // The group is looked for with the new cell already in the list. The cells of a complete group
    // are then taken out, one copy of each, so they cannot complete it again.
    const int group = Board::GetGroundId(_itemCellList);
    for (const int cell : Board::GetPatterns(group))
        if (const auto held = std::ranges::find(_itemCellList, cell); held != _itemCellList.end())
            _itemCellList.erase(held);
    NotifyDataChange();
    return group;
}

// Everything is as before afterwards.
std::string NMonopolyData::TestCellWeight(int cellPos, int gemInPool, int times) {
    const auto queue = std::exchange(_resultQueue, {});
    // With 100 rolls counted as made, a script of up to 100 steps is over and chance decides.
    const int pos = _currentPos, moved = std::exchange(_movedCount, 100), gems = _gemsInPool, lap = _lap;
    OrderedMap<int, int> ends, events;
    for (int i = 0; i < times; ++i) {
        // Each try starts from the same cell and pool, because the weights depend on both.
        _currentPos = cellPos, _gemsInPool = gemInPool;
        GenerateResult(cellPos, ResultType::AutoDice, true);
        ++ends[_currentPos];
        _lap = lap;
    }
    // Test rolls queue nothing but random events, so param1 is an event id here.
    for (const auto& result : _resultQueue) ++events[result.param1];
    _resultQueue = queue, _currentPos = pos, _movedCount = moved, _gemsInPool = gems;

    std::string text;
    for (const auto& [cell, count] : ends) text += Format(" {0}次落在格子{1}上 ", count, cell + 1);
    if (!events.IsEmpty()) text += "\n随机事件分布如下：";
    for (const auto& [event, count] : events) text += Format("(eventId {0}, 次数 {1})  ", event, count);
    return text;
}
