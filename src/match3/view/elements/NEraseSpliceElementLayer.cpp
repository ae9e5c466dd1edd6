/*
 * Keeps one mesh for all cells of a page that hold the same kind of joined element. Init must come
 * first: it gives the mesh its size, and until then the box is 0 by 0 and UpdateCoordinate ignores
 * its cells.
 */
#include "match3/view/elements/NEraseSpliceElementLayer.h"

#include "engine/template/TemplateType.h"
#include "match3/model/NEraseDefine.h"

DESCRIBE(NEraseSpliceElementLayer) { OPTIONAL_FIELD(hasDecoration); }

void NEraseSpliceElementLayer::Init(int width, int height, NElementLayer layer) {
    _width = width;
    _height = height;
    _groundMesh->InitMap(width, height, NEraseDefine::CELL_SIZE, std::make_unique<NUVElementAdapter>(hasDecoration));
    // Butter and ice take the upper order of their layer, the others the ground order.
    const bool liesBelow = layer != NElementLayer::BUTTER && layer != NElementLayer::ICE;
    _groundMesh->SetSorting(SortingLayer::Element, NEraseDefine::ElementLayerToOrder(layer, liesBelow));
}

void NEraseSpliceElementLayer::UpdateCoordinate(NCoordinate co, bool hasElement) {
    if (!co.IsInBox(_width, _height)) return;
    _groundMesh->SetPiece(co.x, co.y, hasElement);
    _groundMesh->UpdateMesh();
}

void NEraseSpliceElementLayer::ClearMap() {
    _groundMesh->CleanMesh();
    _groundMesh->UpdateMesh();
}
