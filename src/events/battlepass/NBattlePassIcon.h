#pragma once

#include "events/framework/NEventButtonOTA.h"
#include "ui/dialogs/NPageBase.h"

class Image;
class NCountdownLabel;

// The way into the season that runs. After a level it shows the stars that it has brought.
class NBattlePassIcon : public NEventButtonOTA {
    DESCRIBED(NBattlePassIcon, NEventButtonOTA)

public:
    std::string ActivityTag() const override;

private:
    Ref<Text> TxtAddScore;

    bool ShouldShowButton() const override;
    int GetCountDown() const override;
    std::string BundleName() const override;
    bool IsBundleReady() const override;
    bool ShouldAddScore() const override;
    std::string AddScoreAnimation() const override { return "event_button_score"; }
    std::string AddScoreSound() const override { return "ui_tournament_add"; }
    void RefreshAddScoreUI() override;
    void OnStart() override;
    void OnClick();
};

// Between two seasons: how long it is to the next one.
class NBattlePassNoticeButton : public NUINode {
    DESCRIBED(NBattlePassNoticeButton, NUINode)

private:
    Ref<NCountdownLabel> timeLable;

    void OnWake() override;
    void Init();
    void OnClick();
};

// The pass itself, on a dialog of the season: closed until the player has bought it. A tap leads to where it is sold.
class NBattlePassCardItem : public NComponentBase {
    DESCRIBED(NBattlePassCardItem, NComponentBase)

private:
    Ref<SceneObject> lockObj, unlockObj;

    void OnStart() override;
    void UpdateStatusUi();
    void OnClick();
};
