#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "Picture.h"

class JsonNode;

using TextureEncoder = std::function<std::string(const std::vector<unsigned char>& texels, int width, int height)>;

// A baked picture as the game needs it. Lengths are in the units of its recipe.
struct Sprite {
    int width = 0, height = 0;          // texels
    std::vector<unsigned char> texels;  // red, green, blue, alpha; premultiplied; from the top left
    std::string file;                   // instead of them, if it has a texture of its own
    float sizeX = 0, sizeY = 0;         // what layouts go by
    Sides reach;                        // how far the texels go beyond the size; negative: they end before it
    Sides border;                       // nine-slice, from the sides of the texels
    bool isSliced = false, isAlone = false;
    float pivotX = 0.5f, pivotY = 0.5f;

    static Sprite From(const Picture& picture, float texelsPerUnit, const TextureEncoder& encode);
    std::string Encode() const;
    static std::optional<Sprite> Decode(const std::string& bytes);
};

struct NamedSprite {
    std::string name;
    Sprite sprite;
    int page = 0;  // those of one page share textures
};

// Packs the sprites of one feature into textures. `textures` gets their files; the result is the index of the
// feature, whose texture names begin with `name`.
JsonNode PackAtlas(const std::string& name, const std::vector<NamedSprite>& sprites, const TextureEncoder& encode,
                   std::vector<std::string>& textures);
