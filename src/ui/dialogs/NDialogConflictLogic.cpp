/*
 * Hides the dialogs that conflict with a newly pushed one and brings them back once nothing open
 * hides them. The table fills conflictMap once; each push is then looked up there, and the dialogs
 * found go into dialogStack together with their hider and disappear without being destroyed. Pops,
 * clears and the closing of a hider all lead to ShowAgain, which asks the manager who is still
 * open instead of trusting the event.
 */
#include "ui/dialogs/NDialogConflictLogic.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "tables/MainTables.h"
#include "tables/NTableManager.h"
#include "ui/dialogs/NUIManager.h"

DESCRIBE(NDialogConflictLogic) {}

void NDialogConflictLogic::registerEvents() {
    InitConfilctMap();
    Listen(&NDialogConflictLogic::OnDialogPush);
    Listen<DialogPop>([this](const DialogPop&) { ShowAgain(); });
    Listen<ClearDialog>([this](const ClearDialog&) { ShowAgain(); });
}

void NDialogConflictLogic::InitConfilctMap() {
    for (const auto& row : NTableManager::GetConflictDialogs().entries())
        for (const auto name : Split(row.DialogsClose, ';')) conflictMap[std::string(row.Id)].emplace_back(name);
}

void NDialogConflictLogic::OnDialogPush(const DialogPush& event) {
    const auto names = conflictMap.Find(event.dialogName);
    if (!names) return;
    const auto ui = NUIManager::Instance();
    const auto hider = event.dialog ? event.dialog : ui->FindDialogByName(event.dialogName);
    if (!ui->IsDialogShow(hider)) return;  // somebody else who heard of it has closed it
    for (const std::string& name : *names) {
        const auto dialog = ui->FindDialogByName(name);
        if (!dialog || dialog == hider) continue;
        const auto known = std::ranges::find(dialogStack, dialog, &Hidden::dialog);
        // A dialog hidden already gets one more hider and no second closing clip: if A and B both
        // hide C, C returns after both have closed.
        if (known != dialogStack.end()) {
            known->hiders.push_back(hider);
            continue;
        }
        dialogStack.push_back({dialog, {hider}});
        dialog->Disappear({}, false);
    }
    // Some ways of clearing the stack tell nobody but the dialogs themselves.
    hider->ClosedEvent.Add(Bind(this, [this] { ShowAgain(); }));
}

void NDialogConflictLogic::ShowAgain() {
    const auto ui = NUIManager::Instance();
    const auto isClosed = [&](const auto& dialog) { return !ui->IsDialogShow(dialog); };
    std::vector<Ref<NGameDialogBase>> free;  // the newest first
    // Backwards, so that erasing entry i leaves the indexes still to be visited as they were.
    for (size_t i = dialogStack.size(); i-- > 0;) {
        std::erase_if(dialogStack[i].hiders, isClosed);
        if (!dialogStack[i].hiders.empty()) continue;
        free.push_back(dialogStack[i].dialog);
        dialogStack.erase(dialogStack.begin() + static_cast<std::ptrdiff_t>(i));
    }
    // Only now, since Appear runs hooks that may change dialogStack. One closed while it was
    // hidden is merely forgotten.
    for (const auto& dialog : free)
        if (ui->IsDialogShow(dialog)) dialog->Appear({});
    if (!free.empty()) ui->OptimizeFullScreenDialog();  // something else may cover them
}
