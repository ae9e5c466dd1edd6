/*
 * Flies planes and rockets across the board to a target cell and shows the hit there. Each flight
 * fixes its goal and works out its timing when it is called; the steps then create an effect whose
 * begin callback sets the plane on a path, circling or curved. Follow moves it and turns it along
 * the way, and Strike ends the flight with sound, blast and flash. Points are in the board's local
 * space, so places that come from the screen are converted first.
 */
#include <cmath>

#include "engine/base/Random.h"
#include "match3/view/elements/NErasePlaneElement.h"
#include "match3/view/recipes/BoardAnims.h"

static constexpr float resting = 52;  // degrees: how a plane stands on its cell

// A unit vector: 0 degrees gives {1, 0} and 90 gives {0, 1}.
static Vector2 HeadingOf(float degrees) {
    const float angle = degrees * pi / 180;
    return {std::cos(angle), std::sin(angle)};
}

// It circles on a tightening turn until it points at the target, and then flies straight in.
static std::vector<Vector3> PathOf(Vector2 at, Vector2 target, float angle, bool isClockwise) {
    // Each step adds a point 15 units further on. The cosine of 0.94 accepts a heading within
    // about 20 degrees of the target.
    constexpr float step = 15, sharpest = 5, aligned = 0.94f;
    constexpr int fewest = 48, most = 181;
    std::vector<Vector3> path;
    // The turn per step grows from 2.05 degrees by 0.05 and stops growing at 5. By the 48th point
    // the heading has swung by 150.4 degrees.
    for (float turn = 2.05f;; turn += 0.05f) {
        const Vector2 heading = HeadingOf(angle);
        at = at + heading * step;
        path.push_back(at);
        const Vector2 way = target - at;
        const int steps = static_cast<int>(path.size());
        // The test compares the dot product with the length instead of dividing, so standing
        // exactly on the target does no harm. The limit of 181 points ends a circle that never
        // lines up; with the target added, a path has 49 to 182 points.
        if (steps >= most || (steps >= fewest && heading.x * way.x + heading.y * way.y > aligned * way.Length())) break;
        angle += std::min(turn, sharpest) * (isClockwise ? -1.0f : 1.0f);
    }
    path.push_back(target);
    return path;
}

// Along the path, and the plane looks where it flies.
static Tween Follow(SceneObject& fx, std::vector<Vector3> path, float duration, bool isWorld) {
    const Ref<NErasePlaneElement> plane = fx.GetComponent<NErasePlaneElement>();
    Tween flight(fx.transform());
    flight.Along(std::move(path), duration, isWorld, false).Ease(Easing::InSine);
    // `last` starts at the place the object has now, so it must be put at its start before Follow
    // is called.
    flight.OnUpdate(Bind(&fx, [&fx, plane, last = Vector2(fx.transform().Position())]() mutable {
        const Vector2 now = fx.transform().Position(), way = now - std::exchange(last, now);
        // A step this short gives no usable direction, so the plane keeps the one it had.
        if (plane && way.Length() > 0.01f) plane->Turn(std::atan2(way.y, way.x) * 180 / pi);
    }));
    return flight;
}

Vector2 BoardAnims::MiddleOf(NCoordinate co) const {
    // An element may cover several cells: its middle follows from its own coordinate and size,
    // whichever of its cells was asked for. An empty cell gives its own place.
    const auto* element = _eraseMap->GetTopElement(co);
    return element ? NEraseMapBoard::Coordinate2Pos(element->coordinate, element->width(), element->height())
                   : co.ToMapPosition();
}

void BoardAnims::Strike(NCoordinate target, Vector2 place, const std::string& fxName) {
    PlayAudio("m_cross_2");
    // The effect belongs to the target's cell, and the offset moves it to the middle of a larger
    // element.
    FxWithDuration(fxName, target, 2, {.delta = place - target.ToMapPosition()});
    // Looked up at the moment of the hit, as the piece may have gone during the flight.
    if (const auto* element = _eraseMap->GetTopElement(target))
        FlashElementGround(*element, 0);
    else
        FlashCellGround(target, 0);
}

Anims BoardAnims::FlyPlane(NCoordinate co, std::string_view flyFxName, float duration, NCoordinate target,
                           float zAngle) {
    if (target == NCoordinate::invalid) return {};
    constexpr float early = 0.12f;
    // The hit comes 0.12 seconds before the time that was asked for, and all later times count
    // from this shorter one.
    duration -= early;
    const Vector2 to = MiddleOf(target);
    const auto takeOff = [=](SceneObject& fx) {
        constexpr float rise = 0.3f, margin = 0.02f;
        const auto plane = fx.GetComponent<NErasePlaneElement>();
        if (!plane) return;
        const float wait = NEraseConfig::segConfig().Square_Plane_Launch_Wait;
        // A start within one degree of the resting angle needs no turn, and its time goes to the
        // flight instead.
        const float turn = std::abs(zAngle - resting) > 1 ? 0.15f : 0;
        plane->Rest(resting);
        Tween flight(fx.transform());
        flight.Wait(wait).Then(Bind(&*plane, [&plane = *plane, left = duration - wait] {
            plane.PlayLaunch();
            plane.SetShadow(left);
        }));
        flight.Wait(rise);
        if (turn > 0)
            flight.Run(turn, Bind(&*plane,
                                  [&plane = *plane, zAngle](float part) { plane.Turn(Lerp(resting, zAngle, part)); }));
        // What is left after the other phases. With a duration of 2 it is 1.88 - wait - 0.15 - 0.3
        // - 0.02, so 1.41 less the wait; without a turn it is 1.56 less the wait. The margin lets
        // the path end just before the effect does. A target to the left is approached clockwise.
        flight.Append(Follow(fx, PathOf(co.ToMapPosition(), to, zAngle, to.x < co.ToMapPosition().x),
                             duration - wait - turn - rise - margin, false));
    };
    Tween steps;
    steps
        .Then(Step([=, this, fxName = std::string(flyFxName)] {
            PlayLockElementEffect(target);
            FxWithDuration(fxName, co, duration, {.onBegin = takeOff});
        }))
        .Wait(duration)
        .Then(Step([=, this] { Strike(target, to, "fx_shizi_baozha"); }));
    return Unit(std::move(steps));
}

// From its bar beside the board, in the lower left corner of the screen.
Anims BoardAnims::EnergySpade(NCoordinate target, float startAngle, float& flightTime) {
    constexpr float duration = 2, awayFromEdge = 80;  // degrees
    // Set on the call itself, so the caller knows the time of the hit before any step has run.
    flightTime = duration;
    const Vector2 place = MiddleOf(target), from = _mapBoard.World2Local(gameUI().energyRoot());
    Tween steps;
    steps.Then(Step([=, this] {
        PlayLockElementEffect(target);
        PlayAudio("m_airplane_start");
        gameUI().EnergyPrepare();
        FxWithDuration("fx_energy_rocket", target, duration,
                       {.onBegin =
                            [=](SceneObject& fx) {
                                // It leaves 80 degrees off the given angle and circles back
                                // clockwise; the same heading goes to the plane and to the path,
                                // so that it doesn't jerk at the start.
                                const float heading = startAngle + awayFromEdge;
                                TakeOff(fx, from, heading, duration, PathOf(from, place, heading, true));
                            },
                        .onFinish =
                            [=, this](SceneObject&) {
                                gameUI().EnergyEnd();
                                Strike(target, place, "fx_zhifeiji");
                            }});
    }));
    return Unit(std::move(steps));
}

// Each takes its own time.
Anims BoardAnims::PreClearPlane(NCoordinate shownFor, NCoordinate target, float startAngle, float& flightTime) {
    const float duration = flightTime = Random::Range(1.0f, 1.5f);
    const auto booster = gameUI().GetBoosterTransform(shownFor);
    // Without a booster to start from, the flight begins at the world's origin.
    const Vector2 place = MiddleOf(target),
                  from = _mapBoard.World2Local(booster ? booster->transform().Position() : Vector3());
    Tween steps;
    steps.Then(Step([=, this] {
        PlayLockElementEffect(target);
        PlayAudio("m_airplane_start");
        const auto leave = [=](SceneObject& fx) {
            // The control point lies off the middle, at right angles to the way and as far out as
            // the way is long. From {0, 0} to {100, 0} it is {50, 100}, and the curve passes {50,
            // 50} halfway.
            const Vector2 way = place - from, control = from + way * 0.5f + Vector2{-way.y, way.x};
            std::vector<Vector3> path;
            for (int i = 0; i <= 10; ++i) {
                const float t = static_cast<float>(i) / 10, u = 1 - t;
                path.push_back(from * (u * u) + control * (2 * t * u) + place * (t * t));
            }
            TakeOff(fx, from, startAngle, duration, std::move(path));
        };
        FxWithDuration("fx_energy_rocket_01", target, duration, {.onBegin = leave, .onFinish = [=, this](SceneObject&) {
                                                                     Strike(target, place, "fx_zhifeiji");
                                                                 }});
    }));
    return Unit(std::move(steps));
}

void BoardAnims::TakeOff(SceneObject& fx, Vector2 from, float angle, float duration, std::vector<Vector3> path) {
    PlayAudio("m_airplane_fly");
    // This has to come before Follow, which takes the present position as its first one.
    fx.transform().SetLocalPosition(from);
    if (const auto plane = fx.GetComponent<NErasePlaneElement>()) {
        plane->Rest(angle);
        plane->SetShadow(duration);
    }
    Follow(fx, std::move(path), duration, false);
}
