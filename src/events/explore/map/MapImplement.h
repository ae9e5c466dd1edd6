#pragma once

#include <string>
#include <vector>

#include "core/bus/NComponentBase.h"
#include "events/explore/map/MapExploreEvents.h"
#include "events/explore/map/MapViews.h"

class MapNode;
class MapNodeEntryEx;

// What happens on the open map, one thing after the other: the player comes in, and all that a place brings. Meanwhile
// only the map's own dialogs take touches. A place is done as a whole: what it has paid or given is noted at once, and
// whoever leaves in the middle finds it under way when the map opens again.
class MapImplement : public NComponentBase {
    DESCRIBED(MapImplement, NComponentBase)

public:
    void Enter(EMapExploreContext context);  // the map is in view
    void Refresh();                          // all stands as the save has it
    void OnClick(MapNode& node);
    bool IsBusy() const { return work.IsRunning(); }
    Ref<MapNode> GetMapNode(int mapNodeId) const;
    void ScrollToPlayer();
    void ScrollToWithFixedTime(const Vector3& place, std::function<void()> callback = {});
    void LookAtTheAvailableNode();
    void OnMapExploreEnergy();

private:
    static constexpr float MoveFixedDuration = 0.5f, PlayerMoveAnimInterval = 0.15f;

    Ref<MapScroll> Map;
    Ref<PlayerController> Player;
    Ref<AroundScreenLocator> PlayerLocator;
    Ref<RectTransform> SafePositionRange;  // what lies here needn't be looked for
    Ref<SceneObject> HigherTipsLayer;      // above all places and mist
    std::vector<Ref<MapNode>> _mapNodes;
    RoutineHandle work;
    std::string storyId;  // that is told now

    void OnWake() override;
    void OnDestroyed() override;

    class Busy;
    Routine Come(EMapExploreContext context);
    Routine Interact(int mapNodeId);
    Routine PushInteractNodeJobs(Ref<MapNode> node);
    Routine ConfiguredJobs(Ref<MapNode> node);
    Routine OpenChest(int chestId, Ref<MapNode> node);
    Routine UnlockArea(std::string cloud);
    Routine UnlockSceneObject(std::string name);
    Routine TellStory(std::string id);
    Routine MovePlayer(Ref<MapNode> node);
    Routine Activate(int mapNodeId);
    Routine WalkThroughEmpty(int mapNodeId);
    bool IsInView(const Vector3& position) const;
    Routine ScrollIfOutside(Ref<SceneObject> target);
    Routine ShowWayOn(float seconds);
    template <class Event>
    Routine LetOthers(Event event);
    void TriggerIntro(EMapExploreContext context, int mapNodeId);
};
