#include "ui/widgets/NButtonCoolDown.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"

DESCRIBE(NButtonCoolDown) { FIELD(cdTime); }

void NButtonCoolDown::OnStart() {
    const auto button = GetComponent<Button>();
    button->onClick.Add(Bind(this, [this, button] { StartRoutine(CoolDown(button)); }));
}

// Hiding the object ends the rest, but not what it has done.
void NButtonCoolDown::OnEnabled() { GetComponent<Button>()->SetEnabled(true); }

Routine NButtonCoolDown::CoolDown(Ref<Button> button) {
    button->SetEnabled(false);
    co_await Seconds(cdTime * timeScale);
    button->SetEnabled(true);
}
