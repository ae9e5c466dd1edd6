#include "events/teams/treasure/NBrandTreasureButton.h"

#include "core/time/NTimerManager.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/teams/treasure/NBrandTreasureHelper.h"

DESCRIBE(NBrandTreasureButton) {
    FIELD(addScore);
    FIELD(DisconnectRoot);
    HANDLER(OnClick);
}

using Chest = NBrandTreasureHelper;

std::string NBrandTreasureButton::ActivityTag() const { return Chest::ActivityTag; }

void NBrandTreasureButton::OnStart() {
    NEventButtonOTA::OnStart();
    const auto check = [this] {
        DisconnectRoot->SetActive(NGameRuntime::Instance()->IsOffline());
        return false;
    };
    check();
    NTimerManager::ScheduleTimedCallback(sceneObject(), 1, Bind(this, check));
}

bool NBrandTreasureButton::ShouldShowButton() const {
    if (Chest::IsEventCompleted()) return false;
    return Chest::EventData().State() != EventState::Close || Chest::IsCheckSettlementState();
}

bool NBrandTreasureButton::ShouldAddScore() const {
    return !Chest::IsEventCompleted() && !Chest::IsCheckSettlementState() && Chest::IsEventRunning() &&
           Chest::LastAddScore > 0;
}

void NBrandTreasureButton::RefreshAddScoreUI() {
    addScore->SetText("+" + NumberText(Chest::GetAndClearLastAddScore()));
}
