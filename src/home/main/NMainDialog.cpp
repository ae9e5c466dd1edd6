#include "home/main/NMainDialog.h"

#include "core/text/TimeTextUtils.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "home/main/HomeEvents.h"
#include "home/rooms/NRoomData.h"
#include "home/rooms/RoomPicture.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"

DESCRIBE(NMainDialog) {
    FIELD(room);
    FIELD(energy);
    FIELD(coins);
    FIELD(gems);
    FIELD(level);
    FIELD(playLevel);
    HANDLER(OnMatch3);
    HANDLER(OnSettings);
}

void NMainDialog::SetRoom(const NRoomData& data) { room->Show(data.id()); }

void NMainDialog::OnStart() {
    const auto shows = [](Ref<Text> label) {
        return [label](const auto& event) { label->SetText(GameUtils::ToLocalizedString(event.count, "N0")); };
    };
    Listen<UserDataProps::Coin>(shows(coins));
    Listen<UserDataProps::Gem>(shows(gems));
    Listen(&NMainDialog::OnEnergy);
    Listen(&NMainDialog::OnLevel);
}

void NMainDialog::OnEnergy(const UserDataProps::Energy&) {
    energy->SetText(NumberText(NGameRuntime::UserData()->energyData().curValue()));
}

void NMainDialog::OnLevel(const UserDataProps::Level& event) {
    level->SetText(NumberText(event.level));
    NLocalizeLabel::SetText(playLevel, "TID_CODE_LEVEL", event.level);
}

void NMainDialog::OnMatch3() { Send(ErasePrepare::Create(NGameRuntime::UserData()->GetLevel())); }
void NMainDialog::OnSettings() { Send<ShowSettingDialog>(); }
