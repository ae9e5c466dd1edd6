/*
 * Fills one lane with its racer and moves his car. Movement goes through SetPlace, which also
 * rolls the wheels by the distance covered; DriveTo calls it once a frame.
 */
#include "events/tournaments/race/RaceItem.h"

#include "engine/animation/Easing.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/tournaments/race/NBeatLevelRaceHelper.h"
#include "runtime/NGameRuntime.h"
#include "runtime/PictureUtils.h"
#include "userdata/NUserData.h"
#include "userdata/rewards/NProfileData.h"
#include "userdata/tournaments/NBeatLevelRaceData.h"

DESCRIBE(RaceItem) {
    FIELD(nameLabel);
    FIELD(level);
    FIELD(picture);
    FIELD(car);
    FIELD(wheels);
}

void RaceItem::Init(int track) {
    if (track == NBeatLevelRaceHelper::PlayerRaceTrack) {
        SetLevel(NBeatLevelRaceHelper::EventData().CurLevel());
        return GameUtils::SetAvatarImage(*picture, NGameRuntime::UserData()->profileData().fbIconPath, true);
    }
    const auto robot = NBeatLevelRaceHelper::GetRobotDataByTrack(track);
    // A lane without a robot is hidden as a whole, and one that has a robot again is shown again.
    sceneObject().SetActive(static_cast<bool>(robot));
    if (!robot) return;
    SetLevel(robot->_curLevel);
    nameLabel->SetText(robot->_name.value_or(""));
    GameUtils::SetAvatarImage(*picture, NumberText(robot->_avatarId), false);
}

void RaceItem::SetLevel(int number) { level->SetText(NumberText(number)); }

void RaceItem::SetPlace(float x) {
    // One turn covers 3.14159 * 42, about 132 units, so a move of 66 units turns the wheels by
    // half a circle.
    constexpr float degreesPerUnit = 360 / (3.14159f * 42);  // of a wheel's rim
    Vector3 place = car->transform().LocalPosition();
    // The exchange stores the new x and hands back the old one, which makes way the signed
    // distance of this step.
    const float way = x - std::exchange(place.x, x);
    car->transform().SetLocalPosition(place);
    // The angle adds up over the calls, so the wheels roll on from where they stood. Moving back
    // turns them back.
    turned -= way * degreesPerUnit;
    for (const auto& wheel : wheels) wheel->transform().SetAngle(turned);
}

Routine RaceItem::DriveTo(float x) {
    const double start = Time::now;
    // Starts wherever the car is now, so SetPlace has to come first if it should start elsewhere.
    const float from = car->transform().LocalPosition().x;
    for (float part = 0; part < 1;) {
        co_await NextFrame();
        // Capped at 1, so a late frame still ends exactly at the goal. The easing slows the car
        // towards the end: at half the time it has covered about 71 percent of the way.
        part = std::min(static_cast<float>(Time::now - start) / driveTime, 1.0f);
        SetPlace(Lerp(from, x, Eased(Easing::OutSine, part)));
    }
}
