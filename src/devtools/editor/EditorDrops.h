#pragma once

#include "core/records/OrderedMap.h"
#include "match3/model/NEraseMapData.h"

// What falls into a level, as the editor shows it. Numbers are the texts that were typed.
namespace NMatch3Editor {

struct DropCfgItem {
    std::string name;  // the label
    std::string meaning;
    NElementName type;
    std::string weight = "0";
    bool dropOnly = false;  // never placed at the start
    bool showDropOnly() const { return type == NElementName::PAW; }
};

// What can be chosen, with its weights at the start.
namespace NEditorUIBuilder {
std::vector<DropCfgItem> BuildDropCfg();
std::vector<DropCfgItem> BuildSpecialDropCfg();
std::vector<DropCfgItem> BuildMagicBoxDropCfg();
OrderedMap<NElementGroup, std::string> BuildDropGroupCfg();  // groups that may have limits
}  // namespace NEditorUIBuilder

// A generator that is being set up.
struct CreatorPoint {
    static constexpr const char* unset = "选择元素";  // a place in the cycle without an element

    std::vector<DropCfgItem> cfg;
    CreatorType type = CreatorType::Default;
    std::string name;
    bool isRecycle = false;              // drops a cycle of elements first,
    bool isUnlimited = false;            // again and again,
    std::string cycleCount;              // or so many times
    std::vector<std::string> cycleDrop;  // labels of its elements

    NEraseMapData::CreatorData ToData() const;  // throws EditorError
    static CreatorPoint Of(const NEraseMapData::CreatorData& data);
};

CreatorPoint GetCreatorPoint(CreatorType type, bool weight0);
NElementName GetDropElementName(std::string_view menuName, const std::vector<DropCfgItem>& cfgs);  // NULL without one
std::string GetDropElementMenuName(NElementName eleName, const std::vector<DropCfgItem>& cfgs);    // "" without one

// How many of a group may fall and lie on the board.
struct EditorElementDropConfig {
    std::string elementGroupName;  // the label
    NElementGroup type = NElementGroup::NULL_;
    std::string total, max, min;
    bool selected = false;
};

// All generators of a level, its gift boxes and its limits.
class EditorDrops {
public:
    static constexpr int pointsOfType = 10;

    std::vector<CreatorPoint> _dropConfigs;        // ten default and ten special ones
    std::vector<DropCfgItem> _magicBoxDropConfig;  // what gift boxes hand out
    OrderedMap<NElementGroup, EditorElementDropConfig> _dropElementCountConfig;

    // What the drops panel has open.
    bool isEditingDrop = false, isEditingRecycleElement = false;
    int _selectedDropIndex = 0;
    int editingIndex = -1;  // in the cycle

    EditorDrops() { InitDrops(); }
    void InitDrops();
    void InitDropConfigs();
    void SaveDrops(NEraseMapData& mapData) const;  // throws EditorError
    void LoadDrops(const NEraseMapData& mapData);
};

}  // namespace NMatch3Editor
