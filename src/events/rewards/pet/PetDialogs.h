#pragma once

#include "ui/dialogs/NGameDialogBase.h"
#include "ui/dialogs/NPageBase.h"

class NCountdownLabel;
class Text;

// The way to Biscuit on the main screen: how long until he comes, that he is there, or his room.
class NPetIcon : public NUINode {
    DESCRIBED(NPetIcon, NUINode)

private:
    Ref<SceneObject> noticeIcon, claimIcon, preViewRoomIcon, enterIcon, existIcon, canUnlockFurSign;
    Ref<NCountdownLabel> txtTime;
    Ref<Text> canUnlockFurNumText, txtName;

    void OnStart() override;
    void UpdateUI();
    void OnClick();
};

// Somebody with short legs was seen.
class NMainLoginPetPreDialog : public NGameDialogBase {
    DESCRIBED(NMainLoginPetPreDialog, NGameDialogBase)

public:
    static inline bool PlayerShow = false;  // the next one was opened by the player
    void OnClose() override;

private:
    Ref<NCountdownLabel> countdown;
    void OnStart() override;
};

// He sits on the doorstep.
class NMainLoginPetDialog : public NGameDialogBase {
    DESCRIBED(NMainLoginPetDialog, NGameDialogBase)

public:
    static inline bool PlayerShow = false;

private:
    void OnStart() override;
    void ClaimPet();
};

// What opens his room.
class NMainPetRoomDialog : public NGameDialogBase {
    DESCRIBED(NMainPetRoomDialog, NGameDialogBase)

private:
    Ref<Text> txtDesc;
    void OnStart() override;
};

// Where there are more paw coins.
class NMainPetCoinGetDialog : public NGameDialogBase {
    DESCRIBED(NMainPetCoinGetDialog, NGameDialogBase)

private:
    Ref<Text> txtTitle, txtDesc;
    void OnStart() override;
    void OnConfirm();
};
