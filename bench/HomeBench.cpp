// What the home costs: the first time, when the player comes back, while he looks at a furnished room, when it asks
// what pops up, and in the list of his rooms. And what stories cost.
#include <malloc.h>

#include "FrameTimes.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/device/Clock.h"
#include "engine/web/Network.h"
#include "engine/window/Screen.h"
#include "home/main/HomeEvents.h"
#include "home/main/NGameHomeLogic.h"
#include "home/main/PopEvents.h"
#include "home/rooms/NFurnitureGroupView.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/NRoomView.h"
#include "home/rooms/RoomListEvents.h"
#include "home/story/IntroEvents.h"
#include "home/story/StoryEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/HomeTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/StoryTriggers.h"

// The clock is stopped in main, so it is moved by hand, in step with the 1/60 second that Run
// gives to the loop.
static void Pass(FrameTimes& times, int frames = 1) {
    for (; frames > 0; --frames) {
        Clock::Advance(1.0 / 60);
        times.Run();
    }
}

int main() {
    char name[] = "/tmp/bench.XXXXXX";
    // mkdtemp writes the real name over the X's and creates the folder. Being new, it holds no
    // saved game, so the home starts as for a new player.
    const std::string folder = mkdtemp(name);
    files::SetPersistentFolder(folder);
    Clock::Stop(1'700'000'000'000);
    Log::isWriting = false;
    Network::SetReachability(NetworkReachability::None);
    Assets::UseGame();
    Screen::width = 1364, Screen::height = 768;
    Loop::ChangeScene("Scenes/Main");
    Loop::Frames(3);

    // Set by the two listeners below. Frames before the entering go to start, those from then
    // until the animation has finished go to first.
    bool isEntering = false, isThere = false;
    const auto bus = NEventManager::Instance();
    bus->Listen<CurrentlyEnterHome>([&](const auto&) { isEntering = true; });
    bus->Listen<NGH_EnterHomeAnimFinished>([&](const auto&) { isThere = true; });
    // Nothing is ever printed from start: it takes the frames that only have to pass between two
    // measurements.
    FrameTimes start, first, back, rest;
    while (!isThere) Pass(isEntering ? first : start);
    first.Print("the first entry");

    // It begins with one: somebody talks before a picture, and the words are typed.
    FrameTimes story;
    bus->Send(DebugTriggerStory::Create("new_player_1"));
    // These 40 frames let the story come up; the 50 after them are measured.
    Pass(start, 40);
    Pass(story, 50);
    story.Print("a story, while its words are typed");
    // Ends the story and holds back further ones, which would otherwise disturb the measurements
    // that follow.
    bus->Send<StoryForceFinishAll>();
    bus->Send<BlockStory>();
    bus->Send<BlockIntro>();
    Pass(start, 60);

    for (const auto& group : NGameRuntime::GetLogic<NGameHomeLogic>()->GetRoomData()->furnitureGroups()) {
        group->unlock(false);
        group->decorate("");
        group->decorateWith(1, false, "");
    }
    for (int i = 0; i < 10; ++i) {
        // Emptied in the second round, so the average and the longest time cover nine returns out
        // of ten.
        if (i == 1) back = {};  // the furniture has been read
        NGameRuntime::GetLogic<NGameHomeLogic>()->EnterHome();
        Pass(back);
        Pass(start, 120);
    }
    back.Print("the frame after coming back");
    // Here the call itself is timed, while back holds the frame that came after it.
    const double begin = Milliseconds();
    NGameRuntime::GetLogic<NGameHomeLogic>()->EnterHome();
    std::printf("%-34s %.3f ms\n", "coming back", Milliseconds() - begin);

    Pass(start, 3000);  // sounds are read one after the other
    Pass(rest, 300);
    rest.Print("at rest in a furnished room");
    // Starts above any real time, so the first measurement replaces it. The smallest of ten is the
    // one least disturbed by other things.
    double queue = 1e9;
    for (int i = 0; i < 10; ++i) {
        const double asked = Milliseconds();
        bus->Send(PopDialogEvents::PopCondition::Create(PopCondition::logged_in));
        queue = std::min(queue, Milliseconds() - asked);
        // A second passes between two questions, outside the measured time.
        Pass(start, 60);
    }
    std::printf("%-34s %.3f ms\n", "asking what pops up: nothing", queue);
    FrameTimes sweep;
    const auto view = NGameRuntime::GetLogic<NGameHomeLogic>()->RoomView();
    view->GetGroupView("wallpaper")->UpdateDecoratedFurniture({}, NFurnitureGroupView::EffectType::FULL);
    Pass(sweep, 120);
    sweep.Print("while a wall sweeps in");

    // The same steps twice, so that what is made only at the first opening shows as the difference
    // between the rounds.
    for (const char* what : {"the room list, for the first time", "the room list, later"}) {
        FrameTimes opening;
        const double opened = Milliseconds();
        bus->Send(NGH_EnterMainRoomChapterDialog::Create(1));
        // The time of sending alone; the first frame of the list is measured separately below.
        std::printf("%-34s %.3f ms\n", what, Milliseconds() - opened);
        Pass(opening);
        opening.Print("its first frame");
        Pass(start, 120);
        FrameTimes gliding;
        // Glides to room 4 and back to 1, a second each, so the second round starts from the same
        // place.
        for (const int room : {4, 1}) {
            bus->Send(NotifySwitchRoom::Create(room));
            Pass(gliding, 60);
        }
        gliding.Print("gliding");
        bus->Send<CloseRoomListUI>();
        Pass(start, 120);
    }

    // A walk through all rooms, furnished, twice: it must not cost more and more.
    auto& houses = NGameRuntime::UserData()->ownedHouses();
    double longest = 0;
    int rooms = 0;
    for (int round = 0; round < 2; ++round)
        for (const auto& row : NTableManager::GetRoom().entries()) {
            // Rows that only announce a room are passed over and do not count in rooms.
            if (row.IsForeshow) continue;
            houses.forceUnlockRoom(row.Id, false, false);
            const auto room = houses.getUnlockedRoom(row);
            for (const auto& group : room->furnitureGroups()) {
                group->unlock(false);
                group->decorate("");
                group->decorateWith(1, false, "");
            }
            // Set before EnterHome, so that the call enters this room and not the last one.
            houses.setCurrentRoom(row);
            const double entering = Milliseconds();
            NGameRuntime::GetLogic<NGameHomeLogic>()->EnterHome();
            longest = std::max(longest, Milliseconds() - entering);
            Pass(start, 60);
            // Prints after 3, 17, 20, 34 rooms and so on. If a round has 17 rooms, 3 and 20 are
            // the same room, as are 17 and 34, and their memory can be compared.
            if (++rooms % 17 == 3 || rooms % 17 == 0)
                std::printf("after %2d rooms                     %.0f MB in use\n", rooms,
                            static_cast<double>(mallinfo2().uordblks) / 1e6);
        }
    std::printf("%-34s %.0f ms\n", "the room that took longest", longest);

    const double searched = Milliseconds();
    // One search is short, so a hundred are timed together and the sum is divided.
    for (int i = 0; i < 100; ++i) NGameTableTools::GetUntriggeredStoryWhenEnterHome(1, true);
    std::printf("%-34s %.3f ms\n", "the search for due stories", (Milliseconds() - searched) / 100);
    Loop::Reset();
    // The folder goes last, after the loop has been reset.
    files::Remove(folder);
}
