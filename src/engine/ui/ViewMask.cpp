/*
 * Limits drawing and touches to the area of a widget. A mask enters itself in the Element of its
 * object; Push puts one clip or mask on the draw list, and the matching Pop takes it off again.
 * Shows answers the same question for a single point.
 */
#include "engine/ui/ViewMask.h"

#include "engine/draw/DrawList.h"
#include "engine/draw/Sprite.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Element.h"
#include "engine/ui/Image.h"

DESCRIBE(ViewMask) {}
DESCRIBE(RectMask) {}
DESCRIBE(AlphaMask) {
    FIELD(showsPicture);
    FIELD(isInverted);
}

void ViewMask::OnAdded() {
    Widget::OnAdded();
    Element::Of(sceneObject()).mask = this;
}

void RectMask::Push(DrawList& list) const { list.PushClip(rect().WorldBounds()); }
void RectMask::Pop(DrawList& list) const { list.PopClip(); }
bool RectMask::Shows(const Vector3& world) const { return rect().LocalRect().Contains(rect().WorldToLocal(world)); }

void AlphaMask::Push(DrawList& list) const {
    const auto image = GetComponent<Image>();
    const auto sprite = image ? image->ShownSprite() : nullptr;
    // Without a sprite a white one is used over the same rectangle.
    Mask mask = Mask::Of(sprite ? *sprite : Sprite::White(), rect().LocalRect(), rect().ToWorld());
    mask.isInverted = isInverted;
    list.PushMask(mask);
}
void AlphaMask::Pop(DrawList& list) const { list.PopMask(); }
bool AlphaMask::Shows(const Vector3& world) const {
    const Vector2 local = rect().WorldToLocal(world);
    const auto image = GetComponent<Image>();
    const bool isInside = rect().LocalRect().Contains(local) && (!image || image->OpacityAt(local) > 0);
    // Inverting turns the answer round, so a point outside the rectangle gives false != true and
    // is shown.
    return isInside != isInverted;
}
