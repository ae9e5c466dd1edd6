/*
 * Shows two pictures of the room on the screen, or for a moment its name. Both dialogs take the
 * room from CurrentRoom, which gives null when there is none. The first is opened through Open,
 * the second is pushed and then needs a call of Init.
 */
#include "home/rooms/dialogs/NMainBlueprintDialog.h"

#include "core/time/NTimerManager.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "home/main/MainEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/PictureUtils.h"
#include "tables/HomeTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NMainBlueprintDialog) {
    FIELD(imgBg0);
    FIELD(imgBg1);
}
DESCRIBE(NMainRoomShowNameDialog) { FIELD(RoomTitle); }

SAMPLE(Main_Blueprint_Dialog) { NMainBlueprintDialog::Open(); }
SAMPLE(Main_Room_Show_Name_Dialog) { NUIManager::Instance()->PushDialog<NMainRoomShowNameDialog>(name)->Init(); }

static TableRow<NTableRoom> CurrentRoom() {
    const auto room = ShownHome::Room();
    return room ? room->entry() : nullptr;
}

bool NMainBlueprintDialog::Open() {
    Ref<Sprite> plan, furnished;
    GameUtils::GetBlueprintSpr(CurrentRoom(), plan, furnished);
    // Checked before the push, so a failure leaves no empty dialog behind.
    if (!plan || !furnished) return false;
    const auto dialog = NUIManager::Instance()->PushDialog<NMainBlueprintDialog>("Main_Blueprint_Dialog");
    if (!dialog) return false;
    dialog->imgBg0->SetSprite(plan);
    dialog->imgBg1->SetSprite(furnished);
    return true;
}

void NMainBlueprintDialog::OnStart() {
    openTime = Time::steady;
    PlaySound("ui_blueprint_show");
}

void NMainBlueprintDialog::OnClose() {
    // A request to close that comes too early is dropped, not put off: the player has to ask again
    // once more than 2 has passed.
    if (Time::steady - openTime <= 2) return;
    PlaySound("ui_blueprint_out");
    CloseDialog();
}

// The name, the timer and the listener are all set here, so a dialog without this call would not
// close by itself.
void NMainRoomShowNameDialog::Init() {
    if (const auto room = CurrentRoom()) NLocalizeLabel::SetText(RoomTitle, room->Title);
    NTimerManager::ScheduleTimedCallback(sceneObject(), DelayTime, [this] {
        CloseDialog();
        return true;
    });
    Listen<FurnitureSelectDialogOpened>([this](const auto&) {  // a panel needs the room
        static constexpr float fading = 0.15f;                 // the end of its clip
        // Jumps to the last 0.15 of the clip: a PushTime of 2 would give 1.85. The timer above
        // runs on regardless.
        GetComponent<ClipPlayer>()->SetTime(PushTime() - fading);
    });
}
