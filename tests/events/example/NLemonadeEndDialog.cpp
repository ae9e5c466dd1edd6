/*
 * Shows the cups of the run that is over and pays them on collect. CloseTheStand grants the chests
 * before the dialog closes; the reward dialog only shows what was granted, from where the cups
 * stood.
 */
#include "events/example/NLemonadeEndDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/rewards/NMainRewardCommonDialog.h"

DESCRIBE(NLemonadeEndDialog) {
    FIELD(cups);
    HANDLER(OnCollect);
}

SAMPLE(Lemonade_End_Dialog) {
    OpenEventSample<NLemonadeLogic>(name, [](auto& logic) { logic.EventData()->AddCup(); });
}

void NLemonadeEndDialog::OnStart() { cups->SetText(NumberText(Logic().EventData()->Cups())); }

void NLemonadeEndDialog::OnCollect() {
    auto rewards = Logic().CloseTheStand();
    OnClose();
    NMainRewardCommonDialog::Show(std::move(rewards), cups->transform().Position());
}
