/*
 * Feeds level texts to the parser and checks the page that comes out: defaults for keys left out,
 * a round trip through writing and reading, and the conversion of old versions. A page that no
 * board can be built from is refused with an empty pointer and one logged line that says where the
 * problem lies. Smaller oddities are let through. The last test covers the clean-up of a button
 * chain, which needs no text.
 */
#include <gtest/gtest.h>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "match3/model/NEraseMapData.h"

using enum NElementName;

static std::unique_ptr<NEraseMapData> Read(std::string_view json) { return NEraseMapData::Parse(json, "test"); }

// A 2 x 1 page with these keys besides.
static std::string Small(std::string_view more) {
    // Two elements, because a layer must have width times height of them. The extra keys go in
    // before the closing brace, so they have to begin with a comma.
    return R"({"width": 2, "height": 1, "layers": [{"layer": "OBJECT", "elements": ["RAINBOW_CAKE", "NORMAL_A"]}])" +
           std::string(more) + "}";
}

TEST(LevelFile, LeavesTheDefaultsOfWhatItDoesNotSay) {
    // The byte order mark in front and the unknown key "other" are both passed over.
    const auto data =
        Read("\xEF\xBB\xBF" + Small(R"(, "limit": 7, "toyboxWeightConfig": {"special2": 4}, "other": 1)"));
    ASSERT_TRUE(data);
    EXPECT_EQ(data->version, 5);
    EXPECT_EQ(data->limit, 7);
    // Giving special2 alone does not disturb its neighbours, which keep their defaults of 1 and
    // 10.
    EXPECT_EQ(data->toyboxWeightConfig.normal, 1);
    EXPECT_EQ(data->toyboxWeightConfig.special1, 10);
    EXPECT_EQ(data->toyboxWeightConfig.special2, 4);
    EXPECT_EQ(data->hatWeightConfig.normal, 10);
    EXPECT_EQ(data->jamBagCountLimit, -1);
    EXPECT_EQ(data->GetElement({1, 0}), NORMAL_A);
    // The page is 2 wide, so x 2 is the first cell outside. Reading there is allowed and gives
    // NULL_.
    EXPECT_EQ(data->GetElement({2, 0}), NULL_);
    EXPECT_EQ(data->GetElement({-1, 0}), NULL_);
}

TEST(LevelFile, ReadsWhatItWrites) {
    NEraseMapData data;
    data.width = data.height = 1;
    data.layers = {{NElementLayer::SAND, {SAND_L2}, {"x"}}};
    data.dropDirections = {NDirection::LEFT};
    data.bambooHList = {true};
    data.creators = {{{{NORMAL_B, 3}}, {"NORMAL_B"}, {}, 2, CreatorType::Special}};
    data.magicBoxCreator = data.creators[0];
    data.specialSwapTarget = {NLvTarget::BOMB, NLvTarget::LINE_ERASE, 2};
    data.difficultyConfig = {{3, {{1, 2, BALL}}, {}}};
    data.rulers = {{{1, 1}, {{1, 2}}, NEraseMapData::RulerDirMenu::Top}};
    const auto json = data.ToJson().Print(true);
    const auto copy = Read(json);
    ASSERT_TRUE(copy);
    // Comparing the texts catches a value that is written but lost in reading. One that is never
    // written would go unnoticed, as both texts would lack it.
    EXPECT_EQ(copy->ToJson().Print(true), json);
    EXPECT_EQ(copy->magicBoxCreator->elements[0].k, NORMAL_B);
}

TEST(LevelFile, BringsOldVersionsUpToDate) {
    const auto cake = [](std::string_view version, std::string_view param) {
        return Read(R"({"width": 1, "height": 1, "version": )" + std::string(version) +
                    R"(, "layers": [{"layer": "OBJECT", "elements": ["RAINBOW_CAKE"], "eleParams": [")" +
                    std::string(param) + R"("]}]})");
    };
    // 34 is 2 + 32, bits 1 and 5, and yields the digits 1 and 5. 126 has bits 1 to 6 set and
    // yields all six digits, each in its own place. Text that is no number yields six zeros, and a
    // version 5 page keeps its parameter as it is.
    EXPECT_EQ(cake("4", "34")->layers[0].eleParams[0], "000051");
    EXPECT_EQ(cake("4", "126")->layers[0].eleParams[0], "362451");
    EXPECT_EQ(cake("4", "abc")->layers[0].eleParams[0], "000000");
    EXPECT_EQ(cake("5", "34")->layers[0].eleParams[0], "34");
    const auto third = cake("3", "");
    // Version 3 keeps its number and has a subAreaWidth equal to the page's width, while the
    // version 2 page below is raised to 5 and has 0.
    EXPECT_EQ(third->version, 3);
    EXPECT_EQ(third->subAreaWidth, 1);

    const auto jam = Read(R"({"version": 2, "width": 3, "height": 1, "targets": [{"name": "JAM", "count": 9}],
        "layers": [{"layer": "OBJECT", "elements": ["NORMAL_A", "AIR", "EMPTY"]},
                   {"layer": "SAND", "elements": ["JAM", "NULL", "NULL"]}]})");
    // The stored 9 is replaced. Only x 0 counts, since the other two cells are AIR and EMPTY and
    // carry no jam.
    EXPECT_EQ(jam->targets[0].count, 1);
    EXPECT_EQ(jam->version, 5);
    EXPECT_EQ(jam->subAreaWidth, 0);
}

TEST(LevelFile, RefusesWhatNoBoardCanBeBuiltFromAndSaysWhere) {
    // With the 0 that closes the list this makes 10001 entries, for the last case.
    std::string many;
    for (int i = 0; i < 10000; ++i) many += "0,";
    // Each text goes with a part of the message it must cause, which gives the path to the value.
    // Pages without a size fall back on one of 99 cells. The list with NORMAL_X is too short as
    // well, yet the name is reported, so names are checked before the number of entries.
    const std::pair<std::string, std::string_view> cases[]{
        {"", "the text ends too early"},
        {"[]", "is no object"},
        {R"({"width": 100000})", "width is out of range"},
        {R"({"subAreaHeight": 100000})", "subAreaHeight is out of range"},
        {R"({"layers": [{"layer": "OBJECT", "elements": ["NORMAL_A"]}]})", "layers[0].elements has 1 entries for 99"},
        {R"({"layers": [{"layer": "OBJECT", "elements": ["NORMAL_A", "NORMAL_X"]}]})",
         "layers[0].elements[1] is no NElem"},
        {R"({"layers": [{"layer": "COUNT"}]})", "layers[0].layer is no NElementLayer"},
        {Small(R"(, "genPositions": [{"x": 1, "y": 0, "creator": 0}])"), "genPositions[0].creator names no creator"},
        {Small(R"(, "creators": [{}], "genPositions": [{"x": 2, "y": 0}])"), "genPositions[0] lies outside"},
        {Small(R"(, "dropDirections": [3, 0])"), "dropDirections[0] is no NDirection"},
        {Small(R"(, "LimitRandomNormalConfig": [1])"), "LimitRandomNormalConfig"},
        {Small(R"(, "LimitRandomNormalUsed": [7])"), "LimitRandomNormalUsed"},
        {Small(R"(, "decorationAreaList": [{"targets": [{}]}])"), "decorationAreaList[0].targets"},
        {Small(R"(, "targets": [{"name": "NORMAL"}])"), "targets[0].name is no NLvTarget"},
        {Small(R"(, "mode": "TIME")"), "mode is no number"},
        {Small(R"(, "ropeList": [)" + many + "0]"), "ropeList has too many entries"},
    };
    for (const auto& [json, problem] : cases) {
        LogCapture log;
        EXPECT_FALSE(Read(json)) << json;
        EXPECT_TRUE(log.Has(problem)) << problem << " is not said of " << json;
        // Reading reports the first problem and no further ones.
        EXPECT_EQ(log.lines.size(), 1u);
    }
}

TEST(LevelFile, ToleratesWhatABoardCanDoWithout) {
    // None of these stops the page: unknown names in the drop and variant settings, a limit far
    // beyond an integer, null for a list. Text is accepted for hintSort, although it is refused
    // for mode above.
    EXPECT_TRUE(Read(Small(R"(, "dropElementCountConfig": [{"elementGroupName": "NO_GROUP"}], "limit": 1e99,
        "difficultyConfig": [{"elements": [{"name": "NO_NAME"}]}], "ropeList": null, "hintSort": "x")")));
}

TEST(ChainOfALevelFile, ForgetsConnectionsToCellsThatAreNotItsOwn) {
    // The second connection leads to {0, 2}, which is not among the chain's two cells, so one
    // connection remains.
    NEraseMapData::ButtonChainListData chain{0, 0, {{0, 0}, {0, 1}}, {{{0, 0}, {0, 1}}, {{0, 1}, {0, 2}}}};
    chain.DelateConnectionsNotUsed();
    ASSERT_EQ(chain.connections.size(), 1u);
    // The ends are swapped on purpose: a connection equals its reverse.
    EXPECT_TRUE((chain.connections[0] == NEraseMapData::CoConnection{{0, 1}, {0, 0}}));
}
