/*
 * Opens the presents of the first seven game days one by one, offers them and pays them out. Two
 * numbers in the user data carry the state: the last day unlocked and the last day taken; what
 * lies between them waits. Events of login, level and day refresh move the first one on, Claim()
 * settles the second, and Notify() then brings the menu button in line with both.
 */
#include "events/rewards/signin/NSevenDaysRewardLogic.h"

#include "analytics/PlayerRecords.h"
#include "core/time/BehaviourExt.h"
#include "core/time/GameDay.h"
#include "engine/device/Settings.h"
#include "events/rewards/signin/NSevenDaysRewardDialog.h"
#include "events/rewards/signin/SignInEvents.h"
#include "home/main/NMenuButtonManager.h"
#include "home/main/NNewFeatureUtils.h"
#include "home/main/NewFeatureEvents.h"
#include "home/main/PopEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "runtime/GameEvents.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ItemTables.h"
#include "tables/MainTables.h"
#include "tables/RewardTables.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/queries/Switches.h"
#include "userdata/rewards/NSevenDaysRewardData.h"

DESCRIBE(NSevenDaysRewardLogic) {}

static constexpr const char *feature = "seven_days_login", *SHOWN_KEY = "seven_days_pop_date";
static NSevenDaysRewardData& Data() { return NGameRuntime::UserData()->sevenDaysData(); }

void NSevenDaysRewardLogic::registerEvents() {
    Listen<LoginFinished>([this](const auto&) { Notify(); });
    // Before the unlock no day is counted, but the button is refreshed in either case.
    Listen<NormalDayRefresh>([this](const auto&) {
        if (IsUnlocked()) Data().UpdateReward();
        Notify();
    });
    Listen<NormalDayNotRefreshWhenLogin>([this](const auto&) { TryUnlockFeature(); });
    Listen<UserDataProps::Level>([this](const auto&) { TryUnlockFeature(); });
    Listen<NewFeatureShown>([](const auto& event) {
        if (event.entry->Id == feature && ShouldShowDialog()) ShowDialog();
    });
    // A direct request skips ShouldShowDialog(), so the dialog also opens when there is nothing to
    // take. The callback is attached only when there is a dialog that can close.
    Listen<SevenShowDialog>([](const auto& event) {
        if (NGameRuntime::Instance()->IsOffline()) return GameUtils::Prompt("TID_CODE_OFFLINE_WARNING_TEXT");
        if (const auto dialog = ShowDialog(); dialog && event.closeCallback)
            dialog->ClosedEvent.Add(event.closeCallback);
    });
    // The dialog itself writes SHOWN_KEY when it starts, so one opened by hand also keeps this one
    // away until the next game day.
    Listen<TryPopDialog>([](const auto& event) {
        if (event.eventType == PopEvent::seven_days && NGameTableTools::HasSevenDaysReward() && ShouldShowDialog() &&
            Settings::GetInt(SHOWN_KEY) != GameDay())  // by itself once a day
            event.trigger(ShowDialog());
    });
    Notify();
}

void NSevenDaysRewardLogic::NoteShown() { Settings::Set(SHOWN_KEY, GameDay()); }

bool NSevenDaysRewardLogic::IsUnlocked() { return NNewFeatureUtils::IsFeatureUnlocked(feature); }

// Whoever has the calendar takes the presents there.
bool NSevenDaysRewardLogic::ShouldShowDialog() {
    return IsUnlocked() && !NNewFeatureUtils::IsFeatureUnlocked("monthly_sign_in") && Data().HasNewReward() &&
           !NGameRuntime::Instance()->IsOffline();
}

Ref<NSevenDaysRewardDialog> NSevenDaysRewardLogic::ShowDialog() {
    return NUIManager::Instance()->PushDialogIfNotExist("Main_7days_Dialog").As<NSevenDaysRewardDialog>();
}

// The first day doesn't wait for the next one.
void NSevenDaysRewardLogic::TryUnlockFeature() {
    // Zero means that no day was opened yet. The test keeps later level-ups from opening more
    // days; those are left to NormalDayRefresh.
    if (NGameRuntime::Instance()->HasLoggedIn() && Data().lastUnlockDays() == 0 && IsUnlocked()) Data().UpdateReward();
    Notify();
}

void NSevenDaysRewardLogic::Notify() {
    // The button stays between two presents, without a mark, and goes when the last day is taken.
    const bool isShown = NGameRuntime::Instance()->HasLoggedIn() && IsUnlocked() &&
                         Data().lastGotDays() < NSevenDaysRewardData::MAX_DAYS;
    NMenuButtonManager::Instance().SetVisible(MenuButtonId::SEVEN_DAYS, isShown);
    NMenuButtonManager::Instance().SetNotify(MenuButtonId::SEVEN_DAYS, isShown && Data().HasNewReward());
}

std::vector<Payout> NSevenDaysRewardLogic::Claim() {
    std::vector<Payout> rewards;
    const auto days = NTableManager::Get7daysLogin().entries();
    // The number of days taken is also the index of the next row. With 2 taken and 5 unlocked,
    // rows 2, 3 and 4 are paid, which are days 3 to 5. Equal numbers pay nothing, and the table's
    // size caps the end.
    const int first = Data().lastGotDays(), last = std::min(Data().lastUnlockDays(), static_cast<int>(days.size()));
    // Comes after both numbers are read, since it changes the data they come from, and before the
    // grants, so that a claim made during them doesn't pay the same days again.
    Data().ClaimReward();
    for (int day = first; day < last; ++day) {
        const auto& row = days[day];
        rewards.push_back(Payout::Grant(row.ItemId, row.ItemNum, "seven_login"));
        Send(NGB_Login7Days{.reason = "reward", .rewardId = row.ItemId, .rewards = {{row.ItemId, row.ItemNum}}});
        // The ID is copied because the row reference is gone when the second has passed.
        BehaviourExt::Delay(*this, 1, [this, id = row.ItemId] { Send(ShowFurnitureGuide::Create(id, true)); });
    }
    // One sound for the whole claim, however many days it covers.
    if (!rewards.empty()) Send(PlaySound::Create("ui_7days"));
    Notify();
    return rewards;
}
