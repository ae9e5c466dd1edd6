/*
 * Shows one picture above its shadow and works out height, size and tilt while it is in the air. A
 * flight begins by choosing a sprite, which also puts both roots back to rest and gives the
 * renderers their drawing order. The two flight methods then run a linear tween, and at each step
 * turn the elapsed part into a height that goes through Lift. Tilt is set on the roots and lift on
 * the icons within them, so neither overwrites the other.
 */
#include "match3/view/elements/NEraseFlyElement.h"

#include "core/time/BehaviourExt.h"
#include "engine/animation/Tween.h"
#include "engine/base/Text.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NSegmentConfig.h"
#include "match3/view/board/ElementArt.h"

DESCRIBE(NEraseFlyElement) {
    FIELD(mainRoot);
    FIELD(shadowRoot);
    FIELD(mainIcon);
    FIELD(shadowIcon);
}

// Shared by all flights. It grows with each call of SetSortingOrder, not once a flight: SetTowel
// uses up three numbers, one through SetElement and two of its own.
int NEraseFlyElement::staticOrder = 0;
static constexpr int orderAboveScreen = 1000;

void NEraseFlyElement::InitRoot() {
    for (const auto& root : {mainRoot, shadowRoot}) {
        root->transform().SetLocalPosition({});
        root->transform().SetLocalRotation({});
        root->transform().SetLocalScale(1);
    }
    Lift(0, 1, 1);
}

void NEraseFlyElement::SetElement(NElementName name) {
    const auto row = NTableManager::GetM3ElementByID(name);
    // A name without a table row gets the group NULL_, so it skips both special pictures and is
    // looked up by its name.
    const auto group = row ? row->Group : NElementGroup::NULL_;
    if (group == NElementGroup::STATUE) return SetElement(ElementArt::GetElementSprite("STATUE_DIAMOND"));
    if (group == NElementGroup::JEWELRY_BOX) return SetElement(ElementArt::GetElementSprite("JEWELRY"));
    SetElement(ElementArt::GetElementResource(name));
}

void NEraseFlyElement::SetElement(Ref<Sprite> sprite) {
    InitRoot();
    mainIcon->sprite = shadowIcon->sprite = sprite;
    SetSortingOrder(SortingLayer::GameUI, orderAboveScreen);
}

void NEraseFlyElement::SetTowel(int color) {
    SetElement(ElementArt::GetElementSprite(Format("Element/rainbow_cake_{0}", NEraseDefine::GetColorDesc(color))));
    // Colours 1 to 6 become indices 0 to 5; a value outside is clamped, so 0 uses the first place.
    const auto place = static_cast<size_t>(std::clamp(color, 1, 6) - 1);
    // Must come after SetElement, which has just put the picture above the screen.
    SetSortingOrder(SortingLayer::Element, NEraseDefine::ElementLayerToOrder(NElementLayer::OBJECT, false) +
                                               NEraseDefine::towelColors[place] + 10);
    BehaviourExt::SafeDelay(*this, 0.15f, [this] { SetSortingOrder(SortingLayer::GameUI, orderAboveScreen); });
}

void NEraseFlyElement::SetSortingOrder(SortingLayer layer, int order) {
    mainIcon->sortingLayer = shadowIcon->sortingLayer = layer;
    // The shadow takes no number from the counter. With order 1000 and a counter at 5, the picture
    // gets 1005 and the shadow 999, so shadows of the same layer and order stay below all their
    // pictures.
    mainIcon->sortingOrder = order + staticOrder++;
    shadowIcon->sortingOrder = order - 1;
}

// The higher it is, the larger it looks, and the smaller its shadow.
void NEraseFlyElement::Lift(float height, float nearer, float smaller) {
    mainIcon->transform().SetLocalPosition({0, height});
    mainIcon->transform().SetLocalScale(nearer);
    shadowIcon->transform().SetLocalScale(smaller);
}

// In degrees, at a part of the flight.
static float SwayAt(float part) {
    const auto between = [part](float begin, float end) {
        return std::clamp((part - begin) / (end - begin), 0.0f, 1.0f);
    };
    // Runs without a jump from 6 up to 10 at 0.33, down to -6 at 0.8 and back to 0 at the end.
    // Halfway through the middle stretch, at 0.565, it gives 10 - 16 * 0.5 = 2.
    if (part < 0.33f) return 6 + 4 * between(0, 0.33f);
    if (part < 0.8f) return 10 - 16 * between(0.33f, 0.8f);
    return -6 + 6 * between(0.8f, 1);
}

void NEraseFlyElement::TargetFlyUpWithDuration(float duration, float height, bool rotate) {
    for (const auto& root : {mainRoot, shadowRoot}) Tween(root->transform()).MoveTo({}, duration);  // out of its sway
    // The gap between the present angle and the first sway of 6 degrees. Added in full at the
    // start and gone after a fifth of the flight, it avoids a jerk: from 30 degrees the gap is 24,
    // and at part 0.1 half of it is left.
    const float turned = mainRoot->transform().Angle() - SwayAt(0);  // what goes at once stands upright
    Tween(transform())
        .Run(duration, Bind(this,
                            [this, height, rotate, turned](float part) {
                                const float up = NSegmentConfig::flyTargetHeightCurve(part) * height;
                                // At a height of 256 the picture is twice as large and the shadow
                                // about two thirds of its size.
                                Lift(up, 1 + up / 256, 1 - up / 750);
                                if (!rotate) return;
                                for (const auto& root : {mainRoot, shadowRoot})
                                    root->transform().SetAngle(SwayAt(part) + turned * std::max(1 - 5 * part, 0.0f));
                            }))
        .Ease(Easing::Linear);
}

void NEraseFlyElement::FlyUpWithDuration(float duration, float height, float hScale) {
    Tween(transform())
        .Run(duration, Bind(this,
                            [this, height, hScale](float part) {
                                // A parabola: 0 at both ends and the full height in the middle, as
                                // 4 * 0.5 * 0.5 = 1. At a quarter of the time it is at three
                                // quarters of the height.
                                const float up = 4 * height * part * (1 - part);
                                // Sizes follow the unreduced height, so with an hScale of 0 the
                                // picture still grows and shrinks in place.
                                Lift(up * hScale, 1 + up / 1000, 1 - up / 1500);
                            }))
        .Ease(Easing::Linear);
}
