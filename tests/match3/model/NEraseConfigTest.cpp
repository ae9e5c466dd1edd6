/*
 * Checks the configuration that the match engine reads, first with the real files and then with
 * small tables made by hand. Each type the engine can ask for must have an entry, and problems in
 * loading show up as captured log lines. The last test puts a page and element settings together
 * and follows how they become a list of effects to preload.
 */
#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "match3/model/NEnumEx.h"
#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseMapData.h"
#include "match3/model/TestBoard.h"

// The data files of the game: whatever the engine asks for is there, and nothing else.
TEST(NEraseConfig, FilesAreWhole) {
    Assets::SetFolders({"assets"});
    LogCapture log;
    const auto& targets = NEraseConfig::rocketTargetConfig();
    for (const auto& type : TextsOf<NRocketTargetConfigType>().members)
        EXPECT_TRUE(targets.GetConfig(NRocketTargetConfigType(type.value))) << type.name;
    const auto& combos = NEraseConfig::rocketComboConfig();
    for (const auto& type : TextsOf<NRocketComboConfigType>().members)
        EXPECT_TRUE(combos.GetConfig(NRocketComboConfigType(type.value))) << type.name;

    std::vector<std::string> fields;
    for (const auto& field : NSegmentConfig::StaticClass().fields) fields.push_back(field.name);
    // Compares the order as well as the names, so the file has to list its keys as the class lists
    // its fields.
    EXPECT_EQ(JsonNode::Parse(*Assets::Text("Match3/Prefabs/SegmentConsts")).Keys(), fields);
    EXPECT_EQ(NEraseConfig::segConfig().SWAP_SEG, 10u);
    // Called only to load the two files. What is wrong with them would be logged and fail the
    // check below.
    NEraseConfig::elementConfig();
    NEraseConfig::preloadConfig();
    EXPECT_TRUE(log.lines.empty());
}

TEST(NRocketConfig, LeavesOutWhatItDoesNotKnow) {
    LogCapture log;
    NRocketTargetConfig config;
    // Two entries are refused with a line each: the unknown name, and the second Ice, which does
    // not replace the first, so late stays 3.
    config.Sync({{"Ice", 1, 2, 3}, {"Snow"}, {"Ice", 9}});
    EXPECT_EQ(config.GetConfig(NRocketTargetConfigType::Ice)->late, 3);
    EXPECT_FALSE(config.GetConfig(NRocketTargetConfigType::Wood));
    EXPECT_EQ(log.lines.size(), 2u);
    // A type may have a label of its own; the others show their name.
    EXPECT_EQ(NEnumEx::ToLabel(NRocketTargetConfigType::HatClose), "Closed hat");
    EXPECT_EQ(NEnumEx::ToLabel(NRocketTargetConfigType::Ice), "Ice");
    EXPECT_EQ(NEnumEx::ToLabel(NRocketComboConfigType::Hat), "Hat");
}

TEST(NErasePreloadConfig, RepeatsNamesAndAddsWhatTheLevelCanShow) {
    LoadBoardTables();
    NElementConfig elements;
    NElementCfgItem stone{"STONE_L1"};
    stone.erase_fx = "fx_stone";
    elements.Sync({stone});
    NErasePreloadConfig config;
    // The number says how often an effect is listed, and 0 leaves it out. The last text ties it to
    // elements of the page, where one match is enough: STONE lets fx_dust in, though there is no
    // ice, and fx_leaf finds no bush.
    config.fxConfigs = {
        {"", "fx_line", 2}, {"", "fx_none", 0}, {"", "fx_leaf", 1, "BUSH"}, {"", "fx_dust", 1, "ICE,STONE"}};
    NEraseMapData page;
    page.layers = {{NElementLayer::OBJECT, {NElementName::NORMAL_A, NElementName::STONE_L1, NElementName::STONE_L1}}};
    EXPECT_EQ(config.GetPreloadLists(page, elements),
              (std::vector<std::string>{"fx_line", "fx_line", "fx_dust", "fx_stone", "fx_stone", "fx_stone"}));
    // A name without an entry still gets a configuration, with the fade switched on.
    EXPECT_TRUE(elements.GetConfig(NElementName::NORMAL_A).erase_fade);
}
