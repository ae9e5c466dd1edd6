#include "home/main/NMainDialogButtonHelper.h"

#include "home/main/NGameHomeLogic.h"
#include "ui/dialogs/NUIManager.h"

bool NMainDialogButtonHelper::IsMainDialogTop() {
    const auto dialogs = NUIManager::Instance();
    return dialogs->GetDialogDepth() == 1 && dialogs->FindDialogByName(NGameHomeLogic::kMainDialog);
}
