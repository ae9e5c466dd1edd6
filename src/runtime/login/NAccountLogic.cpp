#include "runtime/login/NAccountLogic.h"

#include "runtime/LoginEvents.h"
#include "runtime/login/NMainDataChangeDialog.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/NUIManager.h"

DESCRIBE(NAccountLogic) {}

void NAccountLogic::registerEvents() {
    Listen<UserProfilesMergeConflict>([](const auto& event) {
        const auto dialog = NUIManager::Instance()->PushDialog<NMainDataChangeDialog>("Main_Data_Change_Dialog");
        if (dialog) dialog->Init(*event.localData, *event.serverData);
    });
    // The home may come later than the servers' answer, and must not cover the question.
    Listen<DialogPushFinish>([](const auto& event) {
        if (event.dialogName != "Main_Dialog") return;
        for (const char* name : {"Main_Data_Change_Dialog", "Main_Data_Confirm_Dialog"})
            NUIManager::Instance()->ForceDialogTop(name);
    });
}
