/*
 * Shows a portrait or a frame that the player has won and lets him put it on. Open chooses one of
 * two templates and hands the item to Init, which keeps it for the button. OnChangeAvatar sends
 * the change as events, closes the dialog and opens the second template with the same item to
 * confirm it.
 */
#include "events/battlepass/NMainChangeNewAvatarDialog.h"

#include "engine/draw/Sprite.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/battlepass/NBattlePassLogic.h"
#include "events/rewards/profile/ProfileEvents.h"
#include "runtime/PictureUtils.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/queries/Pictures.h"

DESCRIBE(NMainChangeNewAvatarDialog) {
    FIELD(avatar);
    FIELD(Title);
    FIELD(Description);
    OPTIONAL_FIELD(ButtonTab);
    HANDLER(OnChangeAvatar);
}

static void OpenSample(int item, bool isDone) {
    NBattlePassLogic::BeginSeason(6);
    NMainChangeNewAvatarDialog::Open(NTableManager::GetItemByID(item), isDone);
}
SAMPLE(Main_Change_New_Avatar_Dialog) { OpenSample(51, false); }
SAMPLE(Main_Change_New_Avatar_Dialog, frame) { OpenSample(61, false); }
SAMPLE(Main_Change_New_Avatar_Done_Dialog) { OpenSample(51, true); }

void NMainChangeNewAvatarDialog::Open(TableRow<NTableItem> item, bool isDone) {
    const auto dialog =
        NBattlePassHelper::PushDialog(isDone ? "Main_Change_New_Avatar_Done_Dialog" : "Main_Change_New_Avatar_Dialog")
            .As<NMainChangeNewAvatarDialog>();
    // The cast may yield nothing, and then there is no dialog to fill.
    if (dialog) dialog->Init(item, isDone);
}

void NMainChangeNewAvatarDialog::Init(TableRow<NTableItem> item, bool isDone) {
    entry = item;
    if (item->Type == ItemType::AVATAR) {
        GameUtils::ShowAvatar(NGameTableTools::GetAvatarIconPath(item), *avatar);
        return;  // the template's words are about portraits
    }
    // From here on the item is treated as a frame, so the portrait words of the template are
    // replaced.
    avatar->SetSprite(Sprite::Find(item->Icon));
    NLocalizeLabel::SetText(
        Title, isDone ? "TID_CODE_CHANGE_NEW_AVATAR_FRAME_DONE_TITLE" : "TID_CODE_CHANGE_NEW_AVATAR_FRAME_TITLE");
    NLocalizeLabel::SetText(
        Description, isDone ? "TID_CODE_CHANGE_NEW_AVATAR_FRAME_DONE_DESC" : "TID_CODE_CHANGE_NEW_AVATAR_FRAME_DESC");
    // The button's words change only while the frame is still to be put on, and only where the
    // template has such a button.
    if (ButtonTab && !isDone) NLocalizeLabel::SetText(ButtonTab, "TID_CODE_CHANGE_NEW_AVATAR_FRAME");
}

void NMainChangeNewAvatarDialog::OnChangeAvatar() {
    int id;
    // TypeParam holds the id as text. Without an item, or with text that is no number, nothing is
    // sent and the dialog stays open; id is read only after it has been parsed.
    if (!entry || !ParseNumber(entry->TypeParam, id)) return;
    if (entry->Type == ItemType::AVATAR)
        Send(SetNewProfileIconId::Create(id));
    else
        Send(SetAvatarFrame::Create(id));
    Send(SetProfileSetted::Create(true));
    // The item is copied into the callback, which runs when this dialog is closing and should not
    // reach back into it.
    ClosedEvent.Add([item = entry] { Open(item, true); });
    CloseDialog();
}
