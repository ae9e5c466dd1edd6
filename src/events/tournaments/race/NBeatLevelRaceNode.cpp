/*
 * Shows the player's rank as "#3" in the race, and stays hidden while offline, without a running
 * event or outside a race. A tap goes to OpenRace, which looks at the connection and the race
 * again for itself.
 */
#include "events/tournaments/race/NBeatLevelRaceNode.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/tournaments/race/NBeatLevelRaceHelper.h"
#include "events/tournaments/race/RaceDialogs.h"
#include "runtime/NGameRuntime.h"
#include "userdata/tournaments/NBeatLevelRaceData.h"

DESCRIBE(NBeatLevelRaceNode) {
    FIELD(rank);
    HANDLER(OnClick);
}

void NBeatLevelRaceNode::Init(NGameDialogBase&, const NEraseStepData&) {
    using Race = NBeatLevelRaceHelper;
    const bool isKnown = !NGameRuntime::Instance()->IsOffline() && Race::IsEventRunning() && Race::IsInRace();
    rank->sceneObject().SetActive(isKnown);
    rank->SetText("#" + std::to_string(Race::EventData().Rank()));
}

void NBeatLevelRaceNode::OnClick() { OpenRace(); }
