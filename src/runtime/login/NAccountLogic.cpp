#include "runtime/login/NAccountLogic.h"

#include "runtime/LoginEvents.h"
#include "runtime/login/NMainDataChangeDialog.h"
#include "ui/dialogs/NUIManager.h"

DESCRIBE(NAccountLogic) {}

void NAccountLogic::registerEvents() {
    Listen<UserProfilesMergeConflict>([](const auto& event) {
        const auto dialog = NUIManager::Instance()->PushDialog<NMainDataChangeDialog>("Main_Data_Change_Dialog");
        if (dialog) dialog->Init(*event.localData, *event.serverData);
    });
}
