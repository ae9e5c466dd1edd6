// The first week of a new player: its events one after the other, and the chest at the end of the path.
#include "events/framework/NActivityLogic.h"
#include "events/mini/beatlevel/NBeatLevelLogic.h"
#include "events/mini/beginner/NBeginnerEventHelper.h"
#include "events/mini/beginner/NBeginnerEventLogic.h"
#include "events/mini/beginner/NNewBeginnerEventHelper.h"
#include "events/mini/beginner/NNewBeginnerEventLogic.h"
#include "events/mini/constantwin/NConstantWinLogic.h"
#include "events/tournaments/NTournamentLogic.h"
#include "home/main/HomeEvents.h"
#include "home/main/PopEvents.h"
#include "tables/ConfigTables.h"
#include "ui/GameDialogs.h"
#include "userdata/Wallet.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/mini/NBeginnerEventData.h"

namespace {

// The race's own module begins in its test alone.
struct FirstWeek : GameDialogs {
    // These are rows of the series, not event ids of the calendar: a later test runs calendar
    // event 7 and finds row 1 current.
    static constexpr int flower = 1, streak = 2, race = 3;  // rows of the series
    static constexpr int day = 86'400;

    FirstWeek() {
        NTableManager::ReloadTables("Tables", 0);
        user->SetLevel(30);
        StartLogic<NBeginnerEventLogic>();
        StartLogic<NNewBeginnerEventLogic>();
        StartLogic<NBeatLevelLogic>();
        StartLogic<NConstantWinLogic>();
        // Coming home is announced after the four logics have started, so that they are there to
        // hear it.
        Send(CurrentlyEnterHome());
    }
    // What pops up; "" is nothing.
    std::string Pop(PopEvent what = PopEvent::beginner_event) {
        // The trigger has to be called while Send is still at work: the string is a local, and it
        // is returned right afterwards.
        std::string shown;
        Send(TryPopDialog{.eventType = what, .trigger = [&](auto dialog) {
                              if (dialog) shown = dialog->dialogName();
                          }});
        return shown;
    }
    // Moving the clock does not close an event here, so the expired ones are ended by hand; the
    // second of frames then lets the logics react to it.
    void Pass(double seconds) {
        Clock::Advance(seconds);
        user->calenderData().EndExpiredEvents();
        Wait(1);
    }

    // Tests read the series through this const reference; where they change it, they go through
    // the user.
    const NBeginnerEventData& series = user->beginnerEventData();
};

}  // namespace

// Follows the series through the gap between two events. The first is still there after 1.5 days
// and gone after 2.5, and the second does not begin until something asks for a pop-up.
TEST_F(FirstWeek, LeadsFromOneEventToTheNext) {
    EXPECT_EQ(Pop(), "") << "the first one tells of itself";
    EXPECT_EQ(series.CurrentEventId(), flower);
    Pass(1.5 * day);
    EXPECT_EQ(series.CurrentEventId(), flower);
    Pass(day);
    // Here -1 stands for no current event. It does not mean that the series is over, which the
    // next check makes clear.
    EXPECT_EQ(series.CurrentEventId(), -1);
    EXPECT_FALSE(NBeginnerEventHelper::isBeginnerEventFinished());
    EXPECT_EQ(Pop(), "Main_Beginner_Event_Dialog");
    EXPECT_EQ(series.CurrentEventId(), streak);
    Pass(2 * day + 1);
    // The second event has had its time too, but the race is still to come, so the series cannot
    // count as finished.
    EXPECT_FALSE(NBeginnerEventHelper::isBeginnerEventFinished());
}

TEST_F(FirstWeek, EndsWithARaceThatItsGateOffers) {
    StartLogic<NActivityLogic>();
    StartLogic<NTournamentLogic>();
    // The series is taken past its second row, so the next pop-up has to begin the race and not
    // the streak again.
    user->beginnerEventData().PassEventTo(streak);
    Pass(5 * day);
    ASSERT_EQ(Pop(), "Main_Beginner_Event_Dialog");
    EXPECT_EQ(series.CurrentEventId(), race);
    Wait(1);
    // The beginner logic opens the details of whatever is current; for the last row that is the
    // dialog of the race.
    NGameRuntime::GetLogic<NBeginnerEventLogic>()->OpenCurrentBeginnerEventDetailDialog();
    EXPECT_EQ(ui->GetTop()->dialogName(), "Main_Race_Detail_Dialog");
}

TEST_F(FirstWeek, ItsChestIsPaidOnceAndSeenBeforeThePathCloses) {
    user->beginnerEventData().PassEventTo(race);
    const int gems = Wallet::Balance(ItemType::GEM);
    auto& logic = *NGameRuntime::GetLogic<NBeginnerEventLogic>();
    logic.ShowBeginnerEventDialog(false);
    // The balance is read before a single frame has passed, so the reward must be booked by the
    // call itself and not by the dialog that shows it later.
    const int paid = Wallet::Balance(ItemType::GEM) - gems;
    EXPECT_GT(paid, 0);
    // Going back from the path does not simply close it: the reward is shown first, and it takes a
    // second press, after that dialog is gone, to leave.
    PressBack();
    Wait(3);
    ASSERT_EQ(ui->GetTop()->dialogName(), "Main_Reward_Common_Dialog");
    ui->GetTop()->OnClose();
    Wait(2);
    PressBack();
    Wait(1);
    // The fixture puts no screen underneath, so once the path is closed there is no top dialog at
    // all.
    EXPECT_FALSE(ui->GetTop());
    EXPECT_TRUE(logic.ClaimReward().empty());
    EXPECT_EQ(Wallet::Balance(ItemType::GEM) - gems, paid);
}

TEST_F(FirstWeek, AnEventThatRunsAlreadyIsTheCurrentOne) {
    // The event is put into the calendar behind the back of the series, which has to adopt it
    // instead of beginning another one.
    user->calenderData().RunBeginnerEvent(7, day);
    Pop();
    EXPECT_EQ(series.CurrentEventId(), flower);
}

// A group of its own has it: two events that end together, at five in the morning.
TEST_F(FirstWeek, BeginsWithItsLevelsForOthers) {
    NTableManager::ReloadTables("Tables", 3);
    ASSERT_TRUE(NNewBeginnerEventHelper::IsFeatureEnabled());
    using Helper = NNewBeginnerEventHelper;
    GoTo(16, 3);
    // The day turns at five, so three in the morning of the 16th still counts as the 15th, and
    // three days on is the 18th. At six it is the 16th already, which gives the 19th below.
    EXPECT_EQ(Helper::CalculateEndTime(), Seconds("2023-11-18 05:00:00"));
    GoTo(16, 6);
    Pop(PopEvent::new_beginner_event);
    EXPECT_EQ(user->NewBeginnerEventEndTime(), Seconds("2023-11-19 05:00:00"));
    EXPECT_TRUE(user->calenderData().IsEventRunning(Helper::BeatLevelId, false));
    EXPECT_TRUE(user->calenderData().IsEventRunning(Helper::ConstantWinId, false));

    user->calenderData().EndEvent(Helper::BeatLevelId);  // with its chest
    // Asking again must not bring back an event that was ended early; the other one keeps the pair
    // from being finished.
    Pop(PopEvent::new_beginner_event);
    EXPECT_FALSE(user->calenderData().IsEventRunning(Helper::BeatLevelId, false));
    EXPECT_FALSE(Helper::IsFinished());
    // This is one hour past the common end, so what is left of the pair is over.
    GoTo(19, 6);
    EXPECT_TRUE(Helper::IsFinished());
}
