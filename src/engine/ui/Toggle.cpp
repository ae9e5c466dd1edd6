/*
 * Flips a toggle by click or by SetOn and shows the matching mark. Switching one on in a group
 * first switches the others off, and their listeners hear of it before its own do. Those listeners
 * may run other code, so a Ref to the toggle itself is tested before going on.
 */
#include "engine/ui/Toggle.h"

#include "engine/base/Contains.h"

DESCRIBE(Toggle) {
    OPTIONAL_FIELD(mark);
    OPTIONAL_FIELD(offMark);
    OPTIONAL_FIELD(group);
    FIELD(isOn);
    FIELD(click);
}
DESCRIBE(ToggleGroup) { FIELD(allowsNone); }

void Toggle::OnWake() {
    if (group) group->Join(*this);
    Show();
}

void Toggle::Show() const {
    if (mark) mark->SetActive(isOn);
    if (offMark) offMark->SetActive(!isOn);
}

void Toggle::SetOn(bool on) {
    if (on == isOn) return;
    // Without allowsNone the toggle that is on cannot be switched off directly; only another one
    // going on does that.
    if (group && !on && !group->allowsNone && group->On() == this) return;
    isOn = on;
    const Ref<Toggle> self = this;
    if (group && on) {
        group->Join(*this);
        // A copy, as listeners called in the loop may make toggles join.
        const auto others = group->toggles;
        for (const auto& other : others)
            if (other && other != self && other->isOn) {
                other->isOn = false;
                other->Show();
                other->onChanged.Call(other->ClassName(), false);
            }
    }
    if (!self) return;
    Show();
    onChanged.Call(ClassName(), on);
}

void Toggle::OnPointerClick(const PointerEvent&) {
    if (!IsInteractable()) return;
    const Ref<Toggle> self = this;
    const bool wasOn = isOn;
    SetOn(!wasOn);
    // SetOn may have refused the change, and then nobody is told.
    if (self && isOn != wasOn) onTap.Call(ClassName(), *this);
    if (self && isOn != wasOn) click.Call(isOn);
}

void ToggleGroup::Join(Toggle& toggle) {
    std::erase(toggles, nullptr);
    if (!Contains(toggles, &toggle)) toggles.push_back(&toggle);
}

Ref<Toggle> ToggleGroup::On() const {
    for (const auto& toggle : toggles)
        if (toggle && toggle->isOn) return toggle;
    return {};
}
