/*
 * Shows the moves used and the tickets left in challenge mode, and switches its object off in the
 * others. Init stores the play, and MoveChanged reads it again on each change and also reports the
 * used moves to NChallengeHelper.
 */
#include "match3/levels/screen/ChallengeHeader.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/mini/challenge/NChallengeHelper.h"
#include "match3/levels/PlayEvents.h"
#include "match3/model/NEraseRuntimeData.h"

DESCRIBE(ChallengeHeader) {
    FIELD(challengeUsedMove);
    FIELD(challengeTicket);
}

void ChallengeHeader::OnStart() {
    Listen<GetChallengeRecomendUI>(
        [this](const auto& event) { event.callback(Ref<Transform>(&challengeTicket->transform())); });
}

void ChallengeHeader::Init(const NEraseRuntimeData& runtime) {
    play = &runtime;
    sceneObject().SetActive(play->gameMode == NGameMode::CHALLENGE);
    MoveChanged();
}

void ChallengeHeader::MoveChanged() {
    if (!play || play->gameMode != NGameMode::CHALLENGE) return;
    challengeUsedMove->SetText(std::to_string(-play->moveUsed()));
    const int left = play->recommendMoveLeft();
    // tickets stays -1 until the first pass, so opening a stage with 5 plays no clip, while a
    // later change to 4 does.
    if (tickets >= 0 && left != tickets) GetComponent<ClipPlayer>()->Play("ticket_reduce");
    tickets = left;
    challengeTicket->SetText(std::to_string(tickets));
    NChallengeHelper::SetUnpaidMoves(play->challengeId, play->moveUsed());
}
