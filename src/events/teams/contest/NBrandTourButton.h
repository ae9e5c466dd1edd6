#pragma once

#include "events/framework/EventPart.h"
#include "events/framework/NEventButtonOTA.h"
#include "events/teams/contest/BrandTournamentType.h"
#include "events/teams/contest/NBrandTourLogic.h"

// The way into a tour, Nodes/Button-Brand-Tournament.xml, or a match, Nodes/Button-Brand-PK.xml. After a level it shows
// the points that this has brought, and lets the place of the team rise.
class NBrandTourButton : public EventPart<NBrandTourLogic, NEventButtonOTA> {
    DESCRIBED(NBrandTourButton, NEventButtonOTA)

private:
    BrandTournamentType tournamentType = BrandTournamentType::brand_tournament;
    Ref<SceneObject> RewardGo;  // a chest can be opened
    Ref<Text> addScore, rank;
    Ref<SceneObject> place, rankFx;  // what `rank` stands on, and its light

    std::string ActivityTag() const override;
    bool ShouldAddScore() const override;
    std::string AddScoreAnimation() const override { return "main_dialog_activity_common"; }
    std::string AddScoreSound() const override { return "ui_tournament_add"; }
    void RefreshAddScoreUI() override;
    bool ShouldShowButton() const override;
    void UpdateOtherUI() override;
    void UpdateMarks() override;
    void OnStart() override;

    bool IsOfThisKind() const;
    void SetRank(int shown);  // from 0 on; -1: none
    Routine TournamentRankUpAnimation();
    void OnClick() { Logic().OpenDialog(); }
};
