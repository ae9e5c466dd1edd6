/*
 * Describes the animations of line, bomb, plane and rainbow blasts, and of special pieces that are
 * swapped. A recipe returns Anims whose steps show effects, push the neighbours, light up the
 * ground, tell the goals and release views. Line recipes meet in RocketLine(), which sends one
 * FlyRocket() to each end, and bomb recipes share FlashOutwards(). A Line begins at its left or
 * bottom end, and y grows upwards. Some settings are in ticks and go through Seconds(); others are
 * in seconds already.
 */
#include "engine/draw/SpriteRenderer.h"
#include "match3/model/NTargetHelper.h"
#include "match3/view/recipes/BoardAnims.h"

using enum NLvTarget;

// Lines ----------------------------------------------------------------------------------------------------------

struct Heading {
    float angle;
    std::string_view picture;  // light falls on each from above, so none is turned
};
// Angles turn counterclockwise from the right, for effects that are drawn flying right. A
// direction that is none of the three tested here, NONE included, counts as right.
static Heading HeadingOf(NDirection way) {
    if (way == NDirection::LEFT) return {180, "Element/flying_left"};
    if (way == NDirection::TOP) return {90, "Element/flying_up"};
    if (way == NDirection::BOTTOM) return {-90, "Element/flying_down"};
    return {0, "Element/flying_right"};
}

// It comes out of the centre, waits beside it until the delay is over, and flies to the edge of the end cell; beyond
// the board when nothing stops it. The ground lights up below it.
void BoardAnims::FlyRocket(NCoordinate center, NCoordinate end, NDirection way, const std::string& fxName,
                           float delay) {
    const auto& config = NEraseConfig::segConfig();
    const float timePerCell = Seconds(config.LINE_ERASE_GAP_SEG);
    const NCoordinate step = NCoordinate() + way, distance = end - center;
    // The distance is measured along the way: from (2, 4) to (6, 4) flying right gives 4 * 1 + 0 *
    // 0 = 4 cells. An end that lies behind the centre gives 0 instead of a negative flight.
    const int cells = std::max(0, distance.x * step.x + distance.y * step.y);
    for (int i = 1; i <= cells; ++i) FlashCellGround(center + step * i, delay + timePerCell * static_cast<float>(i));

    constexpr float half = NEraseDefine::CELL_SIZE / 2.0f;
    const float flight = timePerCell * static_cast<float>(cells);
    const Vector2 goal = end.ToMapPosition() - NEraseDefine::DirectionToVec(way) * half;
    const float ending = config.LINE_ERASE_EFFECT_REMOVE_DELAY + 0.15f;  // its beam is still long where it is stopped
    // The delay is part of the duration and is not passed in FxOptions, as the rocket has to be
    // seen beside the centre while it waits.
    FxWithDuration(fxName, center + way, delay + flight + ending, {.onBegin = [=, this](SceneObject& fx) {
                       auto& place = fx.transform();
                       const auto [angle, picture] = HeadingOf(way);
                       place.SetAngle(angle);
                       Tween(place).Wait(delay).MoveTo({goal.x, goal.y, 0}, flight).Ease(Easing::Linear);
                       if (const auto body = fx.Find("body")) {
                           auto& inner = body->transform();
                           // The effect is already turned, so minus one cell on its own x axis
                           // lies back over the centre. The body slides from there to its place
                           // during the delay and grows from half size, holds through the flight,
                           // and shrinks away in the time that remains.
                           inner.SetLocalPosition({-NEraseDefine::CELL_SIZE, 0, 0});
                           inner.SetLocalScale(0.5f);
                           Tween(inner)
                               .MoveTo({}, delay)
                               .Ease(Easing::OutBack)
                               .With(Tween(inner).ScaleTo(1, delay))
                               .Wait(flight)
                               .ScaleTo(0, ending);
                       }
                       if (const auto rocket = fx.GetComponentInChildren<SpriteRenderer>()) {
                           rocket->sprite = &Sprite::Load(picture);
                           // The sprite turns back by what the effect was turned, such as -90
                           // against 90, so the picture stays upright. Picture and angle are set
                           // on every use, because a pooled effect may have flown another way
                           // before.
                           rocket->transform().SetAngle(-angle);
                       }
                       // An end outside the board means that nothing stopped the rocket, so there
                       // is no impact to show. Asked for in here, the impact's delay counts from
                       // the same moment as the flight.
                       if (_eraseMap->IsInside(end))
                           FxWithDuration("fx_dj_daodan_b", end, 1,
                                          {.delay = delay + flight, .delta = goal - end.ToMapPosition()});
                   }});
}

// The delay goes into the rockets and not before them in the tween, so that they appear at once
// and wait in sight; only the sound waits in the steps. An empty name leaves the sound out.
Anims BoardAnims::RocketLine(NCoordinate center, const Line& line, const std::string& fxName, float delay,
                             std::string audioName) {
    Tween steps;
    steps.Then(Step([=, this] {
        FlashCellGround(center, delay);
        FlyRocket(center, line.begin, line.isRow ? NDirection::LEFT : NDirection::BOTTOM, fxName, delay);
        FlyRocket(center, line.end, line.isRow ? NDirection::RIGHT : NDirection::TOP, fxName, delay);
    }));
    if (!audioName.empty()) steps.Wait(delay).Then(Step([audioName] { PlayAudio(audioName); }));
    return Unit(std::move(steps));
}

// The reach on each side is the number of cells to that end. For a row from (1, 3) to (8, 3) and
// co (4, 3) it is 3 to the left and 4 to the right. In a column the top is line.end, so TOP takes
// ahead and BOTTOM takes back.
void BoardAnims::PushBesideLine(NCoordinate co, const Line& line) {
    const NCoordinate back = co - line.begin, ahead = line.end - co;
    LinePushTween(co, line.isRow ? NDirection::LEFT : NDirection::TOP, line.isRow ? back.x : ahead.y, true);
    LinePushTween(co, line.isRow ? NDirection::RIGHT : NDirection::BOTTOM, line.isRow ? ahead.x : back.y, false);
}

Anims BoardAnims::LineErase(NEraseElement& e, const Line& line, bool removeView, std::string fxName,
                            const std::string& rocketFxName) {
    const NCoordinate co = e.coordinate;
    Tween steps;
    steps.Then(Step([=, this, &e] {
        // Without an effect the view goes at once. With one it stays until the effect begins, so
        // that there is no gap, and goes then only if the element has left its cell.
        if (removeView && fxName.empty()) ReleaseElementView(e);
        if (!fxName.empty())
            FxWithDuration(fxName, co, 4, {.onBegin = [=, this, &e](SceneObject& fx) {
                               if (removeView && !e.currentCell)
                                   ReleaseElementView(e);  // a booster may start from what stays
                               fx.transform().SetAngle(line.isRow ? 0 : -90);
                           }});
        PushBesideLine(co, line);
        SyncTargetNeedDisplay(LINE_ERASE);
        SyncTargetNeedDisplay(ANY_SPECIAL);
    }));
    Anims anims = Unit(std::move(steps));
    Append(anims,
           RocketLine(co, line, rocketFxName, Seconds(NEraseConfig::segConfig().LINE_ERASE_WAIT_SEG), "m_line_erase"));
    return anims;
}

Anims BoardAnims::LineHErase(NEraseElement& e, NCoordinate leftEnd, NCoordinate rightEnd, bool removeView,
                             std::string_view fxName, std::string_view rocketFxName) {
    return LineErase(e, {leftEnd, rightEnd, true}, removeView, std::string(fxName), std::string(rocketFxName));
}

Anims BoardAnims::LineVErase(NEraseElement& e, NCoordinate upEnd, NCoordinate downEnd, bool removeView,
                             std::string_view fxName, std::string_view rocketFxName) {
    // Down comes before up because a Line begins at its lower end. The other way round, both
    // rockets would measure a negative distance and fly no cells.
    return LineErase(e, {downEnd, upEnd, false}, removeView, std::string(fxName), std::string(rocketFxName));
}

// The tool's cross leaves the piece in its middle to the blast.
Anims BoardAnims::LineCross(NCoordinate co, NEraseElement& ef, NEraseElement& et, const CrossEnds& ends, float delay,
                            bool isBooster) {
    const Line row{ends.left, ends.right, true}, column{ends.down, ends.up, false};
    const std::string rocket = isBooster ? "fx_ui_dj_shizi_A" : "fx_dj_daodan";
    Tween steps;
    steps
        .Then(Step([=, this, &ef, &et] {
            if (isBooster) return FxWithDuration("fx_ui_dj_shizi", co, 4);
            ReleaseElementView(ef);
            ReleaseElementView(et);
        }))
        .Wait(delay)
        .Then(Step([=, this, &ef] {
            // The push waits as long as the rockets do, since RocketLine() below gets the same
            // delay.
            PushBesideLine(ef.coordinate, row);
            PushBesideLine(ef.coordinate, column);
            for (const auto target : {LINE_ERASE, SPECIAL_SWAP, ANY_SPECIAL}) SyncTargetNeedDisplay(target);
        }));
    Anims anims = Unit(std::move(steps));
    Append(anims, RocketLine(co, row, rocket, delay, "m_line_erase"));
    Append(anims, RocketLine(co, column, rocket, delay, ""));  // both at once, so one sound
    return anims;
}

// First the rows, then the columns.
Anims BoardAnims::ThreeLineErase(NEraseElement& center, NEraseElement* other, const ThreeLineEdges& edges,
                                 std::string_view boomFx, std::string_view rocketFx) {
    const auto& config = NEraseConfig::segConfig();
    const NCoordinate co = center.coordinate;
    const float wait = Seconds(config.LINE_ERASE_THREE_WAIT_SEG);
    const auto blast = [this, co, fx = std::string(boomFx)] { FxWithDuration(fx, co, 2); };
    // edges[0] and edges[1] hold the left and right ends of the three rows, edges[2] and edges[3]
    // the bottom and top ends of the three columns. With co (4, 4), k = 0 is the row y = 3; ends 1
    // and 7 give a line from (1, 3) to (7, 3), 3 cells each way.
    const auto lines = [this, co, edges, fx = std::string(rocketFx)](bool isRow) {
        const auto& config = NEraseConfig::segConfig();
        for (int k = 0; k < 3; ++k) {
            const auto line = static_cast<size_t>(k);
            const NCoordinate middle = co + (isRow ? NCoordinate{0, k - 1} : NCoordinate{k - 1, 0});
            const int first = edges[isRow ? 0 : 2][line], last = edges[isRow ? 1 : 3][line];
            const Line ends = isRow ? Line{{first, middle.y}, {last, middle.y}, true}
                                    : Line{{middle.x, first}, {middle.x, last}, false};
            // This runs inside a step, when the recipe's own Anims have already been handed out,
            // so the rockets go to the player directly.
            player().AddAnim(RocketLine(middle, ends, fx, Seconds(config.LINE_ERASE_WAIT_SEG), ""));
            const int range = k == 1 ? 0 : config.PUSH_AREA_3LINE;
            const int back = isRow ? middle.x - first : last - middle.y;
            const int ahead = isRow ? last - middle.x : middle.y - first;
            ThreeLinePushTween(middle, isRow ? NDirection::LEFT : NDirection::TOP, back, range, true);
            ThreeLinePushTween(middle, isRow ? NDirection::RIGHT : NDirection::BOTTOM, ahead, range, false);
        }
    };
    Tween steps;
    // If the wait were 0.2 and the interval 0.3 seconds, the blasts would come at 0 and 0.5, the
    // rows at 0.2 and the columns at 0.7; the rockets then still wait beside their centres. The
    // views stay until the rows start, and the sound plays with the rows.
    steps
        .Then(Step([=, this, &center] {
            CheckDecorateTarget(center, 0);
            if (other) CheckDecorateTarget(*other, 0);
            blast();
        }))
        .Wait(wait)
        .Then(Step([=, this, &center] {
            lines(true);
            for (const auto target : {SPECIAL_SWAP, ANY_SPECIAL, BOMB, LINE_ERASE}) SyncTargetNeedDisplay(target);
            PlayAudio("m_line_erase3");
            ReleaseElementView(center);
            if (other) ReleaseElementView(*other);
        }))
        .Wait(Seconds(config.LINE_ERASE_THERR_INTERVAL))
        .Then(Step(blast))
        .Wait(wait)
        .Then(Step([lines] { lines(false); }));
    return Unit(std::move(steps));
}

// Areas ----------------------------------------------------------------------------------------------------------

// The ground lights up from the middle outwards.
void BoardAnims::FlashOutwards(NCoordinate center, Cells cells, float delay) {
    const float timePerCell = Seconds(NEraseConfig::segConfig().BOMB_ERASE_GAP_SEG);
    FlashCellGround(center, delay);
    for (const NCoordinate co : cells)
        if (co != center)
            FlashCellGround(co, delay + timePerCell * Vector2(co.ToMapPosition() - center.ToMapPosition()).Length() /
                                            NEraseDefine::CELL_SIZE);
}

void BoardAnims::FlashSquare(NCoordinate center) {
    for (int x = -1; x <= 1; ++x)
        for (int y = -1; y <= 1; ++y) FlashCellGround(center + NCoordinate{x, y}, 0);
}

Anims BoardAnims::BombErase(NEraseElement& e, Cells cos) {
    Tween steps;
    // The cells are copied, so the step doesn't depend on the caller's list when it runs.
    steps.Then(Step([this, &e, cells = std::vector(cos.begin(), cos.end())] {
        const auto& config = NEraseConfig::segConfig();
        const NCoordinate co = e.coordinate;
        FxWithDuration("Fx_baozha", co, 2);
        BombAreaPush(co, config.PUSH_AREA_BOMB, static_cast<float>(config.PUSH_FORCE_BOMB), config.PUSH_SPEED_BOMB,
                     config.PUSH_TIME_BOMB, config.BOMB_ERASE_EFFECT_DELAY);
        FlashOutwards(co, cells, config.BOMB_ERASE_EFFECT_DELAY);
        SyncTargetNeedDisplay(BOMB);
        SyncTargetNeedDisplay(ANY_SPECIAL);
        if (!e.currentCell)
            ReleaseBehindFx(e, 0.05f, 1);  // a plane's blast starts from a piece that may fall out of it
        player().DelayCall(0.2f, [] { PlayAudio("m_double_bomb"); });
    }));
    return Unit(std::move(steps));
}

Anims BoardAnims::SuperBombErase(NEraseElement& center, NEraseElement& another, Cells cos) {
    Tween steps;
    steps
        .Then(Step([this, &center, &another, cells = std::vector(cos.begin(), cos.end())] {
            const auto& config = NEraseConfig::segConfig();
            const NCoordinate co = center.coordinate;
            ReleaseElementView(center);
            ReleaseElementView(another);
            FxWithDuration("FX_baozha_C", co, 4, {.delay = 0.3f});
            BombAreaPush(co, config.PUSH_AREA_2BOMB, static_cast<float>(config.PUSH_FORCE_2BOMB),
                         config.PUSH_SPEED_2BOMB, config.PUSH_TIME_2BOMB, config.PUSH_DOUBLE_BOMB_WAIT);
            FlashOutwards(co, cells, Seconds(config.BOMB_ERASE_SUPER_BOMB_DELAY));
            for (const auto target : {BOMB, SPECIAL_SWAP, ANY_SPECIAL}) SyncTargetNeedDisplay(target);
        }))
        .Wait(0.4f)
        .Then(Step([] { PlayAudio("m_double_bomb"); }));
    return Unit(std::move(steps));
}

// Both rainbows stay in sight until FULLSCREEN_DELAY is over, while the effect has already begun.
// Then they grow to 1.6 in 0.16 seconds and lose their views, unless something has released or
// replaced these meanwhile.
Anims BoardAnims::FullScreenErase(NEraseElement& from, NEraseElement& to) {
    Tween steps;
    steps
        .Then(Step([this, &from] {
            PlayAudio("m_color_color");
            FxWithDuration("FX_ts_C", from.coordinate, 4);
        }))
        .Wait(Seconds(NEraseConfig::segConfig().FULLSCREEN_DELAY))
        .Then(Step([this, &from, &to] {
            for (auto* rainbow : {&from, &to}) {
                CheckDecorateTarget(*rainbow, 0);
                ReleaseBehindFx(*rainbow, 0.16f, 1.6f);
            }
            for (const auto target : {COLOR_ERASE, SPECIAL_SWAP, ANY_SPECIAL}) SyncTargetNeedDisplay(target);
        }));
    return Unit(std::move(steps));
}

// Planes take off with a gust ------------------------------------------------------------------------------------

Anims BoardAnims::SmallCrossErase(NEraseElement& e) {
    constexpr float lead = 0.1f;
    const auto& config = NEraseConfig::segConfig();
    Tween steps;
    // The effect starts 0.1 seconds early and the second wait is shortened too, so the gust comes
    // 0.2 seconds before the sum of both settings: 0.3 and 0.4 seconds would give the effect at
    // 0.2 and the gust at 0.5. Each setting must be at least 0.1 seconds, or its wait turns
    // negative.
    steps.Wait(Seconds(config.Square_Erase_Delay) - lead)
        .Then(Step([this, &e] {
            PlayAudio("m_cross_1");
            FxWithDuration("fx_shizi_A", e.coordinate, 4);
            for (const auto target : {SQUARE_ERASE, SPECIAL_SWAP, ANY_SPECIAL}) SyncTargetNeedDisplay(target);
        }))
        .Wait(config.Square_Plane_Launch_Wait - lead)
        .Then(Step([this, &e] {
            using enum NDirection;
            const auto& config = NEraseConfig::segConfig();
            const NCoordinate co = e.coordinate;
            for (const auto way : {NONE, LEFT, TOP, RIGHT, BOTTOM}) FlashCellGround(co + way, 0);
            BombAreaPush(co, config.PUSH_AREA_ROCKET, static_cast<float>(config.PUSH_FORCE_ROCKET),
                         config.PUSH_SPEED_ROCKET, config.PUSH_TIME_ROCKET, 0);
        }));
    return Unit(std::move(steps));
}

Anims BoardAnims::Square3x3Erase(NEraseElement& e) {
    Tween steps;
    steps.Then(Step([this, &e] {
        const auto& config = NEraseConfig::segConfig();
        const NCoordinate co = e.coordinate;
        FxWithDuration("fx_shizi_C", co, 4);
        BombAreaPush(co, config.PUSH_AREA_2ROCKET, static_cast<float>(config.PUSH_FORCE_2ROCKET),
                     config.PUSH_SPEED_2ROCKET, config.PUSH_TIME_2ROCKET, Seconds(config.Square_Double_Erase_Delay));
        FlashSquare(co);
        for (const auto target : {SQUARE_ERASE, SPECIAL_SWAP, ANY_SPECIAL}) SyncTargetNeedDisplay(target);
    }));
    return Unit(std::move(steps));
}

// Only shows the effect: the view stays, and no goal is told.
Anims BoardAnims::SquareErase(NEraseElement& e) {
    Tween steps;
    steps.Then(Step([this, &e] { FxWithDuration("fx_shizi_A", e.coordinate, 4); }));
    return Unit(std::move(steps));
}

Anims BoardAnims::NoEffectErase(NEraseElement& e, bool immediate) {
    Tween steps;
    steps.Then(Step([this, &e] {
        for (const auto target : {NTargetHelper::GetTarget(e.name()), ANY_SPECIAL}) SyncTargetNeedDisplay(target);
    }));
    if (immediate) {
        steps.Wait(0.05f).Then(Step([this, &e] {
            CheckDecorateTarget(e, 0);
            ReleaseElementView(e);
        }));
    } else {
        // This stands outside the steps, so it happens when the recipe is made and not when the
        // player starts it. In the immediate case it waits until just before the release.
        CheckDecorateTarget(e, 0);
        AppendCommonErase(e, steps);
    }
    return Unit(std::move(steps));
}

// Pairs ----------------------------------------------------------------------------------------------------------

// They draw together, and fade into the effect of their pair. A rainbow stays for its rays, and a plane for its flight.
Anims BoardAnims::SpecialSwap(NEraseElement& ef, NEraseElement& et) {
    using enum NElementGroup;
    if (!ef.view || !et.view) return {};
    for (const auto& renderer : ef.view->sceneObject().GetComponentsInChildren<Renderer>(true)) {
        renderer->sortingLayer = SortingLayer::Effect;
        renderer->sortingOrder = -1;
    }
    // SQUARE_ERASE and COLOR_ERASE are groups here: the using enum inside this function hides the
    // goals of the same names from the top of the file.
    const bool isPlane = ef.group() == SQUARE_ERASE, isOtherPlane = et.group() == SQUARE_ERASE;
    // With two planes ef fades and et stays for the flight. A bomb and a line both fade, a plane
    // with a bomb loses only the bomb, and a plane with a rainbow loses neither.
    const auto fades = [&](const NEraseElement& e) {
        if (isPlane && isOtherPlane) return &e == &ef;
        return e.group() != COLOR_ERASE && e.group() != SQUARE_ERASE;
    };
    constexpr float move = 0.25f, fade = 0.1f;
    Tween steps;
    // Only the view of ef moves, so its coordinate must already be the place where the two meet.
    steps.Append(Tween(ef.view->transform()).MoveTo(ef.coordinate.ToMapPosition(), move).Ease(Easing::OutSine));
    for (const auto* e : {&ef, &et})
        if (fades(*e)) steps.Append(e->view->DoAlpha(1, 0, fade));
    return Unit(std::move(steps));
}

static std::string_view GetMixEffectName(NElementGroup from, NElementGroup to) {
    using enum NElementGroup;
    const auto isLine = [](NElementGroup group) { return group == LINE_H || group == LINE_V; };
    if (from == BOMB && to == BOMB) return "fx_ronghe";
    if ((from == BOMB && isLine(to)) || (to == BOMB && isLine(from))) return "fx_ronghe_3x3";
    if (isLine(from) && isLine(to)) return "fx_ronghe_HS";
    // A plane with anything but a rainbow ends here, another plane included. Pairs with a rainbow
    // get an empty name, and so no effect.
    if ((from == SQUARE_ERASE && to != COLOR_ERASE) || (to == SQUARE_ERASE && from != COLOR_ERASE))
        return "fx_ronghe_feiji";
    return "";
}

Anims BoardAnims::SpecialSwapEffect(NCoordinate from, NCoordinate to) {
    const auto groupAt = [this](NCoordinate co) {
        const auto* element = _eraseMap->GetElement(co, NElementLayer::OBJECT);
        return element ? element->group() : NElementGroup::NULL_;
    };
    Tween steps;
    // The groups are read when the recipe is made, because the pieces may have left their cells
    // 0.1 seconds later. The sound plays for a pair without an effect, too.
    steps.Wait(0.1f).Then(Step([=, this, fxName = std::string(GetMixEffectName(groupAt(from), groupAt(to)))] {
        PlayAudio("m_combine_special");
        if (!fxName.empty()) FxWithDuration(fxName, to, 2);
    }));
    return Unit(std::move(steps));
}
