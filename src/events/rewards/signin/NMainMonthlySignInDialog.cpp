/*
 * Shows the current month as a calendar with a reward for each day, signs in today, sells missed
 * days and pays out the month's bonus. OnStart builds the cells once, and Refresh redraws them
 * from the stored sign-in data after every change. The changes are made by NMonthlySignInLogic,
 * whose Payout comes back to Show, which redraws, opens the reward dialog and lets the reward fly
 * when that closes. The cells belong to the month in which they were built, so the dialog closes
 * when the month changes.
 */
#include "events/rewards/signin/NMainMonthlySignInDialog.h"

#include "core/text/TimeTextUtils.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/scene/Transform.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/NFestivalHelper.h"
#include "events/framework/NActivityHelper.h"
#include "events/rewards/signin/NMonthlySignInLogic.h"
#include "events/shop/membership/NMemberShipLogic.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "tables/ItemTables.h"
#include "tables/RewardTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Tasks.h"
#include "userdata/rewards/NMonthlySignInData.h"

DESCRIBE(MonthlySignInDayItem) {
    FIELD(txtDay);
    FIELD(reward);
    FIELD(goClaimed);
    FIELD(todayMark);
    FIELD(supplementRoot);
    HANDLER(OnClick);
}
DESCRIBE(NMainMonthlySignInDialog) {
    FIELD(txtTitle);
    FIELD(txtTimeLeft);
    FIELD(txtBonusClaimStat);
    FIELD(supplementPrice);
    FIELD(dayTemplate);
    FIELD(imgBonus);
    FIELD(goClaimable);
    FIELD(goSupplementButton);
    FIELD(detail);
    HANDLER(ClaimBonus);
    HANDLER(OnClickSupplement);
}
DESCRIBE(NMainMonthlyLoginSupplementDialog) {
    FIELD(reward);
    FIELD(SupplementPrice);
    HANDLER(OnClickSupplement);
}
DESCRIBE(NMainMonthlySignInRewardDialog) { FIELD(rewardTemplate); }

static NMonthlySignInData& Data() { return NGameRuntime::UserData()->monthlySignInData(); }

SAMPLE(Main_Monthly_Login_Dialog) {
    Data().ForceRefreshMonth();
    // Claims from today down to day 2. Unless today is the 1st, day 1 is left over as the missed
    // day that can be bought.
    for (int day = NTimeUtils::GetNormalRefreshTime().Day(); day > 1; --day) Data().SetClaimedFlag(day);
    NUIManager::Instance()->PushDialog(name);
}

SAMPLE(Main_Monthly_Login_Supplement_Dialog) {
    NUIManager::Instance()->PushDialog<NMainMonthlyLoginSupplementDialog>(name)->Init(3, 2, 5, {});
}
SAMPLE(Main_Monthly_Login_Reward_Dialog) {
    NUIManager::Instance()->PushDialog<NMainMonthlySignInRewardDialog>(name)->Init(2, 5);
}

// A day ----------------------------------------------------------------------------------------------------------

void MonthlySignInDayItem::InitEmpty(int day) {
    txtDay->SetText(NumberText(day));
    reward->sceneObject().SetActive(false);
    // Days of the neighbouring months are not in the list that the dialog refreshes, so their
    // marks are switched off once, here.
    Refresh(false, false, false);
}

// Sets only what stays the same all month. The marks follow with Refresh.
void MonthlySignInDayItem::Init(int day, int itemId, int count) {
    txtDay->SetText(NumberText(day));
    reward->Init(itemId, count);
}

void MonthlySignInDayItem::Refresh(bool isToday, bool isClaimed, bool canBuy) {
    todayMark->SetActive(isToday);
    goClaimed->SetActive(isClaimed);
    supplementRoot->SetActive(canBuy);
}

// The month ------------------------------------------------------------------------------------------------------

void NMainMonthlySignInDialog::OnStart() {
    Data().SignFirstActive();
    BuildMonth();
    // Needs the cells from BuildMonth, as it goes through the list of days.
    Refresh();
    NTimerManager::Repeat(*this, 1, [this] {
        // Rewards and day numbers were laid out for one month, so past its end the calendar can't
        // be kept.
        if (NTimeUtils::GetNormalRefreshTime().Month() != month) OnClose();
    });
    // The calendar is first drawn with today as it was, and the sign-in then redraws it through
    // Show.
    BehaviourExt::Delay(*this, 0.6f, [this] { SignToday(); });
}

// Must run only once for a dialog, as it adds cells and never removes any.
void NMainMonthlySignInDialog::BuildMonth() {
    const auto today = NTimeUtils::GetNormalRefreshTime();
    const auto row = NGameTableTools::GetMonthlySignInCfg(today.Year(), today.Month());
    month = today.Month();
    // The month is part of the text's key: March asks for TID_CODE_MONTH_NUM_3.
    NLocalizeLabel::SetText(txtTitle, Format("TID_CODE_MONTH_NUM_{0}", month));
    // That of a piece of furniture comes with its room.
    if (const auto icon = NResourceManagerEx::LoadImageOrRaw(row->MonthlyItemIcon)) imgBonus->SetSprite(icon);
    supplementPrice->SetText(NumberText(NTableManager::GetMembershipByID(1)->SupplementGem));

    const auto add = [this]() -> MonthlySignInDayItem& {
        SceneObject& copy = Template::Copy(dayTemplate->sceneObject(), &*dayTemplate->sceneObject().Parent());
        copy.SetActive(true);
        return *copy.GetComponent<MonthlySignInDayItem>();
    };
    constexpr int week = 7;
    const int count = DateTime::DaysInMonth(today.Year(), month);
    const DateTime first(today.Year(), month, 1, 0, 0, 0);
    // The weekday of the 1st is the number of cells before it. One second before the month begins
    // gives the last day of the month before, also across a new year.
    const int lead = first.DayOfWeek(), lastBefore = first.AddSeconds(-1).Day();
    // With a lead of 3 after a month of 30 days, i runs 3, 2, 1 and gives 28, 29, 30.
    for (int i = lead; i > 0; --i) add().InitEmpty(lastBefore - i + 1);
    for (int day = 1; day <= count; ++day) {
        days.push_back(&add());
        // Days count from 1, but the table's indexes and the list of cells from 0, hence day - 1
        // here and wherever a cell is looked up.
        days.back()->Init(day, row->GetDayItemIdByIndex(day - 1), row->GetDayItemNumByIndex(day - 1));
        days.back()->onTap = [this, day] { ShowDetail(day); };
    }
    // Fills the last week. A lead of 3 and 30 days make 33 cells, so 1 and 2 are added and it
    // stops at 35. Nothing is added if the weeks are already full.
    for (int i = 1; (lead + count + i - 1) % week != 0; ++i) add().InitEmpty(i);
    // The template is hidden after the last copy, and each copy has been switched on by itself.
    dayTemplate->sceneObject().SetActive(false);
}

// The earliest unclaimed day before today, or 0 if there is none. Today doesn't count, as it can
// still be signed in normally.
int NMainMonthlySignInDialog::MissedDay() const {
    for (int day = 1; day < NTimeUtils::GetNormalRefreshTime().Day(); ++day)
        if (!Data().IsDayClaimed(day)) return day;
    return 0;
}

void NMainMonthlySignInDialog::Refresh() {
    const int today = NTimeUtils::GetNormalRefreshTime().Day(), missed = MissedDay();
    // Only the earliest missed day can be bought. With 1 and 3 claimed on the 5th that is day 2,
    // and day 4 follows after it. A missed of 0 matches no cell.
    for (int day = 1; day <= static_cast<int>(days.size()); ++day)
        days[day - 1]->Refresh(day == today, Data().IsDayClaimed(day), day == missed);
    // The result is used as meaning that the bonus can be claimed now. It then takes the place of
    // the button for missed days and decides the text before MonthlyBonusClaimed is asked.
    const bool isClaimable = Data().HasMonthlyMonthRewardClaimed();
    goClaimable->SetActive(isClaimable);
    goSupplementButton->SetActive(missed > 0 && !isClaimable);
    NLocalizeLabel::SetText(txtBonusClaimStat,
                            isClaimable                    ? "TID_CODE_MONTHLY_TOTAL_REWARD_DESC3"
                            : Data().MonthlyBonusClaimed() ? "TID_CODE_MONTHLY_TOTAL_REWARD_DESC2"
                                                           : "TID_CODE_MONTHLY_TOTAL_REWARD_DESC1",
                            Data().BonusClaimLeftDays());
    RefreshTimeLeft();
}

void NMainMonthlySignInDialog::RefreshTimeLeft() {
    const auto now = NTimeUtils::GetNormalRefreshTime();
    // Seconds until the refresh clock reaches midnight. At 21:30:00 that is 86400 - 77400 = 9000.
    // It is never 0, as midnight itself gives a full day.
    const int left = GameUtils::ONE_DAY - (now.Hour() * 3600 + now.Minute() * 60 + now.Second());
    const auto local = NTimeUtils::TimeStampToLocalTime(NTimeUtils::GetLocalNowTime());
    const auto reset = NTimeUtils::TimeStampToLocalTime(NTimeUtils::GetLocalNowTime() + left);
    // The reset is at most one day ahead, so comparing the days of the month is enough. At 23:00
    // local time, 9000 seconds lead to 01:30, which is tomorrow.
    const bool isToday = reset.Day() == local.Day();
    const char* text = Data().IsDayClaimed(now.Day())
                           ? isToday ? "TID_CODE_COME_TOMORROW_MONTHLY" : "TID_CODE_COME_TOMORROW_MONTHLY_2"
                       : isToday ? "TID_CODE_SIGN_IN_RESET_TODAY"
                                 : "TID_CODE_SIGN_IN_RESET_TOMORROW";
    // Counts on ten characters of date and one separator in front, and keeps the five of hours and
    // minutes.
    NLocalizeLabel::SetText(txtTimeLeft, text, reset.ToText().substr(11, 5));
}

// What happens on that day: a festival first, and two things at most.
static std::string NewsOf(const DateTime& date) {
    std::string news;
    int count = 0;
    const auto add = [&](const auto& row) {
        // The third and later entries are dropped. A festival with three activities shows the
        // festival and the first activity.
        if (++count > 2) return;
        if (!news.empty()) news += '\n';
        news += GameUtils::Localization(row.Title);
        if (!row.DescMonthly.empty()) news += '\n' + GameUtils::Localization(row.DescMonthly);
    };
    for (const auto& festival : NTableManager::GetFestival().entries())
        if (count == 0 && NFestivalHelper::GetFestivalStartTime(festival.Id) <= date &&
            date < NFestivalHelper::GetFestivalEndTime(festival.Id))
            add(festival);
    for (const int id : NActivityHelper::GetRunningActivitiesForGivenDate(date))
        if (const auto event = NTableManager::GetEventByID(id); !event->IconMonthly.empty()) add(*event);
    return news;
}

void NMainMonthlySignInDialog::ShowDetail(int day) const {
    const auto today = NTimeUtils::GetNormalRefreshTime();
    // The check for a new month runs only from time to time, so a tap may come before the dialog
    // has closed. The cells would then not match the date.
    if (today.Month() != month) return;
    const auto row = NGameTableTools::GetMonthlySignInCfg(today.Year(), month);
    const auto item = NTableManager::GetItemByID(row->GetDayItemIdByIndex(day - 1));
    detail->InitReward({{item, row->GetDayItemNumByIndex(day - 1)}});
    // Events are looked up for midnight at the start of the tapped day, not for the present hour.
    detail->SetDescription(NewsOf(DateTime(today.Year(), month, day, 0, 0, 0, DateTime::Kind::Utc)));
    detail->SetWorldPos(days[day - 1]->transform().Position());
    detail->Show();
}

// What it gives --------------------------------------------------------------------------------------------------

void NMainMonthlySignInDialog::Show(const Payout& reward, int day) {
    // Redraws even when nothing was paid out, as the stored data may have changed all the same.
    Refresh();
    if (!reward) return;
    // Takes copies of the reward and of the place, so it can still run when the cell is gone.
    const auto fly = [reward, place = days[day - 1]->transform().Position()] { reward.FlyFrom(place); };
    const auto toast = NUIManager::Instance()
                           ->PushDialogIfNotExist("Main_Monthly_Login_Reward_Dialog")
                           .As<NMainMonthlySignInRewardDialog>();
    // If the reward dialog could not be opened, the reward flies at once. Otherwise it waits until
    // that dialog has closed.
    if (!toast) return fly();
    toast->Init(reward.ItemId(), reward.Count());
    toast->ClosedEvent.Add(fly);
}

void NMainMonthlySignInDialog::SignToday() {
    const int today = NTimeUtils::GetNormalRefreshTime().Day();
    if (Data().IsDayClaimed(today)) return;
    // The answer comes later, so the day is kept from before the question. The day that is signed
    // and the cell from which the reward flies stay the same even if midnight passes in between.
    Send(CheckUserOffline::Create(Bind(this, [this, today](bool isOnline) {
        const auto logic = NGameRuntime::GetLogic<NMonthlySignInLogic>();
        // Without a connection or the logic there is no sign-in, and the calendar closes.
        isOnline&& logic ? Show(logic->MonthlySignIn(today), today) : OnClose();
    })));
}

void NMainMonthlySignInDialog::ClaimBonus() {
    const auto logic = NGameRuntime::GetLogic<NMonthlySignInLogic>();
    if (!logic) return;
    logic->ClaimMonthlySignInBonus().FlyFrom(imgBonus->transform().Position());
    // Drawn again after the claim, so that the mark, the button and the text follow the new state.
    Refresh();
}

void NMainMonthlySignInDialog::OnClickSupplement() {
    if (NGameRuntime::Instance()->IsOffline()) return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    // Missed days are for members. Others are shown the membership instead, and this comes before
    // looking for a missed day.
    if (!NGameRuntime::UserData()->isMemberShip())
        return NMemberShipLogic::ShowIntro(MembershipIntroScenario::FromMonthlySignIn);
    const int day = MissedDay();
    const auto today = NTimeUtils::GetNormalRefreshTime();
    const auto row = NGameTableTools::GetMonthlySignInCfg(today.Year(), today.Month());
    const auto offer = day < 1 ? nullptr
                               : NUIManager::Instance()
                                     ->PushDialogIfNotExist("Main_Monthly_Login_Supplement_Dialog")
                                     .As<NMainMonthlyLoginSupplementDialog>();
    // There is an offer only if day is at least 1, so the index day - 1 can't become negative.
    // Once bought, the reward flies from the cell of that day.
    if (offer)
        offer->Init(day, row->GetDayItemIdByIndex(day - 1), row->GetDayItemNumByIndex(day - 1),
                    Bind(this, [this, day](const Payout& reward) { Show(reward, day); }));
}

// A missed day -------------------------------------------------------------------------------------------------------

void NMainMonthlyLoginSupplementDialog::Init(int day, int itemId, int itemCount, OnBought onBought) {
    _day = day;
    _onBought = std::move(onBought);
    _clickable = true;
    reward->Init(itemId, itemCount);
    SupplementPrice->SetText(NumberText(NTableManager::GetMembershipByID(1)->SupplementGem));
}

void NMainMonthlyLoginSupplementDialog::OnClickSupplement() {
    const auto logic = NGameRuntime::GetLogic<NMonthlySignInLogic>();
    // Takes the permission to click along with the check, so a second tap does nothing while the
    // first purchase is still under way. Without the logic the flag is left alone.
    if (!logic || !std::exchange(_clickable, false)) return;
    logic->MonthlySupplement(_day, Bind(this, [this](const Payout& payout) {
                                 if (!payout) {
                                     // An empty payout means that nothing was bought, so the
                                     // button works again and the dialog stays.
                                     _clickable = true;
                                     return;
                                 }
                                 // Has to be added before CloseDialog. The calendar thus hears of
                                 // the purchase when this dialog closes, and the handler has its
                                 // own copies of the callback and the payout.
                                 if (_onBought) ClosedEvent.Add([onBought = _onBought, payout] { onBought(payout); });
                                 CloseDialog();
                             }));
}

void NMainMonthlySignInRewardDialog::Init(int itemId, int itemCount) {
    PlaySound("ui_daily_activity_reward");
    rewardTemplate->Init(itemId, itemCount);
    // Closes without a tap. This also sets off the flight that Show has tied to ClosedEvent.
    NTimerManager::ScheduleTimedCallback(sceneObject(), 2, [this] {
        OnClose();
        return true;
    });
}
