/*
 * Lends the play button to the elite tournament while it runs. RefreshState shows the waiting sign
 * if AllowPlay is off; OnClick then answers with a prompt, and otherwise asks for the level after
 * the player's present one. False from OnClick leaves the tap to the caller.
 */
#include "events/tournaments/elite/EliteTourStartButton.h"

#include "engine/template/TemplateType.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/TextUtils.h"

DESCRIBE(EliteTourStartButton) {
    FIELD(AllowPlay);
    FIELD(Load);
    FIELD(Wait);
}

bool EliteTourStartButton::RefreshState() {
    const bool isWaiting = NEliteTournamentHelper::IsEventRunning() && !AllowPlay;
    sceneObject().SetActive(isWaiting);
    Load->SetActive(false);
    Wait->SetActive(isWaiting);
    return isWaiting;
}

bool EliteTourStartButton::OnClick() {
    if (!NEliteTournamentHelper::IsEventRunning()) return false;
    if (AllowPlay)
        Send(ErasePrepareLevel::Create(NEliteTournamentHelper::EventData().Level() + 1, NGameMode::ELITE));
    else
        GameUtils::Prompt("TID_CODE_LEVEL_COMING_SOON_TIPS");
    return true;
}
