/*
 * Shows pieces that change in stages, by switching parts on and off or swapping sprites.
 * InitElement rebuilds the whole look from the element's present state, since a view may come from
 * the pool or be made in the middle of a game. Other methods then change single parts as hits
 * happen, and some return the renderer or object concerned. Most casts to a concrete element have
 * a fallback, so an element of another type still gets a plain look.
 */
#include "match3/view/elements/StagedViews.h"

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/template/TemplateType.h"
#include "match3/model/EraseElements.h"
#include "match3/model/NEraseCell.h"
#include "match3/model/NEraseDefine.h"
#include "match3/view/board/BoardMarks.h"
#include "match3/view/board/ElementArt.h"

DESCRIBE(NEraseColorBoxView) { FIELD(icon); }
DESCRIBE(NEraseDishView) {
    FIELD(child);
    FIELD(shadow1);
    FIELD(shadow2);
    FIELD(shadow3);
}
DESCRIBE(NEraseRainbowCakeView) { FIELD(colorSprites); }
DESCRIBE(NEraseCupboardView) { FIELD(Cups); }
DESCRIBE(NEraseBubbleMachineView) {
    FIELD(level1);
    FIELD(level2);
}
DESCRIBE(NEraseEnergyBombView) {
    FIELD(icon);
    FIELD(numView);
}
DESCRIBE(NEraseHatView) {
    FIELD(open);
    FIELD(closed);
    FIELD(levelObjs);
}
DESCRIBE(NEraseCandleBoxView) {
    FIELD(blue);
    FIELD(yellow);
    FIELD(red);
    FIELD(green);
}

DESCRIBE(NErasePackingBoxBorderView) { FIELD(render); }
DESCRIBE(NErasePackingBoxCenterView) {
    FIELD(unpackRoot);
    FIELD(packRoot);
    FIELD(unpackChilds);
}

void NEraseColorBoxView::InitElement(NEraseElement& element) {
    NEraseComplexElementView::InitElement(element);
    const auto* box = dynamic_cast<const NEraseColorBoxElement*>(&element);
    const auto color = NEraseDefine::GetColorDesc(box ? box->woodColor : 1);
    // The sprite's name holds both colour and level, so a change of either needs a new lookup.
    icon->sprite = Sprite::Find(Format("Element/color_box_{0}_{1}", color, element.level()));
}

// Dishes ----------------------------------------------------------------------------------------------------------

void NEraseDishView::InitElement(NEraseElement& element) {
    NEraseComplexElementView::InitElement(element);
    ActiveChild(element.level());
}

// Shows the last `count` dishes of the list, so they vanish from the front. Of 4 dishes a count of
// 3 hides index 0 and shows 1 to 3. One shadow at most is on, chosen by the count, and none at 0.
void NEraseDishView::ActiveChild(int count) {
    const int all = static_cast<int>(child.size());
    for (int i = 0; i < all; ++i) child[static_cast<size_t>(i)]->SetEnabled(i >= all - count);
    shadow1->SetEnabled(count == 1);
    shadow2->SetEnabled(count == 2);
    shadow3->SetEnabled(count > 2);
}

Ref<SpriteRenderer> NEraseDishView::GetDishChild(int count) const {
    const int all = static_cast<int>(child.size());
    // The dish just in front of the last `count` ones, which is the one that goes when the count
    // falls to this number. Of 4 dishes, 3 gives index 0 and 0 gives index 3; the clamp keeps
    // other counts within the list.
    return child[static_cast<size_t>(std::clamp(all - 1 - count, 0, all - 1))];
}

// Cakes -----------------------------------------------------------------------------------------------------------

void NEraseRainbowCakeView::OnWake() {
    NEraseComplexElementView::OnWake();
    // Remembers the places of the template before UpdateColor moves any slice; later uses of the
    // view start from these.
    for (const auto& slice : colorSprites) childPositions.push_back(slice->transform().LocalPosition());
}

void NEraseRainbowCakeView::InitElement(NEraseElement& element) {
    NEraseComplexElementView::InitElement(element);
    UpdateColor(true);
}

void NEraseRainbowCakeView::UpdateColor(bool fixTowelPosition) {
    // One decimal digit for each place, the last one for the last.
    int colors = _element->GetCommonValue(NEraseElement::COLOR);
    // Reads the digits from the right, so it walks the slices backwards. With three slices, 302
    // gives the last one colour 2, hides the middle one and gives the first one colour 3. A number
    // with fewer digits leaves the front slices hidden.
    for (size_t i = colorSprites.size(); i-- > 0; colors /= 10) {
        const int color = colors % 10;
        colorSprites[i]->SetEnabled(color > 0);
        if (color > 0)
            colorSprites[i]->sprite =
                Sprite::Find(Format("Element/rainbow_cake_{0}", NEraseDefine::GetColorDesc(color)));
    }
    // Without this the remaining slices stay where they are, and a slice that has gone leaves a
    // gap.
    if (!fixTowelPosition) return;
    // Closes the gaps: visible slices take the first places in turn. If only slices 0 and 2 are
    // visible, they stand at places 0 and 1.
    size_t place = 0;
    for (const auto& slice : colorSprites)
        if (slice->IsEnabled()) slice->transform().SetLocalPosition(childPositions[place++]);
}

// Finds a slice by its sprite, from the last to the first, among those still visible. It must
// therefore be asked before UpdateColor hides the slice; if none matches, the first slice is
// returned.
Ref<SpriteRenderer> NEraseRainbowCakeView::GetTowel(int eraseColor) const {
    const auto wanted = Sprite::Find(Format("Element/rainbow_cake_{0}", NEraseDefine::GetColorDesc(eraseColor)));
    for (size_t i = colorSprites.size(); i-- > 0;)
        if (colorSprites[i]->IsEnabled() && colorSprites[i]->sprite == wanted) return colorSprites[i];
    return colorSprites[0];
}

// Cupboards -------------------------------------------------------------------------------------------------------

void NEraseCupboardView::InitElement(NEraseElement& element) {
    NEraseComplexElementView::InitElement(element);
    // The cups not yet taken. It is filled again from the template's list, and all are switched
    // on, before the element's level decides how many go.
    cupList = Cups;
    for (const auto& cup : Cups) cup->SetEnabled(true);
    // Its view may be made anew after some hits.
    while (static_cast<int>(cupList.size()) > element.level()) TakeCup();
}

Ref<SpriteRenderer> NEraseCupboardView::TakeCup() {
    if (cupList.empty()) return {};
    const auto taken = cupList.begin() + Random::Range(0, static_cast<int>(cupList.size()));
    // Copied before the erase, which makes the iterator invalid. The caller gets a renderer that
    // is already hidden but can still tell where the cup stood.
    const auto cup = *taken;
    cupList.erase(taken);
    cup->SetEnabled(false);
    return cup;
}

void NEraseCupboardView::Break(int cups) {
    // Asking for more cups than are left does no harm: TakeCup then returns an empty reference.
    for (int i = 0; i < cups; ++i) TakeCup();
    PlayAnimation("Cupboard_appear");
}

// Machines and hats -----------------------------------------------------------------------------------------------

void NEraseBubbleMachineView::InitElement(NEraseElement& element) {
    NEraseComplexElementView::InitElement(element);
    const int charge = element.GetCommonValue(NEraseElement::LEVEL);
    // A charge above 0 goes before the element's own level.
    ShowLevel(charge > 0 ? charge : element.level());
}

void NEraseBubbleMachineView::ShowLevel(int level) {
    // Any level but 1 and 2 hides both objects.
    level1->SetActive(level == 1);
    level2->SetActive(level == 2);
}

void NEraseEnergyBombView::InitElement(NEraseElement& element) {
    NEraseComplexElementView::InitElement(element);
    icon->sprite = ElementArt::GetElementResource(element.name());
    // An element that lies in no cell counts as uncovered.
    RefreshNumShow(element.currentCell && element.currentCell->Get(NElementLayer::CIRRUS));
    EnergyChanged();
}

void NEraseEnergyBombView::RefreshNumShow(bool isCovered) {
    const auto layer = isCovered ? NElementLayer::CIRRUS : _element->layer();
    // The number belongs to the layer of the cover if there is one, else to that of the bomb.
    // Adding the step less 1 puts it above the other parts of that layer, yet short of a full
    // layer step.
    const int order = NEraseDefine::ElementLayerToOrder(layer, false) + NEraseDefine::elementLayerStep - 1;
    numView->SetSortingOrder(order);
}

void NEraseEnergyBombView::EnergyChanged() {
    const auto* bomb = dynamic_cast<const NEraseEnergyBombElement*>(_element);
    numView->SetNum(bomb ? bomb->energy : 0);
}

void NEraseHatView::InitElement(NEraseElement& element) {
    NEraseComplexElementView::InitElement(element);
    const auto* hat = dynamic_cast<const NEraseHatElement*>(&element);
    // Without hat data the open picture is shown, but no level is set.
    open->SetActive(!hat || !hat->closed);
    closed->SetActive(hat && hat->closed);
    if (hat && !hat->closed) SetLevel(hat->hatLevel);
}

void NEraseHatView::SetLevel(int level) {
    // The level counts down while the lit parts count up: level 3 lights one and plays
    // "Hat_0_1_appear", level 1 lights three and plays "Hat_2_3_appear".
    const int lit = 4 - level;
    for (int i = 0; i < static_cast<int>(levelObjs.size()); ++i) levelObjs[static_cast<size_t>(i)]->SetActive(i < lit);
    PlayAnimation(Format("Hat_{0}_{1}_appear", lit - 1, lit));
}

void NEraseHatView::Close() {
    // Changes the view alone; the element's own `closed` flag is read again at the next
    // InitElement.
    open->SetActive(false);
    closed->SetActive(true);
    PlayAnimation("Hat_Click");
}

// Candles ---------------------------------------------------------------------------------------------------------

void NEraseCandleBoxView::InitElement(NEraseElement& element) {
    NEraseComplexElementView::InitElement(element);
    // An earlier element may have left candles hidden, so all are lit before the missing ones are
    // taken away.
    for (const auto* candles : {&blue, &yellow, &red, &green})
        for (const auto& candle : *candles) candle->SetEnabled(true);
    const auto* box = dynamic_cast<const NEraseCandleBoxElement*>(&element);
    if (!box) return;
    // Each colour starts with two candles. A count of 2 takes none, 1 takes one and 0 takes both.
    for (const auto& [name, color, count] : box->candleElements)
        for (int gone = count; gone < 2; ++gone) TriggerOneCandle(name);
}

Ref<SpriteRenderer> NEraseCandleBoxView::Next(NElementName name) const {
    // Any name other than these three falls to the green candles.
    const auto& candles = name == NElementName::NORMAL_A   ? blue
                          : name == NElementName::NORMAL_B ? yellow
                          : name == NElementName::NORMAL_E ? red
                                                           : green;
    // The first candle still lit, in the order of the list; empty when all of that colour are
    // gone. It changes nothing, so it can be asked ahead of TriggerOneCandle, which hides the same
    // candle.
    const auto next = std::ranges::find_if(candles, [](const auto& candle) { return candle->IsEnabled(); });
    return next == candles.end() ? Ref<SpriteRenderer>() : *next;
}

Ref<SpriteRenderer> NEraseCandleBoxView::TriggerOneCandle(NElementName name) {
    const auto candle = Next(name);
    if (candle) candle->SetEnabled(false);
    return candle;
}

// Parcels ---------------------------------------------------------------------------------------------------------

void NErasePackingBoxBorderView::InitElement(NEraseElement& element) {
    NEraseComplexElementView::InitElement(element);
    const auto* border = dynamic_cast<const NErasePackingBoxBorder*>(&element);
    // 0 stands for no colour and leads to the plain border sprite.
    const int color = border ? border->cellColor : 0;
    render->sprite =
        Sprite::Find(color > 0 ? Format("Element/packing_box_border_{0}", NEraseDefine::GetColorDesc(color))
                               : "Element/packing_box_border");
    InitPackingBox();
}

void NErasePackingBoxBorderView::InitPackingBox() {
    const auto* border = dynamic_cast<const NErasePackingBoxBorder*>(_element);
    // Each side has its own offset and a step up or down in the drawing order; the left and bottom
    // sides go one below, the right and top ones one above. Without a direction it stays in the
    // middle.
    const auto side = border ? border->direction : NDirection::NONE;  // of the carton, where it lies
    const auto lie = [this](float x, float y, int above) {
        root().transform().SetLocalPosition({x, y});  // clips don't move it, and Reset leaves it there
        root().transform().SetLocalRotation({});
        root().transform().SetLocalScale(1);
        // Relative to the order the renderer already has, so that must be set before, and repeated
        // calls add up.
        render->sortingOrder += above;
    };
    if (side == NDirection::LEFT) return lie(3.6f, -6.2f, -1);
    if (side == NDirection::RIGHT) return lie(-3.6f, -6.2f, 1);
    if (side == NDirection::TOP) return lie(0, -8.2f, 1);
    if (side == NDirection::BOTTOM) return lie(0, -3, -1);
    lie(0, 0, 0);
}

Vector3 NErasePackingBoxBorderView::PlaceInWorld() const { return render->transform().Position(); }

void NErasePackingBoxCenterView::InitElement(NEraseElement& element) {
    NEraseComplexElementView::InitElement(element);
    SyncBox();
}

void NErasePackingBoxCenterView::SyncBox() {
    const auto* box = dynamic_cast<const NErasePackingBoxCenter*>(_element);
    // Counts the borders already gone: with 3 of the 4 left, one child is shown. Without box data
    // there are none.
    _childCount = box ? 4 - box->borderCount : 0;
    packRoot->SetActive(_element->name() == NElementName::PACKING_BOX_CENTER1);
    // Exactly one of the two roots is on, and the name of the element decides which. The second
    // line asks for the root's own flag, so a hidden parent doesn't matter.
    unpackRoot->SetActive(!packRoot->IsActiveSelf());
    ShowBox();
}

void NErasePackingBoxCenterView::ShowBox() {
    for (int i = 0; i < static_cast<int>(unpackChilds.size()); ++i)
        unpackChilds[static_cast<size_t>(i)]->SetActive(i < _childCount);
}

Ref<SceneObject> NErasePackingBoxCenterView::GetChild() const {
    // The first child still hidden, which is the next to appear: with one shown, index 1. Once all
    // are shown the clamp gives the last one. SyncBox raises the count, so the answer changes
    // after it.
    return unpackChilds[static_cast<size_t>(std::clamp(_childCount, 0, static_cast<int>(unpackChilds.size()) - 1))];
}
