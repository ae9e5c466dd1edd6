#pragma once

#include "engine/scene/SceneObject.h"
#include "match3/model/NCoordinate.h"

// What the board's animations ask of the screen around it: where things fly to, and who counts them there. The rules
// have counted already; the screen follows when something arrives, with the events of BoardEvents.h, too.
//
// Places are in the world. The level's screen is one, and the panel of the gallery. Each is an Object, since the board
// may outlive it.
class IEraseGameUI {
public:
    virtual ~IEraseGameUI() = default;

    // Goals.
    virtual Vector3 GetTargetPosition(NLvTarget target) = 0;
    virtual bool IsTargetDisplayFinished(NLvTarget target) = 0;  // true for what is no goal, never for coins and gems
    virtual void PrepareTargetCollect(NLvTarget target) = 0;     // one more is on its way
    virtual void PlayTargetCollect(NLvTarget target) = 0;        // it has arrived

    // What pieces carry for running events.
    virtual Vector3 GetFestivalCurrencyPosition() { return {}; }
    virtual void PlayCurrencyCollect() {}
    virtual Vector3 GetBakeCakePotFlyPosition() { return {}; }
    virtual void PlayBakeCakePotCollect() {}

    // The energy plane starts from its bar.
    virtual Vector3 energyRoot() { return {}; }
    virtual void EnergyPrepare() {}
    virtual void EnergyEnd() {}

    // What is left of moves or time turns into specials.
    virtual Vector3 cacheLabelMovePostion() { return {}; }
    virtual void PlayAddMoveOrTime() {}

    // The booster that the dialog of a winning streak shows for a cell, if any, and the end of that dialog.
    virtual Ref<SceneObject> GetBoosterTransform(NCoordinate) { return {}; }
    virtual void CloseConstantWinDialog() {}
};
