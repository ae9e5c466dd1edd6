#pragma once

#include "sdk/SocialEvents.h"
#include "ui/dialogs/NGameDialogBase.h"

class Text;

void AskForLogout(NSocialPlatformType platform);  // whether the player wants it

// The accounts with which the player can keep his game.
class NMainAccountDialog : public NGameDialogBase {
    DESCRIBED(NMainAccountDialog, NGameDialogBase)

public:
    static std::string LimitAppleId(const std::string& id);

private:
    Ref<Text> fbBtnTxt, appleBtnTxt;  // the account, or what a tap does
    Ref<SceneObject> fbButton, appleButton;
    Ref<SceneObject> rewardGo, friendGo;  // what it is good for

    void OnStart() override;
    void OnFacebook() { OnButton(NSocialPlatformType::Facebook); }
    void OnAppleSign() { OnButton(NSocialPlatformType::Apple); }
    void OnButton(NSocialPlatformType platform);
};

// Invites the player to keep his game.
class NFacebookGuideDialog : public NGameDialogBase {
    DESCRIBED(NFacebookGuideDialog, NGameDialogBase)

public:
    void SetDesc(std::string_view textId);

private:
    Ref<SceneObject> rewardGo;
    Ref<Text> txtFbCoinReward, txtDesc;

    void OnStart() override;
    void OnGo();
};

// Thanks him for it, once, with gems.
class NFacebookRewardDialog : public NGameDialogBase {
    DESCRIBED(NFacebookRewardDialog, NGameDialogBase)

public:
    void Init(NSocialPlatformType platform, SocialManualLogin::FromWhere from);
    void OnClose() override;
    void OnAutoClose() override { OnClose(); }

private:
    Ref<Text> rewardLabel, contentLabel;
    Ref<SceneObject> icon;
    bool closed = false;
    SocialManualLogin::FromWhere fromWhere{};

    void OnOK() { OnClose(); }
};
