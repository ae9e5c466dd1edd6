/*
 * Handles presses, taps and long presses on controls. A control registers with its object's
 * Element, where the canvas finds it to sink or grey what lies within. Pointer events pass through
 * IsInteractable before handlers run, first the one named by the template and then the listeners
 * in code.
 */
#include "engine/ui/Button.h"

#include "engine/ui/Element.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Image.h"

DESCRIBE(Selectable) {
    FIELD(isInteractable);
    FIELD(pressDepth);
    FIELD(turnsGrey);
}
DESCRIBE(Button) {
    FIELD(click);
    FIELD(longPress);
    FIELD(longPressTime);
}

Listeners<Selectable&> Selectable::onTap;

void Selectable::OnAdded() {
    Widget::OnAdded();
    Element::Of(sceneObject()).selectable = this;
}

bool Selectable::IsInteractable() const {
    if (!isInteractable) return false;
    for (Ref<SceneObject> at = &sceneObject(); at; at = at->Parent()) {
        const Element* element = Element::Find(*at);
        // A group that is switched off neither blocks nor shields; one that ignores its parents is
        // still asked itself before the walk ends.
        if (!element || !element->group || !element->group->IsEnabled()) continue;
        if (!element->group->isInteractable) return false;
        if (element->group->ignoresParentGroups) break;
    }
    return true;
}

void Selectable::SetPressed(bool pressed) {
    isPressed = pressed;
    if (const auto image = GetComponent<Image>(); image && pressDepth > 0) image->SetPressed(pressed);
}

// A press on a control that is switched off leaves it unpressed, so it does not sink.
void Selectable::OnPointerDown(const PointerEvent&) { SetPressed(IsInteractable()); }
void Selectable::OnPointerUp(const PointerEvent&) { SetPressed(false); }

void Button::Click() {
    if (IsActiveAndEnabled() && IsInteractable()) CallHandlers();
}

void Button::CallHandlers() {
    Pointers::Select(&sceneObject());
    // The handler may remove the button, so self is checked before its members are used again.
    const Ref<Button> self = this;
    click.Call();
    if (self) onClick.Call(ClassName());
}

void Button::OnPointerClick(const PointerEvent&) {
    const Ref<Button> self = this;
    if (IsInteractable()) onTap.Call(ClassName(), *this);
    if (self) Click();
}

// Zero when neither the template nor a listener wants long presses.
float Button::LongPressTime() const { return longPress || !onLongPress.IsEmpty() ? longPressTime : 0; }

void Button::OnLongPress(const PointerEvent&) {
    if (!IsInteractable()) return;
    const Ref<Button> self = this;
    longPress.Call();
    if (self) onLongPress.Call(ClassName());
}
