/*
 * Sends pictures of collected pieces from their cells to a goal, a decoration area or an event
 * counter, and lets the screen react when they land. A flight gets its length from the distance,
 * shows its picture through `FxWithDuration` and books its landing apart from that with
 * `player().DelayCall`, so the count does not depend on the effect. Flights to goals also pass
 * through `TakeTurn`, which keeps a row for each goal in `arrivals` and spreads the landings. A
 * goal is told to prepare when the flight is planned and to play its collection on arrival.
 */
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Contains.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Time.h"
#include "events/tournaments/NTournamentHelper.h"
#include "match3/levels/BoardEvents.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NTargetHelper.h"
#include "match3/rules/RuleEvents.h"
#include "match3/view/board/NEraseDecorationAreaView.h"
#include "match3/view/elements/NEraseFlyElement.h"
#include "match3/view/recipes/BoardAnims.h"
#include "match3/view/recipes/NEraseTweenExtension.h"

using NEraseTweenExtension::Space;

// The rules have counted already what is on its way here. The screen counts it when it arrives, so arrivals are calls
// of the player, which nobody can kill as a tween.

static float FlightTime(const Vector3& from, const Vector3& to, float shortest, float longest) {
    // A distance of 1800 takes 0.9 seconds. With limits of 0.7 and 1.1, whatever is nearer than
    // 1400 still takes 0.7 and whatever is farther than 2200 takes 1.1.
    constexpr float speed = 2000;
    return std::clamp((to - from).Length() / speed, shortest, longest);
}

// A blast may still be swinging the piece.
static void LeaveFrom(const NEraseElementView& view, SceneObject& fx) {
    // Place and tilt are copied from the root of the view, so the picture takes over just where
    // the piece is seen, and then straightens within 0.2 seconds. The view must still be there, so
    // this comes before its release.
    const auto& root = view.root().transform();
    auto& place = fx.transform();
    place.SetPosition(root.Position());
    place.SetAngle(root.Angle());
    Tween(place).TurnTo(0, 0.2f);
}

// Goals -----------------------------------------------------------------------------------------------------------

// What is collected together reaches its goal one after the other, ever faster. `seconds`: until it could be there.
BoardAnims::Turn BoardAnims::TakeTurn(NLvTarget target, float seconds) {
    constexpr float firstGap = 0.09f, lastGap = 0.025f, faster = 0.85f;
    // A goal gets its row at the first flight towards it. Every call books a landing and moves the
    // row on, so ask once for each flight.
    auto row = std::ranges::find(arrivals, target, &Arrivals::target);
    if (row == arrivals.end()) row = arrivals.insert(row, {.target = target});
    const double soonest = Time::now + seconds;
    // A piece that can land no sooner than 0.09 seconds after the last one starts a new series
    // with the full gap. Otherwise it queues: if three could all land at 10.0, the second lands at
    // 10.0765 and the third at about 10.1415, as the gap shrinks by 0.85 each time. From the
    // eighth follower on it stays at 0.025.
    const bool isFirst = soonest >= row->last + firstGap;
    row->gap = isFirst ? firstGap : std::max(row->gap * faster, lastGap);
    row->count = isFirst ? 0 : row->count + 1;
    // A piece from farther away may come later than its place in the queue asks. Taking the later
    // of both moments keeps the lateness from being negative.
    const double turn = isFirst ? soonest : std::max(soonest, row->last + row->gap);
    row->last = turn;
    return {static_cast<float>(turn - soonest), row->count};
}

Anims BoardAnims::FlyToTarget(NEraseElement& e, bool removeOldView, float delay, float addFlyTime) {
    return FlyToTarget(Flight{.name = e.name(),
                              .from = e.coordinate,
                              .element = &e,
                              .removeOldView = removeOldView,
                              .delay = delay,
                              .addFlyTime = addFlyTime});
}

Anims BoardAnims::CollectInstead(NEraseElement& e, float delay) {
    // The decoration areas are served first and in either case, since they may want a piece that
    // the goal does not. Without a need for a flight the caller gets empty `Anims` and has to
    // remove the piece in its own way.
    CheckDecorateTarget(e, 0);
    return NeedFlyTarget(e.name()) ? FlyToTarget(e, true, delay) : Anims();
}

Anims BoardAnims::FlyToTarget(const Flight& flight) {
    const auto target = NTargetHelper::GetTarget(flight.name);
    const auto row = NTableManager::GetM3ElementByID(flight.name);
    static constexpr std::array light{NElementGroup::NORMAL, NElementGroup::COIN, NElementGroup::GEM};
    const bool isPart{flight.picture};  // of an obstacle
    // Parts, unknown names and heavier pieces sway for 0.75 seconds before they go. Normal pieces,
    // coins and gems leave at once.
    const bool sways = isPart || !row || !Contains(light, row->Group);

    const Vector3 from = _mapBoard.Coordinate2WordPos(flight.from), to = gameUI().GetTargetPosition(target);
    const float distance = (to - from).Length(), swaying = sways ? 0.75f : 0;
    // `addFlyTime` lengthens the flight of whole pieces only. A part keeps to its own speed and
    // limits.
    float time =
        isPart ? std::clamp(distance / 1800, 0.8f, 1.2f) : FlightTime(from, to, 0.7f, 1.1f) + flight.addFlyTime;
    // The turn is asked for with all the seconds until landing: wait, sway and flight. The
    // lateness is then added to the flight and not to the wait, so pieces collected together lift
    // off together and draw apart in the air.
    const Turn turn = TakeTurn(target, flight.delay + swaying + time);
    time += turn.late;
    // The place in the series gives -1, 0 or 1 in turn. Over a distance of 1000 the first bend of
    // the curve is thus shifted by -250, 0 or 250.
    const float fan = static_cast<float>(turn.place % 3 - 1) * 0.25f * distance;  // each on a way of its own
    gameUI().PrepareTargetCollect(target);

    // This runs after the sway, long after the method has returned, so it holds copies. The start
    // is read from the picture itself, because `leave` may have moved it away from the middle of
    // the cell.
    const auto move = [=](NEraseFlyElement& flying) {
        auto& place = flying.transform();
        const Vector3 start = place.Position();
        if (isPart)
            NEraseTweenExtension::DoBezier(place, to + Vector3{-256, 256}, to, time, Space::World).Ease(Easing::InQuad);
        else
            NEraseTweenExtension::DoBezier(place, start + Vector3{0.3f * distance, fan}, to + Vector3{512, 0}, to, time,
                                           Space::World)
                .Ease(Easing::InQuad);
        const bool isTowel = flight.towelColor > 0;
        flying.TargetFlyUpWithDuration(time, sways ? 128 : 96, !isTowel);
        if (isTowel) Tween(place).TurnTo(90, time).With(Tween(place).ScaleTo(0.6f, time));
    };
    const auto leave = [=, this](SceneObject& fx) {
        const auto flying = fx.GetComponent<NEraseFlyElement>();
        if (!flying) return;
        // A given birth position wins over the place of the view. Without either, the picture
        // stays where the effect was put, at the cell.
        auto* element = flight.element;
        if (flight.birthPos)
            fx.transform().SetPosition(*flight.birthPos);
        else if (element && element->view)
            LeaveFrom(*element->view, fx);
        if (isPart)
            flying->SetElement(flight.picture);
        else if (flight.towelColor > 0)
            flying->SetTowel(flight.towelColor);
        else
            flying->SetElement(flight.name);
        // Only now may the old view go, since `LeaveFrom` above has read its place and tilt.
        if (flight.removeOldView && element) ReleaseElementView(*element);
        if (!sways) return move(*flying);
        if (const auto clips = fx.GetComponent<ClipPlayer>()) clips->Play("fly_target_sway_1");
        // The effect may be gone when the sway is over, so the reference is tested again.
        player().DelayCall(swaying, [flying, move] {
            if (flying) move(*flying);
        });
    };
    // It holds the goal and a flag but not the element, so the landing still counts when the piece
    // is long gone.
    const auto arrive = [this, target, isTowel = flight.name == NElementName::TOWEL] {
        gameUI().PlayTargetCollect(target);
        PlayAudio(isTowel ? "m_towel_arrive" : "m_target_collect");
        IncreaseTargetDisplay(target);
    };
    Tween steps;
    steps.Wait(flight.delay).Then(Step([=, this, co = flight.from] {
        // Both times run from the end of the wait. With a sway of 0.75 and a flight of 0.9, the
        // landing comes after 1.65 seconds and the effect ends after 1.71, so the picture does not
        // vanish before it is counted.
        FxWithDuration("fx_fly_target", co, swaying + time + 0.06f, {.onBegin = leave});
        player().DelayCall(swaying + time, arrive);
        // A flight with `bursts` must name its element.
        if (flight.bursts) Burst(*flight.element, 0);
    }));
    return Unit(std::move(steps));
}

// What falls out of the board lifts off from where it has landed.
Anims BoardAnims::CollectionErase(NEraseElement& e) {
    if (isEmptyAnim || !e.view) return {};
    CheckDecorateTarget(e, 0);
    Tween steps;
    // A piece that the goal does not need is erased in the common way, and no turn is booked for
    // it.
    if (!NeedFlyTarget(e.name())) {
        AppendCommonErase(e, steps);
        return Unit(std::move(steps));
    }
    const auto target = NTargetHelper::GetTarget(e.name());
    const Vector3 to = gameUI().GetTargetPosition(target);
    float time = FlightTime(_mapBoard.Coordinate2WordPos(e.coordinate), to, 0.7f, 1.1f) + 0.2f;
    time += TakeTurn(target, time).late;
    gameUI().PrepareTargetCollect(target);
    // The flight starts with this call and not in a step. The element is held by reference and has
    // to live until the effect begins.
    FxWithDuration("fx_fly_target", e.coordinate, time + 0.06f, {.onBegin = [=, this, &e](SceneObject& fx) {
                       const auto flying = fx.GetComponent<NEraseFlyElement>();
                       if (!flying) return;
                       auto& place = fx.transform();
                       if (e.view) LeaveFrom(*e.view, fx);
                       ReleaseElementView(e);
                       flying->SetElement(e.name());
                       const Vector3 start = place.LocalPosition();
                       // This curve runs in the space of the board, so the goal is converted from
                       // world space. It first dips to the lower right and then swings up.
                       NEraseTweenExtension::DoBezier(place, start + Vector3{256, -256}, start + Vector3{512, 512},
                                                      _mapBoard.World2Local(to), time, Space::Self)
                           .Ease(Easing::InQuad);
                       constexpr float late = 0.2f;
                       // The rise starts 0.2 seconds late and gets only the rest of the time, so
                       // that it ends together with the curve. The flight takes at least 0.9
                       // seconds, which leaves 0.7 or more.
                       player().DelayCall(late, [flying, left = time - late] {
                           if (flying) flying->FlyUpWithDuration(left, 500, 0.1f);
                       });
                   }});
    // The sequence holds nothing but this wait. It makes the caller wait as long as the flight
    // takes.
    steps.Wait(time);
    player().DelayCall(time, [this, target] {
        gameUI().PlayTargetCollect(target);
        PlayAudio("m_target_collect");
        IncreaseTargetDisplay(target);
    });
    return Unit(std::move(steps));
}

void BoardAnims::NormalModifyCollect(NEraseElement& e) {
    // Nothing flies to the goal here, so its count rises at once.
    CheckDecorateTarget(e, 0);
    if (NeedFlyTarget(e.name())) IncreaseTargetDisplay(NTargetHelper::GetTarget(e.name()));
}

// Areas that open later -------------------------------------------------------------------------------------------

void BoardAnims::CheckDecorateTarget(NElementName name, NCoordinate from, float delay) {
    if (!IsDecorateTarget(name)) return;
    // The areas are asked now, and only the flights wait for the delay. One piece may serve
    // several areas and then sends a picture to each.
    for (const auto& [target, area] : _mapBoard.currentMapGrid().CollectElementForDecorationArea(name))
        player().DelayCall(delay, [this, target, area, from] { FlyToArea(target, area, from); });
}

// The cover goes when all has arrived, and in any case when the rules open the area.
void BoardAnims::FlyToArea(NDecorationAreaTarget target, Ref<NEraseDecorationAreaView> area, NCoordinate from) {
    // The call comes after a delay, when the area may be gone or have no icon for this target.
    // Then nothing flies and nothing sounds.
    const auto icon = area ? area->GetTargetTransform(target) : Ref<Transform>();
    if (!icon) return;
    const Vector3 to = icon->Position();
    const float time = FlightTime(_mapBoard.Coordinate2WordPos(from), to, 0.7f, 1.1f);
    FxWithDuration("fx_decorationArea", from, time + 0.2f, {.onBegin = [to, time](SceneObject& fx) {
                       NEraseTweenExtension::DOMove(fx.transform(), to, time);
                   }});
    player().DelayCall(time, [area, target] {
        if (area) area->PlayTargetCollect(target);
    });
    const auto& areas = _eraseMap->decorationAreaList;
    const auto rules = std::ranges::find(areas, area->index(), &DecorationArea::index);
    // Both the view and the rules must hold the area finished, and it is asked when the picture
    // leaves. An area that the rules no longer list does not open from here.
    const bool isLast = area->IsFinished() && rules != areas.end() && rules->IsFinished();
    // After a flight of 0.9 seconds the last picture opens the cover at 1.2 and the sound follows
    // at 1.3. For the others the sound comes at 1.0.
    const float opening = isLast ? 0.3f : 0;
    if (isLast)
        player().DelayCall(time + opening, [area] {
            if (area) area->PlayEraseAnimation();
        });
    player().DelayCall(time + opening + 0.1f, [] { PlayAudio("m_cover_collect"); });
}

// What pieces carry for running events ----------------------------------------------------------------------------

Anims BoardAnims::FlyToCounter(NCoordinate from, Ref<Sprite> picture, const Vector3& to, std::function<void()> arrive) {
    // The sequence ends when the picture leaves, after 0.3 seconds. What follows in it does not
    // wait for the landing.
    constexpr float lead = 0.3f;
    const float time = FlightTime(_mapBoard.Coordinate2WordPos(from), to, 0.5f, 0.8f);
    Tween steps;
    steps.Wait(lead).Then(Step([=, this, arrive = std::move(arrive)] {
        FxWithDuration("fx_fly_target", from, time, {.onBegin = [=](SceneObject& fx) {
                           const auto flying = fx.GetComponent<NEraseFlyElement>();
                           if (!flying) return;
                           auto& place = fx.transform();
                           place.SetLocalScale(0.6f);
                           flying->SetElement(picture);
                           flying->FlyUpWithDuration(time, 128, 1);
                           // The bend lies 400 above the middle of the way, which makes an arc.
                           // The middle is taken from where the effect really stands.
                           const Vector3 middle = (place.Position() + to) / 2;
                           NEraseTweenExtension::DoBezier(place, middle + Vector3{0, 400}, to, time, Space::World);
                       }});
        // The landing is booked outside the effect, so `arrive` is called even if the effect has
        // no flying part.
        player().DelayCall(time, arrive);
    }));
    return Unit(std::move(steps));
}

Anims BoardAnims::FlyToCurrency(NEraseElement& e) {
    // The event is reported on landing and with the element itself, so the element must outlive
    // the lead and the flight, up to 1.1 seconds.
    return FlyToCounter(e.coordinate, Sprite::Find(NEraseManager::Instance().GetFestivalCurrencyElementIcon()),
                        gameUI().GetFestivalCurrencyPosition(), [this, &e] {
                            gameUI().PlayCurrencyCollect();
                            PlayAudio("m_collect_candy");
                            Report(EraseFestivalCurrency::Create(&e));
                        });
}

Anims BoardAnims::FlyToBakeCakePot(NEraseElement& e) {
    // The element is held until the landing here too.
    return FlyToCounter(e.coordinate, Sprite::Find("Icon/common/icon_bake_cake"), gameUI().GetBakeCakePotFlyPosition(),
                        [this, &e] {
                            gameUI().PlayBakeCakePotCollect();
                            Report(EraseBakeCakeFork::Create(&e));
                        });
}

void BoardAnims::IncreaseTournamentDisplay(int score) { Report(AddTournamentScoreDisplay::Create(score)); }

// What counts for a tournament shows its picture.
void BoardAnims::AddTournamentScore(NElementName eleName, NCoordinate co, float delay) {
    const std::string& wanted = _runtimeData->extraMapData->tourmentElement;
    // A square erase counts in a tournament of type "common", whatever the wanted element is. A
    // normal piece counts only while "red" is wanted.
    const bool counts = eleName == NElementName::SQUARE_ERASE ? NTournamentHelper::GetTourmentType() == "common"
                                                              : eleName == NElementName::NORMAL_E && wanted == "red";
    if (!counts) return;
    // The effect begins after the delay, so it takes its own copy of the wanted name. An effect
    // without an "Image" child plays without the picture.
    FxWithDuration("Award_icon", co, 2, {.delay = delay, .onBegin = [wanted](SceneObject& fx) {
                                             const auto image = fx.Find("Image");
                                             const auto icon =
                                                 image ? image->GetComponent<SpriteRenderer>() : Ref<SpriteRenderer>();
                                             if (icon) icon->sprite = Sprite::Find("Match3/tournament/" + wanted);
                                         }});
}
