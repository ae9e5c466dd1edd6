/*
 * Checks the saved match-3 data of a player: booster stock, unlimited time, failures and the way
 * through extra and master levels. Each test works on a fresh NM3UserData, with a stopped clock
 * and a Player in the place of the rest of the game. Player counts the change notices and writes
 * down spent boosters, and IsMarkedBy reads that count to tell whether an operation touched the
 * save. The test of the keys also sends the data through JSON text and back.
 */
#include <gtest/gtest.h>

#include "engine/base/ProcessState.h"
#include "engine/device/Clock.h"
#include "match3/Outside.h"
#include "match3/model/NM3UserData.h"

namespace {

// Records what the data reports, so that a test can also see that a report did not come.
struct Player : Outside {
    int changes = 0;
    std::string spent;
    void NotifyDataChange() override { ++changes; }
    void CostBooster(const std::string& booster, int count) override { spent += booster + std::to_string(count); }
};

struct Match3Save : testing::Test {
    Match3Save() {
        // The clock stands still until a test advances it, so remaining times come out to the
        // second.
        Clock::Stop(1'700'000'000'000);
        Outside::SetInstance(&player);
    }
    ~Match3Save() override {
        // The pointer must go before the member player is destroyed, which happens right after
        // this body.
        Outside::SetInstance(nullptr);
        ProcessState::Reset();
    }
    // Whether the operation marked the save as changed.
    bool IsMarkedBy(auto operation) {
        // Compares before and after, since earlier steps of a test may have raised the count
        // already.
        const int before = player.changes;
        operation();
        return player.changes > before;
    }

    Player player;
    NM3UserData data;
};

}  // namespace

// Players' saves hold these keys, in this order.
TEST_F(Match3Save, KeepsItsKeys) {
    const std::vector<std::string> keys{"_booster",
                                        "_boosterUnlock",
                                        "_boosterIntroFinished",
                                        "_boosterUnlimitedTimeStamp",
                                        "_failLevel",
                                        "_failCount",
                                        "_failCountTotal",
                                        "_noProtectFailCount",
                                        "_introFinished",
                                        "_winCount",
                                        "_ability",
                                        "_clickedM3Speed",
                                        "_extraLevelFails",
                                        "_masterLevels",
                                        "_masterLevelPassed",
                                        "_masterFailedLevel",
                                        "_lastMasterFailedLevel",
                                        "_replaceLevel",
                                        "_canReplaceLevel",
                                        "_replaceGroup"};
    data.AddBoosterCount("in_shuffle", 3);
    data.AddReplaceGroup(4, 2);
    data.RefreashExtraLevels(2);
    const JsonNode json = data.ToJson();
    EXPECT_EQ(json.Keys(), keys);

    NM3UserData loaded;
    // The values pass through printed text, so this covers the parser too and not just the nodes.
    EXPECT_TRUE(loaded.FromJson(JsonNode::Parse(json.Print())));
    EXPECT_EQ(loaded.GetBoosterCount("in_shuffle"), 3);
    EXPECT_EQ(loaded.GetReplaceGroupLevelIndex(4), 2);
    EXPECT_EQ(loaded.extraLevelFails(), (std::vector{0, 0}));
    // An empty node leaves the loaded values as they are instead of clearing them.
    loaded.FromJson({});
    EXPECT_EQ(loaded.GetBoosterCount("in_shuffle"), 3);
}

TEST_F(Match3Save, SpendsNoMoreBoostersThanThereAre) {
    int heard = 0;
    // heard is the sum of the changes: 2 added and 2 spent give 0, so the refused cost of 3 must
    // not add to it.
    data.BoosterChangeEvent.Add([&](std::string_view, int change) { heard += change; });
    data.AddBoosterCount("in_one_erase", 2);
    EXPECT_FALSE(IsMarkedBy([&] { EXPECT_FALSE(data.CostBooster("in_one_erase", 3)); }));
    EXPECT_TRUE(IsMarkedBy([&] { EXPECT_TRUE(data.CostBooster("in_one_erase", 2)); }));
    EXPECT_EQ(data.GetBoosterCount("in_one_erase"), 0);
    EXPECT_EQ(heard, 0);
    EXPECT_EQ(player.spent, "in_one_erase2");

    data.SetCurrentLevelBoosterUnlimited("in_one_erase", true);
    // The stock is 0 by now, yet an unlimited booster can be used. A report with count 0 would
    // have added in_one_erase0 to spent.
    EXPECT_TRUE(data.CostBooster("in_one_erase", 0));
    EXPECT_EQ(player.spent, "in_one_erase2");  // no achievement for a free one
}

TEST_F(Match3Save, UnlimitedTimeAddsUp) {
    data.IncreaseBoosterUnlimitedTimeStamp("pre_bomb", 0);
    EXPECT_FALSE(data.ifBoosterUnlimted("pre_bomb"));
    EXPECT_EQ(data.BoosterUnilimtedTime("pre_bomb"), "00:00");
    data.IncreaseBoosterUnlimitedTimeStamp("pre_bomb", 1800);
    // The second call extends the running time instead of replacing it: 1800 + 1800 seconds make
    // the full hour.
    data.IncreaseBoosterUnlimitedTimeStamp("pre_bomb", 1800);
    EXPECT_EQ(data.BoosterUnilimtedTime("pre_bomb"), "01:00:00");
    Clock::Advance(1);
    EXPECT_EQ(data.BoosterUnilimtedTime("pre_bomb"), "59:59");
    // One second was gone already, so this reaches the end exactly, and the end itself no longer
    // counts as unlimited.
    Clock::Advance(3599);
    EXPECT_FALSE(data.ifBoosterUnlimted("pre_bomb"));
    Clock::Advance(1000);
    // The old end lies 1000 seconds back. The new time counts from now, for otherwise 24:43:20
    // would remain. Hours run on past 24.
    data.IncreaseBoosterUnlimitedTimeStamp("pre_bomb", 25 * 3600);
    EXPECT_EQ(data.BoosterUnilimtedTime("pre_bomb"), "25:00:00");
}

TEST_F(Match3Save, CountsTheAttemptsAtOneLevel) {
    data.StartLevel(12);
    data.IncreaseLevelFail(12);
    data.IncreaseNoProtectFail(12);
    // Starting the same level again keeps its failures, so the next one is number 2.
    EXPECT_FALSE(IsMarkedBy([&] { data.StartLevel(12); }));
    EXPECT_EQ(data.IncreaseLevelFail(12), 2);
    EXPECT_EQ(data.IncreaseLevelFail(13), 2);  // another level: nothing happens
    data.ClearComboWin();
    data.IncreaseLevelFail(12);
    data.IncreaseWinCount();
    // Once the level is finished its play count reads 0, while the total of failures is kept.
    data.LevelFinish(12);
    EXPECT_EQ(data.GetPlayCount(12), 0);
    EXPECT_EQ(data.GetFailCountTotal(), 2);
    EXPECT_EQ(data.GetWinCount(), 1);
    EXPECT_TRUE(data.canReplaceLevel());

    data.StartLevel(13);
    EXPECT_EQ(data.DecreaseNoProtectFail(13), 0);
    EXPECT_EQ(data.IncreaseNoProtectFail(13), 1);
    // The count belongs to the level started last: 13 stands at 1, so 12 answers 0.
    EXPECT_EQ(data.GetNoProtectFaillCount(12), 0);
}

TEST_F(Match3Save, KeepsTheWayThroughExtraAndMasterLevels) {
    data.RefreashExtraLevels(3);
    // Extra levels are numbered from 1. With three of them 3 is the last, and numbers outside that
    // range are answered with 0 instead of reaching into the list.
    EXPECT_EQ(data.IncreaseExtraLevelFail(3), 1);
    EXPECT_EQ(data.GetExtraPlayCount(3), 1);
    for (int missing : {0, 4, -1}) {
        EXPECT_EQ(data.IncreaseExtraLevelFail(missing), 0);
        EXPECT_EQ(data.GetExtraPlayCount(missing), 0);
    }
    data.PassMasterLevel(7);
    // Passing a level twice neither lists it twice nor marks the save.
    EXPECT_FALSE(IsMarkedBy([&] { data.PassMasterLevel(7); }));
    EXPECT_EQ(data.masterLevels(), std::vector{7});
    data.SetMasterFailedLevel(7);
    EXPECT_EQ(data.lastMasterFailedLevel(), 0);
    // A new failed level pushes the former one, 7, into lastMasterFailedLevel.
    data.SetMasterFailedLevel(9);
    EXPECT_EQ(data.lastMasterFailedLevel(), 7);
}
