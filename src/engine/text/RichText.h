#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

// "white", "#f80", "#ff8800" and both with alpha. False, and the colour unchanged, for anything else.
bool ParseColor(std::string_view text, Color& color);

// A text whose tags have become styles: <b>, <i>, <size=30>, <color=red>, <color=#ff8800>, and <link=NAME>
// for a part that can be clicked. A tag left open holds to the end; anything else between < and > is text.
struct RichText {
    struct Style {
        bool isBold = false, isItalic = false;
        float size = 0;  // 0: the label's
        bool hasColor = false;
        Color color;
        std::string link;

        bool LooksTheSame(const Style& other) const {  // but for its colour
            return isBold == other.isBold && isItalic == other.isItalic && size == other.size;
        }
    };

    std::u32string characters;
    std::vector<Style> styles;            // the first is the label's own
    std::vector<unsigned short> styleOf;  // of each character

    static RichText Parse(std::string_view text, bool hasTags = true);
    const Style& StyleAt(size_t character) const { return styles[styleOf[character]]; }
};
