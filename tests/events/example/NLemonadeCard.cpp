/*
 * Shows the cups sold so far and the one to win, as in "3 + 1".
 */
#include "events/example/NLemonadeCard.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"

DESCRIBE(NLemonadeCard) { FIELD(cups); }

void NLemonadeCard::Init(NGameDialogBase&, const NEraseStepData&) {
    cups->SetText(NumberText(Logic().EventData()->Cups()) + " + 1");
}
