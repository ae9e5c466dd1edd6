#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"

// Objects that are used again instead of being made anew. Each object is returned once; a pool does not check.

// Hands out first what was returned first, and keeps at most so many.
template <class T>
class EasyPool {
public:
    EasyPool(int poolSize, std::function<T()> creator, std::function<void(T&)> cleanner,
             std::function<void(T&)> destoryer)  // poolSize below 1: no limit
        : size(poolSize < 1 ? 0x7FFFFFFF : poolSize),
          creator(std::move(creator)),
          cleanner(std::move(cleanner)),
          destoryer(std::move(destoryer)) {}

    T Pop() {
        if (pool.empty()) return creator();
        T instance = std::move(pool.front());
        pool.pop_front();
        return instance;
    }
    void Push(T instance) {
        cleanner(instance);
        if (static_cast<int>(pool.size()) < size)
            pool.push_back(std::move(instance));
        else
            destoryer(instance);
    }
    void Push(std::vector<T> instances) {
        for (T& instance : instances) Push(std::move(instance));
    }

private:
    std::deque<T> pool;
    int size;
    std::function<T()> creator;
    std::function<void(T&)> cleanner;   // readies a returned instance for its next use
    std::function<void(T&)> destoryer;  // disposes of one that has no room
};

// Hands out its objects one after the other, and takes them all back at once.
template <class T>
class ObjPoolUniform {
public:
    using Action = std::function<void(T&)>;

    // `resetAction` runs when an object is handed out again, `initAction` when it is new.
    explicit ObjPoolUniform(int initSize = 0, Action resetAction = {}, Action initAction = {})
        : resetAction(std::move(resetAction)), initAction(std::move(initAction)) {
        objects.reserve(initSize);
    }

    std::shared_ptr<T> New() {
        const bool isNew = nextIndex >= objects.size();
        if (isNew) objects.push_back(std::make_shared<T>());
        const auto object = isNew ? objects.back() : objects[nextIndex];
        if (const Action& action = isNew ? initAction : resetAction) action(*object);
        ++nextIndex;
        return object;
    }
    void ResetAll() { nextIndex = 0; }
    void Clear() { objects.clear(); }  // until ResetAll, only new ones are handed out

private:
    std::vector<std::shared_ptr<T>> objects;
    std::size_t nextIndex = 0;  // those before it are out
    Action resetAction, initAction;
};

// Objects that return to their blank state by themselves.
class IResetable {
public:
    virtual ~IResetable() = default;
    virtual void Reset() = 0;
};

// Hands out first what was stored last.
template <class T>
requires std::is_base_of_v<IResetable, T>
class NObjPool {
public:
    using Action = std::function<void(T&)>;

    // `resetAction` runs when a stored object is handed out, `initAction` when one is made.
    explicit NObjPool(int initSize = 0, Action resetAction = {}, Action initAction = {})
        : resetAction(std::move(resetAction)), initAction(std::move(initAction)) {
        objects.reserve(initSize);
    }

    void Init(int preCreateCount) {
        for (int i = 0; i < preCreateCount; ++i) Store(Create());
    }
    std::shared_ptr<T> New() {
        if (objects.empty()) return Create();
        const auto object = std::move(objects.back());
        objects.pop_back();
        if (resetAction) resetAction(*object);
        return object;
    }
    void Store(std::shared_ptr<T> object) {
        object->Reset();
        objects.push_back(std::move(object));
    }
    void Clear() { objects.clear(); }

private:
    std::shared_ptr<T> Create() {
        auto object = std::make_shared<T>();
        if (initAction) initAction(*object);
        return object;
    }

    std::vector<std::shared_ptr<T>> objects;
    Action resetAction, initAction;
};

// Copies of one scene object. Those that wait are kept inactive under a parent; those that are out are roots of
// their own.
class NSimpleObjectPool {
public:
    NSimpleObjectPool(SceneObject& parent, SceneObject& prefab) : prefab(&prefab), parent(&parent) {}
    NSimpleObjectPool(const NSimpleObjectPool&) = delete;  // its copies point back at it

    SceneObject& GetObject();
    void ReturnObject(Ref<SceneObject> toReturn);  // destroys what comes from elsewhere

    Ref<SceneObject> prefab;

private:
    Ref<SceneObject> parent;
    std::vector<Ref<SceneObject>> inactiveInstances;
};

// Marks the objects that a pool has made.
class PooledObject : public Component {
    DESCRIBED(PooledObject, Component)

public:
    const NSimpleObjectPool* pool = nullptr;  // only compared: the pool may be gone
};
