#include "events/tournaments/NTourRankDataTool.h"

#include "engine/base/Random.h"
#include "tables/PlayerTables.h"

std::vector<std::string> NTourRankDataTool::GetPlayerNamesCurLang() {
    std::vector<std::string> names;
    for (const auto& row : NTableManager::GetPlayerName().entries()) names.push_back(row.EnName);
    return names;
}

std::string NTourRankDataTool::GetRandomPlayerName() {
    const auto names = GetPlayerNamesCurLang();
    return names.empty() ? "" : names[Random::Range(0, static_cast<int>(names.size()))];
}
