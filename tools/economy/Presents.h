#pragma once

#include <functional>
#include <string>
#include <vector>

#include "economy/Gains.h"

// Somebody who plays every day.
struct Player {
    int wins;       // won levels a day
    double zeal;    // share of what isn't winning levels that he does: films, hearts for friends, boosters
    int place;      // in lists of thirty, on average
    int racePlace;  // among four or five
    int stages;     // of a weekend challenge
};
inline constexpr Player players[] = {{3, 0, 12, 4, 8}, {10, .5, 5, 2, 12}, {25, 1, 3, 1, 15}};

// What the game gives again and again.
struct Present {
    std::string name;
    int level;                                                // of the player, from which it is there
    double days, runs;                                        // of one run, and how many there are in four weeks
    std::function<Gains(const Player&, double wins)> earned;  // in one run, with so many won levels
    Gains budget;                                             // for all that can be had in one
    Gains OfADay(const Player& player) const { return earned(player, player.wins * days) * (runs / 28); }
    Gains All() const { return earned({1000, 1, 1, 1, 15}, 1e6); }
};
std::vector<Present> Presents();

// What a player gets once in his life.
struct Gift {
    const char* name;
    Gains all, budget;
};
std::vector<Gift> Gifts();
