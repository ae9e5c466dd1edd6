// Rooms and furniture: solids in the light of a room, whose sun comes in through the windows of its back wall.
//
// Metres. The back wall is z = 0, so the viewer stands at negative z. Places of the canvas are units from the middle of
// the screen, y downwards, as pictures count.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "Solids.h"

namespace rooms {

using namespace solids;

// What the game moves: steam and flames, pendulums, second hands. They are no part of a room's layers. Cloth that stirs
// stays there, too, and moves over itself.
enum class Motion { None, Rises, Burns, Swings, Ticks, Stirs };

struct Material {
    V colour, second, mean;  // mean: of a whole side, worked out by Finish
    // 0: the first colour, 1: the second, 2: a dark groove. Asked with a place on the side (across, up, and from 0 at
    // the solid's foot to 1 at its top) and with the place in the solid, its longest side first.
    float (*pattern)(V side, V grain) = nullptr;
    float scale = 1;                  // of the pattern
    float gloss = .03f, rough = .4f;  // how much it mirrors, and how blurred; metal: gloss above .5
    float fuzz = 0;                   // cloth: its threads catch light along the outline
    float thin = 0;                   // metres through which light shines: leaves, curtains
    float glow = 0;                   // gives light of its own
    float clear = 0;                  // glass; or steam, if without gloss. Throws no shadow
    Motion motion = Motion::None;
};

struct Solid : Form {
    Material material;

    Solid& Turn(V by) { return Spin(by), *this; }  // radians: about z, then x, then y
    Solid& Blend(float within) { return blend = within, *this; }
    Solid& Carve(float within = .004f) { return blend = within, act = Act::Carve, *this; }
    Solid& Puff(float by) { return puff = by, *this; }
    Solid& Bend(float by) { return bend = by, *this; }
    Solid& Wave(float by, float number) { return wave = by, waves = number * 6.2832f, *this; }
    Solid& Tip(float radius) { return tip = radius, *this; }
};

struct Light {
    V place, colour;
    float radius = .1f, reach = 1000;        // half as bright at `reach`
    float End() const { return 3 * reach; }  // dark from here on
};

// A thing that is drawn as a whole: a sofa, a window, a cat.
struct Piece {
    struct Group {  // solids that melt together, from the first to behind the last
        size_t first, end;
        Box box;
    };
    std::vector<Solid> solids;
    std::vector<Light> lights;
    std::vector<Group> groups;
    std::vector<Piece> veils;  // its glass and steam, taken out of the solids by Finish
    bool blind = false;        // is there only to keep out the sun
    Box box;

    // Place, half size, stuff, radius of the edges. A Rod goes from `place` as far as `size` says. A solid that neither
    // blends nor carves begins a new group.
    Solid& Add(Shape shape, V place, V size, const Material& material, float round = .02f);
    Piece& Finish();  // to be called when all solids are there
};

struct Scene {
    std::vector<Piece> pieces;                             // the first is the room's shell
    std::vector<Light> lights;                             // eight at the most; one behind the back wall is the sun
    V above{.60f, .58f, .57f}, below{.36f, .27f, .21f};    // light from the rest of the house, behind the viewer
    V sky{.62f, .86f, 1.15f}, horizon{1.3f, 1.25f, 1.1f};  // behind the windows
    V eye{0, 2.4f, -8.6f};
    float metre = 190, level = -336;  // units that a metre of the back wall measures; where the eye's height is

    V Outside(V way) const;
    V Seen(V place) const;  // where on the canvas a place is seen (z: 0)
};

// A part of the canvas, in its units, with `scale` pixels to a unit.
struct Picture {
    float left = -682, top = -384, width = 1364, height = 768, scale = 1;
    int across = 0, down = 0;  // in pixels
    std::vector<V> colour;     // as a screen shows it, 0 to 1
    std::vector<float> cover;

    void Clear();
};

Picture Render(const Scene& scene, Picture frame);  // all of it

// A single picture of a scene: a title, a house, what lies behind a board.
struct Air {                                                                    // thin air, sky and morning light
    V colour{.85f, .92f, .88f}, low{.93f, .96f, .92f}, high{.30f, .66f, .95f};  // as a screen shows them
    float from = 18, to = 50, most = .42f;                                      // metres
    V glow{1, .82f, .50f}, sun{-760, -400};                                     // warm light from beside the picture
    float strength = .34f, reach = 620;
    float horizon = 0, top = -400;  // where the sky has its two colours
};
struct View {
    Scene scene;
    Picture frame;
    bool isClear = false;  // only its pieces, none of which is a shell, on clear ground
    std::optional<Air> air = {};
};
Picture Render(const View& view, float scale);

// A room to be furnished. Its names are those of assets/home/rooms.list.
struct Room {
    struct Cover {
        std::string name;
        Material material;
        operator const Material&() const { return material; }
    };
    struct Style {
        std::string name;
        Piece piece;
    };
    struct Place {
        std::string name;
        std::vector<Style> styles;
        V at;                // where it touches the floor, or the middle of what hangs: it lands and grows from there
        bool isOwn = false;  // belongs to the house, and is always there
    };
    std::string wallpaper = "wallpaper", floor = "floor";  // the places that these are
    std::vector<Cover> walls, floors;                      // the first is what was there before
    // The room with nothing in it. The first piece is its shell, whose first solid is the floor.
    std::function<Scene(const Material& floor, const Material& wall)> bare;
    std::vector<Place> places;  // from back to front; lamps come early, for their light lies on the wall

    // All styles of a place stand or hang at `at`.
    void Furnish(const std::string& name, V at, const std::vector<Style>& styles, V turn = {});
    void Add(const std::string& name, const Piece& piece);  // belongs to the house
    // The lamps of all others light a piece, too, or a bed at night would be too dark. What belongs to the house is
    // there before they are.
    std::vector<Light> LampsAround(const Place& place) const;
};

// A room is laid together from these, each cut to what is seen: the floor, the walls, and from back to front the shadow
// of each piece and the piece. The shadow also has the light of its lamps. It is soft and has half as many pixels
// across. Colours are multiplied by `cover`.
Picture RenderFloor(const Room& room, const Material& floor, const Picture& frame);
Picture RenderWalls(const Room& room, const Material& wall, const Picture& frame);
// `around`: a piece of which it is a part, and that may hide some of it.
Picture RenderPiece(const Room& room, const Room::Place& place, const Piece& piece, const Picture& frame,
                    const Piece* around = nullptr);
Picture RenderShadow(const Room& room, const Room::Place& place, const Piece& piece, const Picture& frame);

// Puts a part on a piece; turned about z, then x, then y.
void Put(Piece& piece, const Piece& part, V at, V turn = {}, float scale = 1);
inline Piece Placed(const Piece& part, V at, V turn = {}, float scale = 1) {
    Piece piece;
    return Put(piece, part, at, turn, scale), piece;
}

}  // namespace rooms
