#pragma once

#include "match3/model/NCoordinate.h"
#include "match3/view/board/NEraseGroundMesh.h"

// Elements that flow into each other, as sand and jam do: one picture for all of them on a page.
class NEraseSpliceElementLayer : public Component {
    DESCRIBED(NEraseSpliceElementLayer, Component)

public:
    void Init(int width, int height, NElementLayer layer);  // of the page, in cells
    void UpdateCoordinate(NCoordinate co, bool hasElement);
    void AddElement(NCoordinate co) { UpdateCoordinate(co, true); }
    void ClearMap();
    void SetDisplayArea(const Rect& rect) { _groundMesh->SetDisplayArea(rect); }
    NEraseGroundMesh& groundMesh() const { return *_groundMesh; }

private:
    void OnWake() override { _groundMesh = GetComponent<NEraseGroundMesh>(); }

    bool hasDecoration = false;  // its texture has five variants of the full tile
    int _width = 0, _height = 0;
    Ref<NEraseGroundMesh> _groundMesh;
};
