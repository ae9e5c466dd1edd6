#pragma once

#include "match3/levels/LevelEvents.h"
#include "ui/dialogs/NGameDialogBase.h"

class Selectable;
class Text;

// The break in a level: sound, speed, help, and the way out. In a stage of the weekly challenge it also begins anew.
class NM3GameSettingsDialog : public NGameDialogBase {
    DESCRIBED(NM3GameSettingsDialog, NGameDialogBase)

public:
    void Init(LevelPlay play, int times);

private:
    Ref<SceneObject> musicOn, musicOff, soundOn, soundOff;
    Ref<SceneObject> timeScaleOn, timeScaleOff, timeScaleDisable;  // the last one for plays against the clock
    Ref<Selectable> home;
    Ref<SceneObject> helpRemind;

    // In a weekly stage:
    Ref<Selectable> restart;
    Ref<SceneObject> costRoot, tip;
    Ref<Text> cost, recommendMove;

    LevelPlay runtime;
    int times = 0;  // it was opened before after a move

    void OnStart() override;
    void OnDisappearFinished() override;
    void ShowRestart();
    void OnUpdate() override;
    void OnMusicON();
    void OnMusicOff();
    void OnSoundOn();
    void OnSoundOff();
    void OnTimeScale();
    void OnHelp();
    void OnHome();
    void OnRestart();
};
