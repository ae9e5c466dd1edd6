/*
 * Finds the target score of the treasure event through the parameter id in the player's data, or 0
 * without a row.
 */
#include "events/teams/NBrandTreasureHelper.h"

#include "runtime/NGameRuntime.h"
#include "tables/TournamentTables.h"
#include "userdata/NBrandTreasureData.h"
#include "userdata/NUserData.h"

int NBrandTreasureHelper::TargetScore() {
    const int id = NGameRuntime::UserData()->BrandTreasureData().EventParamId();
    const auto chest = NTableManager::GetBrandTreasureChestByID(id);
    return chest ? chest->BrandTreasureChestTargetScore : 0;
}
