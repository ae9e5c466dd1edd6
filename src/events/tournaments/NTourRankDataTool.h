#pragma once

#include <string>
#include <vector>

// Opponents that the game plays itself, in contests of all kinds.
class NTourRankDataTool {
public:
    static std::vector<std::string> GetPlayerNamesCurLang();  // English ones, which all languages can read
    static std::string GetRandomPlayerName();                 // "": there is none
};
