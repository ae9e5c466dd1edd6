#pragma once

#include "engine/base/Listeners.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Pointers.h"
#include "engine/ui/Widget.h"

// What the player operates: it can be switched off, alone or by a CanvasGroup above it, and moves onto its
// lower edge while it is pressed.
class Selectable : public Widget, public PointerDownHandler, public PointerUpHandler {
    DESCRIBED(Selectable, Widget)

public:
    bool isInteractable = true;
    float pressDepth = 5.7f;      // units; 0: it does not move
    bool turnsGrey = true;        // while it is not interactable
    bool IsInteractable() const;  // itself, and by all groups above it
    bool IsPressed() const { return isPressed; }
    static Listeners<Selectable&> onTap;  // a finger uses any of them, whatever they do then

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;

protected:
    void OnAdded() override;

private:
    bool isPressed = false;
    void SetPressed(bool pressed);
};

class Button : public Selectable, public PointerClickHandler, public LongPressHandler {
    DESCRIBED(Button, Selectable)

public:
    Listeners<> onClick;
    Listeners<> onLongPress;
    float longPressTime = 0.5f;

    // As if it had been tapped. Does nothing while it cannot be.
    void Click();
    void CallHandlers();  // also while it is hidden

    void OnPointerClick(const PointerEvent& event) override;
    float LongPressTime() const override;
    void OnLongPress(const PointerEvent& event) override;

private:
    Handler click, longPress;  // named by the template
};
