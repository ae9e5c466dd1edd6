/*
 * Holds the building blocks that the board's recipes share: timed effects, sounds, the release of
 * views, and events about goals. A recipe collects steps in a Tween and hands them out through
 * Unit(), while effects go to the animation player themselves and return to the pool after their
 * time. Init() and SetCurrentMap() come before play; after LeaveScreen(), gameUI() answers with a
 * fallback that does nothing. Because scaling and delayed release run late, they first compare the
 * element's view with the one they remembered.
 */
#include "match3/view/recipes/AnimKit.h"

#include "engine/base/Log.h"
#include "engine/draw/LineRenderer.h"
#include "engine/draw/ParticleSystem.h"
#include "match3/levels/BoardEvents.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NTargetHelper.h"
#include "match3/rules/RuleEvents.h"
#include "match3/view/elements/NEraseElementPool.h"
#include "ui/SoundEvents.h"

void AnimKit::Init(IEraseGameUI& ui, NEraseRuntimeData& runtime) {
    _gameUI = &ui;
    _runtimeData = &runtime;
}

IEraseGameUI& AnimKit::gameUI() const {
    // Before Init() and after LeaveScreen() callers get this object, so they have no null to test.
    // It reports each goal as finished, so NeedFlyTarget() turns false and nothing sets off for a
    // screen that has closed.
    static struct : IEraseGameUI {
        Vector3 GetTargetPosition(NLvTarget) override { return {}; }
        bool IsTargetDisplayFinished(NLvTarget) override { return true; }
        void PrepareTargetCollect(NLvTarget) override {}
        void PlayTargetCollect(NLvTarget) override {}
    } nowhere;
    return _gameUI ? *_gameUI : nowhere;
}

// Tweens ----------------------------------------------------------------------------------------------------------

Anims AnimKit::Unit(Tween steps) {
    Anims anims;
    anims.push_back(std::make_unique<NTweenAnim>(std::move(steps)));
    return anims;
}

void AnimKit::TweenDelay(std::function<void()> callback, float duration) const {
    Tween().Wait(duration).Then(Step(std::move(callback)));
}

void AnimKit::KillHintBounce(SceneObject& root) {
    if (Tweens::Has(root.transform())) Tweens::Kill(root.transform(), true);
}

// Effects and sounds ----------------------------------------------------------------------------------------------

void AnimKit::FxWithDuration(std::string fxName, NCoordinate co, float duration, FxOptions options) {
    const float delay = options.delay;
    auto show = [this, fxName = std::move(fxName), co, duration, options = std::move(options)] {
        const auto pool = NEraseElementPool::Instance();
        if (!pool) return;
        auto& parent = options.parent ? *options.parent : _mapBoard.currentMapGrid().effectRoot();
        const Vector2 base = options.parent ? Vector2() : co.ToMapPosition();
        auto& fx = pool->GetFx(fxName, parent);
        // A pooled object may still have the place, size and turn of its last use, so all three
        // are set anew. onBegin comes after them and can override them, but it runs before the
        // particles restart.
        fx.transform().SetLocalPosition(base + options.delta);
        fx.transform().SetLocalScale(options.scale > 0 ? options.scale : 1);
        fx.transform().SetLocalRotation({});
        if (options.onBegin) Guarded("the begin of an effect", [&] { options.onBegin(fx); });
        for (const auto& system : fx.GetComponentsInChildren<ParticleSystem>()) system->Restart(false);
        // Cleared once the object is in place, or the trail could draw a streak from where it was
        // last used.
        for (const auto& trail : fx.GetComponentsInChildren<TrailRenderer>()) trail->Clear();
        // Only now, so that a frame that is longer than the effect can't end it before it has begun.
        player().DelayCall(duration, [fxName, onFinish = options.onFinish, shown = Ref<SceneObject>(&fx)] {
            if (shown && onFinish) Guarded("the end of an effect", [&] { onFinish(*shown); });
            // A tween that still runs would go on moving the object after the pool has lent it to
            // another effect. onFinish comes first, while the object still belongs to this one.
            if (shown && Tweens::Has(shown->transform())) Tweens::Kill(shown->transform());
            if (const auto shelf = NEraseElementPool::Instance()) shelf->PutFx(fxName, shown);
        });
    };
    // The duration starts when the effect appears, so the delay comes on top: delay 0.3 and
    // duration 4 end it 4.3 seconds after the call.
    if (delay > 0)
        player().DelayCall(delay, std::move(show));
    else
        player().CallBeforeDrawing(std::move(show));
}

void AnimKit::ScaleParticle(SceneObject& go, float scale) {
    for (const auto& system : go.GetComponentsInChildren<ParticleSystem>(true))
        system->transform().SetLocalScale(scale);
}

// There are seven colours, so the index is held within 0 to 6: 9 takes the last one and -1 the
// first. Alpha is kept, so fades in the effect survive. FxWithDuration() resets no colours, so
// paint on each use.
void AnimKit::Paint(SceneObject& fx, int eraseColor) {
    static constexpr Color light[]{{1, 0.93f, 0.75f},     {0.38f, 0.7f, 1}, {1, 0.84f, 0.28f}, {0.95f, 0.9f, 1},
                                   {0.45f, 0.87f, 0.33f}, {1, 0.36f, 0.3f}, {0.72f, 0.45f, 1}};
    const auto tinted = fx.Find("tinted");
    if (!tinted) return;
    const Color& color = light[std::clamp(eraseColor, 0, static_cast<int>(std::size(light)) - 1)];
    for (const auto& system : tinted->GetComponentsInChildren<ParticleSystem>(true))
        for (Color& stage : system->colors) stage = color.WithAlpha(stage.a);
    for (const auto& sprite : tinted->GetComponentsInChildren<SpriteRenderer>(true))
        sprite->color = color.WithAlpha(sprite->color.a);
}

void AnimKit::FlashCellGround(NCoordinate co, float delay) {
    // Cells outside the map are dropped here, so callers may pass the whole shape of a blast
    // without cutting it at the edge.
    if (!_eraseMap || !_eraseMap->IsAreaInside(co)) return;
    FxWithDuration("fx_cell_flash", co, 0.6f, {.delay = delay, .onBegin = [](SceneObject& fx) {
                                                   fx.transform().SetLocalScale(1.1f);
                                                   if (const auto flash = fx.GetComponent<NEraseCellFlash>())
                                                       flash->Flash();
                                               }});
}

void AnimKit::FlashElementGround(const NEraseElement& element, float delay) {
    for (const NCoordinate co : element.GetCoordinates()) FlashCellGround(co, delay);
}

// Needs a current map. The cell may be any of those under a large element, so the effect moves to
// the element's own coordinate and takes its longer side: 2 by 3 gives size 3. onBegin sets the
// place again, because FxWithDuration() knows only single cells.
void AnimKit::PlayLockElementEffect(NCoordinate co) {
    const auto* element = _eraseMap->GetTopElement(co);
    const int size = element ? std::max(element->width(), element->height()) : 1;
    if (element) co = element->coordinate;
    FxWithDuration("FX_tishi", co, 2, {.onBegin = [co, size](SceneObject& fx) {
                       fx.transform().SetLocalPosition(NEraseMapBoard::Coordinate2Pos(co, size, size));
                       ScaleParticle(fx, static_cast<float>(size));
                   }});
}

void AnimKit::PlayAudio(std::string_view audioName) {
    Report(PlaySound{.audioName = std::string(audioName), .ignoreTimeScale = false});
}

Anims AnimKit::PlayAudio(std::string_view audioName, float delay) {
    Tween steps;
    // The name is copied, since the caller's text may be gone when the step runs.
    steps.Wait(delay).Then(Step([name = std::string(audioName)] { PlayAudio(name); }));
    return Unit(std::move(steps));
}

// Views -----------------------------------------------------------------------------------------------------------

Ref<NEraseElementView> AnimKit::CreateElementView(NEraseElement& e) {
    if (!e.currentCell) return {};
    auto& view = _mapBoard.currentMapGrid().CreateElement(e);
    view.SetVisiable(true);
    view.SetPosition(e.coordinate);
    return &view;
}

void AnimKit::ReleaseElementView(NEraseElement& e) {
    if (e.view) e.view->Release(true);
    e.view = nullptr;
}

void AnimKit::ReleaseBehindFx(NEraseElement& e, float seconds, float growth) {
    if (!e.view) return;
    Tween(e.view->root().transform()).ScaleTo(growth, seconds).Ease(Easing::InQuad);
    player().DelayCall(seconds, [this, &e, view = Ref<NEraseElementView>(e.view)] {
        if (view && e.view == view.Get()) ReleaseElementView(e);
    });
}

void AnimKit::AppendErase(NEraseElement& e, Tween& steps, const Vanishing& how) {
    if (!e.view) return;
    constexpr float largest = 1.1f, overshoot = 3;
    // Somebody else may release the view meanwhile; the pool has straightened it then, and it may show another element.
    const auto scale = [this, view = Ref<NEraseElementView>(e.view), &e](float from, float to) {
        return Step([view, &e, from, to](float part) {
            if (view && e.view == view.Get()) view->root().transform().SetLocalScale(Lerp(from, to, part));
        });
    };
    // Without swelling the shrinking starts from full size. With it the picture first grows from 1
    // to 1.1 and shrinks from there, so the two parts join without a jump.
    if (how.swelling > 0) steps.Run(how.swelling, scale(1, largest)).Ease(Easing::OutSine);
    steps.Run(how.shrinking, scale(how.swelling > 0 ? largest : 1, 0))
        .Ease(how.easing, overshoot)
        .Then(Step([this, &e] { ReleaseElementView(e); }));
}

// Layer numbers grow downwards to OBJECT. The result is the length of the lowest clip that played,
// not of the longest: 0.5 for the top, 0 for the next and 0.3 for the piece give 0.3.
float AnimKit::PlayAnimToAllUnderLayer(const NEraseElement& top, std::string_view clip) const {
    float length = top.view ? top.view->PlayAnimation(clip) : 0;
    const auto* cell = _eraseMap->GetCell(top.coordinate);
    if (!cell) return length;
    for (int layer = static_cast<int>(top.layer()) + 1; layer <= static_cast<int>(NElementLayer::OBJECT); ++layer)
        if (const auto* element = cell->Get(static_cast<NElementLayer>(layer)); element && element->view)
            if (const float seconds = element->view->PlayAnimation(clip); seconds > 0) length = seconds;
    return length;
}

// Goals -----------------------------------------------------------------------------------------------------------

bool AnimKit::NeedFlyTarget(NElementName name) const {
    const auto target = NTargetHelper::GetTarget(name);
    return NTargetHelper::TargetNeedFlyAnim(target) && !gameUI().IsTargetDisplayFinished(target);
}

bool AnimKit::IsDecorateTarget(NElementName name) const {
    return _eraseMap && _eraseMap->hasDecorationArea() &&
           NTargetHelper::GetDecorateTarget(name) != NDecorationAreaTarget::NULL_;
}

void AnimKit::IncreaseTargetDisplay(NLvTarget target) { Report(EraseIncreaseTargetDisplay::Create(target)); }

void AnimKit::SyncTargetNeedDisplay(NLvTarget target) { Report(EraseSyncTargetNeedDisplay::Create(target)); }
