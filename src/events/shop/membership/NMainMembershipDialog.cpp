/*
 * Shows members their daily reward, lets them collect it and offers the members' own pack. OnStart
 * registers the listeners, and as the membership events pass on their current value at once, these
 * also set the first look of the button and the gift. Collecting only shows the rewards and sends
 * them flying; switching the button is left to the listener. The dialog closes by itself when the
 * membership ends or a purchase is finished.
 */
#include "events/shop/membership/NMainMembershipDialog.h"

#include "core/time/NTimeUtils.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/shop/ShopEvents.h"
#include "events/shop/membership/NMemberShipLogic.h"
#include "events/shop/store/NShopPackItem.h"
#include "runtime/NGameRuntime.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/RewardRow.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Packs.h"
#include "userdata/shop/NUserIAPData.h"
#include "userdata/shop/NUserMemberShipData.h"

DESCRIBE(NMainMembershipDialog) {
    FIELD(dailyOtherRewardGrid);
    FIELD(dailyRewardDesc);
    FIELD(getDailyReardBtn);
    FIELD(getDailyReardBtnDone);
    FIELD(giftClose);
    FIELD(giftOpen);
    FIELD(memberPackageTemplate);
    HANDLER(OnGetReward);
}

static NUserMemberShipData& Data() { return NGameRuntime::UserData()->memberShipData(); }

// In each sample the user data is set up before the push, since the listeners take over the
// current state on start.
SAMPLE(Main_Membership_Dialog) {
    Data().RefreshMemberShip({1});
    NUIManager::Instance()->PushDialog(name);
}
SAMPLE(Main_Membership_Dialog, collected) {
    Data().RefreshMemberShip({1});
    Data().GetDailyReward();
    NUIManager::Instance()->PushDialog(name);
}
SAMPLE(Main_Membership_Dialog, sold_out) {
    Data().RefreshMemberShip({1});
    for (int i = 0; i < 2; ++i) NGameRuntime::UserData()->iapData().BuyProduct(60001, NTimeUtils::GetLocalNowTime());
    NUIManager::Instance()->PushDialog(name);
}

void NMainMembershipDialog::OnStart() {
    dailyOtherRewardGrid->Show(NMemberShipLogic::DailyReward());
    ShowPack();
    // With a reward waiting, the collect button and the closed gift are active; without one, the
    // done button and the open gift. Each pair is switched together, so that just one of the two
    // shows.
    Listen<MemberShipProps::HaveMemberDialyReward>([this](const auto& event) {
        NLocalizeLabel::SetText(
            dailyRewardDesc, event.have ? "TID_CODE_MEMBERSHIP_MAIN_OPEN_DESC" : "TID_CODE_MEMBERSHIP_MAIN_CLOSE_DESC");
        getDailyReardBtn->SetActive(event.have);
        getDailyReardBtnDone->SetActive(!event.have);
        giftClose->SetActive(event.have);
        giftOpen->SetActive(!event.have);
    });
    Listen<MemberShipProps::State>([this](const auto& event) {
        // As the current value arrives on registering, the dialog closes right away for a player
        // who is not a member.
        if (!event.isMember) CloseDialog();
    });
    Listen<IAP_PurchaseSuccessFinal>([this](const auto&) { CloseDialog(); });
    // The pack was set up under the earlier limits, so it is set up again when they are refreshed.
    Listen<Package_EveryDayLimitCount_Refresh>([this](const auto&) { ShowPack(); });
}

void NMainMembershipDialog::ShowPack() {
    memberPackageTemplate->Init(NTableManager::GetIapStoreByID(NGameTableTools::MEMBERS_PACK), "iap_shop");
}

void NMainMembershipDialog::OnGetReward() {
    auto rewards = NGameRuntime::GetLogic<NMemberShipLogic>()->CollectDailyReward();
    // An empty list means that nothing was collected, so the tiles stay as they are and nothing
    // flies.
    if (rewards.empty()) return;
    // The tiles get what was really collected before they fly. The list is moved into them and
    // must not be read afterwards.
    dailyOtherRewardGrid->Show(std::move(rewards));
    dailyOtherRewardGrid->Fly();
}
