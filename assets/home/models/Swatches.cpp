// A piece of each floor and wallpaper, and the rugs seen from above, for the lists of styles.
#include "home/models/Swatches.h"

#include <stdexcept>

#include "home/models/Covers.h"
#include "home/models/Rugs.h"

using namespace rooms;

// Finds a style by its name and draws a sample of it. The five rugs are built and compared first,
// and a match is tipped by a quarter turn so that its upper side faces the eye. After them come
// the floors and wallpapers, shown on a rounded square panel. A name in neither list ends in an
// exception.
static View CoverOrRug(std::string name) {
    for (const auto& [rug, piece] : {std::pair{"rug_green", WreathRug(RugGreen, .58f, .36f)},
                                     {"rug_rose", FlowerRug(RugRose, .56f, .35f)},
                                     {"rug_blue", Carpet(RugBlue, 0xE9705A, .52f)},
                                     {"rug_gold", BraidedRug(RugGold, .58f, .36f)},
                                     {"rug_zigzag", ZigzagRug(.48f, .32f, .45f)}})
        if (name == rug) return Swatch(Placed(piece, {}, {-Quarter, 0, 0}), 118, 74);
    for (const Room::Cover& cover :
         {FloorBare, FloorCarpet, FloorDark, FloorLight, FloorOak,  FloorTiles, FloorTilesGreen, FloorTilesRed,
          WallBare,  WallBlue,    WallCream, WallLeaves, WallLemon, WallLilac,  WallPaws,        WallPine,
          WallRose,  WallSage,    WallSea,   WallSnow,   WallStars, WallTiles}) {
        if (cover.name != name) continue;
        Piece panel;
        panel.Add(Shape::Box, {0, 0, 0}, {.62f, .62f, .10f}, cover.material, .10f);
        // The panel has a single solid, so index 0 is the whole sample, and it exists only after
        // Add.
        if (name.starts_with("wall_") || name == "floor_carpet")  // of which a room shows far more
            panel.solids[0].material.scale *= 1.5f;
        return Swatch(panel);
    }
    throw std::runtime_error("nothing is covered with " + name);
}

static const Model model("swatch", CoverOrRug);
