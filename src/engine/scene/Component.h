#pragma once

#include "engine/base/ClassInfo.h"
#include "engine/scene/Routine.h"

class SceneObject;
class Transform;

// A piece of behaviour on a scene object. The engine calls its hooks; an error in one is logged and ends
// only that call. Game code runs in OnDestroyed, never in a destructor.
class Component : public Object {
    DESCRIBED(Component, Object)

public:
    SceneObject& sceneObject() const { return *object; }
    Transform& transform() const;

    bool IsEnabled() const { return isEnabled; }
    void SetEnabled(bool enabled);
    bool IsActiveAndEnabled() const { return isHooked; }

    template <class T>
    Ref<T> GetComponent() const;

    RoutineHandle StartRoutine(Routine routine) { return Routines::Start(*this, std::move(routine)); }
    void StopAllRoutines() { Routines::StopAll(*this); }

    // At the end of the frame: hooks run and references end only then.
    void Destroy();
    bool IsDestroying() const { return isDestroying; }
    // Made by code that makes it anew on a copy of the object, as timers and bus listeners are.
    virtual bool IsRunTimeOnly() const { return false; }
    virtual void OnFieldsSet() {}  // a template filled its fields, or they were copied from another's

    // Which of the hooks below a class overrides, so that only those are called.
    struct Hooks {
        enum { Start = 1, FixedUpdate = 2, Update = 4, LateUpdate = 8 };
        template <class... Methods>
        static constexpr unsigned Mask(Methods...) {
            unsigned mask = 0, bit = 1;
            ((mask |= std::is_same_v<Methods, void (Component::*)()> ? 0 : bit, bit <<= 1), ...);
            return mask;
        }
    };

protected:
    virtual void OnAdded() {}        // for widgets: it joined its object, also an inactive one
    virtual void OnWake() {}         // once, when first active, inside the call that adds or activates it
    virtual void OnEnabled() {}      // each time it becomes active and enabled
    virtual void OnStart() {}        // once, before its first step or frame
    virtual void OnFixedUpdate() {}  // each fixed step
    virtual void OnUpdate() {}       // each frame
    virtual void OnLateUpdate() {}   // each frame, after all updates, tweens and clips
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}                            // once, if it ever woke
    virtual void OnPause(bool isPaused) { (void)isPaused; }  // the app goes to the background or comes back
    virtual void OnQuit() {}

private:
    friend class SceneObject;
    friend class Loop;
    friend class Routines;
    SceneObject* object = nullptr;
    bool isEnabled = true, hasWoken = false, hasStarted = false;
    bool isHooked = false;  // active and enabled: OnEnabled ran and OnDisabled did not yet
    bool isDestroying = false, hostsRoutines = false;
    bool hasEnded = false;  // its last hooks have run or are running

    int places[3] = {-1, -1, -1};  // in the loop's lists of fixed, frame and late updates
};
