#include "runtime/login/NAccountLogic.h"

#include "home/main/PopEvents.h"
#include "runtime/LoginEvents.h"
#include "runtime/NAccountManager.h"
#include "runtime/NGameRuntime.h"
#include "runtime/login/NMainDataChangeDialog.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/UserDataEvents.h"

DESCRIBE(NAccountLogic) {}

void NAccountLogic::registerEvents() {
    Listen<UserProfilesMergeConflict>([this](const auto&) { Ask(); });
    Listen<UserLoadRemote>([this](const auto&) { isUndecided = false; });
    Listen<LoadLocalUserData>([this](const auto&) { isUndecided = false; });  // the next log-in compares them anew
    // Nothing pops up behind the question: what it gave would change a save that is being compared.
    Listen<PopQueryPrevent>([](const auto& event) {
        if (NAccountManager::Instance().IsDataUnstable()) event.prevent();
    });
    // The home may come later than the servers' answer, and must not cover the question. A level that was just opening
    // has closed it.
    Listen<DialogPushFinish>([this](const auto& event) {
        if (event.dialogName != "Main_Dialog") return;
        const auto dialogs = NUIManager::Instance();
        if (isUndecided && !dialogs->FindDialogByName("Main_Data_Change_Dialog")) Ask();
        for (const char* name : {"Main_Data_Change_Dialog", "Main_Data_Confirm_Dialog"}) dialogs->ForceDialogTop(name);
    });
}

void NAccountLogic::Ask() {
    isUndecided = true;
    const auto dialog = NUIManager::Instance()->PushDialog<NMainDataChangeDialog>("Main_Data_Change_Dialog");
    if (dialog) dialog->Init(*NGameRuntime::UserData(), *NAccountManager::Instance().userDataServer);
}
