#pragma once

#include "events/framework/EventPart.h"
#include "events/framework/NEventButtonOTA.h"
#include "events/tournaments/elite/NEliteTournamentLogic.h"

// The way into the elite tournament: Nodes/Button-Tournament_Elite.xml. It shows the player's place, a new one once he
// has seen himself climb there.
class NEliteTournamentButton : public EventPart<NEliteTournamentLogic, NEventButtonOTA> {
    DESCRIBED(NEliteTournamentButton, NEventButtonOTA)

private:
    Ref<Text> TxtRank;
    Ref<SceneObject> rankRoot;  // what it stands on

    void OnStart() override;
    void UpdateMarks() override;
    void OnClick();
};
