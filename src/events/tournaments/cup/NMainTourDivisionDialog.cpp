/*
 * Adds leagues to the rank list of a cup: the icon and name of the player's league, and lines in
 * the list for going up and down. The league index is noted on opening and compared with the user
 * data once the league change dialog has closed. The ranking itself is left to the base dialog.
 */
#include "events/tournaments/cup/NMainTourDivisionDialog.h"

#include "core/time/BehaviourExt.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/tournaments/NTournamentHelper.h"
#include "events/tournaments/cup/CupDialogs.h"
#include "events/tournaments/cup/DivisionDialogs.h"
#include "events/tournaments/cup/TourDivisionRankListView.h"
#include "runtime/NGameRuntime.h"
#include "tables/TournamentTables.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/NUserData.h"
#include "userdata/tournaments/NTournamentData.h"

DESCRIBE(NMainTourDivisionDialog) {
    FIELD(divIcon);
    FIELD(divName);
    HANDLER(OnClickDivisionHelp);
}

SAMPLE(Main_Tournament_Division_Rank_Dialog) {
    NGameRuntime::UserData()->tournamentData().SetDivisionIndex(1);
    OpenCupSample(name, 34);
}

static const NTournamentData& Data() { return NGameRuntime::UserData()->tournamentData(); }

void NMainTourDivisionDialog::OnStart() {
    // ShowChange gets the direction from this older index, so it has to be read before the league
    // can change.
    _oldDivIndex = Data().DivisionIndex();
    const auto cup = NTournamentHelper::GetTournamentTableEntry();
    const auto list = tournamentRankListView.As<TourDivisionRankListView>();
    const auto [isUp, isDown] = NTournamentHelper::CheckShowUpOrDown();
    // Has to come before the base OnStart, since the list places its rows by these lines. A 0
    // leaves that line out.
    if (cup && list) list->SetLines(isUp ? cup->DivisionUp : 0, isDown ? cup->DivisionDown : 0);
    ShowDivision();
    Listen<TournamentDivisionChangeDialogClose>([this](const auto&) { ShowChange(); });
    NMainTournamentRankDialog::OnStart();
}

void NMainTourDivisionDialog::ShowDivision() {
    const auto divisions = NTournamentHelper::GetDivisionTourEntries(Data().EventId());
    const auto index = static_cast<size_t>(Data().DivisionIndex());
    // An index beyond the table leaves icon and name as they are. The leading :: is needed because
    // this method hides the free function of the same name.
    if (index < divisions.size()) ::ShowDivision(divisions[index], *divIcon, *divName);
}

void NMainTourDivisionDialog::ShowChange() {
    const int change = Data().DivisionIndex() - _oldDivIndex;
    if (change == 0) return;
    PlaySound(change > 0 ? "ui_tournament_division_up" : "ui_tournament_division_down");
    const auto clips = divIcon->GetComponent<ClipPlayer>();
    clips->Play(change > 0 ? "Main_Tournament_Division_Rank_jinji" : "Main_Tournament_Division_Rank_jiangji");
    // The clip starts on the old league; a third of a second into it the new icon and name take
    // over.
    BehaviourExt::Delay(*this, 1 / 3.0f, [this] { ShowDivision(); });
}

void NMainTourDivisionDialog::OnClickDivisionHelp() {
    NUIManager::Instance()->PushDialogIfNotExist("Main_Tournament_Division_Help_Dialog");
}
