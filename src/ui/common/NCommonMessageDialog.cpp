#include "ui/common/NCommonMessageDialog.h"

#include "engine/base/Log.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NCommonMessageDialog) {
    FIELD(titleLabel);
    FIELD(messageLabel);
    FIELD(buttonOneLabel);
    FIELD(buttonLeftLabel);
    FIELD(buttonRightLabel);
    FIELD(buttonOne);
    FIELD(buttonTwo);
    FIELD(titleBar);
    FIELD(closeButtonGo);
    HANDLER(OnButton);
}

SAMPLE(Common_Message_text_Dialog) {
    const auto dialog = NCommonMessageDialog::Show(true, true, {}, false);
    NLocalizeLabel::SetText(dialog->titleLabel, "TID_CODE_BRAND_LEAVE_TITLE");
    NLocalizeLabel::SetText(dialog->messageLabel, "TID_CODE_BRAND_EVENT_LEAVE");
}

SAMPLE(Common_Message_text_Dialog, one) {
    const auto dialog = NCommonMessageDialog::Show(false, {});
    dialog->titleBar->SetActive(false);
    NLocalizeLabel::SetText(dialog->messageLabel, "TID_CODE_NETWORK_ERROR");
    NLocalizeLabel::SetText(dialog->buttonOneLabel, "TID_UI_RECONNECT");
}

SAMPLE(Main_No_Internet_Connect_Dialog) { NUIManager::Instance()->PushDialog(name); }

Ref<NCommonMessageDialog> NCommonMessageDialog::Show(bool isTwoButton, bool showClose,
                                                     std::function<void(int)> callback, bool isTop) {
    const auto dialog =
        NUIManager::Instance()->PushDialog<NCommonMessageDialog>("Common_Message_text_Dialog", {}, isTop);
    if (!dialog) return {};
    dialog->_callback = std::move(callback);
    dialog->buttonOne->SetActive(!isTwoButton);
    dialog->buttonTwo->SetActive(isTwoButton);
    dialog->closeButtonGo->SetActive(showClose);
    return dialog;
}

void NCommonMessageDialog::OnButton(int index) {
    if (_callback) Guarded("the answer to a message", [&] { _callback(index); });
    if (index != RIGHT_INDEX || autoCloseWhenConfirm) OnClose();
}

void NCommonMessageDialog::OnBackKey() {
    if (_responseBackKey) NGameDialogBase::OnBackKey();
}
