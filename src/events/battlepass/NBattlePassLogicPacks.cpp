// What is sold for a season: the pass, with what it brings at once, and two packs beside it.
#include "analytics/EventRecords.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/battlepass/NBattlePassLogic.h"
#include "events/battlepass/NBattlePassPackDialog.h"
#include "events/battlepass/NMainBattlePassBuyDialogue.h"
#include "events/shop/ShopEvents.h"
#include "events/teams/BrandEvents.h"
#include "events/teams/NBrandHelper.h"
#include "home/main/PopEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/BattlePassTables.h"
#include "tables/ConfigTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"

using Helper = NBattlePassHelper;

static NBattlePassData& Data() { return Helper::EventData(); }

void NBattlePassLogic::ListenForPurchases() {
    Listen(&NBattlePassLogic::OnBattlePassBuy);
    // The grant follows at once, if there is one.
    Listen<UserAcceptIAP>([this](const auto& event) { _transaction = event.tranId; });
    Listen<ShowBattlePassBuyDialog>([](const auto& event) {
        const auto dialog = NUIManager::Instance()->PushDialogIfNotExist("Main_Battle_Pass_Buy_Dialog",
                                                                         Helper::GetCurBattlePassBundleName());
        if (const auto buy = dialog.template As<NMainBattlePassBuyDialogue>()) buy->SetSlot(event.slot);
    });
    Listen(&NBattlePassLogic::OnAcceptPack);
    Listen<BuyBattlePassPack>([this](const auto& event) {
        // An id of zero or less means that there is no product for this type, so nothing is
        // bought. The slot says where the offer was opened and goes along with the purchase.
        if (const int pack = Helper::GetPackIapId(event.type); pack > 0) Send(IAP_BuyProduct::Create(pack, event.slot));
    });
    Listen<OnPurchaseSuccessDialogClose>([this](const auto& event) {
        const auto pack = NTableManager::GetIapStoreByID(event.IapId);
        // Only a purchase that brought the pass fills _extraRewards; after a pack of stars alone
        // it stays as it was. TakeExtraRewards empties it, so the same chest isn't presented
        // twice.
        if (pack && pack->Type == "battlepass_pack" && !_extraRewards.empty())
            Helper::PushDialog("Main_Battle_Pass_Get_Dialog");
    });
    Listen<TryPopDialog>([](const auto& event) {
        // The trigger is answered even when PopUpPacks returns nothing, so that whoever asked gets
        // his answer.
        if (event.eventType == PopEvent::battlepass_pack_sale) event.trigger(PopUpPacks());
    });
}

void NBattlePassLogic::OnBattlePassBuy(const BattlePassBuy&) {
    Send(NGB_BattlePassReward{.process = Data().score(), .gainType = "battlepass_on", .reason = 1});
    // The flag is set before the tasks are checked and the button is notified, so that both
    // already deal with a holder of the pass.
    Data().SetIsBoughtCredit(true);
    CheckBattlepassTaskCompleted();  // holders have tasks of their own, and don't wait for them
    if (const auto pass = Helper::GetBattlePassEntry()) {
        NGameRuntime::UserData()->energyData().IncreaseEnergy(pass->EnergyAddNum, false);
        // The chest is granted here and now. The member keeps its contents only for the dialog,
        // which opens later, when the purchase dialog closes.
        _extraRewards = Helper::GetExtraPaidChestRewardItems(pass->Id, false);
        NChestUtils::Grant(_extraRewards, "battle_pass");
        // A row with a GemSendNum of 0 has no gift for the team, and neither has a season that is
        // no longer open.
        if (Helper::IsActivityOpen() && pass->GemSendNum >= 1) SendGiftToTeam();
    }
    NotifyHaveReward();
    // Sent last, because the items of the pack dialog redraw themselves on it and must find the
    // purchase recorded.
    Send<BattlePassBuyDone>();
}

void NBattlePassLogic::SendGiftToTeam() {
    // PostGift reads the transaction from the record and not from the member, so it has to be
    // stored first. That also lets the gift be posted later, when this purchase is no longer at
    // hand.
    Data().SetTranId(_transaction);
    Data().SetNeedSendBrandGiftMsg(!NBrandHelper::IsInBrand());  // then it waits until he joins one
    if (NBrandHelper::IsInBrand()) PostGift();
}

void NBattlePassLogic::PostGift() {
    // All that the message needs comes from the record, the tables and the calendar, so this can
    // be static and run apart from the purchase. It sends through the event manager for the same
    // reason.
    NEventManager::Instance()->Send(
        SendBattlePassGiftChatMsg{.battlePassId = Data().eventId(),
                                  .maxAwardTimes = NGameRuntime::GameConfig()->BattlePassGemSendNum,
                                  .expireTime = Helper::GetEndTime(),
                                  .iapTransId = Data().TranId()});
}

// Packs ------------------------------------------------------------------------------------------------------------

void NBattlePassLogic::OnAcceptPack(const AcceptBattlePassPackBuy& event) {
    const auto pack = NTableManager::GetIapStoreByID(event.iapId);
    const auto type = Helper::GetPackTypeByIapId(event.iapId);
    // The pack is recorded before either event goes out, since the pack items ask whether they are
    // bought when BattlePassBuyDone arrives.
    if (type != BattlePassPackType::None) Data().BuyPack(type);
    // With an ItemNum of 0 the pack is the pass: BattlePassBuy leads to OnBattlePassBuy, which
    // sends BattlePassBuyDone itself. With an ItemNum of 500, or without a row, only
    // BattlePassBuyDone is sent. Either way it goes out once.
    if (pack && pack->ItemNum <= 0)  // else the stars came with what the row holds
        Send<BattlePassBuy>();
    else
        Send<BattlePassBuyDone>();
}

// They pop up twice in a season: at the first chance, and on their last day.
Ref<NGameDialogBase> NBattlePassLogic::PopUpPacks() {
    static constexpr const char* firstDay = "Battle_Pass_Pack_Pop_Key";
    constexpr int lastDay = 86'399;  // seconds
    const int today = NTimeUtils::TimeToDateInt(NTimeUtils::GetServerUTCTime());
    const bool isFirst = !Data().popPackStart();
    // The last day begins when 86,399 seconds are left, one short of 24 hours. The stored date
    // keeps this second pop from following the first on the same date, as it otherwise would if
    // the player came only on the last day.
    const bool isLast =
        !Data().popPackEnd() && Helper::GetBattlePassPackRemainTime() <= lastDay && Settings::GetInt(firstDay) != today;
    if (!Helper::IsShowPack() || !(isFirst || isLast)) return {};
    const auto dialog = NBattlePassPackDialog::Open("pop_up");
    // The flags are written only once the dialog is there. If it could not open, the chance
    // remains for the next try.
    if (!dialog) return {};
    // Both conditions are never used up together: a pop that counts as the first leaves the last
    // one open for a later date.
    isFirst ? Data().SetPopPackStart(true) : Data().SetPopPackEnd(true);
    if (isFirst) Settings::Set(firstDay, today);
    return dialog;
}
