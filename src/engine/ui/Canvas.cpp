/*
 * Gathers the graphics and renderers below a canvas into a flat list, draws them in order and
 * searches the same list backwards for touches. Collect walks the tree and opens a scope wherever
 * a group, control or mask affects what lies below; the lists are kept until
 * SceneObject::treeChanges moves. Alpha, sinking and greyness are read from the scopes at each
 * drawing, so they may change without a new walk. Canvases with their own sorting are kept apart
 * and merged by CollectInOrder, which both Draw and Hit start from.
 */
#include "engine/ui/Canvas.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Reused.h"
#include "engine/draw/Camera.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/ViewMask.h"
#include "engine/window/Screen.h"

DESCRIBE(Canvas) {
    FIELD(fitsScreen);
    FIELD(takesTouches);
    FIELD(overridesSorting);
}

std::vector<Canvas*>& Canvas::All() {
    static auto& all = *new std::vector<Canvas*>;  // never destroyed: objects may outlive static data
    return all;
}
Canvas::Canvas() { All().push_back(this); }
Canvas::~Canvas() { std::erase(All(), this); }

// Settings and the screen -----------------------------------------------------------------------------------

void Canvas::OnAdded() { Element::Of(sceneObject()).canvas = this; }

void Canvas::SetOverridesSorting(bool overrides) {
    overridesSorting = overrides;
    ++SceneObject::treeChanges;  // the canvas around it sorts anew
}

Ref<Canvas> Canvas::Above(const SceneObject& object) {
    // The search begins with the object itself, so a canvas on it is its own answer.
    for (Ref<const SceneObject> at = &object; at; at = at->Parent())
        if (const Element* element = Element::Find(*at); element && element->canvas) return element->canvas;
    return {};
}

bool Canvas::IsOutermost() const {
    const auto parent = sceneObject().Parent();
    return !parent || !Above(*parent);
}

bool Canvas::IsWithinOther() const {
    // A nested canvas with its own sorting still belongs to the outer one while it is on the
    // default layer; on another layer it is sorted and touched by itself.
    return (!overridesSorting || sortingLayer == SortingLayer::Default) && !IsOutermost();
}

void Canvas::OnEnabled() {
    ++SceneObject::treeChanges;
    FitScreen();
}
void Canvas::OnDisabled() { ++SceneObject::treeChanges; }
void Canvas::OnUpdate() { FitScreen(); }
void Canvas::FitScreen() {
    // A nested canvas keeps the size that its parent gives it.
    if (fitsScreen && IsOutermost()) rect().SetSize(Screen::CanvasSize());
}

// The lists of what it shows ----------------------------------------------------------------------------------

void Canvas::Refresh() {
    // The count is shared by all objects, so a change anywhere renews the lists. Whatever alters
    // what Collect reads has to raise it, or the canvas goes on with old pointers.
    if (treeChanges == SceneObject::treeChanges) return;
    treeChanges = SceneObject::treeChanges;
    scopes.clear();
    items.clear();
    separate.clear();
    // Scope 0 is the canvas itself. It has no parent and counts as no mask, so it is the state in
    // which no mask of the list is open.
    scopes.push_back({-1, Element::Find(sceneObject()), &rect(), false});
    Collect(sceneObject(), 0);
}

// With the canvases below it that belong to its order, from the lowest to the highest.
void Canvas::CollectInOrder(std::vector<Canvas*>& order) {
    Refresh();
    std::vector<Canvas*> others;
    // Those on other sorting layers are left out, as they have a place of their own among the
    // outer canvases.
    for (Canvas* canvas : separate)
        if (canvas->IsActiveAndEnabled() && canvas->sortingLayer == SortingLayer::Default) others.push_back(canvas);
    std::stable_sort(others.begin(), others.end(),
                     [](const Canvas* a, const Canvas* b) { return a->sortingOrder < b->sortingOrder; });
    // Lower orders go beneath this canvas, equal and higher ones above it: with an own order of 0,
    // others of -1, 0 and 5 give -1, this, 0, 5. Each brings the canvases below it along, and
    // equals keep the order of the tree.
    size_t next = 0;
    while (next < others.size() && others[next]->sortingOrder < sortingOrder) others[next++]->CollectInOrder(order);
    order.push_back(this);
    while (next < others.size()) others[next++]->CollectInOrder(order);
}

void Canvas::Collect(SceneObject& object, int scope) {
    if (!object.IsActiveSelf()) return;
    const Element* element = Element::Find(object);
    if (element) {
        Canvas* other = element->canvas.Get();
        // A canvas that is switched off hides everything below it, this one included.
        if (other && !other->IsEnabled()) return;
        if (other && other != this && other->overridesSorting) {
            separate.push_back(other);
            return;
        }
        const auto enter = [&](bool isMask) {
            scopes.push_back({scope, element, object.FindRect(), isMask});
            // The scope is this call's own copy, so the change reaches the object's children but
            // not its siblings.
            scope = static_cast<int>(scopes.size()) - 1;
        };
        // The order matters: the group or control comes before the graphic, so that it also fades
        // and sinks its own object, and the mask comes after it, so that it clips the children but
        // not its own graphic.
        if (element->group || element->selectable) enter(false);
        if (element->graphic) items.push_back({element->graphic.Get(), nullptr, scope});
        if (element->mask) enter(true);
    }
    for (const auto& component : object.Components())
        if (component->Class().Is(Renderer::StaticClass()) && (!element || component.get() != element->canvas.Get()))
            items.push_back({nullptr, static_cast<Renderer*>(component.get()), scope});
    // Children follow their parent and later siblings follow earlier ones, so they are drawn on
    // top.
    for (int i = 0; i < object.ChildCount(); ++i) Collect(object.Child(i), scope);
}

// Drawing -------------------------------------------------------------------------------------------------------

// The alpha that the groups above an object leave it.
static float AlphaAbove(const SceneObject& object) {
    float alpha = 1;
    for (auto at = object.Parent(); at; at = at->Parent()) {
        const Element* element = Element::Find(*at);
        if (!element || !element->group || !element->group->IsEnabled()) continue;
        alpha *= element->group->alpha;
        // A group that ignores its parents still counts itself; the walk ends behind it.
        if (element->group->ignoresParentGroups) break;
    }
    return alpha;
}

void Canvas::ReadScopes() {
    // A nested canvas with its own sorting has a list of its own, so the groups above it are
    // brought in here.
    scopes[0].alpha = AlphaAbove(sceneObject());
    for (size_t i = 1; i < scopes.size(); ++i) {
        Scope& scope = scopes[i];
        // Collect adds a parent before what lies within it, so the parent's values are ready by
        // now.
        const Scope& parent = scopes[scope.parent];
        scope.alpha = parent.alpha;
        scope.shift = parent.shift;
        scope.isGrey = parent.isGrey;
        if (scope.isMask) continue;
        // A group of 0.8 within 0.5 gives 0.4, or 0.8 when it ignores its parents.
        if (const auto* group = scope.element->group.Get(); group && group->IsEnabled())
            scope.alpha = (group->ignoresParentGroups ? 1 : scope.alpha) * group->alpha;
        if (const auto* control = scope.element->selectable.Get(); control && control->IsEnabled()) {
            // The shift follows the control's own downward direction and is added to that of any
            // pressed control around it.
            if (control->IsPressed()) scope.shift += Vector2(scope.rect->ToWorld().up * -control->pressDepth);
            // This asks the control's own switch; a group that blocks it does not turn it grey.
            if (control->turnsGrey && !control->isInteractable) scope.isGrey = true;
        }
    }
}

// Ends the masks of one scope that do not hold in the other, and begins those that hold only there.
void Canvas::SwitchMasks(DrawList& list, int from, int to) const {
    // Going from mask scope 1 to its sibling mask scope 3, both within 0, first ends mask 1 and
    // then begins mask 3. Masks are thus ended from the inside out and begun from the outside in,
    // and those around both scopes stay open.
    if (from == to) return;
    // A scope lies behind its parents, so the later one is never around the other.
    const Scope& later = scopes[std::max(from, to)];
    const auto* mask = later.isMask && later.element->mask->IsEnabled() ? later.element->mask.Get() : nullptr;
    if (from > to) {
        if (mask) mask->Pop(list);
        SwitchMasks(list, later.parent, to);
    } else {
        SwitchMasks(list, from, later.parent);
        if (mask) mask->Push(list);
    }
}

void Canvas::Draw(DrawList& list) {
    if (!overridesSorting && !IsOutermost()) return;  // the canvas around it shows all this
    Reused<Canvas*> order;
    CollectInOrder(order.list);
    for (Canvas* canvas : order.list) canvas->DrawItems(list);
}

void Canvas::DrawItems(DrawList& list) {
    static const auto grey = Material::Shared("grey");
    ReadScopes();
    int current = 0;
    for (const Item& item : items) {
        const Scope& scope = scopes[item.scope];
        if (item.renderer) {
            // Components can be switched on and off between two walks of the tree, so this is
            // asked at each drawing.
            if (!item.renderer->IsActiveAndEnabled() || !item.renderer->IsDrawnByCanvas()) continue;
            // The exchange hands over the old scope and notes the new one. Items that are skipped
            // do not get here, so they cause no change of masks.
            SwitchMasks(list, std::exchange(current, item.scope), item.scope);
            Guarded(item.renderer->ClassName(), [&] { item.renderer->Draw(list); });
            continue;
        }
        Graphic& graphic = *item.graphic;
        // Just the scope's alpha goes into the paint below; the graphic's own is multiplied in
        // here to skip what cannot be seen.
        const float alpha = scope.alpha * graphic.color.a;
        if (!graphic.IsActiveAndEnabled() || alpha <= 0) continue;
        const Element& element = *Element::Find(graphic.sceneObject());
        // The mask still clips its children, as its scope does not depend on this graphic being
        // drawn.
        if (element.mask && element.mask->IsEnabled() && element.mask->HidesOwnGraphic()) continue;
        SwitchMasks(list, std::exchange(current, item.scope), item.scope);
        const Material* material = graphic.material.Get();
        // The grey material stands in where the graphic has none; one that it brings itself is
        // kept.
        const Paint paint{nullptr, material || !scope.isGrey ? material : grey.get(), {1, 1, 1, scope.alpha}};
        Matrix toWorld = graphic.rect().ToWorld();
        // Only this copy of the matrix moves. IsHit tests the unmoved place, so a control does not
        // slip away from under the finger while it sinks.
        if (!graphic.IsSunk()) toWorld.origin += scope.shift;
        const ViewMask* mask = graphic.maskedBy.Get();
        if (mask && !mask->IsActiveAndEnabled()) mask = nullptr;
        // Pushed after the scope's masks and popped before they change, so it lies innermost.
        if (mask) mask->Push(list);
        Guarded(graphic.ClassName(), [&] { graphic.Draw(list, toWorld, paint); });
        if (mask) mask->Pop(list);
    }
    // Back to scope 0, which closes what is still open before another canvas draws.
    SwitchMasks(list, current, 0);
}

// Touches -------------------------------------------------------------------------------------------------------

bool Canvas::IsHit(const Graphic& graphic, const Vector3& world, Vector2 screenPoint) {
    if (!graphic.takesTouches || !graphic.IsActiveAndEnabled()) return false;
    const Matrix& place = graphic.rect().ToWorld();
    // Such a matrix cannot be turned round to find the local point.
    if (place.right == Vector3{} || place.up == Vector3{}) return false;  // shrunk to nothing
    const Vector2 local = graphic.rect().WorldToLocal(world);
    if (!graphic.rect().LocalRect().Contains(local) || !graphic.IsHit(local)) return false;
    if (graphic.maskedBy && graphic.maskedBy->IsActiveAndEnabled() && !graphic.maskedBy->Shows(world)) return false;
    // Cleared by a group that ignores its parents. Masks, filters and canvases farther up still
    // count, so the walk goes on.
    bool groupsCount = true;
    for (Ref<SceneObject> at = &graphic.sceneObject(); at; at = at->Parent()) {
        for (const auto& component : at->Components()) {
            const auto* filter = dynamic_cast<const TouchFilter*>(component.get());
            if (!filter || !component->IsActiveAndEnabled()) continue;
            // Stays true unless the filter refuses.
            bool letsHit = true;
            Guarded(component->ClassName(), [&] { letsHit = filter->LetsHit(screenPoint); });
            if (!letsHit) return false;
        }
        const Element* element = Element::Find(*at);
        if (!element) continue;
        // A mask does not cut its own graphic, in keeping with Collect, which adds the graphic
        // before the mask.
        if (element->mask && element->mask->IsEnabled() && element->graphic != &graphic && !element->mask->Shows(world))
            return false;
        if (groupsCount && element->group && element->group->IsEnabled()) {
            if (!element->group->blocksTouches) return false;
            groupsCount = !element->group->ignoresParentGroups;
        }
        if (element->canvas && element->canvas->IsEnabled()) {
            if (!element->canvas->takesTouches) return false;
            if (element->canvas->overridesSorting) break;  // what lies around it says nothing about it
        }
    }
    return true;
}

Ref<Graphic> Canvas::Hit(Vector2 screenPoint) {
    const Vector3 world = PixelsToWorld(Camera::MainView(), screenPoint);
    std::vector<Canvas*> order;
    CollectInOrder(order);
    // Both loops run against the order of drawing, so the first hit is the graphic seen on top.
    for (auto canvas = order.rbegin(); canvas != order.rend(); ++canvas) {
        const auto& shown = (*canvas)->items;
        for (auto item = shown.rbegin(); item != shown.rend(); ++item)
            if (item->graphic && IsHit(*item->graphic, world, screenPoint)) return item->graphic;
    }
    return {};
}

Ref<Graphic> Canvas::HitAny(Vector2 screenPoint) {
    const View view = Camera::MainView();
    std::vector<std::pair<DrawOrder, Canvas*>> outer;
    // A canvas within another is reached through that one's CollectInOrder; listed here too, it
    // would be judged out of its order.
    for (Canvas* canvas : All())
        if (canvas->IsActiveAndEnabled() && !canvas->IsWithinOther() && view.Sees(canvas->sceneObject().layer))
            outer.emplace_back(canvas->GetDrawOrder(), canvas);
    // The one drawn last is asked first, and a hit there hides the canvases behind it.
    std::sort(outer.begin(), outer.end(), [](const auto& a, const auto& b) { return a.first > b.first; });
    for (const auto& [order, canvas] : outer)
        if (const auto hit = canvas->Hit(screenPoint)) return hit;
    return {};
}

std::vector<Ref<Graphic>> Canvas::TouchableBelow(const SceneObject& object) {
    auto graphics = object.GetComponentsInChildren<Graphic>();
    // Only the graphic's own flag is asked; groups, masks and canvases that may still block a
    // touch are left to IsHit.
    std::erase_if(graphics, [](const auto& graphic) { return !graphic->takesTouches; });
    return graphics;
}
