#include "home/main/NMainDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "home/main/HomeEvents.h"
#include "home/rooms/NRoomData.h"
#include "home/rooms/RoomPicture.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"

DESCRIBE(NMainDialog) {
    FIELD(room);
    FIELD(level);
    FIELD(playLevel);
    HANDLER(OnMatch3);
    HANDLER(OnSettings);
}

void NMainDialog::SetRoom(const NRoomData& data) { room->Show(data.id()); }

void NMainDialog::OnStart() { Listen(&NMainDialog::OnLevel); }

void NMainDialog::OnLevel(const UserDataProps::Level& event) {
    level->SetText(NumberText(event.level));
    NLocalizeLabel::SetText(playLevel, "TID_CODE_LEVEL", event.level);
}

void NMainDialog::OnMatch3() { Send(ErasePrepare::Create(NGameRuntime::UserData()->GetLevel())); }
void NMainDialog::OnSettings() { Send<ShowSettingDialog>(); }
