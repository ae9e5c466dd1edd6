/*
 * Keeps the tree in which objects own their children and components, below a root that Parent
 * doesn't reveal. Active state flows down through Refresh, which wakes, enables and disables
 * components and hands them to Loop. Hooks run in the midst of these walks and may switch, move or
 * end objects, so the walks go by index and look again after each call. Ending runs the last
 * hooks, then cuts the references, and leaves the memory to Loop's graveyard, so that code still
 * on the stack doesn't lose its object.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Rest.h"
#include "engine/scene/Transform.h"

DESCRIBE(SceneObject) {}

SceneObject::~SceneObject() = default;

SceneObject& SceneObject::Root() {
    static SceneObject* root = [] {
        auto* made = new SceneObject;  // never destroyed: objects may outlive static data
        made->isActive = true;
        return made;
    }();
    return *root;
}

SceneObject& SceneObject::Create(std::string name, SceneObject* parent, bool isActive) {
    if (!parent) parent = &Root();
    auto* made = new SceneObject;
    parent->children.emplace_back(made);
    made->parent = parent;
    made->name = std::move(name);
    made->isActiveSelf = isActive;
    made->isActive = isActive && parent->isActive;
    // The transform has to be the first component, since MakeRect replaces the one at index 0.
    // Parent and active state are set before, because adding it may already run hooks.
    made->ownTransform = &made->AddComponent<Transform>();
    made->ReportToParent();
    return *made;
}

// Active state ------------------------------------------------------------------------------------------

void SceneObject::SetActive(bool active) {
    if (active == isActiveSelf) return;
    isActiveSelf = active;
    ++treeChanges;
    ReportToParent();
    Refresh(!parent || parent->isActive);
}

void SceneObject::Refresh(bool isParentActive) {
    const bool active = isActiveSelf && isParentActive && !hasEnded;
    if (active == isActive) return;
    // Set before the hooks, so that they see the new state and a nested Refresh can tell whether
    // anything is left to do.
    isActive = active;
    const auto goesOn = [this, active] { return isActive == active && !hasEnded; };  // a hook may switch or destroy it
    // All components wake before the first is enabled, so OnEnabled can count on its neighbours
    // having woken.
    for (size_t i = 0; active && goesOn() && i < components.size(); ++i) Wake(*components[i]);
    for (size_t i = 0; goesOn() && i < components.size(); ++i) {
        if (active) {
            Enable(*components[i]);
        } else {
            // Routines stop before OnDisabled runs. Those of a resting object stay, and Resume
            // holds their remaining time.
            if (!IsResting(*this)) Routines::StopAll(*components[i]);
            Disable(*components[i]);
        }
    }
    CallChildren(
        [&](SceneObject& child) {
            // Children that already have the state they should have are passed over; this is also
            // what lets CallChildren come to an end.
            return goesOn() && !child.hasEnded && child.isActive != (active && child.isActiveSelf);
        },
        [&](SceneObject& child) { child.Refresh(active); });
}

// Until no child needs the call any more: it may move, add and end children.
template <class Need, class Call>
void SceneObject::CallChildren(Need needs, Call call) {
    // If the call on the first of A, B, C takes A out, index 1 holds C and B is missed; the next
    // pass finds it. The call must make needs false for its child, or the passes never end.
    for (bool isDone = false; !isDone;) {
        isDone = true;
        for (size_t i = 0; i < children.size(); ++i) {
            if (!needs(*children[i])) continue;
            isDone = false;
            call(*children[i]);
        }
    }
}

void SceneObject::Wake(Component& component) {
    // Marked before the call, so that OnWake runs once even if it switches its own object off and
    // on.
    if (!std::exchange(component.hasWoken, true)) Guarded(component.ClassName(), [&] { component.OnWake(); });
}

void SceneObject::Enable(Component& component) {
    // Adding a component and a Refresh may both get here for the same one; isHooked lets the first
    // win.
    if (!isActive || !component.hasWoken || !component.isEnabled || component.isHooked || component.hasEnded) return;
    component.isHooked = true;
    Loop::Hook(component);
    Guarded(component.ClassName(), [&] { component.OnEnabled(); });
}

void SceneObject::Disable(Component& component) {
    if (!component.isHooked) return;
    // Lowered before the hook, so that an OnDisabled which leads back here doesn't run again.
    component.isHooked = false;
    Loop::Unhook(component);
    Guarded(component.ClassName(), [&] { component.OnDisabled(); });
}

// The tree ----------------------------------------------------------------------------------------------

Ref<SceneObject> SceneObject::Parent() const { return parent == &Root() ? nullptr : parent; }

void SceneObject::ReportToParent() const {
    // The root is made without a transform, so top objects report to nobody.
    if (parent && parent->ownTransform) parent->ownTransform->OnChildrenChanged();
}

std::unique_ptr<SceneObject> SceneObject::TakeFromParent() {
    // Makes the numbers of PlaceInTree stale. The parent pointer stays as it was; SetParent
    // replaces it afterwards.
    ++treeChanges;
    ReportToParent();
    auto& siblings = parent->children;
    const auto at = siblings.begin() + SiblingIndex();
    auto self = std::move(*at);
    siblings.erase(at);
    return self;
}

void SceneObject::SetParent(SceneObject* newParent, bool keepsPlace) {
    if (!newParent) newParent = &Root();
    if (newParent == parent || hasEnded) return;
    // IsBelow counts the object itself, so making it its own parent throws too.
    if (newParent->IsBelow(*this)) throw std::logic_error("\"" + name + "\" cannot move below itself");
    const Matrix place = keepsPlace ? transform().ToWorld() : Matrix{};  // asking would lay it out where it was
    newParent->children.push_back(TakeFromParent());
    parent = newParent;
    transform().MarkMoved();
    if (keepsPlace) {
        const auto above = transform().Parent();
        const Matrix local = above ? above->ToWorld().Inverse() * place : place;
        // The sign of the cross product of both axes. With right (-1, 0) and up (0, 1) it is
        // negative, giving a scale of -1 and an angle of 0, where the angle alone would have read
        // 180.
        const float side = local.right.x * local.up.y < local.right.y * local.up.x ? -1.0f : 1.0f;  // -1: mirrored
        transform().SetLocalScale({local.right.Length() * side, local.up.Length(), local.forward.Length()});
        transform().SetAngle(std::atan2(local.right.y * side, local.right.x * side) * 180 / pi);
        transform().SetPosition(place.origin);
    }
    ReportToParent();  // a layout there has the last word
    // Hooks run only now, when the object lies in its final place. Below a parent that is gone it
    // ends as well.
    Refresh(parent->isActive);
    if (parent->IsGone()) EndAll();
}

int SceneObject::SiblingIndex() const {
    const auto& siblings = parent->children;
    return static_cast<int>(
        std::find_if(siblings.begin(), siblings.end(), [this](const auto& s) { return s.get() == this; }) -
        siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    auto& siblings = parent->children;
    index = std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
    if (hasEnded || index == SiblingIndex()) return;
    // It is taken out first, so the index counts in the list without it: moving A of A, B, C to 2
    // leaves B, C and gives B, C, A.
    auto self = TakeFromParent();
    siblings.insert(siblings.begin() + index, std::move(self));
}

const SceneObject::TreePlace& SceneObject::PlaceInTree() const {
    // Numbering waits until somebody asks, and then covers the whole tree, so many changes in a
    // row cost one pass.
    if (numberedAt != treeChanges) Root().Number(0);
    numberedAt = treeChanges;
    return placeInTree;
}

int SceneObject::Number(int first) {
    placeInTree.first = placeInTree.last = first;
    // Depth first, so an object's range spans all below it. Numbered from 0, a parent of A, which
    // has one child, and B gets 0 to 3, A 1 to 2, its child 2 and B 3.
    for (const auto& child : children) placeInTree.last = child->Number(placeInTree.last + 1);
    return placeInTree.last;
}

bool SceneObject::IsBelow(const SceneObject& other) const {
    for (const SceneObject* at = this; at; at = at->parent)
        if (at == &other) return true;
    return false;
}

Ref<SceneObject> SceneObject::Find(std::string_view path) const {
    const size_t slash = path.find('/');
    for (const auto& child : children)
        if (child->name == path.substr(0, slash)) {
            if (slash == std::string_view::npos) return child.get();
            // Names may repeat: if "b" isn't below the first "a", the next child named "a" is
            // tried for "a/b".
            if (const auto found = child->Find(path.substr(slash + 1))) return found;
        }
    return {};
}

Ref<SceneObject> SceneObject::FindRoot(std::string_view name) { return Root().Find(name); }

// Components --------------------------------------------------------------------------------------------

Component& SceneObject::AddComponent(std::unique_ptr<Component> added) {
    Component& component = *added;
    component.object = this;
    // In the list before its hooks run, so that they find it on the object.
    components.push_back(std::move(added));
    ++treeChanges;
    component.OnAdded();
    if (isActive) {
        Wake(component);
        Enable(component);
    }
    return component;
}

Component& SceneObject::AddComponent(const ClassInfo& type) {
    auto made = type.make ? type.make() : nullptr;
    auto* component = dynamic_cast<Component*>(made.get());
    if (!component) throw std::logic_error(std::string(type.name) + " cannot be added to an object");
    // Released only after the cast has succeeded; on a throw the made object is still owned and is
    // freed.
    made.release();
    return AddComponent(std::unique_ptr<Component>(component));
}

RectTransform& SceneObject::MakeRect() {
    if (ownRect) return *ownRect;
    auto made = std::make_unique<RectTransform>();
    RectTransform& rect = *made;
    rect.object = this;
    // It takes over in mid-life: marked as woken, started and, if active, hooked, it gets none of
    // those hooks now and enters no list of Loop.
    rect.hasWoken = rect.hasStarted = true;
    rect.isHooked = isActive;
    rect.scale = ownTransform->scale;
    rect.rotation = ownTransform->rotation;
    const Vector3 place = ownTransform->position;
    ownTransform->EndReferences();
    // The old transform moves to the graveyard before its slot is overwritten, which would free it
    // at once under callers that still use it.
    Loop::graveyard.push_back(std::move(components[0]));
    components[0] = std::move(made);
    ownTransform = ownRect = &rect;
    if (place != Vector3{}) rect.SetLocalPosition(place);  // one that was never placed lies in its parent's middle
    for (const auto& child : children) child->transform().MarkMoved();
    ReportToParent();
    return rect;
}

// The end -----------------------------------------------------------------------------------------------

void SceneObject::Destroy() {
    if (std::exchange(isDestroying, true)) return;
    // Only marks it: its hooks and routines go on until DestroyMarked comes to it.
    Loop::destroyedObjects.push_back(this);
    ReportToParent();  // layouts close the gap at once
}

// Its last hooks.
void SceneObject::Close(Component& component) {
    // Set first, so that nothing the last hooks do can enable the component or start a routine on
    // it. OnDestroyed goes only to those that have woken.
    if (std::exchange(component.hasEnded, true)) return;
    Routines::StopAll(component);
    Disable(component);
    if (component.hasWoken) Guarded(component.ClassName(), [&] { component.OnDestroyed(); });
}

// One component, which leaves an object that stays.
void SceneObject::End(Component& component) {
    Close(component);
    component.EndReferences();
    ++treeChanges;
    // Looked up after the hooks, which may have added or removed components and shifted the
    // places.
    const auto at =
        std::find_if(components.begin(), components.end(), [&](const auto& c) { return c.get() == &component; });
    if (at == components.end()) return;
    Loop::graveyard.push_back(std::move(*at));
    components.erase(at);
}

void SceneObject::EndAll() {
    if (std::exchange(hasEnded, true)) return;
    isActive = false;
    for (size_t i = 0; i < components.size(); ++i) Close(*components[i]);
    CallChildren([](SceneObject& child) { return !child.hasEnded; }, [](SceneObject& child) { child.EndAll(); });
    // Cut after the hooks of the whole subtree, so that a child's OnDestroyed can still reach this
    // object and its components through references.
    for (const auto& component : components) component->EndReferences();
    EndReferences();
}

void SceneObject::DestroyNow() {
    if (hasEnded) return;
    isDestroying = true;
    isActiveSelf = false;
    // OnDisabled runs through the whole subtree before EndAll brings the first OnDestroyed.
    Refresh(false);
    if (hasEnded) return;  // one of its hooks was quicker
    EndAll();
    // The subtree goes as one piece, its children still inside; DestroyMarked takes it apart.
    Loop::graveyard.push_back(TakeFromParent());
}
