#include "home/main/NGameHomeLogic.h"

#include "engine/ui/Text.h"
#include "home/main/HomeEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/NMainSettingDialog.h"
#include "match3/levels/LevelEvents.h"
#include "ui/common/NCommonMessageDialog.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NGameHomeLogic) {}

// Of two listeners to one event the later one hears it first.
void NGameHomeLogic::registerEvents() {
    ListenForEntering();
    ListenForRooms();
    ListenForNewRooms();
    ListenForNews();
    ListenForStyles();
    ListenForPurchases();
    ListenForGuidance();

    Listen<NGH_EnterPhotoMode>([this](const auto&) { m_inPhotoMode = true; });
    Listen<NGH_ExitPhotoMode>([this](const auto&) { m_inPhotoMode = false; });
    Listen<NGH_IsInPhotoMode>([this](const auto& event) {
        if (event.isInPhotoMode) event.isInPhotoMode(m_inPhotoMode);
    });
    Listen<ShowEnergyDialog>([](const auto&) {
        const auto dialog = NCommonMessageDialog::Show(false, {});
        NLocalizeLabel::SetText(dialog->titleLabel, "TID_UI_REFILL_ENERGY");
        NLocalizeLabel::SetText(dialog->messageLabel, "TID_CODE_ENERGY_HELP");
    });
    Listen<ShowSettingDialog>(
        [](const auto&) { NUIManager::Instance()->PushDialog<NMainSettingDialog>("Main_Settings_Dialog")->Init(); });
}
