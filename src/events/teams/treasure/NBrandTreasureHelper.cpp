#include "events/teams/treasure/NBrandTreasureHelper.h"

#include "events/teams/NBrandHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/TournamentTables.h"
#include "userdata/NUserData.h"
#include "userdata/teams/NBrandTreasureData.h"

int NBrandTreasureHelper::TargetScore() {
    const int id = NGameRuntime::UserData()->BrandTreasureData().EventParamId();
    const auto chest = NTableManager::GetBrandTreasureChestByID(id);
    return chest ? chest->BrandTreasureChestTargetScore : 0;
}

bool NBrandTreasureHelper::IsEventRunning() {
    return NGameRuntime::UserData()->BrandTreasureData().State() == EventState::Open && NBrandHelper::IsInBrand();
}

bool NBrandTreasureHelper::IsEventCompleted() {
    const auto& data = NGameRuntime::UserData()->BrandTreasureData();
    return data.ReceiveUniqueId() == data.UniqueId();
}

std::string NBrandTreasureHelper::GetTargetName() {
    const int id = NGameRuntime::UserData()->BrandTreasureData().EventParamId();
    const auto chest = NTableManager::GetBrandTreasureChestByID(id);
    return chest ? chest->Target : "";
}
