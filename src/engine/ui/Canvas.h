#pragma once

#include <vector>

#include "engine/draw/DrawList.h"
#include "engine/draw/Renderer.h"
#include "engine/ui/Element.h"

// Shows the graphics below it, in the order of the tree. A canvas within a canvas is one of its elements,
// unless it has a place of its own in the drawing order: then sortingLayer and sortingOrder count, and in the
// layer "Default" it lies above or below the canvas around it.
class Canvas : public Renderer {
    DESCRIBED(Canvas, Renderer)

public:
    Canvas();
    ~Canvas() override;

    bool fitsScreen = true;    // as the outermost canvas it covers the screen
    bool takesTouches = true;  // off: touches pass through what it shows
    void SetOverridesSorting(bool overrides);

    RectTransform& rect() const { return static_cast<RectTransform&>(transform()); }
    static Ref<Canvas> Above(const SceneObject& object);  // the nearest one, its own first

    // The highest graphic under a point of the screen that takes touches.
    Ref<Graphic> Hit(Vector2 screenPoint);
    static Ref<Graphic> HitAny(Vector2 screenPoint);  // on all canvases
    // All graphics below it that take touches, in the order of the tree.
    static std::vector<Ref<Graphic>> TouchableBelow(const SceneObject& object);

    void Draw(DrawList& list) override;
    bool IsCanvas() const override { return true; }

private:
    // Something that changes how all below it are shown and touched. Parents come before their children.
    struct Scope {
        int parent;
        const Element* element;
        const RectTransform* rect;
        bool isMask;
        // As of this frame:
        float alpha = 1;
        Vector2 shift;  // in the world
        bool isGrey = false;
    };
    struct Item {
        Graphic* graphic;
        Renderer* renderer;  // one that is no widget
        int scope;
    };
    // Made anew only when the tree has changed, so plain pointers do.
    std::vector<Scope> scopes;
    std::vector<Item> items;
    std::vector<Canvas*> separate;  // with a place of their own
    unsigned treeChanges = ~0u;

    bool overridesSorting = false;

    static std::vector<Canvas*>& All();
    void OnAdded() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;
    void FitScreen();
    bool IsOutermost() const;
    bool IsWithinOther() const;  // belongs to another canvas's order
    void Refresh();
    void Collect(SceneObject& object, int scope);
    void CollectInOrder(std::vector<Canvas*>& order);
    void DrawItems(DrawList& list);
    void ReadScopes();
    void SwitchMasks(DrawList& list, int from, int to) const;
    static bool IsHit(const Graphic& graphic, const Vector3& world, Vector2 screenPoint);
};
