#pragma once

#include "match3/levels/PlayEvents.h"
#include "ui/dialogs/NGameDialogBase.h"

class NEraseMapController;

// The first screen of a won level. It opens over the board while what is left there turns into rewards, and counts
// them: each sends an icon here, and the number follows when it lands.
class LevelSuccessDialog : public NGameDialogBase {
    DESCRIBED(LevelSuccessDialog, NGameDialogBase)

public:
    void Init(NEraseMapController& controller, std::function<void()> onOpened);
    virtual void Show(LevelPlay won, bool canSkip, std::function<void()> onOpened);  // also without a board
    virtual void Finish(std::function<void()> onClosed);                             // the board has given all
    void CloseWithSkip(std::function<void()> onClosed);  // the player doesn't want to wait for it

protected:
    void Open(float seconds);  // after which the board begins to give
    void Fly(SceneObject& icon, const Vector3& from, const Transform& target, std::function<void()> onLanding);
    Vector3 PlaceOf(NCoordinate co) const;
    void CloseAndCallback();

    Ref<NEraseMapController> _mapController;
    LevelPlay play;
    std::vector<Ref<SceneObject>> flyingIcons;

private:
    Ref<SceneObject> tapContinueLabel;

    std::function<void()> _callback;
    bool _canSkip = false, _skipTapped = false, _initAnimFinished = false, closeCallBackOver = false;

    void OnTapContinue();
};
