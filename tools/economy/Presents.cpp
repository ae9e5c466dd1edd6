/*
 * Builds from the tables the list of what players get repeatedly and the list of what they get
 * once, each entry beside its budget. Presents() joins three fixed entries with one for each row
 * of turns, and stores functions that work out the gains later for a given player and number of
 * wins. Gifts() works out its sums at once. The budgets are written here by hand, while the gains
 * follow the tables, so a changed table shows up as a difference between the two.
 */
#include "economy/Presents.h"

#include <algorithm>

#include "economy/EventGains.h"
#include "tables/BattlePassTables.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "tables/LevelTables.h"
#include "tables/PlayerTables.h"
#include "tables/RewardTables.h"
#include "tables/ShopTables.h"

// The settings are a single row with id 1, which has to exist, since the result of the lookup is
// dereferenced unasked.
static const NTableGameConfig::Entry& Config() { return *NTableManager::GetGameConfigByID(1); }

// --- Every day ------------------------------------------------------------------------------------------------------

// A cycle of eight days. The first one is a beginner's.
static Gains CycleOfPresents(int round) {
    // The round picks the column of each day's row: 0 is the beginner's cycle that FirstWeek
    // counts, 1 the one that Presents() repeats.
    Gains gains;
    for (const auto& day : NTableManager::Get8daysLogin().entries())
        gains += Gains::Item(day.GetItemIdByIndex(round), day.GetItemNumByIndex(round));
    return gains;
}

// A week of them. What comes with playing everybody does who wins enough, of the others a part.
static Gains Tasks(const Player& player, double) {
    static constexpr std::string_view withPlaying[] = {"CombineElementsNTimes", "CombineSpecials", "UnlockNFurnitures",
                                                       "CostNCoins"};
    Gains aDay;
    double points = 0;
    for (const auto& task : NTableManager::GetDailyQuest().entries()) {
        const bool isOfLevels = task.Name == "PassNLevels" || task.Name == "ChallengeNLevels";
        // A task of levels is done wholly or not at all: with a Param of 5, three wins a day give
        // 0 and ten give 1. The listed tasks count as done for everybody, and the rest by zeal, so
        // .5 brings half of their reward and half of their points.
        const double done = isOfLevels                                                     ? player.wins >= task.Param
                            : std::ranges::count(withPlaying, std::string_view(task.Name)) ? 1
                                                                                           : player.zeal;
        aDay += Gains::Item(task.RewardItem1, task.RewardItemNum1) * done;
        points += task.RewardActivity * done;
    }
    // The daily chests are opened anew on each of the 7 days, but the weekly ones once, with the
    // points of all days together: 60 points a day reach the daily steps up to 60 and the weekly
    // ones up to 420.
    return (aDay + Gains::Cumulated("daily", points)) * 7 + Gains::Cumulated("weekly", points * 7);
}

// One of three cards for each, on average of all chests on the way to the last level.
static Gains LevelChests(const Player&, double wins) {
    Gains gains;
    int last = 0;
    for (const auto& chest : NTableManager::GetLevelChest().entries()) {
        gains += Gains::OneOf(
            chest.ItemIdCount, [&](int i) { return chest.GetItemIdByIndex(i); },
            [&](int i) { return chest.GetItemNumByIndex(i); }, [&](int i) { return chest.GetItemWeightByIndex(i); });
        // After the loop this is the level of the last row, so the table has to be sorted by
        // NeedLevel.
        last = chest.NeedLevel;
    }
    // The sum is spread evenly over the way: with a last chest at level 500, 25 wins bring a
    // twentieth. The minimum keeps the 1e6 wins of Present::All() at exactly one full set.
    return gains * (std::min<double>(wins, last) / last);
}

// --- The calendar ---------------------------------------------------------------------------------------------------

// Events that take turns. Those without a row are still to come.
struct Turn {
    const char* name;
    std::vector<int> events;
    // Present::OfADay multiplies one run by runs / 28, so a cup with 2 runs counts for a
    // fourteenth of its gains each day.
    double days, runs;  // in four weeks
    Gains budget;
};
// These budgets are copied into several rows of turns, so a change to one moves all events that
// share it.
static const Gains smallEvent{.coins = 400, .gems = 8, .boosters = 3, .minutes = 30};
static const Gains cup{.coins = 200, .gems = 25, .boosters = 3, .minutes = 60};
static const Gains race{.gems = 8, .boosters = 1, .minutes = 15};
static const Gains weekend{.gems = 5, .boosters = 1, .minutes = 30};
// Each row becomes one Present, which brings the average of its events. The row "map" is looked up
// by its name when the days are printed, so it has to keep that name and at least one event with a
// row in the table.
static const Turn turns[] = {
    {"season", {6, 38, 39}, 27, 1, {.coins = 600, .gems = 60, .boosters = 12, .minutes = 150}},
    {"cups", {34}, 4, 2, cup},
    {"cup without leagues", {44}, 4, 1, cup},
    {"level race", {13}, 4, 1, race},
    {"races", {41, 42, 43}, 3, 2, race},
    {"weekend challenge", {9}, 3, 2, {.gems = 6, .boosters = 2}},
    {"flowers", {31, 35, 36, 37}, 4, 1, smallEvent},
    {"juice and snacks", {4, 11}, 4, 1, smallEvent},
    {"dice and sketchbook", {12, 18}, 4, 1, smallEvent},
    {"cakes", {14}, 4, 1, smallEvent},
    {"weekend presents", {10}, 3, 1, weekend},
    {"team match", {16}, 3, 1, weekend},
    {"team tour", {15}, 3, 1, weekend},
    {"team chest", {17}, 3, 1, weekend},
    {"map", {19, 40}, 28, 1, {.gems = 35, .boosters = 14, .minutes = 240}},
};

// --- Once -----------------------------------------------------------------------------------------------------------

static Gains RoomChests() {
    // The rooms form a chain through NextRoom, which ends at an id without a row. The chain must
    // not lead back to an earlier room, or the loop wouldn't end.
    Gains gains;
    for (auto room = NTableManager::GetRoomByID(1); room; room = NTableManager::GetRoomByID(room->NextRoom))
        for (int i = 0; i < room->ProgressChestCount; ++i) gains += Gains::Chest(room->GetProgressChestByIndex(i));
    return gains;
}

// Cumulated is called with its default of a million points, so it takes all steps up to there, and
// the rewards of the single achievements come on top.
static Gains Achievements() {
    Gains gains = Gains::Cumulated("achievement");
    for (const auto& row : NTableManager::GetAchievement().entries())
        gains += Gains::Item(row.RewardItemId, row.RewardNum);
    return gains;
}

// The beginner's events are taken at their best: full zeal, first places and a million wins. Only
// the stages of the weekend challenge are 0. Each EventId needs a row in the table of events.
static Gains FirstWeek() {
    Gains gains = CycleOfPresents(0) + Gains::Chest(Config().BeginnerEventReward);
    for (const auto& beginner : NTableManager::GetBeginnerEvent().entries())
        gains += EventGains(*NTableManager::GetEventByID(beginner.EventId), {10, 1, 1, 1, 0}, 1e6);
    return gains;
}

// The chests for log-in days are a points track too, and are taken here as a whole.
static Gains Albums() {
    Gains gains = Gains::Cumulated("8days_login");
    for (const auto& album : NTableManager::GetAlbum().entries()) gains += Gains::Chest(album.RewardChestId);
    return gains;
}

// One million wins take the event to its end, for the middle player with ten levels a day.
static Gains Return() {
    const auto event = NTableManager::GetEventByID(Config().PlayerBackEventId);
    return Gains::Chest(Config().PlayerBackChest) + EventGains(*event, players[1], 1e6);
}

// The golden rows of all seasons, each with the chest for those who buy the pass.
static Gains GoldenRows() {
    // This is the sum over all seasons; Gifts() divides it by their number to get the row of one
    // season.
    Gains gains;
    for (const auto& pass : NTableManager::GetBattlePass().entries()) gains += Gains::Chest(pass.ExtraChestPaidId);
    for (const auto& step : NTableManager::GetBattlePassLevel().entries()) gains += Gains::Chest(step.ChestPaidId);
    return gains;
}

// It takes the first row of the festivals, the same one that Levels.cpp plays with and PrintDays
// counts the days for.
static Gains FestivalStart() {
    const auto& festival = NTableManager::GetFestival().entries().front();
    Gains gains;
    for (int i = 0; i < festival.GiftIdCount; ++i)
        gains += Gains::Item(festival.GetGiftIdByIndex(i), festival.GetGiftNumByIndex(i));
    return gains;
}

static Gains Films() {
    Gains gains;
    const auto films = [](const char* kind) { return NTableManager::GetAdsVideoByID(kind); };
    // The parameters of "gem" are amounts, those of "booster" ids of chests. Both are read with
    // one index, so "booster" needs at least as many as "gem".
    for (int i = 0; i < films("gem")->RewardParamCount; ++i) {
        gains.gems += films("gem")->GetRewardParamByIndex(i);
        gains += Gains::Chest(films("booster")->GetRewardParamByIndex(i));
    }
    // The fifth one brings the first thing of the last chest, which the player gets behind it.
    if (const auto last = NTableManager::GetChestByID(films("booster")->GetRewardParamByIndex(4)))
        gains += Gains::Item(last->GetItemIdByIndex(0), last->GetNumByIndex(0));
    return gains;
}

// --------------------------------------------------------------------------------------------------------------------

std::vector<Present> Presents() {
    // The budget of the level chests grows with the table: 30 chests allow ten times the amounts
    // below, which is 1500 coins, 40 gems and 10 boosters.
    const auto chests = static_cast<double>(NTableManager::GetLevelChest().entries().size());
    // The second number is the player's first level, the next two are days and runs. Days times
    // runs makes 28 in all three entries, 8 times 3.5 for instance, so they go on without a break.
    std::vector<Present> presents{
        {"daily presents",
         5,
         8,
         3.5,
         [](const auto&, double) { return CycleOfPresents(1); },
         {.coins = 150, .gems = 5, .boosters = 2, .minutes = 30}},
        {"tasks", 12, 7, 4, Tasks, {.gems = 10, .boosters = 2, .minutes = 7 * 15, .pawCoins = 7 * 12}},
        {"level chests", 7, 1, 28, LevelChests, Gains{.coins = 150, .gems = 4, .boosters = 1} * (chests / 3)},
    };
    for (const Turn& turn : turns) {
        std::vector<TableRow<NTableEvent>> events;
        for (const int id : turn.events)
            if (const auto event = NTableManager::GetEventByID(id)) events.push_back(event);
        if (events.empty()) continue;
        // The function outlives this pass of the loop, so it keeps its own copy of the events; a
        // reference would dangle as soon as the next turn begins.
        const auto earned = [events](const Player& player, double wins) {
            Gains gains;
            for (const auto& event : events) gains += EventGains(*event, player, wins);
            // Only events with a row are counted: if two of three ids are found, each weighs a
            // half.
            return gains * (1. / static_cast<double>(events.size()));
        };
        // The level is that of the first event found, and it holds for the whole turn even if the
        // others open at another one.
        presents.push_back({turn.name, events[0]->Level, turn.days, turn.runs, earned, turn.budget});
    }
    return presents;
}

std::vector<Gift> Gifts() {
    // All three settings are amounts of gems, so they go into one sum.
    const double forContacts = Config().FbGemReward + Config().BrandFirstJionGift + Config().FacebookFollowGem;
    const auto seasons = static_cast<double>(NTableManager::GetBattlePass().entries().size());
    return {{"golden row of a season", GoldenRows() * (1 / seasons), {.gems = 180, .boosters = 30, .minutes = 480}},
            {"films of a day", Films(), {.gems = 10, .boosters = 2, .minutes = 45}},
            {"start of a festival", FestivalStart(), {.gems = 5, .boosters = 1}},
            {"chests of ten rooms", RoomChests(), {.gems = 100, .boosters = 20, .minutes = 300}},
            {"achievements", Achievements(), {.gems = 100, .boosters = 15, .pawCoins = 50}},
            {"first week", FirstWeek(), {.coins = 500, .gems = 20, .boosters = 5, .minutes = 60}},
            {"albums and log-in chests", Albums(), {.gems = 60, .boosters = 3}},
            {"account, team, follow", {.gems = forContacts}, {.gems = 60}},
            {"after a long absence", Return(), {.gems = 20, .boosters = 3, .minutes = 120}}};
}
