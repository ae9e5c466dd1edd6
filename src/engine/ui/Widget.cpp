/*
 * Asks for the object's Element when a widget is added, and hands layout changes to Element.
 */
#include "engine/ui/Widget.h"

#include "engine/ui/Element.h"

DESCRIBE(Widget) {}

void Widget::OnAdded() { Element::Of(sceneObject()); }
void Widget::MarkLayout() { Element::MarkLayout(rect()); }
