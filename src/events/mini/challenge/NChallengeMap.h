#pragma once

#include <vector>

#include "core/bus/NComponentBase.h"
#include "engine/animation/Curve.h"

// The path of the map, as two curves over one parameter. The nodes lie evenly on it.
class NMapPath : public Component {
    DESCRIBED(NMapPath, Component)

public:
    std::vector<Vector3> GetNodePositions(int count, const Transform& parent) const;  // in the space of `parent`

private:
    Curve curveX, curveY;
};

// One layer of the map's picture.
class NChallengeMapLayer : public Component {
    DESCRIBED(NChallengeMapLayer, Component)

public:
    int moveOffset = 0;
    float moveSpeed = 1;  // 1: as fast as the path
};

// The picture of a wide map: near layers glide faster than far ones.
class NChallengeMap : public Component {
    DESCRIBED(NChallengeMap, Component)

public:
    void SetRatio(float value);  // 0: its left end, 1: its right end
    void SetLayerOffSet(int offset);
    float viewWidth() const;

private:
    void OnWake() override;
    void UpdateMap();

    float moveRatio = 0;
    int mapWidth = 0;
    std::vector<Ref<NChallengeMapLayer>> _mapLayers;
};
