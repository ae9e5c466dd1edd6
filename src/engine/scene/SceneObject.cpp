#include "engine/scene/SceneObject.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Transform.h"

DESCRIBE(Component) {}
DESCRIBE(SceneObject) {}

Transform& Component::transform() const { return object->transform(); }

void Component::SetEnabled(bool enabled) {
    if (enabled == isEnabled) return;
    isEnabled = enabled;
    if (!object) return;
    if (enabled)
        object->WakeAndEnable();
    else
        object->Disable(*this);
}

void Component::Destroy() {
    if (std::exchange(isDestroying, true)) return;
    Loop::destroyedComponents.push_back(this);
}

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
    const bool active = isActiveSelf && isParentActive;
    if (active == isActive) return;
    isActive = active;
    const Ref<SceneObject> self = this;  // a hook may destroy it
    if (active)
        WakeAndEnable();
    else
        for (size_t i = 0; i < components.size(); ++i) {
            Disable(*components[i]);
            if (!self) return;
            Routines::StopAll(*components[i]);
        }
    for (size_t i = 0; self && i < children.size() && isActive == active; ++i) children[i]->Refresh(active);
}

void SceneObject::WakeAndEnable() {
    const Ref<SceneObject> self = this;
    for (size_t i = 0; self && isActive && i < components.size(); ++i) {
        Component& component = *components[i];
        if (!component.hasWoken) {
            component.hasWoken = true;
            Guarded(component.ClassName(), [&] { component.OnWake(); });
        }
    }
    for (size_t i = 0; self && isActive && i < components.size(); ++i) {
        Component& component = *components[i];
        if (!component.hasWoken || !component.isEnabled || component.isHooked) continue;
        component.isHooked = true;
        Loop::Hook(component);
        Guarded(component.ClassName(), [&] { component.OnEnabled(); });
    }
}

void SceneObject::Disable(Component& component) {
    if (!component.isHooked) return;
    component.isHooked = false;
    Loop::Unhook(component);
    Guarded(component.ClassName(), [&] { component.OnDisabled(); });
}

// The tree ----------------------------------------------------------------------------------------------

Ref<SceneObject> SceneObject::Parent() const { return parent == &Root() ? nullptr : parent; }

void SceneObject::ReportToParent() const {
    if (parent && parent->ownTransform) parent->ownTransform->OnChildrenChanged();
}

std::unique_ptr<SceneObject> SceneObject::TakeFromParent() {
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
    if (newParent == parent) return;
    if (newParent->IsBelow(*this)) throw std::logic_error("\"" + name + "\" cannot move below itself");
    const Matrix place = transform().ToWorld();
    newParent->children.push_back(TakeFromParent());
    parent = newParent;
    transform().MarkMoved();
    ReportToParent();
    if (keepsPlace) {
        const auto above = transform().Parent();
        const Matrix local = above ? above->ToWorld().Inverse() * place : place;
        transform().SetLocalScale({local.right.Length(), local.up.Length(), local.forward.Length()});
        transform().SetAngle(std::atan2(local.right.y, local.right.x) * 180 / pi);
        transform().SetPosition(place.origin);
    }
    Refresh(parent->isActive);
}

int SceneObject::SiblingIndex() const {
    const auto& siblings = parent->children;
    return static_cast<int>(
        std::find_if(siblings.begin(), siblings.end(), [this](const auto& s) { return s.get() == this; }) -
        siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    auto& siblings = parent->children;
    auto self = TakeFromParent();
    siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), std::move(self));
}

const SceneObject::TreePlace& SceneObject::PlaceInTree() const {
    if (numberedAt != treeChanges) Root().Number(0);
    numberedAt = treeChanges;
    return placeInTree;
}

int SceneObject::Number(int first) {
    placeInTree.first = placeInTree.last = first;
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
            if (const auto found = child->Find(path.substr(slash + 1))) return found;
        }
    return {};
}

Ref<SceneObject> SceneObject::FindRoot(std::string_view name) { return Root().Find(name); }

// Components --------------------------------------------------------------------------------------------

Component& SceneObject::AddComponent(std::unique_ptr<Component> added) {
    Component& component = *added;
    component.object = this;
    components.push_back(std::move(added));
    ++treeChanges;
    component.OnAdded();
    if (isActive) WakeAndEnable();
    return component;
}

Component& SceneObject::AddComponent(const ClassInfo& type) {
    auto made = type.make ? type.make() : nullptr;
    auto* component = dynamic_cast<Component*>(made.get());
    if (!component) throw std::logic_error(std::string(type.name) + " cannot be added to an object");
    made.release();
    return AddComponent(std::unique_ptr<Component>(component));
}

RectTransform& SceneObject::MakeRect() {
    if (ownRect) return *ownRect;
    auto made = std::make_unique<RectTransform>();
    RectTransform& rect = *made;
    rect.object = this;
    rect.hasWoken = rect.hasStarted = true;
    rect.isHooked = isActive;
    rect.scale = ownTransform->scale;
    rect.rotation = ownTransform->rotation;
    const Vector3 place = ownTransform->position;
    ownTransform->EndReferences();
    Loop::graveyard.push_back(std::move(components[0]));
    components[0] = std::move(made);
    ownTransform = ownRect = &rect;
    if (place != Vector3{}) rect.SetLocalPosition(place);  // one that was never placed lies in its parent's middle
    for (const auto& child : children) child->transform().MarkMoved();
    return rect;
}

// The end -----------------------------------------------------------------------------------------------

void SceneObject::Destroy() {
    if (std::exchange(isDestroying, true)) return;
    Loop::destroyedObjects.push_back(this);
}

// One component, which leaves an object that stays.
void SceneObject::End(Component& component) {
    Disable(component);
    Routines::StopAll(component);
    if (component.hasWoken) Guarded(component.ClassName(), [&] { component.OnDestroyed(); });
    component.EndReferences();
    ++treeChanges;
    const auto at =
        std::find_if(components.begin(), components.end(), [&](const auto& c) { return c.get() == &component; });
    if (at == components.end()) return;
    Loop::graveyard.push_back(std::move(*at));
    components.erase(at);
}

void SceneObject::EndAll() {
    for (size_t i = 0; i < components.size(); ++i)
        if (components[i]->hasWoken && !components[i]->IsGone())
            Guarded(components[i]->ClassName(), [&] { components[i]->OnDestroyed(); });
    for (size_t i = 0; i < children.size(); ++i) children[i]->EndAll();
    for (const auto& component : components) component->EndReferences();
    EndReferences();
}

void SceneObject::DestroyNow() {
    if (IsGone()) return;
    isDestroying = true;
    isActiveSelf = false;
    Refresh(false);
    if (IsGone()) return;  // one of its hooks was quicker
    EndAll();
    Loop::graveyard.push_back(TakeFromParent());
}
