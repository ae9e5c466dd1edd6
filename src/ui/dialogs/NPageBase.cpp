/*
 * Shows a page by activating it before Refresh, and hides it by deactivating.
 */
#include "ui/dialogs/NPageBase.h"

#include "engine/scene/SceneObject.h"

DESCRIBE(NPageBase) {}
DESCRIBE(NUINode) {}

void NPageBase::Show() {
    sceneObject().SetActive(true);
    Refresh();
}

void NPageBase::Hide() { sceneObject().SetActive(false); }
