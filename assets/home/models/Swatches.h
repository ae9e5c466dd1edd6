// How floors, wallpapers and rugs are shown in the lists of styles.
#pragma once

#include "home/models/Materials.h"

namespace rooms {

inline View Swatch(const Piece& piece, float width = 118, float height = 118) {
    View view;
    view.scene.eye = {0, 0, -19}, view.scene.metre = 94, view.scene.level = 0;
    view.scene.above = {.80f, .82f, .86f}, view.scene.below = {.66f, .60f, .54f};
    view.scene.lights = {{{-14, 18, -24}, V{1.0f, .92f, .80f} * 1.45f, 1}};
    view.scene.pieces = {piece};
    view.frame = {.left = -width / 2, .top = -height / 2, .width = width, .height = height};
    view.isClear = true;
    return view;
}

}  // namespace rooms
