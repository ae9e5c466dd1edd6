#pragma once

#include "ui/dialogs/NPageBase.h"

class Image;
class Text;
struct NUpdateInfo;

// A way to teams on the main screen. While what they are drawn with is on its way, a bar shows how far it is.
class BrandButtonBase : public NUINode {
    DESCRIBED(BrandButtonBase, NUINode)

protected:
    void OnStart() override;
    virtual void CheckState();
    void LoadAndSend(void (*open)());  // once all is there

private:
    Ref<SceneObject> ProgressNode;
    Ref<Image> ProgressBar;
    void ResourceCallback(const NUpdateInfo& info);
};

// Once they are unlocked. It shows what is new in the player's team.
class NBrandButton : public BrandButtonBase {
    DESCRIBED(NBrandButton, BrandButtonBase)

private:
    Ref<SceneObject> GoRedPoint, GoFirstJoinGift, GoUnRead;
    Ref<Text> TxtUnreadCount, TxtGift;

    void OnStart() override;
    void CheckState() override;
    void OnClick();
};

// On the last levels before.
class NBrandNoticeButton : public BrandButtonBase {
    DESCRIBED(NBrandNoticeButton, BrandButtonBase)

private:
    Ref<SceneObject> RewardNode;
    Ref<Text> JoinRewardLabel;

    void OnStart() override;
    void CheckState() override;
    void OnClick();
};
