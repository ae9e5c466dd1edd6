/*
 * Fills the dialog that sells the membership from the card's table row and the store pack it
 * names. The view is set once, in OnStart, and depends on the player: the present is hidden once
 * it has been collected, and the free days are shown only to who was never a member. Buying is
 * left to NMemberShipLogic.
 */
#include "events/shop/membership/NMainMembershipDetailPayDialog.h"

#include "engine/device/Device.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/shop/PackTiles.h"
#include "events/shop/membership/NMemberShipLogic.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Packs.h"
#include "userdata/queries/Switches.h"
#include "userdata/shop/NUserIAPData.h"
#include "userdata/shop/NUserMemberShipData.h"

DESCRIBE(NMainMembershipDetailPayDialog) {
    FIELD(firstReward);
    FIELD(rewardGrid);
    FIELD(dailyRewardGrid);
    FIELD(btnBuyText);
    FIELD(freeDesc);
    FIELD(buyDescText);
    FIELD(discount);
    FIELD(monthlySignIn);
    HANDLER(OnBuy);
    HANDLER(OnPrivacy);
    HANDLER(OnTerms);
}

SAMPLE(Main_Membership_Detail_Pay_Dialog) { NUIManager::Instance()->PushDialog(name); }
// The purchase and the collected present are recorded before the push, because OnStart reads the
// user data just once.
SAMPLE(Main_Membership_Detail_Pay_Dialog, again) {
    NUserData& user = *NGameRuntime::UserData();
    user.iapData().BuyProduct(NMemberShipLogic::Card()->IapId, 0);
    user.memberShipData().CollectFirstReward();
    NUIManager::Instance()->PushDialog(name);
}

void NMainMembershipDetailPayDialog::OnStart() {
    const auto card = NMemberShipLogic::Card();
    const auto pack = card ? NTableManager::GetIapStoreByID(card->IapId) : nullptr;
    // Without a card or its store pack none of the steps below run, and the view stays as its
    // template has it.
    if (!pack) return;
    const bool hasPresent = !NGameRuntime::UserData()->memberShipData().isFirstRewardCollected();
    firstReward->SetActive(hasPresent);
    if (hasPresent) rewardGrid->Show(NMemberShipLogic::FirstReward());
    dailyRewardGrid->Show(NMemberShipLogic::DailyReward());
    monthlySignIn->SetActive(NGameTableTools::HasMonthlySignIn());
    // This is the discount on the members' own pack, not on the membership. If that pack is not in
    // the table, the text stays as it was.
    if (const auto own = NTableManager::GetIapStoreByID(NGameTableTools::MEMBERS_PACK))
        NLocalizeLabel::SetText(discount, "TID_CODE_SALE", GameUtils::ConvertExtraToOffByLanguage(own->ExtraPercent));

    const std::string price = NGameTableTools::GetPackPrice(pack);
    NLocalizeLabel::SetText(btnBuyText, "TID_CODE_MEMBERSHIP_PRICE_WEEK", price);
    // Who has been a member before sees neither line about the free days, though both texts are
    // still set below. The button shows the weekly price in either case.
    const bool isNew = !NMemberShipLogic::WasMember();
    freeDesc->sceneObject().SetActive(isNew);
    buyDescText->sceneObject().SetActive(isNew);
    NLocalizeLabel::SetText(freeDesc, "TID_CODE_MEMBERSHIP_FREE_TRIAL_DESC", card->FreeDays);
    NLocalizeLabel::SetText(buyDescText, "TID_CODE_MEMBERSHIP_FREE_TRAIL_PRICE_DESC", card->FreeDays, price);
}

void NMainMembershipDetailPayDialog::OnBuy() { NGameRuntime::GetLogic<NMemberShipLogic>()->Buy(); }
void NMainMembershipDetailPayDialog::OnPrivacy() { Device::OpenLink(NGameConfig::PRIVACYURL); }
void NMainMembershipDetailPayDialog::OnTerms() { Device::OpenLink(NGameConfig::TERMURL); }
