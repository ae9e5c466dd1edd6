#pragma once

#include "ads/AdEvents.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class NCountdownLabel;
class Text;

// Tells the player what a video will bring him, and how many there are today. Between two for gems he waits.
class NMainVideoDialog : public NGameDialogBase {
    DESCRIBED(NMainVideoDialog, NGameDialogBase)

public:
    void init(RvType rvType, const std::string& priceIcon, int priceNumber, int remainingTimes, bool showCheckBox,
              const RvExtra& extra);

private:
    // In the template
    Ref<Text> uiTitle, uiDesc, uiPriceNumber, uiRemainingTimes;
    Ref<Image> uiPriceIcon;
    Ref<SceneObject> watchButton, cdMessage, uiCheckBoxRoot, uiCheck;
    Ref<NCountdownLabel> time;

    RvType m_rvType{};
    RvExtra m_extra;
    bool m_checked = true;

    void onWatch();
    void onCheck();
    void OnClose() override;
    void StartCountdown();
    void ShowWaiting(bool isWaiting);
};
