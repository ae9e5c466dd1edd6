#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Text;

// Tells the player something, or asks him:
//
//     NCommonMessageDialog::Tell("TID_UI_TIPS", "TID_UI_PHOTO_MODE_SHOW_UI_DESC", "TID_UI_OK");
//     NCommonMessageDialog::Ask("TID_UI_FB_BINDING_TITLE", "TID_UI_FB_BINDING_DESC", [] { LogIn(); });
//
// Who calls Show fills the labels.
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

    // One button, and the title only if it isn't empty.
    static Ref<NCommonMessageDialog> Tell(std::string_view title, std::string_view message, std::string_view button,
                                          std::function<void()> pressed = {});
    // Yes or no.
    static Ref<NCommonMessageDialog> Ask(std::string_view title, std::string_view message, std::function<void()> onYes);

    Ref<Text> titleLabel, messageLabel, buttonOneLabel, buttonLeftLabel, buttonRightLabel;
    Ref<SceneObject> titleBar;         // hidden by callers without a title
    bool autoCloseWhenConfirm = true;  // else the right button leaves it open
    void DisableBackKey() { _responseBackKey = false; }

private:
    Ref<SceneObject> buttonOne, buttonTwo, closeButtonGo;
    bool _responseBackKey = true;
    std::function<void(int)> _callback;

    void Write(std::string_view title, std::string_view message);
    void OnButton(int index);
    void OnBackKey() override;
};
