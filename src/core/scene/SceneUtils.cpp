/*
 * Searches and changes the tree of scene objects. The searches go through children by index and
 * return an empty reference when nothing fits. Functions that destroy or hide children work on a
 * copy of the list, made by Children, so that changes to the tree can't shift it under the loop.
 * The setters for layers, sorting and touches only supply a callback to the walking templates of
 * the header.
 */
#include "core/scene/SceneUtils.h"

#include "engine/draw/Renderer.h"
#include "engine/template/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"

namespace GameUtils {

// Search --------------------------------------------------------------------------------------------------

Ref<SceneObject> FindChildRecursive(const SceneObject& parent, std::string_view childName) {
    // There is no early return, because a later direct child may still replace what was found.
    // With the children a (which holds a b), b and b, a search for "b" first finds the one inside
    // a, then the second child, and returns the third. A subtree is searched only while nothing
    // has been found.
    Ref<SceneObject> found;
    for (int i = 0; i < parent.ChildCount(); ++i) {
        SceneObject& child = parent.Child(i);
        if (child.name == childName)
            found = &child;
        else if (!found)
            found = FindChildRecursive(child, childName);
    }
    return found;
}

Ref<SceneObject> FindChildTransform(const SceneObject& parent, std::string_view name) {
    for (int i = 0; i < parent.ChildCount(); ++i)
        if (parent.Child(i).name == name) return &parent.Child(i);
    return {};
}

int CompareHierarchy(const SceneObject& a, const SceneObject& b) {
    const auto chain = [](const SceneObject& from) {  // itself and its parents, the root first
        std::vector<const SceneObject*> objects;
        for (const SceneObject* at = &from; at; at = at->Parent().Get()) objects.insert(objects.begin(), at);
        return objects;
    };
    const auto pathA = chain(a), pathB = chain(b);
    size_t common = 0;
    while (common < pathA.size() && common < pathB.size() && pathA[common] == pathB[common]) ++common;
    // The paths start at the root, so an ancestor's path is the beginning of its descendant's, and
    // the shorter one comes first: root against root/x/p gives 1 - 3 = -2. An object compared with
    // itself gives 0.
    if (common == pathA.size() || common == pathB.size())  // one is above the other
        return static_cast<int>(pathA.size()) - static_cast<int>(pathB.size());
    // The first objects that differ are siblings, and their order decides for all below them. For
    // root/x/p and root/y, with x at index 0 and y at index 3, the result is 0 - 3 = -3.
    return pathA[common]->SiblingIndex() - pathB[common]->SiblingIndex();
}

void GetParents(const SceneObject& object, std::vector<Ref<SceneObject>>& parents) {
    for (auto parent = object.Parent(); parent; parent = parent->Parent()) parents.push_back(parent);
}

// Components and templates --------------------------------------------------------------------------------

Ref<SceneObject> LoadTemplateSync(std::string_view path, SceneObject* parent) {
    return Template::Instantiate(path, parent);
}

SceneObject& AddCopy(SceneObject& original) {
    SceneObject& copy = Template::Copy(original, original.Parent().Get());
    // Only the copy is switched on, so an inactive original can serve as a hidden pattern.
    copy.SetActive(true);
    return copy;
}

void SetNameInEditor(Ref<SceneObject> target, std::string name) {
    if (target) target->name = std::move(name);
}
void SetNameInEditor(Ref<Component> target, std::string name) {
    if (target) target->sceneObject().name = std::move(name);
}

// Changes to the tree -------------------------------------------------------------------------------------

static std::vector<Ref<SceneObject>> Children(const Ref<SceneObject>& parent) {
    // References rather than plain pointers, so that callers can tell when an object has ended
    // since the list was made. A missing parent gives an empty list.
    std::vector<Ref<SceneObject>> children;
    for (int i = 0; parent && i < parent->ChildCount(); ++i) children.push_back(&parent->Child(i));
    return children;
}

void RemoveAllChildren(Ref<SceneObject> parent) {
    for (const auto& child : Children(parent))
        if (child) child->Destroy();  // it may be ending already
}
void RemoveAllChildrenImmediate(Ref<SceneObject> parent) {
    for (const auto& child : Children(parent))
        if (child) child->DestroyNow();  // the end of one may take others along
}
// The children are switched off themselves, so showing the parent again does not bring them back.
void HideIncludeChild(Ref<SceneObject> parent) {
    for (const auto& child : Children(parent))
        if (child) child->SetActive(false);
    if (parent) parent->SetActive(false);
}

void SetLayerRecursive(SceneObject& parent, int layer) {
    TraverseTransform(parent, [layer](SceneObject& object) { object.layer = layer; });
}

void SetRenderLayerAndOrder(SceneObject& object, std::string_view layer, int order) {
    ForEachActive<Renderer>(object, [=](Renderer& renderer) {
        // A canvas keeps its own layer and order, but the walk still goes on to the renderers
        // below it.
        if (renderer.IsCanvas()) return;
        renderer.SetSortingLayer(layer);
        renderer.sortingOrder = order;
    });
}

void DisableRaycastTargetRecursive(SceneObject& root) {
    TraverseTransform(root, [](SceneObject& object) {
        const auto graphic = object.GetComponent<Graphic>();
        // A graphic on the same object as a button keeps taking touches, since the button needs
        // them to be pressed. Graphics on objects below a button, such as its label, are switched
        // off like the others.
        if (graphic && !object.GetComponent<Button>()) graphic->takesTouches = false;
    });
}

}  // namespace GameUtils
