#pragma once

#include "events/framework/EventPart.h"
#include "events/framework/NEventButtonOTA.h"
#include "events/teams/treasure/NBrandTreasureLogic.h"

// The way to the great chest: Nodes/Button-Brand-Chest.xml. It also stands there while the player needs a team first.
class NBrandTreasureButton : public EventPart<NBrandTreasureLogic, NEventButtonOTA> {
    DESCRIBED(NBrandTreasureButton, NEventButtonOTA)

private:
    Ref<Text> addScore;

    std::string ActivityTag() const override;  // also while the module sleeps
    bool ShouldAddScore() const override;
    std::string AddScoreAnimation() const override { return "main_dialog_activity_common"; }
    std::string AddScoreSound() const override { return "ui_tournament_add"; }
    void RefreshAddScoreUI() override;
    bool ShouldShowButton() const override;
    void OnClick() { Logic().OpenDialog(); }
};
