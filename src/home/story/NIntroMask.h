#pragma once

#include <vector>

#include "engine/ui/Graphic.h"
#include "home/story/NIntroBase.h"

// The darkened screen around what a lesson or a tool is about. It takes all touches but those on that.
class NIntroMask : public Component, public TouchFilter {
    DESCRIBED(NIntroMask, Component)

public:
    Ref<RectTransform> TouchableArea;  // none: it takes them all
    bool IsBlockTouch = false;         // off: it takes none

    // --- For lessons, on a graphic with the material "holes" --------------------------------------------------------
    Ref<RectTransform> MaskArea;                               // is lit up, wherever it moves
    std::vector<BoardArea> CoordAreas, InclickableCoordAreas;  // lit up on the board
    bool isBoardTouchable = false;                             // within CoordAreas, while there is no TouchableArea
    void SetMask(const Color& color);
    void ClearMask();

    static Rect GetCanvasRectOfCoords(const BoardArea& area);  // in the world; empty between levels

    bool LetsHit(Vector2 screenPoint) const override;

private:
    static constexpr float decoMargin = 10;   // between what is lit up and the frame around it, where the dark begins
    static constexpr float coordMargin = 20;  // the soft rim around cells
    static constexpr size_t maxCoordHoles = 20, maxHoles = 10;

    Ref<Graphic> maskDecoSprite;
    bool hasHoles = false;

    void OnLateUpdate() override;
    void CutHoles();
};
