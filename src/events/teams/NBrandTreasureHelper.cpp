#include "events/teams/NBrandTreasureHelper.h"

#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/TournamentTables.h"
#include "userdata/NBrandTreasureData.h"
#include "userdata/NUserData.h"

int NBrandTreasureHelper::TargetScore() {
    const auto event = NTableManager::GetEventByID(NGameRuntime::UserData()->BrandTreasureData().EventId());
    int id;
    if (!event || !ParseLooseNumber(event->EventParam, id)) return 0;
    const auto chest = NTableManager::GetBrandTreasureChestByID(id);
    return chest ? chest->BrandTreasureChestTargetScore : 0;
}
