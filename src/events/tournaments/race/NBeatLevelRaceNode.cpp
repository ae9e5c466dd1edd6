#include "events/tournaments/race/NBeatLevelRaceNode.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/tournaments/race/BeatLevelRaceEvents.h"
#include "events/tournaments/race/NBeatLevelRaceHelper.h"
#include "runtime/NGameRuntime.h"
#include "ui/dialogs/NUIManager.h"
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

void NBeatLevelRaceNode::OnClick() {
    if (NGameRuntime::Instance()->IsOffline()) {
        NUIManager::Instance()->PushDialog("Main_No_Internet_Connect_Dialog");
        return;
    }
    Send(BeatLevelRaceEvents::TryPopRaceDialog::Create(NBeatLevelRaceHelper::IsInRace() ? "Main_Race_Detail_Dialog"
                                                                                        : "Main_Race_Notice_Dialog"));
}
