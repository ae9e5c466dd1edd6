#pragma once

#include "events/framework/NEventButtonOTA.h"

// The way into the race: Nodes/Button-beat-level-race.xml. It shows the player's place; when he has lost some, it
// counts them one by one.
class NBeatLevelRaceButton : public NEventButtonOTA {
    DESCRIBED(NBeatLevelRaceButton, NEventButtonOTA)

private:
    Ref<Text> level;
    Ref<SceneObject> place;  // what `level` stands on

    std::string ActivityTag() const override;
    bool ShouldShowButton() const override;
    bool IsEventSettling() const override;
    void OnStart() override;
    void UpdateOtherUI() override { InitRank(); }
    void UpdateMarks() override;

    void InitRank();
    void RefreshRank();
    void ShowRank();  // as it is, and that is remembered
    void PlayRankLowAnim(int rank);
    void OnClick();
};
