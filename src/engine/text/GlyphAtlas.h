#pragma once

#include "engine/draw/Texture.h"
#include "engine/text/Font.h"

// A glyph's picture within a texture.
struct AtlasGlyph {
    Ref<Texture> texture;   // none: nothing to see, as of a blank
    Vector2 uvLow, uvHigh;  // of its lower left and upper right corner
    Vector2 low, size;      // in pixels, from the pen
};

// The pictures of all glyphs that labels show, made when they are first asked for.
class GlyphAtlas {
public:
    static const AtlasGlyph& Get(const FontFace& face, unsigned glyph, const GlyphLook& look);

    // Counts how often everything was thrown away because there was too much of it; then labels ask anew.
    // They look before they draw. It never changes within a frame.
    static int Generation();
};
