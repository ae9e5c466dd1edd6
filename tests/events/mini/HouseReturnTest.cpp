// A festival comes back: which one, its run, and what becomes of a run that nobody has closed.
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "events/framework/NActivityLogic.h"
#include "events/mini/housereturn/HouseReturnDialogs.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "events/mini/housereturn/NHouseReturnLogic.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/list/NRoomChapterLogic.h"
#include "runtime/LoginEvents.h"
#include "ui/GameDialogs.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/mini/NHouseReturnData.h"

namespace {

using Helper = NHouseReturnHelper;
using State = NHouseReturnData::EventState;

// Puts the player on a day in January on which one festival can return, and runs the event through
// the calendar. From there the logic offers a festival (OPEN), the player's choice of it starts
// the play (PLAY), and the end of the event closes it (CLOSE). The data is a reference into the
// user's save, so tests can prepare an earlier run or an earlier choice there. The clock is set
// before the logics start, and tests that need another date set it before Run.
struct BarnReturns : GameDialogs {
    static constexpr int event = 21, day = 86'400;

    BarnReturns() {
        SetClock("2027-01-25 08:00:00");
        NTableManager::ReloadTables("Tables", 0);
        user->SetLevel(60);
        user->ownedHouses().currentHouse();
        NGameRuntime::Instance()->SetHasLoggedIn(true);
        StartLogic<NActivityLogic>();
        StartLogic<NRoomChapterLogic>();
        StartLogic<NHouseReturnLogic>();
    }
    void Run() {
        user->calenderData().RunBeginnerEvent(event, 30 * day);
        // The logic needs some frames to take up the run; tests wait as long after ending the
        // event.
        Wait(1.5);
    }

    NHouseReturnData& data = user->HouseReturnData();
};

}  // namespace

TEST_F(BarnReturns, ItIsOfferedUntilThePlayerReturns) {
    Run();
    EXPECT_EQ(data.State(), State::OPEN);
    EXPECT_EQ(Helper::GetCurFestivalId(), "harvest");
    EXPECT_EQ(Helper::GetCurRoomIds(), (std::vector{203, 204}));
    // An offer alone writes no festival into the save. The helper knows which one it would be, and
    // the data stays empty until the player accepts.
    EXPECT_EQ(data.FestivalId(), "");
    user->calenderData().EndEvent(event);
    Wait(1.5);
    EXPECT_EQ(data.State(), State::CLOSE);
    data.SetLastHouseReturnFes("harvest");
    // The festival played last is not offered twice in a row, and on this date there is no other
    // to take its place.
    EXPECT_FALSE(Helper::ChooseFestival());
}

TEST_F(BarnReturns, ThePlayButtonShowsItsCurrencyAsLongAsItRuns) {
    const auto screen = ui->PushDialog("Main_Dialog");
    // The search is made anew with each call, because the outcome changes with the state of the
    // event.
    const auto isShown = [&] { return static_cast<bool>(FindBelow(screen->sceneObject(), "collects")); };
    Run();
    // The offer is open but not yet accepted, so there is no currency to show.
    EXPECT_FALSE(isShown());
    int unlocked = -1;
    ASSERT_TRUE(data.OpenHouseReturn("harvest", {203, 204}, unlocked));
    Send(LoginFinished());
    ASSERT_EQ(data.State(), State::PLAY);
    EXPECT_TRUE(isShown());
    user->calenderData().EndEvent(event);
    Wait(1.5);
    EXPECT_FALSE(isShown());
}

// The game was not played when it ended.
TEST_F(BarnReturns, ANewRunNeverPlaysTheFestivalOfTheLastOne) {
    // A run of the same event from a year before, told apart by its unique id alone. It is brought
    // into play below and then left without an end.
    data.Open(State::OPEN, event, 20260125, 1);
    int unlocked = -1;
    ASSERT_TRUE(data.OpenHouseReturn("harvest", {203, 204}, unlocked));
    Run();
    EXPECT_NE(data.State(), State::PLAY);
    // The old run is remembered by its id and its two rooms are kept, because closing it still
    // needs them; the new run must not pass for a continuation.
    EXPECT_EQ(data.CloseUniqueId(), 20260125);
    EXPECT_EQ(data.RoomIds().size(), 2u) << "they are still to be emptied";
}

// Another save was taken over meanwhile.
TEST_F(BarnReturns, WhatIsOfferedFollowsTheSave) {
    SetClock("2027-05-24 08:00:00");
    Run();
    ASSERT_EQ(Helper::GetCurFestivalId(), "harvest");
    data.SetLastHouseReturnFes("harvest");
    // The offer was made before the save changed. Login is the moment at which it is chosen again,
    // and with harvest played last the choice falls on winter.
    Send(LoginFinished());
    EXPECT_EQ(Helper::GetCurFestivalId(), "winter");
}

// A picture of the barn would tell of the wrong one.
TEST_F(BarnReturns, LaterAnotherFestivalShowsItsOwnRooms) {
    SetClock("2027-05-24 08:00:00");
    // The last festival is set before the run begins, so here the first choice is winter already.
    data.SetLastHouseReturnFes("harvest");
    Run();
    ASSERT_EQ(Helper::GetCurFestivalId(), "winter");
    const auto dialog =
        ui->PushDialog<NMainReturnHouseDialog>("Main_Return_House_Dialog", {}, false, Helper::GetEventBundleName());
    ASSERT_TRUE(dialog);
    // The dialog is pushed directly and not opened by the logic, so the test has to initialise it
    // itself.
    dialog->Init();
    EXPECT_EQ(FindBelow(dialog->sceneObject(), "rooms")->GetComponent<Image>()->GetSprite()->name, "Icon/room/lodge");
    EXPECT_FALSE(FindBelow(dialog->sceneObject(), "harvest"));
}
