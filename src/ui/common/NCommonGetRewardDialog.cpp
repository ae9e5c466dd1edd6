/*
 * Opens a dialog for one item and its count, and sends the item flying when the button is pressed.
 * Both forms of Show end in the one that takes a table row, which keeps the row, count and
 * callback for OnButton. The title, message and button texts are left to whoever called Show.
 */
#include "ui/common/NCommonGetRewardDialog.h"

#include "engine/base/Log.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "resources/NResourceManager.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/Payout.h"
#include "userdata/queries/Items.h"

DESCRIBE(NCommonGetRewardDialog) {
    FIELD(titleLabel);
    FIELD(messageLabel);
    FIELD(buttonLabel);
    FIELD(countLabel);
    FIELD(itemIcon);
    HANDLER(OnButton);
}

using Dialog = NCommonGetRewardDialog;

SAMPLE(Common_Get_Reward_Dialog) {
    const auto dialog = Dialog::Show(ItemType::COIN, 500, true, {});
    NLocalizeLabel::SetText(dialog->messageLabel, "TID_UI_MAIL_FURNITURE_COMMON_REWARD_DESC");
}

Ref<Dialog> Dialog::Show(ItemType type, int count, bool overrideIcon, std::function<void()> callback) {
    const auto item = NTableManager::GetItemByID(NGameTableTools::GetItemIdOfType(type));
    // A kind without a row ends here, before any dialog is pushed.
    return item ? Show(item, count, overrideIcon, std::move(callback)) : nullptr;
}

Ref<Dialog> Dialog::Show(TableRow<NTableItem> item, int count, bool overrideIcon, std::function<void()> callback) {
    const auto dialog = NUIManager::Instance()->PushDialog<Dialog>("Common_Get_Reward_Dialog");
    // Without a dialog the callback is dropped, so a caller that relies on it has to look at the
    // result.
    if (!dialog) return {};
    dialog->_entry = item;
    dialog->count = count;
    dialog->_callback = std::move(callback);
    dialog->countLabel->SetText("x" + std::to_string(count));
    // If the icon can't be loaded, the picture of the template stays.
    if (overrideIcon)
        if (const auto icon = NResourceManager::CreateSync<Sprite>(item->Icon)) dialog->itemIcon->SetSprite(icon);
    return dialog;
}

void Dialog::OnButton() {
    if (_callback) Guarded("the end of a reward", _callback);
    // The flight starts where the icon is now, so this has to come before OnClose.
    Payout::OfGranted(_entry->Id, count).FlyFrom(itemIcon->transform().Position());
    OnClose();
}
