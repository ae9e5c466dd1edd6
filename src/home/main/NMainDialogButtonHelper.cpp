/*
 * Answers questions about the main screen for other code by asking the dialog stack and the
 * running NMainDialogButtonLogic; it keeps no state, and while there is no such logic it finds no
 * button and calls none displayed.
 */
#include "home/main/NMainDialogButtonHelper.h"

#include "home/main/NGameHomeLogic.h"
#include "home/main/NMainDialogButtonLogic.h"
#include "runtime/NGameRuntime.h"
#include "ui/dialogs/NUIManager.h"

bool NMainDialogButtonHelper::IsMainDialogTop() {
    const auto dialogs = NUIManager::Instance();
    // Both halves are needed: a single open dialog could be another one, and the main dialog could
    // be found beneath others.
    return dialogs->GetDialogDepth() == 1 && dialogs->FindDialogByName(NGameHomeLogic::kMainDialog);
}

Ref<SceneObject> NMainDialogButtonHelper::FindButtonByName(const std::string& buttonName) {
    const auto logic = NGameRuntime::GetLogic<NMainDialogButtonLogic>();
    return logic ? logic->FindButtonByName(buttonName) : Ref<SceneObject>();
}

bool NMainDialogButtonHelper::IsButtonDisplayed(const std::string& buttonName) {
    const auto logic = NGameRuntime::GetLogic<NMainDialogButtonLogic>();
    // Only the TopRight manager is asked, so this doesn't search the other places as
    // FindButtonByName does.
    return logic && logic->IsButtonDisplayed(buttonName, ButtonPos::TopRight);
}
