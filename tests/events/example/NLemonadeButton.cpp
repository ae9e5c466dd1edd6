/*
 * Shows the cups not yet seen, as in "+2", before SeeCups brings their number to 0.
 */
#include "events/example/NLemonadeButton.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"

DESCRIBE(NLemonadeButton) {
    FIELD(newCups);
    HANDLER(OnOpen);
}

void NLemonadeButton::RefreshAddScoreUI() {
    newCups->SetText("+" + NumberText(Logic().EventData()->NewCups()));
    Logic().EventData()->SeeCups();
}
