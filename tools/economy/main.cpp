// economy assets/Levels [--runs N]: what players get who win three, ten and twenty-five levels a day, beside the budget
// of all presents, and when they have furnished their rooms. Presents far above the budget are an error.
#include <algorithm>
#include <cstdio>

#include "economy/EventGains.h"
#include "economy/Levels.h"
#include "economy/Presents.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "tables/LevelTables.h"

// Presents may be a tenth above their budget before Check reports them.
static constexpr double tolerance = 1.1;
// Check and PrintDays count here, and main turns the count into the exit code, so one run shows
// all errors instead of stopping at the first.
static int errors = 0;

// The columns, and what all presents of a day together may bring.
static constexpr struct {
    // The three budgets belong to the three entries of players, in the same order: for coins 75 is
    // for 3 wins a day, 170 for 10 and 290 for 25. Tickets, lanterns and festival currency have no
    // column, so they are neither printed in the table nor compared with a budget.
    const char* name;
    double Gains::*of;
    double budget[3];
} kinds[] = {{"coins", &Gains::coins, {75, 170, 290}},
             {"gems", &Gains::gems, {5, 10, 14}},
             {"boosters", &Gains::boosters, {1.5, 3, 4}},
             {"hearts", &Gains::minutes, {25, 40, 50}},  // minutes of unlimited ones
             {"paws", &Gains::pawCoins, {5, 9, 12}}};

static void Check(const std::string& name, const char* kind, double has, double budget) {
    // A budget of 100 lets 110 pass and reports 111. The .01 takes up rounding where the budget is
    // 0. Too little is never reported, only too much.
    if (has <= budget * tolerance + .01) return;
    std::printf("error: %s: %.1f %s, the budget has %.1f\n", name.c_str(), has, kind, budget);
    ++errors;
}

static void Compare(const std::string& name, const Gains& all, const Gains& budget) {
    // A kind that a budget leaves out is 0 there, so a present that brings more than a trace of it
    // is an error.
    for (const auto& kind : kinds) Check(name, kind.name, all.*kind.of, budget.*kind.of);
}

// --- A day ----------------------------------------------------------------------------------------------------------

static void PrintDay(const std::vector<Present>& presents) {
    std::printf("%-20s", "a day, with");
    // 38 places and the 7 characters of " levels" make 45, the width of five columns of 9. Another
    // entry in kinds needs another number here.
    for (const Player& player : players) std::printf("%38d levels", player.wins);
    std::printf("\n%-20s", "");
    for (size_t i = 0; i < std::size(players); ++i)
        for (const auto& kind : kinds) std::printf("%9s", kind.name);
    Gains sums[std::size(players)];
    // It serves both the single presents and the sums. An amount of 0 leaves its cell blank, but
    // the cell keeps its width so that the columns stay in line.
    const auto print = [](const std::string& name, const auto& gains) {
        std::printf("\n%-20s", name.c_str());
        for (const Gains& each : gains)
            for (const auto& kind : kinds)
                each.*kind.of > 0 ? std::printf("%9.1f", each.*kind.of) : std::printf("%9s", "");
    };
    for (const Present& present : presents) {
        Gains gains[std::size(players)];
        // The assignment on the right comes first, then its value is added to the sum. The level
        // from which a present is there isn't asked, so the day is that of a player who has them
        // all.
        for (size_t i = 0; i < std::size(players); ++i) sums[i] += gains[i] = present.OfADay(players[i]);
        print(present.name, gains);
    }
    print("together", sums);
    std::printf("\n%-20s", "budget");
    for (size_t i = 0; i < std::size(players); ++i)
        for (const auto& kind : kinds) std::printf("%9.1f", kind.budget[i]);
    std::puts("\n");
    // The sums have budgets of their own: presents that each stay within theirs can still be too
    // much together.
    for (size_t i = 0; i < std::size(players); ++i)
        for (const auto& kind : kinds)
            Check(std::to_string(players[i].wins) + " won levels a day", kind.name, sums[i].*kind.of, kind.budget[i]);
}

// --- Rooms ----------------------------------------------------------------------------------------------------------

// What the places of a room cost in its own currency.
static int PriceOf(const NTableRoom::Entry& room) {
    // Groups with another SpecialGetTypeParam than 0 are left out of the price.
    int price = 0;
    for (const auto& group : NTableManager::GetFurnitureGroup().entries())
        if (group.RoomId == room.Id && group.SpecialGetTypeParam == 0) price += group.PriceNum;
    return price;
}

static std::vector<TableRow<NTableRoom>> RoomsFrom(int id) {
    // The list follows NextRoom from the given room until an id has no row; it is empty if the
    // first id has none.
    std::vector<TableRow<NTableRoom>> rooms;
    for (auto room = NTableManager::GetRoomByID(id); room; room = NTableManager::GetRoomByID(room->NextRoom))
        rooms.push_back(room);
    return rooms;
}

// The levels at which the rooms are done, one after the other. Without a player nobody gets presents.
static std::vector<int> LevelsOfRooms(const std::vector<LevelIncome>& levels, const std::vector<Present>& presents,
                                      const Player* player) {
    // The purse starts with the coins of a new player, takes in each level's income and pays for
    // the rooms strictly in their order.
    double coins = NTableManager::GetGameConfigByID(1)->InitCoin;
    std::vector<int> done;
    const auto rooms = RoomsFrom(1);
    for (size_t i = 0; i < levels.size() && done.size() < rooms.size(); ++i) {
        // The index stands for the level, so the incomes have to be in the order in which the
        // levels are played, without gaps.
        const int level = static_cast<int>(i) + 1;
        coins += levels[i].coins;
        // The coins of a day are spread over its wins: 30 coins a day are 3 for each level of a
        // player who wins ten. A present counts only from its own level on.
        if (player)
            for (const Present& present : presents)
                if (level >= present.level) coins += present.OfADay(*player).coins / player->wins;
        // One level can finish several rooms if the coins suffice, and what is left stays for the
        // next: 500 coins pay rooms of 200 and 250 and keep 50.
        for (; done.size() < rooms.size() && coins >= PriceOf(*rooms[done.size()]); done.push_back(level))
            coins -= PriceOf(*rooms[done.size()]);
    }
    // Rooms that the coins never reached get level 0, so that the list can be read with the index
    // of any room.
    done.resize(rooms.size());
    return done;
}

static void PrintRooms(const std::vector<LevelIncome>& levels, const std::vector<Present>& presents) {
    // Check adds its tolerance here too: the limit becomes 6.61, so presents may bring a room
    // forward by 6 levels, but not by 7.
    static constexpr int mostLevelsEarlier = 6;
    const auto rooms = RoomsFrom(1);
    const auto alone = LevelsOfRooms(levels, presents, nullptr);
    std::vector<int> with[std::size(players)];
    for (size_t i = 0; i < std::size(players); ++i) with[i] = LevelsOfRooms(levels, presents, &players[i]);
    std::puts("room             costs   done at level   with the presents of 3, 10 and 25 a day   the next opens at");
    for (size_t i = 0; i < rooms.size(); ++i) {
        const std::string name(rooms[i]->Name);
        std::printf("%-14s  %6d   %13d   %16d %7d %7d %25d\n", name.c_str(), PriceOf(*rooms[i]), alone[i], with[0][i],
                    with[1][i], with[2][i], rooms[i]->LevelNextRoom);
        // The difference is positive when the presents finish a room sooner: 40 alone and 33 with
        // them is 7.
        for (const auto& each : with) Check(name, "levels earlier", alone[i] - each[i], mostLevelsEarlier);
    }
}

// Coin levels multiply their coins for gems. A gem may buy no more there than in one more try, which wins a level.
static void PrintOffers(const std::vector<LevelIncome>& levels) {
    const auto& config = *NTableManager::GetGameConfigByID(1);
    double usual = 0, coins = 0, count = 0;
    for (const LevelIncome& level : levels) {
        // All levels go into the usual income, the coin levels included; the second sum is only of
        // those whose coins can be multiplied.
        usual += level.coins / static_cast<double>(levels.size());
        if (level.isMultiplied) coins += level.coins, ++count;
    }
    // If a level pays 60 coins on average and the first further try costs 10 gems, a gem buys 6
    // coins.
    const double ofATry = usual / NTableManager::GetM3TimesPrice().entries().front().CostGem;
    std::printf("\nA gem buys %.0f coins in one more try.\n", ofATry);
    for (int i = 0; i < config.M3CoinLevelMultiplyRatioCount; ++i) {
        const int ratio = config.GetM3CoinLevelMultiplyRatioByIndex(i);
        // The player has the single coins anyway, so only the ratio less one is bought: at 200
        // coins, "x3" for 40 gems gives 200 * 2 / 40 = 10 coins for a gem.
        const double ofAGem = coins / count * (ratio - 1) / config.GetM3CoinLevelMultiplyGemByIndex(i);
        std::printf("With \"x%d\" in a coin level it buys %.0f.\n", ratio, ofAGem);
        Check("x" + std::to_string(ratio), "coins for a gem", ofAGem, ofATry);
    }
}

// What is paid with something else than coins.
static void PrintDays(const std::vector<LevelIncome>& levels, const std::vector<Present>& presents) {
    double currency = 0;
    // Each level adds its share of the average, so levels that pay no currency pull it down.
    for (const LevelIncome& level : levels) currency += level.festivalCurrency / static_cast<double>(levels.size());
    // The price covers the given room and all that follow it in the chain.
    const auto priceFrom = [](int room) {
        int price = 0;
        for (const auto& each : RoomsFrom(room)) price += PriceOf(*each);
        return price;
    };
    const auto& config = *NTableManager::GetGameConfigByID(1);
    const auto& festival = NTableManager::GetFestival().entries().front();
    const auto house = NTableManager::GetHouseByID(festival.FestivalHouseId);
    std::puts("\ndays of          3 levels     10     25");
    const auto print = [](const char* name, const auto& daysOf) {
        std::printf("%-14s", name);
        for (const Player& player : players) std::printf("%11.0f", daysOf(player));
        std::puts("");
    };
    print("a festival", [&](const Player& player) {
        // The gift at the start is taken off the price, as it comes once and not daily.
        double start = 0;
        for (int i = 0; i < festival.GiftIdCount; ++i)
            start += Gains::Item(festival.GetGiftIdByIndex(i), festival.GetGiftNumByIndex(i)).festivalCurrency;
        // The weight is a chance in percent: 50 pieces at a weight of 20 count as 10 a day.
        const double hidden = config.FestivalGiftNumCurrency * config.FestivalGiftWeightCurrency / 100.;  // one a day
        // With a price of 1000, 100 from the start, ten wins of 4 each and 5 hidden, it takes 900
        // / 45 = 20 days.
        return (priceFrom(house->GetRoomByIndex(0)) - start) / (player.wins * currency + hidden);
    });
    print("a map", [&](const Player& player) {
        const auto map = std::ranges::find(presents, "map", &Present::name);
        // It tries one day more until the gems reach all that the map has. The search ends at 365,
        // so that number can also mean that the player never gets there.
        int days = 1;
        while (days < 365 && map->earned(player, player.wins * days).gems < map->All().gems) ++days;
        // The result has to be a double, because print hands it to a format with %f.
        return 1. * days;
    });
    static constexpr int daysOfASeason = 27;
    for (const auto& event : NTableManager::GetEvent().entries()) {
        if (event.Type != "battle_pass") continue;
        // The goal here is what the same player would get with a million wins, while the map is
        // measured by the best player of Present::All().
        const auto daysOf = [&](const Player& player) {
            int days = 1;
            while (days < 365 &&
                   EventGains(event, player, player.wins * days).gems < EventGains(event, player, 1e6).gems)
                ++days;
            return 1. * days;
        };
        print(("season " + std::to_string(event.Id)).c_str(), daysOf);
        // Only the player with ten levels a day has to finish, within the 27 days that the turn
        // "season" has in Presents.cpp. There is no budget for this, so the error is counted by
        // hand.
        if (daysOf(players[1]) <= daysOfASeason) continue;
        std::puts("error: ten levels a day don't reach its end");
        ++errors;
    }
    print("the attic", [&](const Player& player) {
        // The rooms from 102 on are paid in tickets, so their price is divided by the tickets of a
        // day from all presents together.
        double tickets = 0;
        for (const Present& present : presents) tickets += present.OfADay(player).tickets;
        return priceFrom(102) / tickets;
    });
    print("Biscuit's room", [&](const Player& player) {
        // Here it is the same with the rooms from 301 on and the paws.
        double coins = 0;
        for (const Present& present : presents) coins += present.OfADay(player).pawCoins;
        return priceFrom(301) / coins;
    });
    std::printf("A level brings %.1f of a festival's currency.\n", currency);
}

int main(int argc, char** argv) {
    int runs = 20;
    LevelFiles files;
    // A wrong call ends with 2, which tells it apart from the 1 for presents above the budget.
    if (!files.Read(argc, argv, {{"--runs", &runs}}) || runs < 1)
        return std::puts("economy assets/Levels [--runs N]"), 2;

    const auto presents = Presents();
    PrintDay(presents);
    for (const Present& present : presents) Compare(present.name, present.All(), present.budget);
    for (const Gift& gift : Gifts()) Compare(gift.name, gift.all, gift.budget);

    std::vector<LevelIncome> levels;
    // The order of the table is kept, since LevelsOfRooms takes the index for the level.
    for (const auto& level : NTableManager::GetM3Level().entries()) levels.push_back(Play(files, level, runs));
    PrintRooms(levels, presents);
    PrintOffers(levels);
    PrintDays(levels, presents);
    return errors > 0;
}
