#include "events/teams/NBrandTourHelper.h"

#include "events/teams/NBrandHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/TournamentTables.h"
#include "userdata/NUserData.h"
#include "userdata/teams/NBrandTourData.h"

static const NBrandTourData& Data() { return NGameRuntime::UserData()->BrandTourData(); }

bool NBrandTourHelper::IsEventPlayable() { return Data().State() == EventState::Open && NBrandHelper::IsInBrand(); }

std::string NBrandTourHelper::GetTargetName() {
    const auto contest = NTableManager::GetBrandTournamentByID(Data().EventParamId());
    return contest ? contest->Target : "";
}
