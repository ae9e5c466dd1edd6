/*
 * Turns the screen's safe rectangle into anchors, as parts of the screen's size, and sets them
 * only when they differ.
 */
#include "engine/ui/SafeArea.h"

#include "engine/window/Screen.h"

DESCRIBE(SafeArea) {}

void SafeArea::Fit() const {
    const Rect safe = Screen::SafeArea();
    const Vector2 low = Vector2{safe.x, safe.y} / Screen::Size(), high = low + safe.Size() / Screen::Size();
    if (low == rect().AnchorMin() && high == rect().AnchorMax()) return;
    rect().Stretch();
    rect().SetAnchors(low, high);
}
