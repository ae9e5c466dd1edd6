#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class NEraseMapController;

// The first screen of a won level. It opens over the board while what is left there turns into rewards, and counts
// them.
class LevelSuccessDialog : public NGameDialogBase {
    DESCRIBED(LevelSuccessDialog, NGameDialogBase)

public:
    virtual void Init(NEraseMapController& controller, std::function<void()> onOpened) = 0;
    virtual void Finish(std::function<void()> onClosed) = 0;         // the board has given all
    virtual void CloseWithSkip(std::function<void()> onClosed) = 0;  // the player doesn't want to wait for it
};
