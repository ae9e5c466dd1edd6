#pragma once

#include "core/bus/NComponentBase.h"
#include "engine/scene/Routine.h"

class Image;
class Text;

// One of the five racers: his lane with his name, and his car, which carries his picture and level.
class RaceItem : public NComponentBase {
    DESCRIBED(RaceItem, NComponentBase)

public:
    void Init(int track);  // who races there; the player's own words stay as the template has them
    void SetLevel(int level);
    void SetPlace(float x);  // of the car
    Routine DriveTo(float x);

    static constexpr float driveTime = 1.5f;

private:
    Ref<Text> nameLabel, level;
    Ref<Image> picture;
    Ref<SceneObject> car;
    std::vector<Ref<SceneObject>> wheels;
    float turned = 0;  // degrees
};
