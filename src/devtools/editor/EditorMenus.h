#pragma once

#include "core/records/OrderedMap.h"
#include "devtools/editor/EditorTargets.h"
#include "match3/model/NEraseMapData.h"

// What the editor's menus and palettes offer.
namespace NMatch3Editor {

enum class Editor { Basic, Drops, Machanism, AI };
enum class DropMenu { GenPos, MagicBox };
enum class WeightMenu { Booster, Cell, Collection, GiftBox, Intro, Plane_Target, Hat };
enum class PhoneMenu { Set, Remove };
enum class RulerMenu { Set, Remove };
using RulerDirMenu = NEraseMapData::RulerDirMenu;

enum class Editor_Layer {
    Object,
    Sand,
    Cirrus,
    Jelly,
    Ice,
    Wood,
    Bubble,
    Flap,
    Rope,
    WormHole,
    Weight,
    Bamboo,
    Butter,
    Button,
    Other
};
enum class Editor_Element_Group {
    Cell,
    Normal,
    Booster,
    EnergyBomb,
    Collection,
    Stone,
    Statue,
    Bulb,
    Hanoi,
    RainBowCake,
    GiftBox,
    JamBag,
    JewelryBox,
    Shell,
    ColorBox,
    SpreadSandJar,
    Dish,
    MouseHole,
    ButtonChain,
    Phone,
    Bamboo,
    PackingBox,
    LimitRandomNormal,
    Other,
    Ruler,
    Conch,
    Sculpture,
    JAR,
    Bush,
    Hat,
    StrongBox,
    Cupboard,
    purpleFlower,
    FishCan,
    ToyBox,
    LampChain,
    CandleBox
};
enum class Editor_Other_Layer {  // generators, where items are collected, and air currents
    Gen,
    RemoveGen,
    CollectionGen,
    RemoveCollectionGen,
    CollectPoint,
    RemoveCollectPoint,
    Top,
    Bottom,
    Left,
    Right,
    Remove
};

using ElementList = GuiList<NElementName>;

// Each answers a new list.
namespace NEditorUIBuilder {
GuiList<Editor_Element_Group> BuildObjectMenu();
ElementList BuildObjectCellMenu();
ElementList BuildObjectNormalMenu();
ElementList BuildObjectBoosterMenu();
ElementList BuildObjectEnergyBombMenu();
ElementList BuildObjectCollectionMenu();
ElementList BuildObjectStoneMenu();
ElementList BuildObjectStatueMenu();
ElementList BuildObjectBulbMenu();
ElementList BuildObjectHanoiMenu();
ElementList BuildObjectRainbowCakeMenu();
ElementList BuildObjectGiftBoxMenu();
ElementList BuildObjectJamBagMenu();
ElementList BuildObjectOtherMenu();
ElementList BuildObjectJewelryBoxMenu();
ElementList BuildObjectShellMenu();
ElementList BuildObjectColorBoxMenu();
ElementList BuildObjectSpreadSandJarMenu();
ElementList BuildObjectDishMenu();
ElementList BuildObjectBushMenu();
ElementList BuildObjectSculptureMenu();
ElementList BuildObjectConchMenu();
ElementList BuildJarObjectMenu();
ElementList BuildStrongBoxMenu();
ElementList BuildButterMenu();
ElementList BuildHatObjectMenu();
ElementList BuildCupboardObjectMenu();
ElementList PurpleFlowerObjectMenu();
ElementList BuildToyBoxMenu();
ElementList BuildCandleBoxMenu();
ElementList BuildFishCanMenu();
ElementList BuildCirrusMenu();
ElementList BuildIceMenu();
ElementList BuildBubbleMenu();
ElementList BuildFlapMenu();  // the value is the element's parameter
ElementList BuidObjectBambooMenu();
// The value is a head's colour. Of the two that delete, the one with a value takes all ropes of a cell.
ElementList BuildRopeMenu();
// The value says what a touch does: "1" to "5" places a piece, "6" links it to the right and "7" upwards, "8" unlinks
// it from the left and "9" from below, "10" deletes the whole chain.
ElementList BuildButtonChainMenue();
ElementList BuildLampChainMenue();
GuiList<PhoneMenu> BuildPhoneMenu();
GuiList<RulerMenu> BuildRulerMenu();
GuiList<RulerDirMenu> BuildRulerDirMenu();
GuiList<std::string> BuildPackingBoxMenu();  // names of elements
GuiList<int> BuildObjectColorMenu();
TargetList BuildNormalTarget();
TargetList BuildSpecialTarget();
TargetList BuildSpecificCountTarget();
TargetList BuildBoosterTarget();
}  // namespace NEditorUIBuilder

// The weights that are being typed for cells of one kind, and which of them a touch paints.
struct EditorItemBooster {
    std::string normalWeight = "1", special1Weight = "10", special2Weight = "0";
    int selectedIndex = 0;
};

// Every menu and palette of the window, with what is chosen in it.
class EditorMenus {
public:
    EditorMenus();

    GuiList<Editor> _mainMenu;
    GuiList<DropMenu> _dropMenu;
    GuiList<CreatorType> _creatorMenu;
    GuiList<Editor_Layer> _layerMenu;
    GuiList<WeightMenu> _weightLayerMenu;
    GuiList<Editor_Other_Layer> _otherLayerMenu;
    GuiList<Editor_Element_Group> _objectGroupMenu = NEditorUIBuilder::BuildObjectMenu();

    // Of the groups of elements.
    ElementList _objectCellMenu = NEditorUIBuilder::BuildObjectCellMenu();
    ElementList _objectNormalMenu = NEditorUIBuilder::BuildObjectNormalMenu();
    ElementList _objectBoosterMenu = NEditorUIBuilder::BuildObjectBoosterMenu();
    ElementList _objectEnergyBombMenu = NEditorUIBuilder::BuildObjectEnergyBombMenu();
    ElementList _objectCollectionMenu = NEditorUIBuilder::BuildObjectCollectionMenu();
    ElementList _objectStoneMenu = NEditorUIBuilder::BuildObjectStoneMenu();
    ElementList _objectStatueMenu = NEditorUIBuilder::BuildObjectStatueMenu();
    ElementList _objectBulbMenu = NEditorUIBuilder::BuildObjectBulbMenu();
    ElementList _objectHanoiMenu = NEditorUIBuilder::BuildObjectHanoiMenu();
    std::vector<ElementList> _objectRainbowCakeMenus;  // one for each place of a towel box
    ElementList _objectGiftBoxMenu = NEditorUIBuilder::BuildObjectGiftBoxMenu();
    ElementList _objectJamBagMenu = NEditorUIBuilder::BuildObjectJamBagMenu();
    ElementList _objectOtherMenu = NEditorUIBuilder::BuildObjectOtherMenu();
    ElementList _objectJewelryBoxMenu = NEditorUIBuilder::BuildObjectJewelryBoxMenu();
    ElementList _objectShellMenu = NEditorUIBuilder::BuildObjectShellMenu();
    ElementList _objectColorBoxMenu = NEditorUIBuilder::BuildObjectColorBoxMenu();
    ElementList _objectSpreadSandJarMenu = NEditorUIBuilder::BuildObjectSpreadSandJarMenu();
    ElementList _objectDishMenu = NEditorUIBuilder::BuildObjectDishMenu();
    ElementList _bushMenu = NEditorUIBuilder::BuildObjectBushMenu();
    ElementList _sculptureMenu = NEditorUIBuilder::BuildObjectSculptureMenu();
    ElementList _conchMenu = NEditorUIBuilder::BuildObjectConchMenu();
    ElementList _objectJarMenu = NEditorUIBuilder::BuildJarObjectMenu();
    ElementList _strongBoxMenu = NEditorUIBuilder::BuildStrongBoxMenu();
    ElementList _HatLayerMenu = NEditorUIBuilder::BuildHatObjectMenu();
    ElementList _CupboardLayerMenu = NEditorUIBuilder::BuildCupboardObjectMenu();
    ElementList _PurpleFlowerLayerMenu = NEditorUIBuilder::PurpleFlowerObjectMenu();
    ElementList _toyboxMenu = NEditorUIBuilder::BuildToyBoxMenu();
    ElementList _CandleBoxMenu = NEditorUIBuilder::BuildCandleBoxMenu();
    ElementList _fishcanMenu = NEditorUIBuilder::BuildFishCanMenu();
    ElementList _LampChainMenu = NEditorUIBuilder::BuildLampChainMenue();
    GuiList<PhoneMenu> _phoneMenu = NEditorUIBuilder::BuildPhoneMenu();
    GuiList<RulerMenu> _rulerMenu = NEditorUIBuilder::BuildRulerMenu();
    GuiList<RulerDirMenu> _rulerDirMenu = NEditorUIBuilder::BuildRulerDirMenu();
    GuiList<std::string> _packingBoxMenu = NEditorUIBuilder::BuildPackingBoxMenu();
    GuiList<int> _objectColor = NEditorUIBuilder::BuildObjectColorMenu();

    // Of the other layers.
    ElementList _sandLayerMenu, _jellyLayerMenu, _woodLayerMenu;
    ElementList _cirrusLayerMenu = NEditorUIBuilder::BuildCirrusMenu();
    ElementList _iceLayerMenu = NEditorUIBuilder::BuildIceMenu();
    ElementList _bubbleLayerMenu = NEditorUIBuilder::BuildBubbleMenu();
    ElementList _flapLayerMenu = NEditorUIBuilder::BuildFlapMenu();
    ElementList _ropeLayerMenu = NEditorUIBuilder::BuildRopeMenu();
    ElementList _butterMenu = NEditorUIBuilder::BuildButterMenu();
    ElementList _BambooLayerMenu = NEditorUIBuilder::BuidObjectBambooMenu();
    ElementList _ButtonChainLayerMenu = NEditorUIBuilder::BuildButtonChainMenue();

    // Boosters that a test begins with: how many of each, by where they come from.
    OrderedMap<std::string, OrderedMap<std::string, std::string>> levelItemsMap;

    void InitMainMenu();
    void InitDropMenu();
    void InitCreatorMenu();
    void InitLayerMenu();  // and the menus of the layers
    void InitWeightLayerMenu();
    void InitOtherLayerMenu();
    void InitSandLayerMenu();
    void InitJellyLayerMenu();
    void InitWoodLayerMenu();
    void InitBooster();
};

}  // namespace NMatch3Editor
