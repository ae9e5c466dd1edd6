#include "events/explore/map/NMapExploreEventHelper.h"

#include "analytics/EventRecords.h"
#include "core/bus/NEventManager.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "events/explore/map/NMapExploreHelper.h"
#include "events/framework/NEventHelper.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/ExploreTables.h"
#include "userdata/NUserData.h"
#include "userdata/Wallet.h"
#include "userdata/explore/NMapExploreData.h"
#include "userdata/explore/NMapExploreEventData.h"
#include "userdata/queries/Levels.h"

NMapExploreEventData& NMapExploreEventHelper::EventData() { return NGameRuntime::UserData()->MapExploreEventData(); }

TableRow<NTableMapExplore> NMapExploreEventHelper::Config() {
    const auto event = NTableManager::GetEventByID(EventData().EventId());
    int id;
    if (event && ParseLooseNumber(event->EventParam, id)) return NTableManager::GetMapExploreByID(id);
    if (event) LogError("[NMapExplore] parse eventConfig.EventParam error, please check the table!");
    return {};
}

bool NMapExploreEventHelper::IsEventRunning() { return EventData().State() == EventState::Open && !IsExploreFinish(); }

bool NMapExploreEventHelper::IsExploreFinish() {
    auto& data = EventData();
    if (data.ExploreProgress() < 0) {
        float percent;
        const bool isFinished = NMapExploreHelper::PassedPercent(percent);
        data.UpdateExploreProgress(isFinished, percent);
    }
    return data.ExploreFinished();
}

bool NMapExploreEventHelper::CheckMapExOtaDownloaded(TableRow<NTableEvent> event) {
    int id = 0;
    const auto map = event && ParseNumber(event->EventParam, id) ? NTableManager::GetMapExploreByID(id) : nullptr;
    return !map || map->ExBundle.empty() || NEventHelper::IsOtaDownloadedOrReady(map->ExBundle, false);
}

// Energy from won levels ---------------------------------------------------------------------------------------------

static int costOfCurrentNode = 0;
void NMapExploreEventHelper::CacheCurrentNode(TableRow<NTableMapNode> node) { costOfCurrentNode = node->EnergyCost; }
void NMapExploreEventHelper::ClearCacheNode() { costOfCurrentNode = 0; }

bool NMapExploreEventHelper::IsMapEnergyEnoughForPass(bool refreshState) {
    bool isEnough = true;
    if (IsEventRunning()) {
        const bool wasTold = Settings::GetInt("Main_Map_Energy_Complete_Dialog_Pop") == EventData().UniqueId();
        const int energy = NGameRuntime::UserData()->MapExploreData().CurrentEnergy();
        isEnough = wasTold || energy >= NMapExploreHelper::UnspentEnergy() - costOfCurrentNode;
    }
    if (refreshState) CanAddEnergy = !isEnough;
    return isEnough;
}

int NMapExploreEventHelper::GetEnergyGainByLevelDifficulty(int difficulty, NGameMode mode) {
    const auto map = Config();
    if (!map) return 0;
    if (mode == NGameMode::MASTER || difficulty == 0) return map->EnergyDropNormal;
    return difficulty == 1 ? map->EnergyDropHard : difficulty == 2 ? map->EnergyDropSuperHard : 0;
}

int NMapExploreEventHelper::GainOf(const NEraseRuntimeData& play) {
    if (!CanAddEnergy || !IsCompatibleGameMode(play.gameMode) || !IsEventRunning()) return 0;
    return GetEnergyGainByLevelDifficulty(NGameTableTools::GetLevelDifficulty(play.gameMode, play.levelId),
                                          play.gameMode);
}

void NMapExploreEventHelper::AddMapEnergyWhenGameSuccess(const NEraseRuntimeData& runtime) {
    const int gain = GainOf(runtime);
    if (gain < 1) return;
    Wallet::Add(ItemType::MAP_EXPLORE_ENERGY, gain, "");
    const auto& map = NGameRuntime::UserData()->MapExploreData();
    NEventManager::Instance()->Send(NGB_MapExploreEnergyGain{.eventId = QuotedId(EventData().EventId()),
                                                             .activityId = QuotedId(EventData().UniqueId()),
                                                             .slot = "level",
                                                             .flag = runtime.UUID,
                                                             .addNum = gain,
                                                             .afterAdd = map.CurrentEnergy(),
                                                             .point = map.TotalAddEnergy()});
}
