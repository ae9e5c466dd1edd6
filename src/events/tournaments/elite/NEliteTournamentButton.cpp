#include "events/tournaments/elite/NEliteTournamentButton.h"

#include "core/time/NTimerManager.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "runtime/TextUtils.h"
#include "userdata/UserDataEvents.h"

DESCRIBE(NEliteTournamentButton) {
    FIELD(TxtRank);
    FIELD(rankRoot);
    FIELD(DisconnectRoot);
    HANDLER(OnClick);
}

using Elite = NEliteTournamentHelper;

void NEliteTournamentButton::OnStart() {
    NEventButtonOTA::OnStart();
    Listen<UserDataLoaded>([this](const auto&) { UpdateOtherUI(); });
    Listen<NEliteTourEvent::SelfRankChanged>([this](const auto&) { UpdateOtherUI(); });
    Listen<NEliteTourEvent::SettlementCompleted>([this](const auto&) { UpdateUI(); });
    NTimerManager::ScheduleTimedCallback(sceneObject(), 1, Bind(this, [this] {
                                             UpdateOtherUI();
                                             return false;
                                         }));
}

void NEliteTournamentButton::UpdateOtherUI() {
    const auto& data = Elite::EventData();
    const bool isOffline = NGameRuntime::Instance()->IsOffline();
    const int rank = data.LastSelfRank() > 0 ? data.LastSelfRank() : data.CurSelfRank();
    DisconnectRoot->SetActive(isOffline);
    rankRoot->SetActive(!isOffline && rank > 0);
    if (rank > 0) TxtRank->SetText(NumberText(rank));
}

void NEliteTournamentButton::OnClick() {
    if (!Elite::IsOtaBundleReady()) return GameUtils::Prompt("TID_CODE_EVENT_RES_DOWNLOADING");
    Send(ShowEliteRankDialog());
}
