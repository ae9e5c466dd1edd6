#pragma once

#include "engine/ui/Button.h"

class ToggleGroup;

// A switch. Its mark is shown while it is on.
class Toggle : public Selectable, public PointerClickHandler {
    DESCRIBED(Toggle, Selectable)

public:
    Ref<SceneObject> mark, offMark;  // shown while it is on, and while it is off
    Ref<ToggleGroup> group;          // of which only one is on

    bool IsOn() const { return isOn; }
    void SetOn(bool on);
    Listeners<bool> onChanged;

    void OnPointerClick(const PointerEvent& event) override;

protected:
    void OnWake() override;

private:
    friend class ToggleGroup;
    bool isOn = false;
    Handler click;  // named by the template: the player has switched it, to 1 (on) or 0
    void Show() const;
};

// Lets one of its toggles be on, and keeps it on until another is.
class ToggleGroup : public Component {
    DESCRIBED(ToggleGroup, Component)

public:
    bool allowsNone = false;
    Ref<Toggle> On() const;

private:
    friend class Toggle;
    std::vector<Ref<Toggle>> toggles;  // those that woke or were ever on
    void Join(Toggle& toggle);
};
