#pragma once

#include <functional>
#include <string>

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Pointers.h"

// What components of templates pass on as it happens.

// A finger on an object with an NViewEventHandler.
struct ViewInputEvent : NGameEventBase<ViewInputEvent> {
    NESTED_ENUM(EventType, PointerDown, PointerUp, PointerClick, BeginDrag, Drag)
    EventType eventType = EventType::PointerDown;
    Ref<SceneObject> trigger;
    PointerEvent data;
};

// A clip has reached a mark.
struct AniEvent : NGameEventBase<AniEvent> {
    int valueInt = 0;
    float valueFloat = 0;
    std::string valueString;
    Ref<Object> valueObj;
};

// The camera of a scene.
struct CameraControlEnable : NGameEventBase<CameraControlEnable> {
    bool enable = false;
};
struct CameraSetState : NGameEventBase<CameraSetState> {
    NESTED_ENUM(OPType, Reset, LookAt)
    OPType opType = OPType::Reset;
    Vector3 pos, forward;
    float distance = 0, duration = 0;
    std::function<void()> callback;
};
struct SceneTargetMove : NGameEventBase<SceneTargetMove> {
    NESTED_ENUM(MoveAction, START, MOVED, END)
    MoveAction action = MoveAction::START;
};
