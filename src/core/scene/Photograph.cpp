/*
 * Renders one object of the interface alone. For the length of the call the object hangs on a
 * temporary canvas far from the scene, where a new camera fitted to its bounds draws it; then it
 * returns to its old parent and sibling index. The overload with a size makes the texture, runs
 * the other one and reads the pixels back before it releases the texture.
 */
#include "core/scene/Photograph.h"

#include "engine/draw/Camera.h"
#include "engine/scene/Transform.h"
#include "engine/ui/Canvas.h"

// It moves onto a canvas of its own for a moment, out of everybody's sight.
bool GameUtils::Photograph(SceneObject& object, RenderTexture& film) {
    static constexpr Vector3 farAway{-200'000, 0};
    SceneObject& studio = SceneObject::Create("studio");
    studio.transform().SetPosition(farAway);
    SceneObject& stage = SceneObject::Create("stage", &studio);
    const Ref<SceneObject> home = object.Parent();
    const int place = object.SiblingIndex();
    // The stage takes the size of the old parent, so that a rectangle that depends on its parent's
    // keeps its own size.
    if (home && home->FindRect()) stage.MakeRect().SetSizeDelta(home->FindRect()->Size());
    stage.AddComponent<Canvas>().fitsScreen = false;
    object.SetParent(&stage, false);

    SceneObject& eye = SceneObject::Create("eye", &studio);
    const Rect seen = object.MakeRect().WorldBounds();
    eye.transform().SetPosition({seen.Center().x, seen.Center().y, farAway.z});
    Camera& camera = eye.AddComponent<Camera>();
    camera.background = {1, 1, 1, 1};  // paper
    // The height must hold both dimensions. For 400 x 100 units on a film of 200 x 200 pixels it
    // is max(100, 400 * 200 / 200) = 400: the width just fits, with paper above and below.
    camera.height = std::max(seen.height, seen.width * film.Size().y / film.Size().x);
    camera.target = &film;
    const bool isTaken = camera.Render();
    object.SetParent(home.Get(), false);
    object.SetSiblingIndex(place);
    // Only now that the object has left the stage, or it would be destroyed with the studio.
    studio.DestroyNow();
    return isTaken;
}

Pixels GameUtils::Photograph(SceneObject& object, int width, int height) {
    RenderTexture& film = RenderTexture::Create("photograph", width, height);
    Pixels picture = Photograph(object, film) ? film.Read() : Pixels();
    film.Release();
    return picture;
}
