#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Text;

// How far the player has come in the weekly challenge. He can share it as a picture.
class NMainWeeklyChallengeProgressDialog : public NGameDialogBase {
    DESCRIBED(NMainWeeklyChallengeProgressDialog, NGameDialogBase)

public:
    static void Show(bool showFx);  // `showFx`: he has just opened the last chest

private:
    void OnStart() override;
    void OnShare();
    void OnClose() override;
    bool LetsTipsPop() const override { return true; }

    Ref<Text> title1, title2;  // it ended too early, or all is won
    Ref<Text> passed, moveUsed, playerAgainst, totalReward, desc;
    Ref<SceneObject> shareRoot, box, fx;  // what is on the picture; what isn't

    std::string uploadName, shareTitle, shareMessage;
    int shareParam = 0;
    double delay = 0, lastClickTime = 0;
    bool _shared = false;
};
