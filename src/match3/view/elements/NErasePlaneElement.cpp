/*
 * Turns a plane together with its shadow, and shows height by moving them apart. Lift takes a part
 * from 0, on the ground, to 1, at full height; Rest sets it to 0 at once, while SetShadow changes
 * it over time.
 */
#include "match3/view/elements/NErasePlaneElement.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Tween.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

DESCRIBE(NErasePlaneElement) {
    FIELD(main);
    FIELD(shadow);
}

void NErasePlaneElement::Rest(float angle) {
    Turn(angle);
    Lift(0);
}

void NErasePlaneElement::Turn(float degrees) {
    main->transform().SetAngle(degrees);
    shadow->transform().SetAngle(degrees);
}

void NErasePlaneElement::PlayLaunch() {
    if (const auto clips = GetComponent<ClipPlayer>()) clips->Play("fx_square_erase_fashe");
}

void NErasePlaneElement::SetShadow(float duration) {
    constexpr float rise = 0.5f;
    // Half a second up, a wait, half a second down: a flight of 3 seconds stays at full height for
    // 2. The duration should be at least 1, or no time is left for the wait.
    Tween(*this)
        .Run(rise, Bind(this, [this](float part) { Lift(part); }))
        .Ease(Easing::InOutSine)
        .Wait(duration - 2 * rise)
        .Run(rise, Bind(this, [this](float part) { Lift(1 - part); }))
        .Ease(Easing::InOutSine);
}

// The higher it flies, the nearer it is to the player, and the smaller its shadow far below.
void NErasePlaneElement::Lift(float part) {
    constexpr float height = 256, nearer = 0.35f, smaller = 0.2f;
    main->transform().SetLocalScale(1 + nearer * part);
    // The plane keeps its place and grows to 1.35; the shadow slides 256 down and shrinks to 0.8.
    shadow->transform().SetLocalPosition({0, -height * part, 0});
    shadow->transform().SetLocalScale(1 - smaller * part);
}
