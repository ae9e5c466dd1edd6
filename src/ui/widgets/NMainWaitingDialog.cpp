/*
 * Shares one spinner among all who wait and counts them. ShowWaiting loads it when there is none,
 * brings it to the front and sets its text; HideWaiting switches it off when the count is back at
 * 0, but keeps it for the next time.
 */
#include "ui/widgets/NMainWaitingDialog.h"

#include <algorithm>

#include "engine/base/ProcessState.h"
#include "engine/template/TemplateType.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NMainWaitingDialog) { FIELD(message); }

int NMainWaitingDialog::waitingDepth = 0;
Ref<NMainWaitingDialog> NMainWaitingDialog::_currentDialog;

void NMainWaitingDialog::ShowWaiting(std::string_view tid) {
    // Counted even if the template can't be loaded, so the later HideWaiting still has its match.
    ++waitingDepth;
    if (!_currentDialog) {
        ProcessState::OnReset([] { waitingDepth = 0; });
        const auto made = NUIManager::Instance()->LoadTemplateToFront("Dialogs/Main_Waiting_Dialog");
        if (!made) return;
        _currentDialog = made->GetComponent<NMainWaitingDialog>();
    }
    SceneObject& spinner = _currentDialog->sceneObject();
    spinner.SetActive(true);
    // Moved to the end each time, since other objects may have been added after it.
    spinner.SetSiblingIndex(spinner.Parent()->ChildCount());
    _currentDialog->SetUp(tid);
}

void NMainWaitingDialog::HideWaiting() {
    // Stays at 0 if somebody hides once too often; a negative count would swallow a later wait.
    waitingDepth = std::max(waitingDepth - 1, 0);
    if (waitingDepth == 0 && _currentDialog) _currentDialog->sceneObject().SetActive(false);
}

void NMainWaitingDialog::SetUp(std::string_view tid) {
    // The latest caller decides: without a text, that of an earlier one disappears.
    message->sceneObject().SetActive(!tid.empty());
    if (!tid.empty()) NLocalizeLabel::SetText(message, tid);
}
