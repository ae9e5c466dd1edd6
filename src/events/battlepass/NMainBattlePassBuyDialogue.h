#pragma once

#include <string>

#include "ui/dialogs/NGameDialogBase.h"

class Image;
class NCountdownLabel;
class Text;

// Sells the pass of the running season: what its golden row holds in all, and what else it brings.
class NMainBattlePassBuyDialogue : public NGameDialogBase {
    DESCRIBED(NMainBattlePassBuyDialogue, NGameDialogBase)

public:
    void SetSlot(const std::string& from) { slot = from; }  // where the player was, for analytics

private:
    Ref<Text> m_Title, m_DesText, m_Tips2Text, titleTip, m_BuyButtonText;
    Ref<SceneObject> m_BuyButtonObj, m_PassOnObj;
    Ref<Image> avatar, avatarFrame, extraRewardImg;
    Ref<SceneObject> extraRewardObj, energyPlane, refreshCdObj;
    // On the tiles of the golden row. Those with nothing to tell go.
    Ref<Text> gemNumText, boosterNumText, unlimitedBoosterNumText, baseCoinNumText, petCoinNumText, chestNumText;
    Ref<Text> inChestsText;  // how much of the others the chests hold
    Ref<Text> heartsText, planesText, teamGemsText;
    std::string slot = "battlepass";

    void OnStart() override;
    void ShowTotals(int battlePassId);
    void ShowBought(bool isBought);
    void OnBuy();
    void OnHelp();
    void OnClickExtraHelp();
};
