#include "server/ServerCalendar.h"

#include <algorithm>

#include "core/records/JsonObject.h"
#include "core/time/DateTime.h"
#include "engine/base/Text.h"

static const ServerFeature::Listed<ServerCalendar> listed;

// --- The rules ------------------------------------------------------------------------------------------------------
// Game days, which begin at 05:00 UTC, counted from 1970. An event runs up to the start of its last day.

static int DayOf(int year, int month, int day) {
    return static_cast<int>((DateTime(year, month, day) - DateTime(1970, 1, 1)).TotalDays());
}
static DateTime DateOf(int day) { return DateTime(1970, 1, 1).AddDays(day); }

static constexpr int Mon = 0, Tue = 1, Wed = 2, Thu = 3, Fri = 4, Sat = 5;
static constexpr int W1 = 0, W2 = 7, W3 = 14, W4 = 21, Next = 28;  // the rotation, and the next one's first week
static const int firstRotation = DayOf(2027, 1, 4);

enum Starter { Calendar, CalendarSmall, Ranks };  // who tells the game
static const struct {
    int from, to;
    Starter starter;
    std::vector<int> events;  // in turn, one each rotation
} rotation[] = {
    // Seasons
    {W1 + Wed, Next + Tue, Calendar, {6, 38, 39}},
    // Contests: cups, the level race, the weekend challenge, races
    {W1 + Mon, W1 + Fri, Ranks, {34}},
    {W1 + Fri, W2 + Mon, Calendar, {9}},
    {W2 + Mon, W2 + Fri, Calendar, {13}},
    {W2 + Fri, W3 + Mon, Ranks, {41}},
    {W3 + Mon, W3 + Fri, Ranks, {34}},
    {W3 + Fri, W4 + Mon, Calendar, {9}},
    {W4 + Mon, W4 + Fri, Ranks, {44}},
    {W4 + Fri, Next + Mon, Ranks, {41}},
    // Small events: flowers, kitchens, dice and sketchbook, cakes. On weekends presents, and what teams play for
    {W1 + Tue, W1 + Sat, CalendarSmall, {31, 36, 37, 35}},
    {W1 + Sat, W2 + Tue, CalendarSmall, {10}},
    {W2 + Tue, W2 + Sat, CalendarSmall, {4, 11}},
    {W2 + Sat, W3 + Tue, Ranks, {16}},
    {W3 + Tue, W3 + Sat, CalendarSmall, {12, 18}},
    {W3 + Sat, W4 + Tue, Ranks, {15}},
    {W4 + Tue, W4 + Sat, CalendarSmall, {14}},
    {W4 + Sat, Next + Tue, Ranks, {17}},
    // Winning streaks
    {W1 + Mon, W1 + Fri, Calendar, {32}},
    {W1 + Fri, W2 + Mon, Calendar, {33}},
    {W2 + Mon, W2 + Fri, Calendar, {45}},
    {W2 + Fri, W3 + Mon, Calendar, {48}},
    {W3 + Mon, W3 + Fri, Calendar, {46}},
    {W3 + Fri, W4 + Mon, Calendar, {33}},
    {W4 + Mon, W4 + Fri, Calendar, {47}},
    {W4 + Fri, Next + Mon, Calendar, {48}},
    // Thanks for purchases
    {W3 + Thu, W4 + Thu, Calendar, {20}},
    // The Masters' League
    {W1 + Mon, W2 + Mon, Ranks, {22}},
    {W2 + Mon, W3 + Mon, Ranks, {22}},
    {W3 + Mon, W4 + Mon, Ranks, {22}},
    {W4 + Mon, Next + Mon, Ranks, {22}},
};

// Each year on the Mondays nearest to these dates.
namespace {
struct Yearly {
    int event, month, day, endMonth, endDay;
};
struct Days {
    int from, to;
};
}  // namespace
static constexpr Yearly journeys[] = {
    {21, 1, 25, 3, 1},   // harvest is back
    {19, 5, 10, 6, 7},   // the orchard
    {40, 6, 21, 7, 19},  // the river
    {19, 8, 2, 8, 30},  {40, 8, 30, 9, 27},
};
static constexpr Yearly festivals[] = {{0, 12, 1, 1, 11}, {0, 3, 15, 4, 26}, {0, 10, 4, 11, 15}};
static constexpr int festivalSaleDays = 8;  // after its end

// What an event of the rotation gives way to at that time; 0: to nothing.
static int Instead(int event, int turn, int from, int to);

// --- Working them out -----------------------------------------------------------------------------------------------

static int NearestMonday(int year, int month, int day) {
    return (DayOf(year, month, day) + 6) / 7 * 7 - 3;  // the first day of 1970 was a Thursday
}

static Days DaysOf(const Yearly& rule, int year) {
    return {NearestMonday(year, rule.month, rule.day),
            NearestMonday(year + (rule.endMonth < rule.month), rule.endMonth, rule.endDay)};
}

static bool IsBesideFestival(int from, int to, int daysAfter = 0) {
    const int year = DateOf(from).Year();
    for (const Yearly& festival : festivals)
        for (const int start : {year - 1, year})
            if (const Days days = DaysOf(festival, start); from < days.to + daysAfter && to > days.from) return true;
    return false;
}

static int Instead(int event, int turn, int from, int to) {
    const DateTime date = DateOf(from);
    switch (event) {
        case 41:  // the great race is one of reindeer before Christmas, and one in the snow after it
            return date.Month() >= 11 ? 42 : date.Month() <= 3 ? 43 : 41;
        case 14:  // cakes: the year's last ones make way for its review, those near a festival for the other kitchen
            if (DateOf(from + Next).Year() > date.Year()) return 24;
            return IsBesideFestival(from, to, festivalSaleDays) ? (turn % 2 == 0 ? 11 : 4) : 14;
        case 20:
            return IsBesideFestival(from, to) ? 0 : 20;
        default:
            return event;
    }
}

static constexpr int secondsOfDay = 86'400, dayStart = 5 * 3600;

std::vector<ServerRun> ServerCalendar::Runs(long long from, long long until) {
    std::vector<ServerRun> runs;
    const auto add = [&](int event, Starter starter, int first, int last) {
        const ServerRun run{event, starter == CalendarSmall ? 2 : 0, starter == Ranks,
                            first * 1LL * secondsOfDay + dayStart, last * 1LL * secondsOfDay + dayStart};
        if (event && run.start < until && run.end > from) runs.push_back(run);
    };
    const int firstDay = static_cast<int>(from / secondsOfDay) - 1, lastDay = static_cast<int>(until / secondsOfDay);
    const int firstTurn = (firstDay + 7000 * Next - firstRotation) / Next - 7000 - 1;  // a season reaches into the next
    for (int turn = firstTurn, start; (start = firstRotation + turn * Next) <= lastDay; ++turn)
        for (const auto& rule : rotation) {
            const int count = static_cast<int>(rule.events.size()), index = (turn % count + count) % count;
            const int first = start + rule.from, last = start + rule.to;
            add(Instead(rule.events[index], turn, first, last), rule.starter, first, last);
        }
    for (int year = DateOf(firstDay).Year(); year <= DateOf(lastDay).Year(); ++year)
        for (const Yearly& rule : journeys) {
            const Days days = DaysOf(rule, year);
            add(rule.event, Calendar, days.from, days.to);
        }
    std::ranges::stable_sort(runs, {}, &ServerRun::start);
    return runs;
}

std::optional<ServerRun> ServerCalendar::RunOf(int event) const {
    const long long day = (server.Now() - dayStart) / secondsOfDay;
    if (day != std::exchange(today, day)) runsOfToday = Runs(server.Now(), server.Now() + 1);
    const auto run = std::ranges::find(runsOfToday, event, &ServerRun::event);
    return run == runsOfToday.end() ? std::nullopt : std::optional(*run);
}

// --- Telling them ---------------------------------------------------------------------------------------------------

ServerCalendar::ServerCalendar(GameServer& server) : ServerFeature(server, "calendar") {
    Answer("/game/v2/misc/get_dyn_tables", &ServerCalendar::Tables);
    Order("calendar", "lists what runs in the next four weeks", [this](auto) { return Describe(); });
}

static DateTime FirstDay(long long time) { return DateOf(static_cast<int>((time - dayStart) / secondsOfDay)); }

JsonNode ServerCalendar::Tables(ServerPlayer&, const JsonNode&) {
    const auto date = [](long long time) {
        const DateTime day = FirstDay(time);
        return day.Year() * 10'000 + day.Month() * 100 + day.Day();
    };
    JsonNode entries = JsonNode::Array();
    for (const ServerRun& run : Runs(server.Now(), server.Now() + 2 * Next * secondsOfDay))
        if (!run.isOfRanks)
            entries.Add(JsonObject(
                {{"event", run.event}, {"type", run.type}, {"start", date(run.start)}, {"end", date(run.end)}}));
    return Good({{"dyn_table_json", JsonObject({{"calendar_client", entries}}).Print()}});
}

std::string ServerCalendar::Describe() const {
    std::string text;
    for (const ServerRun& run : Runs(server.Now(), server.Now() + Next * secondsOfDay))
        text += Format("{0} to {1}  event {2}{3}\n", FirstDay(run.start).ToText().substr(0, 10),
                       FirstDay(run.end).ToText().substr(0, 10), run.event, run.isOfRanks ? ", by its ranks" : "");
    return text;
}
