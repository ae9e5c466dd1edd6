/*
 * Holds the settings of the generators, drop limits and gift box, and converts them between the
 * text of the editor's page and the data of a level. The Build functions supply the menus with
 * their starting weights. ToData and Of convert one generator in either direction, and SaveDrops
 * and LoadDrops do the same for the whole page. Weights are matched by element but recycled drops
 * by label, and generators are known by their position in the list, so that order must not change.
 */
#include "devtools/editor/EditorDrops.h"

#include "devtools/editor/EditorError.h"
#include "engine/base/Text.h"
#include "match3/model/NEraseDefine.h"

namespace NMatch3Editor {

using enum NElementName;

// What can be chosen --------------------------------------------------------------------------------------------------

std::vector<DropCfgItem> NEditorUIBuilder::BuildDropCfg() {
    // Only the six plain pieces name a starting weight; the rest take the default of DropCfgItem.
    // Labels must differ within a menu, because GetDropElementName takes the first entry that
    // matches.
    return {{"蓝色", "blue", NORMAL_A, "1"},
            {"黄色", "yellow", NORMAL_B, "1"},
            {"白色", "white", NORMAL_C, "1"},
            {"绿色", "green", NORMAL_D, "1"},
            {"红色", "red", NORMAL_E, "1"},
            {"紫色", "purple", NORMAL_F, "1"},
            {"自爆炸弹", "bomb that goes off by itself", MATCH_BOMB},
            {"气球", "balloon", PAW},
            {"蓝炸弹", "blue bomb", ENERGYBOMB_A},
            {"黄炸弹", "yellow bomb", ENERGYBOMB_B},
            {"白炸弹", "white bomb", ENERGYBOMB_C},
            {"绿炸弹", "green bomb", ENERGYBOMB_D},
            {"红炸弹", "red bomb", ENERGYBOMB_E},
            {"紫炸弹", "purple bomb", ENERGYBOMB_F},
            {"横消", "clears a row", LINE_H},
            {"竖消", "clears a column", LINE_V},
            {"炸弹", "bomb", BOMB},
            {"同色消", "clears a colour", COLOR_ERASE},
            {"田字消", "plane", SQUARE_ERASE},
            {"金币", "coin", COIN},
            {"商券", "coupon", GEM},
            {"冰块", "honey, 1 hit", ICE_1},
            {"石头1", "stone, 1 hit", STONE_L1},
            {"石头2", "stone, 2 hits", STONE_L2},
            {"汉诺塔1", "tower of Hanoi, 1 ring", HANOI_L1},
            {"汉诺塔2", "tower of Hanoi, 2 rings", HANOI_L2},
            {"汉诺塔3", "tower of Hanoi, 3 rings", HANOI_L3},
            {"冰块1(概率)", "how often a piece falls in with ice, 1 hit", JELLY_L1},
            {"冰块2(概率)", "how often a piece falls in with ice, 2 hits", JELLY_L2},
            {"冰块3(概率)", "how often a piece falls in with ice, 3 hits", JELLY_L3},
            {"地毯包1", "carpet bag, 1 hit", JAM_BAG1},
            {"地毯包2", "carpet bag, 2 hits", JAM_BAG2},
            {"地毯包3", "carpet bag, 3 hits", JAM_BAG3},
            {"易拉罐", "can", BALL},
            {"洗手液2", "hand soap", PURPLE_FLOWER_2},
            {"钻石1", "diamond, 1 hit", STATUE_1},
            {"钻石2", "diamond, 2 hits", STATUE_2},
            {"钻石3", "diamond, 3 hits", STATUE_3},
            {"鱼罐头1", "fish can, 1 hit", FISHCAN1},
            {"鱼罐头2", "fish can, 2 hits", FISHCAN2}};
}

std::vector<DropCfgItem> NEditorUIBuilder::BuildSpecialDropCfg() {
    auto cfg = BuildDropCfg();
    for (auto& item : cfg) {
        // Three of the six colours start switched off here, which leaves blue, yellow and white at
        // 1.
        if (item.type == NORMAL_D || item.type == NORMAL_E || item.type == NORMAL_F) item.weight = "0";
        // The element has another label in this menu, so a recycled label has to be looked up in
        // the menu of its own generator type.
        if (item.type == PURPLE_FLOWER_2) item.name = "洗手液";
    }
    return cfg;
}

std::vector<DropCfgItem> NEditorUIBuilder::BuildMagicBoxDropCfg() {
    // Four entries start at the same weight of 10. These weights go into `magicBoxCreator`, where
    // CheckGiftBox wants at least one of 1 or more.
    return {{"横消", "clears a row", LINE_H, "10"},
            {"竖消", "clears a column", LINE_V, "10"},
            {"炸弹", "bomb", BOMB, "10"},
            {"田字消", "plane", SQUARE_ERASE, "10"},
            {"同色消", "clears a colour", COLOR_ERASE},
            {"蓝炸弹", "blue bomb", ENERGYBOMB_A},
            {"黄炸弹", "yellow bomb", ENERGYBOMB_B},
            {"白炸弹", "white bomb", ENERGYBOMB_C},
            {"绿炸弹", "green bomb", ENERGYBOMB_D},
            {"红炸弹", "red bomb", ENERGYBOMB_E},
            {"紫炸弹", "purple bomb", ENERGYBOMB_F},
            {"蜂蜜1", "honey, 1 hit", ICE_1},
            {"蜂蜜2", "honey, 2 hits", ICE_2},
            {"木板1", "plank, 1 hit", WOOD_1},
            {"木板2", "plank, 2 hits", WOOD_2},
            {"木板3", "plank, 3 hits", WOOD_3},
            {"石头1", "stone, 1 hit", STONE_L1},
            {"石头2", "stone, 2 hits", STONE_L2},
            {"汉诺塔1", "tower of Hanoi, 1 ring", HANOI_L1},
            {"汉诺塔2", "tower of Hanoi, 2 rings", HANOI_L2},
            {"汉诺塔3", "tower of Hanoi, 3 rings", HANOI_L3}};
}

OrderedMap<NElementGroup, std::string> NEditorUIBuilder::BuildDropGroupCfg() {
    using G = NElementGroup;
    // InitDropConfigs makes one limit for each entry. A saved limit for a group that is not listed
    // here finds no match in LoadDrops and is dropped.
    return {{G::PAW, "气球"},       {G::ENERGY_BOMB, "能量炸弹"}, {G::LINE_H, "横消"},          {G::LINE_V, "竖消"},
            {G::BOMB, "炸弹"},      {G::COLOR_ERASE, "同色消"},   {G::SQUARE_ERASE, "田字消"},  {G::COIN, "金币"},
            {G::GEM, "商券"},       {G::STONE, "石头"},           {G::HANOI, "汉诺塔"},         {G::JELLY, "冰块"},
            {G::JAM_BAG, "地毯包"}, {G::BALL, "易拉罐"},          {G::PURPLE_FLOWER, "洗手液"}, {G::STATUE, "钻石"},
            {G::FISHCAN, "鱼罐头"}};
}

// Generators ----------------------------------------------------------------------------------------------------------

static int Weight(const DropCfgItem& item) {  // what is no number is none
    int weight = 0;
    ParseNumber(item.weight, weight);
    return weight;
}

// Entries without a positive weight are left out of the data. SetWeights brings them back as "0",
// so nothing is lost but text that is not a number.
static std::vector<NEraseMapData::KeyValue> Weights(const std::vector<DropCfgItem>& cfg) {
    std::vector<NEraseMapData::KeyValue> weights;
    for (const auto& item : cfg)
        if (Weight(item) > 0) weights.push_back({item.type, Weight(item)});
    return weights;
}

static void SetWeights(std::vector<DropCfgItem>& cfg, const std::vector<NEraseMapData::KeyValue>& weights) {
    // Everything goes to "0" first, since an element that the data does not mention has no weight.
    // Without this the starting weights of the menu would remain.
    for (auto& item : cfg) item.weight = "0";
    for (const auto& [name, weight] : weights) {
        const auto item = std::ranges::find(cfg, name, &DropCfgItem::type);
        // Elements that the menu does not offer are skipped, so saving the page again loses them.
        if (item != cfg.end()) item->weight = NumberText(weight);
    }
}

CreatorPoint GetCreatorPoint(CreatorType type, bool weight0) {
    CreatorPoint point;
    point.type = type;
    point.cfg =
        type == CreatorType::Special ? NEditorUIBuilder::BuildSpecialDropCfg() : NEditorUIBuilder::BuildDropCfg();
    point.name = type == CreatorType::Default ? "生成点" : type == CreatorType::Special ? "特殊生成点" : "未知生成点";
    // An empty list of weights sets the whole menu to "0".
    if (weight0) SetWeights(point.cfg, {});
    return point;
}

NElementName GetDropElementName(std::string_view menuName, const std::vector<DropCfgItem>& cfgs) {
    const auto item = std::ranges::find(cfgs, menuName, &DropCfgItem::name);
    // NULL_ stands for a label that is not in the menu, and ToData leaves such labels out.
    return item == cfgs.end() ? NULL_ : item->type;
}

std::string GetDropElementMenuName(NElementName eleName, const std::vector<DropCfgItem>& cfgs) {
    const auto item = std::ranges::find(cfgs, eleName, &DropCfgItem::type);
    return item == cfgs.end() ? std::string() : item->name;
}

NEraseMapData::CreatorData CreatorPoint::ToData() const {
    NEraseMapData::CreatorData data;
    data.creatorType = type;
    data.elements = Weights(cfg);
    for (const auto& item : cfg)
        if (item.dropOnly && Weight(item) > 0) data.dropOnlyElements.push_back(ToText(item.type));
    // Without recycling, the count and the elements stay at their defaults, even if the page still
    // holds values for them.
    if (!isRecycle) return data;
    // An unlimited generator keeps the default count, as does an empty field. Of reads any count
    // below 1 as unlimited, so a typed "0" comes back as unlimited too.
    if (!isUnlimited && !cycleCount.empty()) data.cycleCount = ToNumber(cycleCount);
    for (const auto& label : cycleDrop)
        if (const auto element = GetDropElementName(label, cfg); element != NULL_)
            data.cycleElements.push_back(ToText(element));
    return data;
}

CreatorPoint CreatorPoint::Of(const NEraseMapData::CreatorData& data) {
    // Starts from zero weights in the menu of the saved type, so that the labels found below
    // belong to this generator.
    auto point = GetCreatorPoint(data.creatorType, true);
    SetWeights(point.cfg, data.elements);
    for (auto& item : point.cfg) item.dropOnly = std::ranges::count(data.dropOnlyElements, ToText(item.type)) > 0;
    for (const auto& name : data.cycleElements)
        if (NElementName element; ParseExact(name, element) && element != NULL_)
            point.cycleDrop.push_back(GetDropElementMenuName(element, point.cfg));
    point.cycleCount = NumberText(data.cycleCount);
    // The data has no switch for recycling; it is on when at least one element was found. A
    // generator with recycling on but no drops chosen therefore loads with it off.
    point.isRecycle = !point.cycleDrop.empty();
    point.isUnlimited = data.cycleCount < 1;
    return point;
}

// The whole set-up ----------------------------------------------------------------------------------------------------

void EditorDrops::InitDrops() {
    isEditingDrop = isEditingRecycleElement = false;
    editingIndex = -1;
    _selectedDropIndex = 0;
    _magicBoxDropConfig = NEditorUIBuilder::BuildMagicBoxDropCfg();
    // Fills the generators and limits only. The gift box has its own menu, set just above.
    InitDropConfigs();
}

void EditorDrops::InitDropConfigs() {
    _dropConfigs.clear();
    // Gives pointsOfType default generators followed by as many special ones. Only the first of
    // each type keeps its starting weights, the others begin at "0".
    for (const auto type : {CreatorType::Default, CreatorType::Special})
        for (int i = 0; i < pointsOfType; ++i) _dropConfigs.push_back(GetCreatorPoint(type, i > 0));
    _dropElementCountConfig = {};
    for (const auto& [group, label] : NEditorUIBuilder::BuildDropGroupCfg())
        _dropElementCountConfig[group] = {label, group};
}

// Appends to the lists in `mapData`, so they should be empty on entry. Otherwise a generator's
// position on the page would no longer be its index in `creators`, by which the level's positions
// refer to it.
void EditorDrops::SaveDrops(NEraseMapData& mapData) const {
    // Generators without weights are written as well, because leaving one out would shift the
    // index of those after it.
    for (const auto& point : _dropConfigs) mapData.creators.push_back(point.ToData());
    const auto number = [](const std::string& typed) { return typed.empty() ? 0 : ToNumber(typed); };
    for (const auto& [group, limit] : _dropElementCountConfig) {
        if (!limit.selected) continue;
        // The order is name, total, max, min, with max before min. LoadDrops unpacks it in the
        // same order, so the two must change together.
        const NEraseMapData::ElementDropConfig data{ToText(group), number(limit.total), number(limit.max),
                                                    number(limit.min)};
        // A limit of three zeros says nothing and is not written, even when it is selected.
        if (data.total > 0 || data.max > 0 || data.min > 0) mapData.dropElementCountConfig.push_back(data);
    }
    // Written even when all weights are zero, with an empty list of elements then.
    mapData.magicBoxCreator = NEraseMapData::CreatorData{.elements = Weights(_magicBoxDropConfig)};
}

void EditorDrops::LoadDrops(const NEraseMapData& mapData) {
    // Puts back the defaults first, so that nothing of the previous level stays in generators and
    // limits that this one does not mention.
    InitDropConfigs();
    // The shorter list decides: saved generators beyond the page's places are ignored, and places
    // without saved data keep their defaults.
    for (size_t i = 0; i < std::min(_dropConfigs.size(), mapData.creators.size()); ++i)
        _dropConfigs[i] = CreatorPoint::Of(mapData.creators[i]);
    for (const auto& [name, total, max, min] : mapData.dropElementCountConfig)
        for (auto& [group, limit] : _dropElementCountConfig) {
            // Groups are saved by name, so each saved limit is compared with the name of every
            // group on the page.
            if (ToText(group) != name) continue;
            limit.total = NumberText(total);
            limit.max = NumberText(max);
            limit.min = NumberText(min);
            // The switch is not saved but follows from the numbers: 0, 5, 0 selects the limit,
            // while three zeros leave it off.
            limit.selected = total > 0 || max > 0 || min > 0;
        }
    if (mapData.magicBoxCreator) SetWeights(_magicBoxDropConfig, mapData.magicBoxCreator->elements);
}

}  // namespace NMatch3Editor
