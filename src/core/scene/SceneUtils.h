#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"

// Searches and changes the tree of scene objects. Inactive objects are found too, unless the name says Active.
namespace GameUtils {

// Search --------------------------------------------------------------------------------------------------

// The last direct child of that name; without one, the first below, depth first.
Ref<SceneObject> FindChildRecursive(const SceneObject& parent, std::string_view childName);
Ref<SceneObject> FindChildTransform(const SceneObject& parent, std::string_view name);  // the first direct child

// The same for a child that has such a component, except that the first direct child counts.
template <class T>
Ref<T> FindChildRecursiveNameAndType(const SceneObject& parent, std::string_view childName) {
    Ref<T> below;
    for (int i = 0; i < parent.ChildCount(); ++i) {
        const SceneObject& child = parent.Child(i);
        if (child.name == childName)
            if (const auto found = child.GetComponent<T>()) return found;
        if (!below) below = FindChildRecursiveNameAndType<T>(child, childName);
    }
    return below;
}

// Components below an object, parents before their children; its own don't count.
template <class T>
Ref<T> FindChildTypeRecursive(const SceneObject& parent) {
    for (int i = 0; i < parent.ChildCount(); ++i)
        if (const auto found = parent.Child(i).GetComponentInChildren<T>(true)) return found;
    return {};
}
template <class T>
std::vector<Ref<T>>& FindChildTypeRecursive(const SceneObject& parent, std::vector<Ref<T>>& list) {
    for (int i = 0; i < parent.ChildCount(); ++i)
        for (const auto& found : parent.Child(i).GetComponentsInChildren<T>(true)) list.push_back(found);
    return list;
}
// Its own too, but only those that are active.
template <class T>
std::vector<Ref<T>>& FindChildTypeRecursiveActive(const SceneObject& parent, std::vector<Ref<T>>& list) {
    for (const auto& found : parent.GetComponentsInChildren<T>()) list.push_back(found);
    return list;
}
template <class T>
Ref<T> GetComponentInSelfOrChild(const SceneObject& object) {  // of the children only active ones
    const auto own = object.GetComponent<T>();
    return own ? own : object.GetComponentInChildren<T>();
}
template <class T>
Ref<T> FindParentType(const SceneObject& self) {  // its own first
    return self.GetComponentInParent<T>();
}

// Calls with the object and with all below it, parents first.
template <class Callback>
void TraverseTransform(SceneObject& root, Callback&& callback) {
    callback(root);
    for (int i = 0; i < root.ChildCount(); ++i) TraverseTransform(root.Child(i), callback);
}

// Calls with every component of that class on the object, which may be inactive itself, and on its active
// descendants.
template <class T, class Callback>
void ForEachActive(SceneObject& object, Callback&& callback) {
    for (size_t i = 0; i < object.Components().size(); ++i)
        if (auto* match = dynamic_cast<T*>(object.Components()[i].get())) callback(*match);
    for (int i = 0; i < object.ChildCount(); ++i)
        if (object.Child(i).IsActiveSelf()) ForEachActive<T>(object.Child(i), callback);
}

// Negative when A comes before B in a walk over the tree, parents first. For siblings it is their distance.
int CompareHierarchy(const SceneObject& a, const SceneObject& b);
void GetParents(const SceneObject& object, std::vector<Ref<SceneObject>>& parents);  // the nearest first

// Components and templates --------------------------------------------------------------------------------

template <class T>
bool GetOrAddComponent(SceneObject& object, Ref<T>& component) {  // true when it had to be added
    component = object.GetComponent<T>();
    if (component) return false;
    component = &object.AddComponent<T>();
    return true;
}
template <class T>
T& GetOrAddComponent(SceneObject& object) {
    Ref<T> component;
    GetOrAddComponent(object, component);
    return *component;
}

Ref<SceneObject> LoadTemplateSync(std::string_view path, SceneObject* parent);  // none when it is missing
template <class T>
Ref<T> LoadTemplateSync(std::string_view path, SceneObject* parent) {
    const auto made = LoadTemplateSync(path, parent);
    return made ? made->GetComponent<T>() : Ref<T>();
}

// One more of what a template holds once: beside it, and shown.
SceneObject& AddCopy(SceneObject& original);
template <class T>
Ref<T> AddCopy(const Ref<T>& original) {
    return AddCopy(original->sceneObject()).template GetComponent<T>();
}

void SetNameInEditor(Ref<SceneObject> target, std::string name);
void SetNameInEditor(Ref<Component> target, std::string name);

// Changes to the tree -------------------------------------------------------------------------------------

void RemoveAllChildren(Ref<SceneObject> parent);  // at the end of the frame
void RemoveAllChildrenImmediate(Ref<SceneObject> parent);
void HideIncludeChild(Ref<SceneObject> parent);  // each direct child, then itself
inline void SetVisible(SceneObject& object, bool isVisible) { object.SetActive(isVisible); }

void SetLayerRecursive(SceneObject& parent, int layer);
// Of its renderers and those of its active descendants.
void SetRenderLayerAndOrder(SceneObject& object, std::string_view layer, int order);
void DisableRaycastTargetRecursive(SceneObject& root);  // touches pass through all but buttons

}  // namespace GameUtils
