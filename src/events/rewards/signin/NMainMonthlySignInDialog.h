#pragma once

#include <functional>
#include <vector>

#include "ui/dialogs/NGameDialogBase.h"

class Image;
class NSimpleRewardBubble;
class NSimpleRewardItem;
class Payout;
class Text;

// A day of the calendar.
class MonthlySignInDayItem : public NComponentBase {
    DESCRIBED(MonthlySignInDayItem, NComponentBase)

public:
    void InitEmpty(int day);  // of another month
    void Init(int day, int itemId, int count);
    void Refresh(bool isToday, bool isClaimed, bool canBuy);
    std::function<void()> onTap;

private:
    Ref<Text> txtDay;
    Ref<NSimpleRewardItem> reward;
    Ref<SceneObject> goClaimed, todayMark, supplementRoot;

    void OnClick() {
        if (onTap) onTap();
    }
};

// The calendar of presents. It signs the present day by itself.
class NMainMonthlySignInDialog : public NGameDialogBase {
    DESCRIBED(NMainMonthlySignInDialog, NGameDialogBase)

private:
    Ref<Text> txtTitle, txtTimeLeft, txtBonusClaimStat, supplementPrice;
    Ref<MonthlySignInDayItem> dayTemplate;
    Ref<Image> imgBonus;
    Ref<SceneObject> goClaimable, goSupplementButton;
    Ref<NSimpleRewardBubble> detail;
    std::vector<Ref<MonthlySignInDayItem>> days;  // of this month
    int month = 0;

    void OnStart() override;
    bool LetsTipsPop() const override { return true; }
    void BuildMonth();
    void ShowDetail(int day) const;
    void SignToday();
    void Refresh();
    void RefreshTimeLeft();
    int MissedDay() const;  // the first one; 0: none
    void Show(const Payout& reward, int day);
    void ClaimBonus();
    void OnClickSupplement();
};

// A day that the player has missed, for gems.
class NMainMonthlyLoginSupplementDialog : public NGameDialogBase {
    DESCRIBED(NMainMonthlyLoginSupplementDialog, NGameDialogBase)

public:
    using OnBought = std::function<void(const Payout&)>;
    void Init(int day, int itemId, int itemCount, OnBought onBought);

private:
    Ref<NSimpleRewardItem> reward;
    Ref<Text> SupplementPrice;
    int _day = 0;
    bool _clickable = false;
    OnBought _onBought;

    void OnClickSupplement();
};

// What a day has brought, for a moment.
class NMainMonthlySignInRewardDialog : public NGameDialogBase {
    DESCRIBED(NMainMonthlySignInRewardDialog, NGameDialogBase)

public:
    void Init(int itemId, int itemCount);

private:
    Ref<NSimpleRewardItem> rewardTemplate;
};
