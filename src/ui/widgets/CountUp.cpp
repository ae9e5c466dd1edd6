/*
 * Splits the label's text into a prefix and digits at the start, then writes a growing number
 * after the prefix in each frame. When it is disabled, the full text comes back. What it wrote
 * last is kept in shown, so a text set by somebody else is noticed and left alone.
 */
#include "ui/widgets/CountUp.h"

#include "engine/animation/Easing.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Text.h"

DESCRIBE(CountUp) { FIELD(seconds); }

void CountUp::OnStart() {
    label = GetComponent<Text>();
    whole = shown = label->GetText();
    // "x3000" gives from = 1 and digits = 4. Without a digit, from is the length and digits is 0.
    from = std::min(whole.find_first_of("0123456789"), whole.size());
    digits = std::min(whole.find_first_not_of("0123456789", from), whole.size()) - from;
}

void CountUp::OnUpdate() {
    const auto group = sceneObject().GetComponentInParent<CanvasGroup>();
    // The time stands still meanwhile, so the count starts at 0 when the group appears.
    if (group && group->alpha < 0.5f) return;  // it is still to come
    time += Time::delta;
    int number = 0;
    const float part = std::min(time / seconds, 1.0f);
    // Small numbers, durations and what somebody has changed meanwhile stay as they are.
    if (part >= 1 || digits < 2 || from + digits < whole.size() || label->GetText() != shown ||
        !ParseNumber(whole.substr(from, digits), number))
        return SetEnabled(false);
    // Half way through, the easing is at 0.75: "x3000" reads "x2250".
    Show(whole.substr(0, from) + std::to_string(static_cast<int>(number * Eased(Easing::OutQuad, part))));
}

void CountUp::OnDisabled() {
    if (label && label->GetText() == shown) Show(whole);
}

void CountUp::Show(const std::string& text) {
    shown = text;
    label->SetText(text);
}
