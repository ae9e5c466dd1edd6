#include "home/main/NMainDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "home/main/HomeEvents.h"
#include "home/main/MainEvents.h"
#include "home/rooms/NRoomView.h"
#include "home/rooms/RoomEvents.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"

DESCRIBE(NMainDialog) {
    FIELD(roomParentNode);
    FIELD(controls);
    FIELD(level);
    FIELD(playLevel);
    HANDLER(OnMatch3);
    HANDLER(OnSettings);
}

void NMainDialog::SetRoom(Ref<NRoomView> room) { room->sceneObject().SetParent(roomParentNode.Get(), false); }

void NMainDialog::OnStart() {
    Listen(&NMainDialog::OnLevel);
    Listen(&NMainDialog::OnStyles);
}

void NMainDialog::OnStyles(const AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility& event) {
    const bool isOpen = event.decorationSelectPanelVisible;
    controls->SetActive(!isOpen);
    if (isOpen)
        Send(HideAllRoomUis::Create(true));
    else
        Send(UpdateAllRoomUis::Create(true));
}

void NMainDialog::OnLevel(const UserDataProps::Level& event) {
    level->SetText(NumberText(event.level));
    NLocalizeLabel::SetText(playLevel, "TID_CODE_LEVEL", event.level);
}

void NMainDialog::OnMatch3() { Send(ErasePrepare::Create(NGameRuntime::UserData()->GetLevel())); }
void NMainDialog::OnSettings() { Send<ShowSettingDialog>(); }
