// Lessons: what a change of level costs, which brings others, what it costs to offer all of them something that has
// happened, and in how many draw calls the dark with its holes is drawn.
#include <benchmark/benchmark.h>

#include "engine/assets/Assets.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Drawing.h"
#include "engine/scene/Loop.h"
#include "engine/window/Screen.h"
#include "home/story/IntroEvents.h"
#include "home/story/NIntroLogic.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/queries/TableReload.h"

namespace {

// What each benchmark here needs before its loop: tables, user data, an empty scene and the lesson
// logic, in that order. A benchmark holds one as a local, so the destructor resets the loop before
// the next benchmark builds its own.
struct Lessons {
    Lessons() {
        Log::isWriting = false;
        Assets::UseGame();
        Screen::width = 1364, Screen::height = 768;
        NTableManager::ReloadTables("Tables", 0);
        NGameRuntime::Instance()->CreateUserData();
        Template::Instantiate("Scenes/Empty");
        // The logic is switched on before UserDataLoaded goes out, and a frame follows, so the
        // first loading of the lessons is over when a timed loop starts.
        NGameRuntime::Instance()->AddLogicInactive(NIntroLogic::StaticClass())->sceneObject().SetActive(true);
        Send<UserDataLoaded>();
        Loop::Frame(0.02);
    }
    ~Lessons() { Loop::Reset(); }
    // For events without content: a default one is made and sent.
    template <class Event>
    static void Send() {
        NEventManager::Instance()->Send<Event>();
    }
};

void ChangeLevel(benchmark::State& state) {
    const Lessons lessons;
    int level = 1;
    for (auto _ : state) {
        // Goes through levels 2 to 22, then 1, and round again: 21 % 22 + 1 is 22, and 22 % 22 + 1
        // is 1. Two rounds in a row never set the same level, so each round after the first is a
        // real change.
        NGameRuntime::UserData()->SetLevel(level++ % 22 + 1);
        Lessons::Send<GroupTableReloaded>();
        Loop::Frame(0.02);  // what was unloaded goes
    }
}
BENCHMARK(ChangeLevel)->Unit(benchmark::kMicrosecond);

// Sends the same event that the setup sent, so from the first round on it measures loading over
// lessons that have been loaded before.
void LoadAll(benchmark::State& state) {
    const Lessons lessons;
    for (auto _ : state) {
        Lessons::Send<UserDataLoaded>();
        Loop::Frame(0.02);
    }
}
BENCHMARK(LoadAll)->Unit(benchmark::kMicrosecond);

void OfferTrigger(benchmark::State& state) {
    const Lessons lessons;
    NGameRuntime::UserData()->SetLevel(5);  // for whom most steps look twice, and none begins
    // Made once before the loop, so that only the sending is timed.
    const auto event = IntroTrigger::Create(NIntroManager::Trigger::EnterRoomStoryFinished, "");
    for (auto _ : state) NEventManager::Instance()->Send(event);
}
BENCHMARK(OfferTrigger)->Unit(benchmark::kMicrosecond);

void DrawDark(benchmark::State& state) {
    const Lessons lessons;
    NEventManager::Instance()->Send(FteTriggerNextOne::Create("intro_first_sofa_buy_master"));
    // One frame for the step to appear. The loop itself runs no frames, so each round builds the
    // same picture.
    Loop::Frame(0.02);
    DrawList list;
    for (auto _ : state) {
        list.Clear();
        Drawing::Build(list);
    }
    // Counts in the list that the last round left, after the timing. Batches with a negative
    // values index are left out.
    state.counters["draw calls of the dark"] = static_cast<double>(
        std::ranges::count_if(list.batches, [&](const DrawList::Batch& batch) { return batch.values >= 0; }));
}
BENCHMARK(DrawDark)->Unit(benchmark::kMicrosecond);

}  // namespace
