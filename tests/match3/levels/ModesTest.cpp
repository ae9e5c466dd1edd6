#include "events/tournaments/TournamentEvents.h"
#include "match3/levels/LevelRewards.h"
#include "match3/levels/LevelTest.h"
#include "match3/levels/dialogs/NM3GameLevelCompleteDialog.h"
#include "match3/model/NEraseRuntimeData.h"
#include "userdata/queries/Levels.h"
#include "userdata/tournaments/NEliteTourData.h"

// Levels of all modes but the main one, played by somebody who has won all main levels.
struct ModesTest : LevelTest {
    const int last = NGameTableTools::GetMaxLevel();
    ModesTest() {
        user->SetFinishedLevel(last);
        user->SetLevel(last);
    }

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
    ASSERT_EQ(lost->gameMode, NGameMode::MASTER);
    Send(EraseGameFinish::Create(lost, false));
    Wait(2);
    EXPECT_EQ(TopDialog(), "Game_Lose_Restart_Dialog");
    Send(EraseEndGame::Create(NEraseEndReason::FAILED));

    const LevelPlay won = PlayFrom(ErasePrepare::Create(last));
    EXPECT_EQ(won->levelId, lost->levelId);
    Send(EraseGameFinish::Create(won, true));
    EXPECT_EQ(record.masterFailedLevel(), 0);
    EXPECT_EQ(record.masterLevels(), std::vector{won->levelId});
    EXPECT_EQ(user->GetLevel(), last);
}

// Coins only while there is furniture to buy. What the last screen shows is what the player gets.
TEST_F(ModesTest, MasterLevelsPayWhatTheyShow) {
    for (const bool isMode : {false, true}) {
        SetRows("feature", {{{"ID", "1"}, {"IS_LEVEL_ACCOUNT_MODE", isMode ? "1" : "0"}}});
        const LevelPlay play = PlayFrom(ErasePrepare::Create(last));
        play->extraMapData->IsMasterAddCoin = !isMode;
        play->IncreateEnergyBonus();
        const auto coins = user->GetCoins(), gems = user->GetGems();
        Send(EraseGameFinish::Create(play, true));
        const auto shown = LevelRewards::Of(*play);
        EXPECT_EQ(user->GetCoins() - coins, isMode ? 0 : shown.coins);
        EXPECT_EQ(user->GetGems() - gems, shown.Gems());
        Send(EraseEndGame::Create(NEraseEndReason::SUCCESS));
    }
}

TEST_F(ModesTest, AnEliteLevelScoresAndLeadsToTheRanks) {
    auto& tournament = user->EliteTourData();
    tournament.Open(EventState::Open, true, {.UniqueId = 1, .EventId = 22});
    Note<AddRankScore>([](const auto& event) { return std::to_string(event.score); });
    std::function<void(std::function<void()>)> leave;
    NEventManager::Instance()->Listen<ShowEliteRankDialog>([&](const auto& event) { leave = event.callback; });

    const LevelPlay play = PlayFrom(ErasePrepareLevel::Create(1, NGameMode::ELITE));
    ASSERT_EQ(play->gameMode, NGameMode::ELITE);
    Send(EraseGameFinish::Create(play, true));
    EXPECT_EQ(Seen(), std::to_string(tournament.CurrentLevelData().GetLevelScore()) + " ");
    EXPECT_EQ(tournament.Level(), 1);
    EXPECT_EQ(LevelRewards::Of(*play).basicCoins, tournament.CurrentLevelData()._rewardBasicCoin);
    Wait(3);
    Tap("next");
    Wait(3);
    ASSERT_TRUE(leave);
    EXPECT_FALSE(NEraseMapController::Current());
}
