/*
 * Works out how large an object's widgets want to be and settles its rectangle when that may have
 * changed. MarkLayout forgets old measurements and marks the rectangles that depend on them;
 * Settle then fits a marked one to its content and lets its layout arrange the children. What a
 * layout measured is kept until the next MarkLayout, so a change of content has to go through
 * there.
 */
#include "engine/ui/Element.h"

#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"

Element& Element::Of(SceneObject& object) {
    RectTransform& rect = object.MakeRect();
    if (!rect.extension) rect.extension = std::make_unique<Element>();
    return static_cast<Element&>(*rect.extension);
}

bool Element::ArrangesChildren() const { return layout && layout->IsEnabled(); }

bool Element::IgnoresLayout() const { return wishes && wishes->IsEnabled() && wishes->IgnoresLayout(); }

// Graphic and layout are merged by the larger of each figure, then the LayoutElement may replace
// the result: preferred widths of 80 and 120 give 120 before that.
LayoutSize Element::MeasureWidth() const {
    LayoutSize size;
    if (graphic && graphic->IsEnabled()) size = graphic->MeasureWidth();
    if (ArrangesChildren()) {
        if (!measuredWidth.isKnown) measuredWidth = {true, 0, layout->MeasureWidth()};
        size = size.Or(measuredWidth.size);
    }
    return wishes && wishes->IsEnabled() ? wishes->Replace(0, size) : size;
}

LayoutSize Element::MeasureHeight(float width) const {
    LayoutSize size;
    if (graphic && graphic->IsEnabled()) size = graphic->MeasureHeight(width);
    if (ArrangesChildren()) {
        if (!measuredHeight.isKnown || measuredHeight.width != width)
            measuredHeight = {true, width, layout->MeasureHeight(width)};
        size = size.Or(measuredHeight.size);
    }
    return wishes && wishes->IsEnabled() ? wishes->Replace(1, size) : size;
}

float Element::FittedWidth(float own) const {
    return fitter && fitter->IsEnabled() && fitter->FitsWidth() ? MeasureWidth().preferred : own;
}
float Element::FittedHeight(Vector2 own) const {
    return fitter && fitter->IsEnabled() && fitter->FitsHeight() ? MeasureHeight(own.x).preferred : own.y;
}

void Element::Settle(RectTransform& rect) {
    // A rectangle that only moved keeps its layout, so that children may be moved by hand within it.
    if (!isLayoutDue && rect.Size() == laidOutSize) return;
    // Cleared first, so that a mark set while fitting or arranging is not lost.
    isLayoutDue = false;
    Vector2 size = rect.Size();
    size.x = FittedWidth(size.x);
    // Comes after the width, as the height is measured for the fitted one.
    size.y = FittedHeight(size);
    if (size != rect.Size()) rect.Fit(size);
    laidOutSize = size;
    if (ArrangesChildren()) layout->Arrange(size);
}

void Element::OnChildrenChanged(RectTransform& rect) {
    if (ArrangesChildren()) MarkLayout(rect);
}

void Element::MarkLayout(RectTransform& rect) {
    RectTransform* highest = nullptr;
    for (RectTransform* at = &rect; at;) {
        Element* element = static_cast<Element*>(at->extension.get());
        const bool depends = element && (element->ArrangesChildren() || element->fitter);
        // The start may depend on nothing itself and still matter to a layout above it. Beyond it,
        // the first rectangle without layout or fitter ends the walk: a text in a layout in a
        // plain panel marks the layout and stops at the panel.
        if (!depends && at != &rect) break;
        if (element) element->measuredWidth.isKnown = element->measuredHeight.isKnown = false;
        if (depends) {
            element->isLayoutDue = true;
            highest = at;
        }
        const auto parent = at->sceneObject().Parent();
        at = parent ? parent->FindRect() : nullptr;
    }
    if (highest) highest->MarkMoved();
}
