/*
 * Shows one element of the board and moves, squashes, fades and animates its picture. InitElement
 * binds the view to its element and Release undoes that, through Reset when it goes back to the
 * pool. The position of the view itself belongs to the board and the landing, while squash and
 * tilt act on the anchor below it and clips on the parts below the root. Landing and fading
 * advance in OnUpdate, other motions are tweens, and Reset brings the view back to rest from them.
 */
#include "match3/view/elements/NEraseElementView.h"

#include "core/scene/SceneUtils.h"
#include "core/time/BehaviourExt.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Time.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseManager.h"
#include "match3/rules/RuleEvents.h"
#include "match3/view/board/ElementArt.h"
#include "match3/view/elements/NEraseElementPool.h"
#include "match3/view/elements/NEraseSpliceElementLayer.h"
#include "match3/view/recipes/NEraseTweenExtension.h"
#include "ui/SoundEvents.h"

DESCRIBE(NEraseElementView) {}

// Life ------------------------------------------------------------------------------------------------------------

void NEraseElementView::OnWake() {
    // The three are nested. Anchor and content shift against each other to move the pivot, and the
    // root holds the parts of the picture.
    _anchor = sceneObject().Find("anchor");
    _content = sceneObject().Find("anchor/content");
    _root = sceneObject().Find("anchor/content/root");
}

void NEraseElementView::OnDestroyed() {
    // Another view may have taken over the element by now, and its link must stay.
    if (_element && _element->view == this) _element->view = nullptr;
}

void NEraseElementView::InitElement(NEraseElement& element) {
    _element = &element;
    SetAlpha(1);
}

void NEraseElementView::OnUpdate() {
    // A negative time means that no landing runs, and a duration of 0 that no fade does.
    if (landing.time >= 0) Land(Time::delta);
    if (fading.duration > 0) {
        fading.time += Time::delta;
        // The cap makes the last step end exactly on the target. A fade from 1 to 0 over 0.2
        // seconds stands at 0.25 after 0.15 seconds.
        const float part = std::min(fading.time / fading.duration, 1.0f);
        SetAlpha(Lerp(fading.from, fading.to, part));
        if (part >= 1) fading.duration = 0;
    }
}

// Brings the picture back to rest but keeps the element, since PlayAnimation also calls it between
// two clips of a piece still on the board.
void NEraseElementView::Reset() {
    StopAnimation();
    const auto straighten = [](const Ref<SceneObject>& object) {
        if (!object) return;
        auto& place = object->transform();
        place.SetLocalPosition({});
        place.SetLocalRotation({});
        place.SetLocalScale(1);
    };
    straighten(_anchor);
    straighten(_content);
    const auto group = _element ? _element->group() : NElementGroup::NULL_;
    // In these two groups the root keeps its place and its tweens.
    if (_root && group != NElementGroup::PACKING_BOX_BORDER && group != NElementGroup::PACKING_BOX_CENTER) {
        if (Tweens::Has(_root->transform())) Tweens::Kill(_root->transform());
        straighten(_root);
    }
    for (const auto& part : movedByClips) part.PutBack();
    transform().SetLocalScale(1);
    // In the middle of a bounce the piece lies beside its cell. It goes to its target only if
    // nothing else has moved it since, and this must be asked before EndBounce clears the time.
    if (landing.time >= 0 && transform().LocalPosition() == landing.now) SetPosition(landing.target);
    EndBounce();
    if (Tweens::Has(transform())) Tweens::Kill(transform());
    fading.duration = 0;
    SetAlpha(1);
    Crop({});
}

void NEraseElementView::Release(bool useCahce) {
    if (!_element) return;  // it waits in the pool already
    // Ground and outline need the element, so they go before the link is cut. The outline hangs
    // below the root and would otherwise go along with the view.
    ShowInGroundLayer(_element->coordinate, false);
    HideOutLine();
    StopAnimation();
    if (_element->view == this) _element->view = nullptr;
    if (!useCahce)
        sceneObject().Destroy();
    else if (const auto pool = NEraseElementPool::Instance())
        pool->Put(*this);
}

// The ground ------------------------------------------------------------------------------------------------------

void NEraseElementView::SetGroundLayer(Ref<NEraseSpliceElementLayer> layer) {
    _elementGroundLayer = layer;
    ShowInGroundLayer(_element->coordinate, true);
}

void NEraseElementView::ShowInGroundLayer(NCoordinate co, bool value) {
    if (_elementGroundLayer) _elementGroundLayer->UpdateCoordinate(co, value);
}

// Clips -----------------------------------------------------------------------------------------------------------

NEraseElementView::Part::Part(SceneObject& object)
    : object(&object),
      place(object.transform().LocalPosition()),
      scale(object.transform().LocalScale()),
      rotation(object.transform().LocalRotation()),
      sprite(object.GetComponent<SpriteRenderer>()) {
    if (sprite) color = sprite->color;
}

void NEraseElementView::Part::PutBack() const {
    if (!object) return;
    object->transform().SetLocalPosition(place);
    object->transform().SetLocalScale(scale);
    object->transform().SetLocalRotation(rotation);
    if (sprite) sprite->color = color;
}

// Returns the length of the clip in seconds. A refusal returns 0 and calls back at once, so
// whoever waits for the end goes on. Only a lower priority is refused: while a clip of priority 2
// plays, 1 is turned away and 2 replaces it.
float NEraseElementView::PlayAnimation(std::string_view name, int priority, std::function<void()> callback) {
    auto& player = GameUtils::GetOrAddComponent<ClipPlayer>(sceneObject());
    const bool isPlaying = player.IsPlaying();
    const auto refuse = [&] {
        if (callback) callback();
        return 0.0f;
    };
    if (isPlaying && priority < _playingAnimPriority) {
        LogInfo("Play element anim occurred higher priority anim playing!");
        return refuse();
    }
    if (!player.Has(name)) {
        // Loaded on first use and kept in the player. A missing clip is refused before the Reset
        // below, so the one that plays is not disturbed.
        auto clip = Clip::Load("board/" + std::string(name));
        if (!clip) return refuse();
        player.AddClip(std::string(name), std::move(clip));
    }
    // The new clip starts from the rest pose, not from where the old one was cut off. This ends a
    // bounce or a fade as well.
    if (isPlaying) Reset();
    // The rest pose is recorded once, before the first clip has moved anything; later Resets
    // return to it.
    if (movedByClips.empty() && _root)
        for (int i = 0; i < _root->ChildCount(); ++i)
            GameUtils::TraverseTransform(_root->Child(i), [&](SceneObject& part) { movedByClips.emplace_back(part); });
    player.Play(name);
    _playingAnimPriority = priority;
    const float length = player.Length(name);
    // Hangs on a timer and not on the clip, so stopping the clip does not bring the call forward.
    if (callback) BehaviourExt::Delay(*this, length, std::move(callback));
    return length;
}

void NEraseElementView::StopAnimation() {
    if (const auto player = GetComponent<ClipPlayer>()) player->Stop();
}

// Pictures --------------------------------------------------------------------------------------------------------

int NEraseElementView::BaseOrder() const { return NEraseDefine::ElementLayerToOrder(_element->layer(), false); }

void NEraseElementView::SetElementImg(const NEraseElement& element, SpriteRenderer& sprite) {
    sprite.sprite = ElementArt::GetElementResource(element.name());
    sprite.sortingLayer = SortingLayer::Element;  // two specials that meet leave theirs
    // Pieces in a higher row lie above those below: row 7 gets 1 more than row 6.
    sprite.sortingOrder = NEraseDefine::ElementLayerToOrder(element.layer(), false) + element.coordinate.y;
    sprite.SetEnabled(static_cast<bool>(sprite.sprite));
}

void NEraseElementView::SetElementCurrencyImg(const NEraseElement& element, SpriteRenderer& sprite) {
    // Stays empty for other than normal elements, which switches the sprite off and so hides what
    // it showed before.
    Ref<Sprite> picture;
    if (NEraseDefine::IsNormalElement(element.name()))
        picture = Sprite::Find(element.IsBakeCakeFork() ? "Icon/common/icon_bake_cake"
                                                        : NEraseManager::Instance().GetFestivalCurrencyElementIcon());
    sprite.sortingLayer = SortingLayer::Element;
    sprite.sortingOrder = NEraseDefine::ElementLayerToOrder(element.layer(), false) + NEraseDefine::elementLayerStep;
    sprite.sprite = picture;
    sprite.SetEnabled(static_cast<bool>(picture));
}

void NEraseElementView::SetToSpecialElement() {
    for (const auto& sprite : sceneObject().GetComponentsInChildren<SpriteRenderer>()) {
        sprite->sortingLayer = SortingLayer::GameUI;
        // This is the colour of the sprite, apart from the alpha that SetAlpha gives to its
        // material.
        sprite->color = Color{1, 1, 1, 0.8f};
    }
}

void NEraseElementView::ResetObjectLayerSpriteRendersOrders() {
    // The orders are taken once, as the template has them. Each later call computes from these, so
    // a reused view does not climb higher with every element. A part of order 2 in row 3 ends up 5
    // above the base order.
    if (orders.empty())
        for (const auto& renderer : _root->GetComponentsInChildren<Renderer>(true))
            orders.emplace_back(renderer, renderer->sortingOrder);
    for (const auto& [renderer, order] : orders) {
        if (!renderer) continue;
        renderer->sortingLayer = SortingLayer::Element;
        renderer->sortingOrder = BaseOrder() + _element->coordinate.y + order;
    }
}

void NEraseElementView::SetEffectLayer() {
    constexpr int belowEffects = 1000;
    for (const auto& renderer : sceneObject().GetComponentsInChildren<Renderer>(true)) {
        // Skipping what is already there keeps a second call from subtracting again. The renderers
        // moved together keep their order among themselves.
        if (renderer->sortingLayer == SortingLayer::Effect) continue;
        renderer->sortingLayer = SortingLayer::Effect;
        renderer->sortingOrder -= belowEffects;
    }
}

// The outline -----------------------------------------------------------------------------------------------------

Ref<SpriteRenderer> NEraseElementView::ShowOutLine() {
    if (_outLine) return _outLineRender;
    const auto pool = NEraseElementPool::Instance();
    if (!pool || !_root) return {};
    _outLine = &pool->GetFx("outLine", *_root);
    auto& place = _outLine->transform();
    place.SetLocalPosition({});
    place.SetLocalRotation({});
    _outLineRender = _outLine->GetComponentInChildren<SpriteRenderer>(true);
    if (!_outLineRender) return {};
    // The pooled object still has the picture, layer and colour of its last use, so all three are
    // set.
    _outLineRender->sprite =
        Sprite::Find(std::string(NEraseDefine::FX_SpritePath) + std::string(ToText(_element->name())));
    _outLineRender->sortingLayer = SortingLayer::Element;
    _outLineRender->color = Color{};
    FixOutLineOrder(0);
    return _outLineRender;
}

void NEraseElementView::HideOutLine() {
    const auto pool = NEraseElementPool::Instance();
    if (_outLine && pool) pool->PutFx("outLine", _outLine);
    _outLine = {};
    _outLineRender = {};
}

void NEraseElementView::FixOutLineOrder(int order) {
    // An order below 1 asks for the default, just behind the piece itself.
    if (_outLineRender) _outLineRender->sortingOrder = order < 1 ? BaseOrder() - 1 : order;
}

// Landing and fading ----------------------------------------------------------------------------------------------

float NEraseElementView::GetSpeedCoefficient(float speed) {
    // Runs from 0.8 at speed 1000 to 1.2 at 2000 and stays there beyond; 1500 gives 1.
    return 0.8f + 0.4f * std::clamp((speed - 1000) / 1000, 0.0f, 1.0f);
}

void NEraseElementView::DoBounce(Vector2 target, Vector2 side, float speed, bool playSound) {
    // Clears the pivot and any earlier swing before the new landing sets its own.
    EndBounce();
    SetPosition(target);
    // The position is read back, because Land compares it with what the transform holds.
    landing = {target, side, transform().LocalPosition(), GetSpeedCoefficient(speed), 0, playSound};
    Anchor(side.x * ShakeAnchor, side.y * ShakeAnchor);
}

// How deep it has sunk beyond its place after so many beats: 1 is the first and deepest dip.
static float DipAfter(float beats) {
    struct Swing {
        float length, to;
        Easing easing;
    };
    // Each swing starts where the last one ended. After 1.7 beats the first has used up 0.7, and 1
    // of 2 beats is half way from 1 to -0.6, which gives 0.2. The lengths add up to the 6.4 beats
    // in Land, so change them together.
    static constexpr Swing swings[]{{0.7f, 1, Easing::OutCubic},
                                    {2, -0.6f, Easing::InOutSine},
                                    {3, 0.2f, Easing::InOutSine},
                                    {0.7f, 0, Easing::InOutSine}};
    float from = 0;
    for (const auto& [length, to, easing] : swings) {
        if (beats < length) return Lerp(from, to, Eased(easing, beats / length));
        beats -= length;
        from = to;
    }
    return 0;
}

void NEraseElementView::Land(float seconds) {
    // Something else has moved the piece since the last frame, so the bounce gives way and leaves
    // it there.
    if (transform().LocalPosition() != landing.now) return EndBounce();
    constexpr float beat = 0.08f, firstDip = 0.7f, all = 6.4f, depth = 10;  // seconds, beats, and board units
    landing.time += seconds;
    // A faster fall swings deeper and longer. With k of 1 the first dip is 10 units after 0.056
    // seconds and all is over after 0.512; with 1.2 it is 12 units and about 0.61 seconds.
    const float k = landing.k, beats = landing.time / (beat * k), dip = DipAfter(beats);
    SetPosition(landing.target - landing.side * (dip * depth * k));
    landing.now = transform().LocalPosition();
    // Sounds once, at the deepest point; a bounce that ends earlier stays silent.
    if (beats >= firstDip && std::exchange(landing.isLoud, false))
        Report(PlaySound{.audioName = "m_drop", .ignoreTimeScale = false});
    // Past the last beat the dip is 0, so the piece already lies exactly on its target, even after
    // a long frame.
    if (beats >= all) return EndBounce();
    if (!_anchor || landing.side == Vector2()) return;
    // At full dip with k of 1 the piece is 0.11 flatter and 0.077 wider. A negative dip stretches
    // it instead.
    const float squash = dip * 0.2f * (k - 0.45f), swell = squash * 0.7f;
    const bool isUpright = std::abs(landing.side.y) >= std::abs(landing.side.x);
    _anchor->transform().SetLocalScale(isUpright ? Vector3{1 + swell, 1 - squash, 1}
                                                 : Vector3{1 - squash, 1 + swell, 1});
}

// May be called when nothing bounces. It leaves the position alone, so whoever needs the piece on
// its target sets that first, as Reset does.
void NEraseElementView::EndBounce() {
    if (std::exchange(landing.time, -1.0f) >= 0 && _anchor) _anchor->transform().SetLocalScale(1);
    if (_bounceTween) _bounceTween->Kill();
    _bounceTween.reset();
    if (transform().LocalRotation() != Quaternion{}) transform().SetLocalRotation({});
    Anchor(0, 0);
}

void NEraseElementView::Fade(float from, float to, float duration) {
    fading = {from, to, duration, 0};
    // Without a duration the end value applies at once, and OnUpdate has nothing to do.
    SetAlpha(duration > 0 ? from : to);
}

Tween NEraseElementView::DoAlpha(float from, float to, float duration) {
    // The tween belongs to the transform, so Reset kills it with the others there. An easing may
    // overshoot, hence the clamp.
    return Tween(transform()).Run(duration, Bind(this, [this, from, to](float part) {
                                      SetAlpha(Lerp(from, to, std::clamp(part, 0.0f, 1.0f)));
                                  }));
}

void NEraseElementView::DoSideShake(int side, float speed) {
    EndBounce();
    if (!_anchor) return;
    // At speed 1500 and side 1 the anchor turns to 5.4 degrees, then to -1.8 and back to 0, in
    // about 0.34 seconds.
    const float k = GetSpeedCoefficient(speed), beat = 0.14f * k, turn = 0.9f * k * static_cast<float>(side);
    AnchorY(ShakeAnchor);
    _bounceTween = Tween(_anchor->transform())
                       .TurnTo(turn * 6, 0.7f * beat)
                       .Ease(Easing::OutCubic)
                       .TurnTo(turn * -2, 1.2f * beat)
                       .Ease(Easing::InOutSine)
                       .TurnTo(0, 0.5f * beat)
                       .Ease(Easing::InOutSine)
                       .Then(Bind(this, [this] { Anchor(0, 0); }));
}

// Unlike the shake it does not swing back: the anchor stays turned by 4 degrees to that side, and
// just the pivot returns to the middle.
void NEraseElementView::DoSideRotate(int side) {
    if (_sideRotateTween) _sideRotateTween->Kill();
    if (!_anchor) return;
    AnchorY(ShakeAnchor);
    _sideRotateTween =
        Tween(_anchor->transform()).TurnTo(static_cast<float>(side) * 4, 0.1f).OnComplete(Bind(this, [this] {
            Anchor(0, 0);
        }));
}

// The opposite shifts cancel out, so the picture stays in place while the anchor is neither turned
// nor scaled, but from now on it turns and scales about the point (-x, -y).
void NEraseElementView::Anchor(float x, float y) {
    if (!_anchor || !_content || _content->transform().LocalPosition() == Vector3{x, y}) return;
    _anchor->transform().SetLocalPosition({-x, -y});
    _content->transform().SetLocalPosition({x, y});
}

Tween NEraseElementView::DoRenderScaleByRotatedAxis(float angle, Vector2 scaleAfterTurn, float duration) {
    EndBounce();      // about the middle of the piece, not its foot
    StopAnimation();  // the clip of a tap would turn the anchor back
    // The opposite turns cancel out too, so nothing is seen until the scale changes. That then
    // works along slanted axes: an angle of 45 with a scale of 1.2 by 0.8 stretches the piece
    // along one diagonal and squeezes it along the other.
    _content->transform().SetAngle(_content->transform().Angle() + angle);
    _anchor->transform().SetAngle(_anchor->transform().Angle() - angle);
    return Tween(_anchor->transform()).ScaleTo({scaleAfterTurn.x, scaleAfterTurn.y, 1}, duration);
}
