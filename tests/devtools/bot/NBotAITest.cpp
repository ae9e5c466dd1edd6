#include <gtest/gtest.h>

#include "devtools/bot/NBotAI.h"
#include "engine/base/Log.h"
#include "match3/rules/Forecast.h"
#include "match3/rules/TestPlay.h"

using enum NElementName;

// A board at rest that waits for the bot's move.
struct BotPlay : TestPlay {
    explicit BotPlay(NEraseMapData data, std::shared_ptr<NEraseMapExtraData> extra = nullptr)
        : TestPlay(WithGoal(std::move(data)), std::move(extra)) {
        flow.DisableDrop();
        Start();
        Settle();
    }
    explicit BotPlay(std::initializer_list<std::string_view> rows) : BotPlay(DrawPage(rows)) {}

    static NEraseMapData WithGoal(NEraseMapData data) {
        if (data.targets.empty()) data.targets = {{NLvTarget::NORMAL_F, 99}};
        return data;
    }
    std::string Choose(int level = 5, bool successMode = false) {
        NBotAI ai(successMode);
        ai.SetAiLevel(level);
        ai.Init(flow);
        const auto move = ai.GetMove();
        return move ? Text(*move) : "none";
    }
    std::string AllMoves() {
        const Forecast thinking(flow);
        std::string text;
        for (const auto& move : NBotAI::AllPossibleMoves(flow)) text += Text(move) + " ";
        return text;
    }
    static std::string Text(const AIMove& move) {
        return move.coFrom.ToString() + (move.type == AIMoveType::TAP ? "" : move.coTo.ToString());
    }
};

TEST(NBotAI, ListsTapsAndSwapsColumnByColumn) {
    // Two rockets can be tapped, and swapped either way; the pieces beside them can be swapped with them.
    EXPECT_EQ((BotPlay{"AB", "-|"}.AllMoves()), "<0,0> <0,0><1,0> <1,0><0,0> <0,0><0,1> <1,0> <1,0><1,1> ");
    EXPECT_EQ((BotPlay{"AABA", "BCDB"}.AllMoves()), "<2,1><3,1> ");  // the others would go back

    auto data = DrawPage({"AB-B", "-ABA"});  // of two parts, and the left one is done
    data.subAreaWidth = 2;
    data.subAreas = {{{0, 0}}};
    data.basePoint = {2, 0};
    EXPECT_EQ(BotPlay(data).AllMoves(), "<2,0><2,1> <2,1> <2,1><3,1> ");
}

TEST(NBotAI, LeavesNoTraceOfItsThoughts) {
    auto data = DrawPage({"ABABABA", "BA*+ABA", "AB@-BAB", "BABABAB"});
    Put(data, {0, 0}, STATUE_2);
    data.presetPlaneTargets = {{0, 0}, {6, 3}};
    for (const int planeKind : {0, 1}) {
        const auto extra = std::make_shared<NEraseMapExtraData>();
        extra->planeKind = planeKind;
        BotPlay play(data, extra);
        const auto board = play.map.Print(&play.runtime.goal);
        const auto counters = NPatternHelper::counters;
        EXPECT_NE(play.Choose(), "none");
        EXPECT_EQ(play.map.Print(&play.runtime.goal), board);
        EXPECT_EQ(NPatternHelper::counters.G_id, counters.G_id);
        EXPECT_EQ(NPatternHelper::counters.G_nextRocketTargetTick, counters.G_nextRocketTargetTick);
        EXPECT_EQ(play.map.presetPlaneTargets.size(), 2u);
        for (int x = 0; x < 7; ++x)
            for (int y = 0; y < 4; ++y) {
                EXPECT_EQ(play.At(x, y)->GetCommonValue(NEraseElement::IS_TRIGGERED), 0);
                EXPECT_EQ(play.At(x, y)->RocketCount, 0);
            }
    }
}

TEST(NBotAI, SaysSoWhenThereIsNoMove) {
    BotPlay play{"AB", "CD"};
    const LogCapture log;
    EXPECT_EQ(play.Choose(), "none");
    EXPECT_TRUE(log.Has("Ai can't find next move!"));
}

TEST(NBotAI, HasFiveLevels) {
    NBotAI ai(false);
    for (const auto& [asked, level] : {std::pair{-1, AiLevel::Level_1},
                                       {0, AiLevel::Level_1},
                                       {1, AiLevel::Level_1},
                                       {4, AiLevel::Level_4},
                                       {9, AiLevel::Level_5}}) {
        ai.SetAiLevel(asked);
        EXPECT_EQ(ai.aiLevel(), level) << asked;
    }
}

TEST(NBotAI, OverlooksMovesButFindsOne) {
    BotPlay play{"ABABABA", "BA-|BA*", "ABABAB*", "BABABAB"};
    NBotAI ai(false);
    ai.SetAiLevel(5);
    ai.Init(play.flow);
    for (const auto& [percent, least, most] : {std::tuple{100, 200, 200}, {50, 70, 130}, {0, 1, 60}}) {
        ai.seenPercent = percent;
        int best = 0;
        for (int i = 0; i < 200; ++i) best += BotPlay::Text(ai.GetMove().value()) == "<6,1><6,2>";
        EXPECT_GE(best, least) << percent;
        EXPECT_LE(best, most) << percent;
    }
}

// --- Strategies ---------------------------------------------------------------------------------------------------

TEST(NBotAI, PrefersTheStrongestPairOfSpecialsFromTheSecondLevelOn) {
    BotPlay play{"ABABABA", "BA-|BA*", "ABABAB*", "BABABAB"};
    EXPECT_EQ(play.Choose(2), "<6,1><6,2>");  // two bombs clear more than a cross

    auto data = DrawPage({"ABABABA", "BA-|BA*", "ABABAB*", "BABABAB"});
    data.specialSwapTarget = {NLvTarget::LINE_ERASE, NLvTarget::LINE_ERASE, 1};
    EXPECT_EQ(BotPlay(data).Choose(2).substr(0, 5), "<2,2>");  // but the level asks for two rockets
}

TEST(NBotAI, MakesSpecialsEarlyAndWorksForTheGoalsLate) {
    // Five red ones make a rainbow; three blue ones are what the level wants.
    auto data = DrawPage({"CDEDCDC", "EEDEEDE", "CDCDCDC", "DAADADC"});
    data.targets = {{NLvTarget::NORMAL_A, 9}};
    data.limit = 10;
    BotPlay play(data);
    EXPECT_EQ(play.Choose(), "<2,2><2,3>");
    play.runtime.AddMove(-7, false);
    EXPECT_EQ(play.Choose(), "<3,0><4,0>");
    EXPECT_EQ(play.Choose(5, true), "<3,0><4,0>");  // to finish the goals it does so from the start
}

TEST(NBotAI, TheLastGoalDecidesWhichSpecialIsWantedLate) {
    // Above, three in a column and two beside make a bomb; below, four in a row make a rocket.
    const auto choose = [](std::vector<NEraseMapData::Target> targets) {
        auto data = DrawPage({"DCDAEDE", "CDCADCD", "DAABAED", "CDEDCDC", "DCBDEDE", "BBDBDCD"});
        data.targets = std::move(targets);
        data.limit = 10;
        BotPlay play(data);
        play.runtime.AddMove(-8, false);
        return play.Choose();
    };
    const std::string rocket = "<2,0><2,1>", bomb = "<3,3><4,3>";
    EXPECT_EQ(choose({{NLvTarget::ANY_SPECIAL, 3}, {NLvTarget::BOMB, 1}}), bomb);
    EXPECT_EQ(choose({{NLvTarget::BOMB, 1}, {NLvTarget::ANY_SPECIAL, 3}}), rocket);
}

TEST(NBotAI, HitsObstaclesBeforeAnythingElse) {
    auto data = DrawPage({"AABA", "CEFD", "ECDF", "BBAB"});
    EXPECT_EQ(BotPlay(data).Choose(), "<2,0><3,0>");  // low down
    Put(data, {0, 2}, STONE_L1);
    EXPECT_EQ(BotPlay(data).Choose(), "<2,3><3,3>");
}

TEST(NBotAI, PreparesASwapOfSpecialsForTheNextMove) {
    // Four in a row make a rocket on top of another one; a match further up does not bring specials together.
    BotPlay play{"EEDEBCD", "CDBDCDB", "CDADBDC", "AABACBE", "D-CDCDC"};
    const Forecast thinking(play.flow);
    const auto all = NBotAI::AllPossibleMoves(play.flow);
    NAiDecisionFlow flow(play.flow, all);
    std::string text;
    for (const auto* move : NAINextStepSpecialSwap(flow, AiLevel::Level_5)) text += BotPlay::Text(*move);
    EXPECT_EQ(text, "<2,1><2,2>");
    EXPECT_GT(all.size(), 2u);
    EXPECT_TRUE(NAINextStepSpecialSwap(flow, AiLevel::Level_1).empty());
}
