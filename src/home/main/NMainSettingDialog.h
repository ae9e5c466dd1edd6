#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Image;
class Text;

// Where the player sets up the game, himself and his pet, and finds help.
class NMainSettingDialog : public NGameDialogBase {
    DESCRIBED(NMainSettingDialog, NGameDialogBase)

public:
    void Init();
    void InitForDailyTask(int) override { Init(); }

    // The two faces of a switch, which are the children "on" and "off" of its button.
    struct SwitchButton {
        Ref<SceneObject> on, off;
        void SetEnabled(bool isOn) const;
    };

private:
    Ref<SceneObject> musicSwitchRoot, soundSwitchRoot, notificationSwitchRoot;
    Ref<SceneObject> rootLogIn, rootLogOut;
    Ref<Text> txtFacebookID, txtName, txtPetName, goldenNameText, uidLabel;
    Ref<Image> imgAvatarFrame;
    Ref<SceneObject> quitButton, redPoint, petRedPoint, facebookRedPoint;
    Ref<SceneObject> goPetRoot, goHavePetLanguage, goHavePetPrivacy;  // for players with a pet
    Ref<SceneObject> goLanguage, goPrivacy;                           // for those without

    void OnStart() override;
    bool LetsTipsPop() const override { return true; }
    SwitchButton LoadAsSwitchButton(Ref<SceneObject> root, void (NMainSettingDialog::*action)());
    void ListenToPlayer();

    void CheckShowRedPoint(bool isShow);
    void CheckFacebookRedPoint();
    void CheckGoldenNameCondition();
    void SetAvatarFrame(int id);

    // Buttons
    void OnMusic();
    void OnSound();
    void OnNotification();
    void OnLanguage();
    void OnFaceBook();
    void OnContactUs();
    void OnPrivacy();
    void OnQuitGame();
    void OnChangeName();
    void OnChangeProfile();
    void OnChangePetName();
    void OnShare();
    void OnCommuity();
    void OnFAQ();
    void OnCopyUid();
};

// What happens to the player's data. It only has words.
class NMainPrivacyDialog : public NGameDialogBase {
    DESCRIBED(NMainPrivacyDialog, NGameDialogBase)
};
