/*
 * Fills the level editor's menus from fixed tables: what can be put on the board, on which layer,
 * and which goals a level can have. An entry holds a Chinese label, an English text and the value
 * the choice stands for; where one value serves several entries, a string after the flag tells
 * them apart. The builders of NEditorUIBuilder read no state and return a fresh list at each call,
 * while EditorMenus and EditorTargetMenu fill their members when they are constructed. Names and
 * texts often disagree, so check the texts before picking a value.
 */
#include "devtools/editor/EditorMenus.h"
#include "match3/model/NEraseDefine.h"

namespace NMatch3Editor {

using enum NElementName;

// Groups and their palettes -----------------------------------------------------------------------------------------

GuiList<Editor_Element_Group> NEditorUIBuilder::BuildObjectMenu() {
    using G = Editor_Element_Group;
    // Some group names say something else than their texts: RainBowCake is the towel box, JamBag
    // the carpet bags, Shell the flower pots, Statue the diamonds and Hat the vending machine.
    return {{"格子", "cell", G::Cell},
            {"普通元素", "normal pieces", G::Normal},
            {"合成元素", "specials", G::Booster},
            {"能量炸弹", "energy bombs", G::EnergyBomb},
            {"收集品", "collectibles", G::Collection},
            {"石头", "stones", G::Stone},
            {"钻石", "diamonds", G::Statue},
            {"灯泡", "bulbs", G::Bulb},
            {"汉诺塔", "towers of Hanoi", G::Hanoi},
            {"毛巾盒", "towel box", G::RainBowCake},
            {"道具礼盒", "gift boxes", G::GiftBox},
            {"地毯包", "carpet bags", G::JamBag},
            {"珠宝盒", "jewellery boxes", G::JewelryBox},
            {"花盆", "flower pots", G::Shell},
            {"彩色木板", "coloured planks", G::ColorBox},
            {"扩散沙地罐子", "jars of spreading sand", G::SpreadSandJar},
            {"蛋糕盘", "cake plates", G::Dish},
            {"地鼠", "moles", G::MouseHole},
            {"包装礼盒", "parcels", G::PackingBox},
            {"电话", "phones", G::Phone},
            {"其他", "others", G::Other},
            {"随机颜色", "random colours", G::LimitRandomNormal},
            {"拳套", "boxing gloves", G::Ruler},
            {"椰子", "coconuts", G::Conch},
            {"瓷砖箱", "tile boxes", G::Bush},
            {"冰雕", "ice sculptures", G::Sculpture},
            {"永生花 ", "preserved flowers", G::JAR},
            {"贩卖机", "vending machine", G::Hat},
            {"保险箱 ", "safe", G::StrongBox},
            {"汽水柜", "soda cabinet", G::Cupboard},
            {"洗手液", "hand soap", G::purpleFlower},
            {"玩偶箱", "toy box", G::ToyBox},
            {"鱼罐头", "fish cans", G::FishCan},
            {"灯链", "chain of lamps", G::LampChain},
            {"烟花盒", "firework box", G::CandleBox}};
}

// NULL_, AIR and EMPTY are three kinds of nothing: no cell at all, a gap that pieces fall through,
// and a real cell that holds no piece. In other palettes EMPTY stands for deleting or for no
// colour, and NULL_ for removing a wall, so a choice can only be read together with its palette.
ElementList NEditorUIBuilder::BuildObjectCellMenu() {
    return {{"挖空", "no cell", NULL_},
            {"穿透", "no cell, but pieces fall through", AIR},
            {"没元素", "a cell without a piece", EMPTY},
            {"随机", "any piece", RANDOM}};
}

// The letters A to F run blue, yellow, white, green, red, purple. The numbers 1 to 6 in
// BuildObjectColorMenu and BuildRopeMenu follow the same order: NORMAL_D, colour 4 and rope head
// "4" are all green. A new pairing here has to be carried over to them.
ElementList NEditorUIBuilder::BuildObjectNormalMenu() {
    // The balloon is PAW; the element named BALLOON is the cement of BuildObjectOtherMenu.
    return {{"蓝色A", "blue", NORMAL_A},
            {"黄色B", "yellow", NORMAL_B},
            {"白色C", "white", NORMAL_C},
            {"绿色D", "green", NORMAL_D},
            {"红色E", "red", NORMAL_E},
            {"紫色F", "purple", NORMAL_F},
            {"自爆炸弹", "bomb that goes off by itself", MATCH_BOMB},
            {"气球", "balloon", PAW}};
}

// Row and column clearers are two elements here, LINE_H and LINE_V, but BuildBoosterTarget offers
// the single goal LINE_ERASE for them. SQUARE_ERASE is what the texts call the plane.
ElementList NEditorUIBuilder::BuildObjectBoosterMenu() {
    return {{"横消", "clears a row", LINE_H},
            {"纵消", "clears a column", LINE_V},
            {"炸弹", "bomb", BOMB},
            {"同色消", "clears a colour", COLOR_ERASE},
            {"田字消", "plane", SQUARE_ERASE}};
}

// The letters mean the same colours as for the normal pieces, so ENERGYBOMB_E is red like
// NORMAL_E.
ElementList NEditorUIBuilder::BuildObjectEnergyBombMenu() {
    return {{"蓝色炸弹", "blue bomb", ENERGYBOMB_A},  {"黄色炸弹", "yellow bomb", ENERGYBOMB_B},
            {"白色炸弹", "white bomb", ENERGYBOMB_C}, {"绿色炸弹", "green bomb", ENERGYBOMB_D},
            {"红色炸弹", "red bomb", ENERGYBOMB_E},   {"紫色炸弹", "purple bomb", ENERGYBOMB_F}};
}

// In the generator names the first digit is the collectible and the last one the hits:
// COLLECTION2_GEN1 makes collectible 2 after 1 hit. The labels keep that order, here "2-1".
ElementList NEditorUIBuilder::BuildObjectCollectionMenu() {
    return {{"收集品1", "collectible 1", COLLECTION1},
            {"收集品2", "collectible 2", COLLECTION2},
            {"收集品3", "collectible 3", COLLECTION3},
            {"生成1-1", "makes collectible 1, after 1 hit", COLLECTION1_GEN1},
            {"生成1-2", "makes collectible 1, after 2 hits", COLLECTION1_GEN2},
            {"生成2-1", "makes collectible 2, after 1 hit", COLLECTION2_GEN1},
            {"生成2-2", "makes collectible 2, after 2 hits", COLLECTION2_GEN2},
            {"生成3-1", "makes collectible 3, after 1 hit", COLLECTION3_GEN1},
            {"生成3-2", "makes collectible 3, after 2 hits", COLLECTION3_GEN2}};
}

ElementList NEditorUIBuilder::BuildObjectStoneMenu() {
    return {{"石头1", "stone, 1 hit", STONE_L1}, {"石头2", "stone, 2 hits", STONE_L2}};
}

// Diamonds are STATUE, while the element DIAMOND is the spoon of BuildObjectOtherMenu. The goals
// cross over in the same way, with T::STATUE for diamonds and T::DIAMOND for spoons.
ElementList NEditorUIBuilder::BuildObjectStatueMenu() {
    return {{"钻石1", "diamond, 1 hit", STATUE_1},
            {"钻石2", "diamond, 2 hits", STATUE_2},
            {"钻石3", "diamond, 3 hits", STATUE_3}};
}

ElementList NEditorUIBuilder::BuildObjectBulbMenu() {
    return {{"灯泡1", "bulb, 1 hit", BULB_1}, {"灯泡2", "bulb, 2 hits", BULB_2}};
}

// The number counts the rings of the tower, not hits as in the palettes around it.
ElementList NEditorUIBuilder::BuildObjectHanoiMenu() {
    return {{"汉诺塔1", "tower of Hanoi, 1 ring", HANOI_L1},
            {"汉诺塔2", "tower of Hanoi, 2 rings", HANOI_L2},
            {"汉诺塔3", "tower of Hanoi, 3 rings", HANOI_L3}};
}

// "None" comes first, so a colour's position equals its number in BuildObjectColorMenu: NORMAL_A
// at 1 is blue, NORMAL_F at 6 is purple. The EditorMenus constructor builds this list once and
// passes it on with a count of 6.
ElementList NEditorUIBuilder::BuildObjectRainbowCakeMenu() {
    return {{"无", "none", EMPTY},       {"蓝色", "blue", NORMAL_A},  {"黄色", "yellow", NORMAL_B},
            {"白色", "white", NORMAL_C}, {"绿色", "green", NORMAL_D}, {"红色", "red", NORMAL_E},
            {"紫色", "purple", NORMAL_F}};
}

// These are the boxes as pieces on the board. DropMenu::MagicBox has the same English name but is
// a separate choice, and WeightMenu::GiftBox is about where the gifts are put.
ElementList NEditorUIBuilder::BuildObjectGiftBoxMenu() {
    return {{"礼盒1", "gift box, 1 hit", GIFT_BOX1},
            {"礼盒2", "gift box, 2 hits", GIFT_BOX2},
            {"礼盒3", "gift box, 3 hits", GIFT_BOX3}};
}

// JAM stands for carpet throughout: the sand layer's JAM is the carpet, and so is the goal T::JAM.
ElementList NEditorUIBuilder::BuildObjectJamBagMenu() {
    return {{"地毯包1", "carpet bag, 1 hit", JAM_BAG1},
            {"地毯包2", "carpet bag, 2 hits", JAM_BAG2},
            {"地毯包3", "carpet bag, 3 hits", JAM_BAG3}};
}

// Pieces without a group of their own. TIRE has no number but is the one-hit ring, and TIRE_L2
// takes two hits.
ElementList NEditorUIBuilder::BuildObjectOtherMenu() {
    return {{"勺子", "spoon", DIAMOND},
            {"游泳圈1", "swim ring, 1 hit", TIRE},
            {"游泳圈2", "swim ring, 2 hits", TIRE_L2},
            {"水泥", "cement", BALLOON},
            {"易拉罐", "can", BALL},
            {"金币", "coin", COIN},
            {"商券", "coupon", GEM},
            {"面包机", "toaster", BREAD_MACHINE},
            {"制冰机", "ice machine", ICEBERG},
            {"泡泡机", "bubble machine", BUBBLE_MACHINE}};
}

// This palette brings its own delete entry, as do the flower pots and coloured planks; the stones,
// diamonds and bulbs have none. It uses EMPTY, the value that BuildObjectCellMenu offers as a cell
// without a piece.
ElementList NEditorUIBuilder::BuildObjectJewelryBoxMenu() {
    return {{"珠宝盒1", "jewellery box, 1 hit", JEWELRY_BOX1},
            {"珠宝盒2", "jewellery box, 2 hits", JEWELRY_BOX2},
            {"删除", "delete", EMPTY}};
}

ElementList NEditorUIBuilder::BuildObjectShellMenu() {
    return {{"花盆1层", "flower pot, 1 hit", SHELL1},
            {"花盆2层", "flower pot, 2 hits", SHELL2},
            {"花盆3层", "flower pot, 3 hits", SHELL3},
            {"删除", "delete", EMPTY}};
}

// Coloured planks are chosen among the pieces, plain ones through _woodLayerMenu. Their goals are
// separate too, T::COLOR_WOOD and T::WOOD.
ElementList NEditorUIBuilder::BuildObjectColorBoxMenu() {
    return {{"彩色木板1层", "coloured plank, 1 hit", COLOR_BOX1},
            {"彩色木板2层", "coloured plank, 2 hits", COLOR_BOX2},
            {"彩色木板3层", "coloured plank, 3 hits", COLOR_BOX3},
            {"删除", "delete", EMPTY}};
}

// This is the jar; the sand itself is SPREAD_SAND in _sandLayerMenu.
ElementList NEditorUIBuilder::BuildObjectSpreadSandJarMenu() {
    return {{"扩散沙地罐子1层", "jar of spreading sand, 1 hit", SPREAD_SAND_JAR1},
            {"扩散沙地罐子2层", "jar of spreading sand, 2 hits", SPREAD_SAND_JAR2}};
}

// The goal for this piece goes by another name, T::PLANT.
ElementList NEditorUIBuilder::BuildObjectDishMenu() { return {{"蛋糕盘", "cake plate", DISH}}; }

ElementList NEditorUIBuilder::BuildObjectBushMenu() {
    return {{"瓷砖箱1层", "tile box, 1 hit", BUSH1},
            {"瓷砖箱2层", "tile box, 2 hits", BUSH2},
            {"瓷砖箱3层", "tile box, 3 hits", BUSH3},
            {"瓷砖箱4层", "tile box, 4 hits", BUSH4},
            {"瓷砖箱5层", "tile box, 5 hits", BUSH5}};
}

ElementList NEditorUIBuilder::BuildObjectSculptureMenu() {
    return {{"冰雕1层", "ice sculpture, 1 hit", SCULPTURE1},
            {"冰雕2层", "ice sculpture, 2 hits", SCULPTURE2},
            {"冰雕3层", "ice sculpture, 3 hits", SCULPTURE3}};
}

ElementList NEditorUIBuilder::BuildObjectConchMenu() {
    return {{"椰子1层", "coconut, 1 hit", CONCH1},
            {"椰子2层", "coconut, 2 hits", CONCH2},
            {"椰子3层", "coconut, 3 hits", CONCH3}};
}

// The single entry is the two-hit form. The cupboard and hand soap palettes below also offer just
// the value ending in 2, though their texts give no number of hits.
ElementList NEditorUIBuilder::BuildJarObjectMenu() { return {{"永生花2层", "preserved flower, 2 hits", JAR_2}}; }
ElementList NEditorUIBuilder::BuildStrongBoxMenu() { return {{"保险箱", "safe", STRONGBOX}}; }
ElementList NEditorUIBuilder::BuildHatObjectMenu() { return {{"贩卖机", "vending machine", HAT}}; }
ElementList NEditorUIBuilder::BuildCupboardObjectMenu() { return {{"汽水柜", "soda cabinet", CUPBOARD_2}}; }
ElementList NEditorUIBuilder::PurpleFlowerObjectMenu() { return {{"洗手液 ", "hand soap", PURPLE_FLOWER_2}}; }
// The label without a number is the five-hit box, and the 2 in the other label is its hits, not
// its position.
ElementList NEditorUIBuilder::BuildToyBoxMenu() {
    return {{"玩偶箱", "toy box, 5 hits", TOYBOX5}, {"玩偶箱2", "toy box, 2 hits", TOYBOX2}};
}
ElementList NEditorUIBuilder::BuildCandleBoxMenu() { return {{"烟花盒", "firework box", CANDLE_BOX}}; }

ElementList NEditorUIBuilder::BuildFishCanMenu() {
    return {{"鱼罐头1", "fish can, 1 hit", FISHCAN1}, {"鱼罐头2", "fish can, 2 hits", FISHCAN2}};
}

// Other layers ------------------------------------------------------------------------------------------------------

ElementList NEditorUIBuilder::BuildButterMenu() { return {{"黄油", "butter", BUTTER}, {"删除", "delete", EMPTY}}; }

ElementList NEditorUIBuilder::BuildCirrusMenu() {
    return {{"藤蔓1", "vine, 1 hit", CIRRUS_L1},
            {"藤蔓2", "vine, 2 hits", CIRRUS_L2},
            {"藤蔓3", "vine, 3 hits", CIRRUS_L3},
            {"删除", "delete", EMPTY}};
}

// ICE is honey here. What the texts call ice is JELLY, in _jellyLayerMenu and in the goal
// T::JELLY.
ElementList NEditorUIBuilder::BuildIceMenu() {
    return {{"蜂蜜1层", "honey, 1 hit", ICE_1}, {"蜂蜜2层", "honey, 2 hits", ICE_2}, {"删除", "delete", EMPTY}};
}

ElementList NEditorUIBuilder::BuildBubbleMenu() { return {{"泡泡", "bubble", BUBBLE}, {"删除", "delete", EMPTY}}; }

// Both sides of the flap are the element FLAP, and only the string tells them apart. It is matched
// as text, so "True" and "False" keep their capitals. The false before it is the flag, which must
// be written out to reach the string's place.
ElementList NEditorUIBuilder::BuildFlapMenu() {
    return {{"翻板正面", "flap that covers its cell", FLAP, false, "True"},
            {"翻板反面", "flap that is folded away", FLAP, false, "False"},
            {"删除", "delete", EMPTY}};
}

// Removing uses NULL_ here, unlike the other palettes, which delete with EMPTY.
ElementList NEditorUIBuilder::BuidObjectBambooMenu() {
    return {{"细墙+", "add a thin wall", BAMBOO_H}, {"细墙-", "remove a thin wall", NULL_}};
}

// For a head the element gives the hits and the string the colour: ROPE_HEAD2 with "2" is a yellow
// head that takes two hits. The body carries no string. For EMPTY the string is no colour but the
// reach: without one a single rope goes, with "1" all of them.
ElementList NEditorUIBuilder::BuildRopeMenu() {
    return {{"蓝色绳头1", "blue head, 1 hit", ROPE_HEAD1, false, "1"},
            {"黄色绳头1", "yellow head, 1 hit", ROPE_HEAD1, false, "2"},
            {"白色绳头1", "white head, 1 hit", ROPE_HEAD1, false, "3"},
            {"绿色绳头1", "green head, 1 hit", ROPE_HEAD1, false, "4"},
            {"红色绳头1", "red head, 1 hit", ROPE_HEAD1, false, "5"},
            {"紫色绳头1", "purple head, 1 hit", ROPE_HEAD1, false, "6"},
            {"绳身", "rope", ROPE_BODY},
            {"蓝色绳头2", "blue head, 2 hits", ROPE_HEAD2, false, "1"},
            {"黄色绳头2", "yellow head, 2 hits", ROPE_HEAD2, false, "2"},
            {"白色绳头2", "white head, 2 hits", ROPE_HEAD2, false, "3"},
            {"绿色绳头2", "green head, 2 hits", ROPE_HEAD2, false, "4"},
            {"红色绳头2", "red head, 2 hits", ROPE_HEAD2, false, "5"},
            {"紫色绳头2", "purple head, 2 hits", ROPE_HEAD2, false, "6"},
            {"当前绳子删除", "delete this rope", EMPTY},
            {"所有绳子删除", "delete all ropes", EMPTY, false, "1"}};
}

// The strings "1" to "5" repeat the hits, and "6" to "10" are actions. Reading the element alone
// isn't enough: linking to the right and unlinking from the left share BUTTON_CHAIN_CONNECTION_H,
// and deleting the whole chain shares BUTTON_CHAIN_1 with the one-hit button. By the texts, a link
// made from a cell to its right neighbour is cut again from that neighbour.
ElementList NEditorUIBuilder::BuildButtonChainMenue() {
    return {{"纽扣1层", "button, 1 hit", BUTTON_CHAIN_1, false, "1"},
            {"纽扣2层", "button, 2 hits", BUTTON_CHAIN_2, false, "2"},
            {"纽扣3层", "button, 3 hits", BUTTON_CHAIN_3, false, "3"},
            {"纽扣4层", "button, 4 hits", BUTTON_CHAIN_4, false, "4"},
            {"纽扣5层", "button, 5 hits", BUTTON_CHAIN_5, false, "5"},
            {"横向链接", "link to the right", BUTTON_CHAIN_CONNECTION_H, false, "6"},
            {"纵向链接", "link upwards", BUTTON_CHAIN_CONNECTION_V, false, "7"},
            {"横向删除", "unlink from the left", BUTTON_CHAIN_CONNECTION_H, false, "8"},
            {"纵向删除", "unlink from below", BUTTON_CHAIN_CONNECTION_V, false, "9"},
            {"整条删除", "delete the whole chain", BUTTON_CHAIN_1, false, "10"},
            {"删除", "delete", EMPTY}};
}

// All entries but the last have the same element, so the string alone decides. It takes over the
// button chain's numbers, "6" to "10" for the same actions; "2" to "5" are left out because there
// is one kind of lamp.
ElementList NEditorUIBuilder::BuildLampChainMenue() {
    return {{"灯链", "lamp", LAMP_CHAIN_2, false, "1"},
            {"横向链接", "link to the right", LAMP_CHAIN_2, false, "6"},
            {"纵向链接", "link upwards", LAMP_CHAIN_2, false, "7"},
            {"横向删除", "unlink from the left", LAMP_CHAIN_2, false, "8"},
            {"纵向删除", "unlink from below", LAMP_CHAIN_2, false, "9"},
            {"整条删除", "delete the whole chain", LAMP_CHAIN_2, false, "10"},
            {"删除", "delete", EMPTY}};
}

// Tools -------------------------------------------------------------------------------------------------------------

GuiList<PhoneMenu> NEditorUIBuilder::BuildPhoneMenu() {
    return {{"指定", "place", PhoneMenu::Set}, {"删除", "delete", PhoneMenu::Remove}};
}

// The direction is no part of this choice; it comes from the separate list of BuildRulerDirMenu.
GuiList<RulerMenu> NEditorUIBuilder::BuildRulerMenu() {
    return {{"指", "place", RulerMenu::Set}, {"删", "delete", RulerMenu::Remove}};
}

GuiList<RulerDirMenu> NEditorUIBuilder::BuildRulerDirMenu() {
    return {{"左", "left", RulerDirMenu::Left},
            {"右", "right", RulerDirMenu::Right},
            {"上", "up", RulerDirMenu::Top},
            {"下", "down", RulerDirMenu::Bottom}};
}

// The values are names in text form, not NElementName, and even "EMPTY" is a string. The compiler
// can't catch a misspelt one, and renaming an element doesn't change it here.
GuiList<std::string> NEditorUIBuilder::BuildPackingBoxMenu() {
    return {{"包装礼盒", "parcel, 1 hit", "PACKING_BOX_CENTER1"},
            {"包装礼盒2", "parcel, 2 hits", "PACKING_BOX_CENTER2"},
            {"删除", "delete", "EMPTY"}};
}

// The numbers start at 1, so they are one more than the position: green is 4 at position 3. The
// flag is set for blue alone.
GuiList<int> NEditorUIBuilder::BuildObjectColorMenu() {
    return {{"蓝色", "blue", 1, true}, {"黄色", "yellow", 2}, {"白色", "white", 3},
            {"绿色", "green", 4},      {"红色", "red", 5},    {"紫色", "purple", 6}};
}

// Goals -------------------------------------------------------------------------------------------------------------

TargetList NEditorUIBuilder::BuildNormalTarget() {
    using T = NLvTarget;
    // T picks the goal; a bare NORMAL_A would be the element of that name. Blue and yellow have
    // the flag set and "10" as their string, the others neither.
    return {{"蓝色", "blue", T::NORMAL_A, true, "10"},
            {"黄色", "yellow", T::NORMAL_B, true, "10"},
            {"白色", "white", T::NORMAL_C},
            {"绿色", "green", T::NORMAL_D},
            {"红色", "red", T::NORMAL_E},
            {"紫色", "purple", T::NORMAL_F},
            {"自爆炸弹", "bomb that goes off by itself", T::MATCH_BOMB}};
}

// Preserved flowers are among the counted goals.
TargetList NEditorUIBuilder::BuildSpecialTarget() {
    using T = NLvTarget;
    // No entry here carries a flag or a string. FLOWER_GROUND is the hand soap itself, while the
    // bottle is PURPLE_FLOWER in BuildSpecificCountTarget, so the two must not be swapped.
    return {{"洗手液", "hand soap", T::FLOWER_GROUND},
            {"沙地", "sand", T::SAND},
            {"扩散沙地", "spreading sand", T::SPREAD_SAND},
            {"勺子", "spoon", T::DIAMOND},
            {"地毯", "carpet", T::JAM},
            {"水泥", "cement", T::BALLOON},
            {"金币", "coin", T::COIN},
            {"商券", "coupon", T::GEM},
            {"游泳圈", "swim ring", T::TIRE},
            {"灯泡", "bulb", T::BULB},
            {"蛋糕盘", "cake plate", T::PLANT},
            {"毛巾", "towel", T::TOWEL},
            {"珠宝盒", "jewellery box", T::JEWELRY_BOX},
            {"绳子头", "head of a rope", T::ROPE_HEAD},
            {"藤蔓", "vine", T::CIRRUS},
            {"木板", "plank", T::WOOD},
            {"彩色木板", "coloured plank", T::COLOR_WOOD},
            {"纽扣", "button", T::BUTTON_CHAIN},
            {"包装礼盒", "parcel", T::PACKING_BOX},
            {"电话", "phone", T::PHONE},
            {"保险箱", "safe", T::STRONGBOX},
            {"焦糖", "caramel", T::BUTTER},
            {"汽水柜", "soda cabinet", T::CUPBOARD},
            {"拳套", "boxing glove", T::RULER},
            {"冰雕", "ice sculpture", T::SCULPTURE},
            {"玩偶箱", "toy box", T::TOYBOX},
            {"灯链", "chain of lamps", T::LAMP_CHAIN},
            {"烟花盒", "firework box", T::CANDLE_BOX_CANDLE}};
}

// Every goal here carries a string: "auto" for all but the moles, which have the number "10". Code
// that reads these strings has to expect both a word and a number.
TargetList NEditorUIBuilder::BuildSpecificCountTarget() {
    using T = NLvTarget;
    return {{"气球", "balloon", T::PAW, false, "auto"},
            {"泡泡", "bubble", T::BUBBLE, false, "auto"},
            {"汉诺", "tower of Hanoi", T::HANOI, false, "auto"},
            {"冰块", "ice", T::JELLY, false, "auto"},
            {"石头", "stone", T::STONE, false, "auto"},
            {"易拉罐", "can", T::BALL, false, "auto"},
            {"永生花", "preserved flower", T::JAR, false, "auto"},
            {"地鼠", "mole", T::MOUSE, false, "10"},
            {"瓷砖箱", "tile box", T::BUSH, false, "auto"},
            {"洗手液瓶", "bottle of hand soap", T::PURPLE_FLOWER, false, "auto"},
            {"钻石", "diamond", T::STATUE, false, "auto"},
            {"鱼罐头", "fish can", T::FISHCAN, false, "auto"}};
}

// The flag is set for the line and bomb goals. Neither they nor the others have a string.
TargetList NEditorUIBuilder::BuildBoosterTarget() {
    using T = NLvTarget;
    return {{"横竖消", "clears a line", T::LINE_ERASE, true},
            {"炸弹", "bomb", T::BOMB, true},
            {"田字消", "plane", T::SQUARE_ERASE},
            {"同色消", "clears a colour", T::COLOR_ERASE}};
}

// The lists are built once, and none depends on another, so the order of the members doesn't
// matter.
EditorTargetMenu::EditorTargetMenu()
    : normalTargets(NEditorUIBuilder::BuildNormalTarget()),
      specialTarget(NEditorUIBuilder::BuildSpecialTarget()),
      specificCountTarget(NEditorUIBuilder::BuildSpecificCountTarget()),
      boosterTarget(NEditorUIBuilder::BuildBoosterTarget()) {}

// The window's own menus --------------------------------------------------------------------------------------------

EditorMenus::EditorMenus() : _objectRainbowCakeMenus(6, NEditorUIBuilder::BuildObjectRainbowCakeMenu()) {
    // Each of these calls assigns its own members and reads none of the others, so their order is
    // free. The palettes of single layers are missing here because InitLayerMenu fills them.
    InitMainMenu();
    InitDropMenu();
    InitLayerMenu();
    InitCreatorMenu();
    InitBooster();
}

void EditorMenus::InitMainMenu() {
    _mainMenu = {{"基础", "basics", Editor::Basic},
                 {"掉落", "drops", Editor::Drops},
                 {"机制", "mechanisms", Editor::Machanism},
                 {"AI测试", "test by players of all kinds", Editor::AI}};
}

// GenPos is a choice of its own beside Gen and RemoveGen in _otherLayerMenu, which add and remove
// generators.
void EditorMenus::InitDropMenu() {
    _dropMenu = {{"生成点", "generators", DropMenu::GenPos}, {"神秘礼盒", "gift boxes", DropMenu::MagicBox}};
}

// The flag is set for the default kind alone.
void EditorMenus::InitCreatorMenu() {
    _creatorMenu = {{"默认", "default", CreatorType::Default, true},
                    {"特殊", "special", CreatorType::Special},
                    {"限量", "limited", CreatorType::LimitCount}};
}

void EditorMenus::InitLayerMenu() {
    using L = Editor_Layer;
    // L::Jelly is ice, L::Ice honey and L::Butter caramel, though BuildButterMenu calls the same
    // thing butter.
    _layerMenu = {{"元素", "pieces", L::Object},      {"沙地", "sand", L::Sand},
                  {"藤蔓", "vines", L::Cirrus},       {"冰块", "ice", L::Jelly},
                  {"蜂蜜", "honey", L::Ice},          {"木板", "planks", L::Wood},
                  {"泡泡", "bubbles", L::Bubble},     {"焦糖", "caramel", L::Butter},
                  {"翻板", "flaps", L::Flap},         {"绳子", "ropes", L::Rope},
                  {"传送门", "portals", L::WormHole}, {"权重", "weights", L::Weight},
                  {"纽扣", "buttons", L::Button},     {"竹竿", "walls of bamboo", L::Bamboo},
                  {"其它", "others", L::Other}};
    // The constructor doesn't call these, so without them the five palettes would stay empty.
    // Vines, honey, bubbles, flaps, ropes, buttons and bamboo have builders in NEditorUIBuilder
    // instead.
    InitSandLayerMenu();
    InitJellyLayerMenu();
    InitWoodLayerMenu();
    InitWeightLayerMenu();
    InitOtherLayerMenu();
}

// Two entries concern planes and are easily mixed up: Cell is where they fly, Plane_Target what
// they want most.
void EditorMenus::InitWeightLayerMenu() {
    _weightLayerMenu = {{"预埋道具", "where boosters of the player appear", WeightMenu::Booster},
                        {"田字消权重", "where planes fly", WeightMenu::Cell},
                        {"掉落物生成", "where collectibles fall in", WeightMenu::Collection},
                        {"道具礼盒", "where gift boxes put their gifts", WeightMenu::GiftBox},
                        {"引导格子", "cells of a lesson", WeightMenu::Intro},
                        {"小飞机目标", "what planes want most", WeightMenu::Plane_Target},
                        {"贩卖机", "where vending machines put their pieces", WeightMenu::Hat}};
}

// Generators, entries and exits of collectibles come in pairs of add and remove. The four
// directions of falling share one removal, O::Remove, which brings back the usual fall whichever
// was set.
void EditorMenus::InitOtherLayerMenu() {
    using O = Editor_Other_Layer;
    _otherLayerMenu = {{"生成点+", "add a generator", O::Gen},
                       {"生成点-", "remove a generator", O::RemoveGen},
                       {"收集生成+", "collectibles fall in here", O::CollectionGen},
                       {"收集生成-", "no collectibles fall in here", O::RemoveCollectionGen},
                       {"收集点+", "collectibles leave here", O::CollectPoint},
                       {"收集点-", "no collectibles leave here", O::RemoveCollectPoint},
                       {"气浪上", "pieces fall up", O::Top},
                       {"气浪下", "pieces fall down", O::Bottom},
                       {"气浪左", "pieces fall to the left", O::Left},
                       {"气浪右", "pieces fall to the right", O::Right},
                       {"删除气浪", "pieces fall as usual", O::Remove}};
}

// Sand, carpet and spreading sand share this palette and its one delete entry.
void EditorMenus::InitSandLayerMenu() {
    _sandLayerMenu = {{"沙地1", "sand, 1 hit", SAND_L1},           {"沙地2", "sand, 2 hits", SAND_L2},
                      {"沙地3", "sand, 3 hits", SAND_L3},          {"地毯", "carpet", JAM},
                      {"扩散沙地", "spreading sand", SPREAD_SAND}, {"删除", "delete", EMPTY}};
}

void EditorMenus::InitJellyLayerMenu() {
    _jellyLayerMenu = {{"冰块1", "ice, 1 hit", JELLY_L1},
                       {"冰块2", "ice, 2 hits", JELLY_L2},
                       {"冰块3", "ice, 3 hits", JELLY_L3},
                       {"删除", "delete", EMPTY}};
}

// Planks go up to four hits, one more than sand and ice.
void EditorMenus::InitWoodLayerMenu() {
    _woodLayerMenu = {{"木板1层", "plank, 1 hit", WOOD_1},
                      {"木板2层", "plank, 2 hits", WOOD_2},
                      {"木板3层", "plank, 3 hits", WOOD_3},
                      {"木板4层", "plank, 4 hits", WOOD_4},
                      {"删除", "delete", EMPTY}};
}

// Sets up fifteen counts, five boosters for each of three sources, all as the text "0" rather than
// a number.
void EditorMenus::InitBooster() {
    // Emptying the map first means that a repeated call leaves no keys or counts from before.
    levelItemsMap = {};
    // The Chinese names are the keys, so readers must use the same characters. The column clearer
    // is "竖消" here but "纵消" in BuildObjectBoosterMenu, so that palette's label doesn't lead to
    // this entry.
    for (const auto source : {NEraseDefine::BOUGHT_BOOSTER, NEraseDefine::FESTIVAL_BOOSTER, NEraseDefine::RV_BOOSTER})
        for (const char* booster : {"同色消", "横消", "竖消", "炸弹", "田字消"}) levelItemsMap[source][booster] = "0";
}

}  // namespace NMatch3Editor
