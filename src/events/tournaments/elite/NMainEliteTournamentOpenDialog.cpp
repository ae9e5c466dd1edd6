/*
 * Fills the start dialog with the title from the event's row, or an empty one without a row. When
 * it closes, it asks for the rank list by an event, which the tournament's logic answers.
 */
#include "events/tournaments/elite/NMainEliteTournamentOpenDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "tables/EventTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NMainEliteTournamentOpenDialog) { FIELD(TxtTitle); }

SAMPLE(Main_All_Pass_Elite_Tournament_Open_Dialog) { OpenEventSample<NEliteTournamentLogic>(name); }
SAMPLE(Main_All_Pass_Elite_Tournament_Help_Dialog) { OpenEventSample<NEliteTournamentLogic>(name); }

void NMainEliteTournamentOpenDialog::OnStart() {
    NBaseEventStartDialog::OnStart();
    const auto event = Logic().EventRow();
    NLocalizeLabel::SetText(TxtTitle, event ? std::string(event->Title) : "");
    ClosedEvent.Add([] {
        // Offline the list could not be loaded, so closing leads nowhere further.
        if (!NGameRuntime::Instance()->IsOffline()) NEventManager::Instance()->Send(ShowEliteRankDialog());
    });
}
