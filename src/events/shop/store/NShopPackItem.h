#pragma once

#include <functional>

#include "events/shop/NIapPackItemBase.h"

class LoopedCallback;

// A card in the shop. Who wants to know what is in it taps its tiles.
class NShopPackItem : public NIapPackItemBase {
    DESCRIBED(NShopPackItem, NIapPackItemBase)

public:
    std::function<void()> leaveShop;  // for what is sold on a page of its own
    bool isUnfolded = false;          // the shop that shows it

protected:
    void InitUI() override;
    void UpdateSoldOutStyle() override;
    void OnBuy() override;

private:
    Ref<SceneObject> markHot, markBest, markMember;
    Ref<SceneObject> soldOutBtnGo;
    Ref<Text> soldOutText;  // members' packs: when there are new ones
    Ref<LoopedCallback> timer;

    void UpdateNextDay();
};

// Gems. While a festival runs some of them bring a present.
class NShopGemItem : public NShopPackItem {
    DESCRIBED(NShopGemItem, NShopPackItem)

public:
    void InitFestivalUI();

private:
    Ref<SceneObject> festivalRoot;
    Ref<Image> festivalIcon;
    Ref<Text> festivalNum;

    void InitUI() override;
};

// The membership, and what it brings.
class NShopPackMemberCardItem : public NShopPackItem {
    DESCRIBED(NShopPackMemberCardItem, NShopPackItem)

private:
    Ref<Text> desc, offTxt;

    void InitUI() override;
    void OnBuy() override;
};

// The season pass, which is sold on a page of its own.
class NShopPackBattlePassItem : public NShopPackItem {
    DESCRIBED(NShopPackBattlePassItem, NShopPackItem)

private:
    Ref<Text> desText;

    void InitUI() override;
    void OnBuy() override;
};

// The pack of the day. Another present comes with it, which its own button tells of.
class NShopDailyPackItem : public NShopPackItem {
    DESCRIBED(NShopDailyPackItem, NShopPackItem)

private:
    Ref<Button> rewardBoxBtn;

    void OnStart() override;
    void InitUI() override;
    void OnBuy() override;
    void OnRewardBox();
};
