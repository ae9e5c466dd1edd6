/*
 * Flies rewards to their counters or back, and other objects to any target. FlyResource looks up
 * the item, the counter and the look, copies the icon's template and starts RunFlight; FlyEffect
 * starts RunFlyEffect on the object it is given. Both routines feed the passing time to a
 * FlightPath, which moves the pieces and reports arrivals. A flight that cannot start, or loses
 * its target on the way, still calls onFinish.
 */
#include <algorithm>

#include "core/scene/LayoutUtils.h"
#include "core/time/BehaviourExt.h"
#include "engine/animation/Easing.h"
#include "engine/base/Log.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"
#include "engine/template/Template.h"
#include "tables/ItemTables.h"
#include "ui/SoundEvents.h"
#include "ui/counters/FindResLabel.h"
#include "ui/counters/NFlyResIcon.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/prompts/NCommonPromptLayer.h"

// Flights are routines of the layer: the end of a level, which stops all tweens, leaves them alone.

// How a kind of reward flies, and what becomes of it in the counter.
struct NCommonPromptLayer::FlightLook {
    // With Shines the counter plays its effect at each arrival. ShinesAndHides does so too, but
    // the icon shrinks to half its size and is hidden afterwards. PlaysOwnClip leaves the counter
    // alone and plays a closing clip on the icon.
    enum Ending { Shines, ShinesAndHides, PlaysOwnClip };
    Ref<NFlyResIcon> icon;
    std::string sound, flightSound;
    Ending ending = Shines;
};

NCommonPromptLayer::FlightLook NCommonPromptLayer::LookOf(ItemType type, const std::string& typeParam,
                                                          bool isOne) const {
    switch (type) {
        case ItemType::COIN:
            return {isOne ? oneCoinFlyTemplate : coinFlyTemplate, "ui_coin", "ui_coin_fly"};
        case ItemType::GEM:
            return {gemFlyTemplate, "ui_gem", "ui_gem_fly"};
        case ItemType::ENERGY:
        case ItemType::UNLIMITED_ENERGY:
        case ItemType::EXTRA_LEVEL_ENERGY:
            return {itemFlyTemplate, "ui_energy", "ui_item_fly", FlightLook::ShinesAndHides};
        case ItemType::BEAUTY:
            return {beatyFlyTemplate, "ui_beauty", "ui_beauty_fly", FlightLook::PlaysOwnClip};
        case ItemType::TICKET:
            return {ticketFlyTemplate, "ui_ticket", "ui_ticket_fly"};
        case ItemType::CHALLENGE_STEP:
            return {itemFlyTemplate, "ui_weekly_step", "ui_weekly_step_fly", FlightLook::ShinesAndHides};
        case ItemType::FESTIVAL_CURRENCY: {
            // The same in all years.
            const auto isOf = [&](const char* festival) { return typeParam.starts_with(festival); };
            // Only the start of the parameter counts, so "winter_a" and "winter_b" both give
            // ui_snowflake, and ui_snowflake_fly for the flight. An unknown festival sounds like a
            // ticket.
            const std::string sound = isOf("halloween")                         ? "ui_candy"
                                      : isOf("thanksgiving") || isOf("harvest") ? "ui_acorn"
                                      : isOf("winter")                          ? "ui_snowflake"
                                      : isOf("blossom")                         ? "ui_blossom"
                                                                                : "ui_ticket";
            return {halloweenCurrencyFlyTemplate, sound, sound + "_fly"};
        }
        case ItemType::AVATAR:
        case ItemType::AVATAR_FRAME:
            return {iconFlyTemplate, "ui_booster", "ui_item_fly", FlightLook::PlaysOwnClip};
        default:
            return {itemFlyTemplate, "ui_booster", "ui_item_fly", FlightLook::ShinesAndHides};
    }
}

static void Call(const std::function<void()>& callback) {
    if (callback) Guarded("the end of a flight", callback);
}

// What flies to a dialog goes with it; the screen below all dialogs stays.
static void Join(const SceneObject& target, SceneObject& flying) {
    const auto dialog = target.GetComponentInParent<NGameDialogBase>();
    // Index 0 is that lowest screen, so only a dialog above it takes the object over.
    if (dialog && NUIManager::Instance()->FindDialogIndex(dialog) > 0) dialog->SetFlyFx(&flying);
}

// The way ------------------------------------------------------------------------------------------------------------

// One or more objects on curves to one place, each a moment after the one before it.
class FlightPath {
public:
    // `bend`: how far the middle lies beside the straight way, in parts of its length.
    FlightPath(Vector3 to, float bend, bool isReverse, float seconds, float endScale)
        : to(to), bend(bend), seconds(seconds), endScale(endScale), isReverse(isReverse) {}

    // The place and the size are read now, so the object must already stand where its flight
    // begins. A null is passed over.
    void Add(Ref<SceneObject> object) {
        if (object) pieces.push_back({object, object->transform().Position(), object->transform().LocalScale()});
    }
    float Seconds() const { return seconds; }
    // Calls with each that arrives.
    template <class Function>
    void MoveTo(float time, Function onArrival) {
        constexpr float betweenTwo = 0.035f;
        const float last = betweenTwo * static_cast<float>(pieces.size()) - betweenTwo;
        float start = 0;
        for (Piece& piece : pieces) {
            // With 5 pieces and 0.7 seconds, the last starts after 4 * 0.035 = 0.14 seconds and
            // each has 0.56 for its way, so the last arrives at 0.7. The lower limit keeps the
            // divisor above zero when the delays use up the whole time.
            const float part = std::clamp((time - start) / std::max(seconds - last, 0.01f), 0.0f, 1.0f);
            start += betweenTwo;
            // The start has already been moved on, so a piece that is gone keeps its turn and the
            // others are not shifted.
            if (!piece.object || piece.hasArrived) continue;
            const float way = Eased(Easing::InSine, part);
            piece.object->transform().SetPosition(OnCurve(piece.from, way));
            piece.object->transform().SetLocalScale(Lerp(piece.scale, Vector3{1, 1, 1} * endScale, way));
            // Once set, it keeps later calls from reporting the same piece again.
            piece.hasArrived = part >= 1;
            if (piece.hasArrived) onArrival(*piece.object);
        }
    }

private:
    struct Piece {
        Ref<SceneObject> object;
        Vector3 from, scale;
        bool hasArrived = false;
    };
    std::vector<Piece> pieces;
    Vector3 to;
    float bend, seconds, endScale;
    bool isReverse;  // it is the way back, on the same curve

    Vector3 OnCurve(const Vector3& from, float part) const {
        const Vector3 way = to - from;
        // From (0, 0) to (100, 100) with a bend of 0.2, the side is -0.2 and the middle (70, 30).
        // On the way back both parts of `way` change their sign but their product does not, so
        // isReverse has to turn the side to reach the same middle.
        const float side = (way.x * way.y > 0) == isReverse ? bend : -bend;
        const Vector3 middle = (from + to) * 0.5f + Vector3{-way.y, way.x, 0} * side;
        // A quadratic Bezier curve: `middle` only pulls at it. In the example above, half of the
        // way is at (60, 40).
        return Lerp(Lerp(from, middle, part), Lerp(middle, to, part), part);
    }
};

// Rewards ---------------------------------------------------------------------------------------------------------

void NCommonPromptLayer::FlyResource(const FlyUserResourceAnim& event) {
    const auto item = NTableManager::GetItemByID(event.itemId);
    if (!item) return Call(event.onFinish);
    const ItemType type = item->Type;
    // Such a booster flies to the energy counter, but LookOf gets its real type and gives it the
    // look of a booster.
    const bool isEnergy = type == ItemType::BOOSTER && item->TypeParam == "fill_energy";
    const auto target = FindResLabel::GetTargetByFlyType(isEnergy ? ItemType::ENERGY : type);
    if (!target) return Call(event.onFinish);

    const auto look = LookOf(type, std::string(item->TypeParam), event.count == 1 || event.flyPara == "fly_one_coin");
    SceneObject& flying = Template::Copy(look.icon->sceneObject(), look.icon->sceneObject().Parent().Get());
    flying.SetActive(true);
    const auto icon = flying.GetComponent<NFlyResIcon>();
    // If the icon cannot be set up, the copy goes at once, and neither the start nor the end of a
    // flight is announced.
    if (!icon->Init(item, event.count)) {
        flying.Destroy();
        return Call(event.onFinish);
    }
    if (const auto particles = flying.GetComponent<NFlyResTexture>()) particles->Init(item, event.count);
    flying.transform().SetPosition(event.isReverse ? GameUtils::MiddleOf(*target->GetFlyTarget()) : event.fromPos);
    Join(target->sceneObject(), flying);
    // The routine takes its arguments by value, since it runs on long after this event has been
    // handled.
    StartRoutine(RunFlight(event, look, icon, target));
}

// The icon and the counter may go at any moment; the flight still ends.
Routine NCommonPromptLayer::RunFlight(FlyUserResourceAnim event, FlightLook look, Ref<NFlyResIcon> icon,
                                      Ref<NUserResourceTarget> target) {
    Send<FlyUserResourceAnimStart>();
    Send(PlaySound::Create(look.sound));
    icon->PlayAnimation("fx_add_coin_appear");
    co_await Seconds(icon->moveDelay);

    if (target) Send(PlaySound::Create(look.flightSound));
    const bool hidesEarly = look.ending == FlightLook::ShinesAndHides;
    // Taken once: a counter that moves during the flight is not followed.
    const Vector3 to = event.isReverse || !target ? event.fromPos : GameUtils::MiddleOf(*target->GetFlyTarget());
    FlightPath path(to, 0.2f, event.isReverse, 0.7f, hidesEarly ? 0.5f : 1);
    // An icon with a swarm stays where it is and its pieces fly; without one, the icon itself is
    // the only piece.
    if (icon && icon->swarm.empty()) path.Add(&icon->sceneObject());
    if (icon)
        for (const auto& one : icon->swarm) path.Add(one);
    // MoveTo is only called when the icon and the counter have just been checked, so both are used
    // here without a test. A piece of a swarm vanishes on arrival, while a single icon stays for
    // its ending.
    const auto arrive = [&](SceneObject& piece) {
        if (look.ending != FlightLook::PlaysOwnClip) Guarded("a counter", [&] { target->PlayAddEffect(to); });
        if (!icon->swarm.empty()) piece.SetActive(false);
    };
    for (float time = 0; time < path.Seconds() && icon && target; time += Time::delta) {
        path.MoveTo(time, arrive);
        co_await NextFrame();
    }
    // The loop stops before it has passed on the full time, so this step brings in the pieces
    // still under way. Without a counter there is nowhere to arrive, and the icon goes instead.
    if (icon && target)
        path.MoveTo(path.Seconds(), arrive);
    else if (icon)
        icon->sceneObject().Destroy();

    Send(PlaySound::Create(look.sound));
    if (icon && look.ending == FlightLook::PlaysOwnClip) icon->PlayAnimation("Fx_meili_disappear");
    co_await Seconds(0.1f);

    if (icon && hidesEarly)
        BehaviourExt::Delay(*icon, event.delayHideFlyEffect, [icon] { icon->sceneObject().SetActive(false); });
    // The caller hears of the arrival half a second before the icon is destroyed and the end is
    // announced.
    Call(event.onFinish);
    co_await Seconds(0.5f);
    if (icon) icon->sceneObject().Destroy();
    Send<FlyUserResourceAnimEnd>();
}

void NCommonPromptLayer::PlayResourceDecrease(const PlayUserResourceDecraseAnim& event) {
    if (const auto target = FindResLabel::GetTargetByFlyType(event.itemType))
        target->PlayDecreaseEffect(event.itemType, event.typeParam);
}

// Other things ----------------------------------------------------------------------------------------------------

void NCommonPromptLayer::FlyEffect(const FlyEffectAnim& event) {
    if (!event.flyObj || !event.target) return Call(event.onFinish);
    event.flyObj->SetActive(true);
    event.flyObj->transform().SetPosition(event.fromPos);
    // An object that the caller keeps must not go with the dialog, so it does not join.
    if (event.destroyFlyObj) Join(*event.target, *event.flyObj);
    StartRoutine(RunFlyEffect(event, GameUtils::MiddleOf(*event.target)));
}

Routine NCommonPromptLayer::RunFlyEffect(FlyEffectAnim event, Vector3 to) {
    co_await Seconds(event.startDelay);
    FlightPath path(to, event.TENSION, event.isReverse, event.duration, event.targetScale);
    // Added after the delay, so the curve begins where the object stands by then. If it has gone,
    // the path is empty and the loop only lets the time pass.
    path.Add(event.flyObj);
    const auto arrive = [](SceneObject&) {};
    for (float time = 0; time < event.duration && event.target; time += Time::delta) {
        path.MoveTo(time, arrive);
        co_await NextFrame();
    }
    // Without a target the object is destroyed even if destroyFlyObj is not set; else it would be
    // left in the middle of its way.
    if (event.target)
        path.MoveTo(event.duration, arrive);
    else if (event.flyObj)
        event.flyObj->Destroy();
    co_await Seconds(0.1f);
    if (event.flyObj && event.destroyFlyObj) event.flyObj->Destroy();
    Call(event.onFinish);
}
