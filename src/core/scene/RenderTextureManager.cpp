/*
 * Gives each registered object a numbered place far from the game, with a camera and a texture of
 * its own, and hands out that texture. The list of places is the shared state: a place is free
 * once its target is gone, but its camera and texture stay until the place is used again.
 * AddRenderObject takes the first free place or appends one, so the numbers, and the positions
 * that follow from them, stay low. Cameras and targets hang below one root that survives scene
 * changes; when the root is missing, the list starts afresh.
 */
#include "core/scene/RenderTextureManager.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/scene/Transform.h"

namespace {
struct Place {
    Ref<SceneObject> target;  // missing: the place is free
    Ref<Camera> camera;
};
std::vector<Place> places;
Ref<SceneObject> root;
}  // namespace

// Releases the texture while the camera still leads to it, then destroys the camera's object and
// marks the place as free. A place without a camera, such as one just appended, is only reset.
static void Clear(Place& place) {
    if (place.camera) {
        if (const auto texture = place.camera->target) texture->Release();
        place.camera->sceneObject().DestroyNow();
    }
    place = {};
}

RenderTexture& RenderTextureManager::AddRenderObject(SceneObject& target, int width, int height,
                                                     const Vector3& position, const Quaternion& rotation,
                                                     float localScale) {
    if (!root) {
        root = &SceneObject::Create("RenderTextureManager");
        root->survivesScenes = true;
        places.clear();
    }
    // For a target that has a place, the size, position, rotation and scale of this call are
    // ignored.
    if (const auto camera = GetRenderCameraByTarget(target)) return *camera->target;

    const auto free = std::find_if(places.begin(), places.end(), [](const Place& place) { return !place.target; });
    // When no place is free, this is the old size of the list, which becomes a valid index after
    // the emplace_back. The iterator must not be used after that, since the list may have moved in
    // memory.
    const int number = static_cast<int>(free - places.begin());
    if (free == places.end()) places.emplace_back();
    Clear(places[number]);  // somebody else destroyed what was there

    // Number 2 gets -100000 + 2 * 1000 = -98000 on both axes. Neighbours are 1000 units apart in
    // height, more than the 640 that a camera sees.
    const Vector3 pos = DefaultPos + OffsetVector3 * static_cast<float>(number);
    Camera& camera = GetRTCamera(GetRenderTexture(width, height), pos, "RTCamera" + std::to_string(number));
    places[number] = {&target, &camera};
    target.transform().SetPosition(position + pos + Vector3{0, 100});
    target.transform().SetLocalRotation(rotation);
    target.transform().SetLocalScale(localScale);
    AddChildWithOriginTransform(root, &camera.sceneObject());
    AddChildWithOriginTransform(root, &target);
    return *camera.target;
}

void RenderTextureManager::RemoveRenderObject(Ref<SceneObject> target) {
    const auto place =
        std::find_if(places.begin(), places.end(), [&](const Place& other) { return other.target == target; });
    // A missing target could match a free place, whose target is missing as well, so the target
    // itself is checked too.
    if (!target || place == places.end()) return;
    Clear(*place);
    target->SetActive(false);  // another one may get its place before the frame ends
    target->Destroy();
}

Ref<Camera> RenderTextureManager::GetRenderCameraByTarget(const SceneObject& target) {
    for (const Place& place : places)
        if (place.target == &target) return place.camera;
    return {};
}

RenderTexture& RenderTextureManager::GetRenderTexture(int width, int height) {
    return RenderTexture::Create("RenderTextureManager", width, height);
}

Camera& RenderTextureManager::GetRTCamera(RenderTexture& texture, const Vector3& pos, std::string name) {
    Camera& camera = SceneObject::Create(std::move(name)).AddComponent<Camera>();
    camera.height = viewHeight;
    camera.background = {0, 0, 0, 0};
    camera.target = &texture;
    camera.transform().SetPosition(pos);
    return camera;
}

void RenderTextureManager::AddChildWithOriginTransform(Ref<SceneObject> parent, Ref<SceneObject> child) {
    if (parent && child) child->SetParent(parent.Get());
}
