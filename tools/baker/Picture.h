#pragma once

#include <functional>
#include <string>

#include "Shapes.h"

struct Recipe;
struct Shot;
class RecipeBook;

struct Sides {
    float left = 0, right = 0, top = 0, bottom = 0;
};

// A finished picture. Everything is in texels, y downwards.
struct Picture {
    Image image;
    float width = 0, height = 0;  // what layouts go by; shadows and glows reach beyond it
    Sides slice;                  // nine-slice: how far the corners reach in from the sides
    bool isSliced = false;
    bool isAlone = false;                // gets a texture of its own
    float pivotX = 0.5f, pivotY = 0.5f;  // in parts of the size, from the lower left
};

// Where models and the letters of texts come from. The first font that has a letter draws it.
struct ArtSources {
    std::vector<FontFile> fonts;
    std::function<Picture(const Shot&, float texelsPerUnit)> take;  // of a model
};

// Carries out a recipe, step by step. Throws RecipeError.
Picture Paint(const Recipe& recipe, const RecipeBook& book, const ArtSources& sources);
