/*
 * Lets developers switch tools by key or by name. Both ways go through one table, and the
 * component sits on an object that survives scene changes, so the keys work in each scene.
 */
#include "devtools/DebugTools.h"

#include <SDL_keycode.h>

#include "devtools/NAutoRunLogic.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(DebugTools) {}

struct Tool {
    std::string_view name;
    int key;
    void (*toggle)();
};
static constexpr Tool tools[] = {
    {"autorun", SDLK_F5, NAutoRunLogic::Toggle},
};

void DebugTools::Start() {
    auto& object = SceneObject::Create("DebugTools");
    object.survivesScenes = true;
    object.AddComponent<DebugTools>();
}

bool DebugTools::Toggle(std::string_view name) {
    // True tells that the tool was found and its toggle called, not whether it is now on or off.
    for (const Tool& tool : tools)
        if (tool.name == name) return tool.toggle(), true;
    return false;
}

void DebugTools::OnUpdate() {
    for (const int key : Input::keys)
        for (const Tool& tool : tools)
            if (tool.key == key) tool.toggle();
}
