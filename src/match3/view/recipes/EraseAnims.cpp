/*
 * Erases pieces, coins and gems, and lets a toaster give its bread. What a goal still needs is
 * sent off through FlyToTarget; otherwise the piece bursts in its colour and its view shrinks
 * away. The helpers signal the choice by their result: an empty Anims from CollectPiece means that
 * no flight began and the caller must build the erase itself. Decoration areas are told first,
 * whichever way the piece goes. Sounds start at the call, while bursts, reports and releases are
 * steps that run later and still use the element.
 */
#include "match3/levels/BoardEvents.h"
#include "match3/model/NTargetHelper.h"
#include "match3/rules/RuleEvents.h"
#include "match3/view/recipes/BoardAnims.h"

// Pieces ----------------------------------------------------------------------------------------------------------

static void PlayEraseAudio(const NEraseElement& e, bool isPatternMatch, int combo) {
    constexpr int comboSounds = 7;
    const auto group = e.group();
    // The combo is held between 1 and 7, so 0 plays m_combo_1 and 9 plays m_combo_7. Erases that
    // are no pattern match play none of these.
    if (group == NElementGroup::NORMAL && isPatternMatch)
        AnimKit::PlayAudio("m_combo_" + std::to_string(std::clamp(combo, 1, comboSounds)));
    if (group == NElementGroup::BULB) AnimKit::PlayAudio("m_bulb_disappear");
    if (group == NElementGroup::COLLECTION) AnimKit::PlayAudio("m_drop_collect");
}

// Bits in its colour.
void BoardAnims::Burst(const NEraseElement& e, float delay) {
    FxWithDuration("fx_erase_A", e.coordinate, 1,
                   {.delay = delay, .onBegin = [color = e.color()](SceneObject& fx) { Paint(fx, color); }});
}

// A match bursts also when its pieces themselves go on to their goal.
Anims BoardAnims::CollectPiece(NEraseElement& e, float delay) {
    CheckDecorateTarget(e, 0);
    if (!NeedFlyTarget(e.name())) return {};
    return FlyToTarget(Flight{
        .name = e.name(), .from = e.coordinate, .element = &e, .removeOldView = true, .bursts = true, .delay = delay});
}

// The common start of the erases that do not fly; callers append how the view vanishes. The goal
// display is synced here because no flight will arrive to do it. The bits follow 0.05 s later:
// with a delay of 0.2 they appear at 0.25 s.
Tween BoardAnims::BurstOf(NEraseElement& e, float delay) {
    Tween steps;
    steps.Wait(delay).Then(Step([this, &e] {
        SyncTargetNeedDisplay(NTargetHelper::GetTarget(e.name()));
        Burst(e, 0.05f);
    }));
    return steps;
}

Anims BoardAnims::NormalErase(NEraseElement& e, float delay, bool isPatternMatch, int combo) {
    PlayEraseAudio(e, isPatternMatch, combo);
    if (auto flight = CollectPiece(e, delay); !flight.empty()) return flight;
    Tween steps = BurstOf(e, delay);
    AppendCommonErase(e, steps);
    return Unit(std::move(steps));
}

Anims BoardAnims::BombNomralErase(NEraseElement& e, float delay, bool isPatternMatch, int combo) {
    PlayEraseAudio(e, isPatternMatch, combo);
    if (auto flight = CollectPiece(e, delay); !flight.empty()) return flight;
    Tween steps = BurstOf(e, delay);
    AppendErase(e, steps, {.swelling = 0.1f, .shrinking = 0.25f, .easing = Easing::InSine});
    return Unit(std::move(steps));
}

Anims BoardAnims::SimpleErase(NEraseElement& e, float delay) {
    if (auto flight = CollectPiece(e, delay); !flight.empty()) return flight;
    Tween steps = BurstOf(e, delay);
    // A piece may count for a second goal; BurstOf syncs only the first, so this step adds the
    // other if there is one.
    steps.Then(Step([this, &e] {
        const auto extra = NTargetHelper::GetExtraTarget(e.name());
        if (extra != NLvTarget::NULL_) SyncTargetNeedDisplay(extra);
    }));
    AppendErase(e, steps, {.easing = Easing::OutSine});
    return Unit(std::move(steps));
}

// A paw strikes like a blast of its own.
Anims BoardAnims::PawErase(NEraseElement& e, unsigned delay) {
    CheckDecorateTarget(e, 0);
    Anims anims;
    // A flight leaves at once and does not wait for the delay. The strike below is added with or
    // without it.
    if (NeedFlyTarget(e.name())) anims = FlyToTarget(e, true, 0);
    // The push and the flash come this much before PAW_DELAY has passed, counted from the start of
    // the effect.
    constexpr float lead = 0.05f;
    Tween steps;
    steps.Wait(Seconds(delay))
        .Then(Step([this, &e] {
            SyncTargetNeedDisplay(NTargetHelper::GetTarget(e.name()));
            FxWithDuration("fx_yilaguan", e.coordinate, 4,
                           {.onBegin = [this, &e](SceneObject&) { ReleaseElementView(e); }});
        }))
        .Wait(Seconds(NEraseConfig::segConfig().PAW_DELAY) - lead)
        .Then(Step([this, co = e.coordinate] {
            // The cell was copied into this step, so it no longer reads the element, whose view
            // was released when the effect began.
            const auto& config = NEraseConfig::segConfig();
            PlayAudio("m_balloon");
            BombAreaPush(co, config.PUSH_AREA_2ROCKET, static_cast<float>(config.PUSH_FORCE_2ROCKET),
                         config.PUSH_SPEED_2ROCKET, config.PUSH_TIME_2ROCKET, 0);
            FlashSquare(co);
        }));
    Append(anims, Unit(std::move(steps)));
    return anims;
}

// Coins and gems: the reward counts what bursts in bonus time ----------------------------------------------------

template <class Event>
Anims BoardAnims::TreasureErase(NEraseElement& e, bool bonusMode) {
    // In bonus time nothing flies, even if a goal needs it, so that the burst below can report it.
    // Event only has to offer a Create that takes the element.
    if (!bonusMode && NeedFlyTarget(e.name())) return FlyToTarget(e, true, 0);
    Tween steps;
    steps.Then(Step([this, &e, bonusMode] {
        Burst(e, 0);
        // Reported when the burst happens, not when the erase is requested, so the count follows
        // what is seen.
        if (bonusMode) Report(Event::Create(&e));
    }));
    AppendCommonErase(e, steps);
    return Unit(std::move(steps));
}

// Both treasures tell the decoration areas here, since TreasureErase does not.
Anims BoardAnims::CoinErase(NEraseElement& e, bool bonusMode) {
    CheckDecorateTarget(e, 0);
    return TreasureErase<EraseCoinExplore>(e, bonusMode);
}

Anims BoardAnims::GemErase(NEraseElement& e, bool bonusMode) {
    CheckDecorateTarget(e, 0);
    PlayAudio("m_banknote_break_1");
    return TreasureErase<EraseGemExplore>(e, bonusMode);
}

// The toaster stays and gives a slice at each hit -----------------------------------------------------------------

Anims BoardAnims::BreadCollect(NEraseElement& e) {
    // Asked for BREAD and not for the name of the element, because what is collected is the slice
    // and not the toaster.
    CheckDecorateTarget(NElementName::BREAD, e.coordinate, 0);
    const bool isWanted = NeedFlyTarget(NElementName::BREAD);
    Anims anims;
    if (isWanted) {
        constexpr float slot = 0.9f;  // cells above the middle of its lowest left one
        const Vector3 place = _mapBoard.Coordinate2WordPos(static_cast<float>(e.coordinate.x) + 0.5f,
                                                           static_cast<float>(e.coordinate.y) + slot);
        // No element is passed, so the flight has no view to remove and the toaster stays. For a
        // toaster at (3, 4) the slice starts at (3.5, 4.9) in cells.
        anims = FlyToTarget({.name = NElementName::BREAD, .from = e.coordinate, .birthPos = place});
    }
    if (isWanted) PlayAudio("m_drop_jump");
    // The toaster answers each hit: it throws a slice if bread is needed, else it only plays its
    // click clip.
    Append(anims, PlayElementAnimation(e, isWanted ? "BreadMachine_Trigger" : "4_Click"));
    return anims;
}
