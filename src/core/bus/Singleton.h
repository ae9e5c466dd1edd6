#pragma once

#include <memory>

#include "core/bus/NComponentBase.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "engine/scene/SceneObject.h"

// A component that exists once, made at first use on a scene object of its own. Once one has been destroyed
// there is none for the rest of the process: callers that may run that late test for it.
template <class T>
class Singleton : public NComponentBase {
public:
    static Ref<T> Instance() {
        if (!instance && !isDestroyed) SceneObject::Create(TypeName<T>()).template AddComponent<T>();
        return isDestroyed ? Ref<T>() : Ref<T>(static_cast<T*>(instance.Get()));
    }

protected:
    // Also registers one that a scene holds or that somebody adds; the newest wins.
    Singleton() {
        if (instance) LogError("Singleton {0} duplicated", TypeName<T>());
        instance = this;
        ProcessState::OnReset([] { instance = {}, isDestroyed = false; });
    }
    void OnDestroyed() override { isDestroyed = true; }

private:
    static inline Ref<Singleton> instance;  // not yet a T while it is being constructed
    static inline bool isDestroyed = false;
};

// A plain object that exists once, made at first use.
template <class T>
class SingletonNew {
public:
    static T& Instance() {
        CreateInstance();
        return *instance;
    }
    static T& GetInstance() { return Instance(); }
    static void CreateInstance() {
        if (instance) return;
        instance = std::make_unique<T>();
        ProcessState::OnReset(DestroyInstance);
        instance->Init();
    }
    static void DestroyInstance() {
        if (!instance) return;
        instance->UnInit();
        instance.reset();
    }
    static bool HasInstance() { return instance != nullptr; }

    virtual ~SingletonNew() = default;
    virtual void Init() {}
    virtual void UnInit() {}

private:
    static inline std::unique_ptr<T> instance;
};
