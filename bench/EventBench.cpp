// The scheduler of the timed events: its tick over the whole calendar, every second. Also those of the offers, and what
// a won level tells the achievements.
#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "engine/assets/Assets.h"
#include "engine/device/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/template/Template.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/CalenderEvents.h"
#include "events/framework/NActivityLogic.h"
#include "events/framework/NCalenderLogic.h"
#include "events/mini/challenge/NChallengeLogic.h"
#include "events/mini/constantwin/NConstantWinLogic.h"
#include "events/mini/extralevel/NExtraLevelLogic.h"
#include "events/mini/review/NReviewLogic.h"
#include "events/rewards/achievements/NAchievementHelper.h"
#include "events/shop/beginner/NBeginnerPackageLineLogic.h"
#include "events/shop/daily/NDailyPackLogic.h"
#include "events/shop/membership/NMemberShipLogic.h"
#include "events/shop/piggybank/NPiggyBankLogic.h"
#include "events/shop/recharge/NTotalRechargeLogic.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"

// Every event runs in each of these times.
static void StartCalendar(std::initializer_list<std::pair<int, int>> times) {
    // A stopped clock makes every run see the same day, whichever day it really is.
    Clock::Stop(1'709'280'000'000);  // on 1 March 2024
    Log::isWriting = false;
    Assets::UseGame();
    NTableManager::ReloadTables("Tables", 0);
    NGameRuntime::Instance()->CreateUserData().SetLevel(50);
    NGameRuntime::Instance()->SetHasLoggedIn(true);
    for (const ClassInfo* logic : {&NActivityLogic::StaticClass(), &NCalenderLogic::StaticClass()})
        NGameRuntime::Instance()->AddLogicInactive(*logic)->sceneObject().SetActive(true);
    JsonNode entries = JsonNode::Array();
    // Each event of the table gets one entry for each period, so two periods double the length of
    // the calendar.
    for (const auto& event : NTableManager::GetEvent().entries())
        for (const auto& [start, end] : times) {
            JsonNode entry = JsonNode::Object();
            entry.Add("event", event.Id);
            entry.Add("start", start);
            entry.Add("end", end);
            entries.Add(entry);
        }
    // The calendar goes in by way of the event bus, as the table calendar_client. The logics added
    // above are there before it is sent.
    JsonNode tables = JsonNode::Object();
    tables.Add("calendar_client", entries);
    NEventManager::Instance()->Send(DyncTableGot::Create(tables));
}

static void Tick(benchmark::State& state) {
    // The clock stands on 1 March, so both periods, in early March and early April, still lie
    // ahead during the whole measurement.
    StartCalendar({{20240304, 20240308}, {20240404, 20240408}});
    const auto scheduler = NGameRuntime::GetLogic<NActivityLogic>();
    // The first call may still have to take in the new calendar, so it comes before the timing and
    // the counting.
    scheduler->UpdateEverySecond();
    const auto before = allocations;
    for (auto _ : state) scheduler->UpdateEverySecond();
    state.counters["events"] = NActivityHelper::Instance().StateDict.Count();
    // An average per tick, unlike a bare total, can be compared between runs with different
    // numbers of iterations.
    state.counters["allocations"] = static_cast<double>(allocations - before) / static_cast<double>(state.iterations());
}
BENCHMARK(Tick)->Unit(benchmark::kMicrosecond);

// Expects StartCalendar to have run, since it moves the clock stopped there. It reports the login
// as finished, then times frames that each lie a second after the last, and resets the loop.
static void PassSeconds(benchmark::State& state) {
    NEventManager::Instance()->Send<LoginFinished>();
    const auto pass = [] {
        // A little more than a second, so that each frame finds a full second gone, even after
        // rounding.
        Clock::Advance(1.01);
        Loop::Frame(1);
    };
    // Five seconds pass first, to keep what happens only after the login out of the numbers.
    for (int i = 0; i < 5; ++i) pass();
    const auto before = allocations;
    for (auto _ : state) pass();
    state.counters["allocations"] = static_cast<double>(allocations - before) / static_cast<double>(state.iterations());
    Loop::Reset();
}

// A frame in which a second has passed: without offers, with their modules, and with their buttons on the screen.
static void Offers(benchmark::State& state) {
    // This period holds the day at which the clock was stopped. The 2005 frames move it by about
    // 34 minutes, so no event ends on the way.
    StartCalendar({{20240220, 20350101}});
    // The argument adds layers: 0 has the calendar alone, 1 also the modules, 2 also the buttons.
    // The difference between two results is the price of the layer.
    if (state.range(0) > 0)
        for (const ClassInfo* logic :
             {&NBeginnerPackageLineLogic::StaticClass(), &NDailyPackLogic::StaticClass(),
              &NMemberShipLogic::StaticClass(), &NPiggyBankLogic::StaticClass(), &NTotalRechargeLogic::StaticClass()})
            NGameRuntime::Instance()->AddLogicInactive(*logic)->sceneObject().SetActive(true);
    if (state.range(0) > 1)
        for (const char* button : {"beginner-pack-line", "DailyPack", "Bank_Package", "Recharge", "VIP"})
            Template::Instantiate(std::string("Nodes/Button-") + button);
    PassSeconds(state);
}
// With a fixed number of iterations the library does not try out smaller ones first, so the
// calendar is set up once for each argument.
BENCHMARK(Offers)->DenseRange(0, 2)->Unit(benchmark::kMicrosecond)->Iterations(2000);

// The same of the challenges: what their modules look after by themselves.
static void Challenges(benchmark::State& state) {
    StartCalendar({{20240220, 20350101}});
    // Argument 0 is the baseline with the calendar alone; what 1 costs beyond it belongs to these
    // four modules.
    if (state.range(0) > 0)
        for (const ClassInfo* logic : {&NChallengeLogic::StaticClass(), &NConstantWinLogic::StaticClass(),
                                       &NExtraLevelLogic::StaticClass(), &NReviewLogic::StaticClass()})
            NGameRuntime::Instance()->AddLogicInactive(*logic)->sceneObject().SetActive(true);
    PassSeconds(state);
}
BENCHMARK(Challenges)->DenseRange(0, 1)->Unit(benchmark::kMicrosecond)->Iterations(2000);

// Needs tables and a user but no calendar. The reports are made once before the loop, so only the
// counting of them is timed, and one iteration stands for all ten.
static void AchievementsOfALevel(benchmark::State& state) {
    Log::isWriting = false;
    Assets::UseGame();
    NTableManager::ReloadTables("Tables", 0);
    NGameRuntime::Instance()->CreateUserData().SetLevel(50);
    using enum EAchievementType;
    // The boosters are reported twice: as a sum, with the number in count, and for the single
    // level, with the number as text in prama2 and a count of 1. Four of "line" thus give count 4
    // in one and "4" in the other.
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
