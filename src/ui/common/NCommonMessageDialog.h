#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Text;

// Tells or asks the player something. Its caller fills the labels:
//
//     const auto dialog = NCommonMessageDialog::Show(true, [](int button) {
//         if (button == NCommonMessageDialog::RIGHT_INDEX) Leave();
//     });
//     NLocalizeLabel::SetText(dialog->titleLabel, "TID_CODE_BRAND_LEAVE_TITLE");
class NCommonMessageDialog : public NGameDialogBase {
    DESCRIBED(NCommonMessageDialog, NGameDialogBase)

public:
    // What the callback gets. The single button is the right one; CLOSE: the player leaves without an answer.
    static constexpr int CLOSE_INDEX = -1, RIGHT_INDEX = 0, LEFT_INDEX = 1;
    static Ref<NCommonMessageDialog> Show(bool isTwoButton, std::function<void(int)> callback) {
        return Show(isTwoButton, false, std::move(callback), false);
    }
    static Ref<NCommonMessageDialog> Show(bool isTwoButton, bool showClose, std::function<void(int)> callback,
                                          bool isTop);  // isTop: above everything, the loading screen too

    Ref<Text> titleLabel, messageLabel, buttonOneLabel, buttonLeftLabel, buttonRightLabel;
    Ref<SceneObject> titleBar;         // hidden by callers without a title
    bool autoCloseWhenConfirm = true;  // else the right button leaves it open
    void DisableBackKey() { _responseBackKey = false; }

private:
    Ref<SceneObject> buttonOne, buttonTwo, closeButtonGo;
    bool _responseBackKey = true;
    std::function<void(int)> _callback;

    void OnButton(int index);
    void OnBackKey() override;
};
