/*
 * Works out the rounds of the map from the event's first day and the offsets in the map's table,
 * and how many seconds each has left. With a login the refresh clock decides; without one, the
 * start and end stamps do that UpdateOpenStartTime has put into the score data by the local stable
 * clock. The stamps are stored in the order of Rounds(), so the same index serves both ways.
 */
#include "events/explore/map/NMapExploreScoreHelper.h"

#include <algorithm>

#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/framework/NActivityHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/ExploreTables.h"
#include "userdata/NUserData.h"
#include "userdata/explore/NMapExploreEventData.h"
#include "userdata/explore/NMapExploreScoreData.h"

using Event = NMapExploreEventHelper;

NMapExploreScoreData& NMapExploreScoreHelper::MapExploreScoreData() {
    return NGameRuntime::UserData()->MapExploreScoreData();
}

std::vector<TableRow<NTableMapPointTask>> NMapExploreScoreHelper::GetMapPointTaskEntry(int mapExploreId, int round) {
    std::vector<TableRow<NTableMapPointTask>> targets;
    for (const auto& target : NTableManager::GetMapPointTask().entries())
        if (target.MapExploreId == mapExploreId && target.Round == round) targets.push_back(target);
    return targets;
}

// --- When they run --------------------------------------------------------------------------------------------------

std::vector<NMapExploreScoreHelper::Round> NMapExploreScoreHelper::Rounds() {
    std::vector<Round> rounds;
    const auto map = Event::EventData().State() == EventState::Close ? nullptr : Event::Config();
    if (!map) return rounds;
    const DateTime first = NActivityHelper::GetLoopActivityStartDateByUniqueId(Event::EventData().UniqueId());
    // With a first day of 1 March, an offset of 3 and 4 days, the round starts on 4 March and ends
    // as 8 March begins. An entry with a negative offset or without days is left out, but the
    // numbers still follow the table: if the first of two is skipped, the list holds one round, at
    // index 0, with number 2.
    for (int i = 0; i < map->PointTaskRoundStartCount; ++i) {
        const int after = map->GetPointTaskRoundStartByIndex(i), days = map->GetPointTaskRoundDurationByIndex(i);
        const DateTime start = first.AddDays(after);
        if (after >= 0 && days > 0)
            rounds.push_back({i + 1, NTimeUtils::TimeToDateInt(start), start, start.AddDays(days)});
    }
    return rounds;
}

// Negative once the date is past; the callers clamp that or store it as a stamp that lies behind.
static int SecondsFrom(const DateTime& now, const DateTime& date) {
    return static_cast<int>((date - now).TotalSeconds());
}

// Without a connection the device's clock may be anything: then the times count that were noted when there was one.
int NMapExploreScoreHelper::SecondsLeft(size_t round) {
    if (NGameRuntime::Instance()->HasLoggedIn()) {
        // `round` must be an index into the present Rounds(), as at() throws beyond its end.
        // Without a login an index that has no stamps gives 0 instead.
        const Round found = Rounds().at(round);
        const DateTime now = NTimeUtils::GetNormalRefreshTime();
        return found.start < now ? std::max(SecondsFrom(now, found.end), 0) : 0;
    }
    const auto& data = MapExploreScoreData();
    const int now = NTimeUtils::GetLocalStableTime();
    const bool isKnown = round < data.StableStartTime().size() && round < data.StableEndTime().size();
    return isKnown && data.StableStartTime()[round] < now ? std::max(data.StableEndTime()[round] - now, 0) : 0;
}

int NMapExploreScoreHelper::GetCountDownTime() {
    const auto& data = MapExploreScoreData();
    const auto rounds = Rounds();
    // Looked up by number, since skipped entries make number and index drift apart. The index is
    // formed only if the round was found.
    const auto round = std::ranges::find(rounds, data.Round(), &Round::number);
    const bool isIn = data.GetEventState() == NMapExploreScoreData::EventState::RUNNING && round != rounds.end();
    return isIn ? SecondsLeft(static_cast<size_t>(round - rounds.begin())) : 0;
}

void NMapExploreScoreHelper::UpdateOpenStartTime() {
    std::vector<int> starts, ends;
    const int stable = NTimeUtils::GetLocalStableTime();
    const DateTime now = NTimeUtils::GetNormalRefreshTime();
    for (const Round& round : Rounds()) {
        // If the stable clock shows 1000 and the round starts in an hour, its stamp is 4600. A
        // round that is over gets an end below 1000, which SecondsLeft turns into 0.
        starts.push_back(stable + SecondsFrom(now, round.start));
        ends.push_back(stable + SecondsFrom(now, round.end));
    }
    auto& data = MapExploreScoreData();
    // Clocks differ by a second or two each time: that is no reason to save.
    constexpr int same = 60;
    // Stamps that moved from 4600 to 4602 are left alone, while 4660 is saved. Lists of different
    // length are never equal, so a round added or dropped is saved, too.
    if (std::ranges::equal(starts, data.StableStartTime(), [](int a, int b) { return std::abs(a - b) < same; }) &&
        std::ranges::equal(ends, data.StableEndTime(), [](int a, int b) { return std::abs(a - b) < same; }))
        return;
    data.UpdateStableOpenTime(starts, ends);
}
