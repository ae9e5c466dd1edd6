#include "home/rooms/NDecorationPanelBase.h"

#include <algorithm>
#include <utility>

#include "core/scene/LayoutUtils.h"
#include "core/scene/SceneUtils.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"
#include "home/rooms/NFurnitureGroupView.h"

DESCRIBE(NDecorationPanelBase) {
    FIELD(movable);
    FIELD(appearAnimation);
    FIELD(disappearAnimation);
}

// --- Coming and going -----------------------------------------------------------------------------------------------

void NDecorationPanelBase::Play(const NamedClip& clip, std::function<void()> callback) {
    GameUtils::GetOrAddComponent<ClipPlayer>(sceneObject()).AddClip(clip.name, clip.clip);
    PlayAnimation(clip.name, std::move(callback));
}

void NDecorationPanelBase::PlayShowAnimation(std::function<void()> callback) {
    _isClosing = false;  // it may open for another place before it is gone
    if (appearAnimation.clip) Play(appearAnimation, std::move(callback));
}

void NDecorationPanelBase::PlayHideAnimation(std::function<void()> callback) {
    static constexpr float longestClosing = 2;
    if (_isClosing || !disappearAnimation.clip) return;
    _isClosing = true;
    _closingTimer = longestClosing;
    Play(disappearAnimation, [this, callback = std::move(callback)] {
        if (!std::exchange(_isClosing, false)) return;  // opened again meanwhile
        sceneObject().SetActive(false);
        if (callback) callback();
    });
}

void NDecorationPanelBase::OnUpdate() {
    if (!_isClosing) return;
    _closingTimer -= Time::delta;
    if (_closingTimer <= 0) _isClosing = false;
}

// --- Its place ------------------------------------------------------------------------------------------------------

Rect NDecorationPanelBase::VisibleArea() const { return sceneObject().FindRect()->LocalRect(); }
Vector2 NDecorationPanelBase::BodySize() const { return movable->FindRect()->Size(); }
void NDecorationPanelBase::MoveBody(Vector2 at) const { movable->transform().SetLocalPosition({at.x, at.y, 0}); }

Rect NDecorationPanelBase::PlaceOf(const NFurnitureGroupView& view, std::optional<Rect>& furViewRect) const {
    bool isFurniture;
    const Rect place = view.GetBoundRect(transform(), isFurniture);
    furViewRect = isFurniture ? std::optional(place) : std::nullopt;
    return place;
}

// Below the place if there is room, else above it, else at the foot of the screen.
NDecorationPanelBase::Spot NDecorationPanelBase::FindSpot(Rect place) const {
    static constexpr float fromEdge = 16, covered = 30;  // it may cover the feet of furniture
    static constexpr float counters = 70, title = 38;    // what lies and what stands out above it
    const Rect area = VisibleArea();
    const float height = BodySize().y;

    // What reaches beyond the screen doesn't count.
    const auto trim = [&](float beyond) { place.width -= beyond > place.width ? beyond / 2 : beyond; };
    if (place.x > area.x && place.Right() > area.Right()) {
        trim(place.Right() - area.Right());
    } else if (place.x < area.x && place.Right() < area.Right()) {
        trim(area.x - place.x);
        place.x = area.x;
    }
    const float x = place.x + place.width / 2;
    if (area.y <= place.y - height + covered)
        return {x, std::max(area.y + height / 2 + fromEdge, place.y - height / 2 - 50), true};
    if (place.Top() + height + 10 <= area.Top())
        return {x, std::min(area.Top() - height / 2 - counters - title, place.Top() + height / 2 + 50), false};
    return {x, area.y + height / 2 + fromEdge, true};
}

float NDecorationPanelBase::WithinScreen(float x) const {
    const Rect area = VisibleArea();
    const float half = BodySize().x / 2;
    if (x + half > area.Right() - 80) return area.Right() - 80 - half;
    return std::max(x, area.x + 40 + half);
}

void NDecorationPanelBase::InitPositionTopBottom(const NFurnitureGroupView& view, Triangle topTriangle,
                                                 Triangle bottomTriangle, Ref<SceneObject> panelTransform,
                                                 std::optional<Rect>& furViewRect) {
    const Spot spot = FindSpot(PlaceOf(view, furViewRect));
    topTriangle->SetActive(spot.isBelow);
    bottomTriangle->SetActive(!spot.isBelow);
    if (const auto chosen = view.sceneObject().Find("furniture_choose_position"))
        return movable->transform().SetPosition(chosen->transform().Position());

    const float x = WithinScreen(spot.x);
    MoveBody({x, spot.y});
    RectTransform& pointer = *(spot.isBelow ? topTriangle : bottomTriangle)->FindRect();
    Vector3 at = pointer.LocalPosition();
    at.x = spot.x - x;     // it still points at the place
    if (panelTransform) {  // without letting go of it
        static constexpr float corner = 32;
        const Rect panel = GameUtils::GetRelativeBoundRect(movable->transform(), *panelTransform->FindRect());
        const float margin = corner + pointer.Size().x / 2;
        at.x = std::clamp(at.x, panel.x + margin, panel.Right() - margin);
    }
    pointer.SetLocalPosition(at);
}

Vector2 NDecorationPanelBase::RecalcPos(const NFurnitureGroupView& view, Triangle topTriangle, Triangle bottomTriangle,
                                        std::optional<Rect>& viewMovableRect) {
    const Spot spot = FindSpot(viewMovableRect ? *viewMovableRect : PlaceOf(view, viewMovableRect));
    topTriangle->SetActive(spot.isBelow);
    bottomTriangle->SetActive(!spot.isBelow);
    return {WithinScreen(spot.x), spot.y};
}
