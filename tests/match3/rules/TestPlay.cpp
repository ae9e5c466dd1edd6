/*
 * Sets up and drives a play without a view. The constructor loads the tables and builds page, map,
 * runtime and flow in that order, since each needs the earlier ones. Settle then ticks the
 * timeline, and the callbacks answer the flow directly.
 */
#include "match3/rules/TestPlay.h"

#include "engine/assets/Assets.h"
#include "tables/SetRows.h"

void LoadRuleTables() {
    LoadBoardTables();
    Assets::SetFolders({"assets"});  // for NEraseConfig
    // The rows stay loaded, so later plays skip this.
    if (NTableManager::GetM3ScoreByID("normal")) return;
    LoadGameRows("m3_score");
    SetRows("feature", {{{"ID", "1"}}});
}

std::vector<std::pair<NCoordinate, NCoordinate>> LegalSwaps(NEraseMap& map) {
    std::vector<std::pair<NCoordinate, NCoordinate>> swaps;
    // Double taps have equal ends and are dropped.
    for (const auto& move : map.GetAllHintMoves())
        if (move.from != move.to) swaps.push_back({move.from, move.to});
    return swaps;
}

TestPlay::TestPlay(const NEraseMapData& data, std::shared_ptr<NEraseMapExtraData> extra, int pages)
    : page((LoadRuleTables(), std::make_shared<NEraseMapData>(data))),
      extraData(extra ? std::move(extra) : std::make_shared<NEraseMapExtraData>(page)),
      play(extraData.get()),
      map(play, *page, true),
      runtime(1, NEraseRuntimeData::Pages(pages, page), {}, extraData),
      flow(runtime, catalogue, nullptr, this) {
    map.PostInit(*page);
    runtime.LoadPage(0, map);
    runtime.Start();
}

int TestPlay::Settle(int maxTicks) {
    for (int tick = 0; tick < maxTicks; ++tick) {
        // One segment remains in the timeline while the flow waits; more mean that something is
        // still under way.
        if (ended >= 0 || (flow.isWaitingForInput() && flow.timeline.AllSegmentCount() == 1)) return tick;
        flow.timeline.Tick();
    }
    return -1;
}

void TestPlay::WaitForEnterBonusMode() {
    ++bonusCalls;
    if (entersBonusAtOnce) flow.EnterBonusMode();
}

void TestPlay::AreaClear(bool) {
    ++areasCleared;
    flow.NextArea();
}
