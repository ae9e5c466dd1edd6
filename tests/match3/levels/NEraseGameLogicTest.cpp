/*
 * Checks what a level costs and what it pays: hearts, streaks, coins and gems, and the figures on
 * lost attempts and ability. Some tests start a level through the fixture, send the events that
 * would end or change it, and read the user data afterwards; others put table rows in place with
 * SetRows and call the rules directly. Note keeps what a handler returns for an event, and Seen
 * gives these texts back, with a space after each one, and starts afresh.
 */
#include "analytics/LevelRecords.h"
#include "engine/ui/Text.h"
#include "events/shop/ShopEvents.h"
#include "match3/levels/LevelRewards.h"
#include "match3/levels/LevelTest.h"
#include "match3/levels/dialogs/LevelSuccessDialog.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "match3/rules/RuleEvents.h"
#include "tables/LevelTables.h"
#include "userdata/mini/NUserConstantWinData.h"
#include "userdata/queries/Levels.h"

TEST_F(LevelTest, AHeartIsSpentHoweverALevelEnds) {
    const auto& energy = user->energyData();
    // Starting takes the heart from the saved count at once, 5 to 4, so that no way of leaving can
    // keep it. The count on show follows when the level is over.
    Play(5);
    EXPECT_EQ(energy.curValue(), 5);  // shown, until it is over
    EXPECT_EQ(SavedHearts(), 4);
    Leave();  // without an end, as when another save takes the place of this one
    EXPECT_EQ(energy.curValue(), 4);
}

TEST_F(LevelTest, WithoutHeartsThePlayerIsAskedFirst) {
    // Five is the whole stock, so none is left to start with.
    user->energyData().DecreaseEnergy(5);
    std::function<void()> play;
    // The dialog isn't opened here. Its callback is kept, and called below as if the player had
    // come by a heart in it.
    NEventManager::Instance()->Listen<ShowEnergyDialog>([&](const auto& event) { play = event.callback; });
    Send(EraseDirectlyStart::Create(5));
    Wait(1);
    EXPECT_FALSE(NEraseMapController::Current());
    // One heart is enough to begin, and the callback goes on to the level without a second
    // EraseDirectlyStart.
    user->energyData().IncreaseEnergy(1, false);
    play();
    Wait(1);
    EXPECT_TRUE(NEraseMapController::Current());
}

// The energy may be gone since the dialog was closed, and with it all dialogs.
TEST_F(LevelTest, ALevelThatCantBeginLeadsHome) {
    user->energyData().DecreaseEnergy(5);
    Note<GameToHome>([](const auto&) { return "home"; });
    // Sent directly, past the question for energy that EraseDirectlyStart leads to, so the level
    // itself has to notice that no heart is left.
    Send(ErasePlayLevel{.levelId = 5, .eraseMapDatas = NGameTableTools::LoadLevelMapDatas(5)});
    Wait(1);
    EXPECT_EQ(Seen(), "home ");
}

TEST_F(LevelTest, AWinIsCountedAtOnce) {
    user->SetLevel(5);
    auto& streak = user->constantWinData();
    streak.OpenConstantWin(7, WinType::COMMON, true, 1);
    const LevelPlay play = Play(5).eraseRuntime();
    // No time passes between this event and the expectations: streak, level, coins and hearts must
    // be booked while it is handled, or a player who leaves on the last screens would lose them.
    Send(EraseGameFinish::Create(play, true));
    EXPECT_EQ(streak.constantWinCount(), 1);
    // The heart spent at the start comes back with the win, 4 to 5.
    EXPECT_EQ(SavedHearts(), 5);
    EXPECT_EQ(user->GetLevel(), 6);
    EXPECT_EQ(user->m3UserData().GetPlayCount(5), 0);
    EXPECT_GT(user->GetCoins(), 0);
}

// After three wins in a row some levels are played as others.
TEST_F(LevelTest, AWonLevelIsNotReplacedAnyMore) {
    constexpr int replaceable = 29;
    auto& streak = user->constantWinData();
    streak.OpenConstantWin(7, WinType::COMMON, true, 1);
    streak.SetConstantWinCount(3);
    user->SetLevel(replaceable);
    // A win changes the streak and the player's level, so the name reported must still be that of
    // the level that was played.
    Note<NGB_SendSettleLevelBi>([](const auto& event) { return event.levelName; });
    Send(EraseGameFinish::Create(Play(replaceable).eraseRuntime(), true));
    EXPECT_EQ(Seen(), "level_29 ");
    EXPECT_EQ(user->m3UserData().replaceLevel(), "");  // the next level is itself
}

TEST_F(LevelTest, AFreeAttemptCountsOnceEnoughOfItIsPlayed) {
    const auto& record = user->m3UserData();
    // With unlimited time running an attempt takes no heart, which makes it a free one.
    user->energyData().IncreaseUnlimitedTimeStamp(60);
    Play(5);
    EXPECT_EQ(record.GetNoProtectFaillCount(5), 1);
    Leave();

    // The unlimited time has to be gone before Play, as it decides whether the attempt is free.
    user->energyData().DecreaseUnlimitedTimeStamp(60);
    Play(5);  // a paid one says nothing about that
    Send(EraseMoveChange::CreateMoveMode(0, 20));
    EXPECT_EQ(record.GetNoProtectFaillCount(5), 1);
    Leave();

    user->energyData().IncreaseUnlimitedTimeStamp(60);
    Play(5);
    // A free attempt raises the count as it starts, here from 1 to 2. Twenty moves, sent twice,
    // bring it down again by one, not by two.
    EXPECT_EQ(record.GetNoProtectFaillCount(5), 2);
    Send(EraseMoveChange::CreateMoveMode(0, 20));
    Send(EraseMoveChange::CreateMoveMode(0, 20));
    EXPECT_EQ(record.GetNoProtectFaillCount(5), 1);
}

TEST_F(LevelTest, WhatIsWrongInTheListOfMasterLevelsIsLeftOut) {
    // Parts are split at semicolons and keep their order. 3_5 stands for 3, 4 and 5, while 9999,
    // x, the range with three ends and the empty parts vanish without spoiling their neighbours.
    EXPECT_EQ(NEraseGameLogic::GetMasterLevels("7;3_5;9999;x;1_2_3;;6;"), (std::vector<int>{7, 3, 4, 5, 6}));
    EXPECT_TRUE(NEraseGameLogic::GetMasterLevels("").empty());
}

// A level that one in four wins, and that may be lost eight times.
TEST_F(LevelTest, AbilityFollowsTheAttemptsThatAWinTook) {
    SetRows("m3_level", {{{"ID", "1"}, {"STANDARD_PASS_RATE", "0.25"}, {"CONSTANT_FAIL_TIMES", "8"}}});
    const auto level = NTableManager::GetM3LevelByID(1);
    // A rate of .25 means four attempts for a win. One attempt gains .25 * (1 - 1/4) = .1875, two
    // gain .125. From six on, each attempt past the fourth costs .075: six lose 2 * .075 = .15 and
    // ten lose .45, but eleven lose .5 instead of .525, as the loss is capped there.
    const struct {
        int attempts;
        const char* performance;
        float change;
    } cases[]{{1, "EXCELLENT", .1875f}, {2, "GOOD", .125f}, {3, "NORMAL", 0},   {5, "NORMAL", 0},
              {6, "SOSO", -.15f},       {9, "BAD", -.375f}, {10, "BAD", -.45f}, {11, "TERRIBLE", -.5f}};
    for (const auto& [attempts, name, change] : cases) {
        const auto performance = NEraseGameLogic::GetPerformence(level, attempts);
        EXPECT_STREQ(ToText(performance).data(), name) << attempts;
        EXPECT_NEAR(NEraseGameLogic::GetAbilityDt(performance, level, attempts), change, 1e-5f) << attempts;
    }
}

TEST_F(LevelTest, HardLevelsGiveMore) {
    SetRows("game_config", {{{"ID", "1"},
                             {"HARD_LEVEL_EXTRA_COIN", "50"},
                             {"SUPER_HARD_EXTRA_COIN", "150"},
                             {"HARD_LEVEL_EXTRA_GEM", "2"},
                             {"SUPER_HARD_LEVEL_EXTRA_GEM", "5"}}});
    // Extra coins are a percentage and extra gems a plain number. 101 coins with 50 percent more
    // are 151.5, and with 150 percent more 252.5; the odd amount shows that fractions are dropped.
    // Gems go from 1 to 1 + 2 = 3 and 1 + 5 = 6.
    const struct {
        const char* hardness;
        int coins, gems, factor;
    } cases[]{{"0", 101, 1, 1}, {"1", 151, 3, 2}, {"2", 252, 6, 2}};
    const auto play = SamplePlay(5);
    for (const auto& [hardness, coins, gems, factor] : cases) {
        // The row is replaced before the rewards are worked out, since they depend on the hardness
        // in the table.
        SetRows("m3_level",
                {{{"ID", "5"}, {"HARD_LEVEL", hardness}, {"REWARD_BASIC_COIN", "101"}, {"REWARD_BASIC_GEM", "1"}}});
        const auto rewards = LevelRewards::Of(*play);
        EXPECT_EQ(rewards.coins, coins);
        EXPECT_EQ(rewards.Gems(), gems);
        const auto row = NTableManager::GetM3LevelByID(5);
        EXPECT_EQ(M3LevelTableEntryExtension::GetLevelCoinMult(row, NGameMode::NORMAL), factor);
        // The factor is for normal play; a master level stays at 1 however hard it is.
        EXPECT_EQ(M3LevelTableEntryExtension::GetLevelCoinMult(row, NGameMode::MASTER), 1);
    }
}

TEST_F(LevelTest, WhoBoughtEnergyToPlayPlays) {
    Note<ErasePrepare>([](const auto& event) { return std::to_string(event.levelId); });
    for (const bool wantedToPlay : {false, true}) {
        // The flag is static and set anew in each round. Both rounds close the same dialog, so the
        // single entry at the end belongs to the purchase made in order to play.
        NEraseGameLogic::buyEnergyUnlimitEnergy = wantedToPlay;
        Send(OnPurchaseSuccessDialogClose::Create(30001));
        Wait(3);
    }
    EXPECT_EQ(Seen(), "1 ");
}

// Planes that start in bonus time count like everything else.
TEST_F(LevelTest, TheLastScreensShowWhatIsPaid) {
    auto& level = Play(5);
    const LevelPlay play = level.eraseRuntime();
    const auto dialog = ui->PushDialog<LevelSuccessDialog>("Game_Success_Dialog");
    dialog->Init(level, {});
    // Sent when the dialog is already open, so its sum has to follow what is still added to the
    // runtime.
    Send(EnergyItemExplore::Create(true, NCoordinate{2, 2}));
    Wait(3);
    const auto shown = FindBelow(dialog->sceneObject(), "sum")->GetComponent<Text>()->GetText();
    EXPECT_EQ(shown, std::to_string(LevelRewards::Of(*play).coins));
}
