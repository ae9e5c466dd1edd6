#pragma once

#include <optional>

#include "engine/draw/DrawList.h"
#include "engine/draw/RenderTexture.h"
#include "engine/scene/Component.h"

// Looks at the world along its z axis and shows what it sees on the screen or in a texture. Without any camera
// the screen shows the canvas around the world's origin.
class Camera : public Component {
    DESCRIBED(Camera, Component)

public:
    Camera();
    ~Camera() override;

    float height = 0;           // of what it sees, in world units; 0: all of the canvas. The width follows the target
    Rect viewport{0, 0, 1, 1};  // the part of the target that it fills, from the lower left
    int order = 0;              // the greater one draws above
    int layers = -1;            // a bit for each SceneObject::layer that it sees
    bool clears = true;         // else it draws over what is there
    Color background{0, 0, 0, 1};
    Ref<RenderTexture> target;  // none: the screen

    View GetView() const;

    // Draws into its target now, whether it is active or not. False without a graphics device.
    bool Render() const;

    // Pixels of its target from the lower left, and the world.
    Vector2 ToScreen(const Vector3& world) const;
    Vector3 ToWorld(const Vector2& pixels) const;  // at the camera's own depth

    // The topmost active one that draws on the screen, if any, and what the screen shows.
    static Ref<Camera> Main();
    static View MainView();

    // Active ones in the order in which they draw: those with a texture first, for others may show it.
    static void CollectActive(std::vector<Ref<Camera>>& active);
};

// A point of a view's target in pixels from its lower left, and of the world.
Vector2 WorldToPixels(const View& view, const Vector3& world);
Vector3 PixelsToWorld(const View& view, const Vector2& pixels);
