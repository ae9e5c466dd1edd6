#include "events/example/NLemonadeStartDialog.h"

#include "engine/template/TemplateType.h"
#include "events/example/NLemonadeLogic.h"
#include "events/framework/NActivityHelper.h"
#include "ui/NCountdownLabel.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(NLemonadeStartDialog) { FIELD(timeLeft); }

static NLemonadeLogic& Logic() { return *NGameRuntime::GetLogic<NLemonadeLogic>(); }

SAMPLE(Lemonade_Start_Dialog) {
    Logic().BeginSample();
    NUIManager::Instance()->PushDialog(name);
}

std::string NLemonadeStartDialog::ActivityTag() const { return NLemonadeLogic::TAG; }

void NLemonadeStartDialog::OnStart() {
    NBaseEventStartDialog::OnStart();
    timeLeft->Init([] { return NActivityHelper::GetActivityEndCountdown(Logic().CurrentEventId()); },
                   Bind(this, [this] { OnClose(); }));
}
