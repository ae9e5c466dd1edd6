/*
 * Carries the piggy bank through its runs: start, purchase, waiting time and end. Events about
 * activities, loaded data and purchases lead to UpdatePiggyBankData, where FollowRun brings the
 * saved data in line with the running event and returns the state. That state goes to
 * NPiggyBankHelper, and listeners hear of it only when it changes. The last part decides when the
 * dialog opens by itself.
 */
#include "events/shop/piggybank/NPiggyBankLogic.h"

#include "analytics/LevelRecords.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/CalenderEvents.h"
#include "events/framework/NEventHelper.h"
#include "events/shop/ShopEvents.h"
#include "home/main/PopEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/queries/Events.h"
#include "userdata/shop/NPiggyBankData.h"

DESCRIBE(NPiggyBankLogic) {}

using Helper = NPiggyBankHelper;

static NPiggyBankData& Data() { return NGameRuntime::UserData()->piggyBankData(); }

// Until a server has told the time a run neither begins nor ends: a wrong clock would empty a full bank.
static bool IsDateSure() { return NTimeUtils::MServerTime() != 0 && NEventHelper::IsActivityAndCalenderInit(); }

static void Report(const char* reason) {
    NEventManager::Instance()->Send(NGB_PiggyBank{
        .bankId = Data().BankId(), .eventId = Data().EventId(), .reason = reason, .bankGem = Data().CurrencyNum()});
}

std::string NPiggyBankLogic::ActivityTag() const { return NGameTableTools::EVENT_TYPE_BANK; }
int NPiggyBankLogic::CurrentEventId() const { return Data().EventId(); }

void NPiggyBankLogic::registerEvents() {
    NEventHelper::Instance().RegisterEventHandle(this);
    const auto update = [this](const auto&) { UpdatePiggyBankData(); };
    Listen<ActivityStateUpdated>([this](const auto& event) {
        if (event.cfg && event.cfg->Type == ActivityTag()) UpdatePiggyBankData();
    });
    Listen<ActivityEnd>([this](const auto& event) {
        if (event.activityTag == ActivityTag()) UpdatePiggyBankData();
    });
    Listen<CalenderInitialized>(update);
    Listen<UserDataLoaded>(update);
    Listen<BankIAPBought>([this](const auto&) {
        // The purchase is booked first, because the update reads the buy count and the waiting
        // time to find the new state.
        ApplyPiggyBankDataAfterIAP();
        UpdatePiggyBankData();
    });
    Listen<PiggyBankDebugRestBank>([this](const auto&) { Restart(); });
    Listen<TryPopDialog>(&OnTryPopDialog);
    // The end of the waiting time sends no event, so it is looked for each second, but only in
    // REFRESH.
    NTimerManager::Repeat(*this, 1, [this] {
        if (Helper::BankState() == PiggyBankState::REFRESH) UpdatePiggyBankData();
    });
    UpdatePiggyBankData();
}

// --- The run --------------------------------------------------------------------------------------------------------

void NPiggyBankLogic::UpdatePiggyBankData() {
    // The old state has to be read before SetBankState replaces it, and FollowRun may already
    // change the saved data.
    const PiggyBankState before = Helper::BankState(), now = FollowRun();
    Helper::SetBankState(now);
    // Comes after FollowRun, which may just have reset the bank, and runs on each update, so a
    // purchase does not leave it empty for long.
    if (Helper::SeesLatestBank()) Fill();
    if (before == now) return;
    LogInfo("<PiggyBank> NPiggyBankLogic.SetPiggyBankState: Set {0}!", ToText(now));
    Send(PiggyBankCurrentState::Create(now));
}

// Besides finding the state it clears or resets the saved bank, so it is no mere query. The order
// matters: first the run, then the waiting time, and the buy limit last.
PiggyBankState NPiggyBankLogic::FollowRun() {
    constexpr int unlimitedRun = 1001;
    NPiggyBankData& data = Data();
    const auto event = Helper::GetRunningActivityEntry();
    const auto bank = Helper::GetBankEntry(event);
    if (!bank) {
        // While the date is unsure the state is CLOSE, but the saved coins are kept.
        if (IsDateSure() && data.BankId() > 0) {
            // Reported before the clearing, since Report reads ids and amount from the data. At a
            // start it is the other way round, to report the new ids.
            Report("time");
            data.ClearBank(true);
        }
        return PiggyBankState::CLOSE;
    }
    const bool isUnlimited = Helper::IsUnlimited(bank);
    // The fixed number keeps an unlimited bank in the same run for good, so time alone does not
    // reset it. A looping event gets another number for each round.
    const int run = isUnlimited ? unlimitedRun : NActivityHelper::GetLoopActivityUniqueId(event->Id);
    if (run != data.EventUniqueId() || data.BankId() <= 0) {
        if (isUnlimited || IsDateSure()) {
            data.ResetBank(event->Id, run, bank->Id, true, true);
            Report("start");
        } else if (data.BankId() <= 0) {
            return PiggyBankState::CLOSE;
        }
    }
    if (data.StartRefreshTime() > 0) {
        // Started at 1,000 with 600 to wait: 1,599 still gives REFRESH, 1,600 removes the time and
        // goes on to the buy limit. So after the last allowed purchase the wait comes first and
        // CLOSE after it.
        if (NTimeUtils::GetLocalStableTime() < data.StartRefreshTime() + event->BankPckCdTime)
            return PiggyBankState::REFRESH;
        data.SetStartRefreshTime(-1);
    }
    return !isUnlimited && data.BuyCount() >= event->BankPckLimiteTime ? PiggyBankState::CLOSE : PiggyBankState::OPEN;
}

void NPiggyBankLogic::Fill() {
    if (const auto bank = Helper::GetRunningBankEntry())
        Data().TryToSave(static_cast<int>(bank->BankCurrencyPercentage * static_cast<float>(bank->BankGoldMaxNum)), 0);
}

// --- A purchase -----------------------------------------------------------------------------------------------------

// What was bought belongs to the run in which the player has asked for it: the bank of the next one stays full.
void NPiggyBankLogic::ApplyPiggyBankDataAfterIAP() {
    NPiggyBankData& data = Data();
    const auto event = Helper::GetRunningActivityEntry();
    // Compared before ClearBuyCurrency, which drops the record of the request. The record goes
    // even if the purchase belongs to another run.
    const bool isOfThisRun = event && data.BuyEvtUniqueId() == data.EventUniqueId();
    data.ClearBuyCurrency();
    if (!isOfThisRun) return;
    const bool isUnlimited = Helper::IsUnlimited(Helper::GetBankEntry(event));
    if (event->BankPckLimiteTime < 1 && !isUnlimited) return;
    // Has to come before the data is reset, to report the amount that was bought.
    Report("buy");
    data.AddBuyCountAndResetData();
    // A bank with a limit of 1 gets no waiting time: its single purchase takes it straight to
    // CLOSE.
    if (isUnlimited || (event->BankPckLimiteTime >= 2 && event->BankPckCdTime > 0))
        data.SetStartRefreshTime(NTimeUtils::GetLocalStableTime());
}

// For developers: as if the run began now.
void NPiggyBankLogic::Restart() {
    Settings::Delete(FirstShowKey());
    Data().ResetBank(Data().EventId(), Data().EventUniqueId(), Data().BankId(), true, true);
    UpdatePiggyBankData();
}

// --- It shows itself ------------------------------------------------------------------------------------------------

// Once for each bank that the player can fill.
std::string NPiggyBankLogic::FirstShowKey() {
    const NPiggyBankData& data = Data();
    return Format("Login_Frist_Show_Dialog_{0}_{1}_{2}_{3}", data.EventId(), data.EventUniqueId(), data.BankId(),
                  data.BuyCount());
}

// Not a plain question: the first call for a key uses it up.
bool NPiggyBankLogic::CheckFirstShowPackageDialog() {
    const std::string key = FirstShowKey();
    if (Settings::Has(key)) return false;
    Settings::Set(key, 1);
    return true;
}

void NPiggyBankLogic::OnTryPopDialog(const TryPopDialog& event) {
    // Requests for other dialogs get no answer from here. For an active bank trigger is called in
    // either case, with nullptr when nothing opens.
    if (event.eventType != PopEvent::bank || !Helper::IsPiggyBankActive()) return;
    const bool isAfterLevel = event.condition == PopCondition::m3_pass || event.condition == PopCondition::m3_fail;
    const bool hasNews = isAfterLevel && (Data().IsShowExceedMinLimitAnim() || Data().IsShowExceedMaxLimitAnim());
    // News is asked first, so a dialog that opens for it leaves the first showing unused.
    const bool pops =
        hasNews || ((isAfterLevel || event.condition == PopCondition::logged_in) && CheckFirstShowPackageDialog());
    event.trigger(pops ? NUIManager::Instance()->PushDialog("Main_Bank_Package_Dialog") : nullptr);
}
