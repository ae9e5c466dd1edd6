#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Text;

// Dialogs that lead to the game's pages in social networks. Who comes back from the first one gets gems, once.
class FollowDialog : public NGameDialogBase {
    DESCRIBED(FollowDialog, NGameDialogBase)

public:
    void OnPause(bool isPaused) override;

protected:
    void GoToFacebook();
    virtual void OnReturn() {}  // with the gift still to come

private:
    static void TakeRewardGem();
};

class NMainFacebookRecommendDialog : public FollowDialog {
    DESCRIBED(NMainFacebookRecommendDialog, FollowDialog)

public:
    void OnClose() override;

private:
    Ref<Text> TxtDesc;

    void OnStart() override;
    void OnClick() { GoToFacebook(); }
    void OnReturn() override { NGameDialogBase::OnClose(); }
};

class NCommunityDialog : public FollowDialog {
    DESCRIBED(NCommunityDialog, FollowDialog)

private:
    Ref<SceneObject> goFacebookGemReward;
    Ref<Text> txtFacebookGemReward;

    void OnStart() override;
    void OnFacebook() { GoToFacebook(); }
    void OnTwitter();
    void OnInstagram();
    void OnReturn() override { goFacebookGemReward->SetActive(false); }
};
