/*
 * Fills a dialog with an item's icon and count through Init, and once the dialog has disappeared
 * sends two events that ask for tip checks.
 */
#include "home/story/NStoryItemDialog.h"

#include "core/text/StringUtils.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "home/main/PopEvents.h"
#include "home/rooms/RoomListEvents.h"
#include "resources/NResourceManager.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/queries/Items.h"

DESCRIBE(NStoryItemDialog) {
    FIELD(imgItem);
    FIELD(txtItemCount);
}

SAMPLE(Main_Story_Item_Dialog) {
    const int gems = NGameTableTools::GetItemIdOfType(ItemType::GEM);
    NUIManager::Instance()->PushDialog<NStoryItemDialog>(name)->Init(gems, 5);
}

void NStoryItemDialog::Init(int itemId, int itemCount) {
    imgItem->SetOverrideSprite(NResourceManager::CreateSync<Sprite>(NGameTableTools::GetItemIcon(itemId)));
    // A single item goes without a number: a count of 5 shows the label, a count of 1 hides it.
    txtItemCount->sceneObject().SetActive(itemCount != 1);
    txtItemCount->SetText(NumberText(itemCount));
}

void NStoryItemDialog::OnDisappearFinished() {
    NGameDialogBase::OnDisappearFinished();
    Send<CheckRoomUnlockTip>();
    Send<CheckPopTipsCondition>();
}
