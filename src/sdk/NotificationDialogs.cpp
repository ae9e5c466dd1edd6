/*
 * Runs the two dialogs that lead the player to notifications. Both keep the reason given to Init,
 * so that a click can pass it on: the first sends HandleNotificationState and closes, the second
 * reports the step and opens the device's settings. Init has to follow PushDialog, since the
 * reason and what is shown for it are set only there.
 */
#include "sdk/NotificationDialogs.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "resources/NResourceManagerEx.h"
#include "sdk/NPlatformUtils.h"
#include "sdk/NotificationEvents.h"
#include "sdk/NotificationRequest.h"
#include "tables/MainTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NMainNotificationDialog) {
    FIELD(text);
    FIELD(icon);
    HANDLER(OnClickRequest);
}
DESCRIBE(NMainNotificationGuideDialog) { HANDLER(OnClickJump); }

SAMPLE(Main_Notification_Dialog) {
    NUIManager::Instance()->PushDialog<NMainNotificationDialog>(name)->Init(RequestNotificationType::Days8, {});
}
SAMPLE(Main_Notification_Guide_Dialog) {
    NUIManager::Instance()->PushDialog<NMainNotificationGuideDialog>(name)->Init(RequestNotificationType::Hand);
}

void NMainNotificationDialog::Init(RequestNotificationType reason, std::function<void()> onEveryClose) {
    type = reason;
    onClose = std::move(onEveryClose);
    constexpr int byHand = 99;
    const auto row = NTableManager::GetNotificationAccessByID(
        type == RequestNotificationType::Hand ? byHand : static_cast<int>(type));
    // A reason without a row leaves text and icon as they are, but onClose is already kept.
    if (!row) return;
    NLocalizeLabel::SetText(text, row->Desc);
    if (!row->Icon.empty() && row->Icon != "null")
        icon->SetSprite(NResourceManagerEx::LoadImageOrRaw("Icon/notification/" + std::string(row->Icon)));
}

void NMainNotificationDialog::OnClickRequest() {
    Send(HandleNotificationState::Create(type));
    OnClose();
}

void NMainNotificationDialog::OnClose() {
    // Emptying onClose before the call makes it run once at most, even if the dialog is closed
    // again. It runs after a click on the request too, for that also ends here.
    if (const auto told = std::exchange(onClose, {})) told();
    NGameDialogBase::OnClose();
}

void NMainNotificationGuideDialog::Init(RequestNotificationType reason) {
    type = reason;
    NotificationRequest::Report(type, "teaching");
}

void NMainNotificationGuideDialog::OnClickJump() {
    NotificationRequest::Report(type, "jump");
    CloseDialog();
    NPlatformUtils::OpenNotificationSettings();
}
