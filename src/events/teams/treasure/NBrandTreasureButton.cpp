/*
 * Decides when the button to the chest is shown and when it presents a gain of points.
 */
#include "events/teams/treasure/NBrandTreasureButton.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/teams/treasure/NBrandTreasureHelper.h"

DESCRIBE(NBrandTreasureButton) {
    FIELD(addScore);
    HANDLER(OnClick);
}

using Chest = NBrandTreasureHelper;

std::string NBrandTreasureButton::ActivityTag() const { return Chest::ActivityTag; }

bool NBrandTreasureButton::ShouldShowButton() const {
    if (Chest::IsEventCompleted()) return false;
    // A closed run keeps its button while there is a result to see.
    return Chest::EventData().State() != EventState::Close || Chest::IsCheckSettlementState();
}

bool NBrandTreasureButton::ShouldAddScore() const {
    return !Chest::IsEventCompleted() && !Chest::IsCheckSettlementState() && Chest::IsEventRunning() &&
           Chest::LastAddScore > 0;
}

void NBrandTreasureButton::RefreshAddScoreUI() {
    // Reading the gain also clears it, so ShouldAddScore is false until the next points.
    addScore->SetText("+" + NumberText(Chest::GetAndClearLastAddScore()));
}
