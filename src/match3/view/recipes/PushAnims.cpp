/*
 * Pushes light pieces around a blast or a line and lets them swing back to rest. The area and line
 * functions only choose cells, directions, strengths and delays; PushCellTween decides whether the
 * piece on a cell may move, and builds its swing. A new push goes on from wherever an earlier one
 * has left the piece, and its tweens end at the middle of the view with no lean.
 */
#include <cmath>

#include "engine/base/Contains.h"
#include "engine/scene/Time.h"
#include "match3/view/recipes/BoardAnims.h"

// Light pieces beside a blast are pushed away and swing back. Their views stay in place, only what those draw moves.

void BoardAnims::PushCellTween(NCoordinate co, Vector2 push, const Push& how) {
    using enum NElementGroup;
    static constexpr std::array light{NORMAL, COIN, GEM, TIRE, JAM_BAG, COLLECTION};
    if (!_eraseMap->IsAreaInside(co)) return;
    const auto* element = _eraseMap->GetTopElement(co);
    // The top element has to be the one on the object layer, so a piece with something else on top
    // of it stays still.
    if (!element || !element->view || element != _eraseMap->GetElement(co, NElementLayer::OBJECT)) return;
    if (!Contains(light, element->group())) return;

    const auto& config = NEraseConfig::segConfig();
    auto& root = element->view->root().transform();
    // Position and angle are read before the hint bounce is killed and written back after it, so
    // the new swing starts without a jump.
    const Vector3 place = root.LocalPosition();
    const float angle = root.Angle();
    KillHintBounce(element->view->root());
    // It may still swing from an earlier push, and comes back while this one waits.
    root.SetLocalPosition(place);
    root.SetAngle(angle);
    // Each swing is weaker than the last. With PUSH_BONUS_ATT at 0.25, a push of 40 goes to 40,
    // -10, 5 and then 0.
    const float after = config.PUSH_BONUS_ATT, afterThat = after * std::sqrt(after);
    // The second and third legs take time in proportion to their length. With 0.25 again, they
    // last 1.25 and 0.375 times `how.time`, and the last leg takes 0.375 as well.
    const float lastSwing = how.time * after * (std::sqrt(after) + 1);
    const auto to = [depth = place.z](Vector2 goal) { return Vector3{goal.x, goal.y, depth}; };
    Tween swing(root);
    if (how.delay > 0) swing.MoveTo(to({}), how.delay).Ease(Easing::InOutSine);
    swing.MoveTo(to(push), how.time * how.firstPart)
        .Ease(Easing::InOutSine)
        .MoveTo(to(push * -after), how.time * (after + 1))
        .Ease(Easing::InOutSine)
        .MoveTo(to(push * afterThat), lastSwing)
        .Ease(Easing::InOutSine)
        .MoveTo(to({}), lastSwing);
    // It leans with its way, and loses what it has leaned otherwise.
    const float ratio = how.isSlanted ? config.PUSH_ROTATE_RATIO : 0, other = angle + ratio * place.x;
    // The first frame gives back the present angle, since `other` contains the lean of the
    // starting place. With a ratio of 0.5, x at 10 and an angle of 3, `other` is 8 and 8 - 5 is 3.
    // After 0.15 seconds only the lean from x remains, which is 0 at rest. A ratio of 0 just fades
    // the old angle out.
    swing.OnUpdate(Bind(&root, [&root, ratio, other, begin = Time::now] {
        constexpr float losing = 0.15f;
        const float left = std::max(1 - static_cast<float>(Time::now - begin) / losing, 0.0f);
        root.SetAngle(other * left - ratio * root.LocalPosition().x);
    }));
}

void BoardAnims::BombAreaPush(NCoordinate center, int range, float force, float spreadTime, float pushTime,
                              float delay) {
    constexpr float farthest = 45;
    const auto reach = static_cast<float>(range);
    for (int x = -range; x <= range; ++x)
        for (int y = -range; y <= range; ++y) {
            const Vector2 way{static_cast<float>(x), static_cast<float>(y)};
            const float distance = way.Length();
            // This cuts a circle out of the square, and skips the centre, which has no direction
            // and would divide by zero below.
            if (distance > reach || distance == 0) continue;
            // The strength falls evenly to 0 at the rim. With range 3 and force 60 a direct
            // neighbour gets 40; with force 90 it would get 60 and is held to 45.
            const float strength = std::min((reach - distance) / reach * force, farthest);
            PushCellTween(center + NCoordinate{x, y}, way * (strength / distance),
                          {.time = pushTime, .delay = delay + distance / reach * spreadTime});
        }
}

void BoardAnims::LinePushTween(NCoordinate start, NDirection way, int length, const LinePush& how) {
    constexpr float lead = 0.2f;
    const Vector2 ahead = NEraseDefine::DirectionToVec(way);
    const bool isRow = ahead.y == 0;
    for (int i = how.withStart ? 0 : 1; i <= length; ++i) {
        const NCoordinate cell = start + NCoordinate{static_cast<int>(ahead.x), static_cast<int>(ahead.y)} * i;
        // The wave moves on by one `spreadTime` per cell. The general delay counts only beyond
        // 0.2: with 0.3, a spread of 0.05 and the second cell, this gives 0.1 + 0.1 = 0.2.
        const float delay = static_cast<float>(i) * how.spreadTime + std::max(0.0f, how.delay - lead);
        for (int side = -how.range; side <= how.range; ++side) {
            if (side == 0) continue;
            // Those beside it are drawn towards the line and along with it.
            const float inwards = side < 0 ? 1 : -1;
            // For `ahead` = {1, 0} the cells at side 1 get {-0.5, -1}. Dividing by the length
            // below makes the push exactly half the force.
            const Vector2 pull = (isRow ? Vector2{0, inwards} : Vector2{inwards, 0}) - ahead * 0.5f;
            PushCellTween(cell + (isRow ? NCoordinate{0, side} : NCoordinate{side, 0}),
                          pull * (how.force * 0.5f / pull.Length()),
                          {.time = how.pushTime, .delay = delay, .firstPart = 0.5f});
        }
        // Cells on the line itself move straight against its direction with the full force and
        // don't lean; the start is left out.
        if (how.withLine && i > 0)
            PushCellTween(cell, ahead * -how.force, {.time = how.pushTime, .delay = delay, .isSlanted = false});
    }
}

void BoardAnims::LinePushTween(NCoordinate start, NDirection way, int length, bool withStart) {
    const auto& config = NEraseConfig::segConfig();
    // `withStart` decides two things here: whether the cells beside the start take part, and
    // whether those on the line do.
    LinePushTween(start, way, length,
                  {.range = config.PUSH_AREA_HVLINE,
                   .force = static_cast<float>(config.PUSH_FORCE_HVLINE),
                   .spreadTime = config.PUSH_SPEED_HVLINE,
                   .pushTime = config.PUSH_TIME_HVLINE,
                   .delay = config.PUSH_DELAY_HVLINE,
                   .withStart = withStart,
                   .withLine = withStart});
}

void BoardAnims::ThreeLinePushTween(NCoordinate start, NDirection way, int length, int range, bool withStart) {
    const auto& config = NEraseConfig::segConfig();
    LinePushTween(start, way, length,
                  {.range = range,
                   .force = static_cast<float>(config.PUSH_FORCE_3LINE),
                   .spreadTime = config.PUSH_SPEED_3LINE,
                   .pushTime = config.PUSH_TIME_3LINE,
                   .delay = config.PUSH_DELAY_3LINE,
                   .withStart = withStart});
}
