/*
 * Builds a message with a picture through setters that return the dialog, so that they can be
 * chained onto Show. Pressing the button ends in OnDone and leaving otherwise in OnClose; each
 * takes the dialog off the manager with its own action.
 */
#include "ui/common/NCommonMessageImageDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "home/main/PopEvents.h"
#include "resources/NResourceManagerEx.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NCommonMessageImageDialog) {
    FIELD(title);
    FIELD(titleBar);
    FIELD(desc);
    FIELD(buttonText);
    FIELD(image);
    HANDLER(OnDone);
}

using Dialog = NCommonMessageImageDialog;

SAMPLE(Common_Message_Image_Dialog) {
    Dialog::Show()
        ->SetTitle("TID_CODE_ENERGY")
        .SetDesc("TID_CODE_ENERGY_FULL")
        .SetButtonText("TID_CODE_ENERGY_GO")
        .SetImage("Icon/item/energy", true, 2);
}

Ref<Dialog> Dialog::Show() {
    const auto dialog = NUIManager::Instance()->PushDialog<Dialog>("Common_Message_Image_Dialog");
    if (dialog) dialog->titleBar->SetActive(false);  // until it has a title
    return dialog;
}

Dialog& Dialog::SetText(Text& label, const std::string& text) {
    if (!text.empty()) NLocalizeLabel::SetText(&label, text);
    return *this;
}

Dialog& Dialog::SetTitle(const std::string& text) {
    // An empty text doesn't hide the bar again, so an earlier title stays.
    if (!text.empty()) titleBar->SetActive(true);
    return SetText(*title, text);
}

Dialog& Dialog::SetImage(Ref<Sprite> picture, bool isNativeSize, float scaleFactor) {
    // A picture that couldn't be loaded leaves the image, its size and its visibility alone.
    if (!picture) return *this;
    image->sceneObject().SetActive(true);
    image->SetSprite(picture);
    if (isNativeSize) image->SetNativeSize();
    // The factor applies to the size at this point, so the native size must be set first: 60 by 60
    // with factor 2 becomes 120 by 120. Without isNativeSize a second call multiplies the already
    // scaled size.
    image->rect().SetSize(image->rect().Size() * scaleFactor);
    return *this;
}

Dialog& Dialog::SetImage(const std::string& path, bool isNativeSize, float scaleFactor) {
    return SetImage(NResourceManagerEx::LoadImageOrRaw(path), isNativeSize, scaleFactor);
}

void Dialog::OnDone() {
    if (_doneAction) _doneAction();
    // Pops the dialog directly, since OnClose would hand over _closeAction as well.
    dialogManager()->PopDialog(Ref<NGameDialogBase>(this));
}

void Dialog::OnClose() { dialogManager()->PopDialog(Ref<NGameDialogBase>(this), _closeAction); }
