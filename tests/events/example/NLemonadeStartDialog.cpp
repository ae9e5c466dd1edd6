#include "events/example/NLemonadeStartDialog.h"

#include "engine/template/TemplateType.h"
#include "events/example/NLemonadeLogic.h"
#include "events/framework/NActivityHelper.h"
#include "ui/NCountdownLabel.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(NLemonadeStartDialog) { FIELD(timeLeft); }

SAMPLE(Lemonade_Start_Dialog) { NUIManager::Instance()->PushDialog(name); }

std::string NLemonadeStartDialog::ActivityTag() const { return NLemonadeLogic::TAG; }

void NLemonadeStartDialog::OnStart() {
    NBaseEventStartDialog::OnStart();
    timeLeft->Init([tag = ActivityTag()] { return NActivityHelper::GetActivityEndCountdown(tag); },
                   Bind(this, [this] { OnClose(); }));
}
