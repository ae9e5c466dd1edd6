#include "engine/ui/Graphic.h"

#include "engine/base/Log.h"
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
    Element& element = Element::Of(sceneObject());
    if (element.graphic) LogError("{0} has two graphics: only the last one shows", sceneObject().name);
    element.graphic = this;
}

void CanvasGroup::OnAdded() {
    Widget::OnAdded();
    Element::Of(sceneObject()).group = this;
}
