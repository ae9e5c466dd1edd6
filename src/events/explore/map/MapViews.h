#pragma once

#include <array>

#include "core/bus/NComponentBase.h"
#include "engine/ui/ScrollView.h"

class Image;
class MapNode;
class Sprite;

// The map, which always covers its view. The game can take it to a place.
class MapScroll : public ScrollView {
    DESCRIBED(MapScroll, ScrollView)

public:
    Routine MoveTo(Vector3 target, float seconds);  // to the middle of the view, as far as there is map; 0: at once

private:
    Vector2 PositionFor(const Vector3& target) const;
};

// The player on the map, with Biscuit at his heels once he has moved in. He looks where his way goes on.
class PlayerController : public NComponentBase {
    DESCRIBED(PlayerController, NComponentBase)

public:
    void Stand(MapNode& node);
    Routine MoveTo(MapNode& node, float pause);  // gone here, there again

private:
    std::string pictures;
    Ref<Image> traveller, biscuit;
    bool looksLeft = false;
    struct Pictures {
        Ref<Sprite> traveller, biscuit;
    };
    std::array<Pictures, 2> steps;  // for the side to which he looks
    size_t step = 0;

    void Show();
    Routine Step();  // now and then he changes his foot
    void OnStart() override { StartRoutine(Step()); }
};

// Points from the edge of the screen to the player when he is out of sight. A tap leads back to him.
class AroundScreenLocator : public NComponentBase {
    DESCRIBED(AroundScreenLocator, NComponentBase)

public:
    void SetTarget(const Ref<SceneObject>& newTarget) { target = newTarget; }

private:
    Ref<SceneObject> locator;  // moves within this component's rectangle
    Ref<SceneObject> arrow, target;
    void OnLateUpdate() override;
};
