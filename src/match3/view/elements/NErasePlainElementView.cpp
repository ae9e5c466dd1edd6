#include "match3/view/elements/NErasePlainElementView.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/template/TemplateType.h"
#include "match3/model/NEraseDefine.h"

DESCRIBE(NErasePlainElementView) { FIELD(icon); }

DESCRIBE(NEraseCurrencyElementView) {
    FIELD(icon);
    FIELD(currencyIcon);
}

void NErasePlainElementView::InitElement(NEraseElement& element) {
    NEraseElementView::InitElement(element);
    SetElementImg(element, *icon);
    // The view lies on the lowest left cell that it covers.
    constexpr float half = NEraseDefine::CELL_SIZE / 2.0f;
    icon->transform().SetLocalPosition(
        {static_cast<float>(element.width() - 1) * half, static_cast<float>(element.height() - 1) * half});
}

NErasePlainElementView& NErasePlainElementView::MakePlaceholder(SceneObject& parent) {
    auto& object = SceneObject::Create("placeholder", &parent, false);
    SceneObject* inner = &object;
    for (const char* part : {"anchor", "content", "root", "icon"}) inner = &SceneObject::Create(part, inner);
    auto& view = object.AddComponent<NErasePlainElementView>();
    view.icon = &inner->AddComponent<SpriteRenderer>();
    object.SetActive(true);
    return view;
}

void NEraseCurrencyElementView::InitElement(NEraseElement& element) {
    NEraseElementView::InitElement(element);
    SetElementImg(element, *icon);
    SetElementCurrencyImg(element, *currencyIcon);
    currencyIcon->transform().SetLocalScale(0.4f);
}
