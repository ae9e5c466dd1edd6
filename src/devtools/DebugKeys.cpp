/*
 * Listens for the developers' keys in the main scene and switches the tool that belongs to each. A
 * single table joins name, key and toggle function, so KeyOf and OnUpdate can't disagree. Start
 * puts the component on an object that survives scene changes, as it has to outlast every scene
 * before and after the main one.
 */
#include "devtools/DebugKeys.h"

#include <SDL_keycode.h>

#include "devtools/NAutoRunLogic.h"
#include "devtools/panels/NCommonDebugDialog.h"
#include "devtools/panels/NDebugLogger.h"
#include "devtools/panels/NOfficialDebugDialog.h"
#include "devtools/panels/NSpineDebugDialog.h"
#include "devtools/scene/RoomHitAreaCheckTools.h"
#include "engine/input/Input.h"
#include "engine/scene/Loop.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(DebugKeys) {}

template <class Dialog>
static Ref<Dialog> FindOrLoad() {
    // A dialog already open is used again, so pressing the key twice doesn't load a second one.
    const auto there = NUIManager::Instance()->FindDialogFromTop<Dialog>();
    return there ? there : Dialog::Load();
}
template <class Dialog>
static void ToggleDialog() {
    if (const auto dialog = FindOrLoad<Dialog>()) dialog->OnShow();
}

struct Tool {
    std::string_view name;
    int key;
    void (*toggle)();
};
static constexpr Tool tools[] = {
    {"values", SDLK_F1, ToggleDialog<NCommonDebugDialog>}, {"save", SDLK_F2, ToggleDialog<NOfficialDebugDialog>},
    {"skeletons", SDLK_F3, NSpineDebugDialog::Toggle},     {"log", SDLK_F4, NDebugLogger::Toggle},
    {"autorun", SDLK_F5, NAutoRunLogic::Toggle},           {"rooms", SDLK_F6, RoomHitAreaCheckTools::Toggle},
};

void DebugKeys::Start() {
    auto& object = SceneObject::Create("DebugKeys");
    object.survivesScenes = true;
    object.AddComponent<DebugKeys>();
}

int DebugKeys::KeyOf(std::string_view name) {
    for (const Tool& tool : tools)
        if (tool.name == name) return tool.key;
    // Zero is SDLK_UNKNOWN, which no tool in the table uses.
    return 0;
}

void DebugKeys::OnUpdate() {
    if (Loop::scene != "Scenes/Main") return;
    if (!values) {  // these hear the game from the start
        values = FindOrLoad<NCommonDebugDialog>();
        // Called only so that the logger exists from now on.
        NDebugLogger::Instance();
    }
    for (const int key : Input::keys)
        for (const Tool& tool : tools)
            if (tool.key == key) tool.toggle();
}
