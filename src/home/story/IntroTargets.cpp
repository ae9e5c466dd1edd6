/*
 * Reports taps on marked screen parts to the running lesson as IntroClickTarget events.
 */
#include "home/story/IntroTargets.h"

#include "core/time/BehaviourExt.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "home/story/IntroEvents.h"
#include "ui/widgets/NSelectableUnit.h"

DESCRIBE(NIntroHighlight) { OPTIONAL_FIELD(bindIntroSteps); }
DESCRIBE(NIntroTargetButton) { OPTIONAL_FIELD(bindIntroSteps); }
DESCRIBE(NIntroTargetButtonDelay) { OPTIONAL_FIELD(delay); }

void NIntroTargetButton::OnStart() {
    // Must be set before the start: later the buttons are already bound.
    if (isToldByOwner) return;
    // The handlers call the virtual OnClick, so a delayed target waits here too.
    for (const auto& button : sceneObject().GetComponentsInChildren<Button>(true))
        button->onClick.Add(Bind(this, [this] { OnClick(); }));
    if (const auto area = GetComponent<NSelectableUnit>()) area->clickCallback = Bind(this, [this] { OnClick(); });
}
void NIntroTargetButton::OnClick() { Send(IntroClickTarget::Create(bindIntroSteps, false)); }

void NIntroTargetButtonDelay::OnClick() {
    // The default of -1 reports the tap at once.
    if (delay <= 0) return NIntroTargetButton::OnClick();
    BehaviourExt::Delay(*this, delay * timeScale, [this] { NIntroTargetButton::OnClick(); });
}
