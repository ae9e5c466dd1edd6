/*
 * Plays levels on their controller and checks what moves, tools, the clock, interruptions and the
 * different ends do to them. Play returns the running controller, whose eraseRuntime holds moves,
 * time and goals; the tests change these directly to reach a state quickly, then let time pass so
 * that board and dialogs can follow. Leave takes the level away without an end event, as a kill
 * would. A win that was reached before that is settled when CurrentlyEnterHome is sent, and must
 * be paid no more than once.
 */
#include "engine/scene/Time.h"
#include "engine/window/Screen.h"
#include "home/main/HomeEvents.h"
#include "home/story/IntroEvents.h"
#include "home/story/NIntroLogic.h"
#include "home/story/NIntroManager.h"
#include "match3/levels/LevelTest.h"
#include "match3/view/board/NEraseMapBoard.h"
#include "runtime/NGameSettings.h"
#include "tables/ConfigTables.h"
#include "userdata/UserDataEvents.h"
#include "userdata/queries/Levels.h"

TEST_F(LevelTest, TheLastMoveIsMadeOnce) {
    auto& level = Play(5);
    auto& play = *level.eraseRuntime();
    // Adds a negative number so that exactly one move is left, whatever the level grants: with 20
    // left it adds -19.
    play.AddMove(1 - play.moveLeft(), false);
    ASSERT_TRUE(level.canOperate());
    ASSERT_TRUE(Move());
    EXPECT_FALSE(level.canOperate());  // also while it is still taken off
    Tap("settings");                   // nothing comes between it and the offer of more
    EXPECT_EQ(ui->GetTop()->dialogName(), "Game_Dialog");
}

TEST_F(LevelTest, TheClockStartsWithTheFirstMoveAndToolsAreMoves) {
    auto& level = Play(16);
    const auto& play = *level.eraseRuntime();
    // Level 16 is played against the clock. The time is compared after a second without a move, in
    // which it must not run.
    const float atStart = play.timeLeft();
    Wait(1);
    EXPECT_EQ(play.timeLeft(), atStart);
    EXPECT_EQ(Time::scale, 1);  // whatever speed the player likes

    // No piece is swapped in this test, so the tool alone has to start the clock. It is used
    // during a pause, and the one second that is missing at the end is the one after Resume.
    level.OnBooster("in_one_erase");
    level.Pause(false);
    std::string used;
    // The start of a hinted move is a cell that surely holds a piece the tool can be used on.
    ASSERT_TRUE(level.BoosterTapElement(level.eraseMap().GetHintMove(nullptr).from, used));
    level.Resume();
    Wait(1);
    EXPECT_NEAR(play.timeLeft(), atStart - 1, 0.1f);
}

TEST_F(LevelTest, TheBoardFillsAPhoneThatIsUnfolded) {
    auto& board = Play(30).eraseMapBoard();
    const float scale = board.contentScale();
    // Almost square, as an unfolded phone is. The size changes under a running level, and the
    // board gets a few frames to notice.
    Screen::width = 1200, Screen::height = 1000;
    Frames(3);
    EXPECT_GT(board.contentScale(), scale);
    // Corners 0 and 2 lie opposite each other, so their mean is the centre of the board, which has
    // to match the centre of its room to within a unit.
    const auto corners = board.GetMapBoardRect();
    const auto room = FindBelow(ui->GetTop()->sceneObject(), "board")->FindRect()->WorldBounds();
    EXPECT_NEAR((corners[0].x + corners[2].x) / 2, room.Center().x, 1);
    EXPECT_NEAR((corners[0].y + corners[2].y) / 2, room.Center().y, 1);
}

TEST_F(LevelTest, HomeIsNeverFaster) {
    // The chosen speed is applied to a level with moves. Time::scale is global, so a level that is
    // taken away has to set it back itself, or home would run at 1.5 as well.
    NGameSettings::Instance()->SetEraseTimeScale(1.5f);
    Play(5);
    EXPECT_EQ(Time::scale, 1.5f);
    Leave();  // without an end, as when another save takes the place of this one
    EXPECT_EQ(Time::scale, 1);
}

TEST_F(LevelTest, ABoosterWonByVideoTakesNoneOfThePlayers) {
    // The number reported is the change to the player's stock: -1 for a booster of his own, 0 for
    // one won by video.
    Note<UseBoosterItemDone>([](const auto& event) { return std::to_string(event.boosterNum); });
    for (const auto way : {ReplaceBoosterGetType::Buy, ReplaceBoosterGetType::RV}) {
        Send(ErasePlayLevel{.levelId = 5,
                            .eraseMapDatas = NGameTableTools::LoadLevelMapDatas(5),
                            .usedItems = {ReplaceBooster(way, "pre_line_erase")}});
        // Time for the booster to be put on the board, which is when its use is reported.
        Wait(5);
        Leave();
    }
    EXPECT_EQ(Seen(), "-1 0 ");
}

TEST_F(LevelTest, ALevelEndsOnce) {
    Play(5);
    Note<EraseGameFinish>([](const auto& event) { return event.success ? "won" : "given up"; });
    Send(EraseExitManually::Create(NEraseExitOption::NULL_));
    // No time passes between the two, so the second one meets a level that is already ending and
    // must not finish it again.
    Send(EraseExitManually::Create(NEraseExitOption::NULL_));
    Wait(3);
    EXPECT_EQ(Seen(), "given up ");
}

TEST_F(LevelTest, ALostLevelThatIsGoneIsNotOfferedAgain) {
    Play(5);
    Send(EraseExitManually::Create(NEraseExitOption::NULL_));
    // Taken away before any time has passed, so the dialog that would follow the loss must be
    // dropped together with the level.
    Leave();
    Wait(1);
    EXPECT_FALSE(ui->FindDialogByName("Game_Lose_Restart_Dialog"));
}

// The last pieces may still fall while he makes up his mind.
TEST_F(LevelTest, AWonLevelIsNotGivenUp) {
    LevelPlay play = Play(5).eraseRuntime();
    Note<EraseGameFinish>([](const auto& event) { return event.success ? "won" : "given up"; });
    ASSERT_TRUE(Move());
    // Adding the full need to each goal meets it, whatever the move has collected so far.
    for (const auto& goal : play->goal.targets()) play->goal.IncreaseTarget(goal.target, goal.totalNeed);
    // The goals are met but the win is not announced yet. Giving up in between must not turn it
    // into a loss.
    Send(EraseExitManually::Create(NEraseExitOption::NULL_));
    Wait(30);
    EXPECT_EQ(Seen(), "won ");
}

// Of a kill nobody hears.
TEST_F(LevelTest, AKillCostsNoLevelWhoseGoalsAreMet) {
    const auto begin = [this](int level) {
        user->SetLevel(level);
        return Play(level).eraseRuntime();
    };
    // Leave alone sends no end, so entering home has to find the win in the user data and settle
    // it.
    const auto comeBack = [this] {
        Leave();
        Send(CurrentlyEnterHome());
    };
    LevelPlay play = begin(30);
    ASSERT_TRUE(Move());
    for (const auto& goal : play->goal.targets()) play->goal.IncreaseTarget(goal.target, goal.totalNeed);
    // The win is noted within frames of the last goal, long before the level ends, as a kill may
    // come at any moment from then on.
    Frames(2);
    EXPECT_TRUE(user->m3UserData().wonLevel());
    const NLvTarget goal = play->goal.targets().front().target;
    // A goal that grows makes the win open again, so the note has to be withdrawn; otherwise a
    // kill would now pay for an unfinished level.
    play->goal.IncreaseTargetNeed(goal, 99);
    Frames(1);
    EXPECT_FALSE(user->m3UserData().wonLevel()) << "what was broken last had more in it";
    play->goal.IncreaseTarget(goal, 99);
    Frames(1);
    comeBack();
    EXPECT_EQ(user->GetLevel(), 31);
    EXPECT_EQ(SavedHearts(), 5);
    const auto coins = user->GetCoins();
    // A fresh NUserData has the coins that a new player starts with.
    EXPECT_GT(coins, NUserData().GetCoins());
    // A second homecoming must neither pay nor move the level again; the comparison with coins
    // further down would show it.
    Send(CurrentlyEnterHome());

    // Level 31 collects coins against the clock and has no goal to miss, yet giving it up with
    // time left must not count as a win.
    play = begin(31);
    Send(EraseExitManually::Create(NEraseExitOption::NULL_));
    Wait(1);
    comeBack();
    EXPECT_EQ(user->GetLevel(), 31) << "who gives up a level of coins before its end hasn't won it";
    EXPECT_EQ(user->GetCoins(), coins);
}

// Whether its last pieces still fall or more time is being offered.
TEST_F(LevelTest, WhatALevelOfCoinsBroughtIsSafeOnceItsTimeIsUp) {
    Note<EraseGameFinish>([](const auto& event) { return event.success ? "won" : "lost"; });
    // In the first round the time runs out while pieces still fall, in the second the offer of
    // more time is already open. Both must end in the same win.
    for (const bool isOffered : {false, true}) {
        LevelPlay play = Play(31).eraseRuntime();
        Tap("once");
        Wait(3);
        ASSERT_TRUE(Move());
        play->goal.IncreaseTarget(NLvTarget::COIN, 20);
        // Read before the end, as the coins collected are paid out only with it.
        const auto coins = user->GetCoins();
        Send(GameMayEnd());
        EXPECT_EQ(Seen(), "");  // it goes on
        // Far more than the level has, so the clock is at its end at once.
        play->DecreaseTime(1000);
        const auto offer = [this] { return bool(ui->FindDialogByName("Game_Gold_Level_Add_Time_Dialog")); };
        // Polls for up to 300 * 0.1 = 30 seconds, since the time the board needs varies. The round
        // without an offer skips the loop and so keeps its pieces falling.
        for (int tenths = 0; isOffered && !offer() && tenths < 300; ++tenths)
            Wait(0.1);  // the board comes to rest first
        EXPECT_EQ(offer(), isOffered);
        Send(GameMayEnd());
        EXPECT_EQ(Seen(), "won ");
        // At least 20, because the move just made may have collected some coins too.
        EXPECT_GE(user->GetCoins() - coins, 20 * NGameRuntime::GameConfig()->M3CoinLevelCoinValue);
        // Long enough for anything still under way to finish the level a second time or to bring
        // up the offer after all.
        Wait(10);
        EXPECT_EQ(Seen(), "");
        EXPECT_EQ(ui->GetTop()->dialogName(), "Game_Level_Complete_Dialog");
        Leave();
    }
}

// However he leaves it: by a kill, of which nobody hears, or because he has had enough.
TEST_F(LevelTest, CoinsStaySafeInTheTimeThatThePlayerHasBought) {
    Note<EraseGameFinish>([](const auto& event) { return event.success ? "won" : "lost"; });
    for (const bool isKilled : {true, false}) {
        user->SetLevel(31);
        LevelPlay play = Play(31).eraseRuntime();
        Tap("once");
        Wait(3);
        ASSERT_TRUE(Move());
        play->goal.IncreaseTarget(NLvTarget::COIN, 20);
        play->DecreaseTime(1000);
        for (int tenths = 0; !ui->FindDialogByName("Game_Gold_Level_Add_Time_Dialog") && tenths < 300; ++tenths)
            Wait(0.1);
        // Taken before the time is bought, so the payment must cover both parts, 20 + 50 = 70
        // coins.
        const auto coins = user->GetCoins();
        // For a level against the clock, what is bought here is more time.
        Send(EraseIncreaseMove{.move = 15});
        PressBack();
        Wait(3);
        ASSERT_TRUE(Move());
        play->goal.IncreaseTarget(NLvTarget::COIN, 50);
        Send(GameMayEnd());
        EXPECT_EQ(Seen(), "") << "a look at another app costs no second";
        if (isKilled) {
            // With a kill the end is announced only after the level is gone; with the other way
            // out it comes while the level is still there.
            Leave();
            Send(CurrentlyEnterHome());
        } else {
            // Unlike giving up in the level's own time, leaving in bought time counts as a win,
            // since the first time was played to its end.
            Send(EraseExitManually::Create(NEraseExitOption::NULL_));
            for (int seconds = 0; seen.empty() && seconds < 120; ++seconds) Wait(1);  // a lucky board blasts for long
        }
        EXPECT_EQ(Seen(), "won ");
        EXPECT_GE(user->GetCoins() - coins, 70 * NGameRuntime::GameConfig()->M3CoinLevelCoinValue);
        EXPECT_EQ(user->GetLevel(), 32);
        // The win is settled by now. Leaving and coming home once more must not add to it.
        const auto paid = user->GetCoins();
        Leave();
        Send(CurrentlyEnterHome());
        EXPECT_EQ(user->GetCoins(), paid);
    }
}

TEST_F(LevelTest, TheRewardCanBeSkippedWhileItAppears) {
    user->SetLevel(60);
    LevelPlay play = Play(5).eraseRuntime();
    Note<EraseGameFinish>([](const auto& event) { return event.success ? "won" : "lost"; });
    ASSERT_TRUE(Move());
    for (const auto& goal : play->goal.targets()) play->goal.IncreaseTarget(goal.target, goal.totalNeed);
    while (ui->GetTop()->dialogName() != "Game_Success_Dialog") Wait(0.1);
    // The moment matters: the tap has to fall between the goals and the reward, where the skip
    // meets an animation that is half done.
    Wait(1.7);  // it is just about to take the place of the goals
    // Captures from just before the tap, so a message found below comes from the skip or what
    // follows it.
    LogCapture log;
    Tap("everywhere");
    Wait(5);
    EXPECT_EQ(Seen(), "won ");
    EXPECT_FALSE(log.Has("gone"));
}

// A broom that is still sweeping would take them along.
TEST_F(LevelTest, ChosenBoostersWaitForALessonAndItsLastMove) {
    Note<UseBoosterItemDone>([](const auto& event) { return event.boosterId; });
    const auto bus = NEventManager::Instance();
    // A reference to the manager's own flag, so the test can begin and end a lesson without
    // playing a real one.
    bool& isInLesson = NIntroManager::Instance()->IsIntroRunning;
    bus->Listen<CouldTriggerLevelFte>([](const auto& event) { event.callback(true); });
    // The lesson begins as soon as the page has started, before the chosen boosters would be put
    // on the board.
    bus->Listen<GameLevelPageStarted>([&](const auto&) { isInLesson = true; });
    Send(ErasePlayLevel{.levelId = 5,
                        .eraseMapDatas = NGameTableTools::LoadLevelMapDatas(5),
                        .usedItems = {ReplaceBooster(ReplaceBoosterGetType::Buy, "pre_line_erase")}});
    // Without a lesson five seconds are enough for the booster to be used.
    Wait(5);
    ASSERT_TRUE(Move());
    // Cleared before FteEnd is sent, so whoever hears of the end also finds the flag down.
    isInLesson = false;
    Send(FteEnd());
    // The lesson is over but its last move isn't, so the booster still has to wait.
    Wait(0.1);
    EXPECT_EQ(Seen(), "");
    Wait(10);
    EXPECT_EQ(Seen(), "pre_line_erase ");
}

TEST_F(LevelTest, BoostersAreNotPutWhereALessonShowsSomething) {
    StartLogic<NIntroLogic>();
    Play(1);
    size_t areas = 0;
    // The answer comes while the event is being sent, as no time passes before the count is read.
    // Without an answer it would stay 0.
    Send(GetGetIntrosLaterTriggle::Create("1_0", [&](const std::vector<Rect>& lit) { areas = lit.size(); }));
    EXPECT_EQ(areas, 2u);  // the pieces to swap, and those that they match
}
