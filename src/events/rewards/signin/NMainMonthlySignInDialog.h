#pragma once

#include <vector>

#include "ui/dialogs/NGameDialogBase.h"

class Image;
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

private:
    Ref<Text> txtDay;
    Ref<NSimpleRewardItem> reward;
    Ref<SceneObject> goClaimed, todayMark, supplementRoot;
};

// The calendar of presents. It signs the present day by itself.
class NMainMonthlySignInDialog : public NGameDialogBase {
    DESCRIBED(NMainMonthlySignInDialog, NGameDialogBase)

private:
    Ref<Text> txtTitle, txtTimeLeft, txtBonusClaimStat, supplementPrice;
    Ref<MonthlySignInDayItem> dayTemplate;
    Ref<Image> imgBonus;
    Ref<SceneObject> goClaimable, goSupplementButton;
    std::vector<Ref<MonthlySignInDayItem>> days;  // of this month
    int month = 0;

    void OnStart() override;
    void BuildMonth();
    void SignToday();
    void Refresh();
    void RefreshTimeLeft();
    int MissedDay() const;  // the first one; 0: none
    void Fly(const Payout& reward, int day);
    void ClaimBonus();
    void OnClickSupplement();
};
