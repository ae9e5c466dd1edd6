#pragma once

#include <memory>
#include <vector>

#include "engine/base/Listeners.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

ENUM(GestureState, Possible, Began, Executing, Ended)

// The engine's reading of two fingers; features take TouchController. Something that two fingers do together. It begins
// once they have done enough of it not to be chance.
class Gesture {
public:
    virtual ~Gesture() = default;

    GestureState state = GestureState::Possible;
    Vector2 focus;                  // the middle between the fingers, in pixels from the lower left of the screen
    Listeners<Gesture&> onUpdated;  // when it begins, each frame in which the fingers are down after that, at the end

    void Follow(const Vector2* fingers);  // both, or null while they are not down

protected:
    virtual void Start(Vector2 apart) = 0;     // from the first finger to the second
    virtual bool Continue(Vector2 apart) = 0;  // false while it may still be chance

private:
    bool isTouched = false;
};

class ScaleGesture : public Gesture {
public:
    float multiplier = 1;  // of the distance between the fingers since the last update

private:
    float distance = 1;
    void Start(Vector2 apart) override;
    bool Continue(Vector2 apart) override;
};

class RotateGesture : public Gesture {
public:
    float radians = 0;  // counter-clockwise, since the last update

private:
    float angle = 0;
    void Start(Vector2 apart) override;
    bool Continue(Vector2 apart) override;
};

// Shows the touches to all gestures of the scene. Switched off, it stops them all.
class GestureHost : public Component {
    DESCRIBED(GestureHost, Component)

public:
    static Ref<GestureHost> Instance();  // none before somebody called Make
    static GestureHost& Make();          // the one that there is, if any

    void Add(std::shared_ptr<Gesture> gesture) { gestures.push_back(std::move(gesture)); }

private:
    std::vector<std::weak_ptr<Gesture>> gestures;  // they end with whoever asked for them
    void OnUpdate() override;
    void OnDisabled() override;
};
