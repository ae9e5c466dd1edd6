#include "events/explore/map/NMapExploreEventHelper.h"

#include "engine/base/Log.h"
#include "events/explore/map/NMapExploreHelper.h"
#include "events/framework/NEventHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/ExploreTables.h"
#include "userdata/NUserData.h"
#include "userdata/explore/NMapExploreEventData.h"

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
