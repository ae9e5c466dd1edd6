/*
 * Shows the leagues of the cup: one dialog tells the player whether he rises, falls or stays, the
 * other lists them all. Both take the rows in rising order, so a league's index is its height, and
 * compare it with DivisionIndex in the player's data. The change dialog needs Init before OnStart:
 * Init shows the old league and picks the text, then OnStart plays the change and swaps in the new
 * one.
 */
#include "events/tournaments/cup/DivisionDialogs.h"

#include "core/time/BehaviourExt.h"
#include "engine/scene/Transform.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/tournaments/NTournamentHelper.h"
#include "events/tournaments/cup/CupDialogs.h"
#include "runtime/NGameRuntime.h"
#include "tables/TournamentTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/tournaments/NTournamentData.h"

DESCRIBE(NMainTournamentDivisionChangeDialog) {
    FIELD(icon);
    FIELD(nameText);
    FIELD(descText);
}
DESCRIBE(NMainTournamentDivisionHelpDialog) { FIELD(item); }
DESCRIBE(NMainTournamentDivisionHelpItem) {
    FIELD(icon);
    FIELD(nameText);
    FIELD(arrowObj);
    FIELD(nodeRect);
    FIELD(fxObj);
}

static NTournamentData& Data() { return NGameRuntime::UserData()->tournamentData(); }
static auto Divisions() { return NTournamentHelper::GetDivisionTourEntries(Data().EventId()); }

static void OpenChange(const char* dialog, int before, int now) {
    BeginCupSample(34);
    // Set before the push, because Init and OnStart take the new league from the player's data;
    // only the old one is passed in.
    Data().SetDivisionIndex(now);
    NUIManager::Instance()->PushDialog<NMainTournamentDivisionChangeDialog>(dialog)->Init(before, Divisions());
}
SAMPLE(Main_Tournament_Division_Change_Dialog) { OpenChange(name, 0, 1); }
SAMPLE(Main_Tournament_Division_Change_Dialog, down) { OpenChange(name, 2, 1); }
SAMPLE(Main_Tournament_Division_Change_Dialog, same) { OpenChange(name, 2, 2); }
SAMPLE(Main_Tournament_Division_Help_Dialog) {
    Data().SetDivisionIndex(1);
    BeginCupSample(34);
    NUIManager::Instance()->PushDialog(name);
}

void ShowDivision(TableRow<NTableTournament> division, Image& icon, Text& name) {
    icon.SetSprite(division->DivisionIcon);
    NLocalizeLabel::SetText(&name, division->DivisionName);
}

// --- Where he plays next --------------------------------------------------------------------------------------------

int NMainTournamentDivisionChangeDialog::Change() const { return Data().DivisionIndex() - before; }

void NMainTournamentDivisionChangeDialog::Init(int oldIndex,
                                               std::vector<TableRow<NTableTournament>> divisionTourEntries) {
    divisions = std::move(divisionTourEntries);
    before = oldIndex;
    // An empty list makes this -1, so the check below fails for every index and the icon and name
    // stay as they are.
    const int last = static_cast<int>(divisions.size()) - 1;
    if (before >= 0 && before <= last) ShowDivision(divisions[static_cast<size_t>(before)], *icon, *nameText);
    // With three leagues, from 0 to 1 gives DESC3, from 2 to 1 DESC4, staying in 2, the highest,
    // DESC2, and staying in 0 or 1 DESC1.
    NLocalizeLabel::SetText(descText, Change() > 0     ? "TID_CODE_TOURNAMENT_DIVISION_CHANGE_DESC3"
                                      : Change() < 0   ? "TID_CODE_TOURNAMENT_DIVISION_CHANGE_DESC4"
                                      : before == last ? "TID_CODE_TOURNAMENT_DIVISION_CHANGE_DESC2"
                                                       : "TID_CODE_TOURNAMENT_DIVISION_CHANGE_DESC1");
}

void NMainTournamentDivisionChangeDialog::OnStart() {
    // A negative index turns into a huge number here, so the one check against the size below
    // catches it as well.
    const auto now = static_cast<size_t>(Data().DivisionIndex());
    if (Change() == 0 || now >= divisions.size()) return PlaySound("ui_open");
    PlaySound(Change() > 0 ? "ui_tournament_division_up" : "ui_tournament_division_down");
    icon->GetComponent<ClipPlayer>()->Play(Change() > 0 ? "Main_Tournament_Division_Change_jinji"
                                                        : "Main_Tournament_Division_Change_jiangji");
    // The old league stays visible for the first 0.83 seconds of the clip, and then icon and name
    // change together. The index was checked above and is kept by value, so a later change of the
    // player's data doesn't matter.
    BehaviourExt::Delay(*this, 5 / 6.0f, [this, now] { ShowDivision(divisions[now], *icon, *nameText); });
}

// --- All of them ----------------------------------------------------------------------------------------------------

void NMainTournamentDivisionHelpDialog::OnStart() {
    const auto all = Divisions();
    for (size_t i = 0; i < all.size(); ++i) {
        // The copies go under the template's own parent, in the order of the list, which puts the
        // lowest league first.
        SceneObject& copy = Template::Copy(*item, item->Parent().Get());
        copy.SetActive(true);
        copy.GetComponent<NMainTournamentDivisionHelpItem>()->SetItemData(all[i], static_cast<int>(i),
                                                                          i + 1 == all.size());
    }
}

void NMainTournamentDivisionHelpItem::SetItemData(TableRow<NTableTournament> division, int index, bool isLast) {
    ShowDivision(division, *icon, *nameText);
    const int own = Data().DivisionIndex();
    // The player's own league is drawn 15 percent larger and has the light.
    const float scale = index == own ? 1.15f : 1;
    nodeRect->transform().SetLocalScale({scale, scale, 1});
    fxObj->SetActive(index == own);
    // Only leagues above his own are grey: for a player in league 1, 0 and 1 keep the default
    // colour and 2 is greyed.
    icon->color = index > own ? Color{0.7647059f, 0.7647059f, 0.7647059f, 1} : Color{};
    // The arrow points to the next league, so the last one has none.
    arrowObj->SetActive(!isLast);
}
