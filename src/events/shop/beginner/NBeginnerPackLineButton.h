#pragma once

#include "events/shop/NOfferButton.h"
#include "events/shop/ShopEvents.h"
#include "tables/NTableManager.h"

// The offer that has come by itself. In its last day it glows.
class NBeginnerPackLineButton : public NOfferButton {
    DESCRIBED(NBeginnerPackLineButton, NOfferButton)

private:
    Ref<SceneObject> ExpireObj;  // the last hours
    TableRow<NTableIapStore> _beginnerEntry;

    void OnStart() override;
    void Refresh() override;
    void OnClick() { Send(ShowPackageLineDialog::Create("icon")); }
};
