/*
 * Gives the resource manager its updates from a scene object that outlives its scene, and frees
 * unused content and spare bytes when the device reports low memory.
 */
#include "resources/NResourceComponent.h"

#include "engine/assets/Content.h"
#include "engine/device/Device.h"
#include "engine/draw/SpareBytes.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "resources/NResourceManagerEx.h"

DESCRIBE(NResourceComponent) {}

void NResourceComponent::Create() {
    auto& object = SceneObject::Create("NResourceComponent");
    // Without this the updates would end with the scene.
    object.survivesScenes = true;
    object.AddComponent<NResourceComponent>();
}

void NResourceComponent::OnWake() {
    Device::onLowMemory.Add(Bind(this, [] {
        LogWarning("Low memory reported...");
        Content::FreeUnused();
        SpareBytes::Free();
    }));
}

void NResourceComponent::OnUpdate() { NResourceManagerEx::Instance().Update(Time::realDelta); }
