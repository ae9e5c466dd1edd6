#pragma once

#include <string>

#include "engine/base/Math.h"
#include "engine/draw/RenderTexture.h"
#include "engine/scene/SceneObject.h"

class Camera;

// Draws objects of the world into textures, which the interface shows. Each stands before a camera of its own, far
// away from where the game plays.
class RenderTextureManager {
public:
    static constexpr Vector3 DefaultPos{-100000, -100000};
    static constexpr Vector3 OffsetVector3{1000, 1000};  // from one camera to the next
    static constexpr float viewHeight = 640;             // units that a camera sees

    // The texture follows what the object looks like until it is removed. `position` is relative to a point 100 units
    // above the middle of the picture. An object that is there already keeps its texture and its place.
    static RenderTexture& AddRenderObject(SceneObject& target, int width, int height, const Vector3& position,
                                          const Quaternion& rotation = {}, float localScale = 1);
    static void RemoveRenderObject(Ref<SceneObject> target);  // destroys it, with its texture

    static Ref<Camera> GetRenderCameraByTarget(const SceneObject& target);
    static RenderTexture& GetRenderTexture(int width, int height);
    static Camera& GetRTCamera(RenderTexture& texture, const Vector3& pos, std::string name);
    static void AddChildWithOriginTransform(Ref<SceneObject> parent, Ref<SceneObject> child);  // stays where it is
};
