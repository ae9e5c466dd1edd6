#pragma once

#include "events/framework/NEventButtonOTA.h"

class NMainDialogNotifyMark;

// The way into a cup or a race, on the main screen. Each kind has a button of its own. It shows the player's place, and
// after a level what that has brought.
class NTournamentButton : public NEventButtonOTA {
    DESCRIBED(NTournamentButton, NEventButtonOTA)

private:
    std::string tourmentType, eventName;  // TYPE of its contests; the folder of their files, or ""
    Ref<Text> addScore, rankText;
    Ref<SceneObject> rankRoot, rankChangeFx;
    Ref<SceneObject> imageOffLine, tipObj;  // no connection; points were won nevertheless
    Ref<NMainDialogNotifyMark> chestTips;   // a chest waits on the way

    std::string ActivityTag() const override;
    bool ShouldShowButton() const override;
    void OnStart() override;
    void UpdateMarks() override;

    bool ShouldAddScore() const override;
    std::string AddScoreAnimation() const override { return "main_dialog_activity_tournament"; }
    std::string AddScoreSound() const override { return "ui_tournament_add"; }
    void RefreshAddScoreUI() override;
    float OnPlayAnimation() override;

    void UpdateRankUi(bool init);
    void OnClickButton();
};
