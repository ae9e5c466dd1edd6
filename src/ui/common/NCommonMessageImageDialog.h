#pragma once

#include <string>

#include "ui/dialogs/NGameDialogBase.h"

class Image;
class Sprite;
class Text;

// A message with a picture and one button:
//
//     NCommonMessageImageDialog::Show()->SetTitle("TID_CODE_ENERGY").SetImage("Icon/item/energy", true,
//     2).SetDoneAction(go);
class NCommonMessageImageDialog : public NGameDialogBase {
    DESCRIBED(NCommonMessageImageDialog, NGameDialogBase)

public:
    using Action = std::function<void()>;
    static Ref<NCommonMessageImageDialog> Show();

    // Ids of the string table, or words. An empty one changes nothing.
    NCommonMessageImageDialog& SetTitle(const std::string& text);
    NCommonMessageImageDialog& SetDesc(const std::string& text) { return SetText(*desc, text); }
    NCommonMessageImageDialog& SetButtonText(const std::string& text) { return SetText(*buttonText, text); }
    NCommonMessageImageDialog& SetImage(Ref<Sprite> picture, bool isNativeSize, float scaleFactor);
    NCommonMessageImageDialog& SetImage(const std::string& path, bool isNativeSize, float scaleFactor);
    NCommonMessageImageDialog& SetDoneAction(Action action) { return _doneAction = std::move(action), *this; }
    NCommonMessageImageDialog& SetCloseAction(Action action) { return _closeAction = std::move(action), *this; }

private:
    Ref<Text> title, desc, buttonText;
    Ref<SceneObject> titleBar;
    Ref<Image> image;
    Action _doneAction;   // by its button, which closes it
    Action _closeAction;  // when it was closed without that

    NCommonMessageImageDialog& SetText(Text& label, const std::string& text);
    void OnDone();
    void OnClose() override;
    bool LetsTipsPop() const override { return true; }
};
