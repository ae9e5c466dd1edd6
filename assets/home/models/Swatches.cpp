// A piece of each floor and wallpaper, and the rugs seen from above, for the lists of styles.
#include <stdexcept>

#include "home/models/Covers.h"
#include "home/models/Rugs.h"

using namespace rooms;

static View Lit(const Piece& piece, float width, float height) {
    View view;
    view.scene.eye = {0, 0, -19}, view.scene.metre = 94, view.scene.level = 0;
    view.scene.above = {.80f, .82f, .86f}, view.scene.below = {.66f, .60f, .54f};
    view.scene.lights = {{{-14, 18, -24}, V{1.0f, .92f, .80f} * 1.9f, 1}};
    view.scene.pieces = {piece};
    view.frame = {.left = -width / 2, .top = -height / 2, .width = width, .height = height};
    view.isClear = true;
    return view;
}
static View Swatch(std::string name) {
    for (const auto& [rug, wool] :
         {std::pair{"rug_green", RugGreen}, {"rug_rose", RugRose}, {"rug_blue", RugBlue}, {"rug_gold", RugGold}})
        if (name == rug) return Lit(Placed(WreathRug(wool, .58f, .36f), {}, {Quarter, 0, 0}), 118, 74);
    if (name == "rug_zigzag") return Lit(Placed(ZigzagRug(.48f, .32f, .45f), {}, {Quarter, 0, 0}), 118, 74);
    for (const Room::Cover& cover :
         {FloorBare, FloorCarpet, FloorDark, FloorLight, FloorOak,  FloorTiles, FloorTilesGreen, FloorTilesRed,
          WallBare,  WallBlue,    WallCream, WallLeaves, WallLemon, WallLilac,  WallPaws,        WallPine,
          WallRose,  WallSage,    WallSea,   WallSnow,   WallStars, WallTiles}) {
        if (cover.name != name) continue;
        Piece panel;
        panel.Add(Shape::Box, {0, 0, 0}, {.62f, .62f, .10f}, cover.material, .10f);
        return Lit(panel, 118, 118);
    }
    throw std::runtime_error("nothing is covered with " + name);
}

static const Model model("swatch", Swatch);
