#include "engine/ui/Graphic.h"

#include "engine/draw/DrawTemplates.h"

DESCRIBE(Graphic) {
    FIELD(color);
    FIELD(takesTouches);
    FIELD(material);
}
DESCRIBE(CanvasGroup) {
    FIELD(alpha);
    FIELD(isInteractable);
    FIELD(blocksTouches);
    FIELD(ignoresParentGroups);
}

void Graphic::OnAdded() {
    Widget::OnAdded();
    Element::Of(sceneObject()).graphic = this;
}

void CanvasGroup::OnAdded() {
    Widget::OnAdded();
    Element::Of(sceneObject()).group = this;
}
