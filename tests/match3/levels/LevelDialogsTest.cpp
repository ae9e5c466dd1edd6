/*
 * Presses the buttons of the dialogs before, during and after a level and checks what reaches the
 * level, the wallet and the noted events. Some tests play a real level, while others hand a sample
 * play to a dialog they push themselves. Buttons are found by name below the dialog on top, so a
 * wait is needed after a step that changes which dialog that is. Where a button spends or ends
 * something, it is often pressed twice at once, and the effect must come once.
 */
#include "engine/scene/Time.h"
#include "engine/ui/Text.h"
#include "events/shop/piggybank/NPiggyBankHelper.h"
#include "match3/levels/LevelTest.h"
#include "match3/levels/dialogs/NGameContinueHelper.h"
#include "match3/levels/dialogs/NM3EndGameDialog.h"
#include "match3/levels/dialogs/NM3GameContinueDialog.h"
#include "match3/levels/dialogs/NM3GameSettingsDialog.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "match3/levels/screen/NEraseGameDialog.h"
#include "match3/model/NEraseRuntimeData.h"
#include "tables/EventTables.h"
#include "tables/LevelTables.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/Wallet.h"
#include "userdata/shop/NPiggyBankData.h"

struct LevelDialogsTest : LevelTest {
    // Finds the button once and clicks it twice with no frame in between. The second click thus
    // reaches the same button even if the first has already opened or closed a dialog.
    void PressTwice(std::string_view name) const {
        const auto button = FindBelow(ui->GetTop()->sceneObject(), name)->GetComponent<Button>();
        button->Click();
        button->Click();
    }
};

TEST_F(LevelDialogsTest, ALevelWaitsAndGoesOnAtTheNewSpeed) {
    Play(5);
    Tap("settings");
    Wait(1);
    EXPECT_EQ(Level().state(), NEraseMapController::State::PAUSED);
    const auto speed = FindBelow(ui->GetTop()->sceneObject(), "speed");
    // No other button is pressed afterwards, so choosing the speed must also let the level go on.
    // The scale is still 1 right after the click and changes during the wait.
    FindBelow(*speed, "off")->GetComponent<Button>()->Click();
    EXPECT_EQ(Time::scale, 1);
    Wait(1);
    EXPECT_EQ(Time::scale, 1.3333f);
    EXPECT_TRUE(Level().canOperate());
}

TEST_F(LevelDialogsTest, ALevelIsGivenUpOnce) {
    Play(5);
    Note<EraseGameFinish>([](const auto& event) { return event.success ? "won" : "given up"; });
    Tap("settings");
    Wait(1);
    PressTwice("home");
    Wait(1);
    EXPECT_EQ(ui->GetTop()->dialogName(), "Game_End_Confirm_Dialog");
    PressTwice("end");
    Wait(1);
    // A second finish from the double press would appear here as another "given up ".
    EXPECT_EQ(Seen(), "given up ");
}

TEST_F(LevelDialogsTest, AnotherTryCostsNothingWhileHeartsAreUnlimited) {
    DialogSample::Open("Game_Lose_Restart_Dialog", "");
    const auto price = FindBelow(ui->GetTop()->sceneObject(), "price");
    const auto heart = FindBelow(ui->GetTop()->sceneObject(), "currency");
    EXPECT_TRUE(price->IsActiveSelf() && heart->IsActiveSelf());
    Wallet::Add(ItemType::UNLIMITED_ENERGY, 60, "");
    // Checked without a frame in between: the open dialog has to follow the wallet at once, not
    // when it is opened the next time.
    EXPECT_FALSE(price->IsActiveSelf() || heart->IsActiveSelf());
    // One second more than the 60 that were given, so the price must come back by itself.
    Wait(61);
    EXPECT_TRUE(price->IsActiveSelf() && heart->IsActiveSelf());
}

// Nor does going on save one.
TEST_F(LevelDialogsTest, NoHeartIsAtStakeWhileTheyAreUnlimited) {
    user->SetLevel(5);
    // The round with limited hearts has to come first, because the 600 seconds given in the other
    // one outlast the test.
    for (const bool isUnlimited : {false, true}) {
        if (isUnlimited) Wallet::Add(ItemType::UNLIMITED_ENERGY, 600, "");
        Send(ErasePrepare::Create(5));
        // Nobody presses "play" here: at level 5 preparing leads into the level itself, and the
        // dialog below needs its play.
        Wait(5);
        const auto dialog = ui->PushDialog<NM3GameContinueDialog>("Game_Continue_Dialog");
        dialog->Init(Level().eraseRuntime(), [] {});
        const auto texts = dialog->sceneObject().GetComponentsInChildren<Text>();
        EXPECT_EQ(std::ranges::any_of(
                      texts, [](const auto& text) { return text->GetText().find("heart") != std::string::npos; }),
                  !isUnlimited);
        Leave();
        Wait(1);
    }
}

TEST_F(LevelDialogsTest, AWeeklyStageBeginsAnewForGems) {
    Note<EraseChallengeRestart>([](const auto& event) { return std::to_string(event.stageId); });
    // With 0 gems the stage must not restart. With 60 the double press could pay twice, but one
    // restart at 30 leaves 30 and a single "7 ".
    for (const int gems : {0, 60}) {
        if (gems > 0) Wallet::Add(ItemType::GEM, gems, "");
        const auto play = SamplePlay(7, NGameMode::CHALLENGE);
        play->DoMove();
        ui->PushDialog<NM3GameSettingsDialog>("Game_Weekly_Settings_Dialog")->Init(play, 0);
        Wait(1);
        PressTwice("restart");
        Wait(1);
    }
    EXPECT_EQ(Seen(), "7 ");
    EXPECT_EQ(Wallet::Balance(ItemType::GEM), 30);
}

TEST_F(LevelDialogsTest, TheCoinsOfALevelAreMultipliedOnce) {
    Wallet::Add(ItemType::GEM, 100, "");
    Note<GameTargetDisplayDialogClosed>([](const auto&) { return "begins"; });
    const auto play = Play(31).eraseRuntime();
    // A coin level stays at the dialog with its target until the player chooses, so nothing has
    // begun even after the wait in Play.
    EXPECT_EQ(Seen(), "");
    PressTwice("twice");
    Wait(2);
    EXPECT_EQ(Seen(), "begins ");
    EXPECT_EQ(play->glodMultiply, 2);
    // One price of 60 is taken from the 100 gems, in spite of the double press.
    EXPECT_EQ(Wallet::Balance(ItemType::GEM), 40);
}

TEST_F(LevelDialogsTest, ThePiggyBankDropsByBeforeTheReward) {
    NPiggyBankHelper::SetBankState(PiggyBankState::OPEN);
    user->piggyBankData().ResetBank(1, 1, 1, false, true);
    const auto play = Play(5).eraseRuntime();
    Send(EraseGameFinish::Create(play, true));
    EXPECT_GT(user->piggyBankData().CurrencyNum(), 0);
    // The piggy bank is on top in the same moment as the win, without a wait. It leaves without a
    // button being pressed, and the reward follows.
    EXPECT_EQ(ui->GetTop()->dialogName(), "M3_Saving_Pot_Dialog");
    Wait(7);
    EXPECT_EQ(ui->GetTop()->dialogName(), "Game_Level_Complete_Dialog");
}

TEST_F(LevelDialogsTest, ALevelBringsAsMuchOfAFestivalAsIsPromisedBeforeIt) {
    Clock::Advance(86'400.0 * 1140);  // into the winter festival
    NGameRuntime::Instance()->SetHasLoggedIn(true);
    user->SetLevel(30);
    Send(ErasePrepare::Create(30));
    Wait(1);
    const auto texts = ui->GetTop()->sceneObject().GetComponentsInChildren<Text>();
    // This is the promise the rest of the test measures: the 5 pieces set below times 1.2 make the
    // 6 that the last screen counts up to.
    EXPECT_TRUE(std::ranges::any_of(texts, [](const auto& text) { return text->GetText() == "X1.2"; }));
    Tap("play");
    Wait(5);

    const LevelPlay play = Level().eraseRuntime();
    play->festivalCurrencyCount = 5;
    Send(EraseGameFinish::Create(play, true));
    Wait(3);
    const auto counter = FindBelow(ui->GetTop()->sceneObject(), "currency")->GetComponentInChildren<Text>();
    EXPECT_EQ(counter->GetText(), "0");
    Tap("next");
    Wait(1.75);
    EXPECT_EQ(counter->GetText(), "6");
}

// Rows are tried by their order: what the festival has brought counts first, if there is any.
TEST_F(LevelDialogsTest, WhoGivesUpHearsOnceWhatHeWouldLose) {
    const auto play = SamplePlayOnStreak(WinType::COMMON);
    const auto chosen = [&] {
        const auto row = NGameContinueHelper::GetPromptActivity(*play);
        return row ? std::string(row->Name) : "";
    };
    EXPECT_EQ(chosen(), "winning streak");
    auto& extra = *play->extraMapData;
    extra.currencyId = extra.currencyPercent = 1;
    extra.festivalType = "festival";
    // The festival is known now, but it has brought nothing yet, so the streak is still the first
    // row that applies. A count of 3 changes that.
    EXPECT_EQ(chosen(), "winning streak");
    play->festivalCurrencyCount = 3;
    EXPECT_EQ(chosen(), "festival");

    Note<EraseExitManually>([](const auto&) { return "out"; });
    ui->PushDialog<NM3EndGameDialog>("Game_End_Confirm_Dialog")->Init(play);
    Wait(1);
    PressTwice("end");
    Wait(1);
    // The first press doesn't leave the level, and neither does the second one right behind it.
    // After a wait, one more press does.
    EXPECT_EQ(Seen(), "");
    Tap("end");
    Wait(1);
    EXPECT_EQ(Seen(), "out ");
}

TEST_F(LevelDialogsTest, EachRunOfAnEventIsToldOfAsItsSistersAre) {
    // Holds views of the types and not copies, so the tables must stay loaded until the last
    // check.
    std::set<std::string_view> kinds;
    std::set<int> told;
    for (const auto& row : NTableManager::GetGameContinueConfirm().entries())
        if (const auto event = NGameContinueHelper::EventOf(row)) {
            kinds.insert(event->Type);
            told.insert(event->Id);
        }
    for (const auto& event : NTableManager::GetEvent().entries())
        EXPECT_EQ(kinds.contains(event.Type), told.contains(event.Id)) << event.Name;
}

// The clock ticks in each frame, also while the number counts up.
TEST_F(LevelDialogsTest, AddedTimeIsShownWhileTheClockRuns) {
    const auto play = SamplePlay(16);
    const auto screen = ui->PushDialog<NEraseGameDialog>("Game_Dialog");
    screen->Show(play, false);
    const auto number = FindBelow(screen->sceneObject(), "number")->GetComponent<Text>();
    play->AddTime(15, true);
    for (int i = 0; i < 50; ++i) {
        play->DecreaseTime(0.02f);
        Frames(1, 0.02);
    }
    // 1 : 44 are 104 seconds: 50 steps of 0.02 took one second from the 15 added and the 90 the
    // level began with.
    EXPECT_EQ(number->GetText(), "1 : 44");
}
