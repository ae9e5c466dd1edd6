#include "runtime/StartGame.h"

#include "engine/template/Template.h"
#include "engine/ui/Canvas.h"

void StartGame() {
    auto& canvas = SceneObject::Create("Canvas");
    canvas.AddComponent<Canvas>();
    Template::Instantiate("Dialogs/Gallery", &canvas);
}
