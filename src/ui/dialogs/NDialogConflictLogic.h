#pragma once

#include <string>
#include <vector>

#include "core/bus/NLogicBase.h"
#include "core/records/OrderedMap.h"
#include "ui/dialogs/DialogEvents.h"

// Dialogs that must not be seen together: while one is open, those that the table "conflict_dialogs" names for it are
// hidden. They stay on the stack, and come back when nobody hides them any more, however that one went.
class NDialogConflictLogic : public NLogicBase {
    DESCRIBED(NDialogConflictLogic, NLogicBase)

private:
    struct Hidden {
        Ref<NGameDialogBase> dialog;
        std::vector<Ref<NGameDialogBase>> hiders;
    };
    OrderedMap<std::string, std::vector<std::string>> conflictMap;  // what each dialog hides
    std::vector<Hidden> dialogStack;                                // the oldest first

    void registerEvents() override;
    void InitConfilctMap();
    void OnDialogPush(const DialogPush& event);
    void ShowAgain();
};
