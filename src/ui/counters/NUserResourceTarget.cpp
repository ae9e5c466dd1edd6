/*
 * Plays what happens at a counter when a reward arrives or a balance is spent. Both effects are
 * made at their first use, then kept and played again. Each play raises a counter, and the delayed
 * switch-off acts only if no later play has raised it further. An arrival also makes the counter's
 * picture swell.
 */
#include "ui/counters/NUserResourceTarget.h"

#include "core/scene/EffectUtils.h"
#include "core/scene/LayoutUtils.h"
#include "core/scene/SceneUtils.h"
#include "core/time/BehaviourExt.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "resources/NResourceManager.h"

DESCRIBE(NUserResourceTarget) {
    OPTIONAL_FIELD(flyTarget);
    FIELD(isTarget);
}

static constexpr float shownSeconds = 1;  // of an effect, after the last time it began

// Gives null when the effect cannot be loaded. The callers then play nothing and try again the
// next time.
static Ref<SceneObject> MakeEffect(const char* path, SceneObject& parent) {
    const auto effect = NResourceManager::CreateSync<SceneObject>(path);
    if (!effect) return {};
    effect->SetParent(&parent, false);
    effect->transform().SetLocalScale(1);
    return effect;
}

Ref<SceneObject> NUserResourceTarget::GetFlyTarget() {
    return flyTarget ? flyTarget : Ref<SceneObject>(&sceneObject());
}

void NUserResourceTarget::PlayAddEffect(const Vector3& pos) {
    // The picture swells even if the particle effect cannot be made.
    Swell();
    if (!_addEffect)
        if (const auto made = MakeEffect("Main/FX/Fx_ADD", sceneObject()))
            _addEffect = made->GetComponent<ParticleSystem>();
    if (!_addEffect) return;
    _addEffect->transform().SetPosition(pos);
    _addEffect->sceneObject().SetActive(true);
    _addEffect->Restart();
    // With hits at 0 and 0.4 seconds, the first delay ends at 1.0, finds the count at 2 instead of
    // its own 1 and does nothing. The second one hides the effect at 1.4.
    BehaviourExt::Delay(*this, shownSeconds, [this, hit = ++_hitCount] {
        if (hit == _hitCount && _addEffect) _addEffect->sceneObject().SetActive(false);
    });
}

// Its picture swells with each arrival, and stays large while they come fast.
void NUserResourceTarget::Swell() {
    const auto place = GetFlyTarget();
    // Only a separate picture swells. Where the counter is its own target, nothing is scaled.
    if (!place || place == &sceneObject()) return;
    // The resting size is read only when no swelling is under way, and before the old tween is
    // killed. Read at the peak, 1.25 would pass for the resting size, the next peak would be
    // 1.5625, and the picture would grow with each hit.
    if (!swelling || swelling->IsOver()) size = place->transform().LocalScale();
    if (swelling) swelling->Kill();
    swelling = Tween(*place).ScaleTo(size * 1.25f, 0.07f).ScaleTo(size, 0.16f).Id("prompt_fly_res");
}

// What falls out of a counter: a picture with frames, for each balance.
static std::string PictureOf(ItemType itemType, const std::string& typeParam) {
    const std::string folder = "Match3/Effects/Materials/";
    switch (itemType) {
        case ItemType::COIN:
            return folder + "coin_ani";
        case ItemType::GEM:
            return folder + "gem_ani";
        case ItemType::TICKET:
            return folder + "ticket_ani";
        case ItemType::FESTIVAL_CURRENCY:
            return folder + "Pack_" + typeParam + "Candy_ani";
        default:
            return "";
    }
}

void NUserResourceTarget::PlayDecreaseEffect(ItemType itemType, const std::string& typeParam) {
    // The kind of effect and its place are settled at the first call. Later calls, even for
    // another item type, reuse it and can only change the sprite. It hangs beside the counter
    // under the same parent, so the counter needs a parent.
    if (!_decreaseEffect) {
        const bool isMap = itemType == ItemType::MAP_EXPLORE_ENERGY;
        _decreaseEffect = MakeEffect(isMap ? "Main/FX/Fx_cut1" : "Main/FX/Fx_cut", *sceneObject().Parent());
        if (!_decreaseEffect) return;
        _decreaseEffect->transform().SetPosition(GameUtils::MiddleOf(*GetFlyTarget()));
    }
    const auto item = _decreaseEffect->Find("all/item");
    const auto particles = item ? item->GetComponent<ParticleSystem>() : Ref<ParticleSystem>();
    // If no picture is found, the effect keeps the sprite it had, which may come from the call
    // before.
    if (const auto picture = NResourceManager::CreateSync<Sprite>(PictureOf(itemType, typeParam)); picture && particles)
        particles->sprite = picture;
    _decreaseEffect->SetActive(true);
    GameUtils::PlayParticalSystem(*_decreaseEffect);
    BehaviourExt::Delay(*this, shownSeconds, [this, count = ++_decreaseCount] {
        if (count == _decreaseCount && _decreaseEffect) _decreaseEffect->SetActive(false);
    });
}
