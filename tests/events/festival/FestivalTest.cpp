// A festival from its announcement to the morning after.
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/festival/NFestivalLogic.h"
#include "home/main/PopEvents.h"
#include "runtime/LoginEvents.h"
#include "tables/EventTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/PlayerTest.h"
#include "userdata/festival/NFestivalData.h"

namespace {

struct FestivalLife : PlayerTest {
    FestivalLife() {
        SetRows(
            "festival",
            {Festival(
                "autumn", "2023-11-16", "2023-11-18",
                {{"LEVEL", "16"}, {"PRE_NOTICE_HOURS", "24"}, {"OVERTIME_IAP_HOURS", "24"}, {"OVERTIME_DAYS", "3"}})});
        user->SetLevel(16);
        NGameRuntime::Instance()->SetHasLoggedIn(true);
        // The three kinds of notes share one text, so the expectations also fix their order: first
        // the new state, then the start or the end.
        Note<FestivalStateUpdated>([](const auto& event) { return event.festivalId + "=" + ToText(event.state); });
        Note<FestivalStart>([](const auto& event) { return "start:" + event.festivalId; });
        Note<FestivalEnd>([](const auto& event) { return "end:" + event.festivalId; });
    }
    std::string At(int day, int hour) {
        GoTo(day, hour);
        // The logic looks at the clock in the course of some frames, so a jump alone would
        // announce nothing.
        Frames(15);
        return Seen();
    }
};

}  // namespace

TEST_F(FestivalLife, AnnouncesEachChangeOnce) {
    GoTo(14, 12);
    StartLogic<NFestivalLogic>();
    EXPECT_EQ(Seen(), "");
    EXPECT_EQ(At(15, 5), "autumn=PreNotice ");
    EXPECT_EQ(At(15, 20), "");
    // The festival's day begins at 5 o'clock. For the same reason it still runs on the 18th at 4
    // and ends an hour later, so the end date itself isn't part of it.
    EXPECT_EQ(At(16, 5), "autumn=Running start:autumn ");
    EXPECT_EQ(user->lastFestivalID(), "autumn");
    EXPECT_EQ(At(18, 4), "");
    EXPECT_EQ(At(18, 5), "autumn=Overtime end:autumn ");  // more days are for sale
    // The 24 hours for buying more days began on the 18th at 5, so at this time they are over. The
    // end is announced a second time.
    EXPECT_EQ(At(19, 6), "autumn=NotYetCome end:autumn ");
    EXPECT_EQ(At(20, 6), "");
}

TEST_F(FestivalLife, GoesOnForWhomHasBoughtMoreDays) {
    GoTo(17, 12);
    StartLogic<NFestivalLogic>();
    Seen();
    EXPECT_EQ(At(18, 12), "autumn=Overtime end:autumn ");
    user->festivalData().ActivateOvertime("autumn");
    EXPECT_EQ(At(18, 13), "autumn=Overtime ");  // the main screen opens it again
    // The 24 hours for buying have long passed, but the three bought days count from the 18th at 5
    // and last until the 21st at 5.
    EXPECT_EQ(At(20, 12), "");
    EXPECT_EQ(NFestivalHelper::CurrentRunningFestival(), "autumn");
    EXPECT_EQ(At(21, 13), "autumn=NotYetCome end:autumn ");
}

TEST_F(FestivalLife, OpensWithTheLevelAndWithTheServersClock) {
    user->SetLevel(15);
    NGameRuntime::Instance()->SetHasLoggedIn(false);
    GoTo(17, 12);
    StartLogic<NFestivalLogic>();
    // Without a login the phone's clock yields only a local state, and the login turns it into the
    // real one.
    EXPECT_EQ(Seen(), "autumn=LocalRunning ");
    NGameRuntime::Instance()->SetHasLoggedIn(true);
    Send(LoginFinished());
    EXPECT_EQ(Seen(), "autumn=Running ");
    user->SetLevel(16);
    Frames(15);
    // Reaching the level repeats the state, this time for a player who may take part, without a
    // start note.
    EXPECT_EQ(Seen(), "autumn=Running ");
}
