/*
 * Leads the player to the dice board from the guide dialog and from the event button. Both send
 * OpenMonopolyDialog rather than open the board themselves.
 */
#include "events/explore/dice/MonopolyWays.h"

#include "engine/template/TemplateType.h"
#include "events/explore/dice/MonopolyEvents.h"
#include "events/explore/dice/NMonopolyHelper.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(NMainMonopolyGuidDialog) { HANDLER(OnGo); }
DESCRIBE(NMonopolyIcon) { HANDLER(OnClick); }

SAMPLE(Main_Monopoly_Guide_Dialog) { OpenEventSample<NMonopolyLogic>(name); }
SAMPLE(Main_Monopoly_Help_Dialog) { NMonopolyLogic::PushDialog(name); }

void NMainMonopolyGuidDialog::OnGo() {
    NUIManager::Instance()->PopDialog(this, [] { NEventManager::Instance()->Send<OpenMonopolyDialog>(); });
}

void NMonopolyIcon::OnStart() {
    NEventButtonOTA::OnStart();
    // The button redraws itself when the state of the run changes, not only when it starts.
    Listen<MonopolyProp::State>([this](const auto&) { UpdateUI(); });
}
void NMonopolyIcon::OnClick() {
    if (NMonopolyHelper::IsActivityOpen()) Send<OpenMonopolyDialog>();
}
