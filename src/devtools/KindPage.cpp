/*
 * Builds level pages in memory for looking at elements. Both public functions start from the same
 * page of random pieces and stamp elements onto it by their table rows; a kind without a row
 * leaves the plain page as it was. Cells are stored row by row, so x + width * y finds a cell in
 * any layer.
 */
#include "devtools/KindPage.h"

#include "match3/model/NEraseDefine.h"
#include "match3/model/RuleTables.h"
#include "tables/M3Tables.h"

// Random pieces, a generator above each column, and a goal that is far away.
static std::unique_ptr<NEraseMapData> PlainPage(int width, int height) {
    auto page = std::make_unique<NEraseMapData>();
    page->width = width;
    page->height = height;
    page->limit = 999;
    page->targets = {{NLvTarget::BALL, 999}};
    page->layers = {
        {NElementLayer::OBJECT, std::vector(static_cast<size_t>(width * height), NElementName::RANDOM), {}}};
    auto& creator = page->creators.emplace_back();
    for (const auto colour : NEraseDefine::normalElementNames) creator.elements.push_back({colour, 100});
    for (int x = 0; x < width; ++x) page->genPositions.push_back({x, height - 1, 0});
    return page;
}

// Checks no bounds, so the caller must see to it that the whole footprint lies on the page.
static void Put(NEraseMapData& page, NCoordinate co, const NTableM3Element::Entry& kind) {
    auto layer = std::ranges::find(page.layers, kind.Layer, &NEraseMapData::LayerData::layer);
    if (layer == page.layers.end()) {
        // A new layer gets as many cells as the first one. Adding it may move the others in
        // memory, which is why the iterator is taken afresh.
        page.layers.push_back({kind.Layer, std::vector(page.layers[0].elements.size(), NElementName::NULL_), {}});
        layer = page.layers.end() - 1;
    }
    // The footprint is marked first and the id written last, or the loop would wipe it out. A kind
    // of 2 by 2 at {3, 3} on a page 7 wide takes the indexes 24, 25, 31 and 32, with its id at 24.
    for (int x = 0; x < kind.Width; ++x)
        for (int y = 0; y < kind.Height; ++y)
            layer->elements[static_cast<size_t>(co.x + x + page.width * (co.y + y))] = NElementName::EMPTY;
    layer->elements[static_cast<size_t>(co.x + page.width * co.y)] = kind.Id;
}

std::unique_ptr<NEraseMapData> PageOf(NElementName kind) {
    auto page = PlainPage(7, 7);
    if (const auto row = NTableManager::GetM3ElementByID(kind)) Put(*page, {3, 3}, *row);
    return page;
}

std::unique_ptr<NEraseMapData> PageOfAllKinds() {
    constexpr int width = 19, height = 12;
    auto page = PlainPage(width, height);
    NCoordinate at;  // rows are as high as the kinds in them
    int rowHeight = 1;
    for (const auto& kind : NTableManager::GetM3Element().entries()) {
        if (!NEraseDefine::IsFixedElement(kind.Id) || kind.Group == NElementGroup::BAMBOO) continue;
        // At x = 18 a kind of width 2 would end at 20, past 19, so it opens the next row. That row
        // lies above the highest kind of the finished one, and the height starts again at 1.
        if (at.x + kind.Width > width) at = {0, at.y + std::exchange(rowHeight, 1)};
        rowHeight = std::max(rowHeight, kind.Height);
        // Stops before Put would write past the last row.
        if (at.y + kind.Height > height) break;
        Put(*page, at, kind);
        at.x += kind.Width;
    }
    return page;
}
