/*
 * Sells or hands out the daily pack, puts together its rewards and decides when its dialog comes
 * up by itself. A purchase of the pack and a claim with a card meet in GrantReward, which marks
 * the day as claimed, draws the rewards, grants them and announces it. A listener can then call
 * ShowReward, which shows what was kept in granted and empties it. The claim, the card and the
 * level count live in the user's NDailyPackData; the class itself holds only the rewards granted
 * last.
 */
#include "events/shop/daily/NDailyPackLogic.h"

#include "analytics/EconomyRecords.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "events/shop/ShopEvents.h"
#include "home/main/PopEvents.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"

DESCRIBE(NDailyPackLogic) {}

static NDailyPackData& Data() { return NGameRuntime::UserData()->dailyPackData(); }

// Prompts as a side effect. The callers test it before the claim state, so an offline player is
// told even when the pack is already claimed.
static bool IsOnline() {
    const bool is = NGameRuntime::Instance()->HasLoggedIn();
    if (!is) GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    return is;
}

void NDailyPackLogic::registerEvents() {
    Listen(&NDailyPackLogic::OnPurchase);
    Listen(&NDailyPackLogic::OnTryPopDialog);
    // Counts the ErasePlayLevel events; ShouldPop compares the sum with its limit.
    Listen<ErasePlayLevel>([](const auto&) { Data().SetEnterLevelTimesForPop(Data().EnterLevelTimesForPop() + 1); });
}

// --- What is in it --------------------------------------------------------------------------------------------------

int NDailyPackLogic::Countdown() {
    const long long now = NTimeUtils::StableServerTimeEx();
    return static_cast<int>(NTimeUtils::GetNextRefreshTime(now) - now);
}

// Normal draws from both gifts, Downgrade only from the one at index 0, and None from an empty
// list.
NChestUtils::Rewards NDailyPackLogic::GetExtraRewards(Kind kind) {
    const auto config = NGameRuntime::GameConfig();
    std::vector<int> chests;
    if (kind != Kind::None) chests.push_back(config->GetDailyIapPckRewardGiftByIndex(0));
    if (kind == Kind::Normal) chests.push_back(config->GetDailyIapPckRewardGiftByIndex(1));
    return NChestUtils::GenerateChestItems(chests);
}

NChestUtils::Rewards NDailyPackLogic::GetMapRewards() {
    NChestUtils::Rewards rewards;
    for (const auto& [itemId, count] : Data().GetTotalMapReward()) NChestUtils::Add(rewards, itemId, count);
    return rewards;
}

NChestUtils::Rewards NDailyPackLogic::GetCurTotalRewards(Kind kind) {
    auto rewards = GetMapRewards();
    for (const auto& extra : GetExtraRewards(kind)) {
        // An item in both lists gets one entry: 3 from the map and 2 extra become a count of 5.
        // The search starts afresh for each extra because push_back can invalidate iterators.
        const auto known = std::ranges::find(rewards, extra.ItemEntry, &NChestUtils::NChestRewardItem::ItemEntry);
        if (known == rewards.end())
            rewards.push_back(extra);
        else
            known->Count += extra.Count;
    }
    return rewards;
}

// --- Getting it -----------------------------------------------------------------------------------------------------

void NDailyPackLogic::BuyDailyPack() {
    if (IsOnline() && !Data().IsDailyRewardClaimed()) Send(IAP_BuyProduct::Create(DailyPackIapId, ""));
}

void NDailyPackLogic::BuyMonthlyCard(Kind kind) {
    if (!IsOnline()) return;
    const int pack = kind == Kind::Normal ? DailyPackNormalMonthlyIapId : DailyPackDowngradeMonthlyIapId;
    Send(IAP_BuyProduct::Create(pack, ""));
}

void NDailyPackLogic::ClaimByMonthlyCard() {
    const Kind kind = Data().GetMonthlyType();
    if (!IsOnline() || kind == Kind::None || Data().IsDailyRewardClaimed()) return;
    GrantReward(kind, "daily_iap_reward");
    Report("reward", std::to_string(Data().DailyRewardMapId()));
}

void NDailyPackLogic::OnPurchase(const AcceptDailyPackPurchase& event) {
    if (event.iapId == DailyPackIapId) {
        Data().SetIsBoughtLastDailyPack(true);
        GrantReward(Kind::Normal, "daily_iap_buy");
    } else {
        // Every id but 2001 ends up here: 2003 gives Downgrade, 2002 and anything else Normal. The
        // card brings no reward at this point; that takes ClaimByMonthlyCard.
        Data().AcceptMonthlyPack(event.iapId == DailyPackDowngradeMonthlyIapId ? Kind::Downgrade : Kind::Normal);
        Send<DailyPackOnMonthlyIapBought>();
    }
    Report("buy", std::to_string(event.iapId));
}

// The announcement comes last so that its listeners find the day claimed and granted filled. The
// rewards are drawn once and kept, as another draw for the display could differ from what was
// given.
void NDailyPackLogic::GrantReward(Kind kind, const std::string& slot) {
    Data().ClaimDailyReward();
    granted = GetCurTotalRewards(kind);
    NChestUtils::Grant(granted, slot);
    Send<DailyPackOnRewardGranted>();
}

// Takes granted and leaves it empty, so each grant is shown once. onClosed runs either way: at
// once when no dialog came up, otherwise when it closes.
void NDailyPackLogic::ShowReward(std::function<void()> onClosed) {
    const auto dialog =
        NMainRewardCommonDialog::Show(std::exchange(granted, {}), "TID_CODE_DAILY_PACK_CLAIM_TITLE", "");
    if (!dialog) return onClosed();
    dialog->ClosedEvent.Add(std::move(onClosed));
}

void NDailyPackLogic::Report(const std::string& reason, const std::string& slot) const {
    NEventManager::Instance()->Send(
        NGB_DailyPackIap{.stage = Data().DailyRewardMapId(), .reason = reason, .slot = slot});
}

// --- It shows itself ------------------------------------------------------------------------------------------------

bool NDailyPackLogic::ShouldPop() {
    constexpr int PopForEnterLevelTimes = 10;
    if (!Data().OpenConditionMatched()) return false;
    if (!Data().FirstPopAfterOpen()) return true;
    // On a card's last day the dialog may come even if today's pack is claimed, so this test has
    // to precede the claim check.
    const bool isLastDay = Data().GetMonthlyType() != Kind::None && Data().GetMonthlyPackLeftDays() == 0;
    if (isLastDay) return true;
    if (Data().IsDailyRewardClaimed()) return false;
    // 9 counted entries are too few and 10 are enough; with empty energy the count does not
    // matter.
    return NGameRuntime::UserData()->energyData().hasEmptyEnergy() ||
           Data().EnterLevelTimesForPop() >= PopForEnterLevelTimes;
}

// Asked at each log-in and after each level, it comes once a day at most.
void NDailyPackLogic::OnTryPopDialog(const TryPopDialog& event) {
    static constexpr const char* lastDay = "daily_pack_pop_day";
    // Other event types are left without an answer here: trigger is not called for them.
    if (event.eventType != PopEvent::daily_pack) return;
    const int today = NTimeUtils::TimeToDateInt(NTimeUtils::GetLocalNow());
    // A refusal answers with null and leaves the stored day alone, so a later try on the same day
    // can still succeed. The day is the local date, whereas Countdown runs on server time.
    if (!NGameRuntime::Instance()->HasLoggedIn() || Settings::GetInt(lastDay) == today || !ShouldPop())
        return event.trigger(nullptr);
    Settings::Set(lastDay, today);
    event.trigger(NUIManager::Instance()->PushDialog("Main_Daily_Pack_Dialog"));
    Data().RefreshPopData();
    Report("pop_up", "");
}
