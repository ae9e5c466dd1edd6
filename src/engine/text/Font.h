#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

class FontFace;

// A glyph of a shaped text. Measures are in parts of the font size.
struct ShapedGlyph {
    const FontFace* face = nullptr;
    unsigned index = 0;  // in the face
    int character = 0;   // the first one that it shows
    float advance = 0;   // to the next glyph
    float x = 0, y = 0;  // from the pen
};

// The picture of a glyph at one size: coverage, one byte a pixel, the top row first.
struct GlyphPicture {
    int width = 0, height = 0;
    int left = 0, top = 0;  // of its upper left corner, in pixels from the pen
    std::vector<unsigned char> coverage;
};

struct GlyphLook {
    bool isBold = false, isItalic = false;  // made from the upright regular form
    int size = 0;                           // quarter pixels
    int outline = 0;                        // quarter pixels that the glyph is grown by on all sides
};

// One font file.
class FontFace {
public:
    explicit FontFace(std::string_view name);  // in the assets' folder "Font"
    ~FontFace();

    const int number;  // tells faces apart; never used again
    bool IsMissing() const { return !handles; }
    bool Has(char32_t character) const;
    float Ascent() const;      // above the baseline
    float LineHeight() const;  // from one baseline to the next
    // Adds the glyphs in the order of the characters, also where those run from right to left.
    void Shape(std::u32string_view text, int from, int count, bool isBackward, std::vector<ShapedGlyph>& glyphs) const;
    GlyphPicture Draw(unsigned glyph, const GlyphLook& look) const;

private:
    struct Handles;
    std::unique_ptr<Handles> handles;  // empty when the file is missing: then every glyph is half a square wide
};

// The faces that a label takes its glyphs from.
class Font {
public:
    // Names of files in the assets' folder "Font", the preferred one first: "Signika-Bold, NotoSansKR-Bold".
    // What they lack is taken from the folder's other fonts.
    static const Font& Get(std::string_view names);

    // Fonts that a bundle brings, or takes away, count for what is shaped from now on.
    static void ListFiles();

    const FontFace& Main() const;
    const FontFace& FaceFor(char32_t character) const;

private:
    mutable std::vector<std::pair<std::string, const FontFace*>> faces;  // loaded when first needed
    const FontFace& Face(size_t place) const;
    void AddFiles();
    void Add(std::string_view name);
};
