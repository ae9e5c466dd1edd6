#pragma once

#include "engine/text/Directions.h"
#include "engine/text/Font.h"
#include "engine/text/LineBreaks.h"
#include "engine/text/RichText.h"

// A text cut into glyphs once, then measured and broken into lines at any size and width.
class ShapedText {
public:
    void Set(RichText text, const Font& font);
    const RichText& Content() const { return content; }
    const std::vector<ShapedGlyph>& Glyphs() const { return glyphs; }

    struct Size {
        float font = 0;      // the size to show
        float designed = 0;  // the one that sizes in the text were written for; they shrink with it
        float spacing = 1;   // between lines, in parts of the font's own
        float Of(const RichText::Style& style) const { return style.size > 0 ? style.size * font / designed : font; }
    };
    struct Line {
        int from = 0, to = 0;         // glyphs
        float width = 0;              // without blanks at its end
        float top = 0, baseline = 0;  // below the top of the text
        float height = 0;
    };
    static constexpr float slack = 0.01f;  // units: a text fits into the very room that was measured for it
    struct Lines {
        std::vector<Line> lines;
        Vector2 size;
        bool hasCutWords = false;    // some word is wider than the area
        bool hasCutPhrases = false;  // some line ends at a poor place
        bool Fit(Vector2 area) const { return !hasCutWords && size.x <= area.x + slack && size.y <= area.y + slack; }
    };
    static constexpr float unlimited = 1e9f;
    Lines Break(const Size& size, float width = unlimited) const;
    // In as many lines, but all about as long: no single word is left for the last one.
    Lines BreakEvenly(const Size& size, float width) const;
    std::vector<int> FromTheLeft(const Line& line) const;  // its glyphs, as they stand there
    bool IsBackward(int character) const { return !depths.empty() && depths[character] % 2 == 1; }
    float GlyphSize(const ShapedGlyph& glyph, const Size& size) const {
        return size.Of(content.StyleAt(static_cast<size_t>(glyph.character)));
    }

    // The largest whole size from smallest to largest at which no word is cut and all lines fit.
    float BestFit(Size size, float smallest, float largest, Vector2 area, bool wraps) const;

private:
    const Font* font = nullptr;
    RichText content;
    std::vector<ShapedGlyph> glyphs;
    std::vector<LineBreak> breaks;    // behind each character
    std::vector<signed char> depths;  // FindDirections
};
