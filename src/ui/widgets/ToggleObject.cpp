/*
 * Switches the target on or off with the toggle, once on waking and then at each change.
 */
#include "ui/widgets/ToggleObject.h"

#include "core/scene/SceneUtils.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Toggle.h"
#include "ui/widgets/FadingGroup.h"

DESCRIBE(ToggleObject) {
    OPTIONAL_FIELD(Target);
    FIELD(IsReverse);
}

void ToggleObject::OnWake() {
    const auto show = [this](bool isOn) {
        if (Target) Target->SetActive(isOn != IsReverse);
    };
    const auto toggle = GetComponent<Toggle>();
    // If it woke in frame 100, changes in frames 100 and 101 show the page plainly; from 102 on it
    // gets a FadingGroup first.
    toggle->onChanged.Add(Bind(this, [this, show, born = Time::frame](bool isOn) {
        // The first page comes with its dialog, others come in within a moment.
        if (Target && Time::frame > born + 1) GameUtils::GetOrAddComponent<FadingGroup>(*Target);
        show(isOn);
    }));
    show(toggle->IsOn());
}
