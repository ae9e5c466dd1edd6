#pragma once

#include "engine/ui/Widget.h"

class NGameDialogBase;

// Moves the panel of a dialog down, as far as the screen allows, when its title would lie under the counters of the
// main screen that the dialog, or one below it, keeps in view (`FaceElements`).
class RoomForCounters : public Widget {
    DESCRIBED(RoomForCounters, Widget)

private:
    float above = 0;  // what belongs to the panel beyond its upper edge

    Ref<NGameDialogBase> dialog;
    float place = 0, shifted = 0;  // where it belongs, and where it stands

    void OnStart() override;
    void OnLateUpdate() override;
};
