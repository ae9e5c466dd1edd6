#pragma once

#include "events/shop/NOfferButton.h"

// The sale of the running festival. In its last days it says so.
class NSalePackButton : public NOfferButton {
    DESCRIBED(NSalePackButton, NOfferButton)

private:
    Ref<SceneObject> ExpireObj;
    bool hasAsked = false;  // for the files of the festival

    void OnStart() override;
    void Refresh() override;
    void OnShowDetailDialog();
};
