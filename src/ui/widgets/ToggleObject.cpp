#include "ui/widgets/ToggleObject.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Toggle.h"

DESCRIBE(ToggleObject) {
    OPTIONAL_FIELD(Target);
    FIELD(IsReverse);
}

void ToggleObject::OnWake() {
    const auto show = [this](bool isOn) {
        if (Target) Target->SetActive(isOn != IsReverse);
    };
    const auto toggle = GetComponent<Toggle>();
    toggle->onChanged.Add(Bind(this, show));
    show(toggle->IsOn());
}
