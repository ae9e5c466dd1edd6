/*
 * Reads the single touch of a frame, passes it to the registered gestures and sends what they
 * recognise as an event with the cell where the gesture began. Init must run first: it sets the
 * page size and the offset that turn screen points into cells, and it switches the input on.
 * RegisterGesture decides what is listened for.
 */
#include "match3/view/board/NEraseInputBoard.h"

#include <cmath>

#include "core/bus/NGameEventComponent.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Transform.h"
#include "engine/ui/Pointers.h"
#include "match3/levels/BoardEvents.h"
#include "match3/model/NEraseDefine.h"

DESCRIBE(NEraseInputBoard) {}

static constexpr float cell = NEraseDefine::CELL_SIZE;
static constexpr float colliderSize = 12800;  // far more than any board

void NEraseInputBoard::Init(int w, int h, const NRectInt& area) {
    _width = w;
    _height = h;
    // The origin has to map to the middle of the shown cells. With w = 20 and columns 0 to 8 (xMax
    // 9) the offset is 5.5 cells, so the origin gives -5.5 + 10 = 4.5, the middle of column 4.
    colliderOffset = {-static_cast<float>(area.xMin() + area.xMax() - w) * cell / 2,
                      -static_cast<float>(area.yMin() + area.yMax() - h) * cell / 2};
    canOperation = true;
}

void NEraseInputBoard::RegisterGesture(const std::vector<NGestureRecognizer2d::GestureType>& types, bool isEditMode) {
    _gestures.clear();
    for (const auto type : types)
        _gestures.push_back(NGestureRecognizer2d::CreateGesture(
            type, Bind(this, [this](auto kind, Vector2 from, Vector2 to) { OnGesture(kind, from, to); })));
    _isEditMode = isEditMode;
}

void NEraseInputBoard::OnUpdate() {
    // While a second finger is down the gestures hear nothing, not even that the first one ends.
    if (!canOperation || Input::touches.size() != 1) return;
    const Touch touch = Input::touches[0];
    if (Pointers::IsOverInterface(touch.finger)) return;
    for (const auto& gesture : _gestures) {
        if (touch.phase == TouchPhase::Began) gesture->OnTouchBegin(touch.position);
        if (touch.phase == TouchPhase::Moved) gesture->OnTouchMoved(touch.position);
        if (touch.phase == TouchPhase::Ended) gesture->OnTouchEnd(touch.position);
    }
}

void NEraseInputBoard::OnGesture(NGestureRecognizer2d::GestureType type, Vector2 from, Vector2 to) {
    using Gesture = NGestureRecognizer2d::GestureType;
    const NCoordinate co = GetTouchCoordinate(from);
    if (!co.IsInBox(_width, _height) && !_isEditMode) return Send(InvalidAction());
    if (type == Gesture::DRAG)
        return Send(EraseAction::Create(NEraseActionType::DRAG, co, NEraseDefine::MakeDirection(from, to)));
    const auto action = type == Gesture::TAP          ? NEraseActionType::TAP
                        : type == Gesture::DOUBLE_TAP ? NEraseActionType::DOUBLE_TAP
                                                      : NEraseActionType::SLIDE;
    Send(EraseAction::Create(action, co, NDirection::NONE));
}

Vector2 NEraseInputBoard::GetTouchCoordinateFloat(Vector2 screenPoint) const {
    const Vector2 local = transform().WorldToLocal(PixelsToWorld(Camera::MainView(), screenPoint));
    const Vector2 at = local - colliderOffset;
    // Rounds to cell (-1, -1), which lies outside any board.
    if (std::abs(at.x) > colliderSize / 2 || std::abs(at.y) > colliderSize / 2) return {-1, -1};
    return {at.x / cell + static_cast<float>(_width) / 2, at.y / cell + static_cast<float>(_height) / 2};
}

NCoordinate NEraseInputBoard::GetTouchCoordinate(Vector2 screenPoint) const {
    const Vector2 place = GetTouchCoordinateFloat(screenPoint);
    // Rounding down matters left of the board: -0.3 has to be column -1, while a plain cast would
    // make it 0.
    return {static_cast<int>(std::floor(place.x)), static_cast<int>(std::floor(place.y))};
}
