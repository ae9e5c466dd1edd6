/*
 * Puts sibling buttons into the sequence that the `Order` of their table rows gives. Each button
 * with a row sorts the whole group again when it starts.
 */
#include "ui/widgets/NOrderedButton.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "engine/template/TemplateType.h"
#include "tables/MainTables.h"
#include "tables/NTableManager.h"

DESCRIBE(NOrderedButton) { FIELD(buttonid); }

void NOrderedButton::OnStart() {
    const auto parent = sceneObject().Parent();
    if (!parent || !NTableManager::GetPopButtonByID(buttonid)) return;
    auto buttons = parent->GetComponentsInChildren<NOrderedButton>();
    // The sort below dereferences the row of each button, so those without one must go first.
    std::erase_if(buttons, [](const auto& button) { return !NTableManager::GetPopButtonByID(button->buttonid); });
    std::ranges::stable_sort(
        buttons, {}, [](const auto& button) { return NTableManager::GetPopButtonByID(button->buttonid)->Order; });
    // Buttons of equal Order keep the sequence in which they were found.
    for (size_t i = 0; i < buttons.size(); ++i) buttons[i]->sceneObject().SetSiblingIndex(static_cast<int>(i));
}
