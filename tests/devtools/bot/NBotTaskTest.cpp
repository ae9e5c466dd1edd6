/*
 * Lets the bot play whole levels without a screen and checks how they end, then checks the figures
 * drawn from many results. The play tests build a small level with Page, run it through NBotTask
 * and look at the Result. The statistics tests write such results by hand, so that each expected
 * number can be worked out on paper.
 */
#include <gtest/gtest.h>

#include "devtools/bot/NBotTask.h"
#include "devtools/bot/NBotTaskCollections.h"
#include "match3/rules/TestPlay.h"

using Result = NBotTask::Result;
using enum NElementName;

static std::shared_ptr<NEraseMapData> Page(std::initializer_list<std::string_view> rows,
                                           std::vector<NEraseMapData::Target> targets) {
    // The rule tables are loaded before the page is drawn and played. The caller gets a shared
    // level that it may still change between runs.
    LoadRuleTables();
    auto data = std::make_shared<NEraseMapData>(DrawPage(rows));
    AddGenerators(*data, {NORMAL_A, NORMAL_B, NORMAL_C, NORMAL_D});
    data->targets = std::move(targets);
    data->limit = 12;
    return data;
}

TEST(NBotTask, WinsAtTheMomentWhenTheGoalsAreMet) {
    const auto data = Page({"??????", "??????", "??????", "??????", "??????"}, {{NLvTarget::NORMAL_A, 3}});
    const auto run = NBotTask(data, 5, true).Run();
    EXPECT_TRUE(run.isSuccess);
    EXPECT_GT(run.leftMoveOrTime, 5);  // the bonus phase would have used them up
    EXPECT_GT(run.score, 0);
}

TEST(NBotTask, LosesWhenTheLimitIsReached) {
    // The generators drop NORMAL_A to NORMAL_D only, so a goal of NORMAL_F stays open until the 12
    // moves are gone.
    const auto data = Page({"??????", "??????", "??????", "??????", "??????"}, {{NLvTarget::NORMAL_F, 3}});
    auto run = NBotTask(data, 1, false).Run();
    EXPECT_FALSE(run.isSuccess);
    EXPECT_EQ(run.leftMoveOrTime, 0);

    data->mode = NMapMode::TIME;  // its clock runs with the ticks
    run = NBotTask(data, 1, false).Run();
    EXPECT_FALSE(run.isSuccess);
    // Time passes in ticks and may end below zero, where moves stop at exactly 0.
    EXPECT_LE(run.leftMoveOrTime, 0);
}

// --- Statistics ---------------------------------------------------------------------------------------------------

TEST(NAIInfoNormal, CountsStreaksAndWhatWasLeft) {
    LoadRuleTables();
    const auto data = std::make_shared<NEraseMapData>();
    data->targets = {{NLvTarget::SAND, 10}};
    const auto lost = [](int collected) { return Result{false, 0, 0, 0, {{NLvTarget::SAND, collected, 10, 10}}}; };
    NAIInfoNormal info(data);
    // The wins leave 4 and 8, which gives a mean of 6 and a variance of 4. One shuffle in five
    // runs gives 0.2.
    info.LoadInfo(std::vector<Result>{{true, 100, 4, 1}, lost(7), lost(12), {true, 100, 8}, lost(5)});
    EXPECT_EQ(info.winCount, 2);
    EXPECT_DOUBLE_EQ(info.winRate, 40);
    EXPECT_DOUBLE_EQ(info.leftMoveAvg, 6);
    EXPECT_DOUBLE_EQ(info.leftMoveDxd, 4);
    EXPECT_DOUBLE_EQ(info.shuffleAvg, 0.2);
    EXPECT_DOUBLE_EQ(info.consLoseDxd, 2.0 / 3);  // streaks of 0, 2 and 1
    // Only the lost runs count: 3, 0 and 5 are missing, as 12 of 10 leaves nothing over, and 8 / 3
    // is 2.67.
    EXPECT_NE(info.leftTargetMsg.find(":2.67/10(26.67%)"), std::string::npos) << info.leftTargetMsg;
}

TEST(NBotTaskCollections, ShowsProgressAndThenTheAnalysis) {
    const auto data = std::make_shared<NEraseMapData>();
    data->limit = 1000;
    NBotTaskCollections batch;
    EXPECT_TRUE(batch.GuiRows().empty());
    // Four runs are planned and two come in, so the bar stands at 0.5. Steps are the limit less
    // what was left: 20 and 30.
    batch.BeginRunMove(4, data);
    batch.AddTask({true, 0, 980});
    batch.AddTask({true, 0, 970});
    EXPECT_EQ(batch.GuiRows()[0].text, "胜率: 50.00%");
    EXPECT_FLOAT_EQ(batch.GuiRows()[1].bar, 0.5f);
    batch.Finish();
    std::string text;
    for (const auto& row : batch.GuiRows()) text += row.text + "\n";
    EXPECT_EQ(text, "运行次数：2/2\n最大步数：30\n最小步数：20\n平均步数：25\n步数方差：25\n");
}
