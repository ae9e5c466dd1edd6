// The floor of the board, and what covers it: sand, jam, flower beds.
//
// All of it is cut into tiles that lie around the corners of cells and fit together in any shape.
#include <stdexcept>

#include "board/models/Stuffs.h"

using namespace toys;

// Which of the four cells that meet at a corner belong to the board: 1 the lower left, 2 the lower right, 4 the upper
// left, 8 the upper right.
struct Corner {
    int cells;

    // How far a place beside the corner lies outside, below 0 inside, in cells; up to half of one.
    float Outside(float x, float y) const {
        const bool here[4] = {(cells & 1) > 0, (cells & 2) > 0, (cells & 4) > 0, (cells & 8) > 0};
        const int count = here[0] + here[1] + here[2] + here[3];
        const auto quarter = [&](int i, float round) {  // of the plane, with a round corner
            const float a = (i & 1 ? -x : x) + round, b = (i & 2 ? -y : y) + round;
            return Length(std::max(a, 0.f), std::max(b, 0.f)) + std::min(std::max(a, b), 0.f) - round;
        };
        if (count == 0) return .5f;
        if (count == 4) return -.5f;
        if (count == 2 && here[0] == here[1]) return here[0] ? y : -y;
        if (count == 2 && here[0] == here[2]) return here[0] ? x : -x;
        float nearest = 1;
        for (int i = 0; i < 4; ++i) {
            if (count == 3 && !here[i]) return -quarter(i, .10f);
            if (here[i]) nearest = std::min(nearest, quarter(i, .20f));
        }
        return nearest;
    }
};

// Tiles of a texture, from the lower left. Of each one `seen` of its width and height shows; around that it goes on.
static Painting Tiles(int columns, int rows, float width, float height, V seen,
                      std::function<Pixel(int tile, float x, float y)> look) {
    return {columns * width, rows * height, [=](float x, float y) {
                const int column = std::min(static_cast<int>(x / width), columns - 1),
                          row = std::min(static_cast<int>(y / height), rows - 1);
                return look(row * columns + column, (x - (column + .5f) * width) / (width * seen.x),
                            (y - (row + .5f) * height) / (height * seen.y));
            }};
}

// ---- The floor: shallow trays in two blues. A cream rim with a wooden edge holds them. ----

// Half of these tiles are shown mirrored, so their light comes from the viewer.
static Pixel Floor(const Corner& corner, bool isOther, float x, float y) {
    constexpr float rim = .115f, frame = .168f, shade = .30f;
    const float out = corner.Outside(x, y);
    if (out > frame) return Cover(Colour(0x201838), .30f * Smooth(shade, frame * .8f, out));
    if (out > rim) return Cover(Mix(Colour(0xD89A5C), Colour(0x9A5A30), Smooth(rim, frame - .01f, out)));
    if (out > 0) {
        const float bow = 1 - std::fabs(out / rim * 2 - 1);  // the rim is round
        return Cover(
            Mix(Mix(Colour(0xDDB078), Colour(0xFFEFD2), Smooth(0, .55f, bow)), {1, 1, 1}, .9f * Smooth(.72f, 1, bow)));
    }
    const float a = std::fabs(std::fabs(x) - .5f) - .36f, b = std::fabs(std::fabs(y) - .5f) - .36f;
    const float tray = Length(std::max(a, 0.f), std::max(b, 0.f)) + std::min(std::max(a, b), 0.f) - .115f;
    V c = (x < 0) == (y < 0) == isOther ? Colour(0x7290CA) : Colour(0x86A3D8);
    c = c * (.95f - .12f * Smooth(-.030f, 0, tray));
    c = c + V{.045f, .06f, .08f} * (Smooth(-.045f, -.025f, tray) * (1 - Smooth(-.020f, -.005f, tray)));
    return Cover(c * (1 - .40f * Smooth(.15f, 0, -out)));
}
static Painting Floors() {
    constexpr int corners[] = {1, 3, 5, 9, 11, 15};
    return Tiles(3, 4, 120, 122, {.94f, .92f},
                 [=](int tile, float x, float y) { return Floor({corners[tile % 6]}, tile >= 6, x, y); });
}

// ---- What covers the floor ----

// What lies on a layer. Everything repeats with every cell, or tiles wouldn't join; places are counted from the lower
// left corner of a cell. What the edge of the layer would cut is left out.
struct Strewn {
    const Corner& corner;
    float x, y, shift;
    V& colour;

    V From(float atX, float atY) const {
        atX -= shift, atY -= shift;
        return {x - atX - std::round(x - atX), y - atY - std::round(y - atY), 0};
    }
    void Bead(V away, float radius, uint32_t paint, float whole = 0) const {  // round, with the light above left
        const float d = Length(away) / radius;
        if (d > 1.3f || corner.Outside(x - away.x, y - away.y) > -.03f - std::max(whole, radius)) return;
        const V lit = Colour(paint) * Clamp(1.05f - .32f * (away.x - away.y) / radius, .4f, 1.5f);
        colour = Mix(colour * Mix(.72f, 1, Smooth(.9f, 1.3f, d)), lit, Smooth(1.05f, .9f, d));
    }
    void Grain(int i, float radius, uint32_t paint) const {
        const V away = From(i * .618f, -i * .382f - i * i * .071f);
        if (std::fabs(away.x) < .02f && std::fabs(away.y) < .02f) Bead(away, radius, paint);
    }
};
static void Grains(const Strewn& s) {
    for (int i = 0; i < 26; ++i) s.Grain(i, .011f + .003f * (i % 3), i & 1 ? 0xFFF6DC : 0xB88040);
}
static void Pebbles(const Strewn& s) {
    Grains(s);
    s.Bead(s.From(.10f, .10f), .050f, 0xC8A48C);
    s.Bead(s.From(.19f, .05f), .032f, 0xF4E4D0);
}
static void Starfish(const Strewn& s) {
    Pebbles(s);
    const V away = s.From(.88f, .88f);
    s.Bead(away, .060f + .032f * std::cos(5 * std::atan2(away.x, away.y)), 0xFF7848, .09f);
}
static void Berries(const Strewn& s) {
    for (const V& gleam : {V{.16f, .12f, .07f}, V{.84f, .90f, .05f}, V{.27f, .07f, .025f}}) {  // it is wet
        const V away = s.From(gleam.x, gleam.y);
        const float light = Smooth(1.1f, .8f, Length(away.x - away.y * .6f, away.y * 2.2f) / gleam.z);
        if (s.corner.Outside(s.x - away.x, s.y - away.y) < -gleam.z) s.colour = Mix(s.colour, {1, 1, 1}, .85f * light);
    }
    s.Bead(s.From(.11f, .88f), .055f, 0xF03860);
    s.Bead(s.From(.89f, .10f), .070f, 0xE82858);
    for (int i = 0; i < 14; ++i) s.Grain(i, .010f, 0xFFD890);
}
static void Blossoms(const Strewn& s) {
    const struct {
        float x, y, size;
        uint32_t petals;
    } flowers[] = {{.12f, .87f, 1, 0xFFFFFF}, {.88f, .88f, .85f, 0xFF88B8}, {.12f, .12f, .85f, 0xFFD848},
                   {.88f, .12f, 1, 0xFFFFFF}, {.5f, .91f, .6f, 0xC890FF},   {.09f, .5f, .6f, 0xFF88B8}};
    for (const auto& f : flowers) {
        const V away = s.From(f.x, f.y);
        const float petals = .066f + .020f * std::cos(5 * std::atan2(away.y, away.x) + f.x * 9);
        s.Bead(away, f.size * petals, f.petals, f.size * .086f);
        s.Bead(away, f.size * .026f, f.petals == 0xFFD848 ? 0xFF8C20 : 0xFFB820, f.size * .086f);
    }
}

static float Wave(float x) { return std::sin(x * 2 * pi); }
static float Dunes(float x, float y) { return .5f - .5f * Wave(y * 4 - .22f * Wave(x) - .10f * Wave(x * 2 - y)); }
static float Shallow(float x, float y) { return .35f * Dunes(x, y); }
static float Whirls(float x, float y) {
    return .5f + .5f * std::sin((std::cos(x * 2 * pi) + std::cos(y * 2 * pi)) * 3.4f);
}
static float Lumps(float x, float y) {
    return .5f + .25f * Wave(x - .3f * Wave(y)) - .25f * Wave(y * 2 - .3f * Wave(x));
}
static float Tufts(float x, float y) {
    return .5f - .4f * Wave(x * 5 - .3f * Wave(y * 2)) * Wave(y * 4 - .3f * Wave(x * 2));
}

// Pieces hide the middle of a cell, so all that tells layers apart lies at its corners.
struct Layer {
    const char* name;
    uint32_t light, colour, deep;
    float thick, gloss;
    float (*relief)(float x, float y);  // 0 to 1
    void (*strew)(const Strewn& s);
};
static const Layer layers[] = {
    {"sand_1", 0xFFF8DC, 0xFBE4B4, 0xD0A468, .05f, 0, Shallow, Grains},
    {"sand_2", 0xFFECB8, 0xEEC888, 0xB08048, .08f, 0, Dunes, Pebbles},
    {"sand_3", 0xF8D49C, 0xD09C60, 0x885028, .11f, 0, Dunes, Starfish},
    {"quicksand", 0xC89470, 0x986444, 0x4C2818, .10f, .3f, Whirls, Grains},
    {"jam", 0xFFB0C0, 0xFF7494, 0xB82450, .11f, 1, Lumps, Berries},
    {"flowers", 0xE0F8A0, 0xACDC70, 0x4C9444, .10f, 0, Tufts, Blossoms},
};
static const Layer& LayerNamed(const std::string& name) {
    for (const Layer& layer : layers)
        if (layer.name == name) return layer;
    throw std::runtime_error("'" + name + "' is no layer of the ground");
}

static Pixel Lie(const Layer& layer, const Corner& corner, float x, float y, float shift = 0) {
    constexpr float inset = .025f, step = .006f;
    const float out = corner.Outside(x, y) + inset;
    if (out > 0)  // its shadow on the floor
        return Cover(Colour(0x14184A), .5f * Smooth(.07f, -.02f, corner.Outside(x - .02f, y + .04f) + inset));
    const auto height = [&](float u, float v) {
        const float in = Clamp((-corner.Outside(u, v) - inset) / .11f);
        return layer.thick * (std::sqrt(in * (2 - in)) + .14f * in * layer.relief(Fraction(u), Fraction(v)));
    };
    const V n = Unit({height(x - step, y) - height(x + step, y), height(x, y - step) - height(x, y + step), 2 * step});
    const V lamp = Unit({-.50f, .75f, 1.1f});
    const float tone = Clamp(.52f + 1.15f * (Dot(n, lamp) - lamp.z));
    V c = tone < .5f ? Mix(Colour(layer.deep), Colour(layer.colour), tone * 2)
                     : Mix(Colour(layer.colour), Colour(layer.light), tone * 2 - 1);
    layer.strew({corner, x, y, shift, c});
    const float mirror = 2 * Dot(n, lamp) * n.z - lamp.z;  // towards the eye
    return Cover(Mix(c, {1, 1, 1}, layer.gloss * .85f * Smooth(.93f, .975f, mirror)));
}

// Tile N shows the cells whose bits are set.
static Painting Layers(std::string name) {
    return Tiles(4, 4, 122, 122, {.92f, .92f},
                 [&layer = LayerNamed(name)](int tile, float x, float y) { return Lie(layer, {tile}, x, y); });
}
static Painting Patch(std::string name) {  // one cell of it, with what lies at the corners in the middle
    return {128, 128, [&layer = LayerNamed(name)](float x, float y) {
                const float u = (x - 64) / 106, v = (y - 64) / 106;  // from its middle
                const Corner corner{u < 0 ? (v < 0 ? 8 : 2) : (v < 0 ? 4 : 1)};
                return Lie(layer, corner, u + (u < 0 ? .5f : -.5f), v + (v < 0 ? .5f : -.5f), .5f);
            }};
}

static const Model models[] = {{"floor", Floors}, {"layer", Layers}, {"patch", Patch}};
