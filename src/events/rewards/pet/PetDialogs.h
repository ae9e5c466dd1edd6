#pragma once

#include <map>
#include <string>

#include "ui/dialogs/NGameDialogBase.h"
#include "ui/dialogs/NPageBase.h"

class Image;
class NCountdownLabel;
class Text;
struct NUpdateInfo;

// The way to Biscuit on the main screen: how long until he comes, that he is there, or his room, and how much of it is
// still to be downloaded.
class NPetIcon : public NUINode {
    DESCRIBED(NPetIcon, NUINode)

private:
    Ref<SceneObject> noticeIcon, claimIcon, preViewRoomIcon, enterIcon, existIcon, canUnlockFurSign, downloadingIcon;
    Ref<Image> downloadBar;
    Ref<NCountdownLabel> txtTime;
    Ref<Text> canUnlockFurNumText, txtName;
    std::map<std::string, float> progress;  // of his bundles, 0 to 1
    bool isCounting = false;                // until he comes

    void OnStart() override;
    void UpdateUI();
    void CountDown(bool isAnnounced);
    void OnResourceUpdateChange(const NUpdateInfo& info);
    float Downloaded() const;  // 0 to 1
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
