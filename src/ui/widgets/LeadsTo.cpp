/*
 * Checks once, on waking, and switches the object off if a named target is missing.
 */
#include "ui/widgets/LeadsTo.h"

#include "core/bus/NEventManager.h"
#include "engine/template/TemplateType.h"
#include "ui/dialogs/NUIManager.h"

DESCRIBE(LeadsTo) {
    FIELD(dialog);
    FIELD(event);
}

void LeadsTo::OnWake() {
    // An empty name counts as there, so one of the two is enough.
    const bool isThere = (dialog.empty() || NUIManager::Instance()->HasDialog(dialog)) &&
                         (event.empty() || NEventManager::Instance()->IsHeard(event));
    if (!isThere) sceneObject().SetActive(false);
}
