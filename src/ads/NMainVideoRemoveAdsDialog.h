#pragma once

#include "ads/AdEvents.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class NCountdownLabel;
class Text;

// A video for gems that also keeps the ads between levels away for a while.
class NMainVideoRemoveAdsDialog : public NGameDialogBase {
    DESCRIBED(NMainVideoRemoveAdsDialog, NGameDialogBase)

public:
    // `isReachedMaxViewCountAndHasRemainTime`: there are none of these any more today. After the count-down comes one
    // for gems alone.
    void init(RvType rvType, const std::string& priceIcon, int priceNumber, bool isReachedMaxViewCountAndHasRemainTime);

private:
    // In the template
    Ref<Text> uiDesc, uiPriceNumber, uiNoAdNumber;
    Ref<Image> uiPriceIcon;
    Ref<SceneObject> watchMessage, cdMessage;
    Ref<NCountdownLabel> time;

    RvType m_rvType{};
    int m_rewardNumber = 0;
    bool isReachedMaxViewCountAndHasRemainTime = false;

    void OnStart() override;
    void OnWatch();
    void OnShowRemoveAdDialog();
    void OnCountdownFinished();
};
