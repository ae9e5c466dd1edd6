/*
 * Decides whether the button counts for the back key: always, unless onlyWhenVisible asks for an
 * active object.
 */
#include "ui/widgets/NBackButton.h"

#include "engine/scene/SceneObject.h"
#include "engine/template/TemplateType.h"

DESCRIBE(NBackButton) { FIELD(onlyWhenVisible); }

bool NBackButton::IsValid() const { return !onlyWhenVisible || sceneObject().IsActiveInHierarchy(); }
