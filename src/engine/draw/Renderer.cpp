/*
 * Keeps a list of all living renderers and draws them from the lowest to the highest. DrawAll
 * gathers the active ones, marks those that a canvas draws itself, drops these and what the view
 * doesn't see, then sorts the rest and calls Draw on each.
 */
#include "engine/draw/Renderer.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Reused.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/DrawTemplates.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

DESCRIBE(Renderer) {
    OPTIONAL_FIELD(sortingLayer);
    OPTIONAL_FIELD(sortingOrder);
    OPTIONAL_FIELD(material);
}

// Never destroyed: objects may outlive static data.
static auto& all = *new std::vector<Renderer*>;

Renderer::Renderer() : place(static_cast<int>(all.size())) { all.push_back(this); }

Renderer::~Renderer() {
    // The last renderer fills the gap, so no others move. If this is the last, it replaces itself
    // and is then popped.
    all.back()->place = place;
    all[place] = all.back();
    all.pop_back();
}

void Renderer::SetSortingLayer(std::string_view name) {
    if (!ParseExact(name, sortingLayer)) LogError("There is no sorting layer \"{0}\"", name);
}

DrawOrder Renderer::GetDrawOrder() const {
    // Compared from left to right. A smaller z is nearer: -2 gives 2 and lies above 3, which gives
    // -3.
    return {sortingLayer, sortingOrder, -transform().Position().z, sceneObject().PlaceInTree().first};
}

void Renderer::DrawAll(DrawList& list) {
    struct Entry {
        DrawOrder order;
        Renderer* renderer;
    };
    Reused<Entry> keptEntries;
    Reused<SceneObject::TreePlace> keptCanvases;
    auto& entries = keptEntries.list;
    auto& canvases = keptCanvases.list;
    for (Renderer* renderer : all) {
        if (!renderer->IsActiveAndEnabled()) continue;
        entries.push_back({renderer->GetDrawOrder(), renderer});
        if (renderer->IsCanvas()) canvases.push_back(renderer->sceneObject().PlaceInTree());
    }
    // Needs the full list of canvases, so it can't join the loop above. A canvas with places 5 to
    // 9 takes 6 to 9, not itself.
    for (const auto& [order, renderer] : entries) {
        const int place = order.placeInTree;
        renderer->isDrawnByCanvas = order.layer == SortingLayer::Default &&
                                    std::any_of(canvases.begin(), canvases.end(), [&](const auto& canvas) {
                                        return canvas.first < place && place <= canvas.last;
                                    });
    }
    std::erase_if(entries, [&](const Entry& entry) {
        return entry.renderer->isDrawnByCanvas || !list.CurrentView().Sees(entry.renderer->sceneObject().layer);
    });
    std::sort(entries.begin(), entries.end(), [](const Entry& a, const Entry& b) { return a.order < b.order; });
    for (const auto& [order, renderer] : entries) {
        Guarded(renderer->ClassName(), [&] { renderer->Draw(list); });
        list.PopAll();
    }
}
