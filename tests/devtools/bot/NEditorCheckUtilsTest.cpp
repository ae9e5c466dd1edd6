/*
 * Checks what the editor refuses to save. SaveCheck gets a level and the board built from it and
 * returns the message of one fault, or an empty text if it finds none. The game's own levels have
 * to pass, a level with several faults has to report them one by one, and the rules for special
 * generators and hint orders are tried directly.
 */
#include <gtest/gtest.h>

#include "devtools/bot/NEditorCheckUtils.h"
#include "engine/assets/Files.h"
#include "match3/model/TestBoard.h"

using namespace NMatch3Editor::NEditorCheckUtils;
using enum NElementName;
using Data = NEraseMapData;

// The editor's board hides nothing.
static std::string Check(Data data) {
    // The areas are away only while the board is built and are back for SaveCheck. The level is a
    // copy, so the caller's stays as it was.
    const auto areas = std::exchange(data.decorationAreaList, {});
    const TestBoard board(data);
    data.decorationAreaList = areas;
    return SaveCheck(data, board.map);
}

TEST(NEditorCheckUtils, PassesAllLevelsOfTheGame) {
    LoadBoardTables();
    for (const auto& name : files::List("assets/Levels")) {
        if (!name.ends_with(".json")) continue;
        const auto data = Data::Parse(*files::Read("assets/Levels/" + name), name);
        EXPECT_EQ(Check(*data), "") << name;
    }
}

TEST(NEditorCheckUtils, FindsOneFaultAfterTheOther) {
    // All faults are there from the start, and each step mends just the one reported last. So the
    // test also fixes the order of the checks.
    auto data = DrawPage({"ABABAB", "BABABA", "AB..AB", "BA..BA"});
    Put(data, {0, 0}, GIFT_BOX1);
    data.magicBoxCreator = Data::CreatorData{{{BOMB, 0}}};
    data.creators = {{{{NORMAL_A, 1}}, {}, {}, 0, CreatorType::Special}};
    data.genPositions = {{0, 3, 0}};
    Put(data, {2, 0}, ICEBERG);
    Put(data, {3, 1}, SAND_L1);
    data.targets = {{NLvTarget::JAM, 5}};
    data.ropeList = {{7, 1, {{4, 0}, {4, 1}}}};
    data.hintSort = "126";

    EXPECT_EQ(Check(data), "神秘礼盒掉落权重配置不正确,全是0");
    data.magicBoxCreator->elements[0].v = 1;
    EXPECT_EQ(Check(data), "某个特殊掉落点的掉落的特殊元素数量不在0到3之间");
    data.creators[0].elements.push_back({LINE_H, 1});
    EXPECT_EQ(Check(data), "制冰机下面有沙地或者地毯");
    // This relies on the sand having been put last, in a layer of its own.
    data.layers.pop_back();  // the sand
    EXPECT_EQ(Check(data), "目标中有地毯但是盘面上却没有地毯或者地毯包");
    Put(data, {5, 3}, JAM_BAG1);
    EXPECT_EQ(Check(data), "第7根绳子绳头数量不为1");
    Put(data, {4, 0}, ROPE_HEAD1);
    EXPECT_EQ(Check(data), "保存关卡失败，合成道具优先级配置错误");
    data.hintSort = "1236";
    EXPECT_EQ(Check(data), "");
}

TEST(NEditorCheckUtils, SpecialGeneratorsDropOneToThreeSpecials) {
    auto data = DrawPage({"AB"});
    // COLOR_ERASE has weight 0 and is not counted, so there are three specials; with weight 1 it
    // is the fourth.
    data.creators = {{{{LINE_H, 1}, {LINE_V, 1}, {BOMB, 1}, {COLOR_ERASE, 0}}, {}, {}, 0, CreatorType::Special}};
    data.genPositions = {{0, 0, 0}};
    EXPECT_TRUE(CheckSpecialCreator(data));
    data.creators[0].elements[3].v = 1;
    EXPECT_FALSE(CheckSpecialCreator(data));
}

TEST(NEditorCheckUtils, KnowsTheOrdersOfHints) {
    for (const char* order : {"", "1236", "62154"}) EXPECT_TRUE(CheckHintSort(order)) << order;
    // The cases fit two sets, 1, 2, 3, 6 and 1, 2, 4, 5, 6. So "1246" lacks the 5, and "12365"
    // mixes both.
    for (const char* order : {"126", "1226", "1246", "12365", "1345", "126x"})
        EXPECT_FALSE(CheckHintSort(order)) << order;
}
