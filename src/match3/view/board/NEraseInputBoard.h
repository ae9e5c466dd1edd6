#pragma once

#include "core/bus/NComponentBase.h"
#include "core/scene/NGestureRecognizer2d.h"
#include "match3/model/NCoordinate.h"

// Turns what one finger does on the board into the events EraseAction and InvalidAction. It knows nothing of the rules.
// Its origin is the middle of the cells that are shown.
class NEraseInputBoard : public NComponentBase {
    DESCRIBED(NEraseInputBoard, NComponentBase)

public:
    void Init(int w, int h) { Init(w, h, {0, 0, w, h}); }
    void Init(int w, int h, const NRectInt& area);  // of a page, and the cells that are shown
    void Offset(Vector2 offset) { colliderOffset = offset; }
    // Edit mode reports places beyond the board as cells, too.
    void RegisterGesture(const std::vector<NGestureRecognizer2d::GestureType>& types, bool isEditMode);

    // The cell under a point of the screen; invalid where the board takes no touches.
    NCoordinate GetTouchCoordinate(Vector2 screenPoint) const;
    Vector2 GetTouchCoordinateFloat(Vector2 screenPoint) const;

    bool canOperation = false;

private:
    void OnUpdate() override;
    void OnGesture(NGestureRecognizer2d::GestureType type, Vector2 from, Vector2 to);

    Vector2 colliderOffset;
    int _width = 0, _height = 0;
    std::vector<std::unique_ptr<NGestureRecognizer2d>> _gestures;
    bool _isEditMode = false;
};
