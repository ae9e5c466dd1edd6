#include "events/teams/treasure/NBrandTreasureHelper.h"

#include "runtime/NGameRuntime.h"
#include "tables/TournamentTables.h"
#include "userdata/NUserData.h"
#include "userdata/teams/NBrandTreasureData.h"

int NBrandTreasureHelper::TargetScore() {
    const int id = NGameRuntime::UserData()->BrandTreasureData().EventParamId();
    const auto chest = NTableManager::GetBrandTreasureChestByID(id);
    return chest ? chest->BrandTreasureChestTargetScore : 0;
}
