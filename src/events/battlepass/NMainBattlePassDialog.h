#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class BattlePassTrack;
class NCountdownLabel;
class Slider;
class Text;

// A season that won levels move forward: its stars, its time, and the track of its rewards. What the player has reached
// since his last look is shown to him before he can do anything.
class NMainBattlePassDialog : public NGameDialogBase {
    DESCRIBED(NMainBattlePassDialog, NGameDialogBase)

protected:
    Ref<BattlePassTrack> track;
    Ref<SceneObject> tuowei;  // a comet that flies to what it opens

    virtual Routine PlayUnlockAnimation(int from, int to);
    Routine Fly(Ref<SceneObject> target, const char* sound);
    Routine CountStars(int to);
    void ShowStars(int level, int score);  // on the way from that level to the next

    void OnStart() override;

private:
    Ref<Text> battlePassNameLabel, cardName, scoreLabel, levelLabel;
    Ref<Slider> scoreProgress;
    Ref<NCountdownLabel> countdownLabel;
    Ref<SceneObject> creditActiveFlag, creditNotActiveFlag, whiteMask;

    void OnDisappearFinished() override;
    void ShowPass();
    void ShowReached(int level, int score);
    Routine Replay(int from, int to);
    void OnCredit();
    void OnHelp();
    void OnClickScore();
};

// The same with a bar along the track.
class NMainBattlePassValentineDialog : public NMainBattlePassDialog {
    DESCRIBED(NMainBattlePassValentineDialog, NMainBattlePassDialog)
    Routine PlayUnlockAnimation(int from, int to) override;
};
