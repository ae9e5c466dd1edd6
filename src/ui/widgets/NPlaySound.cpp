#include "ui/widgets/NPlaySound.h"

#include "core/bus/NGameEventComponent.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Toggle.h"

DESCRIBE(NPlaySound) { FIELD(type); }

void NPlaySound::OnWake() {
    const auto play = [this] { Send(PlaySound::Create(type)); };
    if (const auto button = GetComponent<Button>())
        button->onClick.Add(Bind(this, play));
    else if (const auto toggle = GetComponent<Toggle>())
        toggle->onChanged.Add(Bind(this, [play](bool) { play(); }));
}
