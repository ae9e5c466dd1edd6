/*
 * Draws the dark with its holes and decides which touches it takes. The areas are set from outside
 * first, then SetMask colours the dark and cuts the holes; from then on OnLateUpdate cuts them
 * anew, so that they follow whatever moves. LetsHit and CutHoles both turn board areas into world
 * rectangles through GetCanvasRectOfCoords, so a touch is judged by the same cells that are lit
 * up.
 */
#include "home/story/NIntroMask.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/template/TemplateType.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/view/board/NEraseMapBoard.h"

DESCRIBE(NIntroMask) {
    OPTIONAL_FIELD(TouchableArea);
    OPTIONAL_FIELD(IsBlockTouch);
    OPTIONAL_FIELD(maskDecoSprite);
}

// True means that the mask takes the touch. TouchableArea goes first: while it is set, the board
// areas do not count. An empty CoordAreas lets nothing through, even with isBoardTouchable on.
bool NIntroMask::LetsHit(Vector2 screenPoint) const {
    if (!IsBlockTouch) return false;
    const Vector3 world = PixelsToWorld(Camera::MainView(), screenPoint);
    if (TouchableArea) return !TouchableArea->LocalRect().Contains(TouchableArea->WorldToLocal(world));
    return !isBoardTouchable || std::none_of(CoordAreas.begin(), CoordAreas.end(), [&](const BoardArea& area) {
        return GetCanvasRectOfCoords(area).Contains(world);
    });
}

Rect NIntroMask::GetCanvasRectOfCoords(const BoardArea& area) {
    const auto level = NEraseMapController::Current();
    if (!level) return {};
    const NEraseMapBoard& board = level->eraseMapBoard();
    // Whole coordinates are the middles of cells, so the edges lie half a cell off: x 2 and width
    // 3 run from 1.5 to 4.5, which covers cells 2, 3 and 4.
    const Vector3 low = board.Coordinate2WordPos(area.x - 0.5f, area.y - 0.5f),
                  high = board.Coordinate2WordPos(area.x + area.width - 0.5f, area.y + area.height - 0.5f);
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void NIntroMask::SetMask(const Color& color) {
    hasHoles = true;
    const auto dark = GetComponent<Graphic>();
    dark->color = color;
    // MaskArea must be set before this call, as the frame is switched on or off here and not in
    // CutHoles.
    maskDecoSprite->sceneObject().SetActive(MaskArea && color.a > 0);
    CutHoles();
}

void NIntroMask::ClearMask() {
    MaskArea = TouchableArea = {};
    CoordAreas.clear();
    InclickableCoordAreas.clear();
    isBoardTouchable = false;
    // With both areas gone, the clear mask takes every touch until somebody sets this off or names
    // an area.
    IsBlockTouch = true;
    SetMask({0, 0, 0, 0});
}

void NIntroMask::OnLateUpdate() {
    if (hasHoles) CutHoles();
}

void NIntroMask::CutHoles() {
    std::vector<Vector4> holes, rims;
    const auto add = [&](const Rect& area, float rim) {
        // Drops the empty rectangle that comes back when there is no level.
        if (area.width <= 0.001f || area.height <= 0.001f) return;
        holes.push_back({area.x, area.y, area.Right(), area.Top()});
        rims.push_back({rim, 0, 0, 0});
    };
    if (MaskArea) {
        const Rect area = MaskArea->WorldBounds();
        // The hole opens from its middle as the frame fades in: at alpha 0.5 an area 200 wide has
        // a hole 100 wide.
        const Vector2 middle = area.Center(), open = area.Size() * maskDecoSprite->color.a;  // with the frame
        add({middle.x - open.x / 2, middle.y - open.y / 2, open.x, open.y}, decoMargin);
        RectTransform& frame = *maskDecoSprite->sceneObject().FindRect();
        const Vector2 margin{decoMargin, decoMargin};
        frame.SetSize(area.Size() + margin * 2);
        frame.SetPosition(area.Center());
    }
    for (size_t i = 0; i < std::min(CoordAreas.size(), maxCoordHoles); ++i)
        add(GetCanvasRectOfCoords(CoordAreas[i]), coordMargin);
    for (const BoardArea& area : InclickableCoordAreas)
        if (holes.size() < maxHoles) add(GetCanvasRectOfCoords(area), coordMargin);
    Material& material = GetComponent<Graphic>()->material.Own();
    material.SetVectors("_RectArr", holes);
    material.SetVectors("_RimArr", rims);
}
