/*
 * Answers questions about the event from two sources: the player's saved data and the table row
 * that this data points to. It keeps no state of its own, so an answer can change as soon as the
 * data does. The step functions build on WinsUntil, which holds the range checks and gives 0 for a
 * missing row.
 */
#include "events/mini/beatlevel/NBeatLevelHelper.h"

#include "core/time/NTimeUtils.h"
#include "events/framework/NActivityHelper.h"
#include "events/framework/NCalenderLogic.h"
#include "events/mini/beginner/NBeginnerEventHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/MiniEventTables.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NBeatLevelData.h"

static constexpr int steps = NTableBeatLevel::Entry::LevelNumCount;

NBeatLevelData& NBeatLevelHelper::BeatLevelData() { return NGameRuntime::UserData()->beatLevelData(); }

TableRow<NTableBeatLevel> NBeatLevelHelper::GetCurBeatLevelEntry() {
    return NTableManager::GetBeatLevelByID(BeatLevelData().beatLevelId());
}

// Its run ------------------------------------------------------------------------------------------------------------

bool NBeatLevelHelper::IsActivityOpen() { return BeatLevelData().state() == NBeatLevelData::State::OPEN; }

int NBeatLevelHelper::GetBeatLevelUniqueId() { return IsActivityOpen() ? BeatLevelData().id() : -1; }

int NBeatLevelHelper::ActivityCountDown() {
    const auto& data = BeatLevelData();
    // A limited run carries its own end and may give a negative number here. Other runs, save for
    // the newer kind, follow the calendar.
    if (data.isLimitTime()) return data.endTime() - NTimeUtils::StableServerTime();
    if (GetBeatLevelType() == "newer") return 0;
    return NActivityHelper::GetActivityEndCountdown(data.eventId() < 1 ? OLD_GROUP_BEAT_LEVEL_EVENT_ID
                                                                       : data.eventId());
}

bool NBeatLevelHelper::IsEventBeatLevel() {
    const auto row = GetCurBeatLevelEntry();
    // False for runs that end by themselves; CheckState in the logic then leaves an open one
    // alone.
    return row && !BeatLevelData().isLimitTime() && (row->Type != "newer" || NGameTableTools::IsSupportBeginnerEvent());
}

bool NBeatLevelHelper::IsBeatLevelNewerOpen() {
    return NGameRuntime::Feature()->IsBeatLevelNewer == 1 && !NGameTableTools::IsSupportBeginnerEvent();
}

// Its kind -----------------------------------------------------------------------------------------------------------

std::string NBeatLevelHelper::GetBeatLevelType() {
    const auto row = GetCurBeatLevelEntry();
    return row ? ToLower(row->Type) : "";
}

bool NBeatLevelHelper::IsFlowerFive(bool includeReskin) {
    const std::string type = GetBeatLevelType();
    return type == "flower_five" || (includeReskin && type == "flower_five_reskin");
}

bool NBeatLevelHelper::IsFlower() {
    const std::string type = GetBeatLevelType();
    return type == "flower" || type == "flower_reskin" || type == "flower_reskin_trove";
}

// Its steps ----------------------------------------------------------------------------------------------------------

int NBeatLevelHelper::WinsUntil(int index) {
    const auto row = GetCurBeatLevelEntry();
    return row && index >= 0 && index < steps ? std::max(row->GetLevelNumByIndex(index), 0) : 0;
}

// The table's counts are running totals, so the last one above 0 is the answer, not their sum: 3,
// 8, 15, 0 gives 15.
int NBeatLevelHelper::GetBeatLevelTotalCount() {
    int total = 0;
    for (int i = 0; i < steps; ++i)
        if (WinsUntil(i) > 0) total = WinsUntil(i);
    return total;
}

// Finds the first used step whose total is at least the given wins. With totals 3, 8, 15, 3 wins
// give step 0, 4 wins give step 1, and 20 wins stay on step 2.
int NBeatLevelHelper::GetBeatLevelIndex(int passLevelNum) {
    if (!GetCurBeatLevelEntry()) return -1;
    int last = 0;
    for (int i = 0; i < steps; ++i) {
        if (WinsUntil(i) == 0) continue;
        last = i;
        if (WinsUntil(i) >= passLevelNum) break;
    }
    return last;
}

int NBeatLevelHelper::GetBeatLevelChestId(int index) {
    const auto row = GetCurBeatLevelEntry();
    return row && index >= 0 && index < steps ? row->GetRewardByIndex(index) : 0;
}

// Moves on as soon as a step is complete, if another follows: with totals 3, 8, 15, 3 wins give
// step 1, but 15 wins stay on step 2. Without a row it is -1.
int NBeatLevelHelper::CurrentStep() {
    const int step = GetBeatLevelIndex(BeatLevelData().passNum());
    return ReachRewardCount(step) && WinsUntil(step + 1) > 0 ? step + 1 : step;
}

// An unused or outlying index has a total of 0 and so counts as reached while the row exists.
bool NBeatLevelHelper::ReachRewardCount(int index) {
    return GetCurBeatLevelEntry() && BeatLevelData().passNum() >= WinsUntil(index);
}

// Without a row the total is 0, which counts as finished too.
bool NBeatLevelHelper::IsFinished() { return BeatLevelData().passNum() >= GetBeatLevelTotalCount(); }

// Its rows in the calendar -------------------------------------------------------------------------------------------

std::string NBeatLevelHelper::GetFlowerTypeBiString() {
    return NumberText(NBeginnerEventHelper::isBeginnerEventFinished()
                          ? NGameTableTools::GetBeatLevelEventId(BeatLevelData().beatLevelId())
                          : NGameTableTools::GetBeginnerFlowerEventId());
}

int NBeatLevelHelper::GetRegressCalenderEventId() {
    const auto back = NTableManager::GetEventByID(NGameRuntime::GameConfig()->PlayerBackEventId);
    if (!back) return 0;
    // The twin is this event's row of type 0 with the same parameter as the one for returning
    // players, so both lead to the same steps.
    for (const auto& event : NTableManager::GetEvent().entries())
        if (event.Type == activityTag && event.EventType == 0 && event.EventParam == back->EventParam) return event.Id;
    return 0;
}

void NBeatLevelHelper::FixCalenderEventTriggered() {
    if (const auto calendar = NGameRuntime::GetLogic<NCalenderLogic>()) calendar->TryAgain(activityTag);
}
