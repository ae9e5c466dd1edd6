/*
 * Answers questions about the contest of teams. The event's parameter id in the player's data
 * picks the table row that holds target and type.
 */
#include "events/teams/NBrandTourHelper.h"

#include "events/teams/NBrandHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/TournamentTables.h"
#include "userdata/NUserData.h"
#include "userdata/teams/NBrandTourData.h"

static const NBrandTourData& Data() { return NGameRuntime::UserData()->BrandTourData(); }

bool NBrandTourHelper::IsEventPlayable() { return Data().State() == EventState::Open && NBrandHelper::IsInBrand(); }

static TableRow<NTableBrandTournament> Contest() {
    return NTableManager::GetBrandTournamentByID(Data().EventParamId());
}

std::string NBrandTourHelper::GetTargetName() { return Contest() ? Contest()->Target : ""; }

BrandTournamentType NBrandTourHelper::GetTournamentType() {
    auto type = BrandTournamentType::brand_tournament;
    // Without a row the type stays brand_tournament, so callers get a usable value in any case.
    if (Contest()) ParseExact(Contest()->Type, type);
    return type;
}
