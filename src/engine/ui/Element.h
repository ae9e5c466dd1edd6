#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

class Canvas;
class CanvasGroup;
class ContentSizeFitter;
class Graphic;
class LayoutElement;
class LayoutGroup;
class Selectable;
class TouchMask;
class ViewMask;

// How large something is at least, would like to be, and what share of spare room it takes.
struct LayoutSize {
    float min = 0, preferred = 0, flexible = 0;
    LayoutSize Or(const LayoutSize& other) const {
        return {std::max(min, other.min), std::max(preferred, other.preferred), std::max(flexible, other.flexible)};
    }
};

// The widgets of one object by what they are, so that layouts, drawing and touches find them without search.
class Element final : public RectExtension {
public:
    static Element& Of(SceneObject& object);           // makes its transform a rectangle
    static Element* Find(const SceneObject& object) {  // null when it has no widgets
        const RectTransform* rect = object.FindRect();
        return rect ? static_cast<Element*>(rect->extension.get()) : nullptr;
    }

    Ref<Graphic> graphic;
    Ref<Canvas> canvas;
    Ref<CanvasGroup> group;
    Ref<ViewMask> mask;
    Ref<Selectable> selectable;
    Ref<LayoutElement> wishes;
    Ref<LayoutGroup> layout;
    Ref<ContentSizeFitter> fitter;

    // The size that its widgets ask for. The height depends on the width that it gets.
    LayoutSize MeasureWidth() const;
    LayoutSize MeasureHeight(float width) const;
    float FittedWidth(float own) const;  // after its own size fitter
    float FittedHeight(Vector2 own) const;
    bool IgnoresLayout() const;

    // Layouts at and around the rectangle settle anew, as far up as they depend on it.
    static void MarkLayout(RectTransform& rect);

private:
    void Settle(RectTransform& rect) override;
    void OnChildrenChanged(RectTransform& rect) override;
    void OnWidgetsChanged(RectTransform& rect) override { MarkLayout(rect); }
    bool ArrangesChildren() const;

    // What its layout asked last, until something in it changes. Without this each level of nested layouts would
    // measure all below it several times.
    struct Measured {
        bool isKnown = false;
        float width = 0;  // the height is for this one
        LayoutSize size;
    };
    mutable Measured measuredWidth, measuredHeight;
    bool isLayoutDue = true;
    Vector2 laidOutSize{-1, -1};
};
