#pragma once

#include "engine/draw/Material.h"
#include "engine/ui/Element.h"
#include "engine/ui/Widget.h"

class DrawList;
struct Paint;

// Everything that shows something within its rectangle: pictures, texts, curves. Its canvas draws it.
class Graphic : public Widget {
    DESCRIBED(Graphic, Widget)

public:
    Color color;
    bool takesTouches = true;
    MaterialSlot material;
    Ref<ViewMask> maskedBy;  // one elsewhere in the tree, beside those above it

    virtual LayoutSize MeasureWidth() { return {}; }
    virtual LayoutSize MeasureHeight(float width) { return (void)width, LayoutSize{}; }
    // Whether a touch at a place within its rectangle meets it.
    virtual bool IsHit(Vector2 local) const { return (void)local, true; }
    // Whether it looks pressed itself, instead of moving with all else on a pressed button.
    virtual bool IsSunk() const { return false; }
    // Adds what it looks like now. The paint carries the tint and material that it is to be shown with.
    virtual void Draw(DrawList& list, const Matrix& toWorld, Paint paint) = 0;

protected:
    void OnAdded() override;
};

// The common alpha of all below it, and whether they can be touched.
class CanvasGroup : public Widget {
    DESCRIBED(CanvasGroup, Widget)

public:
    float alpha = 1;
    bool isInteractable = true;        // off: the buttons and other controls below do nothing
    bool blocksTouches = true;         // off: touches pass through all that is below
    bool ignoresParentGroups = false;  // groups above it do not count

private:
    void OnAdded() override;
};

// Decides whether a touch meets the graphics of its object and below, which its rectangle alone would allow.
class TouchFilter {
public:
    virtual ~TouchFilter() = default;
    virtual bool LetsHit(Vector2 screenPoint) const = 0;  // false: the touch goes to what lies behind
};
