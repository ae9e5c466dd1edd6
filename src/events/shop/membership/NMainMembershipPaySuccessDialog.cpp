/*
 * Greets the player after a purchase and hands over the welcome present as it opens. Opening it is
 * what collects the present, so whoever pushes this dialog need not grant anything. Once it has
 * gone, it asks for the check whether to show the notification dialog.
 */
#include "events/shop/membership/NMainMembershipPaySuccessDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/shop/membership/NMemberShipLogic.h"
#include "runtime/NGameRuntime.h"
#include "sdk/NotificationEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/RewardRow.h"
#include "userdata/NUserData.h"
#include "userdata/shop/NUserMemberShipData.h"

DESCRIBE(NMainMembershipPaySuccessDialog) {
    FIELD(welcomDesc);
    FIELD(btnDesc);
    FIELD(rewardGrid);
}

SAMPLE(Main_Membership_Pay_Success_Dialog) { NUIManager::Instance()->PushDialog(name); }
SAMPLE(Main_Membership_Pay_Success_Dialog, again) {
    // Marks the present as taken without granting it, so that OnStart finds none and shows the
    // plain welcome.
    NGameRuntime::UserData()->memberShipData().CollectFirstReward();
    NUIManager::Instance()->PushDialog(name);
}

void NMainMembershipPaySuccessDialog::OnStart() {
    // The present is empty if it was collected before, and this decides title, button and grid
    // alike. It is moved into the grid only after that.
    auto present = NMemberShipLogic::CollectFirstReward();
    const bool isFirst = !present.empty();
    NLocalizeLabel::SetText(welcomDesc,
                            isFirst ? "TID_UI_MEMBERSHIP_FIRST_SUCCESS_WELCOM" : "TID_UI_MEMBERSHIP_SUCCESS_WELCOM");
    NLocalizeLabel::SetText(btnDesc, isFirst ? "TID_CODE_RECEIVE" : "TID_CODE_CONFIRM");
    rewardGrid->sceneObject().SetActive(isFirst);
    if (isFirst) rewardGrid->Show(std::move(present));
}

void NMainMembershipPaySuccessDialog::OnDisappearFinished() {
    NGameDialogBase::OnDisappearFinished();
    Send(CheckShowNotificationDialog::Create(RequestNotificationType::MembershipPaySuccess));
}
