#include "events/tournaments/NTournamentLogic.h"

#include "events/framework/NEventHelper.h"
#include "events/tournaments/NTournamentHelper.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"
#include "userdata/tournaments/NTournamentData.h"

DESCRIBE(NTournamentLogic) {}

std::string NTournamentLogic::ActivityTag() const { return NGameTableTools::EVENT_TYPE_TOURNAMENT; }
bool NTournamentLogic::IsEventRunning() const {
    const auto user = NGameRuntime::UserData();
    return user && user->tournamentData().IsOpen();
}
int NTournamentLogic::CurrentEventId() const {
    const auto user = NGameRuntime::UserData();
    return user ? user->tournamentData().EventId() : 0;
}

void NTournamentLogic::registerEvents() {
    NEventHelper::Instance().RegisterEventHandle(this);
    Listen<AddTournamentScore>([this](const auto& event) {
        if (!IsEventRunning() || event.addScore < 1) return;
        NGameRuntime::UserData()->tournamentData().AddScore(event.addScore);
        NTournamentHelper::UpdateChangeScore(event.addScore);
    });
}
