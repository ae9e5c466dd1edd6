/*
 * Opens one template either as a notice with one button or as a question with two, and reports the
 * index of the pressed button. Tell and Ask go through Show, wrapping the caller's function so
 * that it needn't know the indices, and then fill in the texts with Write. OnButton hands the
 * index to the callback first and decides about closing afterwards.
 */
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
    NCommonMessageDialog::Tell("", "TID_CODE_NETWORK_ERROR", "TID_UI_RECONNECT");
}

SAMPLE(Main_No_Internet_Connect_Dialog) { NUIManager::Instance()->PushDialog(name); }

Ref<NCommonMessageDialog> NCommonMessageDialog::Show(bool isTwoButton, bool showClose,
                                                     std::function<void(int)> callback, bool isTop) {
    const auto dialog =
        NUIManager::Instance()->PushDialog<NCommonMessageDialog>("Common_Message_text_Dialog", {}, isTop);
    // The callback is dropped with the dialog that didn't open, and Tell and Ask return empty as
    // well.
    if (!dialog) return {};
    dialog->_callback = std::move(callback);
    // The two groups exclude each other, so a caller fills either buttonOneLabel or the left and
    // right labels.
    dialog->buttonOne->SetActive(!isTwoButton);
    dialog->buttonTwo->SetActive(isTwoButton);
    dialog->closeButtonGo->SetActive(showClose);
    return dialog;
}

Ref<NCommonMessageDialog> NCommonMessageDialog::Tell(std::string_view title, std::string_view message,
                                                     std::string_view button, std::function<void()> pressed) {
    // The index can be ignored because this Show hides the close button and leaves a single one to
    // press.
    const auto dialog = Show(false, [pressed = std::move(pressed)](int) {
        if (pressed) pressed();
    });
    if (!dialog) return {};
    dialog->Write(title, message);
    NLocalizeLabel::SetText(dialog->buttonOneLabel, button);
    return dialog;
}

Ref<NCommonMessageDialog> NCommonMessageDialog::Ask(std::string_view title, std::string_view message,
                                                    std::function<void()> onYes) {
    // Only index 0, the right button, runs onYes; a No arrives as 1 and just closes the dialog.
    // onYes is called without a test, so it must hold a function.
    const auto dialog = Show(true, [onYes = std::move(onYes)](int button) {
        if (button == RIGHT_INDEX) onYes();
    });
    if (!dialog) return {};
    dialog->Write(title, message);
    NLocalizeLabel::SetText(dialog->buttonLeftLabel, "TID_UI_NO");
    NLocalizeLabel::SetText(dialog->buttonRightLabel, "TID_UI_YES");
    return dialog;
}

void NCommonMessageDialog::Write(std::string_view title, std::string_view message) {
    // An empty title hides the whole bar and leaves the label as it was.
    titleBar->SetActive(!title.empty());
    if (!title.empty()) NLocalizeLabel::SetText(titleLabel, title);
    NLocalizeLabel::SetText(messageLabel, message);
}

void NCommonMessageDialog::OnButton(int index) {
    if (_callback) Guarded("the answer to a message", [&] { _callback(index); });
    // Index 1 or -1 closes in any case, while 0 does so only with autoCloseWhenConfirm. The flag
    // is read after the callback, which can therefore still change it.
    if (index != RIGHT_INDEX || autoCloseWhenConfirm) OnClose();
}

void NCommonMessageDialog::OnBackKey() {
    // After DisableBackKey the key does nothing here, so the player has to use a button.
    if (_responseBackKey) NGameDialogBase::OnBackKey();
}
