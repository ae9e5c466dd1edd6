/*
 * Fills the shop's cards and carries out their taps. The common InitUI runs first in each
 * subclass, which then adds its own texts or tiles. Plain cards buy through the base class; the
 * membership and the season pass open another page and leave the shop, and the daily pack hands
 * the purchase to its logic. Taps for details go out as ShowIapStoreItemBubble events, and a
 * sold-out card of limit type 2 counts down until it asks for a refresh.
 */
#include "events/shop/store/NShopPackItem.h"

#include "analytics/EconomyRecords.h"
#include "core/text/TimeTextUtils.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimerManager.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/festival/NFestivalHelper.h"
#include "events/shop/IapTableEntryExtension.h"
#include "events/shop/PackTiles.h"
#include "events/shop/ShopEvents.h"
#include "events/shop/daily/NDailyPackLogic.h"
#include "events/shop/membership/NMemberShipLogic.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/BattlePassTables.h"
#include "tables/EventTables.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Items.h"
#include "userdata/queries/Packs.h"
#include "userdata/shop/NUserMemberShipData.h"

DESCRIBE(NShopPackItem) {
    OPTIONAL_FIELD(markHot);
    OPTIONAL_FIELD(markBest);
    OPTIONAL_FIELD(markMember);
    OPTIONAL_FIELD(soldOutBtnGo);
    OPTIONAL_FIELD(soldOutText);
}
DESCRIBE(NShopGemItem) {
    FIELD(festivalRoot);
    FIELD(festivalIcon);
    FIELD(festivalNum);
}
DESCRIBE(NShopPackMemberCardItem) {
    FIELD(desc);
    FIELD(offTxt);
}
DESCRIBE(NShopPackBattlePassItem) { FIELD(desText); }
DESCRIBE(NShopDailyPackItem) {
    FIELD(rewardBoxBtn);
    HANDLER(OnRewardBox);
}

using namespace NGameTableTools;

// --- Packs ----------------------------------------------------------------------------------------------------------

void NShopPackItem::InitUI() {
    if (tiles)
        tiles->onTap = [this](int itemId, SceneObject& tile) {
            // The pack id is part of the bubble id, so the same item in two packs gets two ids:
            // item 7 of pack 12 gives "12-7".
            Send(ShowIapStoreItemBubble{.itemId = itemId,
                                        .privot = &tile.transform(),
                                        .bubbleId = Format("{0}-{1}", packageEntry->Id, itemId)});
        };
    NIapPackItemBase::InitUI();
    const Ref<SceneObject> marks[] = {markHot, markBest, markMember};
    // MarkType counts from 1 in the order of the array: 2 shows markBest and hides the other two,
    // and 0 or anything above 3 hides them all.
    for (int i = 0; i < 3; ++i)
        if (marks[i]) marks[i]->SetActive(packageEntry->MarkType == i + 1);
}

void NShopPackItem::UpdateSoldOutStyle() {
    NIapPackItemBase::UpdateSoldOutStyle();
    if (!soldOutBtnGo) return;
    btnBuy->sceneObject().SetActive(!IsBought());
    soldOutBtnGo->SetActive(IsBought());
    if (boughtRoot) boughtRoot->SetActive(false);  // that says it already
    // This can run again on the same card, so the old timer is stopped first; otherwise two would
    // tick at once.
    if (timer) timer->Stop();
    if (!IsBought() || packageEntry->BuyLimitType != 2) return;
    // The timer has to be set before UpdateNextDay is called, since that stops it when no time is
    // left. The direct call fills the text at once instead of a second later.
    timer = &NTimerManager::Repeat(*this, 1, [this] { UpdateNextDay(); });
    UpdateNextDay();
}

void NShopPackItem::OnBuy() {
    if (packageEntry->Type == IAP_TYPE_BEGINNER) Send(NGB_SendBeginnerBi::Create("click_buy", "shop"));
    NIapPackItemBase::OnBuy();
}

void NShopPackItem::UpdateNextDay() {
    const int left = GetNextRefreshTimeCountdownByDay(packageEntry);
    NLocalizeLabel::SetText(soldOutText, "TID_CODE_MEMBER_PACKAGE_REFESH_TIME", GameUtils::DurationToHMS(left));
    // At zero the countdown stops itself, so the refresh is asked for once, a second later, and
    // not on each tick.
    if (left > 0) return;
    timer->Stop();
    BehaviourExt::Delay(*this, 1, [this] { Send<Package_EveryDayLimitCount_Refresh>(); });
}

// --- Gems -----------------------------------------------------------------------------------------------------------

void NShopGemItem::InitUI() {
    NShopPackItem::InitUI();
    InitFestivalUI();
}

void NShopGemItem::InitFestivalUI() {
    const auto festival = NFestivalHelper::GiverFor(packageEntry);
    const auto gift = festival ? NTableManager::GetItemByID(festival->IapGemGiveawayId) : nullptr;
    // The root is switched both ways, so a card set up again after the festival loses its present.
    festivalRoot->SetActive(static_cast<bool>(gift));
    if (!gift) return;
    festivalIcon->SetSprite(gift->Icon);
    festivalNum->SetText("x" + std::to_string(festival->IapGemGiveawayNum));
}

// --- What has a page of its own -------------------------------------------------------------------------------------

void NShopPackMemberCardItem::InitUI() {
    NShopPackItem::InitUI();
    const auto card = GetMemberShioEntryByIapId(packageEntry->Id);
    if (!card) return;
    // Until the first reward is collected the card shows that one, afterwards the daily one; text
    // and tiles follow the same flag.
    const bool isNew = !NGameRuntime::UserData()->memberShipData().isFirstRewardCollected();
    NLocalizeLabel::SetText(desc, isNew ? "TID_UI_MEMBERSHIP_ONCE_REWARD_DESC" : "TID_UI_MEMBERSHIP_DAILY_GIFT_DESC");
    tiles->Show(isNew ? NMemberShipLogic::FirstReward() : NMemberShipLogic::DailyReward());
    NLocalizeLabel::SetText(offTxt, "TID_CODE_SALE", GameUtils::ConvertExtraToOffByLanguage(card->ShowSaleOff));
}

void NShopPackMemberCardItem::OnBuy() {
    Send(OpenMemberShipBuyDialog::Create(MembershipIntroScenario::FromShop, nullptr));
    // leaveShop has to be set before the card can be tapped, as calling an empty std::function
    // throws.
    leaveShop();
}

void NShopPackBattlePassItem::InitUI() {
    NShopPackItem::InitUI();
    const auto pass = NBattlePassHelper::GetBattlePassEntry();
    if (!pass) return;
    NLocalizeLabel::SetText(desText, packageEntry->Description, Localization::Translate(pass->PassName));
    // What only its holders have, and what they get at once.
    NChestUtils::Rewards rewards;
    if (pass->EnergyAddNum > 0)
        rewards.push_back({NTableManager::GetItemByID(GetItemIdOfType(ItemType::ENERGY)), pass->EnergyAddNum});
    const auto paid = NBattlePassHelper::GetBattlePassTotalChestRewardItem(pass->Id, true);
    // At most one avatar and one frame are shown, the first of each, after the energy and before
    // the extra chest rewards.
    for (const auto type : {ItemType::AVATAR, ItemType::AVATAR_FRAME})
        if (const auto portraits = paid.Find(type)) rewards.push_back(portraits->front());
    std::ranges::move(NBattlePassHelper::GetExtraPaidChestRewardItems(pass->Id, false), std::back_inserter(rewards));
    tiles->Show(std::move(rewards));
}

void NShopPackBattlePassItem::OnBuy() {
    Send(ShowBattlePassBuyDialog::Create(isUnfolded ? "iap_shop_details" : "iap_shop_recommend"));
    leaveShop();
}

void NShopDailyPackItem::OnStart() {
    Listen<DailyPackOnRewardGranted>([](const auto&) {
        // While that dialog is open nothing is shown from here, so the reward does not come up a
        // second time from the card.
        if (!NUIManager::Instance()->FindDialogByName("Main_Daily_Pack_Dialog"))
            NGameRuntime::GetLogic<NDailyPackLogic>()->ShowReward([] {});
    });
}

void NShopDailyPackItem::InitUI() {
    NShopPackItem::InitUI();
    tiles->Show(NDailyPackLogic::GetMapRewards());
}

void NShopDailyPackItem::OnBuy() { NGameRuntime::GetLogic<NDailyPackLogic>()->BuyDailyPack(); }

void NShopDailyPackItem::OnRewardBox() {
    // Sends the rewards themselves instead of an item id, and the bare pack id as bubble id, which
    // cannot equal a tile's id with its dash.
    Send(ShowIapStoreItemBubble{.privot = &rewardBoxBtn->transform(),
                                .bubbleId = std::to_string(packageEntry->Id),
                                .rewards = NDailyPackLogic::GetExtraRewards(NDailyPackData::RewardType::Normal)});
}
