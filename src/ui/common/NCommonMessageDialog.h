#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Text;

// Tells or asks the player something. Its caller fills the labels:
//
//     const auto dialog = NCommonMessageDialog::Show(true, [](int button) { if (button == 0) Leave(); });
//     NLocalizeLabel::SetText(dialog->titleLabel, "TID_CODE_BRAND_LEAVE_TITLE");
class NCommonMessageDialog : public NGameDialogBase {
    DESCRIBED(NCommonMessageDialog, NGameDialogBase)

public:
    // The callback gets 0 for the single and the right button, 1 for the left one, CLOSE_INDEX when the player leaves
    // without an answer.
    static constexpr int CLOSE_INDEX = -1;
    static Ref<NCommonMessageDialog> Show(bool isTwoButton, std::function<void(int)> callback) {
        return Show(isTwoButton, false, std::move(callback), false);
    }
    static Ref<NCommonMessageDialog> Show(bool isTwoButton, bool showClose, std::function<void(int)> callback,
                                          bool isTop);  // isTop: above everything, the loading screen too

    Ref<Text> titleLabel, messageLabel, buttonOneLabel, buttonLeftLabel, buttonRightLabel;
    Ref<SceneObject> titleBar;         // hidden by callers without a title
    bool autoCloseWhenConfirm = true;  // else button 0 leaves it open
    void DisableBackKey() { _responseBackKey = false; }

private:
    Ref<SceneObject> buttonOne, buttonTwo, closeButtonGo;
    bool _responseBackKey = true;
    std::function<void(int)> _callback;

    void OnButton(int index);
    void OnBackKey() override;
};
