/*
 * Runs the membership: what the card gives, who holds it, and the way from the first offer to the
 * purchase. Both purchases and the store's list of subscriptions end in the member data, after
 * which the properties State and HaveMemberDialyReward are notified so that listeners follow. A
 * timer compares the daily present with the last value notified, since a new day sends no event of
 * its own. The scenario kept when the pay dialog opens goes into the later reports of click and
 * success.
 */
#include "events/shop/membership/NMemberShipLogic.h"

#include "analytics/EconomyRecords.h"
#include "core/time/GameDay.h"
#include "core/time/NTimerManager.h"
#include "engine/base/Contains.h"
#include "engine/device/Settings.h"
#include "events/shop/IapTableEntryExtension.h"
#include "events/shop/ShopEvents.h"
#include "events/shop/membership/NMainMembershipIntroDialog.h"
#include "home/main/NMenuButtonManager.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/PackKind.h"
#include "userdata/UserDataEvents.h"
#include "userdata/queries/Packs.h"
#include "userdata/shop/NUserIAPData.h"
#include "userdata/shop/NUserMemberShipData.h"

DESCRIBE(NMemberShipLogic) {}

static NUserMemberShipData& Data() { return NGameRuntime::UserData()->memberShipData(); }

// A pack of this type stands for itself as long as a membership row points to it, and otherwise
// for nothing.
static const KnownPackKind memberCard({
    .type = NGameTableTools::IAP_TYPE_MEMBER_CARD,
    .standsFor =
        [](PackKind::Pack bought) { return NGameTableTools::GetMemberShioEntryByIapId(bought->Id) ? bought : nullptr; },
});

// --- What it brings -------------------------------------------------------------------------------------------------

TableRow<NTableMembership> NMemberShipLogic::Card() {
    constexpr int DefaultMemberShipId = 1;
    return NTableManager::GetMembershipByID(DefaultMemberShipId);
}

// Built anew from the table at each call and grants nothing. Without a card row the loop does not
// start and the result is empty, which CollectDailyReward takes as nothing to collect.
NChestUtils::Rewards NMemberShipLogic::DailyReward() {
    NChestUtils::Rewards rewards;
    const auto card = Card();
    for (int i = 0; card && i < card->PerDayItemIdCount; ++i)
        NChestUtils::Add(rewards, card->GetPerDayItemIdByIndex(i), card->GetPerDayItemNumByIndex(i));
    return rewards;
}

NChestUtils::Rewards NMemberShipLogic::FirstReward() {
    NChestUtils::Rewards rewards;
    const auto card = Card();
    for (int i = 0; card && i < card->OnceRewardItemIdCount; ++i)
        NChestUtils::Add(rewards, card->GetOnceRewardItemIdByIndex(i), card->GetOnceRewardItemNumByIndex(i));
    return rewards;
}

NChestUtils::Rewards NMemberShipLogic::CollectFirstReward() {
    if (Data().isFirstRewardCollected()) return {};
    // Marked before the grant, so that anything the grant sets off already finds the present
    // taken.
    Data().CollectFirstReward();
    auto rewards = FirstReward();
    NChestUtils::Grant(rewards, "member_instant_coin");
    return rewards;
}

NChestUtils::Rewards NMemberShipLogic::CollectDailyReward() {
    // Only here is the player told why he gets nothing; the other empty results are silent.
    if (!NGameRuntime::Instance()->HasLoggedIn()) {
        GameUtils::Prompt("TID_UI_MEMBERSHIP_NO_CONNECT");
        return {};
    }
    auto rewards = DailyReward();
    // Both checks come before the day is marked as used, so an empty table row does not cost the
    // player his day.
    if (rewards.empty() || !Data().HaveDailyReward()) return {};
    Data().GetDailyReward();
    NChestUtils::Grant(rewards, "membership_daily_reward");
    // The listener in registerEvents then takes the mark off the menu button and updates
    // hadDailyReward, so the timer does not notify a second time.
    NotifyProperty<MemberShipProps::HaveMemberDialyReward>();
    return rewards;
}

// --- Who is a member ------------------------------------------------------------------------------------------------

bool NMemberShipLogic::WasMember() {
    // Counts purchases of the card's own pack, so it stays true after the membership has run out.
    // Data().isMember() is what tells whether it holds now.
    const auto card = Card();
    return card && NGameRuntime::UserData()->iapData().GetProductBuyCount(card->IapId) > 0;
}

void NMemberShipLogic::registerEvents() {
    DefineProperty<MemberShipProps::State>([] { return MemberShipProps::State::Create(Data().isMember()); });
    DefineProperty<MemberShipProps::HaveMemberDialyReward>(
        [] { return MemberShipProps::HaveMemberDialyReward::Create(Data().HaveDailyReward()); });
    // The one place that writes hadDailyReward. Each notification passes through here, so the
    // field stays equal to what listeners were told last.
    Listen<MemberShipProps::HaveMemberDialyReward>([this](const auto& event) {
        hadDailyReward = event.have;
        NMenuButtonManager::Instance().SetNotify(MenuButtonId::VIP, event.have);
    });
    Listen(&NMemberShipLogic::OnBuySubscriptionFinish);
    Listen<UserDataLoaded>([this](const auto&) { NotifyProperty<MemberShipProps::State>(); });
    Listen<OpenMemberShipDialog>([](const auto&) {
        NUIManager::Instance()->PushDialogIfNotExist("Main_Membership_Dialog");
        // A member may have got the card without the purchase ending in this game, for example
        // through RefreshMemberShip. The success dialog then comes on top and hands over the first
        // present.
        if (!Data().isFirstRewardCollected())
            NUIManager::Instance()->PushDialogIfNotExist("Main_Membership_Pay_Success_Dialog");
    });
    Listen(&NMemberShipLogic::OnOpenBuyDialog);
    Listen<ShowMembershipIntroWhenInsufficientEnergy>([](const auto&) { ShowIntroOnceADay(); });
    NTimerManager::Repeat(*this, 1, [this] { UpdatePerSec(); });
}

// A new game day brings a new present.
void NMemberShipLogic::UpdatePerSec() {
    // hadDailyReward starts as false: if a present is waiting at the first tick, true differs from
    // false and one notification goes out. The next ticks find both equal and stay quiet.
    if (Data().HaveDailyReward() != hadDailyReward) NotifyProperty<MemberShipProps::HaveMemberDialyReward>();
}

// Turns store names into card ids. Names that belong to no pack or to no membership are passed
// over, and two names for the same card count once. The data gets the whole list, not just what is
// new.
void NMemberShipLogic::RefreshMemberShip(const std::vector<std::string>& identifiers) {
    std::vector<int> cards;
    for (const std::string& identifier : identifiers) {
        const auto pack = IapTableEntryExtension::GetIapEntryByIdentifier(identifier);
        const auto card = pack ? NGameTableTools::GetMemberShioEntryByIapId(pack->Id) : nullptr;
        if (card && !Contains(cards, card->Id)) cards.push_back(card->Id);
    }
    // False from the data ends it here, so a repeated list does not stir up the listeners.
    if (!Data().RefreshMemberShip(cards)) return;
    NotifyProperty<MemberShipProps::State>();
    NotifyProperty<MemberShipProps::HaveMemberDialyReward>();
}

// --- Buying it ------------------------------------------------------------------------------------------------------

void NMemberShipLogic::Report(const std::string& step) const {
    // Indexed by the value of MembershipIntroScenario, so the order must match that enum, and a
    // new scenario needs its own entry here.
    static constexpr const char* reasons[] = {"supplement", "popup_energy", "shop"};
    NEventManager::Instance()->Send(
        NGB_MemberCardStep{.step = step, .reason = reasons[static_cast<size_t>(currentScenario)]});
}

void NMemberShipLogic::ShowIntroOnceADay() {
    constexpr const char* lastDay = "MEMBERSHIP_INTRO_POP_DAY";
    const int today = GameDay();
    // Members leave before the day is stored. For others the day is stored ahead of the dialog, so
    // further calls on the same day do nothing.
    if (Data().isMember() || Settings::GetInt(lastDay) == today) return;
    Settings::Set(lastDay, today);
    ShowIntro(MembershipIntroScenario::FromInsufficientEnergy);
}

void NMemberShipLogic::ShowIntro(MembershipIntroScenario scenario) {
    const auto dialog = NUIManager::Instance()->PushDialogIfNotExist("Main_Membership_Intro_Dialog");
    if (const auto intro = dialog.As<NMainMembershipIntroDialog>()) intro->Init(scenario);
}

void NMemberShipLogic::OnOpenBuyDialog(const OpenMemberShipBuyDialog& event) {
    const auto dialog = NUIManager::Instance()->PushDialogIfNotExist("Main_Membership_Detail_Pay_Dialog");
    if (!dialog) return;
    if (event.appearCallback) dialog->AppearEvent.Add(event.appearCallback);
    // Has to be set before the report, which reads it. It stays for the click and success that
    // follow.
    currentScenario = event.scenario;
    Report("show");
}

void NMemberShipLogic::Buy() {
    Report("click");
    if (const auto card = Card()) Send(IAP_BuyProduct::Create(card->IapId, "pop_up"));
}

void NMemberShipLogic::OnBuySubscriptionFinish(const IAP_PurchaseSubscriptionSuccess& event) {
    const auto card = NGameTableTools::GetMemberShioEntryByIapId(event.id);
    // This event comes for subscriptions in general; one that is no membership is ignored.
    if (!card) return;
    // A copy with the new card added, since RefreshMemberShip takes the full list: with card 1
    // held and card 2 bought it gets 1 and 2.
    auto cards = Data().memberIds();
    if (!Contains(cards, card->Id)) cards.push_back(card->Id);
    Data().RefreshMemberShip(cards);
    if (event.firstPurchase) Send<FirstTimeBecomeMember>();
    // Sent whatever RefreshMemberShip returned, unlike in the method of that name here: buying a
    // card that is already listed must still lead to the success dialog.
    NotifyProperty<MemberShipProps::State>();
    NotifyProperty<MemberShipProps::HaveMemberDialyReward>();
    NUIManager::Instance()->PopDialog("Main_Membership_Detail_Pay_Dialog");
    NUIManager::Instance()->PushDialogIfNotExist("Main_Membership_Pay_Success_Dialog");
    Report("success");
}
