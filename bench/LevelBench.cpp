// What levels cost in the whole game, with the screen around the board and all that flies over it.
//     bench_levels [LEVEL]
#include <malloc.h>

#include "FrameTimes.h"
#include "core/time/RoutineManager.h"
#include "devtools/bot/NBotAI.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/device/Clock.h"
#include "engine/web/Network.h"
#include "engine/window/Screen.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/dialogs/LevelSuccessDialog.h"
#include "match3/model/NEraseRandom.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"

namespace {

template <class T>
void Send(const T& event) {
    NEventManager::Instance()->Send(event);
}

// Brings the game up to the home screen without network and makes the player fit for a long run of
// levels. The main dialog must stand before the level and energy are set, and main must have
// stopped the clock before.
void StartGame() {
    Log::isWriting = false;
    Network::SetReachability(NetworkReachability::None);
    Assets::UseGame();
    Screen::width = 1364, Screen::height = 768;
    Loop::ChangeScene("Scenes/Main");
    Loop::Frames(3);
    while (!NUIManager::Instance()->FindDialogByName("Main_Dialog")) {
        // The clock stands still, so it is moved by the same sixtieth of a second that the frame
        // is given.
        Clock::Advance(1.0 / 60);
        Loop::Frame(1.0 / 60);
    }
    Loop::Frames(3000);  // sounds are read one after the other
    NGameRuntime::UserData()->SetLevel(100);
    // So that the hundred levels at the end are not held up by missing energy.
    NGameRuntime::UserData()->energyData().IncreaseUnlimitedTimeStamp(1'000'000);
    // Done last, because it takes away just the listeners that exist by now.
    NEventManager::Instance()->RemoveAllListenersForEvent<ScreenFade>();  // levels begin and end at once
}

// True when a level exists, waits for input and lets the player operate. False between levels,
// when there is no current controller to ask.
bool IsResting() {
    const auto level = NEraseMapController::Current();
    return level && level->isWaitingForInput() && level->canOperate();
}

// Asks for the level and runs frames into times until a controller exists. If one is current
// already, no frame is run.
void Begin(int level, FrameTimes& times) {
    Send(EraseDirectlyStart::Create(level));
    while (!NEraseMapController::Current()) times.Run();
}

// A new bot looks at the board for each move. When it finds none nothing is swapped, and Win asks
// again after the next frame.
void Move() {
    NBotAI bot(true);
    bot.SetAiLevel(5);
    bot.Init(NEraseMapController::Current()->eraseFlow());
    if (const auto move = bot.GetMove()) NEraseMapController::Current()->Swap(move->coFrom, move->coTo);
}

// Plays until the goal is reached or the level has ended, with 20 moves added so that it does not
// run out early. The frames that follow, until the success dialog is on top, are left out of
// times.
void Win(FrameTimes& times) {
    const LevelPlay play = NEraseMapController::Current()->eraseRuntime();
    play->AddMove(20, false);
    while (!play->goal.IsTargetFinished() && !play->IsLevelEnded()) {
        if (IsResting()) Move();
        times.Run();
    }
    while (!NUIManager::Instance()->GetTop().As<LevelSuccessDialog>()) Loop::Frame(1.0 / 60);
}

double MegabytesUsed() { return static_cast<double>(mallinfo2().uordblks) / 1e6; }

}  // namespace

int main(int count, char** given) {
    const int level = count > 1 ? std::atoi(given[1]) : 60;
    char name[] = "/tmp/bench.XXXXXX";
    // mkdtemp replaces the six X in place, so this has to be a writable array. The folder is new
    // for each run, and no earlier save can change the result.
    const std::string folder = mkdtemp(name);
    files::SetPersistentFolder(folder);
    // Both generators get a fixed seed and the clock a fixed time, so that two runs play the same
    // boards and can be compared.
    Random::Seed(1);
    NEraseRandom::SetSeed(1);
    Clock::Stop(1'700'000'000'000);
    // Without a buffer each result is seen as soon as its phase is over.
    std::setvbuf(stdout, nullptr, _IONBF, 0);
    StartGame();

    FrameTimes start, opening, rest, play, bonus, skip;
    Begin(level, start);
    start.Print("from the covered screen");
    while (!IsResting()) opening.Run();
    opening.Print("until the first move");
    Loop::Frames(60);
    for (int i = 0; i < 60; ++i) rest.Run();
    rest.Print("rest");

    Win(play);
    play.Print("moves and what they set off");
    while (NUIManager::Instance()->GetTop().As<LevelSuccessDialog>()) bonus.Run();
    bonus.Print("bonus time");

    // The same level once more, to measure the skipping of its bonus time. start and play collect
    // these frames too, but are not printed again.
    Send(EraseEndGame::Create(NEraseEndReason::SUCCESS));
    Begin(level, start);
    Win(play);
    Loop::Frames(240);
    RoutineExtensions::Execute(NEraseMapController::Current()->SkipBonusMode());
    while (NEraseMapController::Current()->IsInBonusTime()) skip.Run();
    skip.Print("bonus time, skipped");

    double first = 0;
    for (int i = 0; i < 100; ++i) {
        FrameTimes unused;
        // Levels 1 to 60, then 1 to 40.
        Begin(1 + i % 60, unused);
        Loop::Frames(120);
        Send(EraseEndGame::Create(NEraseEndReason::CANCEL));
        Loop::Frames(10);
        // The base is taken after the first level, so what that one loads and keeps is not counted
        // as growth.
        if (i == 0) first = MegabytesUsed();
    }
    std::printf("%-34s %.1f MB more than after the first\n", "after a hundred levels", MegabytesUsed() - first);
    Loop::Reset();
    files::Remove(folder);
}
