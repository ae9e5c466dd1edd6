/*
 * Checks the bookkeeping of a play: moves or time left, coins for what remains, counts of specials
 * and reports to the outside. The fixture holds one page and one extra object behind shared
 * pointers, so a test changes them first and then calls Begin, which builds a new play from them,
 * loads page 0 and starts it. The test then drives the play and reads its counters. The last test
 * needs no play and sends the reports of a bare statistics object to a listener of its own.
 */
#include <gtest/gtest.h>

#include "TestBoard.h"
#include "match3/Outside.h"
#include "match3/model/NEraseRuntimeData.h"
#include "tables/SetRows.h"

namespace {

using E = NElementName;

struct RuntimeData : testing::Test {
    RuntimeData() {
        LoadBoardTables();
        // Level 5 has a base coin and level 6 leaves it out, which is the difference that
        // PaysForWhatIsLeft compares.
        SetRows("m3_level", {{{"ID", "5"}, {"REWARD_BASIC_COIN", "100"}}, {{"ID", "6"}}});
        SetRows("feature", {{{"ID", "1"}, {"IS_COIN_FORMULA_NEW", "1"}}});
        SetRows("booster_to_coin",
                {{{"ID", "1"}, {"STEP", "-1"}, {"RATIO", "4"}}, {{"ID", "2"}, {"STEP", "1"}, {"RATIO", "1"}}});
        page->limit = 25;
    }

    // A play in which that page is the main page and has begun.
    NEraseRuntimeData& Begin(int level = 5, NGameMode mode = NGameMode::NORMAL) {
        // Emplacing destroys the play of an earlier call, so a reference from that call must not
        // be used after the next one.
        runtime.emplace(level, NEraseRuntimeData::Pages{page}, std::vector<ReplaceBooster>{}, extra, mode);
        runtime->LoadPage(0, board.map);
        runtime->Start();
        return *runtime;
    }

    std::shared_ptr<NEraseMapData> page = std::make_shared<NEraseMapData>();
    std::shared_ptr<NEraseMapExtraData> extra = std::make_shared<NEraseMapExtraData>(page);
    TestBoard board{{"AB"}};
    std::optional<NEraseRuntimeData> runtime;
};

}  // namespace

TEST_F(RuntimeData, ChangesTheMovesOfTheMainPageOnly) {
    // The change is added to the limit of 25 but leaves at least one move: 25 - 30 would be -5 and
    // becomes 1. The total follows the changed number.
    for (const auto& [delta, moves] : {std::pair{0, 25}, {-3, 22}, {-30, 1}, {5, 30}}) {
        extra->moveDelta = delta;
        EXPECT_EQ(Begin().moveLeft(), moves);
        EXPECT_EQ(runtime->moveTotal(), moves);
    }
    // moveDelta is still 5 from the last round, so 25 instead of 30 shows that a page with this
    // target gets no change.
    page->targets = {{NLvTarget::COIN, 1}};
    EXPECT_EQ(Begin().moveLeft(), 25);

    page->targets.clear();
    // Both entries are the same page object, so their position makes the difference: the first
    // gets its plain 25 moves, the last 25 + 5. Used moves run on across pages, while the
    // statistics start again at 0.
    NEraseRuntimeData two(5, {page, page}, {}, extra);
    two.LoadPage(0, board.map);
    EXPECT_EQ(two.moveLeft(), 25);
    two.DoMove();
    two.EraseStatisticsData.genSpecialCount = 3;
    EXPECT_TRUE(two.NextPage(board.map));
    EXPECT_EQ(two.moveLeft(), 30);
    EXPECT_EQ(two.moveUsed(), 1);
    EXPECT_EQ(two.EraseStatisticsData.genSpecialCount, 0);
    EXPECT_FALSE(two.NextPage(board.map));
}

TEST_F(RuntimeData, EndsWithItsMoves) {
    page->limit = 3;
    auto& play = Begin();
    int changes = 0;
    play.MoveChangeEvent.Add([&] { ++changes; });
    // From 3 moves these four calls lead to 2, 1, 0 and 0, with 1, 2, 3 and 3 used. Four events
    // arrive, although the last call finds nothing to take.
    play.DoMove();
    play.CostMoveOrTime(5);  // an obstacle leaves the last move
    EXPECT_EQ(play.moveLeft(), 1);
    EXPECT_EQ(play.moveUsed(), 2);
    play.DoMove();
    play.CostMoveOrTime(5);  // and gives none back
    EXPECT_TRUE(play.IsLevelEnded());
    EXPECT_EQ(play.moveUsed(), 3);
    EXPECT_EQ(changes, 4);
    play.AddMove(5, false);
    EXPECT_FALSE(play.IsLevelEnded());
    play.End();
    EXPECT_TRUE(play.IsLevelEnded());
    play.Continue();
    EXPECT_FALSE(play.IsLevelEnded());

    // With unlimited steps a move counts as used but isn't taken from the 3, and the moves left
    // give no bonus steps.
    extra->isUnlimitedStep = true;
    Begin().DoMove();
    EXPECT_EQ(runtime->moveLeft(), 3);
    EXPECT_EQ(runtime->moveUsed(), 1);
    EXPECT_EQ(runtime->GetBonusStep(), 0);
}

TEST_F(RuntimeData, EndsWithItsTime) {
    page->mode = NMapMode::TIME;
    // The steps fit the time left divided by the 3 seconds that DoBonusOnce takes below, with
    // halves rounded to the even number: 7.5 / 3 = 2.5 gives 2, and 4.5 / 3 = 1.5 gives 2 as well.
    for (const auto& [limit, passed, steps] : {std::tuple{10, 2.5f, 2}, {5, 0.5f, 2}, {10, 0.0f, 3}, {10, 99.0f, 0}}) {
        page->limit = limit;
        Begin().DecreaseTime(passed);
        EXPECT_EQ(runtime->GetBonusStep(), steps) << limit - passed;
        EXPECT_EQ(runtime->IsLimitReached(), passed > 10);
    }
    page->limit = 10;
    // On a timed page a move isn't counted as used.
    Begin().DoMove();
    EXPECT_EQ(runtime->moveUsed(), 0);
    // The first success keeps the time of that moment, 10. The bonus then takes 3 seconds, and the
    // second call must not replace the 10 by 7.
    runtime->RecordLevelSuccess();
    runtime->DoBonusOnce();
    runtime->RecordLevelSuccess();
    EXPECT_EQ(runtime->timeLeft(), 7);
    EXPECT_EQ(runtime->successTimeLeft(), 10);
    EXPECT_EQ(runtime->timeTotal(), 10);
}

// Base coin 100: the first special pays half its coins, the next ones twice.
TEST_F(RuntimeData, PaysForWhatIsLeft) {
    // Without a base coin a bomb pays 5, so with one it pays 3, half of that rounded up, and then
    // 10. The energy bonus adds 6 to the 13.
    auto& coins = Begin();
    coins.IncreaseBonus(E::BOMB);
    EXPECT_EQ(coins.bonusScore(), 3);
    coins.IncreaseBonus(E::BOMB);
    EXPECT_EQ(coins.bonusScore(), 13);
    coins.IncreateEnergyBonus();
    EXPECT_EQ(coins.bonusScore(), 19);
    auto& withoutBaseCoin = Begin(6);
    withoutBaseCoin.IncreaseBonus(E::BOMB);
    EXPECT_EQ(withoutBaseCoin.bonusScore(), 5);

    auto& tickets = Begin(5, NGameMode::MASTER);
    for (int i = 0; i < 7; ++i) tickets.IncreaseBonus(E::BOMB);
    EXPECT_EQ(tickets.bonusScore(), 3);  // for the 1st, 4th and 7th
}

TEST_F(RuntimeData, CountsSpecials) {
    auto& play = Begin();
    const std::array made{E::LINE_H, E::LINE_V, E::SQUARE_ERASE};
    // The flag keeps bonus time apart: the first call feeds the normal counts, the second shows up
    // in bonusTimeSpecial and leaves the others as they are.
    play.IncreaseSpecial(made, false);
    play.IncreaseSpecial(made, true);
    const std::array turned{std::pair{E::LINE_V, 4}};
    // These four count as lines, 2 + 4 = 6, but enter neither genSpecialCount nor
    // NormalcreateSpecialDic.
    play.ColorEraseGenSpecial(turned, false);
    EXPECT_EQ(play.EraseStatisticsData.genSpecialCount, 3);
    EXPECT_EQ(play.EraseStatisticsData.makeLineErase, 6);
    EXPECT_EQ(play.bonusTimeSpecial, 3);
    EXPECT_EQ(play.NormalcreateSpecialDic,
              (OrderedMap<std::string, int>{{"line_h", 1}, {"line", 2}, {"line_v", 1}, {"square", 1}}));
    play.TrackingActivateItem("cross", 2, true);
    play.TrackingEnergyBooster();
    EXPECT_EQ(play.eraseTracking, (OrderedMap<std::string, int>{{"combine.horizontal_erase", 1},
                                                                {"combine.vertical_erase", 1},
                                                                {"combine.missile", 1},
                                                                {"activate.bonus.cross", 2},
                                                                {"activate.energy_missile", 1}}));
}

TEST_F(RuntimeData, HandsOutIntroCellsOnce) {
    page->introCellKey = "gift";
    page->introCells = {{1, 0}};
    auto& play = Begin();
    // A wrong key gives nothing and uses nothing up, so the cells are still there for the right
    // one.
    EXPECT_TRUE(play.GetAndFinishIntroCell("hat").empty());
    EXPECT_EQ(play.GetAndFinishIntroCell("gift").size(), 1u);
    EXPECT_TRUE(play.GetAndFinishIntroCell("gift").empty());
}

TEST_F(RuntimeData, TellsTheBattlePassOfUsesButNotOfResets) {
    struct Pass : Outside {
        std::string told;
        void TriggerBoosterUse(const std::string& booster, int count) override {
            told += booster + std::to_string(count) + " ";
        }
        void TriggerEraseM3Ele(const std::string& color, int) override { told += color + " "; }
    } pass;
    Outside::SetInstance(&pass);
    NEraseStatistics statistics;
    // Both line directions are told under one name. Ice is no booster and isn't told.
    statistics.RecordUseBoosterInM3ForBattlepass(NElementGroup::LINE_V);
    statistics.RecordUseBoosterInM3ForBattlepass(NElementGroup::LINE_H);
    statistics.RecordUseBoosterInM3ForBattlepass(NElementGroup::ICE);
    statistics.RecordEraseEleForBattlepass(*board.At(1, 0));
    EXPECT_EQ(statistics.useLineInM3(), 2);
    // The listener is still registered during Reset, so a report from it would end up in told.
    // After that the pointer must go, because pass dies with this test.
    statistics.Reset();
    Outside::SetInstance(nullptr);
    EXPECT_EQ(statistics.useLineInM3(), 0);
    EXPECT_EQ(pass.told, "line_erase1 line_erase1 yellow ");
}
