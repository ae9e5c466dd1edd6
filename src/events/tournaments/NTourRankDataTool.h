#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/records/OrderedMap.h"
#include "tables/NTableManager.h"

struct UIRankData;

// Opponents that the game plays itself, in contests of all kinds. What they score follows from the opening of their
// list and from the time alone, so everybody sees the same ones, however often he looks.
class NTourRankDataTool {
public:
    static std::vector<std::string> GetPlayerNamesCurLang();  // English ones, which all languages can read
    static std::string GetRandomPlayerName();                 // "": there is none
    static std::vector<int> GetFreeAvatars();                 // which everybody has from the beginning

    // How they score in a list.
    struct Pace {
        long long now = 0;          // on the clock of the list's times
        bool wholeMinutes = false;  // of the intervals only these count
        int playerScore = 0;
        std::optional<int> limit = {};  // who has more than that doesn't pass the player any more
    };
    // Adds the opponents of that contest, and others without points until it is full. Ranks begin with 1 then.
    static void FillRankListWithRobot(UIRankData& list, TableRow<NTableTournament> contest, const Pace& pace);
    static OrderedMap<int, int> GetRobots(TableRow<NTableTournament> contest);  // how many of each row of "robot"

    // In a race only those who came one after the other meet. Once there are enough, the group stays.
    static void FixRaceTour(UIRankData& list, TableRow<NTableTournament> race, std::vector<std::string>& partners);
};
