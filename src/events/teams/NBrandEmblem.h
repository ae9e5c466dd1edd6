#pragma once

#include "core/bus/NComponentBase.h"

class Image;

// The emblem of a team in its frame; that of the last tour's winner is golden. The piece Emblem is one.
class NBrandEmblem : public NComponentBase {
    DESCRIBED(NBrandEmblem, NComponentBase)

public:
    void Show(int badgeId, bool hasWonTour);
    void ShowLogo(int badgeId);  // in the frame that is there

private:
    Ref<Image> LogoImage, LogoFrame;
};
