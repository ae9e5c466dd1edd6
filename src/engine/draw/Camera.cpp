/*
 * Turns cameras into views and converts points between the world and the pixels of a view's
 * target. Each camera enters itself in a shared list when constructed and leaves it when
 * destroyed, and the choice of the main camera and the drawing order are both worked out from that
 * list on every call. GetView gathers a camera's settings into a plain View, on which rendering
 * and both conversions rest.
 */
#include "engine/draw/Camera.h"

#include <algorithm>

#include "engine/draw/Gpu.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/window/Screen.h"

DESCRIBE(Camera) {
    OPTIONAL_FIELD(height);
    OPTIONAL_FIELD(viewport);
    OPTIONAL_FIELD(order);
    OPTIONAL_FIELD(layers);
    OPTIONAL_FIELD(clears);
    OPTIONAL_FIELD(background);
}

static auto& all = *new std::vector<Camera*>;  // never destroyed: objects may outlive static data

Camera::Camera() { all.push_back(this); }
Camera::~Camera() { std::erase(all, this); }

static Vector2 TargetSize(const View& view) { return view.target ? view.target->Size() : Screen::Size(); }

View Camera::GetView() const {
    View view;
    view.target = target;
    view.viewport = viewport;
    if (clears) view.background = background;
    view.place = Matrix::Place(transform().Position(), Quaternion::AboutZ(transform().Angle()), {1, 1, 1});
    view.layers = static_cast<unsigned>(layers);
    const Vector2 pixels = TargetSize(view) * viewport.Size();
    const float seen = height > 0 ? height : Screen::CanvasSize().y;
    // The width follows the shape of the viewport in pixels: a height of 10 in the left half of a
    // 1600 by 800 target gives 800 by 800 pixels, so 10 by 10 units. A viewport without height
    // gets width 0 instead of a division by zero.
    view.size = {pixels.y > 0 ? seen * pixels.x / pixels.y : 0, seen};
    return view;
}

bool Camera::Render() const {
    DrawList list;
    list.Begin(GetView());
    Renderer::DrawAll(list);
    return Gpu::Submit(list);
}

Vector2 WorldToPixels(const View& view, const Vector3& world) {
    const Vector2 corner{view.viewport.x, view.viewport.y};
    return (corner + view.viewport.Size() * view.ToView(world)) * TargetSize(view);
}

Vector3 PixelsToWorld(const View& view, const Vector2& pixels) {
    const Vector2 size = TargetSize(view) * view.viewport.Size();
    const Vector2 corner = TargetSize(view) * Vector2{view.viewport.x, view.viewport.y};
    // An empty target or viewport has no pixels to divide by, so the camera's own position is the
    // answer.
    if (size.x <= 0 || size.y <= 0) return view.place.origin;
    return view.ToWorld((pixels - corner) / size);
}

Vector2 Camera::ToScreen(const Vector3& world) const { return WorldToPixels(GetView(), world); }
Vector3 Camera::ToWorld(const Vector2& pixels) const { return PixelsToWorld(GetView(), pixels); }

void Camera::CollectActive(std::vector<Ref<Camera>>& active) {
    const auto isBefore = [](const Ref<Camera>& a, const Ref<Camera>& b) {
        const bool isTextureA = static_cast<bool>(a->target), isTextureB = static_cast<bool>(b->target);
        return isTextureA != isTextureB ? isTextureA : a->order < b->order;
    };
    // Inserting behind all that are not greater keeps cameras of equal order in the order of the
    // list.
    for (Camera* camera : all)
        if (camera->IsActiveAndEnabled())
            active.insert(std::upper_bound(active.begin(), active.end(), Ref<Camera>(camera), isBefore), camera);
}

Ref<Camera> Camera::Main() {
    Camera* main = nullptr;
    // With >= the later of two equal orders wins, which is also the one that CollectActive puts
    // last and so draws on top.
    for (Camera* camera : all)
        if (camera->IsActiveAndEnabled() && !camera->target && (!main || camera->order >= main->order)) main = camera;
    return main;
}

View Camera::MainView() {
    if (const auto main = Main()) return main->GetView();
    View view;
    view.background = Color{0, 0, 0, 1};
    view.size = Screen::CanvasSize();
    return view;
}
