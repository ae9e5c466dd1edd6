#pragma once

#include <string>

#include "engine/scene/Component.h"

class RectTransform;

// A named node of the scene tree. It owns its components and children; everybody else holds a Ref.
class SceneObject : public Object {
    DESCRIBED(SceneObject, Object)

public:
    // Active, the last child of its parent, or a root when there is none.
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr, bool isActive = true);
    ~SceneObject() override;

    std::string name;
    int layer = 0;

    // Active state: its own flag, and that of all its parents.
    bool IsActiveSelf() const { return isActiveSelf; }
    bool IsActiveInHierarchy() const { return isActive; }
    void SetActive(bool active);

    // The tree.
    Ref<SceneObject> Parent() const;
    void SetParent(SceneObject* parent, bool keepsPlace = true);  // keepsPlace: stays where it is in the world
    int ChildCount() const { return static_cast<int>(children.size()); }
    SceneObject& Child(int index) const { return *children.at(index); }
    int SiblingIndex() const;
    void SetSiblingIndex(int index);               // clamped
    bool IsBelow(const SceneObject& other) const;  // or the same
    // Its place in a walk over the whole tree, parents first. `last` is that of the last object below it.
    struct TreePlace {
        int first = 0, last = 0;
    };
    const TreePlace& PlaceInTree() const;
    Ref<SceneObject> Find(std::string_view path) const;  // a direct child, or "child/grandchild"
    static Ref<SceneObject> FindRoot(std::string_view name);
    static SceneObject& Root();  // the unnamed parent of all roots, for walks over everything
    // Counts every object and component that came, left, changed places, was shown or hidden, so that lists
    // made from the tree know when they are out of date.
    static inline unsigned treeChanges = 0;
    void ReportToParent() const;  // that it came, left, changed places, was shown, hidden or resized

    // Survives Loop::ChangeScene, which destroys all other roots.
    bool survivesScenes = false;

    // Components.
    template <class T>
    T& AddComponent() {
        static_assert(std::is_same_v<typename T::Self, T>, "DESCRIBED is missing: its hooks would not be called");
        return static_cast<T&>(AddComponent(std::make_unique<T>()));
    }
    Component& AddComponent(const ClassInfo& type);
    Component& AddComponent(std::unique_ptr<Component> component);  // wakes it at once when active
    template <class T>
    Ref<T> GetComponent() const {
        for (const auto& component : components)
            if (auto* found = dynamic_cast<T*>(component.get())) return found;
        return {};
    }
    const std::vector<std::unique_ptr<Component>>& Components() const { return components; }
    // Depth first, itself included, in the order of the tree. Active objects only, unless asked otherwise.
    template <class T>
    Ref<T> GetComponentInChildren(bool withInactive = false) const {
        std::vector<Ref<T>> found;
        Collect(found, withInactive, true);
        return found.empty() ? Ref<T>() : found.front();
    }
    template <class T>
    std::vector<Ref<T>> GetComponentsInChildren(bool withInactive = false) const {
        std::vector<Ref<T>> found;
        Collect(found, withInactive, false);
        return found;
    }
    template <class T>
    Ref<T> GetComponentInParent() const {  // its own first
        for (const SceneObject* at = this; at; at = at->parent)
            if (auto found = at->GetComponent<T>()) return found;
        return {};
    }

    Transform& transform() const { return *ownTransform; }
    // Turns its transform into a rectangle of the interface, which keeps its place.
    RectTransform& MakeRect();
    RectTransform* FindRect() const { return ownRect; }  // null when it is none

    // At the end of the frame: it goes on living until then.
    void Destroy();
    bool IsDestroying() const { return isDestroying; }
    // Hooks run and references end inside this call; the memory is freed at the end of the frame.
    void DestroyNow();

private:
    friend class Component;
    friend class Loop;
    SceneObject() = default;
    void Refresh(bool isParentActive);
    template <class Need, class Call>
    void CallChildren(Need needs, Call call);
    void Wake(Component& component);
    void Enable(Component& component);
    void Disable(Component& component);
    void Close(Component& component);
    void End(Component& component);
    void EndAll();
    std::unique_ptr<SceneObject> TakeFromParent();
    int Number(int first);
    template <class T>
    void Collect(std::vector<Ref<T>>& found, bool withInactive, bool onlyFirst) const {
        if (!withInactive && !isActive) return;
        for (const auto& component : components) {
            if (auto* match = dynamic_cast<T*>(component.get())) found.push_back(match);
            if (onlyFirst && !found.empty()) return;
        }
        for (const auto& child : children) {
            child->Collect(found, withInactive, onlyFirst);
            if (onlyFirst && !found.empty()) return;
        }
    }

    SceneObject* parent = nullptr;
    std::vector<std::unique_ptr<SceneObject>> children;
    std::vector<std::unique_ptr<Component>> components;
    Transform* ownTransform = nullptr;
    RectTransform* ownRect = nullptr;  // the same, when it is one
    bool isActiveSelf = true, isActive = false, isDestroying = false;
    bool hasEnded = false;  // its last hooks have run or are running

    static inline unsigned numberedAt = ~0u;  // the treeChanges that the places in the tree know
    TreePlace placeInTree;
};

template <class T>
Ref<T> Component::GetComponent() const {
    return object->GetComponent<T>();
}
