/*
 * Shows the player's place on the home button and opens the rank list on a click. The place is
 * read afresh from the saved data each time an event reports a change, so nothing is cached here.
 */
#include "events/tournaments/elite/NEliteTournamentButton.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "runtime/TextUtils.h"
#include "userdata/UserDataEvents.h"

DESCRIBE(NEliteTournamentButton) {
    FIELD(TxtRank);
    FIELD(rankRoot);
    HANDLER(OnClick);
}

using Elite = NEliteTournamentHelper;

void NEliteTournamentButton::OnStart() {
    NEventButtonOTA::OnStart();
    Listen<UserDataLoaded>([this](const auto&) { UpdateMarks(); });
    Listen<NEliteTourEvent::SelfRankChanged>([this](const auto&) { UpdateMarks(); });
    Listen<NEliteTourEvent::SettlementCompleted>([this](const auto&) { UpdateUI(); });
}

void NEliteTournamentButton::UpdateMarks() {
    const auto& data = Elite::EventData();
    // The last seen place goes first: with 16 seen and 7 current it shows 16 until the rank dialog
    // has synced them.
    const int rank = data.LastSelfRank() > 0 ? data.LastSelfRank() : data.CurSelfRank();
    rankRoot->SetActive(!NGameRuntime::Instance()->IsOffline() && rank > 0);
    if (rank > 0) TxtRank->SetText(NumberText(rank));
}

void NEliteTournamentButton::OnClick() {
    if (!Elite::IsOtaBundleReady()) return GameUtils::Prompt("TID_CODE_EVENT_RES_DOWNLOADING");
    Send(ShowEliteRankDialog());
}
