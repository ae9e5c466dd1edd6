#pragma once

#include "ui/dialogs/NGameDialogBase.h"
#include "userdata/Payout.h"

class Image;
class Text;

// The gems of a video, and maybe another one.
class NMainVideoRewardDialog : public NGameDialogBase {
    DESCRIBED(NMainVideoRewardDialog, NGameDialogBase)

public:
    // `gems` fly when the player takes them.
    void init(const std::string& priceIcon, int priceNumber, int remainingTimes, const Payout& gems);

private:
    // In the template
    Ref<Image> uiPriceIcon;
    Ref<Text> uiPriceNumber, uiRemainingTimes;
    Ref<SceneObject> uiReceiveAndWatchGo;

    Payout payout;

    void onReceive() { Close(false); }
    void onReceiveAndWatch() { Close(true); }
    void OnClose() override { Close(false); }
    void OnDisappearFinished() override;
    void Close(bool watchAgain);
};
