#pragma once

#include "events/festival/pages/FestivalPage.h"

class RewardRow;

// The full page: it opens each festival with a present, and knows what is sold out or complete.
class NMainFestivalDetailDialog : public FestivalPage {
    DESCRIBED(NMainFestivalDetailDialog, FestivalPage)

public:
    void Init(const std::string& festivalId);
    void OnClickClaimFirstTimeGift();

protected:
    bool _isShowingGiftPanel = false;
    void OnClose() override;

private:
    Ref<SceneObject> FirstTimeGiftPanel;
    Ref<RewardRow> FirstTimeGiftItem;
    Ref<Text> FirstTimeGiftTitle, FirstTimeGiftDescription;
    bool _hasClickStartGame = false, _cannotPressBackKeyAndClose = false, _salePackFinished = false;

    void ShowFirstGift();
    Routine EndGiftPanel();
    void OnBackKey() override;
    void OnClickSalePackage() override;
    void OnClickStartGame() override;
};
