/*
 * Moves the view over the map, places the player on it, and points to a target that has left the
 * screen. Scrolling, the player's moves and his steps are routines that run over several frames,
 * so they keep what they need between the waits. The locator instead works out its place anew in
 * each late update.
 */
#include "events/explore/map/MapViews.h"

#include "core/scene/LayoutUtils.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "events/explore/map/MapNode.h"
#include "events/explore/map/MapNodeEntryEx.h"
#include "events/rewards/pet/NPetHelper.h"
#include "ui/widgets/FadingGroup.h"
#include "userdata/queries/MapNodes.h"

DESCRIBE(MapScroll) {}
DESCRIBE(PlayerController) {
    FIELD(pictures);
    FIELD(traveller);
    FIELD(biscuit);
}
DESCRIBE(AroundScreenLocator) {
    FIELD(locator);
    FIELD(arrow);
}

// The map ------------------------------------------------------------------------------------------------------------

Vector2 MapScroll::PositionFor(const Vector3& target) const {
    const Vector3 place = View().WorldToLocal(target);
    // The content moves against the target: if the place lies 300 to the right of the centre, the
    // map goes 300 to the left. Overshoot then corrects that move.
    const Vector2 move = View().LocalRect().Center() - Vector2{place.x, place.y};
    return content->AnchoredPosition() + move + Overshoot(move);
}

Routine MapScroll::MoveTo(Vector3 target, float seconds) {
    const Vector3 place = content->WorldToLocal(target);  // the map moves under it
    if (seconds <= 0) {
        StopMovement();
        SetContentPosition(PositionFor(target));
        co_return;
    }
    // A world position would be out of date as soon as the content moves. The place is therefore
    // kept in the content's own space and turned back into a world position at each call.
    Glide(seconds, [this, place] { return PositionFor(content->LocalToWorld(place)); });
    co_await Until([this] { return !IsGliding(); });
}

// The player ---------------------------------------------------------------------------------------------------------

void PlayerController::Show() {
    traveller->SetSprite(steps[step].traveller);
    biscuit->SetSprite(steps[step].biscuit);
}

void PlayerController::Stand(MapNode& node) {
    const auto place = NGameTableTools::GetMapNode(node.MapNodeId());
    // At the end of a line there is no place ahead, so he takes his direction from the one behind
    // him.
    const auto next = place->IsLineEnd() ? place->Previous() : place->Next().front();
    for (const auto& other : node.sceneObject().Parent()->GetComponentsInChildren<MapNode>()) {
        if (!next || other->MapNodeId() != next->MapNodeId()) continue;
        const bool isLeft = other->transform().Position().x < node.transform().Position().x;
        // He looks towards the next place but away from the previous one: at a line's end, with
        // the previous place on his left, he looks right. If no neighbour is found he keeps his
        // direction.
        looksLeft = place->IsLineEnd() ? !isLeft : isLeft;
    }
    sceneObject().SetParent(&node.sceneObject(), false);
    // He now hangs below the node, so the local zero point is the node itself.
    transform().SetLocalPosition({});
    const char* side = looksLeft ? "left" : "right";
    // The pictures are numbered from 1, so step 0 loads "traveller_left_1" when he looks left.
    for (size_t i = 0; i < steps.size(); ++i)
        steps[i] = {&Sprite::Load(Format("{0}/traveller_{1}_{2}", pictures, side, i + 1)),
                    &Sprite::Load(Format("{0}/biscuit_{1}_{2}", pictures, side, i + 1))};
    biscuit->sceneObject().SetActive(NPetHelper::GetCurPetState() >= EPetUnlockState::UnlockPetLockRoom);
    // The biscuit is put on the side away from which he looks.
    biscuit->transform().SetLocalPosition({looksLeft ? 62.0f : -62.0f, -6, 0});
    Show();
    PlayAnimation("role_idle");
}

Routine PlayerController::MoveTo(MapNode& node, float pause) {
    const Ref<MapNode> goal = &node;
    co_await Seconds(PlayAnimation("role_disappear"));
    if (pause > 0) co_await Seconds(pause);
    // He changes places between the two animations, while he can't be seen. PlayAnimation returns
    // the time to wait for each.
    Stand(*goal);
    co_await Seconds(PlayAnimation("role_appear"));
    PlayAnimation("role_idle");
}

Routine PlayerController::Step() {
    while (true) {
        co_await Seconds(0.6f);
        // Switches between the pictures 0 and 1.
        step = 1 - step;
        Show();
    }
}

// The way back to him ------------------------------------------------------------------------------------------------

void AroundScreenLocator::OnLateUpdate() {
    if (!target) return;
    const RectTransform& view = *sceneObject().FindRect();
    const Vector3 place = view.WorldToLocal(target->transform().Position());
    const Rect area = view.LocalRect();
    // The place is clamped to the edges of the view, and what was cut off tells the direction. If
    // it lies 30 beyond the right edge, the locator stays on that edge and the rest is (30, 0);
    // inside the view the rest is zero and the locator fades out.
    const Vector2 shown{std::clamp(place.x, area.x, area.Right()), std::clamp(place.y, area.y, area.Top())};
    const Vector2 away = Vector2{place.x, place.y} - shown;
    locator->GetComponent<FadingGroup>()->Show(away != Vector2());
    if (away == Vector2()) return;
    locator->transform().SetLocalPosition({shown.x, shown.y, 0});
    // The angle is 0 for a target straight above, so the arrow's picture has to point up. A target
    // to the right gives 0 - 90, a quarter turn clockwise.
    arrow->transform().SetAngle(std::atan2(away.y, away.x) * 180 / pi - 90);
}
