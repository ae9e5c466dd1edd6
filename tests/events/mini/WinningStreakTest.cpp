// The winning streak at home: its runs, and what is told of a step that was reached or lost.
#include "core/time/NTimeUtils.h"
#include "events/framework/ActivityEvents.h"
#include "events/mini/constantwin/ConstantWinEvents.h"
#include "events/mini/constantwin/NConstantWinHelper.h"
#include "events/mini/constantwin/NConstantWinLogic.h"
#include "home/main/HomeEvents.h"
#include "home/main/PopEvents.h"
#include "ui/GameDialogs.h"
#include "userdata/framework/NCalenderData.h"

namespace {

using State = NUserConstantWinData::State;

// Runs a streak in one of two events and writes down the tips sent to the play button, as a sign
// and an index. A run is entered in the calendar and then announced as a change of state; the
// logic opens or closes the streak on that news. The count is set directly in the user's data, and
// a return home then has to tell of the difference, either by a dialog or by the end of the pop-up
// round. Seen hands out the notes gathered since it was last asked.
struct WinningStreak : GameDialogs {
    static constexpr int usual = 32, ofWeekends = 33;

    WinningStreak() {
        NTableManager::ReloadTables("Tables", 0);
        user->SetLevel(20);
        NActivityHelper::Instance().IsInitialized = true;
        StartLogic<NConstantWinLogic>();
        // The index is that of the step and starts at 0, so a streak of 1 is noted as +0 and a
        // streak of 2 as +1.
        Note<PlayConstantWinTip>([](const auto& event) { return "+" + std::to_string(event.index); });
        Note<HideConstantWinTip>([](const auto& event) { return "-" + std::to_string(event.index); });
    }
    // The calendar has the run before the state is announced, so the logic can find it when it
    // hears of it.
    void Run(int event) {
        user->calenderData().RunBeginnerEvent(event, 86'400);
        Tell(event, NActivityState::Running);
    }
    void Tell(int event, NActivityState state) {
        // The table of states is changed before the event goes out; a listener that asks the
        // helper gets the same answer as from the event.
        NActivityHelper::Instance().StateDict.Set(event, state);
        Send(ActivityStateUpdated::Create(NTableManager::GetEventByID(event), state));
    }
    void ComeHome(PopCondition from) { Send(PopEnterOrExitCondition::Create(from, true)); }
    // What pops up then; "" is nothing.
    std::string Pop(PopCondition from) {
        // Filled by the trigger during Send; a dialog that came later would not be seen here.
        std::string shown;
        Send(
            TryPopDialog{.condition = from, .eventType = PopEvent::constant_win_animation, .trigger = [&](auto dialog) {
                             if (dialog) shown = dialog->dialogName();
                         }});
        return shown;
    }

    NUserConstantWinData& streak = user->constantWinData();
};

}  // namespace

TEST_F(WinningStreak, ARunGoesOnWhereItWasAndTheNextOneBeginsAnew) {
    Run(usual);
    ASSERT_EQ(streak.state(), State::OPEN);
    EXPECT_TRUE(streak.isNew());
    streak.SetConstantWinCount(3);
    Tell(usual, NActivityState::NotYetCome);  // its files are gone for a while, or the servers
    EXPECT_EQ(streak.state(), State::CLOSE);
    // The count is hidden and not erased: the helper answers 0 while the streak is closed, and the
    // 3 is back as soon as the same run goes on.
    EXPECT_EQ(NConstantWinHelper::GetConstantWinCount(), 0);
    Tell(usual, NActivityState::Running);
    EXPECT_EQ(NConstantWinHelper::GetConstantWinCount(), 3);

    Tell(usual, NActivityState::Expired);
    // The run was entered for one day, so three days later it is surely over and the next event
    // begins with nothing carried over.
    Clock::Advance(3 * 86'400);
    user->calenderData().EndEvent(usual);
    Run(ofWeekends);
    EXPECT_EQ(streak.winType(), WinType::REDUCE);
    EXPECT_EQ(NConstantWinHelper::GetConstantWinCount(), 0);
}

// A level that was begun and has no result when the player is home counts as lost. In the weekend
// event a loss takes one step, from 3 to 2, instead of the whole streak.
TEST_F(WinningStreak, ALevelThatNobodyEndedIsLost) {
    Run(ofWeekends);
    streak.SetConstantWinCount(3);
    streak.BeginLevel();
    Send(CurrentlyEnterHome());
    EXPECT_EQ(streak.constantWinCount(), 2);
    EXPECT_FALSE(streak.clearWin());
    // The open level was settled by the first return, so a second one must not take another step.
    Send(CurrentlyEnterHome());
    EXPECT_EQ(streak.constantWinCount(), 2);
}

TEST_F(WinningStreak, EachStepIsShownOnceAndHandedToThePlayButton) {
    Run(usual);
    streak.SetConstantWinCount(1);
    ComeHome(PopCondition::m3_pass);
    EXPECT_EQ(Pop(PopCondition::m3_pass), "Main_Constant_Win_Bottom_Dialog");
    Wait(4);
    EXPECT_EQ(Seen(), "+0 ");
    // The step counts as told once it was shown, so the same count brings no second dialog.
    EXPECT_EQ(Pop(PopCondition::m3_pass), "");

    // The streak falls from 1 to 0, and the step that was lost is the one with index 0.
    streak.ClearComboWin();
    EXPECT_EQ(Pop(PopCondition::m3_fail), "Main_Constant_Win_Bottom_Dialog");
    Wait(4);
    EXPECT_EQ(Seen(), "-0 ");
    EXPECT_EQ(Pop(PopCondition::m3_fail), "");
}

// Coming home is a moment of its own, whose end may come first.
TEST_F(WinningStreak, OnlyTheEndOfItsOwnMomentTellsOfAStep) {
    Run(usual);
    streak.SetConstantWinCount(2);
    ComeHome(PopCondition::m3_pass);
    // This round of pop-ups is not the one in which the level was won, so the step has to stay
    // untold.
    Send(PopDialogsFinish::Create(PopCondition::enter_home));
    EXPECT_EQ(Seen(), "");
    // No dialog was asked for in this test; the end of the right round hands the step to the
    // button by itself.
    Send(PopDialogsFinish::Create(PopCondition::m3_pass));
    EXPECT_EQ(Seen(), "+1 ");
}
