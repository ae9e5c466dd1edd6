/*
 * Keeps one value between two ends, shows it through the anchors of the bar and the handle, and
 * lets a finger set it. A press or a drag goes through Follow to SetValue, which holds the value
 * in its range, then shows and reports it if it changed. Loading and enabling only show it.
 */
#include "engine/ui/Slider.h"

#include <cmath>

DESCRIBE(Slider) {
    OPTIONAL_FIELD(bar);
    OPTIONAL_FIELD(handle);
    FIELD(minValue);
    FIELD(maxValue);
    FIELD(isWhole);
    FIELD(value);
}

float Slider::NormalizedValue() const {
    return maxValue > minValue ? std::clamp((value - minValue) / (maxValue - minValue), 0.0f, 1.0f) : 0;
}

void Slider::SetValue(float newValue) {
    // std::clamp needs a low bound that is not above the high one; with crossed ends the value
    // becomes minValue.
    newValue = std::clamp(isWhole ? std::round(newValue) : newValue, minValue, std::max(minValue, maxValue));
    if (newValue == value) return;
    value = newValue;
    Show();
    onChanged.Call(ClassName(), value);
}

void Slider::OnFieldsSet() {
    Selectable::OnFieldsSet();
    Show();
}

void Slider::OnEnabled() {
    Selectable::OnEnabled();
    Show();
}

void Slider::Show() const {
    const Vector2 size = rect().Size();
    const float part = NormalizedValue();
    const bool isUpright = size.y > size.x;
    if (bar) bar->SetAnchors({0, 0}, isUpright ? Vector2{1, part} : Vector2{part, 1});
    if (!handle) return;
    const Vector2 low = handle->AnchorMin(), high = handle->AnchorMax();
    if (isUpright)
        handle->SetAnchors({low.x, part}, {high.x, part});
    else
        handle->SetAnchors({part, low.y}, {part, high.y});
}

void Slider::Follow(const PointerEvent& event) {
    if (!IsInteractable()) return;
    // The handle's anchors are parts of its parent's rectangle, so the finger is measured there
    // too.
    const auto around = handle ? handle->sceneObject().Parent() : nullptr;
    const RectTransform& way = around && around->FindRect() ? *around->FindRect() : rect();
    const Rect area = way.LocalRect();
    const Vector2 at = way.WorldToLocal(event.World());
    const float part = area.height > area.width ? (at.y - area.y) / area.height : (at.x - area.x) / area.width;
    // From 10 to 20, a finger at a quarter of the way gives 12.5, or 13 when isWhole is set.
    SetValue(minValue + std::clamp(part, 0.0f, 1.0f) * (maxValue - minValue));
}

void Slider::OnPointerDown(const PointerEvent& event) { Follow(event); }
void Slider::OnDrag(const PointerEvent& event) { Follow(event); }
