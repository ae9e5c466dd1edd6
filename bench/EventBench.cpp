// The scheduler of the timed events: its tick over the whole calendar, every second. Also what a won level tells the
// achievements.
#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "engine/assets/Assets.h"
#include "engine/device/Clock.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/CalenderEvents.h"
#include "events/framework/NActivityLogic.h"
#include "events/framework/NCalenderLogic.h"
#include "events/rewards/achievements/NAchievementHelper.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"

static void Tick(benchmark::State& state) {
    Clock::Stop(1'709'280'000'000);  // on 1 March 2024
    Log::isWriting = false;
    Assets::UseGame();
    NTableManager::ReloadTables("Tables", 0);
    NGameRuntime::Instance()->CreateUserData();
    NGameRuntime::Instance()->SetHasLoggedIn(true);
    for (const ClassInfo* logic : {&NActivityLogic::StaticClass(), &NCalenderLogic::StaticClass()})
        NGameRuntime::Instance()->AddLogicInactive(*logic)->sceneObject().SetActive(true);
    JsonNode entries = JsonNode::Array();  // two months of the calendar
    for (const auto& event : NTableManager::GetEvent().entries())
        for (const auto& [start, end] : {std::pair(20240304, 20240308), std::pair(20240404, 20240408)}) {
            JsonNode entry = JsonNode::Object();
            entry.Add("event", event.Id);
            entry.Add("start", start);
            entry.Add("end", end);
            entries.Add(entry);
        }
    JsonNode tables = JsonNode::Object();
    tables.Add("calendar_client", entries);
    NEventManager::Instance()->Send(DyncTableGot::Create(tables));

    const auto scheduler = NGameRuntime::GetLogic<NActivityLogic>();
    scheduler->UpdateEverySecond();
    const auto before = allocations;
    for (auto _ : state) scheduler->UpdateEverySecond();
    state.counters["events"] = NActivityHelper::Instance().StateDict.Count();
    state.counters["allocations"] = static_cast<double>(allocations - before) / static_cast<double>(state.iterations());
}
BENCHMARK(Tick)->Unit(benchmark::kMicrosecond);

static void AchievementsOfALevel(benchmark::State& state) {
    Log::isWriting = false;
    Assets::UseGame();
    NTableManager::ReloadTables("Tables", 0);
    NGameRuntime::Instance()->CreateUserData().SetLevel(50);
    using enum EAchievementType;
    const AchievementAction reports[] = {
        {.type = Challenge_Level, .count = 1},
        {.type = Level_Sucess, .count = 1},
        {.type = Level_Success_No_Failed, .count = 1},
        {.type = Praise, .prama1 = "1", .count = 3},
        {.type = Create_Booster, .prama1 = "line", .count = 4},
        {.type = Create_Booster_In_One_Level, .prama1 = "line", .prama2 = "4", .count = 1},
        {.type = Create_Booster, .prama1 = "bomb", .count = 2},
        {.type = Create_Booster_In_One_Level, .prama1 = "bomb", .prama2 = "2", .count = 1},
        {.type = Combine_Booster, .count = 2},
        {.type = Get_Item, .prama1 = "1", .count = 200}};
    for (auto _ : state)
        for (const auto& report : reports) NAchievementHelper::Count(report);
}
BENCHMARK(AchievementsOfALevel)->Unit(benchmark::kMicrosecond);
