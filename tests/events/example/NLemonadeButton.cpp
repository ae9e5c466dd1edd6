#include "events/example/NLemonadeButton.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/example/NLemonadeLogic.h"
#include "ui/dialogs/NUIManager.h"

DESCRIBE(NLemonadeButton) {
    FIELD(newCups);
    HANDLER(OnOpen);
}

static NLemonadeLogic& Logic() { return *NGameRuntime::GetLogic<NLemonadeLogic>(); }

std::string NLemonadeButton::ActivityTag() const { return NLemonadeLogic::TAG; }

bool NLemonadeButton::ShouldShowButton() const { return Logic().IsEventRunning(); }

bool NLemonadeButton::ShouldAddScore() const { return Logic().EventData()->NewCups() > 0; }

void NLemonadeButton::RefreshAddScoreUI() {
    newCups->SetText("+" + NumberText(Logic().EventData()->NewCups()));
    Logic().EventData()->SeeCups();
}

void NLemonadeButton::OnOpen() { NUIManager::Instance()->PushDialog("Lemonade_Start_Dialog"); }
