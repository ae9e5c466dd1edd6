#pragma once

#include "match3/levels/LevelEvents.h"
#include "match3/levels/dialogs/M3Target.h"
#include "ui/dialogs/NGameDialogBase.h"

class LevelTitle;
class Reprompt;

// Asks whether the player really wants to give the level up, and tells what that costs.
class NM3EndGameDialog : public NGameDialogBase {
    DESCRIBED(NM3EndGameDialog, NGameDialogBase)

public:
    static void Ask(const LevelPlay& play);  // in the dialog of its mode
    virtual void Init(LevelPlay runtime);
    virtual void OnEnd();
    virtual void OnPlay();
    Ref<Reprompt> ChangeReprompt(int confirmId);  // for developers

protected:
    void UpdateTarget();

    Ref<LevelTitle> title;
    std::vector<Ref<M3Target>> targets;
    Ref<Text> _showMsg, _energy;
    Ref<SceneObject> energyRoot;  // a heart is lost
    Ref<Text> goldMore;           // the factor of the coins that are lost

    LevelPlay _runtime;
    Ref<Reprompt> _reprompt;  // what else is lost; none for nothing
};
