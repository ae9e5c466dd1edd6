// The event for won levels, from the calendar to its chests.
#include "core/text/TimeTextUtils.h"
#include "engine/ui/Text.h"
#include "events/framework/CalenderEvents.h"
#include "events/framework/NActivityLogic.h"
#include "events/framework/NCalenderLogic.h"
#include "events/mini/beatlevel/NBeatLevelHelper.h"
#include "events/mini/beatlevel/NBeatLevelLogic.h"
#include "home/main/PopEvents.h"
#include "match3/levels/LevelTest.h"
#include "runtime/LoginEvents.h"
#include "tables/ConfigTables.h"
#include "ui/counters/NUserResLabel.h"
#include "userdata/Payout.h"
#include "userdata/Wallet.h"

namespace {

// Five flowers, which take 2, 3, 4, 5 and 6 wins, from the 14th to the 18th of November. Only the first has a chest
// that is not empty.
struct BeatLevelTest : LevelTest {
    // Event 31 of the calendar leads to the first row and event 37 to the second, whose first
    // flower takes a single win. The third row is for the player who comes back. Level 30 is the
    // lowest at which the event opens.
    BeatLevelTest() {
        SetRows("beat_level", {Steps("1", "flower_five", "2", "321"), Steps("6", "flower_five_reskin", "1", "322"),
                               Steps("3", "beat_level_twice", "3", "323")});
        SetRows("chest", {{{"ID", "321"}, {"ITEM_ID_1", "20"}, {"NUM_1", "5"}},
                          {{"ID", "322"}, {"ITEM_ID_1", "1"}, {"NUM_1", "300"}},
                          {{"ID", "323"}}});
        user->SetLevel(30);
        for (const auto* logic :
             {&NActivityLogic::StaticClass(), &NCalenderLogic::StaticClass(), &NBeatLevelLogic::StaticClass()})
            NGameRuntime::Instance()->AddLogicInactive(*logic)->sceneObject().SetActive(true);
    }
    // The numbers are totals and not steps: with 2 as the first, the chests open at 2, 5, 9, 14
    // and 20 wins. The four later chests are the empty one, so a payment can only come from the
    // first.
    static Row Steps(const char* id, const char* type, const char* first, const char* chest) {
        return {{"ID", id},           {"TYPE", type},        {"LEVEL_NUM_1", first}, {"LEVEL_NUM_2", "5"},
                {"LEVEL_NUM_3", "9"}, {"LEVEL_NUM_4", "14"}, {"LEVEL_NUM_5", "20"},  {"REWARD_1", chest},
                {"REWARD_2", "323"},  {"REWARD_3", "323"},   {"REWARD_4", "323"},    {"REWARD_5", "323"}};
    }
    // Logs in first and then hands over the calendar as a table that has just arrived. The wait
    // gives the logics time to open the run.
    void LogIn(const char* calendar = R"([{"event": 31, "type": 2, "start": 20231114, "end": 20231118}])") {
        NGameRuntime::Instance()->SetHasLoggedIn(true);
        Send(LoginFinished());
        JsonNode tables = JsonNode::Object();
        tables.Add("calendar_client", JsonNode::Parse(calendar));
        Send(DyncTableGot::Create(tables));
        Wait(2);
    }
    // Begins a new level for each win, because a win counts only for the run in which its level
    // began.
    void Win(int levels = 1) {
        for (int i = 0; i < levels; ++i) {
            Send(EraseGameFinish::Create(Play(30).eraseRuntime(), true));
            Leave();
        }
    }
    // The id is the first day of the run. It and the number of wins outlast the run, so a closed
    // one reads "CLOSE 20231118 1", and "CLOSE 0 0" means that there has been none.
    std::string State() const {
        const auto& data = user->beatLevelData();
        return Format("{0} {1} {2}", ToText(data.state()), data.id(), data.passNum());
    }
};

}  // namespace

TEST_F(BeatLevelTest, EachWinCountsOnceAndEachChestOpensOnce) {
    EXPECT_EQ(State(), "CLOSE 0 0");
    LogIn();
    EXPECT_EQ(State(), "OPEN 20231114 0");
    const auto petCoins = [] { return Wallet::Balance(ItemType::PET_COIN); };  // only the first chest has some
    const auto before = petCoins();
    Win();
    EXPECT_EQ(petCoins(), before);
    // The second win reaches the first total, so the chest is paid now; the wins after it must not
    // pay it again.
    Win();
    EXPECT_EQ(petCoins(), before + 5);
    Win(2);
    EXPECT_EQ(State(), "OPEN 20231114 4");
    EXPECT_EQ(petCoins(), before + 5);

    Send(EraseGameFinish::Create(Play(30).eraseRuntime(), false));
    Leave();
    EXPECT_EQ(State(), "OPEN 20231114 4") << "a lost level";

    // Makes 22 wins in all, but the count stops at 20, the last total.
    Win(18);
    EXPECT_EQ(State(), "OPEN 20231114 20") << "there are no more flowers";
    for (int step = 0; step < 5; ++step) EXPECT_TRUE(user->beatLevelData().HasReward(step)) << step;
    EXPECT_EQ(petCoins(), before + 5);
}

TEST_F(BeatLevelTest, ALevelCountsForTheRunInWhichItBegan) {
    LogIn(R"([{"event": 31, "type": 2, "start": 20231114, "end": 20231118},
              {"event": 37, "type": 2, "start": 20231118, "end": 20231122}])");
    Win(3);
    const auto play = Play(30).eraseRuntime();
    // Four days lead from the 14th to the 18th, on which the first run is over and the second
    // begins. The level was begun before that, so its win counts for neither.
    Clock::Advance(86'400 * 4);
    Wait(3);
    EXPECT_EQ(State(), "OPEN 20231118 0");
    Send(EraseGameFinish::Create(play, true));
    Leave();
    EXPECT_EQ(State(), "OPEN 20231118 0");
    Win();
    EXPECT_EQ(State(), "OPEN 20231118 1");
    Clock::Advance(86'400 * 4);
    Wait(3);
    EXPECT_EQ(State(), "CLOSE 20231118 1");
}

TEST_F(BeatLevelTest, TheFlowerGrowsBeforeThePlayerComesHome) {
    LogIn();
    Win();
    Note<GameToHome>([](const auto&) { return "home"; });
    // The second win fills the first flower, which is why the reward dialog follows the dialog of
    // the won level.
    Send(EraseGameFinish::Create(Play(30).eraseRuntime(), true));
    Wait(3);
    EXPECT_TRUE(FindBelow(ui->GetTop()->sceneObject(), "Beat_Level_Won_Node(Clone)"));
    Tap("next");
    Wait(3);
    ASSERT_EQ(ui->GetTop()->dialogName(), "M3_Beat_Level_Flower_Reward_Dialog");
    Wait(5);
    // The dialog has been left alone for five seconds, and the way home must wait until it is
    // tapped.
    EXPECT_EQ(Seen(), "");
    Tap("next");
    Wait(2);
    EXPECT_EQ(Seen(), "home ");
}

TEST_F(BeatLevelTest, NothingOpensInTheMomentInWhichTheRunEnds) {
    LogIn();
    Clock::Advance(86'400 * 4);
    // Just one short frame, so the request for a dialog comes right as the run closes, before
    // anything has had time to settle.
    Wait(0.02);
    bool isTold = false;
    Send(TryPopDialog{.eventType = PopEvent::beat_level,
                      .trigger = [&](const auto& dialog) { isTold = static_cast<bool>(dialog); }});
    EXPECT_FALSE(isTold);
    EXPECT_EQ(State(), "CLOSE 20231114 0");
}

TEST_F(BeatLevelTest, NoDialogPromisesFlowersOnceTheRunIsOver) {
    LogIn();
    NBeatLevelHelper::ShowBeatLevelOpenDialog(user->beatLevelData().beatLevelId(), true);
    Wait(1);
    ASSERT_EQ(ui->GetTop()->dialogName(), "Main_Beat_Level_Flower_Help_Dialog");
    EXPECT_TRUE(ui->FindDialogByName("Main_Beat_Level_Flower_New_Dialog"));
    // The dialog to be removed lies under the help dialog, so closing only the one on top would
    // not be enough.
    Clock::Advance(86'400 * 4);
    Wait(3);
    EXPECT_FALSE(ui->FindDialogByName("Main_Beat_Level_Flower_New_Dialog"));
}

// Its first chest has 300 coins.
TEST_F(BeatLevelTest, TheCoinsOfAChestAreNotCountedWithThoseOfTheLevel) {
    LogIn(R"([{"event": 37, "type": 2, "start": 20231114, "end": 20231118}])");
    const long long before = Wallet::Balance(ItemType::COIN);
    Send(EraseGameFinish::Create(Play(30).eraseRuntime(), true));
    // The wallet gets the coins of the level and of the chest at once. If it goes from 1000 to
    // 1350, the level has brought 50, and the counter must go from 1000 to 1050 and leave out the
    // 300.
    const long long won = Wallet::Balance(ItemType::COIN) - before - 300;
    Wait(3);
    // Looks for the counter anew each time, since the tap may bring another dialog to the top.
    const auto shown = [&] {
        const auto counter = ui->GetTop()->sceneObject().GetComponentInChildren<NUserCoinLabel>();
        return counter->GetComponent<Text>()->GetText();
    };
    EXPECT_EQ(shown(), GameUtils::ToLocalizedString(before, "F0"));
    Tap("next");
    Wait(1.75);
    EXPECT_EQ(shown(), GameUtils::ToLocalizedString(before + won, "F0"));
}

// Coming home pops up its own dialogs, and then the won level does.
TEST_F(BeatLevelTest, CountersWaitUntilTheChestFliesToThem) {
    LogIn();
    Win(2);
    Send(PopEnterOrExitCondition::Create(PopCondition::enter_home, false));
    // The five coins are in the wallet already but are still held back from the counters. The
    // pop-ups of coming home leave them so, and those of the won level release them.
    EXPECT_EQ(Payout::OnItsWay(ItemType::PET_COIN), 5);
    Send(PopEnterOrExitCondition::Create(PopCondition::m3_pass, false));
    EXPECT_EQ(Payout::OnItsWay(ItemType::PET_COIN), 0);
}

TEST_F(BeatLevelTest, BelowItsLevelNothingOpens) {
    user->SetLevel(29);
    LogIn();
    EXPECT_EQ(State(), "CLOSE 0 0");
    // There is no second log-in: the logic has to notice the new level by itself and open the run.
    user->SetLevel(30);
    Wait(2);
    EXPECT_EQ(State(), "OPEN 20231114 0");
}

// Who is back after a long time gets two days of his own; the queue of pop-ups goes on whatever happens.
TEST_F(BeatLevelTest, WhoIsBackFindsARunOfHisOwn) {
    // The calendar is empty, so a run can only come from the mark of the returning player.
    LogIn("[]");
    user->SetIsRegressUser(true);
    std::string answers;
    const auto offer = [&] {
        Send(TryPopDialog{
            .eventType = PopEvent::regress_reward,
            .trigger = [&](const auto& dialog) { answers += dialog ? dialog->dialogName() + " " : "none "; },
            .holdQuene = [] {}});
    };
    offer();
    // The run opens within the call, but the queue gets its answer only later, when the dialog is
    // there.
    EXPECT_EQ(answers, "");
    EXPECT_EQ(State(), "OPEN 20231114 0");
    Wait(1);
    ui->PopDialog(ui->GetTop());
    Wait(1);
    EXPECT_EQ(answers, "Main_Beat_Level_Twice_Dialog none ");  // the queue hears the first one
    answers.clear();
    offer();
    EXPECT_EQ(answers, "Main_Player_Back_Dialog ") << "his run goes on";
    // One second more than his run lasts, so that it is over whatever the rounding.
    Clock::Advance(NGameRuntime::GameConfig()->PlayerBackEventTime + 1);
    Wait(1);
    EXPECT_EQ(State(), "CLOSE 20231114 0");
}
