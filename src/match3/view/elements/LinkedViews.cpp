/*
 * Draws the obstacles that run through several cells: ropes, rulers, and chains of buttons or
 * lamps. Ropes and chains take their picture from the model in InitElement, rulers in SetRuler.
 * Later calls change just what a hit has changed: a link that tore, a ruler that got shorter, a
 * lamp that was lit. Links and lamps are child objects switched on and off, so a view that is used
 * again has both states set, not only the visible one.
 */
#include "match3/view/elements/LinkedViews.h"

#include "engine/animation/Tween.h"
#include "engine/base/Contains.h"
#include "engine/base/Text.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/template/TemplateType.h"
#include "match3/model/EraseElements.h"
#include "match3/model/NEraseDefine.h"
#include "match3/view/board/ElementArt.h"

DESCRIBE(NEraseRopeView) {
    FIELD(rightGo);
    FIELD(topGo);
    FIELD(main);
    FIELD(head);
    FIELD(rightFx);
    FIELD(topFx);
}
DESCRIBE(NEraseRulerHeadView) {
    FIELD(_rotationRoot);
    FIELD(_animationNode);
    FIELD(_body);
}
DESCRIBE(NEraseButtonChainView) {
    FIELD(HConnection);
    FIELD(VConnection);
    OPTIONAL_FIELD(icon);
}
DESCRIBE(NEraseLampChainView) {
    FIELD(Lamp);
    FIELD(lampBase);
}

// Ropes -----------------------------------------------------------------------------------------------------------

void NEraseRopeView::InitElement(NEraseElement& element) {
    NEraseComplexElementView::InitElement(element);
    const auto* rope = dynamic_cast<const NEraseRopeElement*>(&element);
    const bool isHead = rope && element.group() == NElementGroup::ROPE_HEAD;
    head->SetEnabled(isHead);
    main->SetEnabled(!isHead);
    if (isHead)
        head->sprite = Sprite::Find(
            Format("Element/rope_head_{0}_{1}", NEraseDefine::GetColorDesc(rope->ropeColor), element.level()));
    ShowLinks(true);
}

// Being neighbours is not enough: both cells must hold consecutive parts of the same rope. Cells 4
// and 5 of rope 2 are linked, while cells 4 and 6, where the rope folds back beside itself, are
// not. A cell may hold several ropes, so each pair is tried until one fits.
bool NEraseRopeView::IsConnect(const NEraseRopeElement& rope, const NEraseRopeElement* neighbour) {
    if (!neighbour || !rope.ropeList) return false;
    for (const auto& mine : rope.ropeCellInfos) {
        const auto isMine = [&mine](const auto& known) { return known.ropeIndex == mine.ropeIndex; };
        if (std::ranges::none_of(*rope.ropeList, isMine)) continue;  // it is gone
        for (const auto& other : neighbour->ropeCellInfos)
            if (mine.ropeIndex == other.ropeIndex && std::abs(mine.ropeCellIndex - other.ropeCellIndex) == 1)
                return true;
    }
    return false;
}

// On init no threads fly, since a link left on by an earlier use has not torn.
void NEraseRopeView::ShowLinks(bool isInit) {
    const auto* rope = dynamic_cast<const NEraseRopeElement*>(_element);
    const auto show = [=](const Ref<SceneObject>& link, const Ref<ParticleSystem>& threads, auto neighbour) {
        const bool holds = rope && IsConnect(*rope, rope->*neighbour);
        // Asks for the old state of the link, so it has to come before SetActive.
        if (!isInit && !holds && link->IsActiveSelf()) threads->Restart();
        link->SetActive(holds);
    };
    show(rightGo, rightFx, &NEraseRopeElement::right);
    show(topGo, topFx, &NEraseRopeElement::top);
}

void NEraseRopeView::UpdateRopeView() { ShowLinks(false); }

float NEraseRopeView::DoErase() {
    UpdateRopeView();
    head->SetEnabled(false);
    const auto* rope = dynamic_cast<const NEraseRopeElement*>(_element);
    main->SetEnabled(rope && rope->InRope());  // another one may cross it
    return 1;
}

// The rope jerks, and the lock on it rattles.
void NEraseRopeView::PlayClick() {
    PlayAnimation(_element && _element->group() == NElementGroup::ROPE_HEAD ? "Rope_Lock_click"
                                                                            : "Rope_right_top_click");
}

// Rulers ----------------------------------------------------------------------------------------------------------

static constexpr float cell = NEraseDefine::CELL_SIZE;
// The last body is where the far end lies, so 3 bodies give 2 cells, and 1 or 0 give no length.
static float LengthOf(int bodies) { return static_cast<float>(std::max(bodies - 1, 0)) * cell; }

void NEraseRulerHeadView::SetRuler(const NEraseMapData::Ruler& ruler) {
    // The first body tells the direction; without bodies the ruler points to the right.
    const NCoordinate way = ruler.bodies.empty() ? NCoordinate{1, 0} : ruler.bodies[0] - ruler.head;
    const bool isMirrored = way.x + way.y < 0;  // so that light falls on it from above
    // The picture is drawn pointing right. To the left it turns by 180 degrees and would stand on
    // its head, so the flip in y turns its upper edge up again.
    _rotationRoot->transform().SetAngle(way.y > 0 ? 90 : way.y < 0 ? -90 : way.x < 0 ? 180 : 0);
    _rotationRoot->transform().SetLocalScale({1, isMirrored ? -1.0f : 1.0f, 1});
    // A slide that still runs would overwrite the length set below.
    Tweens::Kill(_animationNode->transform());
    Stretch(LengthOf(static_cast<int>(ruler.bodies.size())));
}

void NEraseRulerHeadView::PositionAnimation(int bodies) {
    // Starts from where the end is now, so SetRuler must have placed it before.
    const float from = _animationNode->transform().LocalPosition().x, to = LengthOf(bodies);
    Tween(_animationNode->transform())
        .Run(0.4f, Bind(this, [this, from, to](float part) { Stretch(Lerp(from, to, part)); }))
        .Ease(Easing::OutBack);
}

// From the edge of the head's cell to that of the last one.
void NEraseRulerHeadView::Stretch(float length) {
    _animationNode->transform().SetLocalPosition({length, 0});
    _body->size = {length + cell, _body->size.y};
    _body->transform().SetLocalPosition({length / 2, 0});
}

// Chains ----------------------------------------------------------------------------------------------------------

void NEraseButtonChainView::InitElement(NEraseElement& element) {
    NEraseComplexElementView::InitElement(element);
    const auto* chain = dynamic_cast<const NEraseButtonChainElement*>(&element);
    // An element of another type counts as having no connections, so both links go off.
    const auto isConnected = [chain](NDirection way) { return chain && Contains(chain->connectedDirs(), way); };
    HConnection->SetActive(isConnected(NDirection::RIGHT));
    VConnection->SetActive(isConnected(NDirection::TOP));
    if (icon) icon->sprite = ElementArt::GetElementResource(element.name());
}

void NEraseLampChainView::InitElement(NEraseElement& element) {
    NEraseButtonChainView::InitElement(element);
    const auto* lamp = dynamic_cast<const NEraseLampChainElement*>(&element);
    // Exactly one of the two shows; an element that is no lamp gets the dark one.
    Lamp->SetActive(!lamp || !lamp->justTrigger);
    lampBase->SetActive(lamp && lamp->justTrigger);
}

void NEraseLampChainView::InitForEditor(NEraseElement& element) {
    InitElement(element);
    lampBase->SetActive(true);
}

// Makes the same switch as InitElement does for a triggered lamp, without setting up the rest
// again.
void NEraseLampChainView::CloseLamp() {
    Lamp->SetActive(false);
    lampBase->SetActive(true);
}
