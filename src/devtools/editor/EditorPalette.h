#pragma once

#include "devtools/editor/EditorLevel.h"

namespace NMatch3Editor {

// The tools for the board: the palettes that are drawn below the main menu, and what a touch does with what is chosen
// there. Each touch edits one cell, or one edge between cells, at once and for good.
class EditorPalette {
public:
    explicit EditorPalette(EditorLevel& level) : level(level) {}

    void Draw();
    void Clear();  // for another level: what belongs to the last one
    void OnTouch(NCoordinate cell, Vector2 place);
    void ShowMarks();  // of the chosen kind of weights, on the board

    // Walls stand on edges: the one near that place on the board, in cells. None in the middle of a cell and at
    // corners.
    struct Edge {
        NCoordinate cell;
        bool horizon = false;  // its lower side, or else its left one
        bool operator==(const Edge&) const = default;
    };
    static std::optional<Edge> FindEdge(Vector2 place);
    bool IsForEdges() const { return level._layerMenu.GetId() == Editor_Layer::Bamboo; }

    // The chosen generator on a cell, and anew on all that have it.
    void SetDrop(NCoordinate cell);
    void UpdateDrop();

    int _selectedWormHole = 1;  // from 1; 0 deletes
    int _wormHoleOperation = 0;
    int _selectedRopeIndex = 0;
    int _dishCount = 4, _strongBoxCount = 5;
    int _packingBoxColor = 0;  // of the colour menu, from 1; 0: any hit opens it
    int _limitRandomNormal = 6;
    int _selectedPhoneLineIndex = 0;
    std::string _prePhoneLine, _rulerNumber;
    bool _addIntroCell = false, _addPlanePresetTargetCell = true;

private:
    ElementList* PaletteOfLayer();  // null: it has more than a list
    ElementList* PaletteOfGroup();
    void DrawGroup();
    void DrawBoxColor();
    void DrawTowels();
    void DrawLimitedRandom();
    void DrawPhones();
    void DrawMoles();
    void DrawWormHoles();
    void DrawWeights();

    void OnTouchObjGroup(NCoordinate cell);
    void SetElement(NCoordinate cell, NElementName name, std::string_view param = {});
    void SetWormHole(NCoordinate cell);
    void SetWeight(NCoordinate cell);
    void SetOther(NCoordinate cell);
    void SetRope(NCoordinate cell);
    void SetPhone(NCoordinate cell);
    void SetRuler(NCoordinate cell);
    void RemoveRuler(size_t index);
    struct ChainEdits;
    void SetChain(NCoordinate cell, const ElementList& menu, const ChainEdits& edits);

    NEditorEraseMapController& board() const { return *level._mapController; }
    EditorLevel& level;
    Ref<NEditorEraseMapBoard> markedBoard;  // that shows the marks of the chosen kind
};

}  // namespace NMatch3Editor
