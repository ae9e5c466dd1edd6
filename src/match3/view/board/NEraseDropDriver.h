#pragma once

#include <optional>

#include "engine/scene/Component.h"
#include "match3/model/NEraseMap.h"

class NEraseMapBoard;

// Lets the views fall. The rules move an element at once and note its way in its `dropInfo`; the driver leads the view
// along it and takes each move off as it ends. The rules wait for that: nothing matches that has not landed. So every
// piece has to arrive, whether it has a view or not.
//
// What lies on a piece falls with it.
class NEraseDropDriver : public Component {
    DESCRIBED(NEraseDropDriver, Component)

public:
    void Init(NEraseMap& map, NEraseMapBoard& mapBoard);  // again for each page
    void AddWaitingCollection(NEraseElement& e);          // collected: it leaves once it has landed
    void ClearAllDrop();                                  // all falls end where the views are
    void SideRotateElements(NCoordinate co, int side);    // what lies in a cell leans to a side

private:
    void OnUpdate() override;
    void Advance(NEraseCell& cell, NEraseElement& control, float dt);
    bool AdvanceCollected(NEraseElement& e, float dt);   // whether it is still falling
    float Accelerate(NEraseElement& e, float dt) const;  // the distance that it covers in this frame
    void BeginMove(NEraseCell& cell, NDropInfo::Move& move, float speed);
    void EndMove(NEraseCell& cell, const NDropInfo::Move& move, float speed);
    float TimeOfOneCell(float speed) const;
    Vector2 SideOf(const NDropInfo::Move& move) const;
    std::optional<Rect> InsideOf(const NDropInfo::Move& move) const;

    NEraseMap* _map = nullptr;
    NEraseMapBoard* _mapBoard = nullptr;
    float _initSpeed = 0, _maxSpeed = 0, _accelerate = 0;  // in board units and seconds
    std::vector<NEraseElement*> _collectionsWaiting;
};
