#pragma once

#include "core/bus/NComponentBase.h"

// On the play button: while the tournament of those who have won all levels runs, the button belongs to it.
class EliteTourStartButton : public NComponentBase {
    DESCRIBED(EliteTourStartButton, NComponentBase)

public:
    bool RefreshState();  // whether the player has to wait for the next level
    bool OnClick();       // whether the tap was meant for the tournament

private:
    bool AllowPlay = false;  // its levels are played from here, not only from the rank list
    Ref<SceneObject> Load, Wait;
};
