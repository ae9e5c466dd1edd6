#pragma once

#include <map>

#include "match3/view/board/NEraseGroundView.h"
#include "match3/view/elements/NEraseElementView.h"

class BoardWindow;
class NEraseDecorationAreaView;
class NEraseSpliceElementLayer;

// One page of a level: its floor, the views of its elements, and which part of a big page is seen.
//
// Its origin is the middle of the cells that are shown. Everything below `mapRoot` is in board units from the lower
// left corner of cell (0, 0), 128 for each cell, and moves with it when the view goes on to another part.
class NEraseMapGrid : public NComponentBase {
    DESCRIBED(NEraseMapGrid, NComponentBase)

public:
    void Init(NEraseMap& map);  // the floor, and the last part of a big page
    void FullFillMap();         // the views of all that lies there
    void PostInit();            // those of the areas that are still hidden
    void ReFillElements();      // all elements anew
    // In place of Init, where a board is only edited: nothing lies there yet.
    void InitRoot(const NEraseMapBase& map, const NRectInt& box);

    int width() const { return _page->width(); }
    int height() const { return _page->height(); }
    bool isBigMap() const { return _eraseMap && _eraseMap->isBigMap(); }
    NEraseMap& eraseMap() const { return *_eraseMap; }
    SceneObject& elementRoot() const { return *_element_root; }
    SceneObject& effectRoot() const { return *_effect_root; }
    NEraseGroundView& groundView() const { return *_groundView; }

    NEraseElementView& CreateElement(NEraseElement& element);  // the one that it has, or a new one
    Ref<NEraseBambooView> CreateBamboo(NCoordinate co);        // anew; none where no wall ends
    Ref<NEraseDecorationAreaView> CreateDecorationArea(const DecorationArea& area);  // anew
    void RemoveDecorationArea(const DecorationArea& area);
    void OpenDecorationArea(const DecorationArea& area);  // its cover goes, and what lies below shows
    Ref<NEraseDecorationAreaView> GetDecorationByCoordinate(NCoordinate co) const;
    // Counts an erased element on the first area that takes it, and maybe on another one as any special.
    std::vector<std::pair<NDecorationAreaTarget, Ref<NEraseDecorationAreaView>>> CollectElementForDecorationArea(
        NElementName name) const;
    void SetGroundViewAlpha(float alpha);  // of the floor and all marks, not of elements

    // Parts of a big page --------------------------------------------------------------------------------------------
    // At the start: passes all parts from the last to the first. Both call back when they are over.
    void DisplayAllArea(std::function<void()> callback);
    void MoveToArea(const NMapArea& current, const NMapArea& next, std::function<void()> callback);
    void ShowLastArea();  // what is seen before the start
    void FitAreaMask();   // to where the grid has come

private:
    static constexpr float areaMoveTime = 1.5f;

    SceneObject& CreateRootNode(const char* name);
    void SetRuler(NEraseElementView& view, const NEraseElement& element) const;  // to what shows the head of one
    Ref<NEraseSpliceElementLayer> GroundLayerOf(const NEraseElement& element);
    Vector2 GetSubAreaOffset(const NMapArea& area) const;
    Rect GetLayerArea(const NMapArea& area) const;
    void ChangeToMapAreaMask(const NMapArea& area, float duration);
    void ShowOnlyArea(const NMapArea& area);
    void ShowCovered(const DecorationArea& area, bool isShown);

    Ref<SceneObject> mapRoot;
    Ref<BoardWindow> maskBg;  // round the part that is shown

    const NEraseMapBase* _page = nullptr;
    NEraseMap* _eraseMap = nullptr;  // the same, in play
    Ref<SceneObject> _element_root, _ground_layer_root, _effect_root;
    Ref<NEraseGroundView> _groundView;
    std::map<std::string, Ref<NEraseSpliceElementLayer>, std::less<>> _elementGroundLayer;  // by run-time name
    std::map<std::pair<int, int>, Ref<NEraseBambooView>> _bambooViews;
    std::vector<Ref<NEraseDecorationAreaView>> _decorationAreaViews;  // in the order in which they were made
};
