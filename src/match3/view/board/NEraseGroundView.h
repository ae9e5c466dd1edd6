#pragma once

#include "match3/model/NEraseMap.h"
#include "match3/view/board/BoardMarks.h"
#include "match3/view/board/NEraseGroundMesh.h"

class Text;

// The floor of a page with the marks that lie on it: exits, worm holes, generators of specials, and gaps that pieces
// fall through.
class NEraseGroundView : public NComponentBase {
    DESCRIBED(NEraseGroundView, NComponentBase)

public:
    void Init(const NEraseMap& map);

    void AddSpecialGenPos(const NEraseMap& map, NCoordinate co, const NEraseElementCreator::CreatorNormal& creator);
    Ref<NEraseSpecialCreatorView> GetSpecialCreator(NCoordinate co) const;
    void RemoveSpecialGenPos(NCoordinate co) { Remove(_specialCreator, co); }

    void AddWormHole(NCoordinate co, bool isHead, NDirection dropDirection);
    void RemoveWormHole(NCoordinate co) { Remove(_wormHoles, co); }
    void UpdateWormHole(NCoordinate co, NDirection dropDirection);
    void ClearWormWole();
    Ref<NEraseWormHoleView> GetWormHoleView(NCoordinate co) const;

    // The marks on a part of a big board, or all.
    void ShowOther(const NMapArea& area, bool onlyArea) const;
    void ShowAirCell(const NRectInt& box) const;
    // Only the floor of these cells, with its frame all around them.
    void ShowGround(const NEraseMap& map, const NMapArea& area);

    // For the level editor, whose board changes at any time.
    void InitEditorMap(const NEraseMapBase& map);
    void SyncEditorGround(const NEraseMapBase& map);
    void SetWormHoleColor(NCoordinate co, int index);  // numbers the ends of a hole
    static Text& CreateLabel(std::string_view txt, SceneObject& parent, Vector2 position);

private:
    using Marks = NMapUtil<Ref<SceneObject>>;

    void OnWake() override;
    Ref<SceneObject> AddMark(Marks& marks, const std::string& name, NCoordinate co, NDirection dropDirection);
    static void Remove(Marks& marks, NCoordinate co);
    template <class IsShown>
    static void Show(const Marks& marks, IsShown isShown);
    static bool HasCellsAround(const NEraseMap& map, NCoordinate air);

    Ref<NEraseGroundMesh> _groundMesh;
    Marks _wormHoles, _specialCreator, _collectorDic, _mapAirDic;
};
