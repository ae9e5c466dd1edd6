/*
 * Fills the renderers of simple pieces when a view receives its element. Each InitElement lets the
 * base class prepare the view first, then sets the picture with SetElementImg, and last changes
 * what differs for its kind: an offset, a ground, a number or a carried icon. That order matters,
 * since the later steps replace or build on what the earlier ones set.
 */
#include "match3/view/elements/NErasePlainElementView.h"

#include "engine/draw/DrawTemplates.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "match3/model/EraseElements.h"
#include "match3/model/NEraseDefine.h"

DESCRIBE(NErasePlainElementView) { FIELD(icon); }

DESCRIBE(NEraseHasGroundElementView) {
    FIELD(elementImg);
    FIELD(groundImg);
}

DESCRIBE(NEraseLimitedRandomNormalView) {
    FIELD(icon);
    FIELD(RandomSprites);
    FIELD(canvas);
    FIELD(txt);
}

DESCRIBE(NEraseCurrencyElementView) {
    FIELD(icon);
    FIELD(currencyIcon);
}

void NErasePlainElementView::InitElement(NEraseElement& element) {
    NEraseElementView::InitElement(element);
    SetElementImg(element, *icon);
    // The view lies on the lowest left cell that it covers.
    constexpr float half = NEraseDefine::CELL_SIZE / 2.0f;
    // Moves the picture from the middle of that cell to the middle of the whole element: half a
    // cell for each cell beyond the first. One cell gives no offset, a width of 2 gives half a
    // cell to the right.
    icon->transform().SetLocalPosition(
        {static_cast<float>(element.width() - 1) * half, static_cast<float>(element.height() - 1) * half});
}

NErasePlainElementView& NErasePlainElementView::MakePlaceholder(SceneObject& parent) {
    // Stays switched off until the three nested objects and the icon exist and the view knows its
    // renderer.
    auto& object = SceneObject::Create("placeholder", &parent, false);
    // Each pass creates a child of the previous object, so in the end this points to the innermost
    // one, "icon".
    SceneObject* inner = &object;
    for (const char* part : {"anchor", "content", "root", "icon"}) inner = &SceneObject::Create(part, inner);
    auto& view = object.AddComponent<NErasePlainElementView>();
    view.icon = &inner->AddComponent<SpriteRenderer>();
    object.SetActive(true);
    return view;
}

void NEraseHasGroundElementView::InitElement(NEraseElement& element) {
    NEraseElementView::InitElement(element);
    SetElementImg(element, *elementImg);
    groundImg->sortingLayer = SortingLayer::Element;
    // Set from the element's layer on each use, because a pooled view may have served another one
    // before.
    groundImg->sortingOrder = NEraseDefine::ElementLayerToOrder(element.layer(), true);
}

void NEraseLimitedRandomNormalView::InitElement(NEraseElement& element) {
    NEraseElementView::InitElement(element);
    SetElementImg(element, *icon);
    const auto* random = dynamic_cast<const NEraseLimitedRandomNormalElement*>(&element);
    const int number = random ? random->colorIndex : 1;
    // Replaces the sprite that SetElementImg chose but keeps its drawing order. Colour 1 is at
    // index 0; a number past the list shows the last sprite, while the text still shows the number
    // itself.
    icon->sprite = RandomSprites[static_cast<size_t>(std::clamp<int>(number, 1, std::ssize(RandomSprites)) - 1)];
    icon->SetEnabled(true);
    // One above the wrapping, so that the number isn't hidden by it.
    canvas->sortingOrder = icon->sortingOrder + 1;
    txt->SetText(std::to_string(number));
}

void NEraseCurrencyElementView::InitElement(NEraseElement& element) {
    NEraseElementView::InitElement(element);
    SetElementImg(element, *icon);
    SetElementCurrencyImg(element, *currencyIcon);
    currencyIcon->transform().SetLocalScale(0.4f);
}
