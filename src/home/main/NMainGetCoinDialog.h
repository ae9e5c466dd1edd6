#pragma once

#include "ui/dialogs/NGameDialogBase.h"

// Tells how coins or tickets are earned, and leads there.
class NMainGetCoinDialog : public NGameDialogBase {
    DESCRIBED(NMainGetCoinDialog, NGameDialogBase)

public:
    void Init(bool isCoin);  // without it: what the room is furnished for

private:
    bool _isCoin = true;
    Ref<SceneObject> coinContent, ticketContent, confirm;

    void OnWake() override;
    void OnStart() override { Init(_isCoin); }
    void OnConfirm();
};
