#pragma once

#include "match3/model/NEraseDefine.h"
#include "match3/view/board/NEraseDropDriver.h"
#include "match3/view/board/NEraseInputBoard.h"
#include "match3/view/board/NEraseMapGrid.h"
#include "match3/view/recipes/NAnimationPlayer.h"

class BoardAnims;

// A running level as the player sees it: its pages, the animations that play on them, the falls and the touches. It is
// added to the template "Dialogs/Game_Map_Board" (ElementArt::LoadMapBoard). Whoever makes it destroys it before the
// play, whose elements its views show.
//
// Set-up, in this order: InitMap, FullFillMap, FixBoardIntoRect, then input, catalogue, falls and flow, then PostInit
// of the maps and the board, and DisplayMap when play begins.
class NEraseMapBoard : public NComponentBase {
    DESCRIBED(NEraseMapBoard, NComponentBase)

public:
    NEraseMapBoard();
    ~NEraseMapBoard() override;
    static Ref<NEraseMapBoard> Current();  // the newest one

    void InitMap(const std::vector<NEraseMap*>& maps);  // one for each page
    void FullFillMap();
    void FixBoardIntoRect(const RectTransform& area);  // scales and centres it
    void FollowRect(const RectTransform& area);        // once it rests: a phone may be unfolded meanwhile
    void PostInit();
    void ReFillElements() { currentMapGrid().ReFillElements(); }

    // Moves of the view. They call back when they are over.
    void DisplayMap(std::function<void()> callback);  // the opening show
    void MoveToArea(const NMapArea& current, const NMapArea& next, std::function<void()> callback);
    void MoveToPage(int page, std::function<void()> callback);  // nothing happens when it is there already
    void SetCurrentPage(int page);                              // at once

    NEraseInputBoard& input() const { return *_input; }
    BoardAnims& prefinedAnim() const { return *_prefinedAnim; }
    NAnimationPlayer& animPlayer() const { return *_animPlayer; }
    NEraseDropDriver& dropDriver() const { return *_dropDriver; }
    NEraseMapGrid& currentMapGrid() const { return *_mapGrids.at(_currentPage); }
    bool isMoving() const { return _isMoving; }
    float contentScale() const { return _contentScale; }
    float defaultContentScale() const { return _defaultContenScale; }

    // Places in the space of the current page's element root, in board units, and in the world.
    static Vector2 Coordinate2Pos(NCoordinate co) { return co.ToMapPosition(); }
    static Vector2 Coordinate2Pos(float x, float y);
    static Vector2 Coordinate2Pos(NCoordinate co, int width, int height);  // the middle of a block of cells
    Vector3 Coordinate2WordPos(NCoordinate co) const { return ToWorld(Coordinate2Pos(co)); }
    Vector3 Coordinate2WordPos(float x, float y) const { return ToWorld(Coordinate2Pos(x, y)); }
    Vector3 Coordinate2WordPos(NCoordinate co, int width, int height) const {
        return ToWorld(Coordinate2Pos(co, width, height));
    }
    Vector2 World2Local(const Vector3& pos) const;
    bool IsWorldPosOnBoard(const Vector3& pos) const;
    std::array<Vector3, 4> GetMapBoardRect() const;  // in the world: lower left, upper left, upper right, lower right
    Vector2 GetMapBoardCenter() const;
    Vector2 GetMapAreaCenter() const;  // of the part that is played

protected:
    void OnWake() override;
    virtual bool ShowsParts() const { return currentMapGrid().isBigMap(); }  // one after the other

private:
    static constexpr float pageDistance = NEraseDefine::mapWidthInPixel + NEraseDefine::GRID_MAP_GAP;

    Vector3 ToWorld(Vector2 pos) const;
    void Fill(const Rect& room);
    void SetUpInput(const NMapArea& area);
    void Wander(std::function<void()> callback);
    void DisplayAreas(std::function<void()> callback);
    Tween MoveContent(float x, float duration);

    Ref<NEraseInputBoard> _input;
    std::unique_ptr<BoardAnims> _prefinedAnim;
    Ref<NAnimationPlayer> _animPlayer;
    Ref<NEraseDropDriver> _dropDriver;
    int _currentPage = 0;
    std::vector<Ref<NEraseMapGrid>> _mapGrids;
    bool _isMoving = false;         // from page to page
    Ref<SceneObject> _content;      // all pages; it is scaled and moved
    Ref<SceneObject> _bgMaskLayer;  // shown while the view goes from part to part
    Rect _room;                     // in the world, that the board fills
    float _contentScale = 1;
    Vector3 _contentBasePos;        // where the content rests
    float _defaultContenScale = 1;  // that a page of 11 x 9 cells would have
};
