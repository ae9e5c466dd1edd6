/*
 * Tells the player what a contest is about and leads him on into it. The green button closes the
 * dialog and lets OnClickGo follow once it has closed, so the next dialog or level doesn't start
 * on top of this one. The samples begin a contest where the dialog needs one, and the help dialogs
 * are pushed alone.
 */
#include "events/tournaments/cup/CupInfoDialogs.h"

#include "engine/device/Settings.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/tournaments/NTournamentLogic.h"
#include "events/tournaments/cup/CupDialogs.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"
#include "userdata/tournaments/NTournamentData.h"

DESCRIBE(NTournamentDetailDialog) {
    FIELD(title);
    HANDLER(OnStartPlaying);
    HANDLER(OnHelp);
}
DESCRIBE(NMainTournamentHelpDialog) {}

SAMPLE(Main_Tournament_Detail_Dialog) {
    BeginCupSample(34);
    NUIManager::Instance()->PushDialog(name);
}
SAMPLE(Main_Tournament_Help_Dialog) { NUIManager::Instance()->PushDialog(name); }
SAMPLE(Main_Race_Detail_Dialog, points) {
    BeginCupSample(5);
    Settings::Set("tourment.race.key", 1);  // else the race begins with its help
    NUIManager::Instance()->PushDialog(name);
}
SAMPLE(Main_Race_Help_Dialog, points) { NUIManager::Instance()->PushDialog(name); }
// The last argument names the bundle with the other look; the samples above leave it out.
SAMPLE(Main_Race_Help_Reskin_Dialog) { NUIManager::Instance()->PushDialog(name, {}, false, "reindeer_race"); }

std::string NTournamentDetailDialog::ActivityTag() const { return NGameTableTools::EVENT_TYPE_TOURNAMENT; }

void NTournamentDetailDialog::OnStart() {
    NBaseEventStartDialog::OnStart();
    // Without an event row the title stays as the template has it.
    if (const auto event = NGameRuntime::GetLogic<NTournamentLogic>()->EventRow())
        NLocalizeLabel::SetText(title, event->Title);
}

void NTournamentDetailDialog::OnClose() {
    NGameRuntime::UserData()->tournamentData().SetShowDetailDialog(false);
    CloseDialog();
}

void NTournamentDetailDialog::OnStartPlaying() {
    // A second tap during the closing would add OnClickGo once more, and the player would be led
    // in twice.
    if (isClosing()) return;
    // The time can run out while the dialog is open; then the button just closes it.
    if (NGameRuntime::GetLogic<NTournamentLogic>()->CountDown() > 0) ClosedEvent.Add(OnClickGo);
    OnClose();
}

void NTournamentDetailDialog::OnHelp() { NUIManager::Instance()->PushDialogIfNotExist("Main_Tournament_Help_Dialog"); }
