// The sketchbook: its pencils, its chests, and what its screen plays after a level.
#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "events/framework/ActivityEvents.h"
#include "events/mini/extralevel/NExtraLevelHelper.h"
#include "events/mini/extralevel/NExtraLevelLogic.h"
#include "events/mini/extralevel/NMainExtraLevelDialog.h"
#include "home/main/PopEvents.h"
#include "match3/levels/LevelEvents.h"
#include "ui/GameDialogs.h"
#include "userdata/Wallet.h"
#include "userdata/story/NStoryTriggerEventData.h"

namespace {

using Helper = NExtraLevelHelper;

// Starts a sample run of the sketchbook and announces its state, so that the logic and the screen
// agree from the beginning. ComeBack imitates the return from a level: it replays the start and
// the result, then asks for the pop-up that belongs to it. Level index, pencils and unclaimed
// chests live in the user's data, which tests change directly. A pop-up can hold the queue while
// the screen plays, and isOver tells when it has let go.
struct Sketchbook : GameDialogs {
    Sketchbook() {
        NTableManager::ReloadTables("Tables", 0);
        StartLogic<NExtraLevelLogic>();
        NGameRuntime::GetLogic<NExtraLevelLogic>()->BeginSample();
        Settings::Set(Helper::GetShowFirstHelpKey(), 1);
        Tell();
    }
    // Announces the state that the data has now, so a change made directly in the data is not
    // known to listeners until this is called.
    void Tell() { Send(EventBase::UpdateState::Create(data.State(), Helper::ActivityTag)); }
    // Back from a level to the screen, and to what pops up there. Whether something did.
    bool ComeBack(int from, PopEvent pop) {
        const int now = data.LevelIndex();
        // The method takes a difference, not an index. With the index at 3 and a return from 2 it
        // goes down by 1 for the start of the level and up by 1 afterwards; a loss from 3 to 0
        // goes the other way round.
        data.ChangeLevelIndex(from - now);
        // Sent while the index still has its old value, which is the one the level was started
        // with.
        Send(EraseStartGame{.mode = NGameMode::EXTRALEVEL});
        data.ChangeLevelIndex(now - from);
        Send(EnterExtraLevel{.reason = NExtraLevelPositionReason::LEVEL_FINISH});
        // This flag is a local, so the queue has to be held while Send is at work. The end may
        // come many frames later, which is why isOver is a member.
        bool isHeld = false;
        Send(TryPopDialog{
            .eventType = pop, .trigger = [this](const auto&) { isOver = true; }, .holdQuene = [&] { isHeld = true; }});
        return isHeld;
    }
    std::string Top() const { return ui->GetTop()->dialogName(); }

    NExtraLevelData& data = user->ExtraLevelData();
    bool isOver = false;
};

}  // namespace

TEST_F(Sketchbook, AllPencilsComeBackTogetherAndThePageBeginsAnew) {
    data.ChangeLevelIndex(4);
    // These are the last pencils; with them gone the progress of four levels is lost as well.
    data.DecreaseEnergy(5);
    Wait(1.5);
    EXPECT_EQ(data.LevelIndex(), 0);
    // Three seconds are left on the countdown. After 1.5 of them there is still nothing, and 3
    // more carry it past the end, where the five pencils come back in one go.
    Clock::Advance(Helper::GetEnergyRecoveryFullCountDown() - 3);
    Wait(1.5);
    EXPECT_EQ(data.energy(), 0);
    Wait(3);
    EXPECT_EQ(data.energy(), 5);
}

TEST_F(Sketchbook, AWonLevelIsDrawnAndOpensItsChest) {
    data.ChangeLevelIndex(3);
    const auto coins = Wallet::Balance(ItemType::COIN);
    ASSERT_TRUE(ComeBack(2, PopEvent::extra_level_chest_change));
    Wait(1);
    // Pressed in the middle of the drawing; the screen must not close before it has opened the
    // chest.
    PressBack();
    EXPECT_EQ(Top(), "Main_Extra_Level_Dialog") << "it has not shown all yet";
    Wait(6);
    ASSERT_EQ(Top(), "Main_Reward_Common_Dialog");
    EXPECT_GT(Wallet::Balance(ItemType::COIN), coins);
    // The chest is paid and marked as claimed by the time its dialog is seen, so closing the game
    // here would not pay it again.
    EXPECT_TRUE(Helper::GetUnclaimedRewardChestIds().empty());
    ui->GetTop()->OnClose();
    Wait(4);
    // The queue is released after the reward is closed and the screen has played the rest.
    EXPECT_TRUE(isOver);
}

TEST_F(Sketchbook, WhoHasLostHisLastPencilCanBuyThemAll) {
    data.DecreaseEnergy(5);
    ASSERT_TRUE(ComeBack(3, PopEvent::extra_level_fail));
    Wait(5);
    ASSERT_EQ(Top(), "Main_Extra_Level_Energy_Dialog");
    // The gems are added before the balance is read, so the difference below is the price alone:
    // 60 for the full five.
    Wallet::Add(ItemType::GEM, 100, "test");
    const auto gems = Wallet::Balance(ItemType::GEM);
    Tap("buy");
    EXPECT_EQ(data.energy(), 5);
    EXPECT_EQ(Wallet::Balance(ItemType::GEM), gems - 60);
}

TEST_F(Sketchbook, ChestsOfARunThatIsOverAreAllPaidOnce) {
    data.ChangeLevelIndex(6);
    // The state is set without telling anybody; the pop-up has to find the unclaimed chests from
    // the data itself.
    data.SetState(EventState::Close);
    const auto coins = Wallet::Balance(ItemType::COIN);
    Ref<NGameDialogBase> shown;
    const auto ask = [&] {
        // Emptied before each question, otherwise the second one would still show the dialog of
        // the first.
        shown = {};
        Send(TryPopDialog{.eventType = PopEvent::extra_level_finish, .trigger = [&](auto dialog) { shown = dialog; }});
        return static_cast<bool>(shown);
    };
    EXPECT_TRUE(ask());
    EXPECT_EQ(Wallet::Balance(ItemType::COIN), coins + 200) << "of two chests";
    EXPECT_FALSE(ask());
}

TEST_F(Sketchbook, AChestThatNobodyHasSeenOpensWithTheScreen) {
    // The index is moved without ComeBack, so no return from a level announces the chest and the
    // screen has to find it on entering.
    data.ChangeLevelIndex(3);
    Send(EnterExtraLevel());
    Wait(3);
    ASSERT_EQ(Top(), "Main_Reward_Common_Dialog");
    ui->GetTop()->OnClose();
    Wait(2);
    PressBack();  // it takes touches again
    Wait(2);
    EXPECT_FALSE(ui->FindDialogByName("Main_Extra_Level_Dialog"));
}

TEST_F(Sketchbook, ItsLastStoryWaitsForTheLastChest) {
    const auto& book = *NGameRuntime::GetLogic<NExtraLevelLogic>();
    // The opening story is marked as told in both places, so that it cannot be the answer to the
    // questions below.
    user->SetStoryPassed("sketchbook_start", 0, false);
    user->StoryTriggerEventData().SaveTriggerDialogStory("sketchbook_start");
    data.ChangeLevelIndex(8);
    // The levels are done, but chests are waiting, so the closing story is held back until the
    // loop has claimed them.
    EXPECT_FALSE(book.GetTriggerStoryTiming(true));
    for (const int chest : Helper::GetUnclaimedRewardChestIds()) data.ReceiveProcReward(chest);
    const auto story = book.GetTriggerStoryTiming(true);
    ASSERT_TRUE(story);
    EXPECT_EQ(story->Timing, StoryTiming::Finish);
}

TEST_F(Sketchbook, TakesTouchesAfterAPageHasCoveredItWhileItCameIn) {
    data.ChangeLevelIndex(1);
    Send(EnterExtraLevel());
    SceneObject& screen = ui->GetTop()->sceneObject();
    // No frame has passed since the screen was opened, so this stops it at the very start of its
    // entrance. The entrance must not leave the touches locked when the screen returns.
    screen.SetActive(false);
    Wait(3);
    screen.SetActive(true);
    Wait(1);
    PressBack();
    Wait(2);
    EXPECT_FALSE(ui->FindDialogByName("Main_Extra_Level_Dialog"));
}
