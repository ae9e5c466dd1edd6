/*
 * Shows the packs of a season and leads to them from the main screen. The button and the automatic
 * pop-up both go through Open, which pushes the dialog and has Init choose the sides that still
 * have something to sell. A click on a side only sends BuyBattlePassPack with its type and slot;
 * NBattlePassLogic turns that into a store purchase and records it. BattlePassBuyDone then comes
 * back, and the items redraw themselves as sold out. The slot names where the dialog was opened
 * and is handed on from Open to the purchase.
 */
#include "events/battlepass/NBattlePassPackDialog.h"

#include "engine/draw/Sprite.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/battlepass/NBattlePassLogic.h"
#include "events/shop/IapTableEntryExtension.h"
#include "runtime/NGameRuntime.h"
#include "tables/BattlePassTables.h"
#include "tables/ShopTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/rewards/NMainPurchaseSuccessDialog.h"

DESCRIBE(NBattlePassPackItem) {}
DESCRIBE(NBattlePassPackDialog) {
    FIELD(countDownLabel);
    FIELD(leftItem);
    FIELD(rightItem);
}
DESCRIBE(NBattlePassPackageButton) {
    FIELD(offline);
    HANDLER(OnClick);
}

using Helper = NBattlePassHelper;
using Type = BattlePassPackType;

SAMPLE(Main_BattlePass_Pack_Dialog) {
    // The dialog reads its time and its packs from the season, so one has to be running first.
    NBattlePassLogic::BeginSeason(6);
    NBattlePassPackDialog::Open("gallery");
}
SAMPLE(Main_BattlePass_Pack_Success_Dialog) {
    const auto pack = NTableManager::GetIapStoreByID(NTableManager::GetBattlePass().entries().front().IapBattlepassPck);
    NUIManager::Instance()->PushDialog<NMainPurchaseSuccessDialog>(name)->Init(
        pack, IapTableEntryExtension::GetRewards(pack), {});
}

// A pack ------------------------------------------------------------------------------------------------------------

void NBattlePassPackItem::Show(Type shown, const std::string& slot) {
    // Set before Init, because IsBought and OnBuy go by the type and it starts as None.
    type = shown;
    Init(NTableManager::GetIapStoreByID(Helper::GetPackIapId(type)), slot);
}

void NBattlePassPackItem::OnStart() {
    // The event also follows a purchase of the pass outside this dialog, so an open item notices
    // that as well.
    Listen<BattlePassBuyDone>([this](const auto&) { UpdateSoldOutStyle(); });
}

bool NBattlePassPackItem::IsBought() const { return Helper::IsPackBought(type); }

void NBattlePassPackItem::OnBuy() {
    // Asked again at the click, because the dialog can stay open past the end of the sale. With
    // less than a second left only the tip appears; a pack that is already bought does nothing.
    if (Helper::GetBattlePassPackRemainTime() < 1)
        Send(PromptShowTip::Create("TID_CODE_BATTLEPASS_PACK_OVERTIME_TIPS"));
    else if (!IsBought())
        Send(BuyBattlePassPack::Create(type, _slot));
}

// Both ---------------------------------------------------------------------------------------------------------------

Ref<NGameDialogBase> NBattlePassPackDialog::Open(const std::string& slot) {
    const auto dialog = Helper::PushDialog("Main_BattlePass_Pack_Dialog").As<NBattlePassPackDialog>();
    // An empty result means that nothing opened, and PopUpPacks relies on that to keep its chance
    // for later.
    if (dialog) dialog->Init(slot);
    return dialog;
}

void NBattlePassPackDialog::Init(const std::string& slot) {
    // The function itself is handed over, not its present value, so the label can ask for the
    // remaining time as it runs down.
    countDownLabel->Init(&Helper::GetBattlePassPackRemainTime, {});
    // Stars are offered while they can still be used, the pass while it isn't bought. A hidden
    // side is not filled and keeps the type None.
    const bool hasStars = Helper::CanUsePoints(), hasPass = !Helper::EventData().isBoughtCredit();
    leftItem->sceneObject().SetActive(hasStars);
    rightItem->sceneObject().SetActive(hasPass);
    if (hasStars) leftItem->Show(Type::Point, slot);
    if (hasPass) rightItem->Show(Type::BattlePass, slot);
}

// The way there ------------------------------------------------------------------------------------------------------

void NBattlePassPackageButton::Refresh() {
    const bool isOnOffer = Helper::IsShowPack() && NGameRuntime::Instance()->HasLoggedIn();
    sceneObject().SetActive(isOnOffer);
    // The code below takes the row of the season for granted, so a hidden button must leave here.
    if (!isOnOffer) return;
    icon->SetSprite(Sprite::Find(Helper::GetBattlePassEntry()->PackIcon));
    // Being offline doesn't hide the button. It is only marked, and a click then explains the
    // missing connection.
    offline->SetActive(NGameRuntime::Instance()->IsOffline());
    ShowTime(Helper::GetBattlePassPackRemainTime());
}

void NBattlePassPackageButton::OnClick() {
    if (NGameRuntime::Instance()->IsOffline())
        NUIManager::Instance()->PushDialog("Main_No_Internet_Connect_Dialog");
    else
        NBattlePassPackDialog::Open("pack_icon");
}
