#pragma once

#include "core/bus/NComponentBase.h"
#include "events/explore/map/NodeImplement.h"

class Image;
class Text;

// A place on the map: its lantern post, what lies over it, and what it costs to go there.
class MapNode : public NComponentBase {
    DESCRIBED(MapNode, NComponentBase)

public:
    int MapNodeId() const { return mapNodeId; }
    void SetNodeStatus(NodeImplement::ENodeAvailable status, bool anim);
    void Refresh() { SetNodeStatus(NodeImplement::StatusOf(mapNodeId), false); }
    void RefreshWithEnergy();  // the price is red while the lanterns don't suffice
    Routine PlayCover(bool hasChest);
    SceneObject& Top() const { return *tip; }  // what belongs to it lies here, above all places

private:
    int mapNodeId = 0;
    std::string pictures, postName, coverName;
    Ref<Image> post, cover, lid;
    Ref<SceneObject> next;        // glows below a place that can be reached
    Ref<SceneObject> tip, price;  // the bubble over it; with a price, or free
    Ref<Text> cost;

    void OnStart() override;
    void OnClick();
};
