/*
 * Enters graphics and groups into their object's Element, where canvas and layouts find them, and
 * lets clips animate alpha. Both OnAdded methods go through Element::Of, which makes the transform
 * a rectangle and creates the Element if need be.
 */
#include "engine/ui/Graphic.h"

#include "engine/animation/Clip.h"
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

// Of a group when there is one, else of the picture or text alone.
static const ClipProperty alpha("alpha", [](SceneObject& object) -> ClipProperty::Setter {
    const Element* element = Element::Find(object);
    if (!element) return {};
    // Group or graphic is chosen once, when the setter is made; a group added later is not picked
    // up by it.
    if (element->group) return [group = element->group](float value) { group->alpha = value; };
    if (element->graphic) return [graphic = element->graphic](float value) { graphic->color.a = value; };
    return {};
});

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
