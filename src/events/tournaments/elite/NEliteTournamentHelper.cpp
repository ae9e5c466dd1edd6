#include "events/tournaments/elite/NEliteTournamentHelper.h"

#include "core/bus/NEventManager.h"
#include "engine/device/Settings.h"
#include "events/framework/ActivityEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/TournamentTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"

const NEliteTourData& NEliteTournamentHelper::EventData() { return NGameRuntime::UserData()->EliteTourData(); }

bool NEliteTournamentHelper::IsEventPause() {
    return EventData().Score() > 0 && EventData().State() == EventState::Wait;
}

bool NEliteTournamentHelper::IsEventOpenButNeverShowStartDialog() {
    NEventManager::Instance()->Send(
        EventBase::RefreshEventState{.activityTag = NGameTableTools::EVENT_TYPE_ELITE_TOURNAMENT});
    return IsEventRunning() && EventData().NotInRank() &&
           Settings::GetInt("Elite_Start_Dialog" + std::to_string(EventData().UniqueId())) == 0;
}

TableRow<NTableAllPassTournament> NEliteTournamentHelper::EliteTourEntry() {
    return NTableManager::GetAllPassTournamentByID(EventData().EventParamId());
}

std::optional<NEliteLevelData> NEliteLevelHelper::GetLevelFile(int level, int eliteLineId) {
    const auto line = NTableManager::GetEliteLineByID(eliteLineId);
    const auto row = line ? NTableManager::GetEliteM3LevelByID(line->GetLevelByIndex(level - 1)) : nullptr;
    if (!row) return {};
    return NEliteLevelData{._levelId = level,
                           ._levelFile = row->LevelFile,
                           ._hardLevel = row->HardLevel,
                           ._rewardBasicCoin = line->RewardBasicCoin,
                           ._rewardBasicGem = line->RewardBasicGem};
}

const NEliteLevelData& NEliteLevelHelper::ChooseLevel(int level) {
    auto& record = NGameRuntime::UserData()->EliteTourData();
    const auto tournament = NEliteTournamentHelper::EliteTourEntry();
    if (record.CurrentLevelData()._levelId != level && tournament)
        if (const auto chosen = GetLevelFile(level, tournament->EliteLineId)) record.StartLevel(*chosen);
    return record.CurrentLevelData();
}
