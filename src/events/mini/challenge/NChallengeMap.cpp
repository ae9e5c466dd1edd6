/*
 * Places nodes along a path and slides picture layers as the map scrolls. OnWake gathers the
 * layers; both setters store new values and then call UpdateMap, which works out every layer's x
 * afresh.
 */
#include "events/mini/challenge/NChallengeMap.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"

DESCRIBE(NMapPath) {
    FIELD(curveX);
    FIELD(curveY);
}
DESCRIBE(NChallengeMapLayer) {
    OPTIONAL_FIELD(moveOffset);
    OPTIONAL_FIELD(moveSpeed);
}
DESCRIBE(NChallengeMap) { FIELD(mapWidth); }

std::vector<Vector3> NMapPath::GetNodePositions(int count, const Transform& parent) const {
    std::vector<Vector3> places;
    // The last node lands on the curve's end: LastTime 8 with 5 nodes gives a step of 2. A lone
    // node stays at 0, which avoids dividing by zero.
    const float step = count > 1 ? curveX.LastTime() / static_cast<float>(count - 1) : 0;
    for (int i = 0; i < count; ++i) {
        const float at = step * static_cast<float>(i);
        places.push_back(parent.WorldToLocal(transform().LocalToWorld({curveX.At(at), curveY.At(at), 0})));
    }
    return places;
}

void NChallengeMap::OnWake() {
    _mapLayers = sceneObject().GetComponentsInChildren<NChallengeMapLayer>(true);
    UpdateMap();
}

float NChallengeMap::viewWidth() const { return sceneObject().FindRect()->Size().x; }

void NChallengeMap::UpdateMap() {
    // Negative when the map is wider than the view, so layers slide left: view 1000, mapWidth
    // 3000, ratio 0.5 and speed 1 give -1000.
    const float way = viewWidth() - static_cast<float>(mapWidth);
    for (const auto& layer : _mapLayers) {
        if (!layer) continue;
        auto& place = layer->transform();
        place.SetLocalPosition(
            {way * (moveRatio * layer->moveSpeed) + static_cast<float>(layer->moveOffset), place.LocalPosition().y, 0});
    }
}

void NChallengeMap::SetRatio(float value) {
    moveRatio = value;
    UpdateMap();
}

void NChallengeMap::SetLayerOffSet(int offset) {
    for (const auto& layer : _mapLayers)
        layer->moveOffset =
            std::min(0, static_cast<int>((viewWidth() - static_cast<float>(offset)) * layer->moveSpeed));
    UpdateMap();
}
