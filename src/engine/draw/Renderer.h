#pragma once

#include <compare>

#include "engine/draw/Material.h"
#include "engine/scene/Component.h"

class DrawList;

// What lies further right is drawn above.
ENUM(SortingLayer, Default, Ground, Element, Effect, GameUI, UponGameUI, UI)

// Where something lies in the order of drawing: the greater one is above.
struct DrawOrder {
    SortingLayer layer = SortingLayer::Default;
    int order = 0;
    float nearness = 0;
    int placeInTree = 0;
    auto operator<=>(const DrawOrder&) const = default;
};

// Everything in the world that draws: sprites, meshes, particles, and the canvases of the interface. A
// renderer below a canvas that stays in the layer "Default" is drawn by that canvas, at its place among the
// siblings.
class Renderer : public Component {
    DESCRIBED(Renderer, Component)

public:
    Renderer();
    ~Renderer() override;

    SortingLayer sortingLayer = SortingLayer::Default;
    int sortingOrder = 0;
    MaterialSlot material;

    void SetSortingLayer(std::string_view name);  // an unknown name is logged and leaves it as it is
    DrawOrder GetDrawOrder() const;

    // Adds what it looks like now. Called only while it is active and enabled, for each camera that sees it.
    virtual void Draw(DrawList& list) = 0;

    // A canvas answers true, and calls Draw of the renderers below it for which IsDrawnByCanvas holds.
    virtual bool IsCanvas() const { return false; }
    bool IsDrawnByCanvas() const { return isDrawnByCanvas; }

    // All that the view of the list sees, from the lowest to the highest.
    static void DrawAll(DrawList& list);

private:
    int place;  // among all renderers
    bool isDrawnByCanvas = false;
};
