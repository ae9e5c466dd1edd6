/*
 * Draws the editor's tool palettes and stores what is picked there in the menus of the level or in
 * the selection fields of EditorPalette. Draw asks the layer menu which tools to show: the Object
 * layer goes on to DrawGroup, a few layers have code of their own, and the others show a plain
 * list found through PaletteOfLayer. Tables of member pointers tie layers and groups to their
 * lists. ShowMarks keeps the weight marks on the board in step with the chosen layer and kind, and
 * must run again when the board is replaced.
 */
#include "devtools/editor/EditorPalette.h"

#include "devtools/editor/EditorControls.h"
#include "engine/base/Text.h"
#include "match3/model/NEraseDefine.h"
#include "match3/view/board/ElementArt.h"

namespace NMatch3Editor {

// The position of a label is the stored value: index 0 of the first pair is _wormHoleOperation 0,
// and in the other two pairs index 0 stands for true in DrawWeights. Swapping labels without
// changing the code that reads the index would reverse the tools.
static const std::array<std::string, 2> wormHoleEnds{"起点", "终点"}, additions{"添加", "删除"},
    targets{"指定", "删除"};
static const std::array<std::string, 3> marks{"白", "绿", "红"};

// Pieces have their own pictures; what deletes has none.
static Ref<Sprite> PictureOf(const NElementName& name) {
    // Pictures are kept between calls. An empty picture is not taken as found, so a name whose
    // resource was missing before is asked for again on the next call.
    static std::map<NElementName, Ref<Sprite>> known;
    if (name <= NElementName::RANDOM) return {};
    const auto at = known.find(name);
    if (at != known.end() && at->second) return at->second;
    return known[name] = ElementArt::GetElementResource(name);
}

// Inside EditorPalette the member Draw hides this function, so the methods call it with the
// namespace in front.
static void Draw(const char* id, ElementList& list, int perRow = 0) {
    ChooseFrom<NElementName>(id, list, perRow, 0, PictureOf);
}

void EditorPalette::Draw() {
    if (ChooseFrom("layers", level._layerMenu)) ShowMarks();
    ImGui::Separator();
    switch (level._layerMenu.GetId()) {
        case Editor_Layer::Object:
            ChooseFrom("groups", level._objectGroupMenu, 10, 94);
            ImGui::Separator();
            return DrawGroup();
        case Editor_Layer::WormHole:
            return DrawWormHoles();
        case Editor_Layer::Weight:
            return DrawWeights();
        case Editor_Layer::Other:
            ChooseFrom("others", level._otherLayerMenu);
            return;
        case Editor_Layer::Rope:
            // Rope 0 is a real choice, so a negative number has to mean that nothing was picked,
            // and the test is >= 0 rather than a plain truth test.
            if (const int line = PickFrom(
                    "the rope that is laid", Format("绳子{0}", _selectedRopeIndex), 10,
                    [](int i) { return Format("绳子{0}", i); }, 70);
                line >= 0)
                _selectedRopeIndex = line;
            NMatch3Editor::Draw("palette", level._ropeLayerMenu, 8);
            return;
        default:
            // The pointer is followed at once, so a new layer needs a case above or an entry in
            // PaletteOfLayer.
            NMatch3Editor::Draw("palette", *PaletteOfLayer());
    }
}

template <class Id>
using Palettes = std::initializer_list<std::pair<Id, ElementList EditorMenus::*>>;

template <class Id>
static ElementList* PaletteOf(const Id& id, EditorMenus& menus, Palettes<Id> palettes) {
    // The first matching entry wins, and an id without an entry gives null. Since the table holds
    // member pointers, not addresses, it says which list is meant and the menus argument says
    // whose.
    for (const auto& [known, palette] : palettes)
        if (known == id) return &(menus.*palette);
    return nullptr;
}

ElementList* EditorPalette::PaletteOfLayer() {
    using L = Editor_Layer;
    using M = EditorMenus;
    return PaletteOf(level._layerMenu.GetId(), level,
                     {{L::Sand, &M::_sandLayerMenu},
                      {L::Cirrus, &M::_cirrusLayerMenu},
                      {L::Jelly, &M::_jellyLayerMenu},
                      {L::Ice, &M::_iceLayerMenu},
                      {L::Wood, &M::_woodLayerMenu},
                      {L::Bubble, &M::_bubbleLayerMenu},
                      {L::Butter, &M::_butterMenu},
                      {L::Flap, &M::_flapLayerMenu},
                      {L::Bamboo, &M::_BambooLayerMenu},
                      {L::Button, &M::_ButtonChainLayerMenu}});
}

ElementList* EditorPalette::PaletteOfGroup() {
    using G = Editor_Element_Group;
    using M = EditorMenus;
    return PaletteOf(level._objectGroupMenu.GetId(), level,
                     {{G::Cell, &M::_objectCellMenu},
                      {G::Normal, &M::_objectNormalMenu},
                      {G::Booster, &M::_objectBoosterMenu},
                      {G::EnergyBomb, &M::_objectEnergyBombMenu},
                      {G::Collection, &M::_objectCollectionMenu},
                      {G::Stone, &M::_objectStoneMenu},
                      {G::Statue, &M::_objectStatueMenu},
                      {G::Bulb, &M::_objectBulbMenu},
                      {G::Hanoi, &M::_objectHanoiMenu},
                      {G::GiftBox, &M::_objectGiftBoxMenu},
                      {G::JamBag, &M::_objectJamBagMenu},
                      {G::JewelryBox, &M::_objectJewelryBoxMenu},
                      {G::Shell, &M::_objectShellMenu},
                      {G::ColorBox, &M::_objectColorBoxMenu},
                      {G::SpreadSandJar, &M::_objectSpreadSandJarMenu},
                      {G::Dish, &M::_objectDishMenu},
                      {G::Other, &M::_objectOtherMenu},
                      {G::Conch, &M::_conchMenu},
                      {G::Sculpture, &M::_sculptureMenu},
                      {G::JAR, &M::_objectJarMenu},
                      {G::Bush, &M::_bushMenu},
                      {G::Hat, &M::_HatLayerMenu},
                      {G::StrongBox, &M::_strongBoxMenu},
                      {G::Cupboard, &M::_CupboardLayerMenu},
                      {G::purpleFlower, &M::_PurpleFlowerLayerMenu},
                      {G::FishCan, &M::_fishcanMenu},
                      {G::ToyBox, &M::_toyboxMenu},
                      {G::LampChain, &M::_LampChainMenu},
                      {G::CandleBox, &M::_CandleBoxMenu}});
}

// Groups -----------------------------------------------------------------------------------------------------------

void EditorPalette::DrawGroup() {
    using G = Editor_Element_Group;
    const G group = level._objectGroupMenu.GetId();
    if (group == G::Dish) {
        // PickFrom answers with an index from 0 to 9 while the labels run from 1 to 10, so one is
        // added before storing: picking "4" returns 3 and stores 4. A negative answer leaves the
        // count alone.
        const int count = PickFrom(
            "pieces of cake", std::to_string(_dishCount), 10, [](int i) { return std::to_string(i + 1); }, 60);
        if (count >= 0) _dishCount = count + 1;
        ImGui::SameLine();
    }
    if (auto* palette = PaletteOfGroup()) NMatch3Editor::Draw("palette", *palette);
    switch (group) {
        case G::JamBag:
            ImGui::SameLine();
            panels::Field("最大掉落数量:", level._jamBagCountLimit, 60);
            break;
        case G::ColorBox:
            for (int i = 0; i < level._objectColor.count(); ++i) {
                auto& color = level._objectColor.GetItem(i);
                if (i > 0) ImGui::SameLine();
                // Only a toggle that was just switched on clears the others. Switching the chosen
                // one off leaves no colour chosen.
                if (panels::Toggle(color.name, color.selected) && color.selected)
                    for (int k = 0; k < level._objectColor.count(); ++k)
                        level._objectColor.GetItem(k).selected = k == i;
            }
            break;
        case G::RainBowCake:
            return DrawTowels();
        case G::MouseHole:
            return DrawMoles();
        case G::Phone:
            return DrawPhones();
        case G::PackingBox:
            ChooseFrom("boxes", level._packingBoxMenu);
            ImGui::SameLine(0, 20);
            DrawBoxColor();
            break;
        case G::StrongBox:
            ImGui::SameLine(0, 20);
            panels::Number("层数", _strongBoxCount, 40);
            break;
        case G::LimitRandomNormal:
            return DrawLimitedRandom();
        case G::Ruler:
            panels::Field("##长度", _rulerNumber, 60);
            ImGui::SameLine();
            // BeginGroup and EndGroup make several rows of buttons count as one item, so the
            // SameLine after them puts the next tools beside the whole block and not beside its
            // last row.
            ImGui::BeginGroup();
            ChooseFrom("directions", level._rulerDirMenu, 4);
            ImGui::EndGroup();
            ImGui::SameLine(0, 20);
            ImGui::BeginGroup();
            ChooseFrom("tools", level._rulerMenu, 2);
            ImGui::EndGroup();
            break;
        default:
            break;
    }
}

void EditorPalette::DrawBoxColor() {
    // Index 0 is the extra entry 无, hence the count plus one below and the minus one here: index 3
    // is item 2 of the colour menu. The stored value keeps this shift.
    const auto name = [this](int i) { return i == 0 ? std::string("无") : level._objectColor.GetItem(i - 1).name; };
    const int chosen =
        PickFrom("what opens the parcel", name(_packingBoxColor), level._objectColor.count() + 1, name, 60);
    if (chosen >= 0) _packingBoxColor = chosen;
}

void EditorPalette::DrawTowels() {
    auto& places = level._objectRainbowCakeMenus;
    for (size_t i = 0; i < places.size(); ++i) {
        // The pickers in this loop share one label, which ImGui would otherwise take for the same
        // widget; the index gives each place its own id.
        const panels::Id place(static_cast<int>(i));
        if (i > 0) ImGui::SameLine();
        const int colour = PickFrom(
            "the towel in this place", places[i].GetItem(places[i].currentIndex).name, places[i].count(),
            [&](int k) { return places[i].GetItem(k).name; }, 100);
        if (colour >= 0) places[i].currentIndex = colour;
    }
}

// For each value there are six weights, one for each colour.
void EditorPalette::DrawLimitedRandom() {
    const int value = PickFrom(
        "the piece, whose colours are drawn by these weights", std::to_string(_limitRandomNormal), 6,
        [](int i) { return std::to_string(i + 1); }, 60);
    if (value >= 0) _limitRandomNormal = value + 1;
    for (int colour = 0; colour < 6; ++colour) {
        ImGui::SameLine();
        panels::Number(std::string(NEraseDefine::colorNameStrs[colour]),
                       board().eraseMap().LimitedRandomWeight(_limitRandomNormal, colour), 40);
    }
}

void EditorPalette::DrawPhones() {
    const auto line = [](int i) { return Format("第{0}根电话线", i); };
    if (const int chosen = PickFrom("the line of the phones", line(_selectedPhoneLineIndex), 10, line, 120);
        chosen >= 0)
        _selectedPhoneLineIndex = chosen;
    ImGui::SameLine();
    ImGui::BeginGroup();
    ChooseFrom("tools", level._phoneMenu, 2);
    ImGui::EndGroup();
    ImGui::SameLine(0, 20);
    int before = 0;
    // The button stands first in the condition so that it is drawn on each call; the text is
    // parsed after a press, and text that is no number changes nothing.
    if (panels::Button("配置前置线") && ParseNumber(_prePhoneLine, before))
        board().SetPrePhoneLine(_selectedPhoneLineIndex, before);
    ImGui::SameLine();
    panels::Field("##前置线", _prePhoneLine, 60);
}

void EditorPalette::DrawMoles() {
    auto& moles = level._mouseMenu;
    static const std::vector<std::string> labels(moles.MenuTxts.begin(), moles.MenuTxts.end());
    panels::Toolbar("tools", labels, moles._menuIndex);
    if (moles._menuIndex != 1) return;
    ImGui::SameLine(0, 20);
    panels::Number("刷新数量:", moles._mouseRefreshCount, 60);
}

// Layers -----------------------------------------------------------------------------------------------------------

void EditorPalette::DrawWormHoles() {
    const auto label = [](int i) { return i == 0 ? std::string("删除") : std::to_string(i); };
    // One more than the number of pairs, because index 0 is the entry for deleting and pairs count
    // from 1.
    const int count = EditorLevel::Default_WormHole_COUNT + 1;
    if (const int pair = PickFrom("the pair of portals", label(_selectedWormHole), count, label, 80); pair >= 0)
        _selectedWormHole = pair;
    ImGui::SameLine();
    panels::Toolbar("ends", wormHoleEnds, _wormHoleOperation);
}

void EditorPalette::DrawWeights() {
    // ChooseFrom must stay on the left, or the menu would not be drawn on a call where the board
    // has changed. ShowMarks stores the board it marked, so the second test holds once for a new
    // board and not on each call.
    if (ChooseFrom("kinds", level._weightLayerMenu) || markedBoard != board().eraseMapBoard()) ShowMarks();
    const auto draw = [](EditorItemBooster& weights) {
        panels::Toolbar("marks", marks, weights.selectedIndex);
        ImGui::SameLine(0, 20);
        panels::Field("##白权重", weights.normalWeight, 60);
        ImGui::SameLine();
        panels::Field("##绿权重", weights.special1Weight, 60);
        ImGui::SameLine();
        panels::Field("##红权重", weights.special2Weight, 60);
    };
    // Turns a bool into an index and back: true is index 0. _addIntroCell begins false and shows
    // the second label, _addPlanePresetTargetCell begins true and shows the first.
    const auto drawSwitch = [](const auto& labels, bool& isFirst) {
        int chosen = isFirst ? 0 : 1;
        if (panels::Toolbar("tools", labels, chosen)) isFirst = chosen == 0;
    };
    switch (level._weightLayerMenu.GetId()) {
        case WeightMenu::Booster:
            return draw(level._itemBoosterMenu);
        case WeightMenu::Cell:
            return draw(level._cellWeightMenu);
        case WeightMenu::Collection:
            return draw(level._collectionWeightMenu);
        case WeightMenu::GiftBox:
            return draw(level._giftBoxWeightMenu);
        case WeightMenu::Hat:
            return draw(level._HatWeightMenu);
        case WeightMenu::Intro:
            drawSwitch(additions, _addIntroCell);
            ImGui::SameLine(0, 20);
            panels::Field("程序用key", level._introCellKey, 200);
            return;
        case WeightMenu::Plane_Target:
            return drawSwitch(targets, _addPlanePresetTargetCell);
    }
}

void EditorPalette::ShowMarks() {
    markedBoard = board().eraseMapBoard();
    if (level._layerMenu.GetId() != Editor_Layer::Weight) return board().HideMarks();
    const WeightMenu shown = level._weightLayerMenu.GetId();
    // Each setter gets true or false, so choosing a kind also turns off the one shown before: with
    // Cell chosen, SetCellWeightDisplay gets true and the other six get false.
    board().SetItemBoosterDisplay(shown == WeightMenu::Booster);
    board().SetCellWeightDisplay(shown == WeightMenu::Cell);
    board().SetCollectionWeightDisplay(shown == WeightMenu::Collection);
    board().SetGiftBoxWeightDisplay(shown == WeightMenu::GiftBox);
    board().SetHatWeightDisplay(shown == WeightMenu::Hat);
    board().SetIntroCellDisplay(shown == WeightMenu::Intro);
    board().SetPlanePresetTargetDisplay(shown == WeightMenu::Plane_Target);
}

void EditorPalette::Clear() {
    // Just the portal tool goes back, to pair 1 and its first end; the other selections stay as
    // they are.
    _selectedWormHole = 1;
    _wormHoleOperation = 0;
}

}  // namespace NMatch3Editor
