/*
 * Signs days of the monthly calendar, pays their presents and the month's bonus, and keeps the
 * menu button in step. Each payout follows one order: check, mark in the user data, grant, report,
 * refresh the button. MonthlySupplement takes the gems first and then goes through MonthlySignIn,
 * so a bought day meets the same checks as a free one. The dialog opens after a check of the
 * server clock, because what can be signed hangs on the date.
 */
#include "events/rewards/signin/NMonthlySignInLogic.h"

#include "analytics/NBiDef.h"
#include "analytics/PlayerRecords.h"
#include "core/records/JsonObject.h"
#include "core/time/GameDay.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "events/rewards/signin/SignInEvents.h"
#include "events/rewards/tasks/TaskEvents.h"
#include "home/main/MainButtonEvents.h"
#include "home/main/NMenuButtonManager.h"
#include "home/main/NNewFeatureUtils.h"
#include "home/main/NewFeatureEvents.h"
#include "home/main/PopEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "runtime/GameEvents.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ItemTables.h"
#include "tables/MainTables.h"
#include "tables/RewardTables.h"
#include "tables/ShopTables.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/queries/Switches.h"
#include "userdata/queries/Tasks.h"
#include "userdata/rewards/NMonthlySignInData.h"

DESCRIBE(NMonthlySignInLogic) {}

static constexpr const char *feature = "monthly_sign_in", *POPPED_DAY = "MONTHLY_SIGNIN_POPPED_DAY";

static NMonthlySignInData& Data() { return NGameRuntime::UserData()->monthlySignInData(); }
// The row may be missing for a month that the table doesn't cover; both claims test it before they
// read a present.
static TableRow<NTableMonthlySignIn> Month(const DateTime& today) {
    return NGameTableTools::GetMonthlySignInCfg(today.Year(), today.Month());
}

void NMonthlySignInLogic::registerEvents() {
    Listen<TryPopDialog>([](const auto& event) { OnTryPopDialog(event); });
    Listen<NewFeatureShown>([](const auto& event) {
        if (event.entry->Id == feature && !Data().isClose()) ShowDialog();
    });
    // The month goes first: the mark on the button comes from HasUnclaimed(), which asks the same
    // data.
    Listen<LoginFinished>([](const auto&) {
        Data().RefreshMonth();
        RefreshMonthlySignInEntrance();
    });
    Listen<MainDialogButtonLoaded>([](const auto&) { RefreshMonthlySignInEntrance(); });
    Listen<NormalDayRefresh>([](const auto&) { Data().Close(); });
    Listen<UserDataLoaded>([](const auto&) { Data().Close(); });
    Listen<NofifyMonthSignInClose>(
        [](const auto&) { NMenuButtonManager::Instance().SetVisible(MenuButtonId::MONTHLY, false); });
    Data().RefreshMonth();
}

void NMonthlySignInLogic::RefreshMonthlySignInEntrance() {
    // A hidden button carries no mark, since the mark needs isOpen as well. Going offline doesn't
    // call this by itself; the next event or claim does.
    const bool isOpen = NGameTableTools::HasMonthlySignIn() && !NGameRuntime::Instance()->IsOffline() &&
                        NNewFeatureUtils::IsFeatureUnlocked(feature);
    NMenuButtonManager::Instance().SetVisible(MenuButtonId::MONTHLY, isOpen);
    NMenuButtonManager::Instance().SetNotify(MenuButtonId::MONTHLY, isOpen && Data().HasUnclaimed());
}

// Rewards --------------------------------------------------------------------------------------------------------

Payout NMonthlySignInLogic::MonthlySignIn(int day) {
    const auto today = NTimeUtils::GetNormalRefreshTime();
    const auto month = Month(today);
    // Days count from 1 and end with the present one. On the 10th, days 0 and 11 give an empty
    // payout, and so does a day claimed before; nothing is written for them.
    if (!month || day < 1 || day > today.Day() || Data().IsDayClaimed(day)) return {};
    // Marked before the grant, so that a second call for this day during the grant gets nothing.
    // ClaimedCount() in the record below is also read after the mark.
    Data().SetClaimedFlag(day);
    // The table counts from 0: day 1 is index 0, day 31 is index 30.
    const auto reward =
        Payout::Grant(month->GetDayItemIdByIndex(day - 1), month->GetDayItemNumByIndex(day - 1), "monthly");
    Send(NGB_SendMonthlyBi{.date = NTimeUtils::TimeStampToUtcDateTime(NTimeUtils::StableServerTime()),
                           .reward = Format("{0}_{1}", reward.ItemId(), reward.Count()),
                           .monthlyActivity = Data().ClaimedCount()});
    // Only the present day moves the daily task on. When day 7 is bought on the 10th, its present
    // comes without task progress.
    if (day == today.Day()) Send(DailyTaskProgressAdded::Create(NDailyTaskType::MonthlySignIn, 1));
    Send(PlaySound::Create("ui_monthly"));
    RefreshMonthlySignInEntrance();
    return reward;
}

Payout NMonthlySignInLogic::ClaimMonthlySignInBonus() {
    const auto month = Month(NTimeUtils::GetNormalRefreshTime());
    // Go by the use and not by the name: true lets the claim go on, false ends it with an empty
    // payout.
    if (!month || !Data().HasMonthlyMonthRewardClaimed()) return {};
    // Marked before the grant, as in MonthlySignIn.
    Data().ClaimMonthlyBonus();
    const auto reward = Payout::Grant(month->MonthlyItemId, month->MonthlyItemNum, "monthly");
    Send(NGB_SendMonthlyRewardBi{.reward = Format("{0}_{1}", month->MonthlyItemId, month->MonthlyItemNum)});
    Send(ShowFurnitureGuide::Create(month->MonthlyItemId));
    RefreshMonthlySignInEntrance();
    return reward;
}

void NMonthlySignInLogic::MonthlySupplement(int day, std::function<void(const Payout&)> callback) {
    // Answers at once and takes no gems when the day is already signed.
    if (Data().IsDayClaimed(day)) return callback({});
    // Holds its own copies of the day and the callback, as the answer to the payment may come
    // after this method has returned. MonthlySignIn then checks the day against the date of that
    // moment. A refused payment gives the callback an empty payout.
    const auto pay = [this, day, callback](bool isPaid) { callback(isPaid ? MonthlySignIn(day) : Payout()); };
    // The price stands in the membership row with ID 1, whichever day is bought.
    Send(UserCheckAndCostItem{.item = ItemType::GEM,
                              .count = NTableManager::GetMembershipByID(1)->SupplementGem,
                              .callback = pay,
                              .slot = "supplement"});
}

// The calendar ---------------------------------------------------------------------------------------------------

bool NMonthlySignInLogic::CheckServerTimeValid() {
    // Two cases share this return: without a login the answer is false, with a login and a valid
    // clock it is true. Only a player who is logged in with an invalid clock gets to the report
    // below.
    if (!NGameRuntime::Instance()->HasLoggedIn() || NTimeUtils::CheckServerTimeValid())
        return NGameRuntime::Instance()->HasLoggedIn();
    // All clock readings and offsets go into one record, so that the reading that disagrees with
    // the others can be found.
    const JsonNode clocks = JsonObject({{"isValid", false},
                                        {"normalNow", NTimeUtils::GetNormalRefreshTime().ToText()},
                                        {"localNow", NTimeUtils::GetLocalNow().ToText()},
                                        {"sst", NTimeUtils::StableServerTime()},
                                        {"offsetDay", Settings::GetInt("normalTimeOffsetDay")},
                                        {"offsetSec", Settings::GetInt("normalTimeOffsetSec")},
                                        {"serverLocalTimeOffset", NTimeUtils::ServerLocalTimeOffset()},
                                        {"localNowTime", NTimeUtils::GetLocalNowTime()},
                                        {"mServerTime", NTimeUtils::MServerTime()},
                                        {"systemUpTime", NTimeUtils::GetSystemUpTime()},
                                        {"lastTimeLogin", NBiDef::lastLoginTimeStamp}});
    NEventManager::Instance()->Send(NGB_MonthlySignInRefresh{.monthlyRefreshDebugInfo = clocks.Print()});
    return false;
}

Ref<NGameDialogBase> NMonthlySignInLogic::ShowDialog() {
    // Callers have to expect an empty Ref: the clock may fail the check.
    if (!CheckServerTimeValid()) return {};
    // Noted here and not in OnTryPopDialog, so a dialog opened in another way also uses up the
    // automatic one of this game day.
    Settings::Set(POPPED_DAY, GameDay());
    return NUIManager::Instance()->PushDialogIfNotExist("Main_Monthly_Login_Dialog");
}

void NMonthlySignInLogic::OnTryPopDialog(const TryPopDialog& event) {
    if (event.eventType != PopEvent::monthly_login || Data().isClose()) return;
    // Pops once a game day. HasMonthlyDailyRewardClaimed() has to be true for the dialog to come,
    // whatever its name suggests.
    if (NNewFeatureUtils::IsFeatureUnlocked(feature) && Settings::GetInt(POPPED_DAY) != GameDay() &&
        Data().HasMonthlyDailyRewardClaimed())
        event.trigger(ShowDialog());
}
