/*
 * Shows the button of the recharge event while it is open and the player has reached the level in
 * its row, with the time left and a mark when a present waits. A tap only sends
 * OpenTotalRechargeDialog; NTotalRechargeLogic checks again and opens the dialog.
 */
#include "events/shop/recharge/NTotalRechargeIcon.h"

#include "engine/template/TemplateType.h"
#include "events/shop/ShopEvents.h"
#include "events/shop/recharge/NTotalRechargeHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/ShopTables.h"
#include "userdata/NUserData.h"

DESCRIBE(NTotalRechargeIcon) {
    FIELD(goClaimable);
    HANDLER(OnClick);
}

void NTotalRechargeIcon::Refresh() {
    const auto row = NTotalRechargeHelper::CurrentRechargeEntry();
    const bool isShown =
        row && NTotalRechargeHelper::IsOpen() && NGameRuntime::UserData()->GetLevel() >= row->ShowLevel;
    sceneObject().SetActive(isShown);
    if (!isShown) return;
    ShowTime(NTotalRechargeHelper::GetEndCountdown());
    const bool canClaim = NTotalRechargeHelper::HasClaimableReward();
    goClaimable->SetActive(canClaim);
    SetUrgent(canClaim);
}

void NTotalRechargeIcon::OnClick() { Send<OpenTotalRechargeDialog>(); }
