/*
 * Checks the server's calendar of events in two ways. The first test walks through a year day by
 * day, collects what runs, and makes sure that events sharing a place on the screen don't meet and
 * that each listed event gets its turn. The second compares single runs with fixed dates. Both
 * count in seconds since 1970 and ask for a span of one second, which yields what is running at
 * that moment.
 */
#include <gtest/gtest.h>
#include <map>
#include <set>

#include "core/time/DateTime.h"
#include "engine/base/Contains.h"
#include "server/ServerCalendar.h"
#include "tables/EventTables.h"
#include "tables/SetRows.h"

// Days begin at five in the morning, so Day(1970, 1, 1) is 18000 and not 0.
static long long Day(int year, int month, int day) {
    return static_cast<long long>((DateTime(year, month, day, 5) - DateTime(1970, 1, 1)).TotalSeconds());
}

TEST(ServerCalendarTest, AYearHasRoomForFourEventsAtATime) {
    enum Place { Season, Journey, Contest, Small, Elsewhere };
    // Ties each event to its place and to the type it must have in the table. An event that is
    // missing here fails the first test.
    const struct {
        std::vector<int> events;
        Place place;
        const char* type;
    } kinds[] = {
        {{6, 38, 39}, Season, "battle_pass"},
        {{0}, Journey, "festival"},
        {{21}, Journey, "house_return"},
        {{19, 40}, Journey, "map_explore"},
        {{34, 41, 42, 43, 44}, Contest, "tournament"},
        {{13}, Contest, "beat_level_race"},
        {{9}, Contest, "weekly_challenge"},
        {{31, 35, 36, 37}, Small, "beat_level"},
        {{4}, Small, "juice"},
        {{11}, Small, "snack_bar"},
        {{12}, Small, "monopoly"},
        {{18}, Small, "extra_level"},
        {{14}, Small, "bake_cake"},
        {{10}, Small, "weekend_reward"},
        {{15, 16}, Small, "brand_tournament"},
        {{17}, Small, "brand_treasure_chest"},
        {{24}, Small, "review"},
        {{32, 33, 45, 46, 47, 48}, Elsewhere, "constant_win"},
        {{20}, Elsewhere, "total_recharge"},
        {{22}, Elsewhere, "all_pass_tournament"},
    };
    // Festivals are event 0 and are added by hand to what the calendar returns. Each runs up to
    // its end but not on it. The first began before the year, so it covers the opening days.
    const std::pair<long long, long long> festivals[] = {{Day(2026, 12, 1), Day(2027, 1, 11)},
                                                         {Day(2027, 3, 15), Day(2027, 4, 26)},
                                                         {Day(2027, 10, 4), Day(2027, 11, 15)},
                                                         {Day(2027, 11, 29), Day(2028, 1, 10)}};
    std::set<int> seen;
    for (long long day = Day(2027, 1, 4); day < Day(2028, 1, 10); day += 86'400) {
        std::vector<int> events;
        for (const ServerRun& run : ServerCalendar::Runs(day, day + 1)) events.push_back(run.event);
        for (const auto& [start, end] : festivals)
            if (start <= day && day < end) events.push_back(0);
        std::map<Place, int> places;
        std::set<std::string> types;
        for (const int event : events) {
            const auto kind =
                std::ranges::find_if(kinds, [&](const auto& each) { return Contains(each.events, event); });
            ASSERT_NE(kind, std::end(kinds)) << event;
            // Two events of one type on the same day fail even in Elsewhere, where places aren't
            // limited.
            EXPECT_TRUE(types.insert(kind->type).second) << kind->type << " runs twice";
            // The count is raised before the comparison, so the second event in a place makes it 2
            // and fails.
            EXPECT_TRUE(++places[kind->place] == 1 || kind->place == Elsewhere) << kind->type << " has no place";
        }
        // These three must keep out of the festivals altogether; 14 has a different place, so the
        // count above wouldn't notice.
        for (const int other : {14, 20, 21}) EXPECT_FALSE(Contains(events, 0) && Contains(events, other)) << other;
        // Contest and Small may not stand empty on a single day, while Season and Journey may.
        EXPECT_TRUE(places[Contest] && places[Small]);
        // Stops at the first bad day and prints its date and events, instead of repeating the
        // failure for the rest of the year.
        if (testing::Test::HasFailure())
            FAIL() << DateTime(1970, 1, 1).AddSeconds(day).ToText() << testing::PrintToString(events);
        seen.insert(events.begin(), events.end());
    }
    LoadGameRows("event");
    for (const auto& kind : kinds)
        for (const int event : kind.events) {
            EXPECT_TRUE(seen.contains(event)) << event << " never runs";
            const auto row = NTableManager::GetEventByID(event);
            // An event without a row passes; one with a row must agree in type.
            EXPECT_TRUE(!row || (row->Type == kind.type && row->EventType == 0)) << event << " by the table";
        }
}

TEST(ServerCalendarTest, WhatTakesTurnsComesOnItsDates) {
    // Event 21 is listed for two years: its start moves from 25 to 24 January, 364 days later, so
    // it stays a Monday, and both runs last 35 days.
    const struct {
        int event;
        long long start, end;
    } runs[] = {
        {6, Day(2027, 1, 6), Day(2027, 2, 2)},    {38, Day(2027, 2, 3), Day(2027, 3, 2)},
        {34, Day(2027, 1, 18), Day(2027, 1, 22)}, {43, Day(2027, 1, 15), Day(2027, 1, 18)},
        {41, Day(2027, 4, 9), Day(2027, 4, 12)},  {42, Day(2027, 12, 17), Day(2027, 12, 20)},
        {4, Day(2027, 1, 12), Day(2027, 1, 16)},  {14, Day(2027, 1, 26), Day(2027, 1, 30)},
        {11, Day(2027, 3, 23), Day(2027, 3, 27)}, {24, Day(2027, 12, 28), Day(2028, 1, 1)},
        {21, Day(2027, 1, 25), Day(2027, 3, 1)},  {21, Day(2028, 1, 24), Day(2028, 2, 28)},
        {20, Day(2027, 1, 21), Day(2027, 1, 28)},
    };
    for (const auto& [event, start, end] : runs) {
        // Asks for the first second of the run only. A run starting later wouldn't be found, and
        // one starting earlier fails the comparison of the starts.
        const auto all = ServerCalendar::Runs(start, start + 1);
        const auto run = std::ranges::find(all, event, &ServerRun::event);
        ASSERT_NE(run, all.end()) << event;
        EXPECT_EQ(run->start, start) << event;
        EXPECT_EQ(run->end, end) << event;
    }
}
