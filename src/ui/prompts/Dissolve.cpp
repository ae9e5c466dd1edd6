/*
 * Takes a picture of the old scene with a camera made for the purpose, lays it over everything on
 * a canvas of its own and fades it out. Begin must run while the old scene still stands; OnUpdate
 * then lowers the opacity and finally destroys the object, which releases the picture.
 */
#include "ui/prompts/Dissolve.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/draw/Drawing.h"
#include "engine/scene/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/window/Screen.h"

DESCRIBE(Dissolve) {}

void Dissolve::Begin() {
    if (!Drawing::hasWindow || Drawing::covers > 0) return;  // nobody sees the change
    SceneObject& eye = SceneObject::Create("eye");
    Camera& camera = eye.AddComponent<Camera>();
    RenderTexture& film = RenderTexture::Create("dissolve", Screen::width, Screen::height);
    camera.target = &film;
    const bool isTaken = camera.Render();
    eye.DestroyNow();
    // No component owns the picture yet, so it has to be released here.
    if (!isTaken) return film.Release();

    SceneObject& screen = SceneObject::Create("dissolve");
    Canvas& canvas = screen.AddComponent<Canvas>();
    canvas.sortingLayer = SortingLayer::UI;
    canvas.sortingOrder = 1000;  // above all dialogs and lessons
    canvas.takesTouches = false;
    SceneObject& picture = SceneObject::Create("picture", &screen);
    picture.AddComponent<RawImage>().texture = &film;
    RectTransform& rect = picture.MakeRect();
    rect.SetAnchors({0, 0}, {1, 1});
    rect.SetSizeDelta({0, 0});
    screen.AddComponent<Dissolve>().photo = &film;
}

void Dissolve::OnUpdate() {
    if (Drawing::isHurried) return;                    // the new scene is still being made
    constexpr float seconds = 0.25f, longest = 0.05f;  // of a frame: the first ones take long
    const auto image = sceneObject().GetComponentInChildren<RawImage>();
    // One frame takes at most 0.05 / 0.25 = 0.2 of the opacity, so a long first frame cannot
    // swallow the whole fade.
    image->color.a -= std::min(Time::realDelta, longest) / seconds;
    if (image->color.a <= 0) sceneObject().Destroy();
}

void Dissolve::OnDestroyed() {
    if (photo) photo->Release();
}
