/*
 * Takes master, elite, weekly and extra levels from the offer to the end and checks what they cost
 * and pay. PlayFrom sends a request, presses "play" and returns the running play. The tests then
 * settle it with a finish event and take it off the screen with an end event, or leave one of the
 * two out to act as a closed game. Balances are often compared right after an event, without a
 * wait, because they must be booked before the screens show them. StageTest adds an open weekly
 * challenge with 12 moves.
 */
#include "engine/scene/Time.h"
#include "events/framework/NActivityHelper.h"
#include "events/mini/challenge/NChallengeHelper.h"
#include "events/mini/challenge/NChallengeLogic.h"
#include "events/mini/extralevel/NExtraLevelHelper.h"
#include "events/tournaments/TournamentEvents.h"
#include "home/main/HomeEvents.h"
#include "match3/levels/LevelRewards.h"
#include "match3/levels/LevelTest.h"
#include "match3/levels/dialogs/NM3EndGameDialog.h"
#include "match3/levels/dialogs/NM3GameSettingsDialog.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameSettings.h"
#include "tables/ConfigTables.h"
#include "tables/LevelTables.h"
#include "tables/MiniEventTables.h"
#include "userdata/Wallet.h"
#include "userdata/mini/NExtraLevelData.h"
#include "userdata/mini/NUserChallengeData.h"
#include "userdata/queries/Levels.h"
#include "userdata/tournaments/NEliteTourData.h"

// Levels of all modes but the main one, played by somebody who has won all main levels.
struct ModesTest : LevelTest {
    // Set before the body of the constructor but after the base class has loaded the tables, which
    // the highest level is read from.
    const int last = NGameTableTools::GetMaxLevel();
    ModesTest() {
        user->SetFinishedLevel(last);
        user->SetLevel(last);
    }

    // Takes any event that opens a dialog with a "play" button. The first wait lets the dialog
    // open and the second lets the level begin, so the event must lead to a level or the last line
    // has none to read.
    LevelPlay PlayFrom(const auto& wish) {
        Send(wish);
        Wait(1);
        FindBelow(ui->GetTop()->sceneObject(), "play")->GetComponent<Button>()->Click();
        Wait(3);
        return Level().eraseRuntime();
    }
    std::string TopDialog() const { return std::string(ui->GetTop()->dialogName()); }
};

TEST_F(ModesTest, ALostMasterLevelComesAgainUntilItIsWon) {
    auto& record = user->m3UserData();
    const LevelPlay lost = PlayFrom(ErasePrepare::Create(last));
    // The main levels are used up, so preparing the last one has to give a master level. The rest
    // of the test would mean nothing in another mode.
    ASSERT_EQ(lost->gameMode, NGameMode::MASTER);
    Send(EraseGameFinish::Create(lost, false));
    Wait(2);
    EXPECT_EQ(TopDialog(), "Game_Lose_Restart_Dialog");
    Send(EraseEndGame::Create(NEraseEndReason::FAILED));

    const LevelPlay won = PlayFrom(ErasePrepare::Create(last));
    // The same level returns although it was asked for by the main level and not by its own id, so
    // the record of the loss must have chosen it.
    EXPECT_EQ(won->levelId, lost->levelId);
    Send(EraseGameFinish::Create(won, true));
    // The win clears the remembered loss and adds the level to those won, while the main level
    // stays where it was.
    EXPECT_EQ(record.masterFailedLevel(), 0);
    EXPECT_EQ(record.masterLevels(), std::vector{won->levelId});
    EXPECT_EQ(user->GetLevel(), last);
}

// Coins only while there is furniture to buy. What the last screen shows is what the player gets.
TEST_F(ModesTest, MasterLevelsPayWhatTheyShow) {
    for (const bool isMode : {false, true}) {
        SetRows("feature", {{{"ID", "1"}, {"IS_LEVEL_ACCOUNT_MODE", isMode ? "1" : "0"}}});
        const LevelPlay play = PlayFrom(ErasePrepare::Create(last));
        // Set by hand to the opposite of the mode, so that the reward matches the setting whatever
        // the level began with.
        play->extraMapData->IsMasterAddCoin = !isMode;
        play->IncreateEnergyBonus();
        // Read after the level has begun and before it is won, so the differences below hold the
        // reward and nothing else.
        const auto coins = user->GetCoins(), gems = user->GetGems();
        Send(EraseGameFinish::Create(play, true));
        const auto shown = LevelRewards::Of(*play);
        EXPECT_EQ(user->GetCoins() - coins, isMode ? 0 : shown.coins);
        EXPECT_EQ(user->GetGems() - gems, shown.Gems());
        Send(EraseEndGame::Create(NEraseEndReason::SUCCESS));
    }
}

// Its file may have arrived broken.
TEST_F(ModesTest, ALevelWithoutABoardIsNotOffered) {
    Send(MaterPrepare::Create(9999));
    Send(ExtraLevelPrepare::Create(9999));
    // Neither request may open even the dialog before a level: a player who could press "play"
    // there would get no board.
    EXPECT_EQ(ui->GetDialogDepth(), 0);
}

TEST_F(ModesTest, AnEliteLevelScoresAndLeadsToTheRanks) {
    auto& tournament = user->EliteTourData();
    tournament.Open(EventState::Open, true, {.UniqueId = 1, .EventId = 22});
    Note<AddRankScore>([](const auto& event) { return std::to_string(event.score); });
    std::function<void(std::function<void()>)> leave;
    // Stands in for the screen with the ranks: it keeps the callback that is handed over in place
    // of opening anything.
    NEventManager::Instance()->Listen<ShowEliteRankDialog>([&](const auto& event) { leave = event.callback; });

    const LevelPlay play = PlayFrom(ErasePrepareLevel::Create(1, NGameMode::ELITE));
    ASSERT_EQ(play->gameMode, NGameMode::ELITE);
    Send(EraseGameFinish::Create(play, true));
    // The score sent to the ranking must be the one stored for the level. The trailing space is
    // what the notes put after each entry.
    EXPECT_EQ(Seen(), std::to_string(tournament.CurrentLevelData().GetLevelScore()) + " ");
    EXPECT_EQ(tournament.Level(), 1);
    EXPECT_EQ(LevelRewards::Of(*play).basicCoins, tournament.CurrentLevelData()._rewardBasicCoin);
    Wait(3);
    Tap("next");
    Wait(3);
    // An empty callback would mean that the ranks were not asked for after "next". By then the
    // level must be gone as well.
    ASSERT_TRUE(leave);
    EXPECT_FALSE(NEraseMapController::Current());
}

TEST_F(ModesTest, WhatBeginsDuringALevelIsSeenAtHomeFirstButOnce) {
    auto& events = NActivityHelper::Instance().StateDict;
    LevelOrigin origin;
    for (const int event : {1001, 1002}) {
        // Remembers which events run now. In the second round 1001 is among them, so it no longer
        // sends the player home first, and only the new 1002 does.
        origin.SaveLastScene();
        EXPECT_FALSE(origin.IsHomeFirst());
        events.Set(event, NActivityState::Running);
        EXPECT_TRUE(origin.IsHomeFirst());
    }
}

// Stages of the weekly challenge ------------------------------------------------------------------------------------

struct StageTest : ModesTest {
    NUserChallengeData& record = user->challengeData();
    StageTest() {
        StartLogic<NChallengeLogic>();
        record.OpenNewChallenge(7, 12, true);
        record.SetIsNew(false);
    }
    // Whoever closes the game now still owes the moves.
    int Unpaid() const { return NChallengeHelper::UnpaidMoves(7); }
};

TEST_F(StageTest, AStageIsPlayedWithTheMovesThatAreLeftAndPaysTickets) {
    NGameSettings::Instance()->SetEraseTimeScale(1.5f);
    const LevelPlay play = PlayFrom(ChallengePrepare::Create(1, 0));
    EXPECT_EQ(play->moveLeft(), 12);
    EXPECT_EQ(Time::scale, 1.5f);        // the player's own speed
    Send(EraseIncreaseMove{.move = 5});  // bought
    // Bought moves go to the challenge at once: 12 + 5 = 17. Played moves don't, and are owed
    // until the stage is finished.
    EXPECT_EQ(record.stepLeft(), 17);
    for (int i = 0; i < 4; ++i) play->DoMove();
    EXPECT_EQ(Unpaid(), 4);
    play->End();
    const auto tickets = Wallet::Balance(ItemType::TICKET);
    Send(EraseChallengeFinish::Create(play, true, NEraseExitOption::CHALLENGE_REDUCE_MOVE));
    const auto stage = NTableManager::GetM3StageWeeklyByID(1);
    // Moves saved against the recommended number are paid as tickets on top of the reward. A stage
    // meant for 10 moves and won in 4 would bring 6 more.
    EXPECT_EQ(Wallet::Balance(ItemType::TICKET) - tickets, stage->RewardTicket + stage->RecommendMoves - 4);
    // The 4 moves are taken from the 17 now, and nothing is owed any longer.
    EXPECT_EQ(record.stepLeft(), 13);
    EXPECT_EQ(NChallengeHelper::GetCurrentNode().id, 2);
    EXPECT_EQ(Unpaid(), 0);
}

// There, it is also charged in levels with many goals.
TEST_F(StageTest, APlaneTakesOffFromWhereThePlayerSeesIt) {
    // This 4 is passed on to choose the stage and is not its number of goals, which is checked to
    // be 3 below.
    constexpr int threeGoals = 4;
    const LevelPlay play = PlayFrom(ChallengePrepare::Create(1, threeGoals));
    EXPECT_EQ(play->goal.targets().size(), 3U);
    EXPECT_TRUE(play->extraMapData->isEnergyPlaneSupport);
    EXPECT_TRUE(FindBelow(ui->GetTop()->sceneObject(), "plane")->IsActiveInHierarchy());
}

// Whoever closes the game right after paying has both or neither.
TEST_F(StageTest, BoughtMovesAreSavedWithTheirPrice) {
    const LevelPlay play = PlayFrom(ChallengePrepare::Create(1, 0));
    user->ModifyGems(5000, true);
    const auto gems = user->GetGems();
    bool goesOn = false;
    Send(EraseTryContinueGame::Create(play, [&](bool continues) { goesOn = continues; }));
    Wait(1);
    FindBelow(ui->GetTop()->sceneObject(), "go")->GetComponent<Button>()->Click();
    // Price and moves are both checked right after the click, with no frame in between. If one
    // came later, a save made here would hold the one without the other.
    EXPECT_LT(user->GetGems(), gems);
    EXPECT_EQ(record.stepLeft(), 12 + NGameRuntime::GameConfig()->M3BuyStepNum);
    EXPECT_EQ(play->moveLeft(), record.stepLeft());
    Wait(2);
    EXPECT_TRUE(goesOn);
    // Checked again once the level goes on: the end of the dialog must not add the moves a second
    // time.
    EXPECT_EQ(play->moveLeft(), record.stepLeft());
}

TEST_F(StageTest, OnlyMovesThatAreNotBoughtBackAreCharged) {
    using enum NEraseExitOption;
    for (const auto& [option, cost] :
         {std::pair{CHALLENGE_REDUCE_MOVE, 3}, {CHALLENGE_FLY_STEP, 0}, {CHALLENGE_RESTART, 0}}) {
        // Read anew in each round, because the rounds share one challenge: the first leaves 12 - 3
        // = 9 moves, and the next ones start from there.
        const int before = record.stepLeft();
        const LevelPlay play = PlayFrom(ChallengePrepare::Create(1, 0));
        for (int i = 0; i < 3; ++i) play->DoMove();
        Send(EraseExitManually::Create(option));
        Wait(3);
        EXPECT_FALSE(NEraseMapController::Current());
        EXPECT_EQ(before - record.stepLeft(), cost) << ToText(option);
        // The debt must be gone even where nothing was charged. Otherwise the next stage would
        // still take the 3 moves.
        EXPECT_EQ(Unpaid(), 0) << ToText(option);
    }
}

// What still falls may win the stage.
TEST_F(StageTest, MovesAreBoughtBackOnlyWhileTheBoardRests) {
    user->ModifyGems(100, true);
    const auto gems = user->GetGems();
    PlayFrom(ChallengePrepare::Create(1, 0));
    for (const auto& [dialog, button] :
         {std::pair("Game_Weekly_Settings_Dialog", "restart"), {"Game_Weekly_End_Confirm_Dialog", "keep"}}) {
        // The dialog is opened straight after a move, while pieces still fall. Waiting for the
        // board here would miss the state this test is about.
        ASSERT_TRUE(Move());
        const LevelPlay play = Level().eraseRuntime();
        const auto opened = ui->PushDialog(dialog);
        // The two dialogs are of different classes, and the one that was opened is told its play
        // by the matching line.
        if (const auto settings = opened.As<NM3GameSettingsDialog>()) settings->Init(play, 0);
        if (const auto end = opened.As<NM3EndGameDialog>()) end->Init(play);
        Frames(1, 0.02);
        const auto buy = FindBelow(opened->sceneObject(), button)->GetComponent<Button>();
        EXPECT_FALSE(buy->isInteractable);
        // Long enough for the board to come to rest. The button must then become usable in the
        // open dialog, without opening it again.
        Wait(10);
        EXPECT_TRUE(buy->isInteractable);
        ui->PopDialog(opened);
        Wait(1);
    }
    EXPECT_EQ(user->GetGems(), gems);
}

TEST_F(StageTest, AStageInWhichTheGameWasClosedIsChargedBeforeTheNext) {
    PlayFrom(ChallengePrepare::Create(1, 0))->DoMove();
    Send(EraseEndGame::Create(NEraseEndReason::CANCEL));  // without an end
    // The move made before the game was closed is charged when the next stage starts: 12 - 1 = 11.
    EXPECT_EQ(PlayFrom(ChallengePrepare::Create(1, 0))->moveLeft(), 11);
}

// A row of extra levels ---------------------------------------------------------------------------------------------

TEST_F(ModesTest, AnExtraLevelCostsAPencilAndTheLastOneTheWholeRow) {
    auto& record = user->ExtraLevelData();
    record.Open(EventState::Open, true, {.UniqueId = 1, .EventId = 18});
    // Leaves exactly two pencils, whatever the event starts with.
    record.DecreaseEnergy(record.energy() - 2);

    const LevelPlay won = PlayFrom(ExtraLevelPrepare::Create(NExtraLevelHelper::GetLevelId()));
    EXPECT_EQ(record.energy(), 1);
    // Extra levels are paid for with pencils, so the five hearts must be untouched.
    EXPECT_EQ(SavedHearts(), 5);
    const auto gems = user->GetGems();
    Send(EraseGameFinish::Create(won, true));
    EXPECT_EQ(user->GetGems() - gems, NTableManager::GetExtraLevelM3ByID(won->levelId)->GemReward);
    EXPECT_EQ(record.LevelIndex(), 1);
    // Starting took one of the two pencils and the win gave it back, so a won level costs nothing
    // in the end.
    EXPECT_EQ(record.energy(), 2);
    Send(EraseEndGame::Create(NEraseEndReason::SUCCESS));

    // The loop value is the expected place in the row. The first loss leaves one pencil, so the
    // place stays 1 and the level remains for another try. The second takes the last pencil, which
    // sets the place back to 0 and closes the level.
    for (const int left : {1, 0}) {
        const LevelPlay lost = PlayFrom(ExtraLevelPrepare::Create(NExtraLevelHelper::GetLevelId()));
        Send(EraseGameFinish::Create(lost, false));
        Wait(3);
        EXPECT_EQ(record.LevelIndex(), left);
        EXPECT_EQ(static_cast<bool>(NEraseMapController::Current()), left > 0);  // to try it again
        Send(EraseEndGame::Create(NEraseEndReason::FAILED));
    }
}

// Of a kill nobody hears.
TEST_F(ModesTest, AKillCostsNoExtraLevelWhoseGoalsAreMet) {
    auto& record = user->ExtraLevelData();
    record.Open(EventState::Open, true, {.UniqueId = 1, .EventId = 18});
    record.ChangeLevelIndex(2);
    // One pencil is left, and starting the level spends it, so a loss would cost the whole row.
    record.DecreaseEnergy(record.energy() - 1);
    const LevelPlay play = PlayFrom(ExtraLevelPrepare::Create(NExtraLevelHelper::GetLevelId()));
    // Meets the goals without playing. The level ends as cancelled afterwards, so no event tells
    // of a win.
    for (const auto& goal : play->goal.targets()) play->goal.IncreaseTarget(goal.target, goal.totalNeed);
    Frames(2);
    Leave();
    EXPECT_TRUE(NExtraLevelHelper::IsInExtraLevel()) << "his last pencil is gone, but the row is not lost";
    const auto gems = user->GetGems();
    Send(CurrentlyEnterHome());
    // Coming home a second time must change nothing: the level is settled at the first, and the
    // gems below are those of one reward.
    Send(CurrentlyEnterHome());
    EXPECT_EQ(record.LevelIndex(), 3);
    // The pencil spent at the start is back, as after a win that was seen to its end.
    EXPECT_EQ(record.energy(), 1);
    EXPECT_EQ(user->GetGems() - gems, NTableManager::GetExtraLevelM3ByID(play->levelId)->GemReward);
}
