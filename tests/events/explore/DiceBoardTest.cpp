// The dice board: what rolls bring is settled before it is shown, and paid once.
#include "events/explore/dice/NMonopolyHelper.h"
#include "events/explore/dice/NMonopolyLogic.h"
#include "userdata/PlayerTest.h"
#include "userdata/UserDataEvents.h"
#include "userdata/explore/NMonopolyData.h"

namespace {

struct DiceBoard : PlayerTest {
    DiceBoard() {
        for (const char* table : {"monopoly_board", "monopoly_group", "monopoly_random_event", "cumulative_reward",
                                  "chest", "item", "game_config", "feature"})
            LoadGameRows(table);
        StartLogic();
        StartLogic<NMonopolyLogic>();
        Board().Open(1, true, 12);
    }
    static NMonopolyData& Board() { return NMonopolyHelper::Data(); }
    static NMonopolyLogic& Logic() { return *NGameRuntime::GetLogic<NMonopolyLogic>(); }
    // Makes one roll with a known number of points. What it brings goes into the queue and reaches
    // the player only through PayNext or PayAll.
    static void Roll(int points) {
        Board().debugDiceNum = points;
        Board().SetAutoDiceTimes(1);
        Board().AutoRoll();
    }
    // Puts coins and gems into one number, so that a change in either shows.
    long long Worth() const { return user->GetCoins() * 1000 + user->GetGems(); }
};

}  // namespace

TEST_F(DiceBoard, TwoCellsOfAGroupEarnItsReward) {
    const long long coins = user->GetCoins();
    Roll(1);
    // The first cell completes no group, so its result has group -1 and pays nothing. The second
    // completes it, and its cells are freed.
    EXPECT_EQ(Logic().PayNext()->group, -1);
    EXPECT_EQ(user->GetCoins(), coins);
    Roll(1);
    const auto gain = Logic().PayNext();
    ASSERT_EQ(gain->rewards.size(), 1u);
    EXPECT_EQ(user->GetCoins(), coins + gain->rewards[0].Count);
    EXPECT_FALSE(Board().IsContainItemCell(1)) << "they can be earned again";
    EXPECT_FALSE(Logic().PayNext());
}

TEST_F(DiceBoard, ThePoolHoldsTheGemOfTheRollThatWinsIt) {
    Roll(5), Roll(5);
    // The pool is emptied by the roll itself, while its gems wait in the queue. Two rolls have put
    // in 2 gems, the winning one included.
    EXPECT_EQ(Board().gemsInPool(), 0);
    const int gems = static_cast<int>(user->GetGems());
    Logic().PayAll(false);
    EXPECT_EQ(user->GetGems(), gems + 2);
}

TEST_F(DiceBoard, MostWinThePoolOnceAndItStaysAffordable) {
    LoadGameRows("monopoly_steps");
    static constexpr int runs = 500, levels = 40;
    int winners = 0;
    double gems = 0;
    for (int run = 0; run < runs; ++run) {
        Board().Open(run, true, 12);
        // Each run makes 41 rolls. More than 375 of the 500 must win the pool exactly once, and a
        // run may pay 5.5 to 10.5 gems on average.
        Board().SetAutoDiceTimes(1 + levels);
        Board().AutoRoll();
        int wins = 0;
        for (const auto& result : Board().resultQueue())
            if (result.resultType == MonopolyResult::ResultType::Pool) ++wins, gems += result.param1;
        winners += wins == 1;
    }
    EXPECT_GT(winners, runs * 3 / 4);
    EXPECT_NEAR(gems / runs, 8, 2.5);
}

TEST_F(DiceBoard, WhatWasNotShownIsPaidOnceAfterTheNextStart) {
    Board().SetAutoDiceTimes(40);
    Board().AutoRoll();
    const int lap = Board().lap();
    EXPECT_GT(lap, 3);
    // Taken before PayAll, while the results are still waiting. Loading the user data afterwards
    // must not pay them again.
    const auto saved = Board().ToJson();
    Logic().PayAll(false);
    const long long paid = Worth();
    Send(UserDataLoaded());
    EXPECT_EQ(Worth(), paid);

    // A second record, read from that save, stands for the next start. It must hold every waiting
    // result, more than the 40 rolls made, since a roll can bring several.
    NMonopolyData read(*user);
    read.FromJson(saved);
    EXPECT_EQ(read.resultQueue().size(), saved["_resultQueue"].Nodes().size());
    EXPECT_GT(read.resultQueue().size(), 40u);
    EXPECT_EQ(read.lap(), lap);
}
