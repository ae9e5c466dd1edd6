/*
 * Answers questions about the event of the explored map from the player's save and the tables:
 * which map belongs to it, whether it still runs, whether its bundles are here, and what a won
 * level brings. The state lies in the save, apart from CanAddEnergy, which
 * IsMapEnergyEnoughForPass sets when a level begins and GainOf reads when it is won. A level that
 * began without that refresh is therefore judged by the value of an earlier one.
 */
#include "events/explore/map/NMapExploreEventHelper.h"

#include "analytics/EventRecords.h"
#include "core/bus/NEventManager.h"
#include "engine/base/Log.h"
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
#include "userdata/queries/Events.h"
#include "userdata/queries/Levels.h"

NMapExploreEventData& NMapExploreEventHelper::EventData() { return NGameRuntime::UserData()->MapExploreEventData(); }

// The event's EventParam holds the id of the map as a number. Without an event the result is an
// empty row, and a parameter that can't be parsed gives the same but is logged, so callers have to
// check the row.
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
    // A progress below 0 counts as not worked out yet. It is then computed from the places passed
    // and stored, so this query can write to the save; later calls use the stored result.
    if (data.ExploreProgress() < 0) {
        float percent;
        const bool isFinished = NMapExploreHelper::PassedPercent(percent);
        data.UpdateExploreProgress(isFinished, percent);
    }
    return data.ExploreFinished();
}

bool NMapExploreEventHelper::CheckMapExOtaDownloaded(TableRow<NTableEvent> event) {
    const auto map = NTableManager::GetMapExploreByID(NGameTableTools::EventParamId(event));
    // An event without a map, or a map without a bundle of its own, has nothing to wait for and
    // counts as downloaded.
    return !map || map->ExBundle.empty() || NEventHelper::IsOtaDownloadedOrReady(map->ExBundle, false);
}

bool NMapExploreEventHelper::IsBundleReady() {
    const auto event = NTableManager::GetEventByID(EventData().EventId());
    return event && NEventHelper::IsOtaDownloadedOrReady(event->ResName, true) && Config() &&
           CheckMapExOtaDownloaded(event);
}

TableRow<NTableMapChapter> NMapExploreEventHelper::FirstChapterConfig() {
    TableRow<NTableMapChapter> first;
    const auto map = Config();
    if (!map) return first;
    // The table need not be sorted: of chapters 12, 10 and 11 of this map, 10 is taken.
    for (const auto& chapter : NTableManager::GetMapChapter().entries())
        if (chapter.MapExploreId == map->Id && (!first || chapter.Id < first->Id)) first = chapter;
    return first;
}

// Energy from won levels ---------------------------------------------------------------------------------------------

bool NMapExploreEventHelper::IsMapEnergyEnoughForPass(bool refreshState) {
    // With 30 energy and 45 still to be paid, the answer is false and a refresh sets CanAddEnergy.
    // When the event doesn't run, the answer is true, so a refresh switches the gain off.
    const bool isEnough = !IsEventRunning() || NGameRuntime::UserData()->MapExploreData().CurrentEnergy() >=
                                                   NMapExploreHelper::UnspentEnergy();
    if (refreshState) CanAddEnergy = !isEnough;
    return isEnough;
}

int NMapExploreEventHelper::GetEnergyGainByLevelDifficulty(int difficulty, NGameMode mode) {
    const auto map = Config();
    if (!map) return 0;
    // Master levels bring the normal amount whatever their difficulty. In the other modes 0, 1 and
    // 2 choose normal, hard and super hard, and any other value brings nothing.
    if (mode == NGameMode::MASTER || difficulty == 0) return map->EnergyDropNormal;
    return difficulty == 1 ? map->EnergyDropHard : difficulty == 2 ? map->EnergyDropSuperHard : 0;
}

int NMapExploreEventHelper::GainOf(const NEraseRuntimeData& play) {
    // CanAddEnergy stands for the start of the level, so energy that comes in during play doesn't
    // take this gain away. The event, however, must still be running now.
    if (!CanAddEnergy || !IsCompatibleGameMode(play.gameMode) || !IsEventRunning()) return 0;
    return GetEnergyGainByLevelDifficulty(NGameTableTools::GetLevelDifficulty(play.gameMode, play.levelId),
                                          play.gameMode);
}

void NMapExploreEventHelper::AddMapEnergyWhenGameSuccess(const NEraseRuntimeData& runtime) {
    const int gain = GainOf(runtime);
    if (gain < 1) return;
    // Added before the report, because TellEnergyGain reads the balance after the gain from the
    // save.
    Wallet::Add(ItemType::MAP_EXPLORE_ENERGY, gain, "");
    TellEnergyGain("level", runtime.UUID, gain);
}

void NMapExploreEventHelper::TellEnergyGain(const std::string& slot, const std::string& flag, int count) {
    const auto& map = NGameRuntime::UserData()->MapExploreData();
    NEventManager::Instance()->Send(NGB_MapExploreEnergyGain{.eventId = QuotedId(EventData().EventId()),
                                                             .activityId = QuotedId(EventData().UniqueId()),
                                                             .slot = slot,
                                                             .flag = flag,
                                                             .addNum = count,
                                                             .afterAdd = map.CurrentEnergy(),
                                                             .point = map.TotalAddEnergy()});
}
