#pragma once

#include <string>

#include "engine/draw/Texture.h"

struct Sides {
    float left = 0, bottom = 0, right = 0, top = 0;
    constexpr bool operator==(const Sides&) const = default;
};

// A picture as layouts know it: a part of a texture with its size in canvas units. It lives as long as its
// texture.
class Sprite : public Object {
    DESCRIBED(Sprite, Object)

public:
    // A picture of the atlases below Atlas/, or else a file, by its path without extension in any letter case.
    // Find gives nothing when there is none. Load then reports the name once and gives a marked tile.
    static Ref<Sprite> Find(std::string_view path);
    static Sprite& Load(std::string_view path);
    static Sprite& Missing();  // the marked tile
    static Sprite& White();    // for plain areas

    // A part of a texture, in pixels from the top left; the whole of it by default.
    static Sprite& Create(Texture& texture, float pixelsPerUnit = 1);
    static Sprite& Create(Texture& texture, const Rect& pixels, float pixelsPerUnit = 1);

    std::string name;
    Ref<Texture> texture;
    Vector2 size;  // in units: what layouts go by
    // Columns and rows of frames, from the upper left. "Fx/coin_4x2" has them; it is also found as "Fx/coin".
    Vector2 grid{1, 1};
    Vector2 pivot{0.5f, 0.5f};  // in parts of the size, from the lower left
    Sides reach;   // how far the pixels go beyond the size, in units; negative where clear edges were cut off
    Sides border;  // nine-slice, in units from the sides of the pixels
    Vector2 uvLowerLeft{0, 1}, uvUpperRight{1, 0};  // in parts of the texture from its top left

    bool IsSliced() const { return border != Sides{}; }
    // Where the pixels lie when its size is stretched over this area.
    Rect PixelArea(const Rect& area) const;
};
