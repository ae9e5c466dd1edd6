// Where the main screen leads, and the marks and numbers on it.
#include "engine/ui/Text.h"
#include "home/main/HomeEvents.h"
#include "home/main/NMainDialog.h"
#include "runtime/NGameRuntime.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/NValueKeyData.h"
#include "userdata/UserDataProps.h"

void NMainDialog::ListenForButtons() {
    Listen<UserDataProps::Level>([this](const auto& event) {
        level->SetText(NumberText(event.level));
        NLocalizeLabel::SetText(playLevel, "TID_CODE_LEVEL", event.level);
    });
}

void NMainDialog::EnterMainDialog() { UpdateDecorationModelRedPoint(); }

void NMainDialog::UpdateDecorationModelRedPoint() {
    const auto mark = uiFurniture ? uiFurniture->Find("redpoint") : nullptr;
    const auto& values = NGameRuntime::UserData()->ValueKeyData();
    if (mark) mark->SetActive(values.GetValue(NValueKeyData::KeyDecorationModel, false));
}

void NMainDialog::OnSetting() { Send<ShowSettingDialog>(); }
