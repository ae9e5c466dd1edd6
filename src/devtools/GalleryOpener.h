#pragma once

#include "core/bus/NComponentBase.h"

// In the scene for developers: opens the gallery of all dialogs where players see their home.
class GalleryOpener : public NComponentBase {
    DESCRIBED(GalleryOpener, NComponentBase)

private:
    void OnStart() override;
};

// The game as it stands then, for programs that look at its dialogs. No time passes meanwhile.
void StartGallery();
